/*
 * Reads XML recipes into a list of models. Load parses a file and notes its models by name; Read
 * builds them only after all files are loaded, so a model may be like one from a later file. A
 * model is put together from the chain of those it is like: first the named colours of all layers,
 * then their parts, whose elements become solids. Complaints are gathered with their file and line
 * and thrown together, so the caller gets either all the models or an error.
 */
#include "tools/models/recipe.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <glm/gtc/matrix_transform.hpp>
#include <iterator>
#include <map>
#include <memory>
#include <optional>
#include <pugixml.hpp>
#include <utility>

#include "engine/render/model_file.h"
#include "tools/models/distance.h"
#include "tools/models/eyes.h"

namespace clay {
namespace {

using glm::mat4;

// Keeps a single row of the usual table: before round i, row[j] is the difference between the
// first i - 1 letters of a and the first j of b. corner holds the old value to the left, which the
// new one has already replaced. 'bal' and 'ball' differ by 1.
size_t Difference(const std::string& a, const std::string& b) {   // letters to add, drop or change
  std::vector<size_t> row(b.size() + 1);
  for (size_t j = 0; j <= b.size(); j++) row[j] = j;
  for (size_t i = 1; i <= a.size(); i++) {
    size_t corner = row[0]++;
    for (size_t j = 1; j <= b.size(); j++) corner = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, corner + (a[i - 1] != b[j - 1])}));
  }
  return row.back();
}

template <class Names>
std::string Guess(const std::string& wrong, const Names& names) {
  std::string best;
  // Longer words may be further off: three letters allow up to two changes, six allow up to three.
  // Of equally near names the first wins, and if none is near enough the hint is empty.
  size_t least = wrong.size() / 3 + 2;
  for (const std::string& name : names)
    if (const size_t d = Difference(wrong, name); d < least) least = d, best = name;
  return best.empty() ? "" : " (did you mean '" + best + "'?)";
}

const std::map<std::string, Form> kForms = {{"ball", Form::Ball}, {"box", Form::Box},   {"rod", Form::Rod},     {"cone", Form::Cone},
                                            {"disc", Form::Disc}, {"ring", Form::Ring}, {"plate", Form::Plate}, {"lathe", Form::Lathe}};
constexpr float kLargest = 4;   // cuts may take much of a large solid away; beyond this it is a slip of the pen
// ReadSolid refuses any attribute that is not in this list, also for Place, which reads mirror,
// repeat and about. A new attribute has to be added here first.
const std::vector<std::string> kSolidAttributes = {"at", "size", "turn",   "round",  "blend",  "cut",  "from",
                                                   "to", "open", "points", "mirror", "repeat", "about"};

std::vector<std::string> FormNames() {
  std::vector<std::string> names;
  for (const auto& [name, form] : kForms) names.push_back(name);
  return names;
}

// A missing attribute gives an empty list, as its value reads as empty text. Numbers are parted by
// blanks or commas, in any number.
std::vector<float> Numbers(pugi::xml_attribute a) {
  std::vector<float> out;
  const std::string text = a.value();
  for (const char *p = text.data(), *end = p + text.size(); p != end;) {
    if (std::isspace(static_cast<unsigned char>(*p)) || *p == ',') {
      p++;
      continue;
    }
    float f = 0;
    // from_chars knows no leading plus, so it is stepped over. It does accept inf and nan, which
    // the test below turns away.
    const auto [next, error] = std::from_chars(p + (*p == '+'), end, f);
    if (error != std::errc() || !std::isfinite(f) || std::abs(f) > 1000)
      throw RecipeError(std::string(a.name()) + "=\"" + text + "\" is not a list of numbers");
    out.push_back(f), p = next;
  }
  return out;
}

// The fallback is for a missing attribute only. One that is there but empty holds no number and is
// an error.
float Number(pugi::xml_attribute a, float otherwise) {
  if (!a) return otherwise;
  const auto n = Numbers(a);
  if (n.size() != 1) throw RecipeError(std::string(a.name()) + " takes one number");
  return n[0];
}

vec3 Three(pugi::xml_attribute a, vec3 otherwise) {
  if (!a) return otherwise;
  const auto n = Numbers(a);
  if (n.empty() || n.size() > 3) throw RecipeError(std::string(a.name()) + " takes one to three numbers");
  // One number counts for all three axes, and two leave z at 0: '0.5' is (0.5, 0.5, 0.5), while '1
  // 2' is (1, 2, 0).
  return n.size() == 1 ? vec3(n[0]) : vec3(n[0], n[1], n.size() > 2 ? n[2] : 0);
}

mat3 TurnOf(vec3 degrees) {   // about z, then x, then y
  const vec3 r = glm::radians(degrees);
  return mat3(glm::rotate(glm::rotate(glm::rotate(mat4(1), r.y, vec3(0, 1, 0)), r.x, vec3(1, 0, 0)), r.z, vec3(0, 0, 1)));
}

// Gives a rotation that takes the y axis to the given direction, which must not have length zero.
// The helper direction changes when the axis is almost vertical, since its cross product with y
// would shrink to nothing. An axis of (0, 0, 2) gives the columns (1, 0, 0), (0, 0, 1) and (0, -1,
// 0).
mat3 UpAlong(vec3 axis) {
  const vec3 y = glm::normalize(axis), side = std::abs(y.y) > 0.99f ? vec3(1, 0, 0) : vec3(0, 1, 0);
  const vec3 x = glm::normalize(glm::cross(side, y));
  return mat3(x, y, glm::cross(x, y));
}

// What size means depends on the form. For rods and cones y is the length and x and z are the
// radii of the ends; a cone may have one radius of zero and so a point, a rod may not. A plate
// needs only its z, and a lathe takes its shape from the outline, which is checked elsewhere.
void CheckSize(const Solid& s, const std::string& name) {
  const vec3 z = s.size;
  bool solid = true;
  switch (s.form) {
    case Form::Ball:
    case Form::Box: solid = std::min({z.x, z.y, z.z}) > 0; break;
    case Form::Rod: solid = std::min(z.x, z.z) > 0 && z.y >= 0; break;
    case Form::Cone: solid = std::min(z.x, z.z) >= 0 && std::max(z.x, z.z) > 0 && z.y > 0; break;
    case Form::Disc:
    case Form::Ring: solid = std::min(z.x, z.y) > 0; break;
    case Form::Plate: solid = z.z > 0; break;
    case Form::Lathe: break;
  }
  if (!solid) throw RecipeError("a " + name + " of this size has no volume");
}

Solid ReadSolid(pugi::xml_node n) {
  const std::string name = n.name();
  const auto found = kForms.find(name);
  if (found == kForms.end()) throw RecipeError("no solid is called '" + name + "'" + Guess(name, FormNames()));
  for (auto a : n.attributes())
    if (std::find(kSolidAttributes.begin(), kSolidAttributes.end(), a.name()) == kSolidAttributes.end())
      throw RecipeError("a " + name + " has no '" + a.name() + "'" + Guess(a.name(), kSolidAttributes));

  Solid s;
  s.form = found->second;
  // Forms with edges are rounded a little unless the recipe says otherwise.
  const bool edged = s.form == Form::Box || s.form == Form::Disc || s.form == Form::Plate || s.form == Form::Cone;
  s.at = Three(n.attribute("at"), vec3(0));
  s.turn = TurnOf(Three(n.attribute("turn"), vec3(0)));
  s.round = Number(n.attribute("round"), edged ? 0.05f : 0);
  s.blend = Number(n.attribute("blend"), 0.05f);
  s.cut = n.attribute("cut").as_bool();
  s.open = Number(n.attribute("open"), 0);
  s.size = Three(n.attribute("size"), vec3(0.5f));
  // The two ends replace at and turn, whatever the recipe gave for them. From '0 0 0' to '0 2 0'
  // with size '0.2 0.1' gives the middle (0, 1, 0) and the size (0.2, 2, 0.1); a single radius
  // serves both ends.
  if (n.attribute("from")) {   // rods and cones may name their two ends
    const vec3 from = Three(n.attribute("from"), vec3(0)), to = Three(n.attribute("to"), vec3(0, 1, 0));
    if (from == to) throw RecipeError("a " + name + " goes from one point to another one");
    const auto thick = n.attribute("size") ? Numbers(n.attribute("size")) : std::vector<float>{0.1f};
    if (thick.empty() || thick.size() > 2) throw RecipeError("a " + name + " with two ends takes one or two radii as its size");
    s.at = (from + to) * 0.5f;
    s.turn = UpAlong(to - from);
    s.size = vec3(thick.front(), glm::length(to - from), thick.back());
  } else if (s.form == Form::Rod) {
    throw RecipeError("a rod needs 'from' and 'to'");
  }
  if (n.attribute("points")) {
    const auto p = Numbers(n.attribute("points"));
    if (p.size() < 6 || p.size() % 2) throw RecipeError("points takes three or more pairs of numbers");
    // Drops a corner that repeats the one before it, and below also a last one that closes the
    // outline, so no side has length zero. Fewer than three corners may be left, which is why
    // plates and lathes are checked again afterwards.
    for (size_t i = 0; i < p.size(); i += 2)
      if (const vec2 corner(p[i], p[i + 1]); s.outline.empty() || corner != s.outline.back()) s.outline.push_back(corner);
    if (s.outline.front() == s.outline.back()) s.outline.pop_back();
  }
  if ((s.form == Form::Plate || s.form == Form::Lathe) && s.outline.size() < 3) throw RecipeError("a " + name + " needs points");
  CheckSize(s, name);
  // Comes last because HalfBox is given the finished solid, with its size, rounding and outline.
  s.reach = glm::length(HalfBox(s));
  return s;
}

// mirror="z" adds the solid's twin on the other side; repeat="5" about="y" sets copies around an axis.
void Place(pugi::xml_node n, const Solid& s, std::vector<Solid>& out) {
  // Copies are made first and mirrored afterwards, and each letter of mirror doubles all that is
  // there by then. repeat='5' with mirror='xz' gives 5 * 2 * 2 = 20 solids, with the original
  // first.
  std::vector<Solid> all = {s};
  const int count = static_cast<int>(Number(n.attribute("repeat"), 1));
  if (count < 1 || count > 100) throw RecipeError("repeat takes 1 to 100");
  const std::string about = n.attribute("about").as_string("y");
  if (about != "x" && about != "y" && about != "z") throw RecipeError("about takes x, y or z");
  for (int i = 1; i < count; i++) {
    // Spreads the copies evenly over the full circle: with five of them copy 2 stands at 144
    // degrees. Position and turn are rotated together, so each copy faces the axis as the original
    // does.
    const mat3 r(glm::rotate(mat4(1), glm::radians(360.0f * static_cast<float>(i) / static_cast<float>(count)),
                             vec3(about == "x", about == "y", about == "z")));
    Solid t = s;
    t.at = r * s.at, t.turn = r * s.turn;
    all.push_back(t);
  }
  for (const char* side = n.attribute("mirror").value(); *side; side++) {
    const int a = *side - 'x';
    if (a < 0 || a > 2) throw RecipeError("mirror takes x, y or z");
    mat3 flip(1);
    flip[a][a] = -1;
    // The old size is fixed before the loop, or it would run on into the twins that it adds. A
    // mirrored turn contains a reflection and is no longer a pure rotation.
    for (size_t i = 0, old = all.size(); i < old; i++) {
      Solid t = all[i];
      t.at = flip * t.at, t.turn = flip * t.turn;
      all.push_back(t);
    }
  }
  out.insert(out.end(), all.begin(), all.end());
}

// Takes exactly '#' and six hexadecimal digits. A name or another spelling gives no value and no
// error, and callers use that to tell colours from names.
std::optional<uint32_t> Hex(const std::string& text) {
  uint32_t c = 0;
  if (text.size() != 7 || text[0] != '#') return {};
  const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, c, 16);
  return error == std::errc() && end == text.data() + 7 ? std::optional(c) : std::nullopt;
}

// The text is kept after parsing because Place counts its line breaks up to an offset to find the
// line.
struct Source {
  std::string file, text;
  pugi::xml_document document;

  std::string Place(ptrdiff_t offset) const {
    return file + ":" + std::to_string(std::count(text.begin(), text.begin() + std::min<ptrdiff_t>(offset, ptrdiff_t(text.size())), '\n') + 1);
  }
};

class Library {
 public:
  void Load(const std::string& path) {
    // Each source has its own allocation, so the pointers in known stay valid while the vector
    // grows with further files.
    Source& s = *sources.emplace_back(std::make_unique<Source>());
    s.file = std::filesystem::path(path).filename();
    std::ifstream in(path, std::ios::binary);
    if (!in) return Complain(path, "cannot be read");
    s.text.assign(std::istreambuf_iterator<char>(in), {});
    if (const auto result = s.document.load_buffer(s.text.data(), s.text.size()); !result)
      return Complain(s.Place(result.offset), result.description());
    if (!s.document.child("models")) return Complain(s.file, "has no <models>");
    for (auto n : s.document.child("models").children()) {
      if (n.type() != pugi::node_element) continue;
      const std::string name = n.attribute("name").value(), place = s.Place(n.offset_debug());
      if (std::string(n.name()) != "model") {
        Complain(place, "'" + std::string(n.name()) + "' stands where a model belongs");
      } else if (name.empty() || name[0] == '.' || name.find_first_of("/\\:*?\"<>|\t\r\n") != std::string::npos) {
        // The first model of a name is kept. A second one is only complained about and does not
        // enter order, so order and known hold the same names.
        Complain(place, "'" + name + "' cannot name a model: its icon's file is called so, too");
      } else if (const auto [at, fresh] = known.try_emplace(name, Entry{&s, n}); !fresh) {
        Complain(place, "'" + name + "' is already the name of the model in " + at->second.source->Place(at->second.node.offset_debug()));
      } else {
        order.push_back(name);
      }
    }
  }

  std::vector<Model> Read() {
    std::vector<Model> models;
    for (const std::string& name : order) {
      const Entry& e = known.at(name);
      // here follows the reading down to the part or solid at hand, so a complaint names the place
      // where it stopped. One faulty model does not keep the others from being checked.
      here = e.source->Place(e.node.offset_debug());
      try {
        models.push_back(ReadModel(e));
      } catch (const RecipeError& error) {
        Complain(here, error.what());
      }
    }
    if (!errors.empty()) throw RecipeError(errors);
    return models;
  }

 private:
  struct Entry {
    const Source* source;
    pugi::xml_node node;
  };

  void Complain(const std::string& place, const std::string& what) { errors += (errors.empty() ? "" : "\n") + place + ": " + what; }

  // Parts and named colours come from the whole chain, but category, pixels, view and fine are
  // read from the model's own element and are not inherited.
  Model ReadModel(const Entry& e) {
    Model m;
    m.name = e.node.attribute("name").value(), m.like = e.node.attribute("like").value();
    m.category = e.node.attribute("category").value(), m.colours = e.node.attribute("colours").value();
    m.place = here;
    m.picture = e.node.attribute("pixels").as_int(256);
    if (const auto view = Numbers(e.node.attribute("view")); !view.empty()) {
      if (view.size() != 3) throw RecipeError("view takes three angles: about x, y and z");
      m.iconTurn = {view[0], view[1], view[2]};
    }
    m.isFine = e.node.attribute("fine").as_bool();
    if (m.picture < 16 || m.picture > 2048) throw RecipeError("pixels takes 16 to 2048 pixels");

    std::vector<Entry> layers;   // the models that this one is like, the first of them first, then itself
    for (std::string like = m.like; !like.empty(); like = layers.front().node.attribute("like").value()) {
      const auto base = known.find(like);
      if (base == known.end()) throw RecipeError("no model is called '" + like + "'" + Guess(like, order));
      // The first test finds a chain that comes back to this model. The second finds a circle
      // further on, as when a is like b, b like c and c like b: such a chain soon has more layers
      // than there are models.
      if (base->second.node == e.node || layers.size() > known.size()) throw RecipeError("'" + like + "' is like itself");
      layers.insert(layers.begin(), base->second);
    }
    layers.push_back(e);

    // Later layers overwrite earlier ones, so a variant recolours the parts of its base by giving
    // the same name another value. All names are gathered before the first part is read, as a part
    // of the base needs the variant's value.
    std::map<std::string, std::string> named;
    for (const Entry& layer : layers) {
      here = layer.source->Place(layer.node.offset_debug());
      for (auto a : layer.node.attributes()) {
        const std::string key = a.name();
        if (key == "name" || key == "like" || key == "category" || key == "colours" || key == "pixels" || key == "view" || key == "fine") continue;
        if (!Hex(a.value())) throw RecipeError(key + "=\"" + a.value() + "\" is no colour: write #RRGGBB");
        named[key] = a.value();
      }
    }
    // Runs in step with m.paints: the same index means the same paint, so both start empty for
    // each model.
    paintKeys.clear();
    for (const Entry& layer : layers)
      for (auto p : layer.node.children()) {
        if (p.type() != pugi::node_element) continue;
        here = layer.source->Place(p.offset_debug());
        if (std::string(p.name()) != "part") throw RecipeError("'" + std::string(p.name()) + "' stands where a part belongs");
        m.parts.push_back(ReadPart(p, *layer.source, named, m));
      }
    here = m.place;
    // Looks only at the names that this model gives itself. One that no part uses is most likely
    // misspelt and would otherwise change nothing without a word.
    for (auto a : e.node.attributes())
      if (const std::string key = a.name();
          named.contains(key) && std::none_of(paintKeys.begin(), paintKeys.end(), [&](const auto& k) { return k.first == key; }))
        throw RecipeError("no part of '" + m.name + "' has the colour '" + key + "'" + Guess(key, ColourNames()));
    if (m.parts.empty()) throw RecipeError("'" + m.name + "' has no part");
    // Has to wait until all parts are read, since it goes by the paints of the whole model and
    // adds a part at the end.
    WakeEyes(m);
    return m;
  }

  // Only colours that the recipe writes out count: variants must stay alike.
  void WakeEyes(Model& m) {
    std::vector<bool> hasEyes, isWhite;
    for (const Part& part : m.parts) {
      const auto& [colour, gloss] = paintKeys[static_cast<size_t>(part.paint)];
      const auto hex = Hex(colour);
      const auto all = [&](auto fits) { return hex && fits(*hex >> 16 & 255) && fits(*hex >> 8 & 255) && fits(*hex & 255); };
      // A part has eyes if it is glossy and all three channels are dark: '#101820' has 16, 24 and
      // 32, each below 64. A colour given by name is no hex value here, so it counts neither as
      // eyes nor as white.
      hasEyes.push_back(gloss > 0.8f && all([](uint32_t c) { return c < 64; }));
      isWhite.push_back(all([](uint32_t c) { return c > 230; }));
    }
    const std::pair<std::string, float> white("#FFFFFF", 0.9f);
    const auto at = std::find(paintKeys.begin(), paintKeys.end(), white);
    // Without room for one more paint the model simply goes without glints.
    if (at == paintKeys.end() && paintKeys.size() == ModelFile::kMaxPaints) return;
    const std::vector<Solid> glints = Glints(m, hasEyes, isWhite);
    if (glints.empty()) return;
    // If white is not among the paints yet, at is the end and the difference is the index that it
    // gets just below. The iterator must not be used after the push, which may move the list.
    m.parts.push_back({static_cast<int>(at - paintKeys.begin()), glints});
    if (at != paintKeys.end()) return;
    paintKeys.push_back(white);
    m.paints.push_back({255, 255, 255, white.second});
  }

  std::vector<std::string> ColourNames() const {
    std::vector<std::string> names;
    for (const auto& [name, gloss] : paintKeys) names.push_back(name);
    return names;
  }

  Part ReadPart(pugi::xml_node p, const Source& source, const std::map<std::string, std::string>& named, Model& m) {
    for (auto a : p.attributes())
      if (const std::string key = a.name(); key != "colour" && key != "gloss")
        throw RecipeError("a part has no '" + key + "'" + Guess(key, std::vector<std::string>{"colour", "gloss"}));
    const std::string colour = p.attribute("colour").value();
    // The text is tried as a name first and otherwise as a colour itself, so a part can use
    // either.
    const auto known = named.find(colour);
    const auto hex = Hex(known == named.end() ? colour : known->second);
    if (!hex) {
      std::vector<std::string> names;
      for (const auto& [name, value] : named) names.push_back(name);
      throw RecipeError("'" + colour + "' is no colour" + Guess(colour, names));
    }

    Part part;
    const float gloss = Number(p.attribute("gloss"), 0.3f);
    // By its name, not by its value: variants must number their paints alike whatever their colours are.
    const auto key = std::pair(colour, gloss);
    const auto at = std::find(paintKeys.begin(), paintKeys.end(), key);
    // For a new paint this is already the index that it gets below. The same colour with another
    // gloss is a paint of its own.
    part.paint = static_cast<int>(at - paintKeys.begin());
    if (at == paintKeys.end()) {
      if (paintKeys.size() == ModelFile::kMaxPaints)
        throw RecipeError("'" + m.name + "' has more than " + std::to_string(ModelFile::kMaxPaints) + " colours");
      paintKeys.push_back(key);
      m.paints.push_back({uint8_t(*hex >> 16), uint8_t(*hex >> 8), uint8_t(*hex), glm::clamp(gloss, 0.0f, 1.0f)});
    }

    for (auto s : p.children()) {
      if (s.type() != pugi::node_element) continue;
      here = source.Place(s.offset_debug());
      Place(s, ReadSolid(s), part.solids);
    }
    // Back from the last solid to the part, so that the complaints below name the part's line.
    here = source.Place(p.offset_debug());
    if (part.solids.empty()) throw RecipeError("a part is empty");
    // Checks only the first solid in the list: a cut needs clay before it to take away from.
    if (part.solids[0].cut) throw RecipeError("a part starts with a solid that adds clay");
    const Box box = Around(part);
    // The farthest that the box reaches from the origin on any axis, in either direction: one from
    // -5 to 1 has 5 and is refused.
    if (const vec3 far = glm::max(box.high, -box.low); std::max({far.x, far.y, far.z}) > kLargest)
      throw RecipeError("a part is too large: a model fits a ball of radius 1");
    return part;
  }

  std::vector<std::unique_ptr<Source>> sources;
  std::map<std::string, Entry> known;
  std::vector<std::string> order;
  std::vector<std::pair<std::string, float>> paintKeys;
  std::string here, errors;
};

}   // namespace

// The library and its documents end with this call. Files that failed to load are reported by Read
// too, together with faults in the models of the others.
std::vector<Model> ReadRecipes(const std::vector<std::string>& files) {
  Library library;
  for (const std::string& file : files) library.Load(file);
  return library.Read();
}

}   // namespace clay

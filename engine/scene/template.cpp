/*
 * Turns an element tree into nodes with components, and logs mistakes per element or attribute
 * instead of giving up at the first. The Template constructor runs a TemplateReader, whose Build
 * fills the {words} of an element and hands it to Place for a Use or to BuildNode for anything
 * else; both come back to Build for what stands inside. Field values are read on the way, but
 * references are only noted, since their targets may not exist yet, and set once the whole tree
 * stands. Paths into the scene become SceneLinks that the Template keeps.
 */
#include "engine/scene/template.h"

#include "engine/scene/assets.h"
#include "engine/scene/element_file.h"

namespace {

// What a part was given. Paths may also count from the root of the template that wrote them: an attribute that came from outside has a
// companion, "@onClick", with the number of that root.
struct Word {
  // scope is an index into the reader's scopes, written in decimal; it is empty for a part's own
  // default.
  std::string text, scope;
};
using Words = std::map<std::string, Word>;
constexpr char kScope = '@';

// With x given as "1", "a{x}b" becomes "a1b". Inserted text is not searched for words again, as
// the loop goes on behind the closing brace. A brace that is never closed, or not followed by a
// letter, is copied as it is; an unknown word throws.
std::string Fill(const std::string& text, const Words& words) {   // "{0}" and other numbers belong to the game's own texts
  std::string out;
  for (size_t i = 0; i < text.size(); i++) {
    const size_t end = text[i] == '{' ? text.find('}', i) : std::string::npos;
    const std::string word = end == std::string::npos ? "" : text.substr(i + 1, end - i - 1);
    if (word.empty() || !std::isalpha(static_cast<unsigned char>(word[0]))) {
      out += text[i];
      continue;
    }
    const auto found = words.find(word);
    if (found == words.end()) {
      std::vector<std::string> known;
      for (const auto& [name, value] : words) known.push_back(name);
      throw DataError("nothing is given for {" + word + "}" + DidYouMean(word, known));
    }
    out += found->second.text;
    i = end;
  }
  return out;
}

// Only a value that is one whole word hands on its scope: "{onClick}" gets a companion,
// "Panel/{name}" doesn't. Companions are appended while the loop runs, hence the index and the
// copied value; their own values are plain numbers, which Fill leaves alone.
void Fill(Element& e, const Words& words) {
  for (size_t i = 0; i < e.attributes.size(); i++) {
    const std::string value = e.attributes[i].value;
    const auto given = value.starts_with('{') && value.ends_with('}') ? words.find(value.substr(1, value.size() - 2)) : words.end();
    e.attributes[i].value = Fill(value, words);
    if (given != words.end() && !given->second.scope.empty()) e.attributes.push_back({kScope + e.attributes[i].name, given->second.scope});
  }
}

std::string ScopeOf(const Element& e, const std::string& attribute) {
  const std::string* scope = e.Find(kScope + attribute);
  return scope ? *scope : "";
}

// All <Template> elements of the files below parts/, by name.
const std::map<std::string, Element>& Parts() {
  // Filled on the first call and kept. A file that can't be read is logged and skipped, and of two
  // parts with one name the first stays.
  static Static<std::shared_ptr<std::map<std::string, Element>>> parts{};
  if (*parts) return **parts;
  *parts = std::make_shared<std::map<std::string, Element>>();
  for (const std::string& path : Assets::List("parts")) {
    const auto file = Assets::FindFile(path, {".xml"});
    if (!file) continue;
    try {
      for (Element& e : ReadElementFile(*file, path + ".xml").children) {
        const std::string* name = e.Find("name");
        if (e.name != "Template" || !name) continue;
        if (!(*parts)->emplace(*name, e).second) Log::Error(e.Place() + "there are two parts called '" + *name + "'");
      }
    } catch (const DataError& e) {
      Log::Error(e.what());
    }
  }
  return **parts;
}

// Place lets these through to the root of a part, so a name that SetNodeAttribute learns must be
// added here too, or a Use of a part will refuse it. "with" stands here for that reason alone;
// BuildNode handles it.
constexpr std::string_view kNodeAttributes[] = {"name",      "tag",      "layer",  "active", "rect", "anchors", "pivot", "anchoredPosition",
                                                "sizeDelta", "position", "angles", "scale",  "with"};

bool IsNodeAttribute(std::string_view name) {
  return std::find(std::begin(kNodeAttributes), std::end(kNodeAttributes), name) != std::end(kNodeAttributes);
}

// An anchor, then up to four numbers; missing ones are 0. "top-left 10 -20 100 50" is position and
// size. After "fill" they are the insets left, top, right and bottom: "fill 10 20 30 40" gives
// sizeDelta (-40, -60) and moves the centre by (-10, 10).
Anchoring ReadRect(const std::string& text) {
  const size_t blank = std::min(text.find(' '), text.size());
  const std::string anchor = text.substr(0, blank);
  for (const std::string& word : Split(anchor, "-"))
    if (word != "center" && word != "top" && word != "bottom" && word != "left" && word != "right" && word != "fill")
      detail::NotA(anchor, "an anchor like center, top-left, bottom-fill or fill");
  auto n = detail::ReadNumbers(text.substr(blank), 0, 4);
  n.resize(4);
  const auto has = [&](const char* side) { return Contains(anchor, side); };
  Anchoring a;
  if (anchor == "fill") {
    a.min = {0, 0}, a.max = {1, 1};
    a.sizeDelta = {-n[0] - n[2], -n[1] - n[3]};
    a.position = {(n[0] - n[2]) / 2, (n[3] - n[1]) / 2};
    return a;
  }
  const float x = has("left") ? 0 : has("right") ? 1 : 0.5f, y = has("bottom") ? 0 : has("top") ? 1 : 0.5f;
  a.min = a.max = {x, y};
  a.position = {n[0], n[1]}, a.sizeDelta = {n[2], n[3]};
  // Combined with a side, "fill" stretches the width only: in "bottom-fill 10 5 20 80" 10 and 20
  // are the left and right insets, so position.x is -5 and sizeDelta.x is -30, while 5 and 80
  // remain y and height.
  if (has("fill")) a.min.x = 0, a.max.x = 1, a.position.x = (n[0] - n[2]) / 2, a.sizeDelta.x = -n[0] - n[2];
  return a;
}

}   // namespace

// Builds the nodes of one template, then sets the references between them. What is wrong is logged, and the rest goes on.
class TemplateReader : public ReadContext {
 public:
  explicit TemplateReader(std::vector<std::unique_ptr<SceneLink>>& links) : links(links) {}

  // The holder gives the root a parent while it is being built and dies on return, so the parent
  // pointer must be cleared. No child means that the root failed, which is already logged, or that
  // its "if" dropped it.
  std::unique_ptr<Node> Read(const Element& root) {
    auto holder = std::make_unique<Node>("");
    holder->isSceneRoot = true;
    Build(root, {}, *holder);
    for (const auto& step : references) step();
    if (holder->children.empty()) throw DataError(root.Place() + "the template has no root");
    std::unique_ptr<Node> made = holder->children[0]->LeaveParent();
    made->parent = nullptr;
    return made;
  }

 private:
  void Build(const Element& element, const Words& words, Node& parent) { Build(Head(element), element.children, words, parent); }

  // An element without what stands in it, which is much to copy at each level.
  static Element Head(const Element& e) { return {e.name, e.file, e.line, e.attributes, {}}; }

  // The element comes by value because filling changes it, the children by reference because they
  // are filled later, one by one. An exception ends this element only; its siblings are still
  // built.
  void Build(Element e, const std::vector<Element>& children, const Words& words, Node& parent) {
    try {
      Fill(e, words);
      // Tested after filling, so a parameter can decide. Empty text and "no" drop the element with
      // all its content; other text keeps it. The attribute is then removed, or BuildNode would
      // look for a field of that name.
      if (const std::string* condition = e.Find("if")) {
        if (condition->empty() || *condition == "no") return;
        std::erase_if(e.attributes, [](const auto& a) { return a.name == "if"; });
      }
      if (e.name == "Use")
        Place(e, children, words, parent);
      else
        BuildNode(e, children, words, parent);
    } catch (const std::exception& problem) {
      // Problems from a file that was read meanwhile may already begin with their place, which
      // must not be put in front twice.
      const std::string text = problem.what();
      Log::Error(text.starts_with(e.file + ":") ? text : e.Place() + text);
    }
  }

  // Parameters go into the part; what concerns the node, and fields of named components, go to its root.
  void Place(const Element& use, const std::vector<Element>& additions, const Words& outer, Node& parent) {
    const std::string* wanted = use.Find("template");
    if (!wanted) throw DataError("Use needs template=\"...\"");
    // FindPart may read a file into this and return a reference to it, so it has to live as long
    // as part.
    Element file;
    const Element& part = FindPart(*wanted, file);
    // A file can also be used directly, without a Template element. It has no parameters then, and
    // all attributes of the Use go to its root.
    const bool isPart = part.name == "Template";
    Words words;
    std::vector<std::string> parameters;
    if (isPart)
      for (const auto& a : part.attributes)
        if (a.name != "name" && a.name != "with") words[a.name] = {a.value, ""}, parameters.push_back(a.name);

    // A part with exactly one child has that child as its root. With none or several, the Template
    // element itself becomes a plain Node around them.
    const Element& content = isPart && part.children.size() == 1 ? part.children[0] : part;
    Element root = Head(content);
    if (isPart && &content == &part) root.name = "Node", root.attributes.clear();
    std::vector<Element::Attribute> own;
    for (const auto& a : use.attributes) {
      if (a.name == "template" || a.name[0] == kScope) continue;
      // A value that was itself handed in keeps the scope of its first writer; otherwise the scope
      // is the template in which this Use stands. There is none yet when the Use is the root of
      // its own template.
      std::string scope = ScopeOf(use, a.name);
      if (scope.empty() && scopeRoot) scope = NumberOf(scopeRoot);
      // Parameters come first: a part that declares "rect" receives it as a word, and its root
      // doesn't get it automatically.
      if (words.contains(a.name)) {
        words[a.name] = {a.value, scope};
      } else if (IsNodeAttribute(a.name) || Contains(a.name, ".") || !isPart) {
        own.push_back(a);
        if (!scope.empty()) own.push_back({kScope + a.name, scope});
      } else
        throw DataError("'" + *wanted + "' takes no '" + a.name + "'" + DidYouMean(a.name, parameters));
    }
    Fill(root, words);
    for (const auto& a : own) {
      // The old companion goes with the old value, or the new path would be looked up from the
      // wrong root.
      std::erase_if(root.attributes, [&](const auto& old) { return old.name == a.name || old.name == kScope + a.name; });
      root.attributes.push_back(a);
    }
    if (isPart && !use.Find("name") && !root.Find("name")) root.attributes.push_back({"name", *wanted});

    // Ends a part that uses itself, directly or through others, before the stack runs out.
    if (++depth > 50) throw DataError("'" + *wanted + "' contains itself");
    // The part may yield no node, through an "if" or an error; the additions then have no place to
    // go and are left out.
    const size_t before = parent.children.size();
    // Without a scope root, the first node built becomes that of the part. The outer one is back
    // before the additions are built, so their words and paths are those of whoever wrote the Use.
    const Node* const outerRoot = std::exchange(scopeRoot, nullptr);
    Build(std::move(root), content.children, words, parent);
    scopeRoot = outerRoot;
    depth--;
    if (parent.children.size() > before)
      for (const Element& more : additions) Build(more, outer, *parent.children.back());
  }

  // The first root asked for is "0", the next new one "1". Entries are never removed, so a number
  // stays valid for the whole reading.
  std::string NumberOf(const Node* root) {
    const auto found = std::find(scopes.begin(), scopes.end(), root);
    const size_t number = static_cast<size_t>(found - scopes.begin());
    if (found == scopes.end()) scopes.push_back(root);
    return std::to_string(number);
  }

  // Named parts win over files of the same name. The result refers either to the lasting map or to
  // read.
  static const Element& FindPart(const std::string& name, Element& read) {
    if (const auto part = Parts().find(name); part != Parts().end()) return part->second;
    if (const auto file = Assets::FindFile(name, {".xml"})) return read = ReadElementFile(*file, name + ".xml");
    std::vector<std::string> known;
    for (const auto& [part, e] : Parts()) known.push_back(part);
    throw DataError("there is no part '" + name + "'" + DidYouMean(name, known));
  }

  void BuildNode(const Element& e, const std::vector<Element>& inner, const Words& words, Node& parent) {
    const bool plain = e.name == "Node" || e.name == "Group";
    // Looked up before the node is made, so an unknown component leaves no empty node behind.
    const TypeInfo* const type = plain ? nullptr : &ComponentType(e.name);
    Node& node = *parent.Adopt(std::make_unique<Node>(plain ? e.name : type->name.substr(type->name.rfind('.') + 1)));
    const Node* const outerRoot = scopeRoot;
    // Nodes further down find this set and keep it, so their paths count from the top of the part.
    if (!scopeRoot) scopeRoot = &node;

    if (type) Attach(node, *type);
    if (const std::string* with = e.Find("with"))
      for (const std::string& more : Split(*with, " "))
        if (!more.empty()) Attach(node, ComponentType(more));
    // A rectangle is inherited: below a node that has one, every node gets one. It fills the
    // parent until attributes say otherwise.
    node.hasRect =
        parent.hasRect || std::any_of(node.components.begin(), node.components.end(), [](const auto& c) { return c->Type().IsInterface(); });
    if (node.hasRect) node.anchoring = ReadRect("fill 0 0 0 0");

    std::vector<Element::Attribute> attributes = e.attributes;
    std::stable_partition(attributes.begin(), attributes.end(), [](const auto& a) { return a.name != "pivot"; });   // it needs the rectangle
    for (const auto& a : attributes) {
      if (a.name[0] == kScope) continue;
      const std::string scope = ScopeOf(e, a.name);
      // Null means that the attribute was written in this template, and scopeRoot alone counts.
      writerRoot = scope.empty() ? nullptr : scopes[static_cast<size_t>(*ParseInt(scope))];
      Try(e, [&] {
        // Node attributes are tried first, so a component's field called "name" is reached only
        // with its owner in front. Each attribute has its own Try, and a wrong one doesn't cost
        // the others.
        if (a.name != "with" && !SetNodeAttribute(node, a.name, a.value) && !SetEnabled(node, type, a.name, a.value))
          SetField(node, a.name, [&](const FieldInfo& f, void* place) { ReadField(node, e, f, place, a.value); });
      });
    }
    writerRoot = nullptr;
    // A child element named like a field of one of the components is data for that field, not a
    // node.
    const auto isField = [&](const Element& child) { return HasField(node, child.name); };
    std::vector<Element> filled;
    // Field elements don't pass through Build, which would fill their words, so they are filled
    // here with all their content. The copy is made only when there is such an element.
    if (std::any_of(inner.begin(), inner.end(), isField))
      for (const Element& child : inner) filled.push_back(isField(child) ? FillAll(child, words) : child);
    const std::vector<Element>& children = filled.empty() ? inner : filled;
    for (const Element& child : children) {
      if (!isField(child)) {
        Build(child, words, node);
        continue;
      }
      Try(child, [&] {
        SetField(node, child.name, [&](const FieldInfo& f, void* place) {
          at = &node, atElement = &child;
          ReadChild(f, place, child, children, this);
        });
      });
    }
    // Comes after attributes and field elements, so that it sees what both have set.
    for (const auto& c : node.components) Try(e, [&] { CheckRecord(c->Type(), c->Type().fromObject(c.get()), e); });
    scopeRoot = outerRoot;
  }

  static Element FillAll(Element e, const Words& words) {
    for (auto& a : e.attributes) a.value = Fill(a.value, words);
    for (Element& child : e.children) child = FillAll(child, words);
    return e;
  }

  template <class F>
  static void Try(const Element& e, F&& step) {
    try {
      step();
    } catch (const std::exception& problem) {
      const std::string text = problem.what();
      Log::Error(text.starts_with(e.file + ":") ? text : e.Place() + text);
    }
  }

  // Looks at the name behind the last dot only; whether the owner fits is left to SetField, which
  // throws if it doesn't.
  static bool HasField(const Node& node, const std::string& name) {
    const std::string field = name.substr(name.rfind('.') + 1);
    void* owner = nullptr;
    return std::any_of(node.components.begin(), node.components.end(), [&](const auto& c) { return c->Type().FindField(field, owner) != nullptr; });
  }
  static const TypeInfo& ComponentType(const std::string& name) {
    const TypeInfo& type = TypeInfo::Get(name);
    if (!type.Is(Component::Description())) throw DataError("'" + name + "' is no component");
    return type;
  }

  // What a type or its bases need is attached before it, recursively. A derived component
  // satisfies a need, while the type itself is skipped only if exactly that type is there; naming
  // it twice attaches it once.
  static void Attach(Node& node, const TypeInfo& type) {
    for (const TypeInfo* t = &type; t; t = t->base)
      for (const auto& need : t->needs)
        if (std::none_of(node.components.begin(), node.components.end(), [&](const auto& c) { return c->Type().Is(need()); })) Attach(node, need());
    if (std::none_of(node.components.begin(), node.components.end(), [&](const auto& c) { return &c->Type() == &type; })) node.Attach(type);
  }

  // "colour" is a field of any of the node's components, "GButton.colour" of that one.
  template <class F>
  void SetField(Node& node, const std::string& name, F&& set) {
    const size_t dot = name.rfind('.');
    const std::string field = dot == std::string::npos ? name : name.substr(dot + 1), owner = dot == std::string::npos ? "" : name.substr(0, dot);
    std::vector<std::string> known;
    for (size_t i = node.components.size(); i-- > 0;) {   // what was named last is what the element is about
      const TypeInfo& type = node.components[i]->Type();
      // Comparing the end lets a namespace be left out, but "Button" also matches "GButton".
      if (!owner.empty() && !type.name.ends_with(owner)) continue;
      void* place = type.fromObject(node.components[i].get());
      if (const FieldInfo* found = type.FindField(field, place)) return set(*found, found->place(place));
      for (const std::string& k : type.FieldNames()) known.push_back(k);
    }
    for (const std::string_view k : kNodeAttributes) known.emplace_back(k);
    const std::string who = !owner.empty() ? owner : node.components.empty() ? "Node" : node.components.back()->Type().name;
    throw DataError(who + " has no field '" + field + "'" + DidYouMean(field, known));
  }

  static bool SetEnabled(Node& node, const TypeInfo* own, const std::string& name, const std::string& value) {
    constexpr std::string_view kEnabled = "enabled";
    // Accepts "enabled" for the element's own component and "GButton.enabled" for a named one.
    // Anything else, such as "isenabled", returns false and is tried as a field.
    if (!name.ends_with(kEnabled) || (name == kEnabled ? !own : name[name.size() - kEnabled.size() - 1] != '.')) return false;
    const std::string wanted = name == kEnabled ? own->name : name.substr(0, name.size() - kEnabled.size() - 1);
    for (const auto& c : node.components) {
      if (!c->Type().name.ends_with(wanted)) continue;
      bool on = true;
      DataFor<bool>::Read(on, value, nullptr);
      c->SetEnabled(on);
      return true;
    }
    return false;
  }

  void ReadField(Node& node, const Element& e, const FieldInfo& field, void* place, const std::string& text) {
    // Reading may call Reference, which takes the node and the place for its messages from these
    // two.
    at = &node, atElement = &e;
    try {
      field.type->Read(place, text, this);
    } catch (const DataError& problem) {
      throw DataError(field.name + ": " + problem.what());
    }
  }

  // Returns false for a name that isn't the node's, so that the caller tries the components.
  // "active" only stores the node's own flag here; waking comes later, in the scene. A single
  // number for "scale" counts for all axes: "2" is (2, 2, 2).
  static bool SetNodeAttribute(Node& node, const std::string& name, const std::string& value) {
    const auto numbers = [&](size_t least, size_t most) { return detail::ReadNumbers(value, least, most); };
    const auto vector = [&] {
      Vec3 v;
      DataFor<Vec3>::Read(v, value, nullptr);
      return v;
    };
    if (name == "name")
      node.name = value;
    else if (name == "tag")
      node.tag = value;
    else if (name == "layer")
      node.SetLayer(LayerOf(value));
    else if (name == "active")
      DataFor<bool>::Read(node.activeSelf, value, nullptr);
    else if (name == "rect")
      node.SetAnchoring(ReadRect(value));
    else if (name == "position")
      node.SetLocalPosition(vector());
    else if (name == "angles")
      node.SetLocalAngles(vector());
    else if (name == "anchors")
      node.SetAnchors({numbers(4, 4)[0], numbers(4, 4)[1]}, {numbers(4, 4)[2], numbers(4, 4)[3]});
    else if (name == "pivot")
      node.MovePivot({numbers(2, 2)[0], numbers(2, 2)[1]});
    else if (name == "anchoredPosition")
      node.SetAnchoredPosition({numbers(2, 2)[0], numbers(2, 2)[1]});
    else if (name == "sizeDelta")
      node.SetSizeDelta({numbers(2, 2)[0], numbers(2, 2)[1]});
    else if (name == "scale")
      node.SetLocalScale(numbers(1, 3).size() == 1 ? Vec3::All(numbers(1, 3)[0]) : vector());
    else
      return false;
    return true;
  }

  // "/" starts a path into the scene, "^" an operation to look for upwards, and "." is the node
  // itself; other paths go down from the scope root. The step copies at, scopeRoot and writerRoot,
  // which will have changed when it runs. It keeps the bare address of the field, so whatever
  // holds the field must not move until Read has run the steps.
  void Reference(const DataType& type, void* field, const std::string& path) override {
    const std::string place = atElement->Place();
    if (path.starts_with('/')) {
      links.push_back(std::make_unique<SceneLink>(path.substr(1), place));
      type.SetPlaceholder(field, *links.back());
      return;
    }
    references.push_back([&type, field, path, place, from = at, scope = scopeRoot, writer = writerRoot] {
      try {
        type.SetReference(field, path.starts_with('^') ? FindAbove(*from, path.substr(1)) : path == "." ? from : Below(*scope, writer, path));
      } catch (const std::exception& problem) {
        Log::Error(place + problem.what());
      }
    });
  }

  // The part's own nodes win over those of the template that handed the path in.
  static Object* Below(const Node& scope, const Node* writer, const std::string& path) {
    Ref<Node> found = FindTarget(path, [&](const std::string& p) { return scope.TryFind(p); });
    if (!found && writer) found = FindTarget(path, [&](const std::string& p) { return writer->TryFind(p); });
    return (found ? found : (writer ? *writer : scope).Find(path)).Get();   // Find throws and says what is there
  }

  // The search starts at the node itself, and the nearest component with the operation wins.
  static Object* FindAbove(const Node& from, const std::string& operation) {
    std::vector<std::string> known;
    for (const Node* n = &from; n; n = n->parent)
      for (const auto& c : n->components) {
        void* owner = nullptr;
        if (c->Type().FindOperation(operation, owner)) return c.get();
        for (const std::string& k : c->Type().OperationNames()) known.push_back(k);
      }
    throw DataError("nothing above " + from.Path() + " has the operation '" + operation + "'" + DidYouMean(operation, known));
  }

  // Fields refer to the links themselves; each has its own allocation, so they stay put while the
  // vector grows.
  std::vector<std::unique_ptr<SceneLink>>& links;
  std::vector<std::function<void()>> references;
  const Node* scopeRoot = nullptr;    // where the paths of the part that is being read start
  const Node* writerRoot = nullptr;   // and the root of who wrote the attribute that is being read, if that is another one
  std::vector<const Node*> scopes;    // those by their numbers
  Node* at = nullptr;
  const Element* atElement = nullptr;
  int depth = 0;
};

bool Template::HasPart(const std::string& name) { return Parts().contains(name); }

// Members are initialised in the order of their declaration, so links must be declared before
// root, whose making fills it.
Template::Template(const Element& element) : root(TemplateReader(links).Read(element)) {}

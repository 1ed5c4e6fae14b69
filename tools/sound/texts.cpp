/*
 * Reads sound descriptions from XML, rejects unknown elements and attributes, and answers
 * questions about the rest. Load parses a file, checks its elements and enters them by name; the
 * lookups then read attributes, going from sound to sound through like. The list of files and the
 * map of names only grow, so nodes handed out stay valid. A like must name a sound already
 * entered, so a file has to be loaded after those it builds on.
 */
#include "texts.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <memory>
#include <sstream>
#include <stdexcept>

// What each element may say.
const std::map<std::string, std::string> kAttributes = {
    {"sound", " name like group played takes loop length room tempo at up volume "},
    {"notes", " on play ring at volume pan soft "},
    {"tone", " from to length attack bright wobble at volume pan soft "},
    {"noise", " from to length attack width wobble at volume pan soft "},
};

namespace {

struct File {
  std::string path, text;
  fs::file_time_type changed;
  pugi::xml_document xml;

  std::string Line(size_t offset) const { return path + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + offset, '\n')) + ": "; }
};
// Nodes are mere handles into these documents, so the pointers keep each document in place when
// the vector grows.
std::vector<std::unique_ptr<File>> files;
std::map<std::string, xml_node> sounds;

const File& FileOf(xml_node n) {
  // Needs a node of a loaded document; a null node matches none.
  return **std::find_if(files.begin(), files.end(), [&](const auto& f) { return f->xml == n.root(); });
}

}   // namespace

const std::map<std::string, xml_node>& Sounds() { return sounds; }

void Fail(xml_node n, const std::string& what) { throw std::runtime_error(FileOf(n).Line(n.offset_debug()) + what); }

static void CheckElement(xml_node n) {
  const std::string kind = n.name(), like = n.attribute("like").value();
  const auto known = kAttributes.find(kind);
  if (known == kAttributes.end()) Fail(n, "there is no element '" + kind + "'");
  // The spaces around the name make it match whole words only: take is not found in takes.
  for (auto a : n.attributes())
    if (known->second.find(" " + std::string(a.name()) + " ") == std::string::npos)
      Fail(n, kind + " has no '" + a.name() + "', only" + known->second);
  if (!like.empty() && !sounds.count(like)) Fail(n, "no sound above is called '" + like + "'");   // above: so nothing can be like itself
  for (auto child : n.children()) CheckElement(child);
}

void Load(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in) throw std::runtime_error(path + ": no such file");
  // Entered before parsing, because Fail looks here for the file of a bad node.
  files.push_back(std::make_unique<File>());
  File& f = *files.back();
  f.path = path;
  f.changed = fs::last_write_time(path);   // before reading: what is saved meanwhile counts as newer
  f.text.assign(std::istreambuf_iterator<char>(in), {});
  const auto result = f.xml.load_buffer(f.text.data(), f.text.size());
  if (!result) throw std::runtime_error(f.Line(result.offset) + result.description());
  for (auto n : f.xml.document_element().children()) {
    CheckElement(n);
    if (!sounds.emplace(n.attribute("name").value(), n).second) Fail(n, "this name is taken");
  }
}

std::vector<double> Numbers(xml_node n, const char* name, std::vector<double> otherwise) {
  if (!n.attribute(name)) return otherwise;
  std::istringstream in(n.attribute(name).value());
  std::vector<double> out;
  for (double d; in >> d;) out.push_back(d);
  // Text left unread is an error too: "0.5 x" stops at the x, before the end.
  if (!in.eof() || out.size() != otherwise.size())
    Fail(n, std::string(name) + " takes " + std::to_string(otherwise.size()) + " number(s), not '" + n.attribute(name).value() + "'");
  return out;
}

double Number(xml_node n, const char* name, double otherwise) { return Numbers(n, name, {otherwise})[0]; }

xml_node Liked(xml_node sound) { return sound.attribute("like") ? sounds.at(sound.attribute("like").value()) : xml_node(); }

xml_node Holder(xml_node sound, const char* attribute) {
  while (sound && !sound.attribute(attribute)) sound = Liked(sound);
  // Null when no sound in the row has the attribute; Number then returns its default.
  return sound;
}

fs::file_time_type Changed(xml_node n) {
  fs::file_time_type last = FileOf(n).changed;
  if (const xml_node other = Liked(n)) last = std::max(last, Changed(other));
  // Children may have a like of their own.
  for (auto child : n.children()) last = std::max(last, Changed(child));
  return last;
}

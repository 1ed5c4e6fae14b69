/*
 * Parses XML into a tree of elements that know their file and line. The converter notes all line
 * breaks first, so that parse errors and elements alike can turn a byte offset into a line.
 * Attributes keep their order, and an element's text follows them as an attribute named "text".
 */
#include "engine/scene/element_file.h"

#include <fstream>
#include <pugixml.hpp>

namespace {

constexpr int kDeepest = 200;

class Converter {
 public:
  // Offsets are found in rising order, which the binary search in LineAt relies on.
  Converter(std::string_view text, const std::string& file) : file(file) {
    for (size_t at = 0; (at = text.find('\n', at)) != std::string_view::npos; at++) breaks.push_back(at);
  }

  int LineAt(std::ptrdiff_t offset) const {
    return static_cast<int>(std::lower_bound(breaks.begin(), breaks.end(), static_cast<size_t>(std::max<std::ptrdiff_t>(offset, 0))) -
                            breaks.begin()) +
           1;
  }

  Element Convert(pugi::xml_node from, int depth = 0) const {
    Element to{from.name(), file, LineAt(from.offset_debug()), {}, {}};
    // The root has depth 0. The check comes before the children, so it bounds the recursion.
    if (depth > kDeepest) throw DataError(to.Place() + "elements are nested too deep");
    for (const auto a : from.attributes()) {
      if (to.Find(a.name())) throw DataError(to.Place() + "'" + a.name() + "' stands here twice");
      to.attributes.push_back({a.name(), a.value()});
    }
    for (const auto child : from.children())
      if (child.type() == pugi::node_element) to.children.push_back(Convert(child, depth + 1));
    if (const std::string text(Trim(from.text().get())); !text.empty()) to.attributes.push_back({"text", text});
    return to;
  }

 private:
  // Only a reference: the name must outlive the converter.
  const std::string& file;
  std::vector<size_t> breaks;
};

}   // namespace

Element ParseElements(const std::string& xml, const std::string& shownName) {
  const Converter converter(xml, shownName);
  pugi::xml_document document;
  const auto result = document.load_buffer(xml.data(), xml.size());
  if (!result) throw DataError(shownName + ":" + std::to_string(converter.LineAt(result.offset)) + ": " + ToLower(result.description()));
  if (!document.document_element()) throw DataError(shownName + ":1: there is no element");
  return converter.Convert(document.document_element());
}

Element ReadElementFile(const std::string& file, const std::string& shownName) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw DataError(shownName + ": it can't be read");
  return ParseElements(std::string(std::istreambuf_iterator<char>(in), {}), shownName);
}

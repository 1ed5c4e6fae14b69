/*
 * Keeps the register of described classes and carries data in and out of their records.
 * Registrations made by DESCRIBE fill it at start-up; TypeInfo::Get and Find then look classes up
 * by full name, by the end of a name or by C++ type. ReadElement, ReadRecord, WriteRecord and
 * CopyRecord go through a class's fields and those of its bases, take each field's address and
 * leave the value to the field's data type. The readers at the end turn text and JSON into single
 * values such as colours and dates.
 */
#include "engine/base/data/describe.h"

#include <map>
#include <typeindex>

namespace {

// Two indexes of the same descriptions. The pointers aren't owned: DESCRIBE keeps each TypeInfo as
// a static inside the class's Description().
struct Registry {
  std::map<std::string, const TypeInfo*, std::less<>> byName;
  std::map<std::type_index, const TypeInfo*> byType;
};

// Made at first use, because Registrations in different .cpp files run in no fixed order between
// the files.
Registry& Types() {
  static Registry registry;
  return registry;
}

// "ui.Prize" and "Prize" are ends of "game.ui.Prize", "rize" is not: a dot must stand before the
// match unless it is the whole name.
bool IsEndOf(std::string_view full, std::string_view name) {
  return full.ends_with(name) && (full.size() == name.size() || full[full.size() - name.size() - 1] == '.');
}

// An exact name wins alone, even where longer names end in it. Otherwise a class called "Prize"
// could not be reached once there is a "shop.Prize".
std::vector<const TypeInfo*> Matches(std::string_view name) {
  if (const auto exact = Types().byName.find(name); exact != Types().byName.end()) return {exact->second};
  std::vector<const TypeInfo*> matches;
  for (const auto& [full, type] : Types().byName)
    if (IsEndOf(full, name)) matches.push_back(type);
  return matches;
}

}   // namespace

detail::Registration::Registration(const TypeInfo& (*describe)()) {
  const TypeInfo& type = describe();
  // Runs during static initialisation when it comes from DESCRIBE, so this exception ends the
  // program at start-up.
  if (!Types().byName.emplace(type.name, &type).second) throw std::logic_error("two classes are called '" + type.name + "'");
  Types().byType[*type.type] = &type;
}

const TypeInfo& TypeInfo::Get(std::string_view name) {
  const std::vector<const TypeInfo*> matches = Matches(name);
  if (matches.size() == 1) return *matches[0];
  if (matches.empty()) throw DataError("there is no class '" + std::string(name) + "'" + DidYouMean(name, AllNames()));
  std::vector<std::string> names;
  for (const TypeInfo* type : matches) names.push_back(type->name);
  throw DataError("'" + std::string(name) + "' may be " + Join(names, " or ") + ": write it in full");
}

// Several matches give null just as none does; Get is the one that tells the two cases apart.
const TypeInfo* TypeInfo::Find(std::string_view name) {   // asked for many a name that is no class
  const std::vector<const TypeInfo*> matches = Matches(name);
  return matches.size() == 1 ? matches[0] : nullptr;
}

// Looks for exactly this type: a class without a description isn't traced to a described base.
const TypeInfo* TypeInfo::Find(const std::type_info& type) {
  const auto found = Types().byType.find(type);
  return found == Types().byType.end() ? nullptr : found->second;
}

std::vector<std::string> TypeInfo::AllNames() {
  std::vector<std::string> names;
  for (const auto& [name, type] : Types().byName) names.push_back(name);
  return names;
}

// `owner` goes in as a record of this class and comes out as the base part that holds the field,
// which is what the field's `place` needs. It may be null when only the FieldInfo is wanted. A
// field here hides one of the same name in a base. After a null result `owner` may have moved, so
// it is of no use then.
const FieldInfo* TypeInfo::FindField(std::string_view wanted, void*& owner) const {
  for (const FieldInfo& field : fields)
    if (field.name == wanted) return &field;
  if (!base) return nullptr;
  owner = owner ? toBase(owner) : nullptr;
  return base->FindField(wanted, owner);
}

// Moves `owner` as FindField does, because an operation casts the pointer it gets to the class
// that described it.
const OperationInfo* TypeInfo::FindOperation(std::string_view wanted, void*& owner) const {
  for (const OperationInfo& operation : operations)
    if (operation.name == wanted) return &operation;
  if (!base) return nullptr;
  owner = owner ? toBase(owner) : nullptr;
  return base->FindOperation(wanted, owner);
}

// Bases come first, the opposite of the order in which FindField searches.
std::vector<std::string> TypeInfo::FieldNames() const {
  std::vector<std::string> names = base ? base->FieldNames() : std::vector<std::string>();
  for (const FieldInfo& field : fields) names.push_back(field.name);
  return names;
}

std::vector<std::string> TypeInfo::OperationNames() const {
  std::vector<std::string> names = base ? base->OperationNames() : std::vector<std::string>();
  for (const OperationInfo& operation : operations) names.push_back(operation.name);
  return names;
}

const std::string* Element::Find(std::string_view attribute) const {
  for (const Attribute& a : attributes)
    if (a.name == attribute) return &a.value;
  return nullptr;
}

// `child` must be an element of `siblings` itself, not a copy, as the count runs by address from
// it to the end. The count includes the child, so a list can reserve room for the whole run before
// the first one is read.
void ReadChild(const FieldInfo& field, void* place, const Element& child, const std::vector<Element>& siblings, ReadContext* context) {
  if (!field.type->TakesElements()) throw DataError("this is no record: write it as an attribute");
  size_t more = 0;
  for (const Element* e = &child; e < siblings.data() + siblings.size(); e++) more += e->name == child.name;
  field.type->MakeRoom(place, more);
  field.type->Read(place, child, context);
}

// Attributes come first, then children, then the checks, which therefore see the finished record.
// A nested record has passed its own checks by then. When something throws, fields that were
// already read keep their new values.
void ReadElement(const TypeInfo& type, void* record, const Element& element, ReadContext* context) {
  const auto field = [&](const std::string& name, void*& owner) -> const FieldInfo& {
    // Set again for each name, since FindField moves it to a base.
    owner = record;
    if (const FieldInfo* found = type.FindField(name, owner)) return *found;
    throw DataError(type.name + " has no field '" + name + "'" + DidYouMean(name, type.FieldNames()));
  };
  const auto read = [&](const std::string& name, const Element& at, const auto& how) {
    try {
      void* owner = nullptr;
      const FieldInfo& found = field(name, owner);
      how(found, found.place(owner));
    } catch (const DataError& e) {
      // A text that begins with the file already has its place from a nested element and passes
      // unchanged. Others get this element's place and the field's name, which the "has no field"
      // text already holds.
      const std::string text = e.what();
      throw DataError(text.starts_with(at.file) && !at.file.empty() ? text : at.Place() + (Contains(text, "has no field") ? "" : name + ": ") + text);
    }
  };
  // "type" picks the class of a shared record before this function is called, so it isn't looked
  // up as a field.
  for (const auto& [name, value] : element.attributes)
    if (name != "type") read(name, element, [&](const FieldInfo& f, void* place) { f.type->Read(place, value, context); });
  for (const Element& child : element.children)
    read(child.name, child, [&](const FieldInfo& f, void* place) { ReadChild(f, place, child, element.children, context); });
  CheckRecord(type, record, element);
}

// The class's own checks run before those of its base, and the first problem found throws.
void CheckRecord(const TypeInfo& type, void* record, const Element& element) {
  for (const auto& check : type.checks)
    if (const std::string problem = check(record); !problem.empty()) throw DataError(element.Place() + problem);
  if (type.base) CheckRecord(*type.base, type.toBase(record), element);
}

// A field whose `read` is false is treated as if the JSON didn't have it.
void ReadRecord(const TypeInfo& type, void* record, const ValueMap& json) {
  type.EachField(record, [&](const FieldInfo& field, void* place) {
    if (const Value* value = field.read ? json.Find(field.name) : nullptr) field.type->Read(place, *value);
  });
}

Value WriteRecord(const TypeInfo& type, const void* record) {
  ValueMap map;
  // The const_cast is there because `place` is a mutable pointer; the record is only read.
  type.EachField(const_cast<void*>(record), [&](const FieldInfo& field, void* place) {
    if (field.written) map.Set(field.name, field.type->Write(place));
  });
  return map;
}

// Ignores `read` and `written`, so a field kept out of JSON is still copied. Both pointers step to
// the base together, as the base's fields expect a pointer to the base part.
void CopyRecord(const TypeInfo& type, void* to, const void* from, const CopyContext& context) {
  for (const FieldInfo& field : type.fields) field.type->Copy(field.place(to), field.place(const_cast<void*>(from)), context);
  if (type.base) CopyRecord(*type.base, type.toBase(to), type.toBase(const_cast<void*>(from)), context);
}

// ---------------------------------------------------------------- plain values

void detail::NotA(std::string_view text, std::string_view wanted) { throw DataError("'" + std::string(text) + "' is not " + std::string(wanted)); }

// "a; b;" gives "a" and "b". Only one closing empty entry is dropped. Blank text returns early, so
// back() has an entry to look at.
std::vector<std::string> detail::SplitEntries(const std::string& text) {
  if (Trim(text).empty()) return {};
  auto entries = Split(text, ";");
  for (std::string& entry : entries) entry = Trim(entry);
  if (entries.back().empty()) entries.pop_back();   // a closing ";" is no entry
  return entries;
}

// Takes commas and blanks in any mix as separators: "1, 2 3" is three numbers. Trim removes them
// before each number, so each round consumes at least one character and the loop ends.
std::vector<float> detail::ReadNumbers(const std::string& text, size_t least, size_t most) {
  std::vector<float> numbers;
  std::string_view rest = text;
  while (!(rest = Trim(rest, " ,\t\r\n")).empty()) {
    // After the last number no separator is found, and min turns npos into the length of what is
    // left.
    const size_t end = std::min(rest.find_first_of(" ,\t\r\n"), rest.size());
    const auto number = ParseFloat(rest.substr(0, end));
    if (!number) NotA(text, "a list of numbers");
    numbers.push_back(*number);
    rest.remove_prefix(end);
  }
  if (numbers.size() < least || numbers.size() > most)
    NotA(text, (least == most ? "" : std::to_string(least) + " to ") + std::to_string(most) + " numbers");
  return numbers;
}

void DataFor<bool>::Read(bool& to, const std::string& text, ReadContext*) {
  if (text == "yes" || text == "no")
    to = text == "yes";
  else
    to = detail::Required(ParseBool(text), text, "yes or no");
}

// The text holds Euler angles, read as a Vec3, not the four parts of a quaternion.
void DataFor<Quat>::Read(Quat& to, const std::string& text, ReadContext* context) {
  Vec3 angles;
  DataFor<Vec3>::Read(angles, text, context);
  to = Quat::Euler(angles);
}

std::optional<Colour> ParseColour(std::string_view text) {
  text = Trim(text);
  if (text.size() != 7 && text.size() != 9) return {};
  // Checked before stoul, which would throw on some texts and accept others that merely begin with
  // digits.
  if (text[0] != '#' || text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string_view::npos) return {};
  // "#45C43F" gets "FF" appended and becomes 0x45C43FFF: the upper 24 bits are the colour and the
  // lowest byte, 255, gives alpha 1. "#45C43F80" has alpha 128/255, about 0.5.
  const auto rgba = static_cast<unsigned>(std::stoul(std::string(text.substr(1)) + (text.size() == 7 ? "FF" : ""), nullptr, 16));
  return Colour::Hex(rgba >> 8, static_cast<float>(rgba & 255) / 255);
}

void DataFor<Colour>::Read(Colour& to, const std::string& text, ReadContext*) {
  to = detail::Required(ParseColour(text), text, "a colour like #45C43F");
}

// Unlike text from a template, a string that is no colour keeps the old one instead of throwing.
// In an object each channel is optional, and a missing one stays as it was.
void DataFor<Colour>::Read(Colour& to, const Value& v) {
  if (v.Is<std::string>()) to = ParseColour(v.Text()).value_or(to);
  static constexpr const char* kNames[] = {"r", "g", "b", "a"};
  // Steps from r to a by index, so Colour must keep these four floats together and in this order.
  for (size_t i = 0; i < 4; i++)
    if (v[kNames[i]].IsNumber()) (&to.r)[i] = static_cast<float>(v[kNames[i]].Number());
}

Value DataFor<Colour>::Write(const Colour& from) { return ValueMap{{"r", from.r}, {"g", from.g}, {"b", from.b}, {"a", from.a}}; }

void DataFor<DateTime>::Read(DateTime& to, const std::string& text, ReadContext*) {
  to = detail::Required(DateTime::ParseAny(text), text, "a date like 2026-10-20 18:00");
}

// JSON has no dates, so parsed ones arrive as strings, while a Value set in code may hold a
// DateTime itself. Text that can't be read keeps the old date.
void DataFor<DateTime>::Read(DateTime& to, const Value& v) {
  if (v.Is<DateTime>())
    to = v.Get<DateTime>();
  else if (v.Is<std::string>())
    to = DateTime::ParseAny(v.Text()).value_or(to);
}

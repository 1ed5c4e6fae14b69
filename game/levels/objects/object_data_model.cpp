#include "game/levels/objects/object_data_model.h"

#include "game/levels/packs/new_pack_controller.h"
#include "game/levels/tables/config_manager.h"

namespace {

// DrawnValues takes these out before a tag is picked. By-level picks depend on how many values
// remain, so a change here also changes which tag a level gets.
constexpr ObjectTag kExcluded[] = {
    ObjectColor::Black,     ObjectColor::OtherColor, ObjectColor::Null,   ObjectCategory::Egg,  ObjectCategory::Ad1,
    ObjectCategory::Ad2,    ObjectCategory::Ad3,     ObjectCategory::Ad4, ObjectCategory::Ad5,  ObjectCategory::Ad6,
    ObjectCategory::Ad7,    ObjectCategory::Ad8,     ObjectCategory::Ad9, ObjectCategory::Ad11, ObjectCategory::OtherCategory,
    ObjectCategory::Random, ObjectCategory::Null};

template <class T, class Complain>
std::vector<T> ParseTags(const std::string& text, Complain complain) {
  std::vector<T> tags;
  for (const std::string& item : Split(text, ";")) {
    const auto tag = ParseEnum<T>(item, LetterCase::Ignored);
    // The index is the place of the bad name, since each earlier name has left one tag:
    // "Black;xyz" reports index 1 and gives Black and Null.
    if (!tag) complain(item, static_cast<int>(tags.size()));
    tags.push_back(tag.value_or(T::Null));
  }
  return tags;
}

template <class T>
bool Holds(const std::vector<T>& tags, T tag) {
  // Unreadable names are stored as Null, so a search for Null would otherwise match the objects
  // with faulty tags.
  return tag != T::Null && std::find(tags.begin(), tags.end(), tag) != tags.end();
}

}   // namespace

void ObjectData::GetColor(const std::string& text) {
  Color = ParseTags<ObjectColor>(text, [&](const std::string& item, int index) {
    Log::Error(Format("Can't parse [{0}], plz check object tag as {1} at index {2}", item, text, index));
  });
}

void ObjectData::GetCategory(const std::string& text) {
  Category = ParseTags<ObjectCategory>(
      text, [&](const std::string& item, int) { Log::Warning("Can't parse " + item + ", plz check object tag as " + text); });
}

void ObjectData::GetShape(const std::string& text) {
  Shapes = ParseTags<ObjectShape>(text, [](const std::string&, int) {});
}

bool ObjectData::Has(ObjectTag tag) const {
  if (const auto* rarity = std::get_if<ObjectRarity>(&tag)) return Rarity == *rarity;
  if (const auto* colour = std::get_if<ObjectColor>(&tag)) return Holds(Color, *colour);
  if (const auto* category = std::get_if<ObjectCategory>(&tag)) return Holds(Category, *category);
  return Holds(Shapes, std::get<ObjectShape>(tag));
}

void ObjectDataModel::Init() {
  if (_initialize) return;
  // Set before the rows are read, so a second call can't add every object again.
  _initialize = true;
  for (const auto& record : ConfigManager::Instance()->ConfigObjects->GetAllConfig()) {
    const auto bare = [](const std::string& cell) { return ConfigObjectsRecord::GetValue(cell); };
    const auto object = New<ObjectData>();
    object->PackID = bare(record->PackID);
    object->ID = bare(record->ID);
    object->FindObject = bare(record->FindObject);
    // An unknown or empty rarity counts as Normal, just as an unknown special type below counts as
    // None; neither is logged.
    object->Rarity = ParseEnum<ObjectRarity>(bare(record->Rarity)).value_or(ObjectRarity::Normal);
    object->GetColor(bare(record->Color));
    object->GetCategory(bare(record->Category));
    object->GetShape(bare(record->Shape));
    object->SpecialObjectType = ParseEnum<SSObjectType>(bare(record->SpecialObjectType)).value_or(SSObjectType::None);
    object->Angle = StringToVector3(record->Angle);
    _listObject.Add(object);
    dictObject.Set(record->UniqueID(), object);
  }
}

Vec3 ObjectDataModel::StringToVector3(const std::string& text) {
  const auto parts = Split(Trim(text, "()"), "_");
  // "(0_90_0)" gives 0, 90 and 0. A missing or unreadable part becomes 0, so "(5)" gives 5, 0, 0.
  const auto number = [&](size_t i) { return i < parts.size() ? ParseFloat(parts[i]).value_or(0) : 0; };
  return {number(0), number(1), number(2)};
}

// ---------------------------------------------------------------- finding kinds

Shared<ObjectData> ObjectDataModel::GetObjectByID(const std::string& name) const {
  // Packs aren't told apart here: if two of them share an ID, the one earlier in the table is
  // found.
  const int at = _listObject.FindIndex([&](const Shared<ObjectData>& object) { return EqualsIgnoringCase(object->ID, name); });
  return at < 0 ? nullptr : _listObject[at];
}

// Wraps around the catalogue: with 100 objects, level 105 gives the one at index 5. Init must have
// filled the list, as its count is the divisor.
Shared<ObjectData> ObjectDataModel::GetObjectFollowLevel(int level) const { return _listObject[std::max(level, 0) % _listObject.Count()]; }

ObjectDataModel::Objects ObjectDataModel::GetObjectsByPackedName(const std::string& packName) const {
  Objects found;
  for (const auto& object : _listObject)
    if (object->PackID == packName) found.Add(object);
  return found;
}

ObjectDataModel::Objects ObjectDataModel::GetObjectsByTag(ObjectTag tag) {
  // The catalogue is walked the first time a tag is asked for, and even an empty result is kept. A
  // query made before Init would therefore go on giving an empty list.
  const auto [entry, isNew] = _queryDict.try_emplace(tag);
  if (isNew)
    for (const auto& object : _listObject)
      if (object->Has(tag)) entry->second.Add(object);
  return entry->second;
}

ObjectDataModel::Objects ObjectDataModel::GetObjectsByEnum(ObjectTag tag, bool includeSpecialObject) {
  // Without special objects, one usable category is enough: an object tagged Random and Egg
  // passes, one tagged Random alone doesn't.
  const auto isUsable = [](ObjectCategory category) { return category != ObjectCategory::Random && category != ObjectCategory::Null; };
  Objects found;
  for (const auto& object : GetObjectsByTag(tag)) {
    // Checked on each call instead of being stored with the tag, because packs can be unlocked
    // later.
    if (!NewPackController::HaveUnlockedPack(object->PackID)) continue;
    if (includeSpecialObject || std::any_of(object->Category.begin(), object->Category.end(), isUsable)) found.Add(object);
  }
  return found;
}

// ---------------------------------------------------------------- tags

bool ObjectDataModel::IsInExcludedTag(ObjectTag tag) { return std::find(std::begin(kExcluded), std::end(kExcluded), tag) != std::end(kExcluded); }

ObjectTag ObjectDataModel::GetRandomObjectEnumType() {
  // The upper end is left out, so 0 to 4 can come up: two of the five lead to a colour, three to a
  // category.
  const int drawn = GameRandom().Range(0, 5);
  if (drawn == 1 || drawn == 4) return GetRandomValue<ObjectColor>();
  return GetRandomValue<ObjectCategory>();
}

ObjectTag ObjectDataModel::GetObjectEnumTypeByLevel(int level) {
  // Five levels in turn give category, colour, category, category, colour. The full level then
  // picks the value, so level 7 has turn 2 and takes the category at index 7, wrapped to the
  // number of drawn ones.
  const int turn = level % 5;
  if (turn == 0 || turn == 2 || turn == 3) return GetNextEnumValue<ObjectCategory>(level);
  return GetNextEnumValue<ObjectColor>(level);
}

List<ObjectTag> ObjectDataModel::GetListEnum(const std::vector<std::string>& names) {
  if (names.empty()) return nullptr;
  List<ObjectTag> tags;
  for (const std::string& name : names) {
    // Colours are tried first, then categories, then shapes, so a name found in several is taken
    // as the earliest of these.
    if (const auto colour = ParseEnum<ObjectColor>(name, LetterCase::Ignored))
      tags.Add(*colour);
    else if (const auto category = ParseEnum<ObjectCategory>(name, LetterCase::Ignored))
      tags.Add(*category);
    else if (const auto shape = ParseEnum<ObjectShape>(name, LetterCase::Ignored))
      tags.Add(*shape);
  }
  return tags;
}

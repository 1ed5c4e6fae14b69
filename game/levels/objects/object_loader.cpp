/*
 * Keeps the pools of objects: the main one, the newest pack held apart from it, the eggs, and the
 * seasonal objects with their season. Init fills them in a fixed order, and
 * CheckAndMergeTemplatesAndTempTemplates later moves the newest pack into the main pool.
 * SpecialObjectManager is told the ids of the seasonal objects and answers which are unlocked; the
 * loader turns those ids back into records. Pools share the catalogue's records, so duplicates are
 * told by pointer. Apart from the pools, the code builds scene templates from ids and keeps the
 * weekly challenge records, which it makes itself.
 */
#include "game/levels/objects/object_loader.h"

#include "engine/render/model_renderer.h"
#include "engine/scene/template.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/special_object_type_extensions.h"
#include "game/levels/objects/visible_size.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/player/game_data.h"

DESCRIBE(ObjectLoader)

namespace {

using Season = ObjectManagement::Object::SpecialObjectType;

ObjectDataModel& Catalogue() { return *LocalModelManager::Instance()->ObjectDataModel; }

// Makes a record outside the catalogue with just its two ids; colours, categories and model name
// keep their defaults. Even where the catalogue has an object with the same ids, this is another
// record, so compare the ids and not the pointers.
Shared<ObjectData> Record(const char* packId, const char* id) {
  const auto record = New<ObjectData>();
  record->PackID = packId;
  record->ID = id;
  return record;
}

ObjectLoader::Objects WeeklyRecords() {
  ObjectLoader::Objects records;
  for (const char* id : {"874_wc_AngelChristmas",
                         "875_wc_Bdaycandle",
                         "876_wc_Bday_carrot",
                         "877_wc_castle",
                         "878_wc_CupcakeChristmas",
                         "879_wc_diwalicandle",
                         "880_wc_EyeCandy",
                         "881_wc_flipflop",
                         "882_wc_gem",
                         "883_wc_icecreampink",
                         "884_wc_lunalionhead",
                         "885_wc_lunaRedEnvelope",
                         "886_wc_mapleleaf",
                         "887_wc_SpiderCake",
                         "888_wc_SpringButterfly",
                         "889_wc_SpringTulipCan",
                         "890_wc_TurkeyChicken",
                         "891_wc_valentinebear",
                         "892_wc_valentineRoseBouquet",
                         "933_easter_rabit",
                         "934_easter_flower",
                         "968_wc_earthday",
                         "969_wc_motherday",
                         "1341_us_independence_day",
                         "1342_world_chocolate_day",
                         "1343_marineday2024",
                         "1344_olympic_2024",
                         "1345_mountainday",
                         "1346_cupcake4th",
                         "1347_oktoberfest",
                         "1510_wc_surprise_box",
                         "1511_wc_cake",
                         "1568_wc_reindeer",
                         "1569_wc_xmassock"})
    records.Add(Record("WeeklyChallenge", id));
  return records;
}

// The pool is const as a handle, but the list behind it is shared, so the objects do land in the
// caller's pool. The set grows along with it, so an object that occurs twice in the new list is
// added once too.
void AddMissing(const ObjectLoader::Objects& pool, const ObjectLoader::Objects& objects) {
  std::set<Shared<ObjectData>> known(pool.All().begin(), pool.All().end());
  for (const auto& object : objects)
    if (known.insert(object).second) pool.Add(object);
}

}   // namespace

const ObjectLoader::Objects ObjectLoader::WeeklyChallengePack = WeeklyRecords();
const Shared<ObjectData> ObjectLoader::HiddenBoxObjectData = Record("HiddenObject", "943_hiddenbox");

void ObjectLoader::Init() {
  SpecialObjectManager::LoadData();
  for (const Season season : {Season::Halloween_2021, Season::Christmas_2021}) {   // the first versions kept them elsewhere
    // An entry found in the old place is copied to the new one before CheckUnlockSpecialObject
    // looks at the seasons at the end of Init.
    const std::string old = SpecialEventPackManager::GetEventOld(ToText(season));
    if (!old.empty()) SpecialEventPackManager::SetEvent(ToText(season), old);
  }
  // Both pools start empty, so a second Init builds them anew from the packs unlocked by then.
  templates = Objects();
  tempTemplates = Objects();
  NewPackController::UpdateNewPackForOldUser();
  UpdateTemplates("Pack00");
  UpdateEggTemplates();
  // The list must be filled before the next call, which reads it to tell the manager the ids of
  // each season. The unlocks come last, when the manager knows them.
  UpdateListSpecialObject();
  AddObjectToSpecialObjectManager();
  UpdateNewPackTemplates();
  CheckUnlockSpecialObject();
}

// ---------------------------------------------------------------- pools

void ObjectLoader::UpdateTemplates(const std::string& packName) {
  // Some numbered packs bring a lettered one along, which joins the pool ahead of them.
  CheckAndUpdatePackText(packName);
  const Objects pack = Catalogue().GetObjectsByPackedName(packName);
  AddMissing(templates, pack);
  Log::Info(Format("{0}: {1} items, {2} in the pool", packName, pack.Count(), templates.Count()));
}

void ObjectLoader::CheckAndUpdatePackText(const std::string& packName) {
  static const std::map<std::string, std::string> letters = {{"Pack03", "A"}, {"Pack05", "B"}, {"Pack07", "C"}, {"Pack10", "D"}};
  // Pack03 calls UpdateTemplates for "A", which comes back here once more; the letters are no keys
  // of the map, so it ends there.
  if (const auto found = letters.find(packName); found != letters.end()) UpdateTemplates(found->second);
}

Shared<SpecialPack> ObjectLoader::SpecialPack() const {
  const auto special = Assets::Load<::SpecialPack>("settings/special_pack");
  for (auto& pack : special->Packs) {
    // Packs that already have objects are left as they are. The others get the objects of their
    // categories, from unlocked packs, and an object in two of the categories is added once.
    if (!pack.ObjectDatas.Empty()) continue;
    for (const ObjectCategory category : pack.categories) AddMissing(pack.ObjectDatas, Catalogue().GetObjectsByEnum(category, false));
  }
  return special;
}

void ObjectLoader::UpdateEggTemplates() { eggTemplates = Catalogue().GetObjectsByPackedName("PackEggs"); }

void ObjectLoader::UpdateNewPackTemplates() {
  const int unlocked = NewPackController::GetTotalPackUnlocked();
  // With 3 packs unlocked, those at 0 and 1 go to the main pool and the one at 2 is held apart as
  // the newest. With 1, the loop does nothing and that pack is the newest; with 0, neither line
  // adds anything.
  for (int i = 0; i < unlocked - 1; i++) UpdateTemplates(NewPackController::packNames[static_cast<size_t>(i)]);
  if (unlocked > 0) UpDateTempTemplates(NewPackController::packNames[static_cast<size_t>(unlocked - 1)]);
}

void ObjectLoader::UpDateTempTemplates(const std::string& packName) {
  CheckAndUpdatePackText(packName);
  // The former newest pack moves to the main pool first, so tempTemplates holds one pack at a
  // time. A lettered pack that comes with the new one has gone straight to the main pool.
  MergeNewestPack();
  tempTemplates.AddAll(Catalogue().GetObjectsByPackedName(packName));
  Log::Info(Format("{0} is the newest pack: {1} items, {2} in the pool", packName, tempTemplates.Count(), templates.Count()));
}

void ObjectLoader::MergeNewestPack() {
  AddMissing(templates, tempTemplates);
  tempTemplates.Clear();
}

void ObjectLoader::CheckAndMergeTemplatesAndTempTemplates() {
  // While the current level still needs objects of the new pack, they stay apart, and
  // GetNewPackCategories can go on naming their tags.
  if (!NewPackController::NeedPackObjectInLevel(GameData::GetCurrentLevel())) MergeNewestPack();
  CheckUnlockSpecialObject();   // seasonal objects never join the main pool: they belong to their weeks of the year
}

List<ObjectTag> ObjectLoader::GetNewPackCategories() const {
  // None, and not an empty list, tells that no pack is held apart at the moment.
  if (tempTemplates.Empty()) return nullptr;
  List<ObjectTag> tags;
  std::vector<std::string> names;
  const auto add = [&](const List<ObjectTag>& more) {
    // GetListEnum gives none for an object without colours or without categories; that is logged
    // and the other tags are still gathered.
    if (!more) return Log::Error("null list: ");
    for (const ObjectTag& tag : more) {
      if (tags.Contains(tag)) continue;
      tags.Add(tag);
      names.push_back(ToText(tag));
    }
  };
  for (const auto& object : tempTemplates) {
    add(ObjectDataModel::GetListEnum(object->Color));
    add(ObjectDataModel::GetListEnum(object->Category));
  }
  Log::Info(Format("<color=#eb6b34>New pack has {0} categories.</color>\n", tags.Count()) + Join(names, ", "));
  return tags;
}

// ---------------------------------------------------------------- seasonal objects

void ObjectLoader::UpdateListSpecialObject() { AddObjectToSpecialObjects(TableOfEnum(Season()).Names()); }

// The names serve twice: as the pack to look up in the catalogue and as the season to store with
// its objects. A name that is no season is stored under None. Objects already listed are passed
// over, so repeated calls are harmless to the list.
void ObjectLoader::AddObjectToSpecialObjects(const std::vector<std::string>& packNames) {
  for (const std::string& name : packNames) {
    const Season season = ParseEnum<Season>(name).value_or(Season::None);
    for (const auto& object : Catalogue().GetObjectsByPackedName(name)) {
      const auto isSame = [&](const SpecialObjectTemplate& known) { return known.ObjectData == object; };
      if (std::none_of(specialObjectTemplates.begin(), specialObjectTemplates.end(), isSame)) specialObjectTemplates.push_back({season, object});
    }
  }
}

void ObjectLoader::AddObjectToSpecialObjectManager() {
  for (const Season season : ValuesOf<Season>()) {
    std::vector<std::string> ids;
    // The manager gets unique ids, pack and ID together, and GetUnlockedObject compares the same
    // form when it finds the records again.
    for (const auto& object : GetSpecialObject(season)) ids.push_back(object->UniqueID());
    SpecialObjectManager::Instance()->AddObjectToList(season, ids);
  }
}

ObjectLoader::Objects ObjectLoader::GetSpecialObject(SpecialObjectType type) const {
  Objects objects;
  for (const SpecialObjectTemplate& entry : specialObjectTemplates)
    if (entry.SpecialObjectType == type) objects.Add(entry.ObjectData);
  return objects;
}

ObjectLoader::Objects ObjectLoader::GetUnlockedObject(SpecialObjectType type) const {
  const auto ids = SpecialObjectManager::Instance()->GetUnlockedObjectByType(type);
  Log::Info(Format("{0} any object: {1} ", ToText(type), !ids.empty()));
  Objects unlocked;
  // The result follows the order of the manager's ids. An id without a seasonal record is left
  // out, and if nothing remains the caller gets a null list instead of an empty one.
  for (const std::string& id : ids)
    for (const SpecialObjectTemplate& entry : specialObjectTemplates)
      if (entry.ObjectData->UniqueID() == id) {
        unlocked.Add(entry.ObjectData);
        break;
      }
  return unlocked.Empty() ? Objects(nullptr) : unlocked;
}

// The sets of the first seasons reach every player when their weeks come; those of 2023 are given by their special packs.
void ObjectLoader::CheckUnlockSpecialObject() {
  Log::Info("CheckUnlockSpecialObject1");
  // Built at the first call and kept, so the birthday text is read once. Each value is stored as
  // the event of its season.
  static const std::map<Season, std::string> givenToAll = {
      {Season::Halloween_2021, "11/01/2021,Halloween2021"},
      {Season::Christmas_2021, "01/01/2022,Christmas2021"},
      {Season::Birthday, SpecialPackDataExtension::GetSpecialPackData(Season::Birthday)->EventData}};
  for (const Season season : ValuesOf<Season>()) {
    const std::string name = ToText(season);
    const bool isUnlocked = SpecialObjectTypeExtensions::IsSpecialObjectUnlocked(season);
    Log::Info((isUnlocked ? "CheckUnlockSpecialObject2: " : "CheckUnlockSpecialObject3: ") + name);
    // Seasons not being attended are passed over even if they are unlocked. Of the rest, an
    // unlocked one has its objects unlocked again, one that is given to all gets its event first,
    // and any other is skipped.
    if (!SpecialObjectTypeExtensions::IsAttendingEvent(season)) continue;
    const auto event = givenToAll.find(season);
    if (!isUnlocked && event == givenToAll.end()) continue;
    if (!isUnlocked) SpecialEventPackManager::SetEvent(name, event->second);
    SpecialObjectManager::Instance()->SetUnlockObjectByType(season);
  }
}

// ---------------------------------------------------------------- templates

List<Ref<Node>> ObjectLoader::LoadSceneObjectsTemplate(const Objects& objects) {
  // The templates come in the order of the objects, and a null list gives an empty one.
  List<Ref<Node>> found;
  if (objects)
    for (const auto& object : objects) found.Add(LoadSceneObjectTemplate(object));
  return found;
}

// Objects that can do more than lie there have a part of their own, named by their id.
Ref<Node> ObjectLoader::MakeObjectTemplate(const std::string& id) {
  static Static<std::vector<std::shared_ptr<Template>>> made;
  // The search goes by ID alone, in any letter case and across packs; an id the catalogue doesn't
  // know gives no template and no log entry.
  const auto object = Catalogue().GetObjectByID(id);
  if (!object) return nullptr;
  const auto* model = ModelRenderer::Models().TryFind(object->FindObject);
  if (!model) {
    Log::Error(object->UniqueID() + " has no model: '" + object->FindObject + "' is not among the recipes");
    return nullptr;
  }
  // Multiplied by what EvenSize gives for the model's shape, so models of different proportions
  // get their own scale: a factor of 1 leaves 0.727, a factor of 2 gives 1.454.
  constexpr float kSize = 0.727f;   // of a model that fills its ball
  const Element use{.name = "Use",
                    .file = "Configs/ConfigObjects",
                    .attributes = {{"template", Template::HasPart(object->ID)       ? object->ID
                                                : IsWeeklyChallengeTemplate(object) ? "weekly-object"
                                                                                    : "object"},
                                   {"name", object->ID},
                                   {"model", object->FindObject},
                                   {"scale", ToText(kSize * EvenSize(ModelRenderer::Models().ShapeOf(*model)))}}};
  // The static list owns the templates, so the root handed out outlives this call. Nothing here
  // looks for an earlier template: each call that gets this far builds and keeps another.
  made->push_back(std::make_shared<Template>(use));
  return made->back()->Root();
}

// ---------------------------------------------------------------- weekly challenge

Shared<ObjectData> ObjectLoader::FindWeeklyChallengeObjectData(const Ref<Node>& template_) {
  for (const auto& record : WeeklyChallengePack)
    if (record->ID == template_->Name()) return LoadSceneObjectTemplate(record) == template_ ? record : nullptr;
  return nullptr;
}

bool ObjectLoader::IsWeeklyChallengeTemplate(const std::string& uniqueId) {
  // Compared by text, since a catalogue record and the weekly one of the same object are different
  // pointers.
  return WeeklyChallengePack.FindIndex([&](const Shared<ObjectData>& record) { return record->UniqueID() == uniqueId; }) >= 0;
}

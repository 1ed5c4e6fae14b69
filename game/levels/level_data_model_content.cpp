/*
 * Chooses the kinds of objects for one play of a level. GetLevelData finds the record and goes one
 * of three ways: new pack categories, a Unique or Loop level, or a normal level. The first and the
 * last fill a Content, which takes the objects that must appear and then draws the remainder from
 * a pool at random. Unique and Loop levels draw from the objects of the record's tags, and
 * KindsByLikeness looks for similar ones when these are too few.
 */
#include "game/board/boosters/butterfly_manager.h"
#include "game/core/helpers/i_list_extensions.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/level_data_model.h"
#include "game/levels/level_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/objects/special_object_type_extensions.h"
#include "game/levels/packs/new_pack_controller.h"

using Objects = List<Shared<ObjectData>>;

namespace {

// Bounds the random searches below, which would otherwise run on if no tag had suitable objects.
constexpr int kTries = 1001;

ObjectDataModel& Catalogue() { return *LocalModelManager::Instance()->ObjectDataModel; }

Objects UnlockedWith(const std::vector<ObjectTag>& tags) {
  Objects found;
  // One of the tags is enough for an object; it need not have them all.
  for (const ObjectTag& tag : tags) found = IListExtensions::MergeLists(found, Catalogue().GetObjectsByEnum(tag, false));
  return found;
}

// The kinds of one level while they are chosen.
class Content {
 public:
  explicit Content(int wanted) : wanted(wanted) {}

  // Uses up wanted as it goes, so the order of the calls is the order of priority: with 3 wanted
  // and 2 objects given, the next call can add only one.
  void AddFirst(const Objects& objects) {
    for (const auto& object : objects) {
      if (wanted < 1) return;
      kinds.Add(object);
      wanted--;
    }
  }

  void DrawFrom(const Objects& pool, const std::string& caller) {
    wanted = std::max(wanted, 0);
    // Too small a pool is logged, and the draw goes on regardless.
    if (pool.Count() < wanted) Log::Error(caller + "Not enough Object in pool - reduce total Pair number ");
    kinds.AddAll(IListExtensions::SelectRandomElements(pool, wanted));
  }

  // Those of the pool that stand in `preferred`, too, then any others. A kind is the same in whatever pack it stands.
  void DrawFrom(const Objects& pool, const Objects& preferred, const std::string& caller) {
    wanted = std::max(wanted, 0);
    std::set<std::string> ids;
    // Compared by ID, since the same kind may be a different object in another pack.
    for (const auto& object : preferred) ids.insert(object->ID);
    Objects fitting;
    for (const auto& object : pool)
      if (ids.contains(object->ID)) fitting.Add(object);
    if (fitting.Count() >= wanted) return kinds.AddAll(IListExtensions::SelectRandomElements(fitting, wanted));
    // With 5 wanted and 3 fitting, all 3 are kept and 2 more are asked of the pool.
    const Objects others = IListExtensions::SelectRandomElements(pool, fitting, wanted - fitting.Count());
    if (fitting.Count() + others.Count() < wanted) Log::Error(caller + "Not enough element in pool");
    kinds.AddAll(fitting);
    kinds.AddAll(others);
  }

  int wanted;
  Objects kinds;
};

// Fills up the kinds of a special level with others that share their commonest colours and categories.
class KindsByLikeness {
 public:
  KindsByLikeness(const LevelBean& record, Objects drawn) : total(record.TotalPair), kinds(std::move(drawn)), missing(total) {}

  // False when fewer than two of either tell anything.
  bool Study(const Objects& objects) {
    colours.clear(), categories.clear();
    for (const auto& object : objects) {
      for (const ObjectColor colour : object->Color) Note(colours, colour);
      for (const ObjectCategory category : object->Category) Note(categories, category);
    }
    // Repeats count here, so two objects of one colour already give two. GetListObject is stricter
    // and wants two different tags.
    return colours.size() >= 2 && categories.size() >= 2;
  }

  void FillUp() {
    // Colours go first; categories are used only if kinds are still missing after them.
    MergeToFinalList(colours);
    MergeToFinalList(categories);
  }

  void Cut(int count) {
    // FillUp merges whole groups and can overshoot, so the surplus is cut from the end. The lower
    // bound of 0 keeps a negative count from turning into a huge size.
    if (count < kinds.Count()) kinds.All().resize(static_cast<size_t>(std::max(count, 0)));
  }

  // Must stay declared before missing, which the constructor initialises from it.
  const int total;
  Objects kinds;
  int missing;

 private:
  static void Note(std::vector<ObjectTag>& tags, ObjectTag tag) {
    if (!ObjectDataModel::IsInExcludedTag(tag)) tags.push_back(tag);
  }

  void MergeToFinalList(const std::vector<ObjectTag>& tags) {
    if (missing < 1) return;
    const Objects more = GetListObject(tags);
    // Null means fewer than two different tags, and then kinds and missing stay unchanged.
    if (!more) return;
    kinds = IListExtensions::MergeLists(kinds, more);
    missing = total - kinds.Count();
  }

  Objects GetListObject(const std::vector<ObjectTag>& tags) const {
    std::map<ObjectTag, int> counts;
    for (const ObjectTag& tag : tags) counts[tag]++;
    if (counts.size() < 2) return nullptr;
    std::vector<std::pair<ObjectTag, int>> commonestFirst(counts.begin(), counts.end());
    // Counts of 3, 5 and 3 for tags A, B and C give B, A, C: equal counts keep the order of the
    // map.
    std::stable_sort(commonestFirst.begin(), commonestFirst.end(), [](const auto& a, const auto& b) { return a.second > b.second; });

    Objects found;
    for (const auto& [tag, count] : commonestFirst) {
      const Objects alike = Catalogue().GetObjectsByEnum(tag, false);
      if (alike.Empty()) break;
      found = IListExtensions::MergeLists(found, alike);
      // Stops as soon as the merged list would reach the total, so rarer tags come in only when
      // they are needed.
      if (IListExtensions::MergeLists(kinds, found).Count() >= total) break;
    }
    return found;
  }

  std::vector<ObjectTag> colours, categories;
};

}   // namespace

DataTable::LevelData LevelDataModel::GetLevelData(int level) {
  const auto record = GetBean(level);
  // Tested before the level type, so a forced new pack also replaces a Unique or Loop level.
  if (NewPackController::ForceNewPackCategory(static_cast<int>(record->Difficulty))) return GetNewPackData(*record);
  if (record->LevelType != ConfigLevelType::Normal) return GetSpecialLevelData(*record);

  const auto loader = ObjectLoader::I();
  Content content(record->TotalPair);
  // These go first, then butterflies, then event objects; each group leaves fewer places for the
  // next, and the random draw gets what remains.
  content.AddFirst(loader->TempTemplates());
  if (LevelManager::IsButterflyLevel())
    content.AddFirst(ButterflyManager::I()->GetButterflies(GameRandom().Range(2, FirebaseRemoteConfigMgr::ButterflyPairInLevel + 1)));
  for (const auto season : ValuesOf<ObjectManagement::Object::SpecialObjectType>()) {
    if (!SpecialObjectTypeExtensions::CanSpawnEventObject(season)) continue;
    if (const Objects unlocked = loader->GetUnlockedObject(season))
      content.AddFirst(unlocked);
    else
      Log::Info(Format("GetLevelData - {0} dont have any unlocked objects", ToText(season)));
  }
  if (record->Tag.empty())
    content.DrawFrom(loader->Templates(), "GetLevelData - ");
  else
    content.DrawFrom(loader->Templates(), UnlockedWith(record->Tag), "GetLevelData - ");
  // Returns the number asked for, since the record of a repeated level carries the number of its
  // own row.
  return {level, content.kinds, record->Time};
}

DataTable::LevelData LevelDataModel::GetNewPackData(const LevelBean& record) {
  const auto loader = ObjectLoader::I();
  Content content(record.TotalPair);
  content.AddFirst(loader->TempTemplates());
  const List<ObjectTag> categories = loader->GetNewPackCategories();
  // The list can be null as well as empty; either way the draw is from all templates without a
  // preference.
  if (content.wanted > 0 && categories && !categories.Empty()) {
    Objects alike;
    for (const ObjectTag& tag : categories) alike = IListExtensions::MergeLists(alike, Catalogue().GetObjectsByTag(tag));
    content.DrawFrom(loader->Templates(), alike, "");
  } else if (content.wanted > 0) {
    content.DrawFrom(loader->Templates(), "");
  }
  return {record.Level, content.kinds, record.Time};
}

// ---------------------------------------------------------------- Unique and Loop levels

DataTable::LevelData LevelDataModel::GetSpecialLevelData(const LevelBean& record) {
  Objects source = UnlockedWith(record.Tag);
  // Without tags the source is still empty here, so random tags are tried until one has objects,
  // and the templates are the last resort. Tags that match nothing leave the source empty for the
  // draw functions to handle.
  if (record.Tag.empty()) {
    for (int tries = 0; tries < kTries && source.Empty(); tries++)
      source = Catalogue().GetObjectsByEnum(ObjectDataModel::GetRandomObjectEnumType(), false);
    if (source.Empty()) source = ObjectLoader::I()->Templates();
  }
  DataTable::LevelData level{record.Level, {}, record.Time};
  const Objects kinds = record.LevelType == ConfigLevelType::Loop ? DrawLoopKinds(record, source) : DrawUniqueKinds(record, source);
  for (const auto& kind : kinds) level.mGObject.Add(Catalogue().GetObjectByUniqueID(kind->UniqueID()));
  return level;
}

Objects LevelDataModel::DrawLoopKinds(const LevelBean& record, const Objects& source) {
  // With a TotalPair of 20, a PoolSize of 8 gives 8 kinds, while 0 or 30 gives 20.
  const int wanted = record.PoolSize != 0 && record.PoolSize <= record.TotalPair ? record.PoolSize : record.TotalPair;
  KindsByLikeness draw(record, IListExtensions::SelectRandomElements(source, wanted));
  if (draw.kinds.Count() >= wanted) return draw.kinds;
  for (int tries = 0; tries < kTries; tries++) {
    // The first try studies the kinds already drawn. If they tell too little they are dropped, and
    // each further try studies the objects of a random tag.
    if (tries > 0) draw.kinds = Objects();
    if (draw.Study(draw.kinds.Empty() ? Catalogue().GetObjectsByEnum(ObjectDataModel::GetRandomObjectEnumType(), false) : draw.kinds)) break;
  }
  draw.FillUp();
  // FillUp works towards TotalPair, which can be more than the pool size wanted here.
  draw.Cut(wanted);
  return draw.kinds;
}

Objects LevelDataModel::DrawUniqueKinds(const LevelBean& record, const Objects& source) {
  KindsByLikeness draw(record, IListExtensions::SelectRandomElements(source, record.TotalPair));
  // The constructor sets missing to the whole total, so the kinds already drawn are taken off
  // here.
  draw.missing = record.TotalPair - draw.kinds.Count();
  if (draw.missing < 1) return draw.kinds;

  Objects models = draw.kinds;
  if (models.Empty())
    for (const ObjectTag& tag : record.Tag) models = IListExtensions::MergeLists(models, Catalogue().GetObjectsByTag(tag));
  // The result can be ignored: if too little was learnt, FillUp adds too few kinds and the check
  // below starts again.
  draw.Study(models);
  draw.FillUp();

  if (draw.kinds.Count() < record.TotalPair) {   // nothing alike: start again from any tag that has enough
    draw.kinds = Objects();
    // Has to be reset along with kinds, because MergeToFinalList does nothing while missing is
    // below 1.
    draw.missing = record.TotalPair;
    bool found = false;
    for (int tries = 0; tries < kTries && !found; tries++)
      found = draw.Study(Catalogue().GetObjectsByEnum(ObjectDataModel::GetRandomObjectEnumType(), false));
    // No tag told enough, so likeness is given up and any templates will do.
    if (!found) return IListExtensions::SelectRandomElements(ObjectLoader::I()->Templates(), record.TotalPair);
    draw.FillUp();
  }
  draw.Cut(record.TotalPair);
  return draw.kinds;
}

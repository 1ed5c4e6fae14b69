#pragma once

#include "engine/scene/assets.h"
#include "game/core/singletons.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/levels/packs/special_pack.h"

// The pools that levels draw their objects from, and the templates of those objects.
class ObjectLoader : public SceneSingleton<ObjectLoader> {
  COMPONENT(ObjectLoader, Component)

 public:
  using Objects = List<Shared<ObjectData>>;
  using SpecialObjectType = ObjectManagement::Object::SpecialObjectType;

  void Init();   // also after a restore of the player's data

  // ---------------------------------------------------------------- pools
  const Objects& Templates() const { return templates; }           // of the base pack and all unlocked ones but the newest
  const Objects& TempTemplates() const { return tempTemplates; }   // of the newest pack, for its first 21 levels
  const Objects& EggTemplates() const { return eggTemplates; }
  Shared<::SpecialPack> SpecialPack() const;
  void UpdateTemplates(const std::string& packName);       // adds a pack to the main pool
  void UpDateTempTemplates(const std::string& packName);   // makes a pack the newest one
  void UpdateNewPackTemplates();
  void UpdateEggTemplates();
  void CheckAndUpdatePackText(const std::string& packName);   // some packs bring a pack of letters along
  void CheckAndMergeTemplatesAndTempTemplates();              // at every level start
  List<ObjectTag> GetNewPackCategories() const;               // colours and categories; none when no pack is new

  // ---------------------------------------------------------------- seasonal objects
  void UpdateListSpecialObject();
  void AddObjectToSpecialObjects(const std::vector<std::string>& packNames);
  void AddObjectToSpecialObjectManager();
  Objects GetSpecialObject(SpecialObjectType type) const;
  Objects GetUnlockedObject(SpecialObjectType type) const;   // or none
  static void CheckUnlockSpecialObject();

  // ---------------------------------------------------------------- templates
  // A path's first answer stays. What is no file but an object of the catalogue gets the template that all objects share.
  template <class T>
  static decltype(Assets::Load<T>("")) Load(const std::string& path);
  static Ref<Node> LoadSceneObjectTemplate(const Shared<ObjectData>& object) { return Load<Node>(object->ID); }   // or none
  static List<Ref<Node>> LoadSceneObjectsTemplate(const Objects& objects);

  // ---------------------------------------------------------------- weekly challenge and hidden box
  static const Objects WeeklyChallengePack;
  static const Shared<ObjectData> HiddenBoxObjectData;
  static Shared<ObjectData> FindWeeklyChallengeObjectData(const Ref<Node>& template_);   // or none
  static bool IsWeeklyChallengeTemplate(const Shared<ObjectData>& object) { return IsWeeklyChallengeTemplate(object->UniqueID()); }
  static bool IsWeeklyChallengeTemplate(const std::string& uniqueId);

 protected:
  void OnCreate() override { Init(); }

 private:
  struct SpecialObjectTemplate {
    ObjectManagement::Object::SpecialObjectType SpecialObjectType;
    Shared<::ObjectData> ObjectData;
  };

  void MergeNewestPack();
  static Ref<Node> MakeObjectTemplate(const std::string& id);

  Objects templates, tempTemplates, eggTemplates;
  std::vector<SpecialObjectTemplate> specialObjectTemplates;
  inline static Static<Map<std::string, Value>> resourceCache;
};

template <class T>
decltype(Assets::Load<T>("")) ObjectLoader::Load(const std::string& path) {
  using Asset = decltype(Assets::Load<T>(""));
  if (const Value* known = resourceCache->Find(path)) return known->Get<Asset>();
  Asset asset = Assets::Load<T>(path);
  if constexpr (std::is_same_v<T, Node>)
    if (!asset) asset = MakeObjectTemplate(path);
  resourceCache->Set(path, asset);
  return asset;
}

/*
 * Collects the templates of the catalogue's objects and gives them ids by which they can be found
 * again. The loaded asset carries three switches: one gathers templates pack by pack, one numbers
 * them, one looks up a single id and logs it. They run in that order because each step uses what
 * the one before has filled. Weekly challenge templates are kept in a second list under the ids of
 * their records.
 */
#include "game/levels/objects/object_data_base.h"

#include "engine/scene/assets.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"

DESCRIBE(ObjectIdentity, FIELDS(id))
DESCRIBE(ObjectDataBase, FIELDS(loadObjects, updateData, findObject, objectIdx))

namespace {

// The order matters: templates are collected in it and numbered by position, so a pack put in the
// middle shifts the ids of those behind it. The map names the packs that follow a numbered one,
// such as Birthday right after Pack76.
std::vector<std::string> PackNames() {
  std::vector<std::string> names = {"Pack00", "A", "B", "C", "D", "PackEggs", "Christmas_2021", "Halloween_2021"};
  const std::map<int, std::vector<std::string>> after = {{51, {"PackButterflies1", "PackButterflies2", "PackButterflies3", "DinosaurPack"}},
                                                         {76, {"Birthday"}},
                                                         {77, {"Halloween_2023", "Christmas_2023"}}};
  for (int number = 1; number <= 80; number++) {
    names.push_back("Pack" + ToText(number, "00"));
    if (const auto more = after.find(number); more != after.end()) names.insert(names.end(), more->second.begin(), more->second.end());
  }
  return names;
}

Ref<ObjectIdentity> IdentityOf(const Ref<Node>& original, const std::string& id) {
  // A template that already has an identity keeps its id; the id passed in counts just for a new
  // one.
  if (const auto known = original->TryGet<ObjectIdentity>()) return known;
  const auto identity = original->Add<ObjectIdentity>();
  identity->id = id;
  return identity;
}

}   // namespace

const std::vector<std::string> ObjectDataBase::packNames = PackNames();

Shared<ObjectDataBase> ObjectDataBase::I() {
  // Update runs once, right after a successful load. After a failed load the instance stays empty,
  // so the next call tries again.
  if (*instance) return instance;
  instance = Assets::Load<ObjectDataBase>("ObjectDataBase");
  if (*instance)
    instance.Get()->Update();
  else
    Log::Error("Not found list collect object");
  return instance;
}

void ObjectDataBase::Update() {
  if (loadObjects)
    for (const std::string& pack : packNames) UpdateTemplates(pack);
  if (updateData) NumberTemplates();
  if (!findObject) return;
  if (const Ref<Node> found = GetTemplate(objectIdx)) Log::Info(found->Get<ObjectIdentity>()->id);
}

void ObjectDataBase::UpdateTemplates(const std::string& packName) {
  for (const auto& record : LocalModelManager::Instance()->ObjectDataModel->GetObjectsByPackedName(packName)) {
    const Ref<Node> original = ObjectLoader::LoadSceneObjectTemplate(record);
    // Templates that couldn't be loaded are left out, and so are those already listed, so updating
    // a pack twice adds nothing the second time.
    if (original && std::find(objects.begin(), objects.end(), original) == objects.end()) objects.push_back(original);
  }
  Log::Warning(Format("{0}: {1}", packName, objects.size()));
}

void ObjectDataBase::NumberTemplates() {
  objectIds.resize(objects.size());
  // The identities are listed anew, in step with the objects: place 0 belongs to "object_0".
  objectIdentities.clear();
  Log::Info(ToText(objects.size()));
  for (size_t i = 0; i < objects.size(); i++) {
    objectIds[i] = Format("object_{0}", i);
    objectIdentities.push_back(IdentityOf(objects[i], objectIds[i]));
  }
  specialObjectIdentities.clear();
  // These go by the ID of their record and not by a number, so adding one doesn't shift the
  // numbered ids.
  for (const auto& record : ObjectLoader::WeeklyChallengePack)
    if (const Ref<Node> original = ObjectLoader::LoadSceneObjectTemplate(record)) specialObjectIdentities.push_back(IdentityOf(original, record->ID));
}

Ref<Node> ObjectDataBase::GetTemplate(const std::string& id) const {
  // Numbered templates are searched before the weekly ones, so they win if both should hold the
  // same id.
  for (const auto* identities : {&objectIdentities, &specialObjectIdentities})
    for (const Ref<ObjectIdentity>& identity : *identities)
      if (identity->id == id) return identity->GetNode();
  return nullptr;
}

bool ObjectDataBase::IsWeeklyChallengeTemplate(const Ref<Node>& original) const {
  return std::any_of(specialObjectIdentities.begin(), specialObjectIdentities.end(),
                     [&](const auto& identity) { return identity->GetNode() == original; });
}

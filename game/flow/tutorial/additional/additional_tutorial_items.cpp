/*
 * Fills the row of rewards below the hard level's message. When the row starts, it asks which
 * features run for this player and clones one item for each, with the star added without a
 * condition. The factories turn a class name into a template and give null for names they don't
 * know. The weekly item fetches its own picture when it starts.
 */
#include "game/flow/tutorial/additional/additional_tutorial_items.h"

#include "game/core/asset_loader.h"
#include "game/core/constant.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"

DESCRIBE(BaseAdditionalTutorialItem, FIELDS(imageIcon))
DESCRIBE(MissionPassTutorialItem)
DESCRIBE(MagicCauldronTutorialItem)
DESCRIBE(StarTutorialItem)
DESCRIBE(WeeklyChallengeTutorialItem)
DESCRIBE(BaseAdditionalTutorialIItemLoader)
DESCRIBE(TagHardLevelRewardAdditionalItem)

namespace {

bool HasMissionPass() {
  const auto pass = MissionPassMainController::Instance()->GetManager(Constant::KeyMissionPass);
  // Once all checkpoints are complete the level no longer matters; before that the player must
  // have reached it.
  return pass && pass->IsMatchCondition() && (pass->IsCompleteAllCheckPoint() || !pass->IsNotEnoughLevel());
}
bool HasWeeklyChallenge() {
  const auto challenge = WeeklyChallengeManager::Instance();
  // The stored level is one behind the number compared here: with a start level of 10, a stored 9
  // is enough.
  return challenge && challenge->IsInWeeklyChallenge() && GameData::GetCurrentLevel() + 1 >= challenge->StartLevel();
}
bool HasMagicCauldron() {
  using KVTGameEvent::MagicCauldron::MagicCauldronGameEvent;
  // The validity is asked first, so Instance() isn't called without one.
  return MagicCauldronGameEvent::IsInstanceValid() && MagicCauldronGameEvent::Instance()->CanShowEventBtn();
}

template <class T>
Ref<T> LoadTemplate(const std::string& name) {
  // Null means either that the template is missing or that it lacks the component.
  const Ref<Node> original = AssetLoader::Loader().Load<Node>("States/Tutorial/" + name);
  return original ? original->TryGet<T>() : nullptr;
}

}   // namespace

Ref<BaseAdditionalTutorialIItemLoader> AdditionalTutorialIItemLoaderFactory::Load(const std::string& type) {
  // The name comes from the class through TypeName, so renaming the class without this string
  // leaves the message without its rewards.
  if (type != "TagHardLevelRewardAdditionalItem") return nullptr;
  return LoadTemplate<BaseAdditionalTutorialIItemLoader>("AdditionalUITutorialTagHardLevel");
}

Ref<BaseAdditionalTutorialItem> AdditionalTutorialItemFactory::Load(const std::string& type) {
  // The type is also the template's file name. A new item needs an entry here and a template
  // called exactly like its class.
  for (const char* known : {"MissionPassTutorialItem", "WeeklyChallengeTutorialItem", "StarTutorialItem", "MagicCauldronTutorialItem"})
    if (type == known) return LoadTemplate<BaseAdditionalTutorialItem>(type);
  return nullptr;
}

template <class T>
void TagHardLevelRewardAdditionalItem::Add() {
  // A missing template just leaves its reward out. The order of the calls is the order in the
  // list.
  if (const auto original = AdditionalTutorialItemFactory::Create<T>()) items.push_back(Clone(original, GetNode()));
}

void TagHardLevelRewardAdditionalItem::OnStart() {
  items.clear();
  if (HasMissionPass()) Add<MissionPassTutorialItem>();
  if (HasWeeklyChallenge()) Add<WeeklyChallengeTutorialItem>();
  if (HasMagicCauldron()) Add<MagicCauldronTutorialItem>();
  Add<StarTutorialItem>();
}

void WeeklyChallengeTutorialItem::OnStart() {
  // Asked here too, because the manager can be null and the item may start without the row's
  // check.
  if (HasWeeklyChallenge()) Init(WeeklyChallengeManager::Instance()->GetWillLoseObjectIcon());
}
void WeeklyChallengeTutorialItem::Init(Shared<Sprite> sprite) { imageIcon->SetOverrideSprite(sprite); }

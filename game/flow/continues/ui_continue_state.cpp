/*
 * Shows what a continue gives. UIContinueStateManager::UpdateUI puts the reward into a map,
 * switches on the state for the way the level was lost and hands it the map. The state sets its
 * sentence and places its icon, and through ShowBoosters passes the sprites to the booster icons
 * and their number to the layout controller. A key that is missing from the map has a meaning:
 * without "boosters" the booster panel goes off and the sentence names no boosters.
 */
#include "game/flow/continues/ui_continue_state.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"

namespace Quinberry::UI::Continue {

DESCRIBE(BoosterIcon, FIELDS(icon) INTERFACE)
DESCRIBE(DynamicLayoutController, FIELDS(panel, items) INTERFACE)
DESCRIBE(BaseUIContinueState, FIELDS(panel, panelBooster, icons, dynamicLayoutController, textDescription, transformIcon) INTERFACE)
DESCRIBE(OutOfTimeState, FIELDS(textBonusTime))
DESCRIBE(OutOfSpaceState)
DESCRIBE(UIContinueStateManager, FIELDS(outOfTimeState, outOfSpaceState, boosterSprites))

void BoosterIcon::SetIcon(const Shared<Sprite>& sprite) {
  if (icon) icon->SetSprite(sprite);
}

// Stacks the first items around height 0 and hides the others. Two items stand at 70 and -70 in
// full size; three stand at 100, 0 and -100, scaled to 0.8; a single one stands at 0, scaled to
// 1.1.
void DynamicLayoutController::UpdateLayout(int itemCount) {
  static const std::vector<std::vector<float>> kHeights = {{0}, {70, -70}, {100, 0, -100}};
  static constexpr float kScales[] = {1.1f, 1, 0.8f};

  // All items are reset first, so nothing of an earlier, larger count stays visible. With an
  // unsupported count they all remain hidden.
  for (const Ref<Node>& item : items) {
    item->SetLocalScale({1, 1, 1});
    item->SetActive(false);
  }
  if (itemCount < 1 || itemCount > 3) return Log::Warning("Unsupported item count: " + ToText(itemCount));
  const auto& heights = kHeights[static_cast<size_t>(itemCount - 1)];
  const float scale = kScales[itemCount - 1];
  // The shorter of the two lists sets the end, so fewer items than itemCount do no harm.
  for (size_t i = 0; i < std::min(heights.size(), items.size()); i++) {
    items[i]->SetActive(true);
    items[i]->SetAnchoredPosition({0, heights[i]});
    items[i]->SetLocalScale({scale, scale, 1});
  }
}

void BaseUIContinueState::SetActive(bool isActive) {
  if (panel) panel->SetActive(isActive);
}
void BaseUIContinueState::SetActivePanelBooster(bool isActive) {
  if (panelBooster) panelBooster->SetActive(isActive);
}
void BaseUIContinueState::SetTextDescription(const std::string& text) {
  if (textDescription) textDescription->SetText(text);
}
void BaseUIContinueState::UpdateUIBooster(const List<Shared<Sprite>>& sprites) {
  // With no sprites, the icons and the layout stay as they were.
  if (!sprites || sprites.Empty()) return;
  for (int i = 0; i < std::min(sprites.Count(), static_cast<int>(icons.size())); i++) icons[static_cast<size_t>(i)]->SetIcon(sprites[i]);
  // The number is that of the sprites, also where there are fewer icons. UpdateLayout takes 1 to
  // 3.
  UpdateLayout(sprites.Count());
}
void BaseUIContinueState::UpdateLayout(int itemCount) {
  if (dynamicLayoutController) dynamicLayoutController->UpdateLayout(itemCount);
}
void BaseUIContinueState::SetIconPosition(float x, float y) {
  if (transformIcon) transformIcon->SetAnchoredPosition({x, y});
}
void BaseUIContinueState::SetIconSize(float width, float height) {
  if (transformIcon) transformIcon->SetSizeDelta({width, height});
}

// The key alone decides, not the length of the list: the manager sets it only when there are
// boosters. Both states choose their sentence and icon position by the result.
bool BaseUIContinueState::ShowBoosters(const ValueMap& data) {
  const bool any = data.Has("boosters");
  SetActivePanelBooster(any);
  if (any) UpdateUIBooster(data["boosters"].Get<List<Shared<Sprite>>>());
  return any;
}

void OutOfTimeState::UpdateUI(const ValueMap& data) {
  if (!data) return;
  // Without the key, the earlier time stays in the text.
  if (data.Has("bonusTime")) SetBonusTime(data["bonusTime"].Get<int>());
  const bool boosters = ShowBoosters(data);
  SetTextDescription(boosters ? "Keep playing with extra time and boosters!" : "Keep playing with extra time!");
  // The icon moves left while the booster panel shows, and is centred without it.
  SetIconPosition(boosters ? -114.3f : 0, -4.7f);
}
void OutOfTimeState::SetBonusTime(int seconds) {
  if (textBonusTime) textBonusTime->SetText(Format("+{0}s", seconds));
}

void OutOfSpaceState::UpdateUI(const ValueMap& data) {
  if (!data) return;
  // Both branches set position, size and sentence, because the same state can be shown again with
  // another reward.
  if (ShowBoosters(data)) {
    SetIconPosition(-111.77f, 12.9f);
    // This is 0.8 of the size without boosters: 390.8224 * 0.8 = 312.6579 and 306.78748 * 0.8 =
    // 245.43.
    SetIconSize(312.6579f, 245.43f);
    SetTextDescription("Keep playing with return objects and boosters!");
  } else {
    SetIconPosition(2.4f, 18);
    SetIconSize(390.8224f, 306.78748f);
    SetTextDescription("Keep playing with return objects!");
  }
}

void UIContinueStateManager::UpdateUI(const ButtonContinueData& data, bool ableToSpawnBooster) const {
  // Only the coin offer is read. In data built for a video this part has just its defaults.
  const Quinberry::Continue::Reward& reward = data.CoinContinue.Reward;
  ValueMap shown;
  if (data.IsTimeUpContinue) shown.Set("bonusTime", reward.TimeGained);
  // When boosters can't be spawned, they are left out of the picture even if the reward lists
  // them.
  if (ableToSpawnBooster && reward.Boosters && !reward.Boosters.Empty()) shown.Set("boosters", GetSprites(reward.Boosters));
  // Exactly one state is on. The other gets no update and keeps its old content while hidden.
  outOfTimeState->SetActive(data.IsTimeUpContinue);
  outOfSpaceState->SetActive(!data.IsTimeUpContinue);
  (data.IsTimeUpContinue ? outOfTimeState : outOfSpaceState)->UpdateUI(shown);
}

List<Shared<Sprite>> UIContinueStateManager::GetSprites(const List<std::string>& codes) const {
  List<Shared<Sprite>> sprites;
  // Each code leads to an object type, the type to a name, and the name to a sprite. One entry is
  // added per code, in order, so the layout's count equals the number of codes.
  for (const std::string& code : codes) sprites.Add(boosterSprites.Get(GetBoosterName(SSObjectTypeExtension::GetObjectTypeKey(code))));
  return sprites;
}

std::string UIContinueStateManager::GetBoosterName(SSObjectType type) {
  // These are keys into boosterSprites and must match it letter for letter, "Freezze" included. A
  // new booster needs an entry both here and there.
  static const std::map<SSObjectType, std::string> kNames = {{SSObjectType::Shuffle, "QBX_Play4B_Shuffle"},
                                                             {SSObjectType::Freeze, "QBX_Play4B_Freezze"},
                                                             {SSObjectType::Hint, "QBX_Play4B_Hint"},
                                                             {SSObjectType::Undo, "QBX_Play4B_Undo"},
                                                             {SSObjectType::Magnet1, "QBX_Play4B_Magnet1"},
                                                             {SSObjectType::Magnet2, "QBX_Play4B_Magnet2"},
                                                             {SSObjectType::Magnet3, "QBX_Play4B_Magnet3"},
                                                             {SSObjectType::ExtraTime1, "QBX_Play4B_ExtraTime15"},
                                                             {SSObjectType::ExtraTime2, "QBX_Play4B_ExtraTime30"},
                                                             {SSObjectType::ExtraTime3, "QBX_Play4B_ExtraTime60"},
                                                             {SSObjectType::Lightning, "QBX_Pre-Booster_Thunder"}};
  const auto found = kNames.find(type);
  return found == kNames.end() ? "" : found->second;
}

}   // namespace Quinberry::UI::Continue

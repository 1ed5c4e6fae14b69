/*
 * Shows one shared bubble at a point of the screen, with either a text or a grid of rewards. Both
 * Show methods first move the panel there at scale zero, then fill in the content and start PopUp,
 * which waits for the end of the frame, places the bubble by its measured size and lets it grow.
 * Reward cells and separators are kept after use and told apart by their active flag: an inactive
 * one is free. Hide also ends whatever PopUp has begun, so a new Show can come at any time.
 */
#include "game/events/rewards/game_event_tool_tip.h"

#include "engine/device/input.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/sprite_set.h"
#include "engine/ui/graphics/text.h"

namespace KVTGameEvent {

DESCRIBE(GameEventToolTip, FIELDS(rectTransformPanel, rectTransformBackground, rectTransformBackgroundText, transformArrow, gridLayoutGroup,
                                  textMessage, templateRewardItem, rewardSeparatorTemplate, MaxRewardInRow, yOffset, gridSpacingForSeparator))
DESCRIBE(GameEventToolTipLoader)

using Where = GameEventToolTipPosition;

Ref<GameEventToolTipLoader> GameEventToolTipLoader::Instance() { return Scene::FindFirst<GameEventToolTipLoader>(); }
Ref<GameEventToolTip> GameEventToolTipLoader::Load() {
  return Clone(Assets::Load<Node>(FolderPathExtensions::GetVariantTemplatePath(*this, "GE_ToolTip")))->Get<GameEventToolTip>();
}

// The bubble is cloned whenever the stored reference is empty. A GameEventToolTipLoader has to be
// in the scene by then.
Ref<GameEventToolTip> GameEventToolTip::Instance() {
  static Static<Ref<GameEventToolTip>> instance;
  if (!*instance) instance = GameEventToolTipLoader::Instance()->Load();
  return instance;
}

void GameEventToolTip::OnCreate() { Hide(); }
void GameEventToolTip::OnUpdate() {
  if (Input::PointerWentDown()) Hide();
}

void GameEventToolTip::Hide() {
  // The routine goes first: one still waiting for the end of the frame would otherwise start its
  // tween on a hidden panel.
  popUp.Stop();
  tween::Of(rectTransformPanel).Kill();
  rectTransformPanel->SetActive(false);
}

void GameEventToolTip::MoveTo(Vec3 position) {
  Hide();
  // At scale zero the panel can be active, and its layout can settle, without being seen before
  // PopUp has placed it.
  rectTransformPanel->SetLocalScale({});
  rectTransformPanel->SetActive(true);
  rectTransformPanel->SetPosition(position);
}

// ---------------------------------------------------------------- what it shows

void GameEventToolTip::Show(Where gameEventToolTipPosition, Vec3 position, const std::string& message, bool useSpriteAsset, float scale) {
  MoveTo(position);
  rectTransformBackground->SetActive(false);
  rectTransformBackgroundText->SetActive(true);
  if (!useSpriteAsset) textMessage->SetSprites(New<SpriteSet>());
  textMessage->SetText(message);
  popUp = StartRoutine(PopUp(gameEventToolTipPosition, position, scale));
}

void GameEventToolTip::Show(Where gameEventToolTipPosition, Vec3 position, const List<DynamicReward::RewardData>& rewardItems, float scale,
                            bool enableSeparator) {
  // Set before FillRewards and UpdateGrid, since both read it and must agree on whether separators
  // stand in the grid.
  useSeparator = enableSeparator;
  Log::Info(Format("gameEventToolTipPosition: {0}, enableSeparator: {1}", ToText(gameEventToolTipPosition), enableSeparator));
  MoveTo(position);
  rectTransformBackgroundText->SetActive(false);
  rectTransformBackground->SetActive(true);
  FillRewards(rewardItems);
  UpdateGrid(rewardItems.Count());
  popUp = StartRoutine(PopUp(gameEventToolTipPosition, position, scale));
}

// Frees all cells and separators, then takes them again one by one. Reused nodes keep their old
// place among the children, so each is moved to the end as it is taken; that gives the order
// reward, separator, reward, with no separator after the last.
void GameEventToolTip::FillRewards(const List<DynamicReward::RewardData>& rewards) {
  for (const auto& cell : spawnedRewards) cell->SetActive(false);
  for (const Ref<Node>& separator : spawnedSeparators) separator->SetActive(false);
  for (int i = 0; i < rewards.Count(); i++) {
    const auto cell = GetRewardItem();
    cell->InitUI(rewards[i]);
    cell->SetActive(true);
    cell->GetNode()->SetAsLast();
    const Ref<Node> separator = useSeparator && i < rewards.Count() - 1 ? GetSeparator() : nullptr;
    if (!separator) continue;
    separator->SetActive(true);
    separator->SetAsLast();
  }
}

// The cell is not marked as taken here. The caller has to activate it before asking again, or it
// would get the same one twice.
Ref<DynamicReward::RewardItem> GameEventToolTip::GetRewardItem() {
  for (const auto& cell : spawnedRewards)
    if (!cell->GetNode()->ActiveSelf()) return cell;
  spawnedRewards.push_back(Clone(templateRewardItem, gridLayoutGroup->GetNode()));
  return spawnedRewards.back();
}
Ref<Node> GameEventToolTip::GetSeparator() {
  for (const Ref<Node>& separator : spawnedSeparators)
    if (!separator->ActiveSelf()) return separator;
  if (!rewardSeparatorTemplate) return nullptr;
  spawnedSeparators.push_back(Clone(rewardSeparatorTemplate, gridLayoutGroup->GetNode()));
  return spawnedSeparators.back();
}

void GameEventToolTip::UpdateGrid(int rewardCount) {
  // Remembered at the first call, because the next lines overwrite the spacing and a later bubble
  // without separators needs the old one back.
  if (!originGridLayoutGroupSpacing) originGridLayoutGroupSpacing = gridLayoutGroup->spacing;
  const bool separates = useSeparator && rewardSeparatorTemplate;
  gridLayoutGroup->spacing = {separates ? gridSpacingForSeparator : originGridLayoutGroupSpacing->x, originGridLayoutGroupSpacing->y};
  gridLayoutGroup->constraint = GridCount::Columns;
  // Half of the rewards, rounded up, makes two rows, but a row never holds more than
  // MaxRewardInRow. With a maximum of 4, 5 rewards give 3 columns, and 9 give 4 and thus a third
  // row.
  const int half = std::min((rewardCount + 1) / 2, MaxRewardInRow);
  // Separators take up columns too. A single row of 3 rewards needs 2 * 3 - 1 = 5. From the
  // maximum on, each reward counts with the separator behind it, so 5 rewards get 3 * 2 = 6
  // columns and each row starts with a reward. Exactly 4 stay in one row, as their half, 2, is
  // below 3.
  if (rewardCount < MaxRewardInRow)
    gridLayoutGroup->count = separates ? 2 * rewardCount - 1 : rewardCount;
  else
    gridLayoutGroup->count = (rewardCount == MaxRewardInRow && half < 3 ? rewardCount : half) * (separates ? 2 : 1);
}

// ---------------------------------------------------------------- where it stands

Routine GameEventToolTip::PopUp(Where where, Vec3 position, float scale) {
  co_await EndOfFrame();   // the bubble has its size
  CheckAndSetPanelBackgroundPosition(position, where);
  tween::Scale(rectTransformPanel, scale, 0.3f).Ease(Ease::OutBack);
}

// Compares the spot with this node's own position. Less than 20 to either side counts as the
// centre, and a spot at exactly the middle height counts as up.
Where GameEventToolTip::Choose(Vec3 position) const {
  const Vec3 middle = GetNode()->Position();
  const bool isUp = position.y >= middle.y;
  if (std::abs(position.x - middle.x) < 20) return isUp ? Where::UpCenter : Where::DownCenter;
  if (position.x < middle.x) return isUp ? Where::UpLeft : Where::DownLeft;
  return isUp ? Where::UpRight : Where::DownRight;
}

void GameEventToolTip::CheckAndSetPanelBackgroundPosition(Vec3 position, Where where) {
  if (where == Where::None_) where = Choose(position);
  const bool isUp = where == Where::UpLeft || where == Where::UpRight || where == Where::UpCenter;   // then it hangs below the spot
  const bool isLeft = where == Where::UpLeft || where == Where::DownLeft, isRight = where == Where::UpRight || where == Where::DownRight;
  // The spot is given as a position, the gap to the tip in anchored units, hence two steps. Both
  // must be done before PlaceBubble, which reads the panel's anchored position.
  rectTransformPanel->SetPosition(position);
  rectTransformPanel->SetAnchoredPosition(rectTransformPanel->AnchoredPosition() + Vec2(0, isUp ? -yOffset : yOffset));
  transformArrow->SetLocalAngles({0, 0, isUp ? 180.0f : 0.0f});
  for (const Ref<Node>& bubble : {rectTransformBackground, rectTransformBackgroundText}) PlaceBubble(bubble, isLeft ? 0 : isRight ? 1 : 0.5f, isUp);
}

// Beside the spot, towards the middle, but never beyond the screen's edges. `side` is where the tip stands along the bubble's width.
void GameEventToolTip::PlaceBubble(const Ref<Node>& bubble, float side, bool isBelow) const {
  constexpr float kInset = 80, kTip = 34, kEdge = 16;   // the tip's distance from the bubble's corner, its height, and the screen's margin
  const float width = bubble->Size().x, spot = rectTransformPanel->AnchoredPosition().x;
  const float room = GetNode()->Size().x / 2 - kEdge;
  // The bubble's left edge, measured from the spot. Side 0 gives -80, side 1 gives 80 - width and
  // side 0.5 gives -width / 2, so the tip stands 80 from a corner or in the middle.
  float left = -width * side + kInset * (2 * side - 1);
  // With a screen 1000 wide, room is 484. For a spot at -450 and a bubble 300 wide at side 0, the
  // lower bound is -34, so left goes from -80 to -34 and the bubble starts at -484, 16 from the
  // edge. The max keeps the bounds in order, which clamp requires; a bubble wider than the room
  // starts at the left margin.
  left = std::clamp(left, -room - spot, std::max(-room - spot, room - spot - width));
  // The pivot goes to the middle of the edge that faces the tip, which is why half the width is
  // added to left below.
  bubble->MovePivot({0.5f, isBelow ? 1.0f : 0.0f});
  bubble->SetAnchoredPosition({left + width / 2, isBelow ? -kTip : kTip});
}

}   // namespace KVTGameEvent

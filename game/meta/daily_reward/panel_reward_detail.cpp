/*
 * Lays out the rewards of one day in up to three rows and sizes them by their number. InitUI keeps
 * the list, hides every item, and lets GetRewards pick rewards by code for Fill to put into fixed
 * slots; then it chooses the rows and calls SetSizes. The icons come from
 * DailyRewardSpriteManager::I, which the calendar sets when it loads its data, so that must have
 * happened before.
 */
#include "game/meta/daily_reward/panel_reward_detail.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"

namespace DailyReward {

DESCRIBE(RewardItem, FIELDS(_imageIcon, _textQuantity, loopIcon) INTERFACE)
DESCRIBE(PanelRewardDetail, FIELDS(_rewardItems, panelsHorizontal) INTERFACE)

namespace {

using enum BoosterType;
const std::vector<BoosterType> kDuringLevel = {Hint, Freeze, Undo, Shuffle}, kTakenAlong = {ExtraBox, ExtraTime, Magnet};
constexpr size_t kLevelSlot = 1, kTakenSlot = 5;
constexpr float kHeight = 82, kLargeHeight = 164;

std::vector<std::string> CodesOf(const std::vector<BoosterType>& types) {
  std::vector<std::string> codes;
  for (const BoosterType type : types) codes.push_back(BoosterTypeExtensions::GetCurrencyString(type));
  return codes;
}
void SetHeight(const Ref<Node>& node, float height) { node->SetSizeDelta({node->Size().x, height}); }

}   // namespace

void RewardItem::InitUI(const RewardData& rewardData) {
  const std::string& code = rewardData.RewardType->AbbreviationName;
  const bool isTimed = Contains(code, "Time");
  _rewardCoin = code == "C";
  _imageIcon->SetSprite((*DailyRewardSpriteManager::I)->GetSpriteByName(rewardData.RewardType->RewardName));
  // A coin reward of 50 reads "50", three of a booster read "x3", and a timed one shows a plus and
  // its duration.
  _textQuantity->SetText(isTimed ? "+" + GetFormatTime(rewardData.Quantity) : Format("{0}{1}", _rewardCoin ? "" : "x", rewardData.Quantity));
  if (loopIcon) loopIcon->SetActive(isTimed);
}
std::string RewardItem::GetFormatTime(int minutes) { return FloatingReward::GetFormatTime(minutes); }

bool PanelRewardDetail::MatchCondition(const std::string& abbreviationName, const std::string& rewardString) {
  // Dropping "Time" lets a timed booster match the code of the plain one, so both kinds land in
  // the same row.
  return !rewardString.empty() && ReplaceAll(abbreviationName, "Time", "") == rewardString;
}

// The result follows the order of the codes asked for, not that of the list, and holds only the
// first match for each code.
std::vector<RewardData> PanelRewardDetail::GetRewards(const std::vector<std::string>& rewardStrings) const {
  std::vector<RewardData> found;
  for (const std::string& text : rewardStrings)
    if (const int at = rewards.FindIndex([&](const RewardData& r) { return MatchCondition(r.RewardType->AbbreviationName, text); }); at >= 0)
      found.push_back(rewards[at]);
  return found;
}
bool PanelRewardDetail::HasCoin() const { return !GetRewards({"C"}).empty(); }
bool PanelRewardDetail::HasBoosters(const std::vector<BoosterType>& boosterTypes) const { return !GetRewards(CodesOf(boosterTypes)).empty(); }

void PanelRewardDetail::Fill(const std::vector<RewardData>& shown, size_t firstSlot) {
  // Rewards beyond the last item are left out silently.
  for (size_t i = 0; i < shown.size() && firstSlot + i < _rewardItems.size(); i++) {
    _rewardItems[firstSlot + i]->SetActive(true);
    _rewardItems[firstSlot + i]->InitUI(shown[i]);
  }
}

void PanelRewardDetail::InitUI(const List<RewardData>& rewardList) {
  if (!rewardList || rewardList.Empty()) return;
  rewards = rewardList;
  for (const Ref<RewardItem>& item : _rewardItems) item->SetActive(false);

  const bool hasCoin = HasCoin(), hasTaken = HasBoosters(kTakenAlong), hasLevel = HasBoosters(kDuringLevel);
  if (hasCoin) Fill(GetRewards({"C"}), 0);
  _isCoinOnly = hasCoin && !hasTaken && !hasLevel;
  std::array<bool, 3> rows;
  // Up to four rewards share one row for all boosters. With coins, a hint and a magnet, the coins
  // take slot 0 and the boosters slots 5 and 6; without coins the boosters start at slot 1 and
  // only the third row shows.
  if (rewards.Count() < 5) {
    std::vector<RewardData> boosters = GetRewards(CodesOf(kDuringLevel));
    for (const RewardData& reward : GetRewards(CodesOf(kTakenAlong))) boosters.push_back(reward);
    Log::Info("boosterRewardData: " + ToText(boosters.size()));
    Fill(boosters, hasCoin ? kTakenSlot : kLevelSlot);
    rows = {hasCoin, hasCoin, !hasCoin};
  } else {
    Fill(GetRewards(CodesOf(kTakenAlong)), kTakenSlot);
    Fill(GetRewards(CodesOf(kDuringLevel)), kLevelSlot);
    // From five rewards on, each kind has its own row, and the coin row stays on even without
    // coins.
    rows = {true, hasTaken, hasLevel};
  }
  // At most three panels may be set, as at() throws beyond that.
  for (size_t i = 0; i < panelsHorizontal.size(); i++) panelsHorizontal[i]->SetActive(rows.at(i));
  SetSizes(rewards.Count() < 3);
}

void PanelRewardDetail::SetSizes(bool areFew) {
  for (const Ref<RewardItem>& item : _rewardItems) {
    const float coinScale = areFew ? 2 : 1;
    item->GetNode()->SetLocalScale({1, 1, 1});
    SetHeight(item->GetNode(), areFew ? kLargeHeight : kHeight);
    // Coins are drawn at 2 or 1, other icons at 70 percent of that: 1.4 or 0.7.
    item->GetNode()->Child(0)->SetLocalScale(Vec3::All(item->IsRewardCoin() ? coinScale : coinScale * 0.7f));
    item->TextQuantity()->GetNode()->SetLocalScale(Vec3::All(areFew ? 1 / 1.3f : 1));
  }
  for (size_t i = 0; i < panelsHorizontal.size(); i++) {
    panelsHorizontal[i]->SetLocalScale({1, 1, 1});
    // The coin row, index 0, keeps the normal height even when there are few rewards.
    SetHeight(panelsHorizontal[i], areFew && i > 0 ? kLargeHeight : kHeight);
  }
}

}   // namespace DailyReward

/*
 * Runs the calendar from opening to claim. The static signals drive it: OnShow loads the kinds of
 * rewards and sets up the slots, and OnUpdate counts down to the next claim while it is shown. A
 * click on a claim button comes back through the actions given to the panel, is written to the
 * stored row of claims, and only then goes out through OnClaimClick to whoever gives the rewards.
 * The panel and the hooks are static and may be unset, so they are tested before use.
 */
#include "game/meta/daily_reward/daily_reward_manager.h"

#include "engine/scene/assets.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "game/meta/daily_reward/daily_reward_config.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/reward_ui.h"
#include "game/meta/daily_reward/time_from_event_helper.h"

namespace DailyReward {

DESCRIBE(Reward, FIELDS(_rewardUI) INTERFACE)
DESCRIBE(DailyRewardManager, FIELDS(_buttonClose, _rewards, _rewardTypeJsonData, _spriteManager) OPERATIONS(OnCloseClicked) INTERFACE)

// ---------------------------------------------------------------- a slot

bool Reward::Init(const DailyRewardDay& dailyRewardDay, int dayNumber) {
  _day = dayNumber;
  // Day 9 gives week (9 - 1) / 7 = 1 and so the second list. With two lists, day 15 gives week 2,
  // and 2 % 2 = 0 leads back to the first.
  const int week = (dayNumber - 1) / DailyRewardConstant::TotalDay;
  const RewardList& rewards = dailyRewardDay.RewardLists[week % dailyRewardDay.RewardLists.Count()];
  _rewardList = rewards.GetListRewardData();
  const bool isCurrent = dayNumber == DailyRewardUtilities::GetDisplayDay();
  _rewardUI->UpdateUI(_rewardList, dayNumber, isCurrent, !DailyRewardUtilities::IsAbleToShowDailyReward());
  if (isCurrent && *DailyRewardManager::OnUpdateUIButton) (*DailyRewardManager::OnUpdateUIButton)(rewards.HasReward);
  return isCurrent && rewards.HasReward;
}

void Reward::PlayAnimation() { _rewardUI->PlayAnimation(); }
Vec3 Reward::GetPosition() const { return _rewardUI->GetPosition(); }

// ---------------------------------------------------------------- the calendar

void DailyRewardManager::OnCreate() {
  OnShow->Add(this, &DailyRewardManager::Show);
  OnHide->Add(this, &DailyRewardManager::Hide);
  OnUpdate->Add(this, &DailyRewardManager::CustomUpdate);
  OnUpdateUIButton = Action<bool>(this, &DailyRewardManager::UpdateUIPanelClaim);
}

std::optional<std::string> DailyRewardManager::RewardTypeJsonData() const { return Assets::ReadFile(_rewardTypeJsonData, {".json"}); }

void DailyRewardManager::Show() {
  _canClaim = false;
  InitData();
  InitUI();
  // Stays true after the claim, until the next Show. Together with IsAbleToShowDailyReward it
  // tells a claim made just now (true, but none due) from one made before the calendar opened
  // (false, and none due).
  _canClaim = DailyRewardUtilities::IsAbleToShowDailyReward();
  UpdateTimeLeft();
  _isShowing = true;
}

void DailyRewardManager::CustomUpdate() {
  if (_isShowing) UpdateTimeLeft();
}

// A missing file of reward types ends this early; the other faults are logged one after another.
// Each sets the flag that makes InitUI return before it touches the slots.
void DailyRewardManager::InitData() {
  const auto wrong = [this](const char* what) {
    _isWrongConfig = true;
    Log::Error(std::string(what) + ". Please check your config again");
  };
  const auto types = RewardTypeJsonData();
  if (!types) return wrong("No json reward type data");
  DailyRewardConfig::RewardTypeManager = New<RewardTypeManager>(*types);
  DailyRewardSpriteManager::I = _spriteManager;
  if (!*DailyRewardConfig::DailyRewardDataManager)
    wrong("_dailyRewardDataManager is null");
  else if (DailyRewardConfig::HasValidConfig() && (*DailyRewardConfig::DailyRewardDataManager)->DailyReward.Count() != DailyRewardConstant::TotalDay)
    wrong("_dailyRewardDataManager.DailyReward.Count != 7 is true");
  if (!_spriteManager) wrong("_spriteManager is null");
}

void DailyRewardManager::InitComponent() {
  // InitUI runs again at each update while a claim is due, so without this guard the click
  // handlers would pile up.
  if (std::exchange(_isInitComponent, true)) return;
  if (_buttonClose) _buttonClose->onClick.Add(this, &DailyRewardManager::OnCloseClicked);
  const auto claim = [this](bool isBonus, bool isFree) { return Action<>([=, this] { OnClaimClicked(isBonus, isFree); }).With(this); };
  // The order must match PanelButtonClaimDailyReward::Buttons(): claim, bonus by video, plain
  // claim beside it, free bonus for VIPs.
  if (*DelegatePanelButtonClaim)
    (*DelegatePanelButtonClaim)->SetAction({claim(false, false), claim(true, false), claim(false, false), claim(true, true)});
}

void DailyRewardManager::InitUI() {
  if (_isWrongConfig) return;
  InitComponent();
  const std::string& firstClaim = DailyRewardConstant::KeyUserDataFirstDayClaim;
  if (TimeFromEventHelper::DayDiffFromEvent(firstClaim) < 0) DailyRewardUtilities::ResetData();
  // Rounds down to the start of a week: 9 days after the first claim, 9 / 7 * 7 + 1 = 8, so the
  // slots show days 8 to 14.
  const int firstDay = TimeFromEventHelper::DayDiffFromEvent(firstClaim) / DailyRewardConstant::TotalDay * DailyRewardConstant::TotalDay + 1;
  const auto config = *DailyRewardConfig::DailyRewardDataManager;
  bool hasReward = false;
  for (size_t i = 0; i < _rewards.size(); i++)
    hasReward |= _rewards[i]->Init(config->DailyReward[static_cast<int>(i)], firstDay + static_cast<int>(i));
  UpdateUIPanelClaim(hasReward);
}

// Opened with a claim due it has no close button: claiming closes it.
void DailyRewardManager::UpdateUIPanelClaim(bool hasReward) {
  if (*DelegatePanelButtonClaim) (*DelegatePanelButtonClaim)->UpdateUI(hasReward, _canClaim);
  if (!_buttonClose) return;
  const bool isDue = DailyRewardUtilities::IsAbleToShowDailyReward();
  // Right after a claim none is due but _canClaim is still true, so the button stays as it was,
  // hidden, until Claim closes the calendar by itself.
  if (isDue || !_canClaim) _buttonClose->SetActive(!isDue);
}

void DailyRewardManager::UpdateTimeLeft() {
  const float remaining = DailyRewardUtilities::GetRemainingTimeToGetNextDailyReward();
  if (remaining <= 0) {
    _canClaim = DailyRewardUtilities::IsAbleToShowDailyReward();   // at midnight the close button goes: claiming must work
    return InitUI();
  }
  if (*DelegatePanelButtonClaim) (*DelegatePanelButtonClaim)->UpdateTextTimer(remaining);
}

void DailyRewardManager::OnClaimClicked(bool isBonus, bool claimBonusFree) {
  // Only the bonus by video takes the detour through the hook. Its answer goes straight into
  // Claim, so false still claims, but without doubling.
  if (!isBonus || claimBonusFree) return Claim(isBonus);
  if (*OnClaimBonusClick) (*OnClaimBonusClick)(Action<bool>(this, &DailyRewardManager::Claim));
}

void DailyRewardManager::Claim(bool hasBonus) {
  if (!DailyRewardUtilities::IsAbleToShowDailyReward()) return;   // a video's late answer: today's is claimed already
  // Stored before the rewards go out, so that a second call is stopped by the test above. The
  // count below then includes this claim: the 8th gives (8 - 1) % 7 = 0, the first slot.
  DailyRewardUtilities::SetDailyRewardData();
  const Ref<Reward> slot = _rewards[static_cast<size_t>((DailyRewardUtilities::GetDailyRewardCount() - 1) % DailyRewardConstant::TotalDay)];
  slot->PlayAnimation();
  UpdateUIPanelClaim(false);
  OnClaimClick->Raise(slot->GetRewardDataList(), slot->GetNode()->Ancestor(3)->ToLocal(slot->GetPosition()), false,
                      hasBonus ? DailyRewardConstant::DailyRewardBonusMultiple : 1);
  // Leaves time for the animation. The calendar may be gone by then, hence the test.
  tween::Call(2.5f, [self = Ref<DailyRewardManager>(this)] {
    if (self) self->OnCloseClicked();
  });
}

void DailyRewardManager::OnCloseClicked() {
  if (*OnCloseClick) (*OnCloseClick)();
}

}   // namespace DailyReward

#pragma once

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "game/player/rewards/reward_data.h"

class Button;

namespace DailyReward {

struct DailyRewardDay;
struct DailyRewardSpriteManager;
class RewardUIComponent;

// One slot of the calendar: what it holds, and the card that shows it.
class Reward : public Component {
  COMPONENT(Reward, Component)

 public:
  bool Init(const DailyRewardDay& dailyRewardDay, int dayNumber);   // whether it is the current one and can be doubled
  const List<RewardData>& GetRewardDataList() const { return _rewardList; }
  void PlayAnimation();
  Vec3 GetPosition() const;

 private:
  int _day = 0;
  List<RewardData> _rewardList;
  Ref<RewardUIComponent> _rewardUI;
};

// The buttons below the calendar.
struct IPanelButtonClaim {
  virtual ~IPanelButtonClaim() = default;
  virtual void UpdateUI(bool hasReward, bool canClaim) = 0;
  virtual void SetAction(const std::array<Action<>, 4>& actions) = 0;   // claim, doubled by video, claim beside that one, doubled for VIPs
  virtual void UpdateTextTimer(float timeRemaining) = 0;
};

// The calendar. It knows nothing of the game: who gives the rewards and shows the video sets the hooks.
class DailyRewardManager : public Component {
  COMPONENT(DailyRewardManager, Component)

 public:
  using ClaimSignal = Signal<List<RewardData>, Vec3, bool, int>;   // rewards, position, hasOverlay, bonus

  inline static Static<Signal<>> OnShow, OnHide, OnUpdate;
  inline static Static<Action<>> OnCloseClick;
  inline static Static<ClaimSignal> OnClaimClick;
  inline static Static<Action<Action<bool>>> OnClaimBonusClick;   // calls back with whether the video was watched
  inline static Static<Action<bool>> OnUpdateUIButton;
  inline static Static<Ref<IPanelButtonClaim>> DelegatePanelButtonClaim;

  void Show();
  void Hide() { _isShowing = false; }
  void CustomUpdate();
  void InitData();
  void InitUI();
  virtual void UpdateUIPanelClaim(bool hasReward);
  virtual void UpdateTimeLeft();
  void OnClaimClicked(bool isBonus, bool claimBonusFree);
  void OnCloseClicked();

  std::optional<std::string> RewardTypeJsonData() const;

 protected:
  void OnCreate() override;

 private:
  void InitComponent();
  void Claim(bool hasBonus);

  Ref<Button> _buttonClose;
  std::vector<Ref<Reward>> _rewards;
  std::string _rewardTypeJsonData;   // the path of the kinds of rewards below assets/
  Shared<DailyRewardSpriteManager> _spriteManager;
  bool _isWrongConfig = false, _isShowing = false, _isInitComponent = false, _canClaim = false;
};

}   // namespace DailyReward

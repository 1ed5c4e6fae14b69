#pragma once

#include "engine/scene/component.h"
#include "game/meta/mission_pass/i_popup.h"
#include "game/meta/mission_pass/season/mission.h"

// How the screens of a pass and its manager know each other. Each screen is told the others by mission_pass_dependency_injection.cpp.
namespace MetaLayer::MissionPass {

// All screens and the manager of a pass have its key.
struct IEventConfigKey {
  virtual ~IEventConfigKey() = default;
  virtual std::string EventConfigKey() const = 0;
  virtual void SetEventConfigKey(const std::string& key) = 0;
};

struct IAnimation {
  virtual ~IAnimation() = default;
  virtual void PlayAnimation() = 0;
  virtual void StopAnimation() = 0;
};

// The ladder.
struct IPopupMain : IPopup {
  virtual void UpdateCheckPoints(bool hasAnimation) = 0;
  virtual void InitCheckPointProgress() = 0;
  virtual void OpenShop() = 0;                  // unless the pass is bought; what was won then climbs only after that
  virtual void CheckProgress() = 0;             // the shop closed
  virtual int GetCheckPointCount() const = 0;   // -1: none
  virtual bool AnyClaimableGift(int type) const = 0;
};

// Where the pass is sold.
struct IPopupShop : IPopup {
  virtual void PlaySoundOpen() = 0;
  virtual void StopSoundEffect() = 0;
  virtual void OnBoughtPass() = 0;
  virtual void OnPurchaseFail() = 0;
  virtual void OnClicked() = 0;
  virtual void InitButtonIAP() = 0;
  virtual void UpdateTimer(const std::string& text) = 0;
};

struct IPopupInfo : IPopup, IAnimation {};

// The button at home, and the one that activates the pass.
struct IButton {
  virtual ~IButton() = default;
  virtual void UpdateUI() = 0;
  virtual void SetActiveButton(bool isActive) = 0;
  virtual bool IsButtonActive() = 0;
};

struct IClaimable {
  virtual ~IClaimable() = default;
  virtual void OnClaimClicked() = 0;
};

struct IReward : IAnimation {};

struct IBonusBank : IClaimable, IAnimation {
  virtual void UpdateUI(bool isCompleteAllCheckPoints) = 0;
  virtual void SetAsLastSibling() = 0;
  virtual Ref<Node> GetTransform() const = 0;
  virtual bool ClaimBonusBankReady() const = 0;
};

struct IProgress {
  virtual ~IProgress() = default;
  virtual void InitData(const Shared<MissionPassMission>& missions, const std::string& eventConfigKey) = 0;
  virtual void PlayAnimationIncrease(int startIndex, int endIndex, bool skipAnimation, const Action<>& callback) = 0;
};

struct IScrollView {
  virtual ~IScrollView() = default;
  virtual void CenterOnItem(const Ref<Node>& target, float duration, float delay) = 0;
};

struct IRewardViewDelegate {
  virtual ~IRewardViewDelegate() = default;
  virtual void OnClaim() = 0;
};

struct IMainManager {
  virtual ~IMainManager() = default;
  virtual void OpenShop() = 0;
  virtual bool IsInEvent() const = 0;
  virtual void OnExitShop() = 0;
  virtual void OnBoughtIAP() = 0;
  virtual void OpenInfo() = 0;
  virtual bool Initialized() const = 0;
};

struct IClaimAllRewardPanel : IAnimation, IPopup {
  virtual void SetRewardData(const List<RewardData>& rewards) = 0;
};

}   // namespace MetaLayer::MissionPass

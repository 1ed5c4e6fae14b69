#pragma once

#include "engine/scene/node.h"
#include "game/app/home_buttons/home_visit.h"

// What a feature earned and its home button has yet to show: items fly in when the player comes home.
struct IProgressValue {
  virtual ~IProgressValue() = default;
  virtual void SetValue(int) {}
  virtual int GetValue() { return 0; }
  virtual void IncreaseValue(int) {}
  virtual void ResetValue() {}
  virtual void SetItemCount(int) {}
};

// For features that open by themselves again after so many levels. Levels count from 1 here, as players see them.
struct ILevelAutoShowController {
  virtual ~ILevelAutoShowController() = default;
  virtual void SetLastLevelAutoShow() {}
  virtual int GetLastLevelAutoShow() { return 0; }
  virtual bool ShouldAutoShowAfterLevelInterval() { return false; }
};

struct IItemAnimation : IProgressValue {
  virtual void PlayItemAnimation() {}
  virtual void StopItemAnimation() {}
  virtual void SpawnItems() {}
  virtual void SpawnItem(Ref<Node> /*target*/, int /*index*/) {}
};

namespace CoreLogic {

using ::IItemAnimation;
using ::ILevelAutoShowController;
using ::IProgressValue;

struct IAnimation {
  virtual ~IAnimation() = default;
  virtual void PlayAnimation() {}
  virtual void StopAnimation() {}
};

// How home talks to a feature's button, which registers itself with DelegateButtonManager. Most derive from HomeButton.
struct IButton : IAnimation, IProgressValue, ILevelAutoShowController {
  virtual void SetActiveButton(bool /*isActive*/) {}      // in use, or not: hidden or locked, as the feature likes
  virtual void ForceSetActiveButton(bool isActive) = 0;   // the object itself; hidden it leaves its panel's layout
  virtual bool IsButtonInteractable() = 0;                // unlocked
  virtual bool IsButtonActive() { return false; }         // shown
  virtual void UpdateUI() {}
  virtual void CheckAvailable() {}
  virtual std::string GetText() { return ""; }
  virtual bool CheckAutoShow(bool /*hasAnim*/) { return false; }   // opens the feature's popup if it is due, and tells whether it did
  virtual void UpdateLastValue() {}
  virtual void InitLastValue() {}
  virtual void PlayItemAnimation() {}
  virtual int GetHomeCount() { return HomeVisit::Count; }
  virtual void OnOpenDeepLink() {}
  virtual void OnPurchased() {}
  virtual int GetLevelRequired() { return 1; }   // from which level on, as players see it; negative hides the button
  virtual Ref<Node> GetTransform() = 0;
  virtual bool MeetConditionToShow() { return false; }
  virtual void SetActiveByCanvasGroup(bool isActive) = 0;   // keeps its place in the layout
};

}   // namespace CoreLogic

#pragma once

#include "engine/scene/node.h"
#include "game/meta/mission_pass/season/mission_pass_config.h"

class Text;

namespace MetaLayer::MissionPass {

// All that a pass needs of the game around it. The game fills this once, at its start (mission_pass_initializer.cpp).
struct MissionPassActionsRequired {
  inline static Static<Action<>> OnShowPopupMissionPass;
  inline static Static<Action<bool>> OnShowPopupNotEnoughLevel;
  inline static Static<Action<>> OnClosePopupMissionPass, OnClosePanelNotEnoughLevel;
  inline static Static<Action<List<RewardData>, Vec3>> OnGetReward;   // grants, and lets them fly from there
  inline static Static<Action<>> OnClickOnButtonMissionPass;
  inline static Static<Action<>> OnIncreaseLevel;
  inline static Static<Func<int>> GetCurrentLevel;   // 0-based
  inline static Static<Action<>> OnTrackEventFinishMissionPass;
  inline static Static<Action<int>> OnTrackEventCompleteCheckPoint;
  inline static Static<Action<>> OnTrackOpenDeepLink;
  inline static Static<Action<int, std::string, bool>> OnReachCheckPoint;   // its index, the event's key, whether the pass was bought
  inline static Static<Action<>> OnPurchaseFailed, OnPurchaseSuccess, OnClickedOnButtonIAP;
  inline static Static<Action<Ref<Node>, Ref<Text>>> OnInitIAPButton;
  inline static Static<Action<>> OnShowBannerAds, OnHideBannerAds;   // unset: the pass's screen does it
  inline static Static<Action<>> OnShowNoInternet;

  // Calls a hook, or throws the text.
  template <class R, class... Args, class... Given>
  static R Need(const Static<Func<R, Args...>>& hook, const char* otherwise, Given&&... given) {
    const Func<R, Args...>& call = hook;
    if (!call) throw MissingObject(otherwise);
    return call(std::forward<Given>(given)...);
  }
  // Calls a hook, or logs the text as a warning; without a text nothing is said.
  template <class... Args, class... Given>
  static void Tell(const Static<Action<Args...>>& hook, const char* otherwise, Given&&... given) {
    const Action<Args...>& call = hook;
    if (call)
      call(std::forward<Given>(given)...);
    else if (otherwise)
      Log::Warning(otherwise);
  }
  static void TellNoInternet() { Tell(OnShowNoInternet, "You must set action OnShowNoInternet if you want show message No internet connection"); }
};

}   // namespace MetaLayer::MissionPass

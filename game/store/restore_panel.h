#pragma once

#include "game/core/singletons.h"

class Text;

namespace VormelLibs {

// The app-wide overlay with one message, which takes all touches while something is waited for: the shop, the network, an advertisement.
// It never stays for good: 5 s after the last Show it ends by itself. Without it in the scene nothing shows.
class RestorePanel : public SceneSingleton<RestorePanel> {
  COMPONENT(RestorePanel, Component)

 public:
  inline static Static<bool> didCallFromRestore{false};   // a restore has it: InstantHide leaves it alone

  static void Show(const std::string& msg, bool callFromRestore = false);
  static void ShowLoading();      // for what needs the network; without one it says so
  static void ShowNoInternet();   // as if it had been tried
  static void Hide(const std::string& status,
                   const Action<>& callback = nullptr);   // after waitingTime, in which the status can be read
  static void HideWithDelayTime(const std::string& status, const Action<>& callback, float delay);
  static void InstantHide();
  static void UpdateStatus(const std::string& status);
  static bool IsStarted();                                // the app is busy with it
  static bool IsUp() { return I() && I()->IsActive(); }   // also while its last message can be read
  void CheatShow() { Show("Show Cheat Text"); }
  void CheatHide() { Hide("Hide Cheat Text"); }

  float waitingTime = 1;

 protected:
  void OnCreate() override;

 private:
  void CheckTimeOut();
  void Close();

  Ref<Text> txtRestoreStatus;
  float timeOut = 0;
  bool isShowed = false, isStarted = false;
};

}   // namespace VormelLibs

#pragma once

#include "game/app/home_buttons/home_visit.h"
#include "game/core/singletons.h"

// Opens the feature that a link into the game names. What isn't ready yet opens as soon as it is.
class DeepLinkManager : public SceneSingleton<DeepLinkManager> {
  COMPONENT(DeepLinkManager, Component)

 public:
  void onDeepLinkActivated(const std::string& url);
  const std::string& deeplinkURL() const { return url; }   // the last one; "[none]" after a start without

  inline static Static<bool>& WillOpenMissionPass = HomeVisit::WillOpenMissionPass;

 protected:
  void OnCreate() override;

 private:
  void Open(const std::string& destination);
  Routine OpenOnceFree(std::string destination);
  void OpenMissionPass();
  static void OpenWeeklyChallenge(const std::string& destination);
  static void OpenEventOffer();

  std::string url;
  RoutineHandle _opening;
};

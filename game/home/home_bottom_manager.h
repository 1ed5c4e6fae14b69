#pragma once

#include "game/core/singletons.h"

// The bar at home's lower edge with its tabs: home, leaderboard, team.
class HomeBottomManager : public Component {
  COMPONENT(HomeBottomManager, Component)

 public:
  static Ref<HomeBottomManager> Instance() { return instance; }   // none without a home screen

  void OnClickBottomButton(int id);
  void BackToDefault() {}
  void OpenLeaderboard() {}
  void OpenGuild() { OnClickBottomButton(kTeamTab); }
  bool IsShowLeaderboard() const { return false; }
  bool IsShowGuild() const { return _currentID == kTeamTab; }

 protected:
  void OnCreate() override;

 private:
  static constexpr int kTeamTab = 1;
  inline static Static<Ref<HomeBottomManager>> instance;
  int _currentID = -1;
};

#pragma once

#include "engine/scene/component.h"

class Graphic;
class HomeBottomButton;
class SafeAreaPanel;

// The bar at home's lower edge with its tabs: home, team, leaderboards. Choosing one slides the pages sideways.
class HomeBottomManager : public Component {
  COMPONENT(HomeBottomManager, Component)

 public:
  static Ref<HomeBottomManager> Instance() { return instance; }   // none without a home screen

  void OnClickBottomButton(int id);
  void BackToDefault();
  void OpenLeaderboard();
  void OpenGuild() { OnClickBottomButton(kTeamTab); }
  bool IsShowLeaderboard() const;
  bool IsShowGuild() const { return _currentID == kTeamTab; }
  void SetCurrentItem(Ref<HomeBottomButton> item);   // slides there; the tabs stay as they look
  void OnEnter() {}
  void OnExit() {}

  // On the tabs, for players who still have to choose a name.
  void CheckAndTrackClickLeaderboard();
  void CheckAndTrackClickGuild();

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr int kTeamTab = 1;

  void PlaceAll();
  void UpdateUIButton(int id);
  void UpdateLayer();
  void OnGetNewMessage(int amount);
  void OnReceiveTeamOffer(std::string, bool) {}
  void OnThemeChanged(bool isDark);

  inline static Static<Ref<HomeBottomManager>> instance;

  Ref<Node> mainPanel, selectedPanel, playBtn;
  std::vector<Ref<Graphic>> uiEffects;   // they lose their colours in the dark theme
  Ref<::SafeAreaPanel> safeAreaPanel;
  std::vector<Ref<HomeBottomButton>> homeButtons;
  Ref<HomeBottomButton> defaultItem, leaderboardItem, currentItem, nextItem;

  float _selectedPanelWidth = 0, pageWidth = 0;
  bool isRight = false;   // the way of the last slide
  int _currentID = -1;
};

#pragma once

#include "engine/scene/component.h"

class Button;

// The testers' panel: a button for each action that changes the player, the level in play or what a feature has stored.
// Players never see it: only ./drive opens it, and its step `cheat` runs one action by its label.
class CheatEditor : public Component {
  COMPONENT(CheatEditor, Component)

 public:
  struct Cheat {
    std::string label;
    Action<> run;
  };
  using Cheats = std::vector<Cheat>;

  static Ref<CheatEditor> Open();   // a second call gives the one that is open
  static Cheats All();              // in the order of the buttons. What an action works on may be missing: then it does nothing

  void InitListAction();
  Ref<Button> CreateButton(const std::string& label, const Action<>& action);
  void Close();

  static bool CheatDayForDailyGift(int day);   // moves the calendar back; false when the player never claimed
  static void RestartLevel(bool withUFO);

 private:
  static Cheats ListActions();   // those of features that came last
  Ref<Node> content;
};

// A small button over all screens that opens it.
class CheatPanelOpener : public Component {
  COMPONENT(CheatPanelOpener, Component)

 public:
  void OpenPanel() { CheatEditor::Open(); }

 protected:
  void OnCreate() override;
};

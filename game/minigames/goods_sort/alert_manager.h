/*
 * Keeps a round's clock and its tally of closed boxes. Pausing and continuing flip a single flag
 * and leave the remaining time as it is. The tally sits in static counters, so a level can set the
 * total without holding the component, and new counts reach it through the setPairs signal.
 */
#pragma once

#include "engine/scene/component.h"

class Canvas;
class Text;

namespace MiniGames::M02GS {

// The countdown. Less than a second left is none.
class AlertManager : public Component {
  COMPONENT(AlertManager, Component)

 public:
  inline static Static<Ref<AlertManager>> Instance;

  void StartTimer(float seconds);
  static std::string ParseTime(float seconds);   // "01:05"
  void PauseTimer() { isRunning = false; }
  void ContinueTimer() { isRunning = true; }
  void ChangeTimeTextColor();
  void CheatTime() { countTime = 10; }
  float CountTime() const { return countTime; }
  bool IsRunning_() const { return isRunning; }

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  bool isRunning = false;
  float countTime = 0;
  Ref<Text> _textTimer;
  Ref<Canvas> overrideCanvas;
  Colour originalTextColor;
};

// How many boxes are closed, of how many.
class CountPairsManager : public Component {
  COMPONENT(CountPairsManager, Component)

 public:
  inline static Static<int> totalPairs{0}, currentPairs{0};
  inline static Static<Signal<int>> setPairs;

  static void SetTotalPairs(int count) { totalPairs = count; }
  void SetCountPairs(int count);
  // Also true while both counters are still 0, before a level has set its total.
  static bool IsWinning() { return currentPairs == totalPairs; }

 protected:
  void OnCreate() override { setPairs->Add(this, &CountPairsManager::SetCountPairs); }
  // The signal is static and outlives this component, so the handler has to go with it.
  void OnDestroy() override { setPairs->Remove({this, &CountPairsManager::SetCountPairs}); }

 private:
  Ref<Text> missionText;
};

}   // namespace MiniGames::M02GS

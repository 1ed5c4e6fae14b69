#pragma once

#include "engine/scene/component.h"

class Text;

// The player's coins beside their icon, wherever they are shown. It follows the balance by itself; features that just changed it can let
// the number run instead, if they say so in the same frame.
class CoinPart : public Component {
  COMPONENT(CoinPart, Component)

 public:
  void UpdateCoinText();
  void UpdateCoinText(int value);
  static std::string Shown(int coins);   // "9999", "10,000"
  void OpenShop();                       // what the plus beside it is for
  // Both take the change that has already been made to the balance; a spend is negative.
  void DoAnimIncreaseGem(int volume);                                     // after a reward: slowly
  void IncreaseGemAndCallAction(int volume, Action<> action = nullptr);   // quickly, with all touches blocked; then the action

  Ref<Node> Coin;   // the icon, where coins fly to
  Ref<Text> CoinValue;

 protected:
  void OnCreate() override;
  void OnLateUpdate() override;

 private:
  void OnBalanceChanged() { isStale = true; }
  static Routine CountSlowly(Ref<CoinPart> part, int volume);
  static Routine CountQuickly(Ref<CoinPart> part, int volume, Action<> action);
  static Routine Count(Ref<CoinPart> part, int volume, float seconds);

  bool isStale = true;
  int counts = 0;   // that are running
};

#pragma once

#include "engine/device/store.h"
#include "engine/scene/component.h"

// Every won level puts coins aside, and one purchase breaks the bank.
class PiggyBankController : public Component {
  COMPONENT(PiggyBankController, Component)

 public:
  static constexpr int MAX = 6000, CAN_BUY = 3000, INCREASE_VALUE = 500;
  inline static const std::string PROGRESS = "PiggyBankProgress", AutoShowPiggyBank = "AutoShowPiggyBank";

  static int GetPiggyBankProgress() { return Store::GetInt(PROGRESS); }
  static void SetPiggyBankProgress(int amount) { Store::SetInt(PROGRESS, amount); }
  static void IncreaseProgress(int amount);
  static void SaveWin();                    // what a won level puts aside
  inline static Static<int> LastSaved{0};   // by the last one; 0 when it was full already
  static bool CanBuy() { return GetPiggyBankProgress() >= CAN_BUY; }
  static bool IsFull() { return GetPiggyBankProgress() == MAX; }
  static std::string ProgressText() { return Format("{0}/{1}", GetPiggyBankProgress(), MAX); }
  // What a payment brings. One that is confirmed late may find the bank empty, for example on a new phone.
  static int Bought() { return std::max(GetPiggyBankProgress(), CAN_BUY); }
  static void OnBought() { Reset(); }
  static void Reset() { Store::Delete(PROGRESS); }
  static bool MeetLevelRequire();
  static int GetLevelRequired() { return 5; }
};

/*
 * Declares the two cards for coins without payment. The rules for a claim are static, so the shop
 * can decide which card to show without touching either; the cards themselves only hold what is
 * needed to draw and to react to clicks.
 */
#pragma once

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/offers/shop/shop_items.h"

class Button;

// Coins for nothing, once every six hours.
class FreeCoinPack : public Quinberry::Screen::Shop::ShopPack {
  COMPONENT(FreeCoinPack, Quinberry::Screen::Shop::ShopPack)

 public:
  static void ResetFreeCoin();
  static bool AbleToClaim();
  void UpdateUI(const std::string& purchaseId) override;
  void OnUpdate_() override;

 protected:
  void OnCreate() override;
  void OnDisable() override;

 private:
  void OnClick();
  void SetNotifyFreeCoin(bool active);

  Ref<Button> button;
  Ref<Text> text;
  Ref<Node> transformRedDot;
  // Loops until killed, so it is kept here.
  Tween _redDotThemeSequence;
};

// Coins for a rewarded video, ten times a day.
class FreeCoinVideoPack : public Quinberry::Screen::Shop::ShopPack {
  COMPONENT(FreeCoinVideoPack, Quinberry::Screen::Shop::ShopPack)

 public:
  static int GetUseCount();
  static void SetUseCount(int count);
  // Three uses leave 7. It doesn't look at the date: CheckToResetUseCount has to run first on a
  // new day.
  static int GetAvailableCount() { return 10 - GetUseCount(); }
  static void ResetUseCount();
  static void CheckToResetUseCount();   // on a new day
  static TimeSpan GetTimeToNewDay();
  static void OnUse();
  void UpdateUI(const std::string& purchaseId) override;
  void OnUpdate_() override;

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void OnClick();

  Ref<Text> videoCoinCount, videoTimeText;
  Ref<Node> countPanel, videoImage;
  Ref<Button> button;
  // Restarted whenever the card is enabled; OnClick ignores the first 0.6 seconds.
  Stopwatch sinceShown;
};

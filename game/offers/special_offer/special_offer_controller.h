#pragma once

#include "game/core/singletons.h"

// When the special offer shows, and which: the starter pack, or no ads with gifts. It begins with the first lost level and ends once both
// were bought.
class SpecialOfferController : public SingletonComponent<SpecialOfferController> {
  COMPONENT(SpecialOfferController, Component)

 public:
  static constexpr const char *keyEvent = "special", *refreshTime = "refreshTime";

  void Init();
  void ResetSpecialOffer();
  int RefreshTime() const;
  static bool CanShowSpecialBeginner();
  static bool DidBuySpecialBeginner();
  bool CanShowSpecial() const;
  bool ShouldShowRemoveAd() const;

 protected:
  void OnCreate() override { Init(); }
};

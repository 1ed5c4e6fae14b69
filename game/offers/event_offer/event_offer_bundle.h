#pragma once

#include "game/offers/shop/shop_items.h"

class Button;
class Text;

namespace EventOffer {

// An event's card in the shop.
class EventOfferBundleComponent : public Component {
  COMPONENT(EventOfferBundleComponent, Component)

 public:
  void SetAction(Action<> action) { _onButtonClicked = std::move(action); }
  void UpdateTimer();
  static bool DidBuyAllPack();   // where the first pack is sold out, the others still are for sale here
  void OnClicked();

 private:
  Action<> _onButtonClicked;
  Ref<Text> textTimer;
};

// Its place there, filled while the shop is open.
class EventOfferBundle : public Quinberry::Screen::Shop::ShopBundle {
  COMPONENT(EventOfferBundle, Quinberry::Screen::Shop::ShopBundle)

 public:
  void UpdateUI(const std::string&) override {}
  void SetAction(Action<> action) override;
  bool IsAvailable() override;

 protected:
  void OnUpdate() override;
  void OnDisable() override;

 private:
  static constexpr float UpdateInterval = 0.5f;
  Ref<EventOfferBundleComponent> Face();

  Ref<EventOfferBundleComponent> eventOfferBundleComponent;
  float _timer = UpdateInterval;
};

}   // namespace EventOffer

/*
 * Declares the seasons an offer can be dressed for and the component that does it. SetState is the
 * way in; the sprites, buttons and packs it switches come from the scene, and their order in the
 * lists carries meaning.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"
#include "game/offers/seasons/offer_packs.h"

class Text;

ENUM(EventOfferState, Thanksgiving, BlackFriday, Xmas, Xmas1Pack)

// Dresses one offer for one of several seasons.
class EventOfferResourceChanger : public SceneSingleton<EventOfferResourceChanger> {
  COMPONENT(EventOfferResourceChanger, Component)

 public:
  void SetState(const ValueMap& message);   // "state": an EventOfferState
  // The message is not read; its default lets SetState call this without one.
  void PlayAnimationLight(const ValueMap& message = {});
  void StopAnimationLight(const ValueMap& message = {});

 private:
  void DressForAutumn(bool isBlackFriday);
  void DressForXmas(bool isOnePack);

  Ref<Image> _background, _foreground, _light;
  Ref<Text> _textTimer;
  std::vector<Ref<Image>> _decorativeComponents;
  std::vector<Ref<Button>> _gButtons;
  std::vector<Shared<Sprite>> _spritesBackground, _spritesForeground, _spritesDecorativeComponents;
  std::vector<Ref<Features::EventOffer::EventOfferPack>> _packs;
};

/*
 * Changes the look of one offer window to suit a season. SetState reads the season from a message,
 * starts the light turning and passes on to DressForAutumn or DressForXmas, which set sprites,
 * positions and visible parts. Both pick from the lists by fixed index through at(), so a list
 * that is too short in the scene throws instead of reading past its end.
 */
#include "game/offers/seasons/event_offer_resource_changer.h"

#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"

DESCRIBE(EventOfferResourceChanger, FIELDS(_background, _foreground, _light, _textTimer, _decorativeComponents, _gButtons, _spritesBackground,
                                           _spritesForeground, _spritesDecorativeComponents, _packs))

void EventOfferResourceChanger::SetState(const ValueMap& message) {
  const Value state = message["state"];
  // A message without a proper state is logged and changes nothing.
  if (!state.Is<EventOfferState>()) return Log::Info("state: " + state.Text());
  const auto look = state.Get<EventOfferState>();
  Log::Info("state: " + ToText(look));
  PlayAnimationLight();
  _background->SetColour(Colour());
  // Thanksgiving and Black Friday share one layout; the two Xmas states fall to the other.
  if (look == EventOfferState::Thanksgiving || look == EventOfferState::BlackFriday)
    DressForAutumn(look == EventOfferState::BlackFriday);
  else
    DressForXmas(look == EventOfferState::Xmas1Pack);
}

void EventOfferResourceChanger::DressForAutumn(bool isBlackFriday) {
  _background->SetSprite(_spritesBackground.at(0));
  _foreground->SetEnabled(true);
  _foreground->SetSprite(_spritesForeground.at(0));
  _foreground->SetNativeSize();
  _foreground->GetNode()->SetAnchoredPosition({0, 10.6f});
  _textTimer->GetNode()->SetAnchoredPosition({28.3f, 510.1f});
  _gButtons.at(0)->GetNode()->SetAnchoredPosition({0, -414.81f});
  // One of the four buttons stays visible: number 3 for Black Friday, number 0 for Thanksgiving.
  for (size_t i = 0; i < 4; i++) _gButtons.at(i)->SetActive(i == (isBlackFriday ? 3u : 0u));
  _light->GetNode()->SetAnchoredPosition({0, 272.57f});
  for (size_t i = 0; i < 2; i++) {
    _decorativeComponents.at(i)->SetActive(false);
    _packs.at(i)->SetActive(false);
  }
}

void EventOfferResourceChanger::DressForXmas(bool isOnePack) {
  _background->SetSprite(_spritesBackground.at(2));
  _foreground->SetSprite(_spritesForeground.at(2));
  _foreground->SetEnabled(false);
  _textTimer->SetColour(Colour(53 / 255.0f, 29 / 255.0f, 15 / 255.0f));
  _textTimer->SetFontSize(30.8f);
  _textTimer->GetNode()->SetAnchoredPosition({22.1f, 542.5f});
  // Button 0 is hidden, 1 and 2 are shown.
  for (size_t i = 0; i < 3; i++) _gButtons.at(i)->SetActive(i > 0);
  _light->GetNode()->SetAnchoredPosition({0, isOnePack ? 229.7f : 265.1f});
  for (size_t i = 0; i < 2; i++) _decorativeComponents.at(i)->SetActive(true);
  _packs.at(0)->SetActive(!isOnePack);
  // With one pack, pack 1 stands alone near the middle and can be bought. With two it moves down
  // to make room for pack 0 and starts locked.
  _packs.at(1)->GetNode()->SetAnchoredPosition({0, isOnePack ? 31.5f : -281.71f});
  _packs.at(1)->SetActive(true);
  isOnePack ? _packs.at(1)->ShowActivePart() : _packs.at(1)->ShowLockPart();
}

void EventOfferResourceChanger::PlayAnimationLight(const ValueMap&) {
  if (!_light->IsActive()) return;
  // Without this, another SetState would put a second endless turn on top of the first.
  tween::Of(_light->GetNode()).Kill();
  // A full turn in 16 s is 22.5 degrees a second. Linear easing hides the seam between two rounds.
  tween::TurnBy(_light, {0, 0, 360}, 16).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
}
void EventOfferResourceChanger::StopAnimationLight(const ValueMap&) {
  if (_light->IsActive()) tween::Of(_light->GetNode()).Kill();
}

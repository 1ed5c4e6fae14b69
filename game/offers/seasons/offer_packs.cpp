/*
 * Draws the packs of seasonal offers in two forms: cards that open and fold away within a ladder,
 * and fixed packs that switch between locked, purchasable and taken. Both forms have methods that
 * set a state at once and DoAnim methods that tween towards one. The fixed packs' tweens end on
 * the values that ResetUI sets, so either way leads to the same look. A separate row writes the
 * amounts of a pack's goods. Nothing here stores progress or gives goods; the caller decides which
 * state applies.
 */
#include "game/offers/seasons/offer_packs.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/tweens.h"
#include "game/app/buttons/gray_scale_button.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(SeasonalGoodsRow, FIELDS(amounts))

void SeasonalGoodsRow::Show(const SeasonalGoods& goods) {
  size_t kind = 0;
  // The texts in amounts have to follow this order, and there must be five of them, because at()
  // throws past the end. With 500 coins and 20 hints the row reads "500" and "x20".
  for (const int amount : {goods.coin, goods.hint, goods.freeze, goods.magnet, goods.extraTime}) {
    const Ref<Text>& text = amounts.at(kind);
    // Only the first kind, the coins, goes without the "x". The counter moves on here, after the
    // text was looked up.
    text->SetText(Format("{0}{1}", kind++ == 0 ? "" : "x", amount));
    text->GetNode()->Parent()->SetActive(amount > 0);
  }
}

namespace NewFeature::EventOffer {

DESCRIBE(Reward, FIELDS(RewardType, Quantity))
DESCRIBE(PackData, FIELDS(PackName, Rewards, isFree))
DESCRIBE(EventOfferPackData, FIELDS(PackDatas))
DESCRIBE(EventOfferPack2,
         FIELDS(_rectTransformPanel, _rectTransformButton, _rectTransformTick, _gameObjectLock, _gameObjectTextPrice, gameObjectTextFree, season))
DESCRIBE(EventOfferPack, FIELDS(LockPart, ActivePart, DonePart, season, PurchaseButton, ImageLock, ImageDone1, ImageCheck, GrayScaleButton, fades,
                                switchesButton) OPERATIONS(OnClickOnDisablePart))

// ---------------------------------------------------------------- cards

void EventOfferPack2::OnCreate() {
  // Taken before anything resizes the panel: showing and hiding both derive their sizes from it.
  _defaultPanelSizeDelta = _rectTransformPanel->Size();
  _layoutElement = GetNode()->Add<LayoutElement>();
  _button = _rectTransformButton->Get<Button>();
}

// Reads packData, so that has to be filled in first.
void EventOfferPack2::UpdateUI(bool isUnlocked) {
  _rectTransformTick->SetActive(false);
  _gameObjectLock->SetActive(!isUnlocked);
  if (season) season->SetActive(isUnlocked);
  _button->SetInteractable(isUnlocked);
  gameObjectTextFree->SetActive(packData.isFree);
  _gameObjectTextPrice->SetActive(!packData.isFree);
}

// The card itself takes as much room in the ladder as its panel shows.
void EventOfferPack2::SetFullSize() {
  GetNode()->SetSize(_defaultPanelSizeDelta);
  _rectTransformPanel->SetSize(_defaultPanelSizeDelta);
  _rectTransformPanel->SetLocalScale({1, 1, 1});
  _layoutElement->ignoreLayout = false;
}
void EventOfferPack2::SetHideSize() {
  // The width stays and only the height goes to zero, so DoAnimShow opens the card downwards from
  // a line. Ignoring the layout takes the card out of the ladder's arrangement.
  GetNode()->SetSize({_defaultPanelSizeDelta.x, 0});
  _rectTransformPanel->SetSize({_defaultPanelSizeDelta.x, 0});
  _rectTransformPanel->SetLocalScale({});
  _layoutElement->ignoreLayout = true;
}

// With delay 0 the button shrinks and the tick lands from 0.3 to 0.6 s, and the card folds up from
// 1 to 1.3 s.
void EventOfferPack2::DoAnimDone(float delay) {
  tween::Scale(_rectTransformButton, 0.0f, 0.3f).Ease(Ease::OutBack).Delay(delay + 0.3f).OnComplete([button = _rectTransformButton] {
    button->SetActive(false);
  });
  _rectTransformTick->SetActive(true);
  _rectTransformTick->SetAlpha(0);
  _rectTransformTick->GetNode()->SetLocalScale({2, 2, 2});
  tween::Fade(_rectTransformTick, 1, 0.3f).Delay(delay + 0.3f);
  tween::Scale(_rectTransformTick, 1, 0.3f).Ease(Ease::OutBack).Delay(delay + 0.3f);
  // Panel and node shrink together, and the card leaves the layout only in SetHideSize, once its
  // height has reached zero.
  for (const auto& part : {_rectTransformPanel, GetNode()}) tween::Size(part, {_defaultPanelSizeDelta.x, 0}, 0.3f).Delay(delay + 1);
  tween::Scale(_rectTransformPanel, 0.0f, 0.3f).Delay(delay + 1).OnComplete([this] { SetHideSize(); });
}

// The lock shrinks at the same moment as a finished card folds up, if both get the same delay. The
// button takes touches only after the lock is gone.
void EventOfferPack2::DoAnimUnlock(float delay) {
  tween::Scale(_gameObjectLock, 0.0f, 0.3f).Delay(delay + 1).OnComplete([this] {
    _gameObjectLock->SetActive(false);
    if (season) season->SetActive(true);
    // Back to full size while hidden, or a later UpdateUI(false) would show a lock of scale zero.
    _gameObjectLock->SetLocalScale({1, 1, 1});
    _button->SetInteractable(true);
  });
}

void EventOfferPack2::DoAnimShow(float delay) {
  // The card joins the layout only when it starts to grow, not during the delay.
  tween::Size(_rectTransformPanel, _defaultPanelSizeDelta, 0.3f).Delay(delay + 1).OnStart([this] { _layoutElement->ignoreLayout = false; });
  tween::Size(GetNode(), _defaultPanelSizeDelta, 0.3f).Delay(delay + 1);
  tween::Scale(_rectTransformPanel, 1, 0.3f).Delay(delay + 1);
}

// ---------------------------------------------------------------- places

void EventOfferPack::ResetUI() {
  // Tweens still running would overwrite the values set below. Without fades the veil is left
  // alone, and its null entry is skipped.
  for (const auto& image : {ImageLock, ImageCheck, fades ? ImageDone1 : nullptr})
    if (image) tween::OfAll(image->GetNode()).Kill();
  ImageCheck->SetAlpha(1);
  ImageCheck->GetNode()->SetLocalScale({1, 1, 1});
  if (fades) ImageDone1->SetAlpha(0.9f);
  ImageLock->SetAlpha(1);
}

void EventOfferPack::Show(bool lock, bool done) {
  LockPart->SetActive(lock);
  if (GrayScaleButton) lock ? GrayScaleButton->SetGrayScale() : GrayScaleButton->SetNormal();
  // The contents stay on in each state; the lock and done parts are switched independently of
  // them.
  ActivePart->SetActive(true);
  DonePart->SetActive(done);
  PurchaseButton->SetActive(!done);
  if (season) season->SetActive(!lock && !done);
}

void EventOfferPack::ShowLockPart() {
  ResetUI();
  Show(true, false);
  if (switchesButton) PurchaseButton->SetInteractable(false);
}
void EventOfferPack::ShowActivePart() {
  ResetUI();
  Show(false, false);
  if (switchesButton) PurchaseButton->SetInteractable(true);
}
void EventOfferPack::ShowDonePart() {
  ResetUI();
  Show(false, true);
}

void EventOfferPack::DoAnimActive() { Show(false, false); }

// Leaves LockPart as it is, so it expects a pack that is already unlocked. The check mark lands
// after the veil has faded in.
void EventOfferPack::DoAnimDone() {
  PurchaseButton->SetActive(false);
  DonePart->SetActive(true);
  if (season) season->SetActive(false);
  if (fades) {
    ImageDone1->SetAlpha(0);
    tween::Fade(ImageDone1, 0.9f, 0.3f);
  }
  ImageCheck->SetAlpha(0);
  ImageCheck->GetNode()->SetLocalScale({2, 2, 2});
  tween::Fade(ImageCheck, 1, 0.3f).Delay(0.3f);
  tween::Scale(ImageCheck, 1, 0.3f).Ease(Ease::OutBack).Delay(0.3f);
}

void EventOfferPack::OnClickOnDisablePart() { AudioSystem::playEffect("ui_decline"); }

}   // namespace NewFeature::EventOffer

namespace Features::EventOffer {

DESCRIBE(EventOfferPack)

void EventOfferPack::ShowLockPart() {
  ResetUI();
  Show(true, true);
  // Show hides the button whenever done is true, so it has to be switched on again afterwards.
  PurchaseButton->SetActive(true);
}

}   // namespace Features::EventOffer

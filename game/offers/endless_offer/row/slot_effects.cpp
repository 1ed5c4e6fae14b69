/*
 * Shows that a slot was taken and then asks the current row to slide; on islands it also places
 * and moves two ornaments. A background number picks their places, models and kind of motion, and
 * the resulting start is kept as a callback. Enabling runs that callback and disabling stops the
 * motion, so a slot can be filled while hidden and begin to move once it shows.
 */
#include "game/offers/endless_offer/row/slot_effects.h"

#include "engine/base/random.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/tweens.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"
#include "game/offers/endless_offer/row/pack_slider.h"

DESCRIBE(SixSlotSpaceFXController, FIELDS(ctaBtnCanvasGroup, checkIconRect) OPERATIONS(OnBoughtSuccessFx, ResetAnim, InitAnim))
DESCRIBE(ShakeMoveXDecorThreeSlotFx, FIELDS(rect, distance, duration))
DESCRIBE(ThreeSlotPirateFXController,
         FIELDS(endlessPackSlot, shakeMoveXFx, leftCustomImg, rightCustomImg, leftModels, rightModels, customSlotUIPosition))

void SixSlotSpaceFXController::OnBoughtSuccessFx() {
  // Shut at once, before the fade, so that the button takes no second press meanwhile; ResetAnim
  // opens it again.
  ctaBtnCanvasGroup->SetInteractable(false);
  checkIconRect->SetActive(true);
  // The steps add up to 0.8 seconds: 0.3 for the button, then 0.1, 0.2 and 0.2 for the check. The
  // row is asked to move after the last.
  Sequence()
      .Append(tween::Fade(ctaBtnCanvasGroup, 0, 0.3f))
      .Append(tween::Scale(checkIconRect, 1.0f, 0.1f))
      .Append(tween::Scale(checkIconRect, 1.2f, 0.2f))
      .Append(tween::Scale(checkIconRect, 1.0f, 0.2f))
      .Call([] {
        if (const auto row = EndlessOfferManager::I()->CurrentSlider()) row->OnMoveUISlotAfterOpenItem();
      })
      .Play()
      .Target(checkIconRect.TryGet());
}

void SixSlotSpaceFXController::ResetAnim() {
  tween::Of(checkIconRect).Kill();
  tween::Of(ctaBtnCanvasGroup).Kill();
  checkIconRect->SetLocalScale({0, 0, 0});
  ctaBtnCanvasGroup->SetInteractable(true);
  ctaBtnCanvasGroup->SetAlpha(1);
}

// ---------------------------------------------------------------- islands

void ShakeMoveXDecorThreeSlotFx::InitAnim(Vec3 originPos, bool isRotate, bool isLeft) {
  // The random delay keeps neighbouring ornaments from moving in step.
  const float side = isLeft ? 1.0f : -1.0f, delay = LooksRandom().Range(0.0f, 0.35f);
  _originLocalPos = originPos;
  if (isRotate) {
    rect->MovePivot({0.5f, 0});
    tween::TurnBy(rect, {0, 0, side * 5}, 2).Delay(delay).Ease(Ease::InOutQuad).Loops(-1, LoopKind::Yoyo);
  } else {
    // With distance 12 and duration 2 the left one goes from x to x + 6 within a second and back,
    // the right one to x - 6.
    tween::MoveLocalAlong(rect, tween::Axis::X, originPos.x + side * distance * 0.5f, duration * 0.5f)
        .Delay(delay)
        .Ease(Ease::Linear)
        .Loops(-1, LoopKind::Yoyo);
  }
}

void ShakeMoveXDecorThreeSlotFx::ResetAnim() {
  tween::Of(rect).Kill();
  rect->SetLocalAngles({});
  rect->SetPivot({0.5f, 0.5f});
  // Set after the pivot, so that the stored place holds whatever the pivot change did to it.
  if (_originLocalPos) rect->SetLocalPosition(*_originLocalPos);
}

void ThreeSlotPirateFXController::OnCreate() {
  endlessPackSlot->OnTriggerCustomSlotUI.Add(this, &ThreeSlotPirateFXController::SetCustomSpriteToSlot);
  if (endlessPackSlot->Background() >= 0) SetCustomSpriteToSlot(endlessPackSlot->Background());   // it was filled while it was hidden
}

void ThreeSlotPirateFXController::OnEnable() {
  if (OnObjectEnabled) OnObjectEnabled();
}
void ThreeSlotPirateFXController::OnDisable() {
  for (const auto& shake : shakeMoveXFx) shake->StopAnim();
}

void ThreeSlotPirateFXController::SetCustomSpriteToSlot(int bgId) {
  for (const auto& shake : shakeMoveXFx) shake->ResetAnim();
  leftCustomImg->SetActive(false);
  rightCustomImg->SetActive(false);
  SetDecorIconForSlot(bgId);
}

void ThreeSlotPirateFXController::SetDecorIconForSlot(int bgId) {
  // Indexes into customSlotUIPosition for left and right, one entry per background: bgId 4 takes
  // places 5 and 6 and rocks.
  static constexpr Places kPlaces[] = {{0, 0, false}, {1, 0, false}, {0, 2, false}, {3, 4, true}, {5, 6, true}, {7, 8, false}};
  const auto id = static_cast<size_t>(bgId);
  if (bgId < 0 || id >= std::size(kPlaces)) return Log::Error("Cannot choose bg due to wrong bgId input: " + ToText(bgId));
  const Places& places = kPlaces[id];
  const auto put = [&](const Ref<Icon>& icon, const std::vector<std::string>& models, int place) {
    const std::string model = id < models.size() ? models[id] : "";
    // Without a model for this background the icon is hidden, yet its place is still set and
    // returned, since both sides are started below.
    icon->SetActive(!model.empty());
    icon->SetModel(model);
    const Vec3 at = customSlotUIPosition.at(static_cast<size_t>(place))->LocalPosition();
    icon->GetNode()->SetLocalPosition(at);
    return at;
  };
  const Vec3 left = put(leftCustomImg, leftModels, places.left), right = put(rightCustomImg, rightModels, places.right);
  OnObjectEnabled = [this, left, right, isRotated = places.isRotated] {
    shakeMoveXFx.at(0)->InitAnim(left, isRotated, true);
    shakeMoveXFx.at(1)->InitAnim(right, isRotated, false);
  };
  // OnEnable will not come again for a slot that is already showing.
  if (IsActive()) OnObjectEnabled();
}

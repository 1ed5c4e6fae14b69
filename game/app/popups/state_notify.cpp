/*
 * Fills in the texts from the parameter at every entry and then lets GameState open the popup. OK
 * closes it, and leaving fades its group out.
 */
#include "game/app/popups/state_notify.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

DESCRIBE(StateNotify, FIELDS(textTitle, textDescription, buttonOk))

void StateNotify::OnCreate() { buttonOk->onClick.Add(this, &StateNotify::OnClickedOkButton); }

void StateNotify::UpdateTexts() {
  if (!Parameter().Is<ValueMap>()) return;
  const ValueMap& texts = Parameter().Get<ValueMap>();
  if (texts.Has("title")) textTitle->SetText(texts["title"].Text());
  if (texts.Has("description")) textDescription->SetText(texts["description"].Text());
}

void StateNotify::OnEnter(bool isAnim) {
  UpdateTexts();
  // The last exit faded the group to 0; without this, a popup opened again would stay invisible.
  _canvasGroup->SetAlpha(1);
  GameState::OnEnter(isAnim);
}

void StateNotify::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Fade(_canvasGroup, 0, durationOut);
}

void StateNotify::OnClickedOkButton() { Close(); }

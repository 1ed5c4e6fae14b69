/*
 * Fades a screen in and out over a side game and passes its button presses on. OnCreate leaves the
 * canvas disabled, transparent and unpressable; Show lets the buttons be pressed when its fade
 * completes, and Hide blocks them before its own begins. In the pause and game over screens a
 * press locks the buttons and goes through DemoMiniGameUI::ShowInter, whose callback first hides
 * the screen through _delegate and then speaks to the owner of the game. SetDelegate and InitUI
 * therefore have to come before the first press.
 */
#include "game/minigames/screens/mini_game_canvas.h"

#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/minigames/framework/mini_game.h"
#include "game/minigames/screens/demo_mini_game_ui.h"

DESCRIBE(MiniGameCanvas, FIELDS(_textTitle, _textMessage, _imageOverlay, _buttons) NEEDS(Canvas, CanvasGroup))
DESCRIBE(MiniGameCanvasPause)
DESCRIBE(MiniGameCanvasGameOver)

void MiniGameCanvas::OnCreate() {
  _canvas = Get<Canvas>();
  _canvasGroup = Get<CanvasGroup>();
  _canvas->SetEnabled(false);
  _canvasGroup->SetAlpha(0);
  _imageOverlay->SetAlpha(0.98f);
  // One button is required, since at() throws on an empty list; the second is optional. The
  // handlers are virtual, so a press reaches the override of the actual screen.
  _buttons.at(0)->onClick.Add(this, &MiniGameCanvas::OnButton1Clicked);
  if (_buttons.size() > 1) _buttons[1]->onClick.Add(this, &MiniGameCanvas::OnButton2Clicked);
  SetInteractable(false);
}

void MiniGameCanvas::SetInteractable(bool on) {
  for (const Ref<Button>& button : _buttons) button->SetInteractable(on);
}

void MiniGameCanvas::Show() {
  // A Hide that is still fading would otherwise disable the canvas at its end, after this call has
  // enabled it.
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(0);
  _canvas->SetEnabled(true);
  for (const Ref<Animator>& animator : GetNode()->AllBelow<Animator>()) animator->Rebind();   // it moved unseen since it was made
  for (const Ref<Particles>& particles : GetNode()->AllBelow<Particles>()) particles->Clear(), particles->Play();
  tween::Fade(_canvasGroup, 1, 0.2f).OnComplete([self = Ref<MiniGameCanvas>(this)] { self->SetInteractable(true); });
}

void MiniGameCanvas::Hide() {
  // A Show cut short must not complete, because its callback would make the buttons pressable on a
  // screen that is going away.
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(1);
  SetInteractable(false);
  tween::Fade(_canvasGroup, 0, 0.2f).OnComplete([canvas = _canvas] { canvas->SetEnabled(false); });
}

void MiniGameCanvas::InitUI(const ValueMap& map) {
  if (const auto ui = map.Get("mini_game_ui").Get<Ref<MiniGameUI>>()) _miniGameUI = ui;
}

void MiniGameCanvas::ExitGame(float delay) {
  // The owner is captured now, so an InitUI during the delay does not change who is told.
  tween::Call(delay, [ui = _miniGameUI] {
    if (ui) ui->Delegate()->IMiniGameUI_ExitGame();
  });
}

// ---------------------------------------------------------------- pause

void MiniGameCanvasPause::OnButton1Clicked() {
  SetInteractable(false);
  // The result is ignored: the screen closes and the game is left whatever the answer was.
  DemoMiniGameUI::ShowInter([self = Ref<MiniGameCanvasPause>(this)](bool) {
    // The qualified name calls the base, which hides the screen. A plain call would come back to
    // this override and ask for ShowInter again.
    self->MiniGameCanvas::OnButton1Clicked();
    self->_miniGameUI->Delegate()->IMiniGameUI_ExitGame();
  });
}

void MiniGameCanvasPause::OnButton2Clicked() {
  SetInteractable(false);
  DemoMiniGameUI::ShowInter([self = Ref<MiniGameCanvasPause>(this)](bool) {
    self->MiniGameCanvas::OnButton2Clicked();
    self->_miniGameUI->Delegate()->IMiniGameUI_ResumeGame();
  });
}

// ---------------------------------------------------------------- lost

void MiniGameCanvasGameOver::OnCreate() {
  MiniGameCanvas::OnCreate();
  if (_buttons.size() > 1) _buttons[1]->SetActive(false);
}

void MiniGameCanvasGameOver::InitUI(const ValueMap& map) {
  MiniGameCanvas::InitUI(map);
  // The presence of the entry decides, its value is not read. Without it the message stays as it
  // was.
  if (map.Has("coin_reward")) _textMessage->SetText("You lost your reward");
}

void MiniGameCanvasGameOver::OnButton1Clicked() {
  SetInteractable(false);
  DemoMiniGameUI::ShowInter([self = Ref<MiniGameCanvasGameOver>(this)](bool) {
    self->MiniGameCanvas::OnButton1Clicked();
    self->ExitGame(0.2f);
  });
}

/*
 * Teaches one thing at a time with a single overlay of veil, window, message and tapping hand.
 * Show puts it above the screen that hosts the lesson, raises the target or frees the board for
 * touches, then places the parts and starts the hand, which repeats itself. OnUpdate ends a lesson
 * whose target can't be reached any more. Hide fades out and destroys the overlay a little later;
 * until then willDestroy tells delayed callbacks to stop. IsRunningTutorial is separate and is
 * cleared by those who end the lesson.
 */
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/app/game_state.h"

#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/board/dragable_object.h"
#include "game/flow/tutorial/panel_message_tutorial.h"
#include "game/flow/tutorial/panel_tutorial_extension.h"
#include "game/flow/tutorial/tutorial_look.h"
#include "game/meta/win_streak/panel_ufo.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

DESCRIBE(PanelTutorial, FIELDS(overlay, hole, canvas, touchShield, canvasGroup, handTutorial, glowPoint, panelMessageTutorial))

namespace {

// Set just when a new overlay is cloned. The code relies on the reference testing false once the
// overlay is destroyed.
Static<Ref<PanelTutorial>> instance;

// Stopped by id because many of these are delayed calls, which belong to no node.
constexpr const char* kTweens[] = {"tutorial.hand.fade",      "tutorial.hand.loop",       "tutorial.hand.scale",
                                   "tutorial.hand.delaycall", "tutorial.glowpoint.scale", "tutorial.glowpoint.delaycall",
                                   "tutorial.glowpoint.fade", "tutorial.hole.move",       "tutorial.panelmessage.move"};

struct Host {   // the screen that a tutorial stands above
  const char* name;
  bool isPopup;
  int extra;   // canvases that it has in front of its own
};
Host HostOf(TutorialItem item) {
  switch (item) {
    case TutorialItem::ExtraBox:
    case TutorialItem::Magnet:
    case TutorialItem::ExtraTime:
    case TutorialItem::Ufo:
    case TutorialItem::TagHardLevel: return {"StateBoosterSelect", true, 4};
    case TutorialItem::FirstTimeContinue: return {"TimeUp", true, 0};
    default: return {"Game", false, 0};
  }
}

// In these lessons the finger must reach the objects on the board, so the shield lets touches
// through and nothing is lifted.
bool IsOnBoard(TutorialItem item) { return item == TutorialItem::HiddenObject || item == TutorialItem::Main; }

constexpr float kButtonHeight = 124, kHandHeight = 100;

// Offsets are written for a screen whose unit is kScale; at half that unit they are halved.
float OffsetScale() { return Screen::Unit() / TutorialLook::kScale; }

bool IsOnScreen(const Node& node) {
  const Ref<Canvas> above = node.TryGetAbove<Canvas>();
  // The root canvas decides, since the nearest one may be nested. A node without a canvas above it
  // stands in the world.
  return above && above->RootCanvas()->Space() == CanvasSpace::Screen;
}

Ref<Camera> CameraOf(const Node& node) {
  // Cameras that draw into a texture don't show the node on the screen, so they are passed over.
  for (Camera* camera : Camera::InOrder())
    if (!camera->Texture() && camera->Layers().Has(node.Layer())) return camera;
  return nullptr;
}

}   // namespace

Ref<PanelTutorial> PanelTutorial::Instance() {
  // Creates the overlay on first use and again after it was destroyed; Shown() just looks.
  if (*instance) return instance;
  const Ref<Node> original = Assets::Load<Node>("States/Play/PanelTutorial");
  if (!original) {
    Log::Error("PanelTutorial prefab not found");
    return nullptr;
  }
  return instance = Clone(original)->Get<PanelTutorial>();
}
Ref<PanelTutorial> PanelTutorial::Shown() { return instance; }

void PanelTutorial::OnCreate() {
  // Stays unseen until Show turns the canvas on.
  canvas->SetEnabled(false);
  canvasGroup->SetAlpha(0);
}
// The target and its screen can outlive the overlay, so what was added or switched off there is
// undone.
void PanelTutorial::OnDestroy() { Lower(); }

void PanelTutorial::Show(Ref<Node> target, TutorialItem item, int) {
  Log::Info("IsRunningTutorial: " + ToText(IsRunningTutorial.Get()));
  StopAnimations();
  // Undoes what the last lesson changed before this one makes its own changes.
  Lower();
  // Calls off a Hide that is still waiting: its delayed call finds the mark cleared and leaves the
  // overlay alive.
  willDestroy = false;
  targetItem = target;
  // Remembered separately, because the reference also turns empty when a target is destroyed.
  // OnUpdate must tell a lost target from a lesson that had none.
  hasTarget = static_cast<bool>(target);
  currentTutorialItem = item;
  level = GameData::GetCurrentLevel();
  canvas->SetEnabled(true);
  Log::Info("canvas.scaleFactor: " + ToText(canvas->ScaleFactor()));

  const Host host = HostOf(item);
  const Ref<StateManager> navigator = StateManager::I();
  const Ref<GameState> screen = host.isPopup ? navigator->FindPopupByName(host.name) : navigator->FindStateByName(host.name);
  // For a booster popup at order 10 this gives 10 + 4 + 1 = 15. The lifted target and the glow
  // then get 17 and the hand 18.
  if (screen) canvas->SetSortingOrder(screen->Canvas()->SortingOrder() + host.extra + 1);
  if (IsOnBoard(item) && screen) {
    mutedScreen = screen;
    // The host's own buttons are muted while the board is being taught; Lower turns them on again.
    screen->GraphicRaycaster()->SetEnabled(false);
  }
  touchShield->SetTakesTouches(!IsOnBoard(item));

  const TutorialLook look = TutorialLook::Of(item);
  // Has to follow the sorting order above, from which the target's order is taken.
  if (!IsOnBoard(item)) Lift();
  canvasGroup->SetAlpha(0);
  // A fade-out from Hide may still run and would pull the overlay back to invisible.
  tween::Of(canvasGroup).Kill();
  tween::Fade(canvasGroup, 1, 0.3f).Ease(Ease::OutQuad);
  overlay->SetAlpha(look.veil);
  hole->SetActive(look.window.has_value());

  panelMessageTutorial->SetText(look.text, look.size);
  panelMessageTutorial->Show(look.hasButton);
  // Comes after the text and the button are set, because the message is measured to keep it on the
  // screen.
  Place(0);

  handTutorial->SetAlpha(0);
  glowPoint->SetAlpha(0);
  // Without a target there is nothing to point at, so the hand and glow stay invisible.
  if (!look.hand || !target) return;
  handTutorial->GetNode()->SetLocalAngles(*look.hand);
  handTutorial->Get<Canvas>()->SetSortingOrder(canvas->SortingOrder() + 3);
  glowPoint->Get<Canvas>()->SetSortingOrder(canvas->SortingOrder() + 2);
  PlayAnimationHand();
}

// The screen of its target closed: nobody could tap it any more. Screens that stay in the scene only switch off their canvas.
// Or another phone's game has come: at its level no tap ends the lesson.
void PanelTutorial::OnUpdate() {
  if (willDestroy || !hasTarget || IsOnBoard(currentTutorialItem)) return;
  if (targetItem && targetItem->IsActive() && level == GameData::GetCurrentLevel()) {
    const Ref<GameState> screen = targetItem->TryGetAbove<GameState>();
    // A target that belongs to no screen needs just to be active.
    if (!screen || screen->IsShown()) return;
  }
  Hide();
  // Hide leaves this flag alone, so it is cleared here.
  IsRunningTutorial = false;
}

void PanelTutorial::OnKeyBack() {
  // Without a button the lesson ends by its target, and the back key is ignored.
  if (!willDestroy && TutorialLook::Of(currentTutorialItem).hasButton) OnContinueClicked();
}

// Nothing is lifted or moved here. A running hand goes to the new target in its next round, when
// it places everything again.
void PanelTutorial::UpdateTarget(Ref<Node> target, TutorialItem item) { targetItem = target, currentTutorialItem = item; }

// ---------------------------------------------------------------- the target

void PanelTutorial::Lift() {
  if (!targetItem || !IsOnScreen(*targetItem)) return;   // what stands in the world shows through a window
  if (const Ref<Canvas> own = targetItem->TryGet<Canvas>()) {
    // A root canvas is left as it is. A nested one keeps its order and gets at most a raycaster.
    if (own->IsRoot()) return;
  } else {
    targetItemCanvas = targetItem->Add<Canvas>();
    targetItemCanvas->SetOverrideSorting(true);
    targetItemCanvas->SetSortingOrder(canvas->SortingOrder() + 2);
  }
  // The new canvas needs a raycaster of its own to receive taps. Just what is added here is
  // remembered, so Lower doesn't remove components the target already had.
  if (!targetItem->TryGet<GraphicRaycaster>()) targetItemInputReceiver = targetItem->Add<GraphicRaycaster>();
}

void PanelTutorial::Lower() {
  if (targetItemInputReceiver) Destroy(targetItemInputReceiver);
  if (targetItemCanvas) Destroy(targetItemCanvas);
  targetItemInputReceiver = nullptr;
  targetItemCanvas = nullptr;
  if (mutedScreen) mutedScreen->GraphicRaycaster()->SetEnabled(true);
  mutedScreen = nullptr;
}

// In screen pixels for both kinds of target. Without a target, or a camera that draws it, the
// result is the corner (0, 0).
Vec2 PanelTutorial::TargetPosition() const {
  if (!targetItem) return {};
  const Vec3 place = targetItem->Position();
  if (IsOnScreen(*targetItem)) return place.XY();
  const Ref<Camera> camera = CameraOf(*targetItem);
  return camera ? camera->WorldToScreen(place).XY() : Vec2();
}

bool PanelTutorial::IsPlayingTutorial() {
  // The instance is tested before it is read, since the flag can still be set after the overlay is
  // gone.
  return IsRunningTutorial && *instance && !IsOnBoard((*instance)->currentTutorialItem) && PanelTutorialExtension::CurrentPhase == 1;
}

bool PanelTutorial::IsValidTapObject(const Ref<Node>& object) {
  if (!*instance || !IsRunningTutorial || !object) return false;
  const Ref<Node>& target = (*instance)->targetItem;
  switch (const TutorialItem item = (*instance)->currentTutorialItem; item) {
    case TutorialItem::Main: {
      if (PanelTutorialExtension::CurrentPhase == 2) return true;
      // Another object of the same kind will do: if the target's index is 7, any object with index
      // 7 may be tapped.
      const auto tapped = object->TryGet<DragableObject>(), wanted = target ? target->TryGet<DragableObject>() : nullptr;
      return object == target || (tapped && wanted && tapped->index == wanted->index);
    }
    // Depends on the order of the enum: up to Ufo just the target itself counts, and for later
    // items no tap does.
    default: return item <= TutorialItem::Ufo && object == target;
  }
}

// ---------------------------------------------------------------- where things stand

Vec2 PanelTutorial::MessagePosition(const TutorialLook& look) const {
  Vec2 place = TargetPosition() + look.message * OffsetScale();
  // With a unit of 2, a message above its target moves up another 248 pixels, so that its button
  // doesn't cover the target.
  if (look.hasButton && look.message.y > 0) place.y += kButtonHeight * Screen::Unit();   // it hangs below the words,
  if (look.hand && look.message.y < 0) place.y -= kHandHeight * Screen::Unit();          // and the hand below the finger's tip
  if (look.isCentred) place.x = static_cast<float>(Screen::Width()) / 2;
  // Clamped last, after all shifts, so the final place is the one that fits.
  return panelMessageTutorial->InsideScreen(place);
}

// With 0 seconds the parts jump to their places, otherwise they glide. The look and the target are
// read anew, so it also serves a target that moved or was replaced.
void PanelTutorial::Place(float seconds) {
  const TutorialLook look = TutorialLook::Of(currentTutorialItem);
  const Vec2 target = TargetPosition();
  const auto move = [seconds](const Ref<Node>& node, Vec2 place, const char* id) {
    // An older move would go on pulling the node away from its new place.
    tween::Of(node).Kill();
    if (seconds > 0)
      tween::Move(node, place, seconds).Ease(Ease::InOutQuad).Id(id);
    else
      node->SetPosition(place);
  };
  if (look.window) {
    Vec2 place = target + look.window->at * OffsetScale();
    if (look.window->isCentred) place.x = static_cast<float>(Screen::Width()) / 2;
    hole->GetNode()->SetSize(look.window->size);
    move(hole->GetNode(), place, "tutorial.hole.move");
  }
  panelMessageTutorial->SetPosition(MessagePosition(look), seconds > 0);
  if (!look.hand) return;
  const Vec2 tip = target + look.handAt * OffsetScale();
  move(handTutorial->GetNode(), tip, "tutorial.hand.move");
  // The glow can jump: each round of the hand shrinks it to nothing right after this.
  glowPoint->GetNode()->SetPosition(tip);
}

// ---------------------------------------------------------------- hand

void PanelTutorial::PlayAnimationHand() {
  // One round takes 1.3 s: 0.3 until the press, 0.25 down, 0.25 up and 0.5 of rest. The last call
  // starts the next round, so the loop ends by itself when the overlay closes or the target is
  // gone.
  if (willDestroy || !targetItem) return;
  const Ref<PanelTutorial> self = this;
  const Ref<Node> hand = handTutorial->GetNode();
  // The first time the hand is still invisible and jumps to its place; later it glides there.
  Place(handTutorial->Alpha() > 0 ? 0.2f : 0);
  tween::Fade(handTutorial, 1, 0.3f).Ease(Ease::OutQuad).Id("tutorial.hand.fade");
  // Place may have stopped a press halfway, so the scale starts from 1 again.
  hand->SetLocalScale(Vec3::All(1));
  tween::Call(0.3f, [self, hand] {
    if (!self || self->willDestroy) return;
    tween::Scale(hand, 0.8f, 0.25f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo).Id("tutorial.hand.scale").OnComplete([self] {
      tween::Call(0.5f, [self] {
        if (self) self->PlayAnimationHand();
      }).Id("tutorial.hand.loop");
    });
  }).Id("tutorial.hand.delaycall");
  PlayGlow();
}

void PanelTutorial::PlayGlow() {
  const Ref<PanelTutorial> self = this;
  // Between taps the glow keeps its opacity but has no size, so the next one can grow from the
  // fingertip.
  const auto rest = [self] {
    self->glowPoint->GetNode()->SetLocalScale(Vec3());
    self->glowPoint->SetAlpha(0.6f);
  };
  rest();
  // The press runs from 0.3 to 0.55 s, so at 0.42 s the finger is about halfway down. Growth and
  // fade both end at 0.92 s, before the next round at 1.3 s.
  tween::Call(0.42f,
              [self, rest] {   // the finger is down
                if (!self || self->willDestroy) return;
                tween::Scale(self->glowPoint->GetNode(), 0.7f, 0.5f).Ease(Ease::OutExpo).Id("tutorial.glowpoint.scale").OnComplete(rest);
                tween::Fade(self->glowPoint, 0, 0.3f).Delay(0.2f).Ease(Ease::InQuart).Id("tutorial.glowpoint.fade");
              })
      .Id("tutorial.glowpoint.delaycall");
}

void PanelTutorial::HideHand() {
  // The fade runs on the group and not on the node, so stopping the node's tweens leaves it
  // running.
  tween::Fade(handTutorial, 0, 0.3f).Ease(Ease::InQuad);
  tween::Of(handTutorial->GetNode()).Kill();
}

void PanelTutorial::StopAnimations() {
  // Without an overlay there is nothing to stop.
  if (!*instance) return;
  for (const char* id : kTweens) tween::WithId(id).Kill();
}

// ---------------------------------------------------------------- its end

void PanelTutorial::Hide() {
  // Done before the overlay is looked for, so that a tutorial still waiting to start is called off
  // too.
  for (const char* id : {"tutorial.start.delay", "restore.tutorial.timer.delay"}) tween::WithId(id).Kill();   // the level is over, or left
  const Ref<PanelTutorial> overlay = instance;
  // Tests and sets the mark in one step: a second call during the fade does nothing.
  if (!overlay || std::exchange(overlay->willDestroy, true)) return;
  tween::Fade(overlay->canvasGroup, 0, 0.2f).Ease(Ease::InQuad);
  // Slightly longer than the fade of 0.2 s, so the overlay is invisible before it is destroyed.
  tween::Call(0.25f, [overlay] {
    if (!overlay || !overlay->willDestroy) return;   // gone with its scene, or shown again
    StopAnimations();
    overlay->Lower();
    Destroy(overlay->GetNode());
  });
}

void PanelTutorial::OnContinueClicked() {
  Hide();
  // The overlay lives on during its fade, so the current item can still be read after Hide.
  TutorialData::SetDidShow(currentTutorialItem);
  float delay = 0.4f;
  if (currentTutorialItem == TutorialItem::Timer) {
    // The timer's lesson leads on to the one about the tray. It is marked as shown before the next
    // is asked for.
    TutorialData::CheckToShowTutorial(TutorialItem::WarningTray, {{"delayTime", 0.5f}});
    delay = 0.2f;
  } else if (currentTutorialItem == TutorialItem::Ufo) {
    if (const auto panel = VormelLibs::UFO::PanelUFO::I()) panel->SetActiveOutline(false);
  }
  tween::Call(delay, [] {
    // Both tests are needed: after 0.2 s the old overlay is still there but marked, after 0.4 s it
    // is destroyed. An unmarked one belongs to a new lesson and keeps the flag.
    if (!*instance || (*instance)->willDestroy) IsRunningTutorial = false;   // unless the next one shows already
  });
}

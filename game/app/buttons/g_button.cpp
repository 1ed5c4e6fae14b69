/*
 * Gives a button its colour and size feedback and switches whether it can be used. Two colour
 * lists, one at rest and one darker, run parallel to the list of graphics, and each tint picks one
 * of them and walks it by index. The press handling of the base class comes in through Tint and
 * Resize. OnStart notes the colours and then sets the flag that a postponed switch waits for.
 */
#include "game/app/buttons/g_button.h"

#include "engine/ui/tweens.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(GButton, FIELDS(isColorTint, isScale, maskableGraphics, onPointerDown, onPointerUp, onInteractableChanged) OPERATIONS(SetInteractable))

void GButton::OnStart() {
  PressFeedback::OnStart();
  // Passing false keeps a list of graphics that was set beforehand; an empty one is filled from
  // the nodes below.
  if (graphic && isColorTint) InitTintGraphics(false);
  _initialized = true;
}

void GButton::PlaySound(bool isActive) { AudioSystem::playEffect(isActive ? "Button2" : "ui_decline", 1); }

// ---------------------------------------------------------------- whether it can be used

void GButton::SetInteractable(bool isActive) {
  Button()->SetInteractable(isActive);
  DoColorTint(!isActive);
  onInteractableChanged.Raise(isActive);
}

void GButton::SetInteractableUntilInitialized(bool isActive) {
  _waiting.Stop();     // the last word counts
  if (!IsActive()) {   // such as in a drawer: nothing can wait there
    Button()->SetInteractable(isActive);
    return SetTint(!isActive);
  }
  // The flag is set at the end of OnStart, after the colours were noted, so the tint then has
  // colours to go to.
  _waiting = ExtensionMethods::WaitUntil(
      Ref<Component>(this), [this] { return _initialized; },
      [this, isActive] {
        Button()->SetInteractable(isActive);
        DoColorTint(!isActive);
      });
}

// ---------------------------------------------------------------- looks

void GButton::InitTintGraphics(bool refresh) {
  if (maskableGraphics.empty() || refresh) maskableGraphics = GetNode()->AllBelow<Graphic>(Node::Hidden::Included);
  maskableGraphicsOriginColor.clear();
  maskableGraphicsHoverColor.clear();
  for (const Ref<Graphic>& each : maskableGraphics) {
    // An empty reference still gets an entry, or the colours after it would slip to the wrong
    // graphics.
    const Colour colour = each ? each->Colour() : Colour();
    maskableGraphicsOriginColor.push_back(colour);
    maskableGraphicsHoverColor.push_back(ExtensionMethods::GetDarkerColor(colour));
  }
}

void GButton::Tint(bool pressed) {
  if (!isColorTint) return;
  DoColorTint(pressed);
  (pressed ? onPointerDown : onPointerUp).Raise();
}

void GButton::DoColorTint(bool animIn) {
  if (!isColorTint) return;
  const auto& colours = animIn ? maskableGraphicsHoverColor : maskableGraphicsOriginColor;
  // Counts the colours, not the graphics: before InitTintGraphics there are none and nothing
  // happens.
  for (size_t i = 0; i < colours.size(); i++)
    if (maskableGraphics[i]) tween::Colour(maskableGraphics[i], colours[i], ANIMATION_DURATION);
}

void GButton::DoScale(bool animIn) {
  if (isScale && graphic) tween::Scale(graphic, animIn ? 0.95f : 1.0f, ANIMATION_DURATION);
}

void GButton::SetTint(bool tint) {
  const auto& colours = tint ? maskableGraphicsHoverColor : maskableGraphicsOriginColor;
  for (size_t i = 0; i < colours.size(); i++) {
    if (!maskableGraphics[i]) continue;
    // A tween still running would paint over the colour set here.
    tween::Of(maskableGraphics[i]).Kill();
    maskableGraphics[i]->SetColour(colours[i]);
  }
  Log::Info("Reset Color");
}

void GButton::ResetColor() {
  for (const Ref<Graphic>& each : maskableGraphics)
    if (each) each->SetColour({});
}

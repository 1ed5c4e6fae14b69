/*
 * Carries out the switch between the two looks for buttons, pictures, particles and a swaying
 * node. A number that IsLook refuses leaves what is shown as it is. The swaying node also
 * remembers the number, so that its sway can begin again when it is enabled.
 */
#include "game/app/themes/component_theme.h"

#include "engine/time/tween.h"
#include "game/app/themes/button_theme.h"
#include "game/app/themes/sprite_theme.h"
#include "game/app/themes/ui_animation_theme.h"
#include "game/app/themes/ui_theme.h"
#include "game/app/themes/ui_theme_particle.h"

DESCRIBE(ComponentTheme, OPERATIONS(SetTheme))
DESCRIBE(ButtonTheme, FIELDS(_button, _spriteThemeDefault, _spriteThemeDefaultHover, _spriteTheme1, _spriteTheme1Hover))
DESCRIBE(UITheme, FIELDS(_image, _spriteThemeDefault, _spriteTheme1))
DESCRIBE(SpriteTheme, FIELDS(_spriteRenderer, _spriteThemeDefault, _spriteTheme1))
DESCRIBE(UIThemeParticle)
DESCRIBE(UIAnimationTheme, FIELDS(_rt, _startAngle, _endAngle))

namespace {

bool IsLook(int themeIndex) { return themeIndex == 0 || themeIndex == 1; }

void ShowIfAny(const Ref<Image>& image, const Shared<Sprite>& sprite) {
  image->SetEnabled(static_cast<bool>(sprite));
  if (sprite) image->SetSprite(sprite);
}

}   // namespace

void ButtonTheme::SetTheme(int themeIndex) {
  if (!IsLook(themeIndex)) return;
  // A target graphic that is no Image keeps its picture; the pressed sprite is set all the same.
  if (const Ref<Image> image = _button->TargetGraphic().As<Image>()) image->SetSprite(themeIndex ? _spriteTheme1 : _spriteThemeDefault);
  _button->SetPressedSprite(themeIndex ? _spriteTheme1Hover : _spriteThemeDefaultHover);
  _button->ShowState();
}

void UITheme::SetTheme(int themeIndex) {
  if (IsLook(themeIndex)) ShowIfAny(_image, themeIndex ? _spriteTheme1 : _spriteThemeDefault);
}
void SpriteTheme::SetTheme(int themeIndex) {
  if (IsLook(themeIndex)) ShowIfAny(_spriteRenderer, themeIndex ? _spriteTheme1 : _spriteThemeDefault);
}
void UIThemeParticle::SetTheme(int themeIndex) {
  if (IsLook(themeIndex)) SetActive(themeIndex == 1);
}

void UIAnimationTheme::SetTheme(int themeIndex) {
  // Kept even when it is no look, because OnEnable goes by it: after a 5 the sway does not start
  // on the next enabling.
  theme = themeIndex;
  if (!IsLook(themeIndex)) return;
  StopRotation();
  SetActive(themeIndex == 1);
  // OnEnable may have started the sway already; StartRotation kills that tween first, so only one
  // is left.
  if (themeIndex == 1) StartRotation();
}

void UIAnimationTheme::OnEnable() {
  if (theme == 1) StartRotation();
}
void UIAnimationTheme::OnDisable() { StopRotation(); }

void UIAnimationTheme::StopRotation() { tween::Of(_rt).Kill(); }
void UIAnimationTheme::StartRotation() {
  StopRotation();
  // The tween sways between where the node stands and the end angle, so a restart must first leave
  // the angle at which it was stopped.
  _rt->SetLocalAngles({0, 0, _startAngle});
  // A draw of 4 gives 2.8 seconds for one way, a draw of 5 gives 3.5.
  const float seconds = 0.7f * static_cast<float>(LooksRandom().Range(4, 6));   // neighbours drift apart
  tween::TurnLocal(_rt, {0, 0, _endAngle}, seconds).Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo);
}

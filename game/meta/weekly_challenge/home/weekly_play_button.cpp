/*
 * Dresses the Play button with a theme's sprite and a cloned effect, and undresses it again. The
 * clone is kept and switched on or off until the end of the challenge destroys it.
 */
#include "game/meta/weekly_challenge/home/weekly_play_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"

DESCRIBE(WeeklyPlayButton, FIELDS(OnEndChallenge))

void WeeklyPlayButton::OnCreate() {
  if (OnEndChallenge) OnEndChallenge->AddListener(this, &WeeklyPlayButton::OnEventEnd);
}
void WeeklyPlayButton::OnEventEnd() { Destroy(std::exchange(_buttonEffect, nullptr)); }

Ref<Button> WeeklyPlayButton::PlayButton() {
  // Looked up at first use, so a caller needn't wait for OnCreate.
  if (!_playButton) _playButton = Get<Button>();
  return _playButton;
}

void WeeklyPlayButton::ChangeToEventUI(const Shared<Sprite>& playButtonSprite, const Ref<Node>& buttonEffect) {
  const Ref<Node> play = PlayButton()->GetNode();
  if (!_buttonEffect && buttonEffect) {
    _buttonEffect = Clone(buttonEffect, play);
    _buttonEffect->SetAnchoredPosition({});
    _buttonEffect->SetAsFirst();
    _buttonEffect->SetActive(true);
  }
  // Only the override is set, so ResetToNormalUI gets the image's own sprite back by clearing it.
  play->Get<Image>()->SetOverrideSprite(playButtonSprite);
  _isPlayThemeOn = true;
}
void WeeklyPlayButton::ResetToNormalUI() {
  if (_buttonEffect) _buttonEffect->SetActive(false);
  PlayButton()->Get<Image>()->SetOverrideSprite(nullptr);
  _isPlayThemeOn = false;
}
void WeeklyPlayButton::TogglePlayButtonEffect(bool value) {
  // Asking for the effect isn't enough: without the theme it stays off.
  if (_buttonEffect) _buttonEffect->SetActive(value && _isPlayThemeOn);
}

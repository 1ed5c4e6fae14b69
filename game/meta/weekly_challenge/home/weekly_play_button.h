/*
 * Declares the component that carries a theme's effect on the Play button and remembers whether
 * the theme is on.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/weekly_challenge/event_assets.h"

class Button;

// Lets a theme dress the Play button.
class WeeklyPlayButton : public Component {
  COMPONENT(WeeklyPlayButton, Component)

 public:
  void ChangeToEventUI(const Shared<Sprite>& playButtonSprite, const Ref<Node>& buttonEffect);
  void ResetToNormalUI();
  void TogglePlayButtonEffect(bool value);
  Ref<Button> PlayButton();

 protected:
  void OnCreate() override;

 private:
  void OnEventEnd();

  Shared<PlainGameEvent> OnEndChallenge;
  Ref<Button> _playButton;
  Ref<Node> _buttonEffect;
  // Set by ChangeToEventUI, cleared by ResetToNormalUI; TogglePlayButtonEffect obeys it.
  bool _isPlayThemeOn = false;
};

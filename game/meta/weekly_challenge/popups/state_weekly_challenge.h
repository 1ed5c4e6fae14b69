/*
 * Declares the popup with the week's ladder, its countdown, progress bar and grand prize. InitUI
 * gives it the theme, and the overrides tie sounds, signals and the countdown to its opening and
 * closing.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/weekly_challenge/event_assets.h"
#include "game/meta/weekly_challenge/popups/game_popup.h"

class Text;

// The week's ladder.
class StateWeeklyChallenge : public GamePopup {
  COMPONENT(StateWeeklyChallenge, GamePopup)

 public:
  // `configs` holds what only some themes change; the manager fills it.
  void InitUI(const std::string& titleText, std::optional<Colour> backgroundTextureColor, const Shared<Sprite>& backgroundTextureSprite,
              std::optional<Colour> buttonCloseColor, const Shared<Sprite>& titleBackgroundSprite, std::optional<Colour> subBackgroundColor,
              const Ref<Node>& decoration, const ValueMap& configs);
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();
  void UpdateTimeLeft();

  // Static, so a listener needs no popup at hand. The first is raised during OnEnter, the second
  // only when durationOut has passed after the close.
  inline static Static<Signal<>> OnStateEnter, OnStateExit;   // its decoration starts and stops by these

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Apply(const ValueMap& configs);
  void Decorate(const Ref<Node>& decoration);

  // While the component is enabled, this event closes the popup just as the close button does.
  Shared<PlainGameEvent> onEndChallenge;
  Ref<Node> container, lowerPart;
  Ref<Text> textTimeLeft, title;
  Ref<Image> backgroundTexture, buttonClose, titleBackground, subBackground;
  Ref<Image> imageProgressFrame, imageProgressFrameAdditive, imageProgressBackground, imageProgressForeground, imageProgressForegroundAdditive;
  Ref<Text> textGrandPrize;
  Ref<Image> imageGrandPrizeIcon, imageGrandPrizeLabel;
  // InitUI clones only while this is null, and OnExit empties it.
  Ref<Node> _decoration;   // of this opening
};

/*
 * A popup that announces a challenge and is dressed from outside: InitUI takes the texts, the
 * decoration and effect nodes and the configuration map, and either colour may be left out, while
 * the handlers for opening, closing and clicks receive no content.
 */
#pragma once

#include "game/meta/weekly_challenge/popups/game_popup.h"

// Held only through Ref here, so a declaration is enough.
class Gradient;
class Text;

// A new challenge begins.
class StateWeeklyNotification : public GamePopup {
  COMPONENT(StateWeeklyNotification, GamePopup)

 public:
  void InitUI(const std::string& descriptionText, const std::string& titleText, std::optional<Colour> themeColor, const Ref<Node>& decoration,
              const Ref<Node>& popupEffect, std::optional<Colour> backgroundColor, const ValueMap& configs);
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnContinueClicked();
  void OnCloseClicked();
  void ForceOpen();
  void ShowNew(bool isNew) const;   // its seal, while the week is news

 private:
  void Apply(const ValueMap& configs);

  Ref<Text> title, description, textGrandPrize;
  Ref<Node> container, sealNew;
  Ref<Image> popupCorner, popupFrame, imagePopupTexture, imageButtonClose, imageGrandPrizeIcon, imageGrandPrizeLabel;
  Ref<Gradient> gradient;
  Ref<Node> _decoration, _popupEffect, backgroundPattern, popupFrameCustom;   // of this opening
};

#pragma once

#include "game/events/magic_cauldron/popups/cauldron_popup.h"

class Button;
class CanvasGroup;
class Text;

namespace KVTGameEvent::MagicCauldron {

class ItemMagicCauldron;
class TrayMagicCauldron;

// Shows who opens the cauldron for the first time what to tap, and after the first row what it means.
class MagicCauldronTutCtrl : public Component {
  COMPONENT(MagicCauldronTutCtrl, Component)

 public:
  void CreatePointingArrows(const std::vector<Ref<ItemMagicCauldron>>& elixirs);   // at the first three
  void OnSelectItem(const Ref<ItemMagicCauldron>& elixir);
  void LastGuideAfterTutorial(const Ref<TrayMagicCauldron>& row, const Ref<Node>& home, const Ref<Node>& target);

 protected:
  void OnCreate() override;

 private:
  void OnTap();
  void Point(Vec3 at, const std::string& text);

  Ref<Node> arrowTemplate, tutInfoPanel, arrowGuide, infoPanel, close;   // nobody leaves before the end
  Ref<CanvasGroup> tutorialCanvasGroup;
  Ref<Text> txtGuideContent;

  std::map<uint64_t, Ref<Node>> arrowList;   // by the elixir
  Ref<TrayMagicCauldron> guided;
  Ref<Node> homeOfRow, homeOfInfo, goal;
  int step = 0, placeOfInfo = 0;
};

// The rules in three pictures.
class PopupMagicCauldronTutorial : public CauldronPopup {
  COMPONENT(PopupMagicCauldronTutorial, CauldronPopup)

 public:
  void InitWithGameEvent(Ref<GameEvent> event) override;
  void OnShow() override;
  void OnDismiss() override;
  void OnClickToExit();

 private:
  Routine PopUp();
  void HideAll();

  std::vector<Ref<Node>> _listShow;
  bool _canClickToExit = false;
};

}   // namespace KVTGameEvent::MagicCauldron

/*
 * Leads a new player through the first row and shows the rules popup. At first, arrows hang above
 * elixirs until those are picked. Later LastGuideAfterTutorial lifts the row into an overlay, and
 * each tap there moves `step` on from 1. The tap at step 3 puts row and info panel back and ends
 * the tutorial. The popup lets its pictures grow one by one and takes no tap to close before the
 * last has started.
 */
#include "game/events/magic_cauldron/puzzle/magic_cauldron_tut_ctrl.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/tray_magic_cauldron.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronTutCtrl, FIELDS(arrowTemplate, tutInfoPanel, arrowGuide, infoPanel, close, tutorialCanvasGroup, txtGuideContent))
DESCRIBE(PopupMagicCauldronTutorial, FIELDS(_listShow) OPERATIONS(OnClickToExit))

// ---------------------------------------------------------------- what to tap

void MagicCauldronTutCtrl::OnCreate() {
  tutInfoPanel->SetActive(false);
  arrowTemplate->SetActive(false);
  tutorialCanvasGroup->SetActive(false);
}

void MagicCauldronTutCtrl::CreatePointingArrows(const std::vector<Ref<ItemMagicCauldron>>& elixirs) {
  tutInfoPanel->SetActive(true);
  close->SetActive(false);
  for (size_t i = 0; i < 3 && i < elixirs.size(); i++) {
    const Ref<Node> above = elixirs[i]->GetNode(), arrow = Clone(arrowTemplate, above);
    // The arrow is a child of its elixir and moves along with it. For one 100 high it starts at y
    // 100, sways up to 122 and comes back.
    arrow->SetLocalPosition({0, above->Size().y * 0.5f + 50, 0});
    tween::MoveLocalAlong(arrow, tween::Axis::Y, arrow->LocalPosition().y + 22, 0.4f).Ease(Ease::InOutSine).Loops(-1, LoopKind::Yoyo);
    arrow->SetActive(true);
    arrowList[elixirs[i].Id()] = arrow;
  }
}

void MagicCauldronTutCtrl::OnSelectItem(const Ref<ItemMagicCauldron>& elixir) {
  tutInfoPanel->SetActive(false);
  if (const auto arrow = arrowList.find(elixir.Id()); arrow != arrowList.end()) {
    Destroy(arrow->second);
    arrowList.erase(arrow);
  }
}

// ---------------------------------------------------------------- what it meant

// Who taps what is shown means to go on, too.
static void SetTouchable(const Ref<Node>& shown, bool isTouchable) { shown->Ensure<CanvasGroup>()->SetBlocksTouches(isTouchable); }

void MagicCauldronTutCtrl::LastGuideAfterTutorial(const Ref<TrayMagicCauldron>& row, const Ref<Node>& home, const Ref<Node>& target) {
  guided = row;
  homeOfRow = home;
  goal = target;
  // Kept so the last tap can put the panel back between its old neighbours.
  homeOfInfo = infoPanel->Parent();
  placeOfInfo = infoPanel->SiblingIndex();
  step = 1;
  arrowGuide->SetActive(false);
  txtGuideContent->SetText("");
  tutorialCanvasGroup->SetAlpha(0);
  tutorialCanvasGroup->SetActive(true);
  tutorialCanvasGroup->Get<Button>()->onClick.Set({this, &MagicCauldronTutCtrl::OnTap});
  tween::Fade(tutorialCanvasGroup, 1, 0.5f).OnComplete([this] {
    // A tap during the fade has already moved on to the next hint, which this first one must not
    // overwrite.
    if (!guided || step != 1) return;
    guided->SetOld(false);
    guided->GetNode()->SetParent(tutorialCanvasGroup->GetNode());
    SetTouchable(guided->GetNode(), false);
    const Ref<Node> first = guided->TutorialTrayData().at(1)->GetNode();
    Point(first->ToWorld({0, -first->Size().y / 2 - 50, 0}), "Correct Place!");
  });
}

void MagicCauldronTutCtrl::Point(Vec3 at, const std::string& text) {
  arrowGuide->SetParent(tutorialCanvasGroup->GetNode());
  arrowGuide->SetActive(true);
  arrowGuide->SetPosition(at);
  txtGuideContent->SetText(text);

  const Ref<Node> box = txtGuideContent->GetNode()->Parent();   // stays on the screen, wherever its tip is
  // The box hangs on the arrow, so it is shifted against it. With a width of 1080 and a box of
  // 600, room is 224: a tip at 400 shifts the box by -176, one at 100 not at all. A box too wide
  // to fit gets room 0 and is held in the middle.
  const float x = arrowGuide->AnchoredPosition().x, room = std::max(0.0f, (GetNode()->Size().x - box->Size().x) / 2 - 16);
  box->SetAnchoredPosition({std::clamp(x, -room, room) - x, box->AnchoredPosition().y});
}

void MagicCauldronTutCtrl::OnTap() {
  const auto& places = guided->TutorialTrayData();
  // The hint for step 1 is already up, so the tap at 1 shows the second. After 3 no case fits any
  // more, and taps during the fade out do nothing.
  switch (step++) {
    case 1: {
      const Ref<Node> second = places.at(2)->GetNode(), third = places.at(3)->GetNode();
      const Vec3 below = second->ToWorld({0, -second->Size().y / 2 - 50, 0});
      return Point({(second->Position().x + third->Position().x) / 2, below.y, 0}, "Wrong Place!");
    }
    case 2: {
      infoPanel->SetParent(tutorialCanvasGroup->GetNode());
      SetTouchable(infoPanel, false);
      const Vec3 below = goal->ToWorld({0, -goal->Size().y - 60, 0});
      return Point({tutorialCanvasGroup->GetNode()->Position().x, below.y, 0}, "Find the correct Formula and\nwin amazing rewards");
    }
    case 3:
      infoPanel->SetParent(homeOfInfo);
      // Only after the parent is back, as the index counts among its children.
      infoPanel->SetSiblingIndex(placeOfInfo);
      SetTouchable(infoPanel, true);
      guided->SetOld(true);
      guided->GetNode()->SetParent(homeOfRow);
      guided->GetNode()->SetAsFirst();
      SetTouchable(guided->GetNode(), true);
      // From here on the cauldron's popup can be closed again.
      MagicCauldronGameEvent::Instance()->IsTutorial = false;
      close->SetActive(true);
      tween::Fade(tutorialCanvasGroup, 0, 0.5f).OnComplete([this] { tutorialCanvasGroup->SetActive(false); });
      return;
    default: return;
  }
}

// ---------------------------------------------------------------- the rules

void PopupMagicCauldronTutorial::InitWithGameEvent(Ref<GameEvent> event) {
  HideAll();
  CauldronPopup::InitWithGameEvent(event);
}

void PopupMagicCauldronTutorial::OnShow() {
  _canClickToExit = false;
  CauldronPopup::OnShow();
  StartRoutine(PopUp());
}

Routine PopupMagicCauldronTutorial::PopUp() {
  co_await Seconds(0.5);
  for (const auto& shown : _listShow) {
    tween::Scale(shown, 1.0f, 0.3f).Ease(Ease::OutBack);
    co_await Seconds(0.15);
  }
  // With three pictures this comes 0.95 seconds after the start, while the last is still growing.
  _canClickToExit = true;
}

void PopupMagicCauldronTutorial::OnClickToExit() {
  // Swapped to false, so a second tap does not hide the popup twice.
  if (std::exchange(_canClickToExit, false)) MagicCauldronGameEvent::Instance()->HidePopup(this);
}

void PopupMagicCauldronTutorial::OnDismiss() {
  CauldronPopup::OnDismiss();
  _canClickToExit = false;
}

void PopupMagicCauldronTutorial::HideAll() {
  for (const auto& shown : _listShow) {
    // A scale still running would let the picture grow again after it was set to zero.
    tween::Of(shown).Kill();
    shown->SetLocalScale({0, 0, 0});
  }
}

}   // namespace KVTGameEvent::MagicCauldron

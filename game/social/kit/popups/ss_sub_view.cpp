/*
 * Fills and places a small menu, shown as a popup, and closes it on a press outside its buttons.
 * ReceiveData passes the data to SetData, which matches the wanted buttons by SubType and hides
 * the rest. A clicked button runs its own action and then Hide, which goes through HideAction to
 * OnClickClose, so Init must have set that first.
 */
#include "game/social/kit/popups/ss_sub_view.h"

#include "engine/device/input.h"
#include "engine/time/tween.h"

DESCRIBE(SSSubViewGraphic, FIELDS(ViewButtonType, _viewButton, _viewText) OPERATIONS(OnViewButtonClicked))
DESCRIBE(SSSubView, FIELDS(allowRotate, startScale, subViewDurationIn, subViewEase))
DESCRIBE(SocialPopUpSubView, FIELDS(subView))

void SSSubViewGraphic::UpdateGraphic(const SubViewButton& subViewButton, const Ref<SSSubView>& subView) {
  if (!subViewButton.Content.empty()) _viewText->SetText(subViewButton.Content);
  if (subViewButton.Picture) _viewButton->SetSprite(subViewButton.Picture);
  OnClicked = [clicked = subViewButton.OnClicked, subView] {
    if (clicked) clicked();
    subView->Hide();
  };
}
void SSSubViewGraphic::OnViewButtonClicked() {
  if (const Action<> clicked = OnClicked) clicked();
}

const std::vector<Ref<SSSubViewGraphic>>& SSSubView::SubViewGraphics() {
  // Hidden ones count too, as SetData switches off buttons that the next menu may want.
  if (_subViewGraphics.empty()) _subViewGraphics = GetNode()->AllBelow<SSSubViewGraphic>(Node::Hidden::Included);
  return _subViewGraphics;
}

void SSSubView::SetData(const SubViewData& data) {
  GetNode()->SetPosition(data.Position);
  const Vec3 place = GetNode()->LocalPosition();
  // At local (120, -40) the signs are (-1, 1, 1): the menu is mirrored sideways only, and with a
  // startScale of 0.7 it grows from (-0.7, 0.7, 0.7).
  const Vec3 signs = allowRotate ? Vec3(place.x >= 0 ? -1 : 1, place.y >= 0 ? -1 : 1, 1) : Vec3(1, 1, 1);
  for (const auto& graphic : SubViewGraphics()) {
    bool isWanted = false;
    for (const SubViewButton& button : data.Buttons) {
      if (button.SubType != graphic->ViewButtonType) continue;
      isWanted = true;
      graphic->UpdateGraphic(button, this);
      tween::Of(graphic->GetNode()).Kill();       // still giving way to the last press
      graphic->GetNode()->SetLocalScale(signs);   // it reads normally in a menu that is turned over
    }
    graphic->SetActive(isWanted);
  }
  tween::Of(GetNode()).Kill();
  GetNode()->SetLocalScale(signs * startScale);
  tween::Scale(GetNode(), signs, subViewDurationIn).Ease(subViewEase);
}

void SSSubView::Hide() {
  if (const Action<> hide = HideAction) hide();
}

void SSSubView::OnUpdate() {
  const auto& graphics = SubViewGraphics();
  const bool isOnButton = std::any_of(graphics.begin(), graphics.end(), [](const auto& graphic) { return graphic->IsMySeft; });
  // A press on a button must not hide the menu before its click arrives.
  if (Input::PointerWentDown() && !isOnButton) Hide();
  if (Input::PointerWentUp())
    for (const auto& graphic : graphics) graphic->IsMySeft = false;   // one that was hidden meanwhile hears of no release
}

void SocialPopUpSubView::Init() {
  subView->HideAction = {this, &SocialPopUpSubView::OnClickClose};
  subView->SetActive(true);
}
void SocialPopUpSubView::ReceiveData(const Value& data) {
  // OnEnter does nothing here, so a panel that OnExit switched off has to be switched on again by
  // hand.
  Panel->SetActive(true);
  subView->SetData(data.Get<SubViewData>());
}

/*
 * Switches between tabs, each a button with a view. One controller switches nodes on and off, the
 * other works through canvases and comes back to the tab chosen last. SetupButton ties each button
 * to SetCurrentView when the controller is created.
 */
#include "game/social/kit/widgets/group_view.h"

DESCRIBE(ItemGroupView, FIELDS(_view, _button, _spriteDefault, _spriteSelected, _details))
DESCRIBE(GroupViewController, FIELDS(_groupViewData, _textDetail, _defaultItem))
DESCRIBE(ItemGroupViewCanvas, FIELDS(customViewCanvas, button, spriteDefault, spriteSelected))
DESCRIBE(GroupViewControllerCanvas, FIELDS(groupViewData, defaultItem) OPERATIONS(Show, HideAll))

static void SetPicture(const Ref<Button>& button, const Shared<Sprite>& sprite) {
  // Without a button, an image or a sprite the picture stays as it is.
  if (const auto image = button ? button->TryGet<Image>() : nullptr; image && sprite) image->SetSprite(sprite);
}

void ItemGroupView::Show() {
  _view->SetActive(true);
  SetPicture(_button, _spriteSelected);
}
void ItemGroupView::Hide() {
  _view->SetActive(false);
  SetPicture(_button, _spriteDefault);
}

void GroupViewController::SetupButton() {
  for (const auto& tab : _groupViewData) tab->Button()->onClick.Add(Action<>([this, tab] { SetCurrentView(tab); }).With(this));
}

void GroupViewController::SetCurrentView(Ref<ItemGroupView> item) {
  for (const auto& tab : _groupViewData) tab->Hide();
  _currentItem = item;
  item->Show();
  if (!_textDetail) return;
  // A tab that isn't in the list is shown all the same, but gives an empty text, and that hides
  // the text's parent too.
  const bool isKnown = std::find(_groupViewData.begin(), _groupViewData.end(), item) != _groupViewData.end();
  _textDetail->SetText(isKnown ? item->Details() : "");
  _textDetail->GetNode()->Parent()->SetActive(!_textDetail->GetText().empty());
}

void ItemGroupViewCanvas::Show() {
  customViewCanvas->Show();
  SetPicture(button, spriteSelected);
}
void ItemGroupViewCanvas::Hide() {
  customViewCanvas->Hide();
  SetPicture(button, spriteDefault);
}

void GroupViewControllerCanvas::SetupButton() {
  for (const auto& tab : groupViewData) tab->Button()->onClick.Add(Action<>([this, tab] { SetCurrentView(tab); }).With(this));
}

void GroupViewControllerCanvas::SetCurrentView(Ref<ItemGroupViewCanvas> item) {
  // A tab that already shows is only refreshed. To open it anew it has to be hidden first, as
  // SetDefault does with HideAll.
  if (item->View()->IsShow) return item->Refresh();
  for (const auto& tab : groupViewData)
    if (tab != item && tab->View()->IsShow) tab->Hide();
  currentItem = item;
  item->Show();
}

void GroupViewControllerCanvas::SetDefault() {
  HideAll();
  // Under a disabled canvas no tab opens. Before the first choice currentItem is still empty, so
  // the next Show comes back here.
  if (const auto canvas = TryGet<Canvas>(); canvas && !canvas->IsEnabled()) return;
  SetCurrentView(defaultItem);
  isFirstShow = false;
}

void GroupViewControllerCanvas::Show() {
  if (isFirstShow || !currentItem)
    SetDefault();
  else
    currentItem->Show();
  isFirstShow = false;
}

void GroupViewControllerCanvas::HideAll() {
  for (const auto& tab : groupViewData) tab->Hide();
}

#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "game/app/buttons/g_button.h"

// Two panels before an account goes; the second wants a word typed.
class PanelAccountDeletion : public Component {
  COMPONENT(PanelAccountDeletion, Component)

 public:
  void ShowPopupDelete();
  void ShowPopupDeleteConfirm();
  void HidePopupDelete();
  void HidePopupDeleteConfirm();
  void OnCloseClicked();
  bool IsValidData() const { return ToUpper(_textConfirm->GetText()) == "CONFIRM"; }
  void OnDeleteAccountDataClicked() { (void)IsValidData(); }   // the account screens delete

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Ref<CanvasGroup> _canvasGroupDelete, _canvasGroupDeleteConfirm;
  Ref<Image> _imageOverlay;
  Ref<InputField> _textConfirm;
  Ref<GButton> _button;
};

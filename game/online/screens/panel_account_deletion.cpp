/*
 * Fades two panels in and out over one shared overlay. The first leads to the second, whose button
 * can be pressed only while IsValidData accepts the typed word. Both start inactive and
 * transparent.
 */
#include "game/online/screens/panel_account_deletion.h"

#include "engine/ui/tweens.h"

DESCRIBE(PanelAccountDeletion,
         FIELDS(_canvasGroupDelete, _canvasGroupDeleteConfirm, _imageOverlay, _textConfirm, _button)
             OPERATIONS(ShowPopupDelete, ShowPopupDeleteConfirm, HidePopupDelete, HidePopupDeleteConfirm, OnCloseClicked, OnDeleteAccountDataClicked))

namespace {

constexpr float kSeconds = 0.2f, kOverlay = 0.95f;

template <class T>
void Show(const Ref<T>& what, float alpha) {
  // Ends a Hide still under way, whose completion would otherwise switch off the node just shown.
  tween::Of(what).Kill();
  what->SetAlpha(0);
  what->GetNode()->SetActive(true);
  tween::Fade(what, alpha, kSeconds);
}
template <class T>
void Hide(const Ref<T>& what, float alpha) {
  tween::Of(what).Kill();
  // Starts from the given alpha, even if a Show had not got that far.
  what->SetAlpha(alpha);
  tween::Fade(what, 0, kSeconds).OnComplete([what] { what->GetNode()->SetActive(false); });
}

}   // namespace

void PanelAccountDeletion::OnCreate() {
  _imageOverlay->SetAlpha(0);
  _imageOverlay->GetNode()->SetActive(false);
  _canvasGroupDelete->SetAlpha(0);
  _canvasGroupDeleteConfirm->SetAlpha(0);
  _textConfirm->onValueChanged.Add(Action<std::string>([this](std::string) { _button->SetInteractable(IsValidData()); }).With(this));
}
void PanelAccountDeletion::OnStart() {
  _button->SetInteractableUntilInitialized(false);
  _canvasGroupDelete->GetNode()->SetActive(false);
  _canvasGroupDeleteConfirm->GetNode()->SetActive(false);
}

void PanelAccountDeletion::ShowPopupDelete() {
  _textConfirm->SetText("");
  Show(_imageOverlay, kOverlay);
  Show(_canvasGroupDelete, 1);
}
void PanelAccountDeletion::ShowPopupDeleteConfirm() {
  _textConfirm->SetText("");
  // Set directly, since clearing a field that is already empty need not report a change.
  _button->SetInteractable(false);
  // Hides the first panel only: the overlay stays up for the second.
  HidePopupDelete();
  Show(_canvasGroupDeleteConfirm, 1);
}
void PanelAccountDeletion::HidePopupDelete() { Hide(_canvasGroupDelete, 1); }
void PanelAccountDeletion::HidePopupDeleteConfirm() {
  Hide(_imageOverlay, kOverlay);
  Hide(_canvasGroupDeleteConfirm, 1);
}
void PanelAccountDeletion::OnCloseClicked() {
  Hide(_imageOverlay, kOverlay);
  HidePopupDelete();
}

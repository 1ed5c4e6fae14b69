/*
 * Shows a short text over the extra box and fades it in and out. OnCreate hands ShowMessage and
 * IsShowingMessage to the box's static hooks, so the box can use the bubble through them; OnStart
 * places it once and then hides it.
 */
#include "game/board/extra_box/extra_box_message.h"

#include "engine/scene/scene.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/board/extra_box/extra_box.h"
#include "game/board/extra_box/extra_box_config.h"
#include "game/core/constant.h"
#include "game/flow/game_manager.h"

DESCRIBE(ExtraBoxMessage, FIELDS(canvasGroup, textMessage, panelMessage, rectButton, worldAnchor, overlay) OPERATIONS(OnClick))

Ref<ExtraBoxMessage> ExtraBoxMessage::I() {
  const auto found = Scene::FindAll<ExtraBoxMessage>(Node::Hidden::Included);
  if (!found.empty()) return found[0];
  ExtraBoxUtilities::DebugLogError("not found");
  return nullptr;
}

void ExtraBoxMessage::OnCreate() {
  // Keeps the bubble unseen while its node must stay active for the routine in OnStart.
  canvasGroup->SetAlpha(0);
  ExtraBox::OnShowMessage = Action<std::string, bool>(this, &ExtraBoxMessage::ShowMessage);
  ExtraBox::IsShowingMessage = Func<bool>(this, &ExtraBoxMessage::IsShowingMessage);
}

void ExtraBoxMessage::OnStart() {
  StartRoutine([this]() -> Routine {
    co_await EndOfFrame();   // then the box has its place before the camera
    SetUIPosition(rectButton, worldAnchor);
    SetActive(false);
  });
}

void ExtraBoxMessage::ShowMessage(std::string msg, bool hasOverlay) {
  panelMessage->SetAnchoredPosition(rectButton->AnchoredPosition());
  textMessage->SetText(msg);
  overlay->SetAlpha(hasOverlay ? 0.98f : 0);
  // Without darkening, the overlay is invisible but catches touches; with it, they pass through.
  overlay->SetTakesTouches(!hasOverlay);
  FadeMessage(true);
}

void ExtraBoxMessage::FadeMessage(bool isFadeIn) {
  canvasGroup->SetAlpha(isFadeIn ? 0 : 1);
  if (isFadeIn) SetActive(true);
  // A fade-out still running would otherwise end by hiding a message that was just shown.
  tween::Of(canvasGroup).Kill();
  tween::Fade(canvasGroup, isFadeIn ? 1 : 0, 0.2f).Ease(Ease::Linear).OnComplete([=, this] { SetActive(isFadeIn); });
}

void ExtraBoxMessage::OnClick() {
  // Comes before the fade, as the box accepts its free use only while the bubble is showing.
  if (ExtraBox::WillUseFree) ExtraBox::I()->OnClicked();
  FadeMessage(false);
}

void ExtraBoxMessage::SetUIPosition(const Ref<Node>& rect, const Ref<Node>& world) {
  const auto game = GameManager::I();
  rect->SetAnchoredPosition(ExtraBoxUtilities::WorldToCanvasPosition(game->StateGameRectTransform, game->CameraMain, world->Position()));
  const float ratio = Constant::RatioScale();
  // At a ratio of 0.8 a scale of 1 becomes 1.25. It works on the current scale, so a second call
  // would enlarge it again.
  if (ratio < 1) rect->SetLocalScale(rect->LocalScale() / ratio);
}

/*
 * Gives screens and popups their common life. Init stores the panel's anchors, OnEnter and OnExit
 * set the status and play the opening and closing tweens, and ShowMessage floats a text over the
 * screen. An animated exit disables the canvas itself after durationOut, while one without
 * animation leaves the canvas as it is. The status links them: the delayed hiding checks it, so a
 * screen entered again in the meantime is not hidden.
 */
#include "game/app/game_state.h"

#include "engine/device/screen.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/state_manager.h"
#include "game/core/asset_caching.h"
#include "game/core/helpers/component_holder.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(GameState, NEEDS(Canvas, GraphicRaycaster, CanvasScaler) FIELDS(moveablePanel, background, durationIn, durationOut, _canvasGroup, TRButton)
                        OPERATIONS(ShowMessage, Close))

template <class T>
static const Ref<T>& Cached(Ref<T>& kept, const GameState& state) {
  // The lookup is repeated on later calls for as long as it finds nothing.
  if (!kept) kept = state.Get<T>();
  return kept;
}
const Ref<Canvas>& GameState::Canvas() { return Cached(_canvas, *this); }
const Ref<GraphicRaycaster>& GameState::GraphicRaycaster() { return Cached(_graphicRaycaster, *this); }
const Ref<CanvasScaler>& GameState::CanvasScaler() { return Cached(_canvasScaler, *this); }

bool GameState::IsShown() { return Canvas()->IsEnabled(); }

// Must run before RestoreAnchors or GoBack, which would otherwise give the panel anchors that were
// never read from it.
void GameState::Init(bool isLazyLoading) {
  if (moveablePanel) {
    _anchorMin = moveablePanel->Anchors().min;
    _anchorMax = moveablePanel->Anchors().max;
  }
  _isLazyLoading = isLazyLoading;
  StateStatus = ::StateStatus::Initialized;
}

void GameState::RestoreAnchors() {
  if (moveablePanel) moveablePanel->SetAnchors(_anchorMin, _anchorMax);
}

void GameState::OnEnter(bool isAnim) {
  _popupShowCount = 0;
  if (isAnim) {
    if (background) ExtensionMethods::SetAlpha(background, 0.98f);
    if (moveablePanel) {
      // A closing tween still running would fight the opening one over the scale.
      tween::Of(moveablePanel).Kill();
      moveablePanel->SetLocalScale(Vec3::All(0.9f));
      tween::Scale(moveablePanel, 1.0f, durationIn).Ease(Ease::OutBack);
    }
  } else {
    RestoreAnchors();
  }
  StateStatus = ::StateStatus::DidEnter;
}

void GameState::OnExit(bool isAnim) {
  parameter = {};
  // Set before the delayed hiding is started, which acts only if it still finds this status.
  StateStatus = ::StateStatus::DidExit;
  if (!isAnim) {
    RestoreAnchors();
    return;
  }
  // self is tested because the screen may be destroyed before durationOut has passed.
  const auto hide = [self = Ref<GameState>(this)] {   // a screen that came back without animation stays
    if (self && self->StateStatus == ::StateStatus::DidExit) self->Canvas()->SetEnabled(false);
  };
  if (!moveablePanel) return void(tween::Call(durationOut, hide));   // it may fade meanwhile
  tween::Of(moveablePanel).Kill();
  tween::Scale(moveablePanel, 0.9f, durationOut).OnComplete(hide);
}

void GameState::GoBack() {
  if (moveablePanel) ExtensionMethods::GoBack(moveablePanel, _anchorMin, _anchorMax, 0.3f, Ease::OutBack);
}

void GameState::OnAppear() { _popupShowCount++; }

void GameState::Close() { StateManager::I()->ClosePopUp(this); }

void GameState::ShowTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(true);
}
void GameState::HideTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(false);
}

// ---------------------------------------------------------------- messages

void GameState::ShowMessage(const std::string& text) {
  Guard(this, "ShowMessage", [&] { StartRoutine(FloatMessage(text)); });
}

void GameState::SetPanelMessageStartPosition(Ref<Node> rect) {
  // Anchored to the middle of the parent's top edge; Excess relies on this when it adds the
  // anchored position to that edge.
  rect->SetAnchors({0.5f, 1}, {0.5f, 1});
  rect->SetAnchoredPosition(GetMessageStartPosition());
}

// How far a message must be lowered so that it ends below the counters at the screen's top: a full screen has no room above it.
static float Excess(const Node& message, float rise) {
  constexpr float kTopRow = 180;
  const Rect place = message.Parent()->WorldRect();
  // The upper edge of the message at the end of its rise: half its height is added to its
  // position, and Screen::Unit converts both to the units of the world rectangle.
  const float top = place.Max().y + (message.AnchoredPosition().y + rise + message.Size().y / 2) * Screen::Unit();
  // For example, with unit 1, parent and safe area both ending at 1920, an end position of 160.38
  // and a height of 100, top is 2130.38 and the result 210.38 + 180 = 390.38. A message that ends
  // 180 or more below the safe edge is not lowered.
  return std::max(0.0f, (top - Screen::SafeArea().Max().y) / Screen::Unit() + kTopRow);
}

Routine GameState::FloatMessage(std::string text) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>("UI/PanelMessage");
  if (!original) co_return;
  // Destroyed at once and not later, so that an older routine still waiting for the end of this
  // frame finds its message gone and stops.
  if (PanelMessage) DestroyNow(PanelMessage->GetNode());
  const Ref<Node> parent = GetParentTransformForMessage();
  if (!parent) co_return;
  const Ref<Node> message = Clone(original, parent);
  PanelMessage = message->Ensure<ComponentHolder>();
  const Ref<CanvasGroup> group = message->Ensure<CanvasGroup>();
  // Keeps the message invisible until its text, width and place are set after the wait below.
  group->SetAlpha(0);
  SetPanelMessageStartPosition(message);
  message->SetLocalScale({0, 0, 0});
  co_await EndOfFrame();
  if (!message) co_return;   // a newer one came in the same frame

  if (const Ref<Text> label = message->TryGetBelow<Text>(Node::Hidden::Included)) {
    label->SetText(text);
    // The width follows the text within limits: a preferred width of 500 gives 610, while 100
    // gives 210 and is raised to 300.
    message->SetSize({std::clamp(label->PreferredSize().x + 110, 300.0f, 860.0f), message->Size().y});
    AudioSystem::playEffect("Short_Whoosh", 0.5f);
  } else {
    Log::Error("Text message not found");
  }

  const Vec2 start = message->AnchoredPosition();
  // Start and end are lowered by the same amount, so the rise keeps its length, 68 units with the
  // default positions.
  const Vec2 lowered = {0, Excess(*message, GetMessageEndPosition().y - start.y)};
  message->SetAnchoredPosition(start - lowered);
  group->SetAlpha(1);
  tween::Scale(message, 1.0f, 0.2f).Ease(Ease::OutBack);
  // The fade begins after the 1.8 s rise is over and ends at 2.7 s, when the clone is destroyed.
  tween::Fade(group, 0, 0.5f).Delay(2.2f).OnComplete([message] { Destroy(message); });
  tween::MoveAnchored(message, GetMessageEndPosition() - lowered, 1.8f).Ease(Ease::OutQuad);
}

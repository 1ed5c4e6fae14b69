/*
 * Puts the play screen over the board and passes messages between the two. InitUI clones the
 * counter, announcement, warning and tutorial from the paths in its map; UpdateUI then sends
 * warning switches to the overlay and other values to the counter and announcement. The tutorial
 * decides when the announcement plays: shortly after the start for a player who has seen it,
 * otherwise once it has been dismissed. Taps and the pause button go to the board through
 * TapOnMoveBoard::Instance.
 */
#include "game/minigames/matching_race/tap_on_move_board_canvas_play.h"

#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/matching_race/tap_on_move_board.h"

namespace MiniGames::M01MR {

DESCRIBE(TapOnMoveBoardCanvasPlay, FIELDS(_safeAreaPanel, _buttonPause) OPERATIONS(PointerDown, PointerUp) NEEDS(Canvas, CanvasGroup))
DESCRIBE(TapToMoveBoardMiniGameUIComponent, FIELDS(_textMission))
DESCRIBE(TapOnMoveBoardMissionDisplay, FIELDS(canvasGroup, transformPanel, overlay, _textMission))
DESCRIBE(TapOnMoveBoardTutorial, FIELDS(_canvasGroupTutorial) OPERATIONS(StopAnimation))
DESCRIBE(TapOnMoveBoardWarningOverlay, FIELDS(_warningOverlay))

// ---------------------------------------------------------------- the play screen

void TapOnMoveBoardCanvasPlay::OnCreate() {
  _canvas = Get<Canvas>();
  _canvasGroup = Get<CanvasGroup>();
}
void TapOnMoveBoardCanvasPlay::OnEnable() { _buttonPause->onClick.Add(this, &TapOnMoveBoardCanvasPlay::OnPauseClicked); }
// Takes off the same pair of object and method that OnEnable added, so enabling the screen again
// does not leave two listeners.
void TapOnMoveBoardCanvasPlay::OnDisable() { _buttonPause->onClick.Remove({this, &TapOnMoveBoardCanvasPlay::OnPauseClicked}); }

Ref<IMiniGameUIComponent> TapOnMoveBoardCanvasPlay::Place(const ValueMap& map, const std::string& key, const Ref<Node>& parent, int order) {
  // A part without a path in the map stays null, which is why the users of these parts test them
  // first.
  if (!map.Has(key)) return nullptr;
  const Ref<Node> part = Clone(Assets::Load<Node>(map.Get(key).Text()), parent);
  part->SetSiblingIndex(order);
  return part->Get<IMiniGameUIComponent>();
}

void TapOnMoveBoardCanvasPlay::InitUI(const ValueMap& map) {
  if (!map) return;
  _gameIndex = map.Get("game_index").Get<int>(_gameIndex);
  _miniGameTop = Place(map, "top_ui_path", _safeAreaPanel, 2);
  _miniGameMissionUIComponent = Place(map, "mission_ui_path", _safeAreaPanel, INT_MAX);
  _miniGameWarningOverlay = Place(map, "warning_overlay_path", _safeAreaPanel, 0);
  _miniGameTutorial = Place(map, "tutorial_panel_path", GetNode(), INT_MAX);
  if (_miniGameTutorial) {
    // The tutorial starts the announcement itself, so it must receive it before PlayAnimation is
    // called at the end.
    map.Set("mini_game_mission_ui", _miniGameMissionUIComponent);
    _miniGameTutorial->UpdateUI(map);
  }
  _tapOnMoveBoard = map.Get("mini_game").Get<Ref<TapOnMoveBoard>>();
  if (map.Has("dead_zone_position"))
    tween::Call(0.2f, [self = Ref<TapOnMoveBoardCanvasPlay>(this), line = map.Get("dead_zone_position").Get<Vec3>()] {
      if (!self || !self->_miniGameWarningOverlay) return;
      // The line is a point in the world, while the overlay needs a height on the canvas. The
      // result goes on as "warning_overlay_y_position".
      const float y = MiniGameUtilities::WorldToCanvasPosition(self->GetNode(), self->_tapOnMoveBoard->Camera(), line).y;
      self->_miniGameWarningOverlay->UpdateUI({{"warning_overlay_y_position", y}});
    });
  if (_miniGameTutorial) _miniGameTutorial->PlayAnimation();
}

void TapOnMoveBoardCanvasPlay::UpdateUI(const ValueMap& map) {
  if (!map) return;
  // A map with this key concerns the overlay alone; anything else in it is ignored.
  if (map.Has("animation_warning_play")) {
    if (!_miniGameWarningOverlay) return;
    if (map.Get("animation_warning_play").Get<bool>())
      _miniGameWarningOverlay->PlayAnimation();
    else
      _miniGameWarningOverlay->StopAnimation();
    return;
  }
  for (const auto& part : {_miniGameTop, _miniGameMissionUIComponent})   // the announcement is soon gone
    if (part) part->UpdateUI(map);
}

void TapOnMoveBoardCanvasPlay::OnPauseClicked() {
  if (const auto game = *TapOnMoveBoard::Instance) game->PauseGame();
}
void TapOnMoveBoardCanvasPlay::PointerDown() {
  // While there is no Instance the tap is dropped.
  if (const auto game = *TapOnMoveBoard::Instance) game->PointerDown();
}
void TapOnMoveBoardCanvasPlay::PointerUp() {
  if (const auto game = *TapOnMoveBoard::Instance) game->PointerUp();
}

// ---------------------------------------------------------------- the counter

void TapToMoveBoardMiniGameUIComponent::OnEnable() {
  const Ref<Node>& node = GetNode();
  // The resting place is read only the first time, because a later enabling could find the node
  // still on its way. With a resting y of -80 it starts at 920 and slides down to -80.
  if (!yAnChoredPosition) yAnChoredPosition = node->AnchoredPosition().y;
  node->SetAnchoredPosition({0, *yAnChoredPosition + 1000});
  tween::MoveAnchoredAlong(node, tween::Axis::Y, *yAnChoredPosition, 0.7f).Delay(0.7f).Ease(Ease::OutQuad);
}

void TapToMoveBoardMiniGameUIComponent::UpdateUI(const ValueMap& map) {
  // Both numbers are needed for a text such as "3/12"; a map with only one leaves the old text.
  if (map.Has("currentObjectCollected") && map.Has("targetObjectCount"))
    _textMission->SetText(Format("{0}/{1}", map.Get("currentObjectCollected").Get<int>(), map.Get("targetObjectCount").Get<int>()));
}

// ---------------------------------------------------------------- the announcement

void TapOnMoveBoardMissionDisplay::OnCreate() {
  // Hidden by scale and alpha, not switched off; PlayAnimation sets both again.
  GetNode()->SetLocalScale({0, 0, 0});
  canvasGroup->SetAlpha(0);
}
// Leaves no tween running on a node that is gone.
void TapOnMoveBoardMissionDisplay::OnDestroy() { tween::OfAll(GetNode()).Kill(); }

void TapOnMoveBoardMissionDisplay::UpdateUI(const ValueMap& map) {
  if (map.Has("targetObjectCount")) _textMission->SetText(Format("Collect {0} objects\nto win the game", map.Get("targetObjectCount").Get<int>()));
}

void TapOnMoveBoardMissionDisplay::PlayAnimation() {
  const Ref<Node>& node = GetNode();
  node->SetLocalScale(Vec3::All(0.9f));
  overlay->SetAlpha(0.98f);
  canvasGroup->SetAlpha(1);
  MiniGameAudioManager::PlaySound("Correct");
  // Grows for 0.2 seconds, holds for 1.5, then shrinks and fades together for 0.1. After these 1.8
  // seconds the node destroys itself, so the announcement can play only once.
  Sequence()
      .Append(tween::Scale(node, 1, 0.2f))
      .Pause(1.5f)
      .Append(tween::Scale(node, 0.9f, 0.1f))
      .Join(tween::Fade(canvasGroup, 0, 0.1f))
      .Call([node] { Destroy(node); })
      .Play();
}

// ---------------------------------------------------------------- the tutorial

void TapOnMoveBoardTutorial::OnCreate() {
  _canvasGroupTutorial->SetAlpha(0);
  _canvasGroupTutorial->SetActive(false);
}

void TapOnMoveBoardTutorial::UpdateUI(const ValueMap& map) {
  if (map.Has("delay_show_tutorial")) _delayTimeShowTutorial = map.Get("delay_show_tutorial").Get<float>();
  if (map.Has("mini_game_mission_ui")) _miniGameMissionUIComponent = map.Get("mini_game_mission_ui").Get<Ref<IMiniGameUIComponent>>();
}

void TapOnMoveBoardTutorial::PlayAnimation() {
  // A delay of zero or less begins at once, without a timer.
  if (_delayTimeShowTutorial <= 0) return Begin();
  tween::Call(_delayTimeShowTutorial, [self = Ref<TapOnMoveBoardTutorial>(this)] {
    if (self) self->Begin();
  });
}

void TapOnMoveBoardTutorial::Begin() {
  if (MiniGameUtilities::DidPlayedTutorial()) {
    // The announcement is captured by itself, so this timer does not depend on the tutorial still
    // being there.
    tween::Call(0.5f, [mission = _miniGameMissionUIComponent] {
      if (mission) mission->PlayAnimation();
    });
    return;
  }
  MiniGameAudioManager::PlaySound("Correct");
  _canvasGroupTutorial->SetActive(true);
  tween::Fade(_canvasGroupTutorial, 1, 0.3f).Ease(Ease::InOutQuad);
}

void TapOnMoveBoardTutorial::StopAnimation() {
  MiniGameUtilities::SetPlayedTutorial();
  // Does nothing more if the panel is hidden or still fading. A second tap during the fade out
  // would otherwise start the announcement twice.
  if (!_canvasGroupTutorial->IsActive() || tween::Of(_canvasGroupTutorial).Any()) return;
  _canvasGroupTutorial->SetAlpha(1);
  tween::Fade(_canvasGroupTutorial, 0, 0.3f).Ease(Ease::InOutQuad).OnComplete([panel = _canvasGroupTutorial, mission = _miniGameMissionUIComponent] {
    // The announcement waits until the panel has faded out, so the two do not overlap.
    panel->SetActive(false);
    if (mission) mission->PlayAnimation();
  });
}

// ---------------------------------------------------------------- the warning

void TapOnMoveBoardWarningOverlay::OnCreate() { _warningOverlay->SetAlpha(0); }

void TapOnMoveBoardWarningOverlay::UpdateUI(const ValueMap& map) {
  const Ref<Node>& image = _warningOverlay->GetNode();
  if (map.Has("warning_overlay_y_position")) {
    const Ref<Node> canvas = image->Ancestor(2);   // from its upper edge, where the image hangs, down to the line
    // Brings the image's position into the canvas's space, so that both heights can be subtracted:
    // a top of 600 and a line at -400 give a height of 1000.
    const float top = canvas->ToLocal(image->Position()).y;
    image->SetSizeDelta({image->Anchors().sizeDelta.x, top - map.Get("warning_overlay_y_position").Get<float>()});
  }
  // A new size must not hide a warning that is already pulsing.
  if (!_isPlayingAnimation) image->SetActive(false);
}

void TapOnMoveBoardWarningOverlay::PlayAnimation() {
  // Repeated calls return here, or each would throw the pulse back to alpha 0.
  if (std::exchange(_isPlayingAnimation, true)) return;
  // Left alive, that fade would switch the image off in the middle of the new pulse.
  tween::Of(_warningOverlay).Kill();   // it may still be fading out
  _warningOverlay->SetActive(true);
  _warningOverlay->SetAlpha(0);
  // Loops without end, so StopAnimation has to kill it.
  tween::Fade(_warningOverlay, 1, 0.5f).Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo);
}

void TapOnMoveBoardWarningOverlay::StopAnimation() {
  // Without a running warning there is nothing to fade, so it can be called at any time.
  if (!std::exchange(_isPlayingAnimation, false)) return;
  tween::Of(_warningOverlay).Kill();
  tween::Fade(_warningOverlay, 0, 0.5f).OnComplete([image = _warningOverlay] { image->SetActive(false); });
}

}   // namespace MiniGames::M01MR

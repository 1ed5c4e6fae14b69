/*
 * Books what a solved stage wins, then plays it out and moves the board on. OnMatched pays, counts
 * the level up and saves before it starts the animations, so closing midway loses no stage reward.
 * The elixirs go to the cauldron, the reward flies from its mouth to the preview, and NextStage
 * clears the rows and either draws a stage or starts the finale. Closing stops the chain through
 * isUIActive, while _OnRewardAnimationProgress stays set as a mark that the show is unfinished.
 */
#include "engine/render/particles.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/tweens.h"
#include "game/analytics/events/game_event_log.h"
#include "game/core/helpers/extension_methods.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/popups/magic_cauldron_reward_ui_one.h"
#include "game/events/magic_cauldron/puzzle/cauldron_anim_ctrl.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"

// A solved stage pours into the cauldron, which throws out its reward; then the next stage rises.

namespace KVTGameEvent::MagicCauldron {

// Logs and books the rewards without showing them; Fly is a separate call. A conversion that
// yields nothing ends it before the log.
void PopupEventMagicCauldron::Earn(const List<DynamicReward::RewardData>& rewards, const char* item) const {
  const auto given = ExtensionMethods::ConvertGESToQbReward(rewards);
  if (!given) return;
  for (const auto& reward : given)
    GameEventLog::TrackResourceEarn("reward", item, reward.Quantity, reward.RewardType ? reward.RewardType->AbbreviationName : "",
                                    GameData::GetCurrentLevel() + 1, "");
  GameData::IncreaseRewards(given, 1);
}

void PopupEventMagicCauldron::Fly(const List<DynamicReward::RewardData>& rewards, Vec3 from) {
  if (const auto shown = ExtensionMethods::ConvertGESToQbReward(rewards))
    GameData::PlayAnimationIncreaseReward(shown, from, Vec3::All(0.75f), false, 1, false, false, FloatingRewardLayout::Parallel);
}

// ---------------------------------------------------------------- a solved stage

void PopupEventMagicCauldron::OnMatched() {
  _OnRewardAnimationProgress = true;
  // Tested before the level goes up: with 10 stages, level 8 gives 9 < 10 and can be closed, level
  // 9 gives 10 < 10 and cannot until the grand reward is claimed.
  canCloseUI = _data->CurrentLevel + 1 < _gameEvent->ConfigAsset()->Stages();   // the last one has a finale
  // Keeps the solved stage's index, because CurrentLevel moves on below and OnRewardFxFinal still
  // needs this stage's rewards.
  const int stage = currentShowingLevel = _data->CurrentLevel;
  Earn(_data->SeasonData.RewardDict.Get(stage), "magic_cauldron");
  GameEventLog::TrackMysticCauldronClaim(stage);
  _data->CurrentLevel++;
  _gameEvent->SaveNow();

  const int total = static_cast<int>(_dictItem.size());
  for (const auto& [kind, elixir] : _dictItem) {   // from the sides to the middle
    const int place = elixir->PositionIndex;
    // With five elixirs, places 0 to 4 get 0, 1, 2, 1.5 and 0.5, so they leave after 0, 0.2, 0.4,
    // 0.3 and 0.1 seconds; the half step makes the sides take turns.
    const float order = place <= total / 2 ? static_cast<float>(place) : static_cast<float>(total - place) - 0.5f;
    After(0.2f * order, [this, elixir = elixir, total] {
      if (elixir) elixir->MatchAnimation(flightLayer, mouth, total, [this] { return isUIActive; }, {this, &PopupEventMagicCauldron::OnRewardFxStart});
    });
  }
}

void PopupEventMagicCauldron::OnRewardFxStart() {
  if (!isUIActive || !_OnRewardAnimationProgress) return;
  cauldronAnimCtrl->Shake();
  smokeFx->Play();
  After(1, [this] { smokeFx->Play(); });
}

void PopupEventMagicCauldron::OnRewardFxFinal() {
  if (!isUIActive || !_OnRewardAnimationProgress) return;
  const auto rewards = _data->SeasonData.RewardDict.Get(currentShowingLevel);
  const bool isChest = rewards.Count() > 1;
  rewardUIOne->InitUIData(rewards, false);
  if (isChest) rewardUIOne->ManualUpdateMultiRewardSprite(IconKey);   // it opens the chest that waits

  const Ref<Node> holder = rewardFxHolder, preview = rewardReviewOne->GetNode();
  const Vec3 start = mouth->ToWorld({0, 60, 0}), above = mouth->ToWorld({0, 210, 0}), middle = centre->Position(), end = preview->Position();
  // Halfway to the preview, raised by 250 of the preview's own units turned into world height, so
  // the arc follows the scale of the layout.
  const Vec3 over = (middle + end) * 0.5f + Vec3{0, preview->ToWorld({0, 250, 0}).y - end.y, 0};
  holder->SetPosition(start);
  holder->SetLocalScale({0, 0, 0});
  holder->SetActive(true);
  // The pauses and the two path moves add up to 3.5 seconds; the scaling runs alongside them.
  rewardTransitionCtrl =
      Sequence()
          .Pause(0.05f)
          .Append(tween::Along(holder, Path::Through({above, middle}), 0.8f).Ease(cauldronAnimCtrl->RewardMovingAnimCurve))
          .Join(tween::Scale(holder, 1.8f, 0.6f))
          .CallAt(0.6f,
                  [this] {
                    starFx->Play();
                    _gameEvent->PlaySound("Booster_appear");
                  })
          .Pause(0.5f)
          .Append(tween::Along(holder, Path::Through({over, end}), 0.8f).Ease(cauldronAnimCtrl->RewardEndingAnimCurve))
          .Join(tween::Scale(holder, isChest ? 0.5f : 1.1f, 0.5f).Ease(Ease::InQuad))
          .Call([this, holder, preview] {
            holder->SetActive(false);
            tween::PunchScale(preview, {0.2f, 0.2f, 0}, 0.3f, 10);
            hitFx->Play();
          })
          .Pause(0.15f)
          .Call([this, rewards, isChest, preview] {
            if (isChest) rewardReviewOne->ManualUpdateMultiRewardSprite(_gameEvent->ConfigAsset()->GetOpenChestByRewardNumber(rewards.Count()));
            Fly(rewards, preview->ToWorld({0, 80, 0}));
          })
          .Pause(1.2f)
          .Call([this] {
            // Cleared before NextStage, as the reward has been shown in full and must not be taken
            // for one cut off by closing.
            _OnRewardAnimationProgress = false;
            NextStage(true);
          })
          .Play()
          .Target(this);
}

// ---------------------------------------------------------------- the next stage

void PopupEventMagicCauldron::NextStage(bool withTransition) {
  if (!isUIActive) return;
  _sliderProgress->UpdateProgress(_data->CurrentLevel, _gameEvent->ConfigAsset()->Stages());
  const bool isEnd = _mainLogic->IsLastLevel();
  if (withTransition && !isEnd) NextStateTransition();
  const float height = _parentTray->Size().y;   // the rows sink behind the shelf
  tween::MoveAnchoredAlong(_parentTray, tween::Axis::Y, -height, withTransition ? 0.8f : 0.3f).Ease(Ease::InQuad).OnComplete([this, isEnd] {
    // The old rows go before the tray returns to zero, or they would jump back into view; it must
    // return before new rows are added, or those would stand too low.
    ClearStage();
    _parentTray->SetAnchoredPosition({0, 0});
    if (isEnd) {
      EndEvent();
      return After(1, [this] { _mainLogic->GiveGrandReward(); });
    }
    _mainLogic->NextStage();
    _gameEvent->Save();
    currentShowingLevel = _data->CurrentLevel;
  });
}

// The rows are cleared after 0.8 seconds and the cauldron is down after 1.2, so UpdateCauldronUI
// runs once the rules have moved to the next stage, and the change happens out of sight.
void PopupEventMagicCauldron::NextStateTransition() {
  cauldronAnimCtrl->ShakeSmall();
  nextStateTransitionCtrl = Sequence()
                                .Pause(0.4f)
                                .Append(tween::MoveAnchored(play, placeOfPlay - Vec2{0, depthOfPit}, 0.8f).Ease(Ease::InQuad))
                                .Call([this] { UpdateCauldronUI(); })
                                .Pause(0.2f)
                                .Append(tween::MoveAnchored(play, placeOfPlay, 0.8f).Ease(Ease::OutBack))
                                .Play()
                                .Target(this);
}

// Returns the cauldron to its resting place, for instance from the pit if a transition was
// stopped, and sets the shelf elixirs straight without their entrance.
void PopupEventMagicCauldron::SetBackCauldronLayer() {
  tween::MoveAnchored(play, placeOfPlay, 1);
  LayOutLand(false);
}

}   // namespace KVTGameEvent::MagicCauldron

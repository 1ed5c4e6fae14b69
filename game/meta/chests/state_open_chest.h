/*
 * Declares the popup state that serves level chests and star chests alike. Its two statics are
 * shared by all instances and describe the chest about to open, so they belong to whoever enters
 * the state.
 */
#pragma once

#include "game/app/game_state.h"
#include "game/player/rewards/reward_data.h"

class Animator;
class Button;
class ButtonRewardedAd;
class Text;
namespace OpenChest {
class RewardCard;
struct RewardConfig;
}   // namespace OpenChest

// A full chest opens. It was claimed before: what is drawn here is given exactly once, by whichever button comes first.
class StateOpenChest : public GameState {
  COMPONENT(StateOpenChest, GameState)

 public:
  inline static Static<bool> IsStarChest{false};
  // Claims are tracked as chest claims just when this is "Home".
  inline static Static<std::string> OpenLocation;

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnClaimClick();
  void OnClaimBonus();
  static void TrackResourceEarn(const DailyReward::RewardData& reward, int level);

 protected:
  void OnCreate() override;

 private:
  void DrawRewards();
  void LayOutCards();
  void OpenLid();
  void ShowButtons();
  // Returns false, with nothing granted, when the chest was already claimed.
  bool BeginClaim(int times);
  void FlyOut();

  Ref<Button> buttonClaim, buttonClaim2, buttonClaim3;
  Ref<ButtonRewardedAd> buttonClaimBonus;
  Ref<Node> ImageChest, ImageChest2, levelChest, starChest, transformReward, cards;
  Ref<CanvasGroup> CanvasGroupButtonClaim;
  Ref<Text> textTitle;
  Ref<Animator> animator;
  Shared<OpenChest::RewardConfig> rewardConfig;

  // What the claim grants, in the amounts drawn.
  List<DailyReward::RewardData> _listRandomReward;
  // Amounts by reward code for cards and flight; a claim multiplies them.
  Map<std::string, int> _rewardData;
  std::vector<Ref<OpenChest::RewardCard>> rewardCards;
  bool isClaimed = false;
};

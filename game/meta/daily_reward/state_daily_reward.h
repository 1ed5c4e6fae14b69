/*
 * Declares the calendar popup as a game state, whose enter and exit steps pair up the show and
 * hide events and the update action.
 */
#pragma once

#include "game/app/game_state.h"

class Button;
class Image;
class Text;

namespace DailyReward {

class PanelButtonClaimDailyReward;

// The popup with the calendar.
class StateDailyReward : public GameState {
  COMPONENT(StateDailyReward, GameState)

 public:
  inline static const std::string KeyUserDataDailyRewardAutoShow = "DailyRewardAutoShow";   // when it last opened
  // Set it to true before opening to skip the fade-in once; OnEnter sets it back to false.
  inline static Static<bool> ShouldShowWithoutAnim{false};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void Hide();
  void OnUpdate_();

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

 private:
  void ShowVip(bool isVip);

  Ref<Button> Panel;
  Ref<Text> TextTitle;
  Ref<Image> ImageTitleBackground;
  Ref<DailyReward::PanelButtonClaimDailyReward> PanelButtonClaimDailyReward;
};

}   // namespace DailyReward

/*
 * Hands the screens, panels, buttons and manager of the pass to each other when the component is
 * created. Several need one another, such as the popup and the purchase button, so they cannot get
 * their partners while being built and receive them through Constructor calls afterwards. The
 * class holds the references and does nothing more once these calls are made.
 */
#include "game/meta/mission_pass/ladder/mission_pass_bonus_bank.h"
#include "game/meta/mission_pass/ladder/mission_pass_popup.h"
#include "game/meta/mission_pass/ladder/mission_pass_progress_view.h"
#include "game/meta/mission_pass/ladder/state_mission_pass.h"
#include "game/meta/mission_pass/mission_pass_button.h"
#include "game/meta/mission_pass/popups/mission_pass_claim_all_reward.h"
#include "game/meta/mission_pass/popups/mission_pass_panels.h"
#include "game/meta/mission_pass/popups/state_claim_all_reward.h"
#include "game/meta/mission_pass/popups/state_not_enough_level.h"

namespace MetaLayer::MissionPass {

// Tells the screens of the pass and its manager of each other.
class MissionPassDependencyInjection : public Component {
  COMPONENT(MissionPassDependencyInjection, Component)

 protected:
  // The references are used here without a check, so those on which Constructor is called must be
  // set before this runs.
  void OnCreate() override {
    // StateMissionPass calls its popup on entering and leaving without checking it, so this has to
    // happen before the screen is first opened.
    StateMissionPass->Constructor(MissionPassPopup);
    StateNotEnoughLevel->Constructor(MissionPassPopupNotEnoughLevel);
    StateClaimAllReward->Constructor(MissionPassClaimAllReward.Get());
    // The manager is passed twice because it fills two separate parameters of the popup.
    MissionPassPopup->Constructor(MissionPassButtonActive, missionPassBonusBank, MissionPassProgressView, MissionPassManager, MissionPassManager,
                                  MissionPassScrollView, MissionPassButton, MissionPassPanelShop);
    MissionPassPanelShop->Constructor(missionPassBonusBank, MissionPassButtonActive, MissionPassManager);
    MissionPassManager->Constructor(missionPassBonusBank, MissionPassPopup, MissionPassPanelShop, MissionPassPanelInfo, MissionPassButton);
    MissionPassButtonActive->Constructor(MissionPassPopup);
  }

 private:
  // The fields bear the names of their types, so the types are written with their namespace to
  // keep the two apart.
  Ref<MissionPass::MissionPassProgressView> MissionPassProgressView;
  Ref<MissionPass::MissionPassScrollView> MissionPassScrollView;
  Ref<MissionPass::MissionPassPopup> MissionPassPopup;
  Ref<MissionPass::MissionPassPanelInfo> MissionPassPanelInfo;
  Ref<MissionPass::MissionPassPanelShop> MissionPassPanelShop;
  Ref<MissionPass::MissionPassButtonActive> MissionPassButtonActive;
  Ref<MissionPass::MissionPassBonusBank> missionPassBonusBank;
  Ref<::MissionPassManager> MissionPassManager;
  Ref<MissionPass::MissionPassPopupNotEnoughLevel> MissionPassPopupNotEnoughLevel;
  Ref<MissionPass::MissionPassButton> MissionPassButton;
  Ref<::StateMissionPass> StateMissionPass;
  Ref<::StateNotEnoughLevel> StateNotEnoughLevel;
  Ref<::StateClaimAllReward> StateClaimAllReward;
  Ref<MissionPass::MissionPassClaimAllReward> MissionPassClaimAllReward;
};
// Names the same fields as the class; whoever adds or renames one there has to do it here as well.
DESCRIBE(MissionPassDependencyInjection,
         FIELDS(MissionPassProgressView, MissionPassScrollView, MissionPassPopup, MissionPassPanelInfo, MissionPassPanelShop, MissionPassButtonActive,
                missionPassBonusBank, MissionPassManager, MissionPassPopupNotEnoughLevel, MissionPassButton, StateMissionPass, StateNotEnoughLevel,
                StateClaimAllReward, MissionPassClaimAllReward))

}   // namespace MetaLayer::MissionPass

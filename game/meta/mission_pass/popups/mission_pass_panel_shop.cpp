/*
 * Runs the shop panel that sells the pass: it shows what a purchase opens at once and later,
 * passes the buying to actions set by the host, and activates the pass afterwards. OnEnter and
 * OnExit frame each visit and hold the listener for store refusals between them. OnBoughtPass can
 * also arrive with the panel closed. It activates the pass through the manager first, then thanks
 * the player, and the callback of that popup closes the shop.
 */
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/ladder/mission_pass_progress_view.h"
#include "game/meta/mission_pass/ladder/reward_item.h"
#include "game/meta/mission_pass/ladder/small_effects.h"
#include "game/meta/mission_pass/popups/mission_pass_panels.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassPanelShop, FIELDS(overlay, panelMain, panel, buttonBuy, atOnce, canvasGroup, textPrice, timer, moreGifts, rewards, needle)
                                   OPERATIONS(OnExit, OnClicked, OnBoughtPass))

using Host = MissionPassActionsRequired;
using VormelLibs::IAPManager;

// The bonus bank and the button may be none, but the main manager is used without a test and has
// to be given.
void MissionPassPanelShop::Constructor(Ref<IBonusBank> delegateBonusBank, Ref<IButton> delegateButtonActive, Ref<IMainManager> missionPassDelegate) {
  bonusBank = delegateBonusBank;
  buttonActive = delegateButtonActive;
  mainManager = missionPassDelegate;
}

// Sets the state from which the opening animation starts: slightly small and fully transparent.
void MissionPassPanelShop::Init() {
  overlay->SetAlpha(0.98f);
  panelMain->SetLocalScale(Vec3::All(0.9f));
  canvasGroup->SetAlpha(0);
  panel->SetActive(false);
}

// ---------------------------------------------------------------- opening and closing

void MissionPassPanelShop::PlaySoundOpen() { MissionPassAudioSystem::PlaySound("open_shop", 1, false); }
void MissionPassPanelShop::StopSoundEffect() { MissionPassAudioSystem::StopSound("open_shop"); }

void MissionPassPanelShop::OnEnter() {
  MissionPassAudioSystem::StopSound("open_popup");
  PlaySoundOpen();
  // A closing animation may still be running, and its end would hide the panel that is being
  // opened.
  tween::Of(panelMain).Kill();
  tween::Of(canvasGroup).Kill();
  Init();
  panel->SetActive(true);
  buttonBuy->SetActive(true);
  InitButtonIAP();
  ShowWhatItGives();
  needle->Play();
  tween::Scale(panelMain, 1, 0.1f);
  tween::Fade(canvasGroup, 1, 0.1f);
  // Removed first, so that opening twice without an exit leaves one listener and a refusal is
  // reported once.
  IAPManager::onPurchaseFail->Remove(this, &MissionPassPanelShop::OnStoreRefused);
  IAPManager::onPurchaseFail->Add(this, &MissionPassPanelShop::OnStoreRefused);
}

void MissionPassPanelShop::OnExit() {
  if (!panel->ActiveSelf()) return;   // a purchase that was claimed later
  IAPManager::onPurchaseFail->Remove(this, &MissionPassPanelShop::OnStoreRefused);
  tween::Of(panelMain).Kill();
  tween::Fade(canvasGroup, 0, 0.1f);
  mainManager->OnExitShop();
  tween::Scale(panelMain, 0.9f, 0.1f).OnComplete([this] { panel->SetActive(false); });
  StopSoundEffect();
}

void MissionPassPanelShop::UpdateTimer(const std::string& text) {
  if (timer) timer->UpdateTimer(text);
}

// Needs a manager whose ladder is built. Paid gifts of completed check points are summed as
// available at once; for the others the check points are counted, not the rewards in them.
void MissionPassPanelShop::ShowWhatItGives() {
  List<RewardData> now;
  int later = 0;
  const auto checkPoints = Manager()->MissionPassCheckPointManager()->GetCheckPoints();
  for (const auto& checkPoint : checkPoints) {
    if (!checkPoint->GetRewardVip()) continue;
    checkPoint->IsComplete() ? now.AddAll(checkPoint->GetRewardVip()->GetRewards()) : void(later++);
  }
  now = SumRewards(now);
  atOnce->SetActive(!now.Empty());
  // With 6 cells and 8 kinds, rest is 3: five cells show a kind and the last a chest for the other
  // three. With 6 kinds rest is 1 and the last cell shows its own kind. With 4 kinds two cells are
  // hidden.
  const int cells = static_cast<int>(rewards.size()), rest = now.Count() - cells + 1;
  for (int i = 0; i < cells; i++) {
    const auto& cell = rewards[static_cast<size_t>(i)];
    cell->GetNode()->SetActive(i < now.Count());
    if (i == cells - 1 && rest > 1)
      cell->SetUI(Assets::Load<Sprite>("icons/blue chest"), rest, "", "");   // a chest with so many more kinds
    else if (i < now.Count())
      cell->InitUI(now[i]);
  }
  moreGifts->SetText(Format(now.Empty() ? "{0} gifts on the way" : "{0} more on the way", later));
}

// ---------------------------------------------------------------- buying

void MissionPassPanelShop::InitButtonIAP() {
  Host::Need(Host::OnInitIAPButton, "You must set action OnInitIAPButton to init button IAP", buttonBuy, textPrice);
}
void MissionPassPanelShop::OnClicked() {
  Host::Need(Host::OnClickedOnButtonIAP, "You must set action OnClickedOnButtonIAP before click on button IAP");
}
void MissionPassPanelShop::OnPurchaseFail() {
  Host::Need(Host::OnPurchaseFailed, "You must set action OnPurchaseFailed to process logic purchase fail");
}
// Fits the store's event, which passes a text; the text isn't used.
void MissionPassPanelShop::OnStoreRefused(std::string) { OnPurchaseFail(); }

// If the record is of a season that no longer runs, CheckAvailable moves on first, so the purchase
// doesn't go to the old one. Both this check and ActivatePass throw before the button is hidden or
// the player is thanked.
void MissionPassPanelShop::OnBoughtPass() {
  if (UserProgress() && !Manager()->IsInSavedSeason())
    Manager()->CheckAvailable();   // it counts for the season that runs now
  else if (IsActivePass())
    throw std::logic_error("The pass of this season is active already");   // paid twice: it stays claimable for the next
  Manager()->ActivatePass();
  buttonBuy->SetActive(false);   // the shop leaves a moment after the thanks: nobody should buy it again meanwhile
  VormelLibs::RestorePanel::InstantHide();
  if (buttonActive) buttonActive->UpdateUI();
  if (bonusBank) bonusBank->UpdateUI(IsCompleteAllCheckPoint());
  Host::Need(Host::OnPurchaseSuccess, "You must set action OnPurchaseSuccess if you want to call this action");
  StateManager::I()->LoadPopup("StateShopNotifyPurchase",
                               RewardAnimationParameter{.Purchased = true, .Callback = [self = Ref<MissionPassPanelShop>(this)] {
                                                          // The panel may be gone by the time the popup calls
                                                          // back.
                                                          if (!self) return;
                                                          self->Later(0.5f, [self] { self->OnExit(); });
                                                          // Comes after the exit at 0.5 seconds and its short
                                                          // fade, so the main popup is in view when its check
                                                          // points are updated.
                                                          self->Later(1.3f, [self] { self->mainManager->OnBoughtIAP(); });
                                                        }});
}

}   // namespace MetaLayer::MissionPass

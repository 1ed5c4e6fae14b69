/*
 * Hands out the stars of a won level, either as they are or multiplied for a video by what a
 * swinging needle points to. Tapping for the video stops the needle and fixes the multiple; a
 * watched video grants the stars at once, and a routine then throws and counts them for show. If a
 * multiple could fill the star chest where the plain stars could not, the chest is shown filling
 * up as well. Both ways of claiming take isDecided, so the stars are given once per opening, and
 * both end in ExitPopup, which lets the board controller decide what follows.
 */
#include "game/flow/level_end/state_star_multiple.h"

#include "engine/time/time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/ads/button_rewarded_ad.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/flow/remove_ads_offer.h"
#include "game/flow/state_game.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/player/player_data_manager.h"
#include "game/store/restore_panel.h"
#include "services/crashlytics/crashlytics.h"

DESCRIBE(StateStarMultiple,
         FIELDS(TextMultiple, TextStarQuanlity, txtChestProgress, _gButtonMultiple, buttonRewardedAd, Indicator, starChest, chestLock, chestUnLock,
                StarTemplate, StarTargetl, imgChestProgress, _imageProgressBar, _spritesProgressBar, factors, PanelNoAds)
             OPERATIONS(OnClaimClicked, OnMultipleClaimClicked, OnClicked, OnBoughtRemoveAdSpecial, OnPurchaseFail, OnClickRemove))

namespace {

// How far the needle swings, and up to where it points to x5, x4 and x3.
struct Scale {
  float end;
  std::array<float, 3> levels;
};
// Indexed by progressBarOption. Past the third border the needle points to x2: from 235.7 to 267
// on the first scale, from 183.9 to 245.5 on the second.
constexpr Scale kScales[] = {{267, {60.5f, 156.4f, 235.7f}}, {245.5f, {30.7f, 92.9f, 183.9f}}};

// Without a running game there are no stars, and the popup shows 0.
int Stars() {
  const Ref<StateGame>& game = StateManager::I()->StateGame;
  return game ? game->StarCount : 0;
}
void Report(const std::string& message) { Service<Crashlytics>().Log(message); }

}   // namespace

// ---------------------------------------------------------------- opening

void StateStarMultiple::OnEnter(bool isAnim) {
  isDecided = false;
  // Whatever the remote value is, it becomes 0 or 1, which keeps it a valid index into kScales. It
  // has to be set before SwingNeedle, which reads the scale.
  progressBarOption = FirebaseRemoteConfigMgr::progressBarOption == 0 ? 0 : 1;
  PanelNoAds->UpdateUI();
  SwingNeedle();
  AudioSystem::playEffect("Sound -008");
  TextStarQuanlity->SetText(Stars());
  _imageProgressBar->SetSprite(_spritesProgressBar.at(static_cast<size_t>(progressBarOption)));
  for (size_t i = 0; i < factors.size(); i++) factors[i]->SetActive(static_cast<int>(i) == progressBarOption);
  CheckShowMultiChest();
  tween::Call(DurationIn(), [self = Ref<StateStarMultiple>(this)] {
    if (self && self->StateStatus == ::StateStatus::DidEnter) self->buttonRewardedAd->StartCheck();
  });
  GameState::OnEnter(isAnim);
}

void StateStarMultiple::SwingNeedle() {
  const float end = kScales[progressBarOption].end;
  // The swing loops without end, so one left from an earlier opening would go on pulling at the
  // same needle.
  needle.Kill();
  // Starts at the left end, from where the tween runs to the right end in one second and back
  // again, on and on.
  Indicator->SetAnchoredPosition({-end, Indicator->AnchoredPosition().y});
  needle = tween::MoveAnchoredAlong(Indicator, tween::Axis::X, end, 1).Ease(Ease::InOutSine).Loops(-1, LoopKind::Yoyo).OnStep([this] {
    const int under = MultipleIndex();
    // The label is written when the multiple changes, not at each step of the needle.
    if (std::exchange(multipleIndex, under) != under) TextMultiple->SetText(Format("CLAIM x{0}", under));
  });
}

int StateStarMultiple::MultipleIndex() const {
  if (Indicator) return GetMultipleIndex(Indicator->AnchoredPosition().x);
  Report("IndicatorNull");
  return 2;
}

int StateStarMultiple::GetMultipleIndex(float x) const {   // a border belongs to the better half on the left, not on the right
  int times = 5;
  // Each border passed costs one. On the first scale -100 is beyond 60.5 but within 156.4, so it
  // gives x4; 250 passes all three and gives x2. At exactly 60.5 the left side still gives x5, the
  // right side x4.
  for (const float border : kScales[progressBarOption].levels) {
    if (x < 0 ? -x <= border : x < border) break;
    times--;
  }
  return times;
}

// ---------------------------------------------------------------- the star chest, if only a multiplier fills it

int StateStarMultiple::GetDataLevelChest() {
  return ChestUtilities::GetStarChestProgress() + PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataStarChest);
}

void StateStarMultiple::CheckShowMultiChest() {
  const int stars = Stars(), have = GetDataLevelChest(), need = Constant::STAR_CHEST_REWARD_TIME;
  // Shown if x5 would fill the chest but the plain stars would not. If the chest needs 1000 and
  // holds 900, 30 stars qualify (1050 against 930), 10 don't (950 at best), and 100 don't either,
  // as they fill it unmultiplied.
  const bool isShown = FirebaseRemoteConfigMgr::ShowChestMulti && have < need && have + 5 * stars >= need && have + stars < need;
  starChest->SetActive(isShown);
  if (!isShown) return;
  // An earlier opening may have left the chest unlocked.
  chestLock->SetActive(true);
  chestUnLock->SetActive(false);
  ShowChest(have);
}

void StateStarMultiple::ShowChest(int progress) {
  const int need = Constant::STAR_CHEST_REWARD_TIME;
  txtChestProgress->SetText(ToText(progress) + "/" + ToText(need));
  // Both are cast first, as a division of whole numbers would give 0 until the chest is full.
  imgChestProgress->SetFillAmount(static_cast<float>(progress) / static_cast<float>(need));
}

void StateStarMultiple::AddChestProgress(int bonus, bool isEnd) {
  // Counts on from what the chest held before the claim and stops at full: 900 and a bonus of 150
  // give 1000 of 1000, not 1050.
  const int need = Constant::STAR_CHEST_REWARD_TIME, progress = std::min(need, oldStarChest + bonus);
  ShowChest(progress);
  // The lock opens on the final call alone, even if the bar is full earlier in the count.
  if (!isEnd || progress < need) return;
  chestLock->SetActive(false);
  chestUnLock->SetActive(true);
}

// ---------------------------------------------------------------- claiming

void StateStarMultiple::OnClaimClicked() {
  if (std::exchange(isDecided, true)) return;
  ChestUtilities::IncreaseStar(Stars(), false);
  ExitPopup();
  GameEventLog::TrackClaimStar();
}

void StateStarMultiple::OnMultipleClaimClicked() {
  if (isDecided || !AdsManager::I()->IsRewardAvailable()) return;   // without a video nobody would let the needle go on
  // Stopped before it is read, so the multiple paid out is the one the needle rests on during the
  // video. It travels in the callback as a copy.
  needle.Pause();
  const int times = MultipleIndex();
  AdsManager::I()->ShowRewardVideo(
      [self = Ref<StateStarMultiple>(this), times](bool isRewarded) {
        if (!self) return;
        // Without a reward nothing is decided: the needle swings on and the player can still
        // choose either way.
        isRewarded ? self->Multiply(times) : self->needle.Resume();
      },
      "StarMultiple");
  // If no video came up, the needle must not stay stopped.
  if (!AdsManager::I()->IsRewardShowing()) needle.Resume();
}

void StateStarMultiple::Multiply(int times) {
  if (std::exchange(isDecided, true)) return;
  buttonRewardedAd->StopCheck();   // the next video must not make it green again while the stars are counted
  Report("RV_STAR_MULTI");
  StateManager::I()->EnableShield();
  // Read before the stars are added, since AddChestProgress counts up from the old amount.
  oldStarChest = GetDataLevelChest();
  // The stars are granted before the show starts, so what happens to the animation no longer
  // affects them.
  ChestUtilities::IncreaseStar(Stars() * times, false);
  GameEventLog::TrackClaimMultiStar(progressBarOption == 0);
  GameEventLog::TrackClaimStarVideo(times);
  // If the routine can't be started, the popup closes without the counting; the stars have already
  // been given.
  if (Guard(this, "counting the stars up", [&] { StartRoutine(AfterMultiple(times)); })) return;
  Report("RV_STAR_MULTI_ER");
  ExitPopup();
}

Routine StateStarMultiple::AfterMultiple(int times) {
  co_await Seconds(0.01);
  ThrowStars();
  // The first thrown star lands 0.8 seconds after the throw, the last at 0.98, so the count begins
  // just before they arrive and runs while they do.
  co_await Seconds(0.7);
  AudioSystem::playEffect("Sound -009");
  co_await CountUp(Stars(), Stars() * times);
  co_await Seconds(0.6);
  ExitPopup();
}

Routine StateStarMultiple::CountUp(int stars, int total) {
  const bool hasChest = starChest->IsActive();
  const int chestTotal = std::min(1000, total);
  // Takes one second in unscaled time, so slowed or stopped game time doesn't hold it up. For 20
  // stars at x3 the text shows 40 halfway.
  for (float time = 0; time < 1; time += Time::UnscaledDelta()) {
    TextStarQuanlity->SetText(stars + static_cast<int>(time * static_cast<float>(total - stars)));
    if (hasChest) AddChestProgress(static_cast<int>(time * static_cast<float>(chestTotal)), false);
    co_await NextFrame();
  }
  // The loop ends before time 1 is ever shown, so the exact totals are set here; this call also
  // opens the lock.
  if (hasChest) AddChestProgress(chestTotal, true);
  TextStarQuanlity->SetText(total);
}

void StateStarMultiple::ThrowStars() {
  const auto scatter = [] { return static_cast<float>(LooksRandom().Range(-150, 150)); };
  _stars.clear();
  for (int i = 0; i < 10; i++) {
    const Ref<Node> star = Clone(StarTemplate, GetNode());
    star->SetActive(true);
    star->SetLocalScale({1, 1, 1});
    star->SetSizeDelta({90, 90});
    star->SetAnchoredPosition({0, -200});
    _stars.push_back(star);
    tween::MoveAnchored(star, star->AnchoredPosition() + Vec2{scatter(), scatter()}, 0.3f);
    tween::Move(star, StarTargetl->Position(), 0.5f)
        .Delay(0.3f + 0.02f * static_cast<float>(i))
        .Ease(Ease::InBack)
        .OnComplete([star, target = StarTargetl] {
          // Once landed, a star takes on the target's size and is then destroyed.
          tween::Size(star, target->Size(), 0.2f).OnComplete([star] { Destroy(star); });
          VibrateManager::I()->Haptic(HapticKind::LightImpact);
        });
  }
}

// ---------------------------------------------------------------- leaving

void StateStarMultiple::ExitPopup() {
  Close();
  GameLogicController::I()->DecideWhereToGo();
}

void StateStarMultiple::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  buttonRewardedAd->StopCheck();
  // The needle keeps moving until the popup has almost closed. If it was opened again meanwhile,
  // the new swing must not be killed.
  tween::Call(0.98f * DurationOut(), [self = Ref<StateStarMultiple>(this)] {
    if (!self || self->StateStatus == ::StateStatus::DidEnter) return;
    self->needle.Kill();
    for (const Ref<Node>& star : self->_stars) tween::OfAll(star).Kill();
  });
}

// ---------------------------------------------------------------- the offer to remove ads

void StateStarMultiple::OnClicked() { VormelLibs::RestorePanel::ShowLoading(); }
void StateStarMultiple::OnBoughtRemoveAdSpecial() { PanelNoAds->OnBought("MultiStar"); }
void StateStarMultiple::OnPurchaseFail() { VormelLibs::RestorePanel::Hide("PURCHASE FAILED"); }

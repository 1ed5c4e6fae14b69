/*
 * Decides from the season's configuration, the clock and the player's level whether the offer is
 * off, locked or open, and runs its home button, its popup and the row's moves. Init stores what
 * the game hands over, picks and checks a configuration, and lets CheckConditionToShow set the
 * state; opening the popup first asks for a new Init. The end of a purchase comes in through
 * BoughtSuccessAction, which moves a visible, still row at once and otherwise adds to a stored
 * count that ProcessPendingUnlocks works off slide by slide.
 */
#include "game/offers/endless_offer/endless_offer_manager.h"

#include "engine/time/time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/events/schedule/game_event_config.h"
#include "game/offers/endless_offer/date_time_manager.h"
#include "game/offers/endless_offer/endless_offer_data.h"
#include "game/offers/endless_offer/hooks/endless_offer_sound.h"
#include "game/offers/endless_offer/row/chest_info_popup_manager.h"
#include "game/offers/endless_offer/row/pack_slider.h"

DESCRIBE(EndlessOfferManager, FIELDS(syncIO, dynamicReward, sixPackSlider, threePackSlider, sixPackTopBg, threePackTopBg, blockTouchPnl,
                                     blackBackgroundImg, backgroundComponent) OPERATIONS(OnOpenEndlessOffer, OnExitBtnClick))

using EndlessOfferPlugin::DataManager;
using EndlessOfferPlugin::DateTimeManager;

namespace {

constexpr float kFade = 0.3f;
constexpr double PendingUnlockMoveDelay = 0.7;

}   // namespace

void EndlessOfferManager::OnCreate() {
  SetInstance(this);
  for (const auto& group : {blackBackgroundImg, backgroundComponent}) {
    group->SetAlpha(0);
    group->SetActive(false);
  }
  SetBlockTouch(false);
}

// ---------------------------------------------------------------- whether there is an offer

void EndlessOfferManager::Init(int level, List<PackPriceDisplayDto> prices, List<EventValidation> events) {
  ResetNoti();
  FetchData();
  // Events and prices are stored before IsCorrectConfigFormat, which reads both members; set
  // later, the new configuration would be measured against the previous lists.
  _eventValidationList = std::move(events);
  packPriceDisplay = std::move(prices);
  _currentLevel = level;
  _eventConfig = chosen && IsCorrectConfigFormat(*chosen) ? chosen : nullptr;
  if (!_eventConfig) {
    offer = Offer::Off;
    hasEndlessOffer = false;
    return Log::Warning("Endless Offer: Null config, need to check format or Wifi or season time. Event is shut down!");
  }
  packFormat = _eventConfig->uiStyle == 0 ? ::PackFormat::SixSlot : ::PackFormat::ThreeSlot;
  CreateEndlessOfferBtn();
  CheckConditionToShow(true);
  if (const auto info = ChestInfoPopupManager::I()) info->SetSpriteForInfoPnl(syncIO->GetInfoPnlSprite(packFormat));
}

bool EndlessOfferManager::IsCorrectConfigFormat(const EndlessOfferEventConfig& config) const {
  return EndlessConfigCheck::IsCorrectConfigFormat(config, packPriceDisplay, _eventValidationList, *dynamicReward);
}

// Of several that run now the last one counts; without any the one from before, whose season is over then.
void EndlessOfferManager::FetchData() {
  const DateTime now = *GetGameTime ? GetGameTime.Get()() : Time::Now();
  for (const auto& config : KVTGameEvent::GameEventExtensions::FetchEvents<EndlessOfferEventConfig>(syncIO->EventType()))
    if (config->IsValid() && config->IsInEvent(now) && config->IsInSeason(now)) chosen = config;
}

void EndlessOfferManager::ReadDateTime() {
  const DateTime now = *GetGameTime ? GetGameTime.Get()() : DateTime::kMin;
  const int season = _eventConfig->GetSeason(now);
  DateTimeManager::I()->Init(_eventConfig->GetSeasonStartDate(season), _eventConfig->GetSeasonEndDate(season), season, _eventConfig->Key());
}

// Needs _eventConfig. With levelToShow 20, level 19 gives Locked and level 20 gives Open; the
// level doesn't count when the season is over or the event is disabled. With showButton false a
// running offer leaves button and row as they are, while Off clears up whatever the argument.
EndlessOfferManager::Offer EndlessOfferManager::CheckConditionToShow(bool showButton) {
  ReadDateTime();
  const bool isRunning = DateTimeManager::I()->IsInDuration && _eventConfig->enable;
  offer = !isRunning ? Offer::Off : _currentLevel < _eventConfig->levelToShow ? Offer::Locked : Offer::Open;
  hasEndlessOffer = offer == Offer::Open;
  if (offer != Offer::Off) {
    if (showButton) {
      ShowButton(offer);
      SetDataByUiStyleConfig();
    }
    return offer;
  }
  HideButtons();
  syncIO->SetActiveEventBtnRect(false);   // else it keeps a place among home's buttons
  if (!_eventConfig->enable) Log::Info("<color=red>Endless Offer is not enable</color>");
  if (_currentLevel < _eventConfig->levelToShow) Log::Info("<color=red>Endless Offer: Level not reached!</color>");
  if (!_eventConfig->IsInSeason(Time::Now())) Log::Info("<color=red>Endless Offer: Not in Season!</color>");
  if (!DateTimeManager::I()->IsInDuration) Log::Info("<color=red>Endless Offer: Time is not reached, not in duration!</color>");
  if (_isPopupOpen) OnExitBtnClick(false);
  // The stored place goes with the season, so that the next one starts from a fresh cursor. A
  // locked offer returned above and keeps its place.
  DataManager::DeleteSavedData();
  return offer;
}

// ---------------------------------------------------------------- the button at home

void EndlessOfferManager::CreateEndlessOfferBtn() {
  // Init runs again on each re-check, but the buttons are made once. ButtonOfFormat counts on
  // their order here: six slots at 0, three at 1.
  if (!_endlessOfferBtnList.empty()) return;
  for (const auto format : {::PackFormat::SixSlot, ::PackFormat::ThreeSlot}) {
    const Ref<Node> made = syncIO->SpawnEndlessOfferBtn(format);
    made->TryGetBelow<Button>(Node::Hidden::Included)->onClick.Set({this, &EndlessOfferManager::OnOpenEndlessOffer});
    _endlessOfferBtnList.push_back(made);
  }
}

Ref<Node> EndlessOfferManager::ButtonOfFormat() const {
  const size_t at = packFormat == ::PackFormat::SixSlot ? 0 : 1;
  return at < _endlessOfferBtnList.size() ? _endlessOfferBtnList[at] : nullptr;
}

void EndlessOfferManager::HideButtons() {
  for (const auto& button : _endlessOfferBtnList)
    if (button) button->SetActive(false);
}

void EndlessOfferManager::ShowButton(Offer state) {
  // Both go off first, because the look may have changed since the last Init and the other button
  // could still be showing.
  HideButtons();
  const Ref<Node> active = ButtonOfFormat();
  if (active) active->SetActive(true);
  syncIO->SetActiveEventBtnRect(true);
  const auto home = syncIO->EndlessOfferButtonPositionRect()->TryGet<IButtonEndlessOffer>();
  if (!active || !home) return;
  const ValueMap data = {{"activeButton", Value(active)}, {"levelToShow", _eventConfig->levelToShow}};
  state == Offer::Open ? home->OnUnlock(data) : home->OnLock(data);
}

// ---------------------------------------------------------------- opening and closing

// Both rows count the same backgrounds, so that a change of the look doesn't make them jump.
void EndlessOfferManager::SetDataByUiStyleConfig() {
  // The product is a number that both rows' own counts divide: with 4 and 3 backgrounds either row
  // would get 12.
  SliderOf(packFormat)->Init(_eventConfig, sixPackSlider->TotalBgImageAmount() * threePackSlider->TotalBgImageAmount());
}

void EndlessOfferManager::OnOpenEndlessOffer() {
  if (_isPopupOpen || (*IsRealTimeAvailable && !IsRealTimeAvailable.Get()())) return;
  // Must come before the look at offer, which the new Init sets again.
  ReInitAfterEndTime();
  if (offer == Offer::Off) return;   // it ended, or its configuration has changed
  _isPopupOpen = true;
  GetNode()->SetAsLast();
  ScreenCover::Show(this, {this, &EndlessOfferManager::OnBackKey});
  if (DataManager::LoadPendingUnlockCount() > 0) SetBlockTouch(true);   // the front slot is paid already
  OnOpenEndlessOfferPopup->Raise();
  // A closing fade may still run here, since _isPopupOpen turns false before the black background
  // has faded. Left alive, its completion would deactivate the background of the popup that is
  // just opening.
  tween::Of(blackBackgroundImg).Kill();
  tween::Of(backgroundComponent).Kill();
  blackBackgroundImg->SetActive(true);
  tween::Fade(blackBackgroundImg, 1, kFade).OnComplete([this] {
    backgroundComponent->SetActive(true);
    HandleShowEndlessOffer();
    tween::Fade(backgroundComponent, 1, kFade).OnComplete([this] {
      EndlessOfferPlugin::SoundManager::Play(&EndlessOfferPlugin::SoundManager::backgroundMusic);
      // Stored slides wait for the end of the fade so that the player sees them. The handle is
      // tested because a purchase granted during the fade may have started the routine through
      // AddPendingUnlock.
      if (DataManager::LoadPendingUnlockCount() > 0 && !pendingUnlocks) pendingUnlocks = StartRoutine(ProcessPendingUnlocks());
    });
  });
}

void EndlessOfferManager::HideRows() {
  for (const auto& slider : {sixPackSlider, threePackSlider}) {
    slider->FxCloseSlider();
    slider->SetActive(false);
  }
  for (const auto& decoration : {sixPackTopBg, threePackTopBg}) decoration->SetActive(false);
}

void EndlessOfferManager::HandleShowEndlessOffer() {
  HideRows();
  currentSlider = SliderOf(packFormat);
  (packFormat == ::PackFormat::SixSlot ? sixPackTopBg : threePackTopBg)->SetActive(true);
  currentSlider->SetActive(true);
  currentSlider->FxOpenSlider();
}

void EndlessOfferManager::OnExitBtnClick(bool userInteract) {
  pendingUnlocks.Stop();   // the next opening shows the rest
  if (!_isPopupOpen) return SetBlockTouch(false);
  SetBlockTouch(true);
  // Closing during the opening must end its fades, or their completion would still show the row
  // and start the music.
  tween::Of(blackBackgroundImg).Kill();
  tween::Of(backgroundComponent).Kill();
  tween::Fade(backgroundComponent, 0, kFade).OnComplete([this, userInteract] {
    Log::Info("StateHome - OnCloseEndlessOfferPopup");
    _isPopupOpen = false;
    ScreenCover::Hide(this);
    OnCloseEndlessOfferPopup->Raise(userInteract);
    ResetNoti();
    HideRows();
    backgroundComponent->SetActive(false);
    tween::Fade(blackBackgroundImg, 0, kFade).OnComplete([this] {
      blackBackgroundImg->SetActive(false);
      SetBlockTouch(false);
    });
  });
}

// Not while a purchase's thanks lie over it, or while it moves.
void EndlessOfferManager::OnBackKey() {
  if (!StateManager::I()->TopPopup() && !blockTouchPnl->IsActive()) OnExitBtnClick(true);
}

void EndlessOfferManager::ForceOpenCrazyDealPopup(const Action<bool>& callback) {
  // The order matters: CheckConditionToShow needs _eventConfig, which is null after an Init that
  // found no sound configuration. A locked offer counts as there too.
  const bool isThere = _eventConfig && CheckConditionToShow(false) != Offer::Off;
  if (callback) callback(isThere);
  if (isThere) OnOpenEndlessOffer();
}

void EndlessOfferManager::SetBlockTouch(bool on) {
  // A wish to unblock has no effect while the routine of pending slides runs, so the pause between
  // two slides doesn't let the player touch the row.
  if (blockTouchPnl) blockTouchPnl->SetActive(on || pendingUnlocks);
}

// ---------------------------------------------------------------- buying

void EndlessOfferManager::InvokeUserStartBuyAction(const EndlessSlotDto& slot, int packId, bool isBuySlot) {
  EndlessOfferSyncIO::InvokeUserStartBuyAction(slot, packId, isBuySlot);
}

void EndlessOfferManager::BoughtSuccessAction(bool success) {
  if (!success) return SetBlockTouch(false);
  if (currentSlider && currentSlider->IsActive() && !currentSlider->IsSliding())
    currentSlider->OnMoveUISlotAfterOpenItem();
  else
    AddPendingUnlock();
}

// The row can't move now. It does so once it shows and is still.
void EndlessOfferManager::AddPendingUnlock() {
  // Stored before anything moves, so that the slide is still owed after the popup closes or the
  // game ends. With the row hidden the routine isn't started here; OnOpenEndlessOffer does it.
  DataManager::SavePendingUnlockCount(DataManager::LoadPendingUnlockCount() + 1);
  if (currentSlider && currentSlider->IsActive() && !pendingUnlocks) pendingUnlocks = StartRoutine(ProcessPendingUnlocks());
}

Routine EndlessOfferManager::ProcessPendingUnlocks() {
  for (; currentSlider && currentSlider->IsActive(); co_await Seconds(PendingUnlockMoveDelay)) {
    // Continue still goes through the wait in the loop's head, so a sliding row is asked again 0.7
    // seconds later.
    if (currentSlider->IsSliding()) continue;
    // Read anew on each pass, because AddPendingUnlock may have raised it meanwhile. From 2, the
    // first pass stores 1 and slides; the second stores 0, which removes the entry, slides and
    // ends the loop. A count of 0 ends it without a slide.
    const int count = DataManager::LoadPendingUnlockCount();
    DataManager::SavePendingUnlockCount(count - 1);
    if (count > 0) currentSlider->OnMoveUISlotAfterOpenItem();
    if (count < 2) break;
  }
  // Cleared before SetBlockTouch, which would otherwise keep the block for a running routine.
  // While the last slide is still under way the block stays.
  pendingUnlocks = {};
  if (!currentSlider->IsSliding()) SetBlockTouch(false);
}

// ---------------------------------------------------------------- the notice

void EndlessOfferManager::ShowNotiWhenClickOnLockedBtn() {
  const auto notice = syncIO->NotiWhenClickLockedBtn();
  if (!notice) return;
  // A click during the notice starts it over: ResetNoti puts the panel at scale 0, from which it
  // grows to 1.1, settles at 1, rises by 30 and fades, in 1.02 seconds altogether.
  ResetNoti();
  const Ref<Node> panel = notice->GetNode();
  Sequence()
      .Append(tween::Fade(notice, 1, 0.02f))
      .Append(tween::Scale(panel, 1.1f, 0.2f))
      .Append(tween::Scale(panel, 1.0f, 0.1f))
      .Append(tween::MoveLocal(panel, {0, 30, 0}, 0.5f))
      .Append(tween::Fade(notice, 0, 0.2f))
      .Call([this] { ResetNoti(); })
      .Play()
      .Target(notice.TryGet());
}

void EndlessOfferManager::ResetNoti() {
  const auto notice = syncIO->NotiWhenClickLockedBtn();
  if (!notice) return;
  tween::Of(notice).Kill();
  tween::Of(notice->GetNode()).Kill();
  notice->SetAlpha(0);
  notice->GetNode()->SetLocalScale({0, 0, 0});
  notice->GetNode()->SetLocalPosition({});
}

// The pointer leads into _eventValidationList, so it mustn't be kept past the next Init, which
// replaces that list. The first event of that name wins.
const EventValidation* EndlessOfferManager::FindEvent(const std::string& name) const {
  for (const auto& event : _eventValidationList)
    if (event.eventName == name) return &event;
  return nullptr;
}

/*
 * Decides whether the cauldron can be played, opens its popups, keeps the balance of elixirs and
 * leads through the tutorial. OnCreate makes the data and the puzzle's logic and adds the home
 * button to GameEventManager as an event; OnStart listens to its clicks. A won level raises the
 * balance in IncreaseCurrency and leaves its parameters for the animation at home. Nearly all
 * decisions rest on _data, while _popupMain is the board opened last, which may be gone by the
 * time it is used.
 */
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"

#include "engine/device/store.h"
#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/core/time_server/connectivity_time_server_manager.h"
#include "game/events/game_event_extensions.h"
#include "game/events/magic_cauldron/home/ge_button_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/events/rewards/game_event_floating_reward.h"
#include "game/events/state_game_event_system.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/rewards/grant_rule.h"

// What the player has of the season, and the season itself: magic_cauldron_season.cpp.

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronGameEvent, FIELDS(_btnInHome, _config))

namespace {

// kTutorial is a key in Store. Under another name, DidTutorial would answer no for players who
// have done it.
constexpr const char *kTutorial = "MagicCauldronTutorial", *kNotice = "GE_Popup_Magic_Cauldron_Notice", *kBoard = "GE_Popup_Magic_Cauldron";
constexpr int kGiftOfTutorial = 5;
constexpr float kBeforeLastGuide = 1.8f;

// Rewards named "Elixir" are granted here. They go straight to the balance, without the checks of
// level and season that a won level has to pass.
const Registry<GrantRule>::Entry kElixirs("Elixir", {.Add = [](int amount) {
                                            if (const auto cauldron = MagicCauldronGameEvent::Instance()) cauldron->AddCurrencyData(amount);
                                          }});

}   // namespace

// Defined here, where MagicCauldronLogic is a complete type, as its unique_ptr needs in order to
// delete it.
MagicCauldronGameEvent::~MagicCauldronGameEvent() = default;

void MagicCauldronGameEvent::OnCreate() {
  ManualSingletonComponent::OnCreate();
  _data = New<MagicCauldronData>();
  _mainLogic = std::make_unique<MagicCauldronLogic>();
  // Comes after the data and the logic exist, because the button's methods reach into them through
  // Instance().
  if (const auto host = GameEventManager::I()) host->AddEvent(_btnInHome);
}
void MagicCauldronGameEvent::OnStart() { _btnInHome->OnClick.Add(this, &MagicCauldronGameEvent::IconOnClick); }

Ref<GameEvent> MagicCauldronGameEvent::MagicCauldronGE() const { return _btnInHome; }
void MagicCauldronGameEvent::PlaySound(const std::string& name, bool isLoop) const { _btnInHome->AudioSystem()->PlaySound(name, isLoop); }
void MagicCauldronGameEvent::StopSound(const std::string& name) const { _btnInHome->AudioSystem()->StopSound(name); }

// ---------------------------------------------------------------- at home

MagicCauldronUnavailableReason MagicCauldronGameEvent::WhyNot() const {
  // The first reason that fits is the answer, so the order counts: a level that is too low is
  // reported only when there is a connection and an enabled season.
  if (!TimeServer::TimeServerManager::CheckInternetConnection()) return Reason::NoInternetConnection;
  if (!_data->SeasonData.IsEnable) return Reason::NoData;
  if (!MeetRequiredLevel()) return Reason::NotEnoughLevel;
  if (_data->ClaimGrandReward) return Reason::ClaimGrandReward;
  if (_data->OpenLastChance) return Reason::OpenLastChance;
  // After the season what is left may still be spent, once.
  return !_data->HasAllStages() && (HasEvent() || _data->CountCurrency > 0) ? Reason::None_ : Reason::EventEnded;
}

bool MagicCauldronGameEvent::OnCheckAutoShow(int homeCount) {
  if (!_data->SeasonData.IsEnable || !MeetRequiredLevel()) return false;
  const bool isOpen = HasEvent(), hasStages = !_data->HasAllStages();
  // The season is over, but a player who took part still has stages left. On the first visit the
  // board itself opens: IconOnClick skips the notice because the data is initialized.
  if (homeCount == 0 && !isOpen && _data->IsInitialized && !_data->OpenLastChance && hasStages && _data->CountCurrency >= 0) {
    IconOnClick(true);
    return true;
  }
  // On the first visit the timing decides. On later ones the notice is only for players who
  // haven't started: at homeCount 3, one with initialized data gets nothing.
  const bool isDue = homeCount == 0 ? TimeFromEventHelper::MeetConditionToExecuteNextEvent(GameEventConstant::MAGIC_CAULDRON.Id)
                                    : hasStages && !_data->IsInitialized;
  if (!isOpen || !isDue) return false;
  Open(kNotice);
  return true;
}

void MagicCauldronGameEvent::OnEnterHome(int) {
  // The last picture stays once the stages are done: with 6 stages, level 6 takes picture 5.
  _btnInHome->RefreshIcon(_config->GetCauldronIcon(std::min(_data->CurrentLevel, _config->Stages() - 1)));
  if (CanShowEventBtn()) CheckTime();
}

void MagicCauldronGameEvent::CheckTime() {
  // After the season the countdown is replaced by its closing text. The dot is set in both cases,
  // since elixirs may be left over.
  HasEvent() ? _btnInHome->BeginCountDownTime(_data->SeasonData.SeasonEndDate - Time::Now()) : _btnInHome->EndOfEvent();
  _btnInHome->CheckEnableNotification(_data->CountCurrency);
}

// Takes the way through the button, which also looks for a new season and then calls OnEnterHome
// here.
void MagicCauldronGameEvent::RefreshInHomeBtn() { _btnInHome->EnterHome(0); }

// ---------------------------------------------------------------- popups

Ref<GameEventPopup> MagicCauldronGameEvent::Open(const std::string& name) {
  const Ref<GameEvent> event = MagicCauldronGE();
  return GameEventExtensions::Show(event, FolderPathExtensions::GetVariantTemplatePath(*event, name));
}

void MagicCauldronGameEvent::IconOnClick(bool checkFirstSession) {
  // Players who have neither done the tutorial nor started see the notice in place of the board.
  // Passing false goes past it.
  if (checkFirstSession && !DidTutorial() && !_data->IsInitialized) return void(Open(kNotice));
  if (_popupMain && !TimeServer::TimeServerManager::CheckInternetConnection()) return ShowMessage("Internet is not available");
  // Kept so that the balance and the last guide can reach the board later.
  _popupMain = Open(kBoard).As<PopupEventMagicCauldron>();
}

void MagicCauldronGameEvent::ShowInfo() {
  // During the tutorial neither this popup nor the reward opens over the board.
  if (_data->IsInitialized && !IsTutorial) Open("GE_Popup_MagicCauldron_Info");
}
void MagicCauldronGameEvent::ShowReward() {
  if (_data->IsInitialized && !IsTutorial) Open("Popup_Magic_Cauldron_Reward");
}
void MagicCauldronGameEvent::ShowConvertCurrency() {
  if (_data->IsInitialized) Open("GE_Popup_MagicCauldron_Convert");
}
void MagicCauldronGameEvent::ShowPurchasePopup() {
  if (_data->IsInitialized) Open("GE_Popup_MC_Purchase_Elixirs");
}
void MagicCauldronGameEvent::HidePopup(const Ref<GameEventPopup>& popup) { GameEventExtensions::HidePopup(MagicCauldronGE(), popup); }
void MagicCauldronGameEvent::HideAllPopup() { GameEventExtensions::HideAllPopups(MagicCauldronGE()); }

void MagicCauldronGameEvent::OnCloseMagicCauldronPopup() {
  Save();
  RefreshInHomeBtn();
  StateShop::OnUpdateCoin->Raise();
}

void MagicCauldronGameEvent::ShowMessage(const std::string& text) const {
  const Ref<GameState> events = StateManager::I()->StateGameEvent;
  const Ref<GameState> seen = events && events->IsShown() ? events : StateManager::I()->CurrentState();   // at home no event is open
  if (seen) seen->ShowMessage(text);
}

// ---------------------------------------------------------------- elixirs

void MagicCauldronGameEvent::IncreaseCurrency(const Shared<MagicCauldronCurrencyParam>& param) {
  // Cleared before any check, so that a win that brings nothing doesn't leave the previous one to
  // be played at home.
  _currentCurrenyParam = nullptr;
  if (!MeetRequiredLevel() || !HasEvent()) return;
  const auto& rows = _config->ListReceiveCurrency();
  const auto row = std::find_if(rows.begin(), rows.end(), [&](const auto& entry) { return entry.TypeOfLevel() == param->LevelType; });
  if (row == rows.end() || row->CurrencyReceive() == 0) return Log::Error("Type of level sai rồi");
  // A row of 5 with a multiplier of 2 brings 10. This product is what the animation gets, so it
  // divides to show the amount before multiplying.
  const int amount = row->CurrencyReceive() * param->MultiplyCount;
  _data->CountCurrency += amount;
  SaveNow();   // as the win itself
  _currentCurrenyParam = param;
  // With NotificationShow off the elixirs are still added, but 0 is reported and nothing flies at
  // home.
  param->CurrencyReceived = NotificationShow ? amount : 0;
}

void MagicCauldronGameEvent::AddCurrencyData(int amount) {
  // Leaves the parameters of the last win alone, so elixirs added this way don't fly in at home.
  _data->CountCurrency += amount;
  Save();
}

// They are in the balance already.
void MagicCauldronGameEvent::UpdateElixirsCount(int amount) {
  GameEventFloatingReward::Instance()->PlayAnimation(MagicCauldronGE(), {{.RewardName = "Elixir", .Quantity = amount}}, {}, false, 1, true, false);
  RefreshMainCurrencyUI();
}

void MagicCauldronGameEvent::RefreshMainCurrencyUI() {
  // The balance can change while no board is open, and then there is nothing to redraw.
  if (_popupMain) _popupMain->UpdateCurrencyUI();
}

// ---------------------------------------------------------------- the tutorial

bool MagicCauldronGameEvent::DidTutorial() { return Store::GetInt(kTutorial) != 0; }

void MagicCauldronGameEvent::OnSetupTutorialState() {
  if (DidTutorial() || _data->CurrentLevel != 0) return;
  ShowInfo();
  const int wholeRow = _config->Cost() * static_cast<int>(_mainLogic->ListCurrentType().size());
  // The larger of the two is given: a cost of 2 in a row of 4 makes 8, while a cost of 1 makes 4
  // and so gives 5.
  _data->CountCurrency += std::max(kGiftOfTutorial, wholeRow);   // the board can't be left before the first row is judged
  // Set after ShowInfo, which opens nothing while this is true.
  IsTutorial = true;
}

void MagicCauldronGameEvent::OnCompleteTutorialState() {
  if (!IsTutorial || DidTutorial()) return;
  // Noted before the last guide appears, so leaving the board during the delay doesn't bring the
  // tutorial back.
  Store::SetInt(kTutorial, 1);
  // The board may be closed before the delay is over, so it is checked again then.
  tween::Call(kBeforeLastGuide, [board = _popupMain] {
    if (board) board->SetUpLastGuide();
  });
}

}   // namespace KVTGameEvent::MagicCauldron

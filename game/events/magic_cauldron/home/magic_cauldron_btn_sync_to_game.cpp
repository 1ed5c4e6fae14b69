/*
 * Answers home's questions about the cauldron's button and carries out what home asks of it.
 * Whether it shows is up to MagicCauldronGameEvent, while GEButtonMagicCauldron reports through
 * OnLock and OnUnlock which look it takes. Opening by itself needs a new visit, a reason that is
 * due and the event's consent, and the level is noted afterwards. Elixirs of the last win fly in
 * once, after which the win is forgotten.
 */
#include "game/events/magic_cauldron/home/magic_cauldron_btn_sync_to_game.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/core/time_from_event_helper.h"
#include "game/events/magic_cauldron/home/elixir_item_animation.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronBtnSyncToGame, FIELDS(magicCauldronItemAnimation, _buttonCauldron, _geButtonCauldron, lockIcon, textTimer, textTitle))

static constexpr int LEVEL_AUTO_SHOW_DISTANCE = 15;

// ---------------------------------------------------------------- whether it shows

void MagicCauldronBtnSyncToGame::SetActiveButton(bool isActive) {
  _buttonCauldron->SetActive(isActive);
  // Must follow the button's state: the bounce and the countdown are stopped here when it is
  // hidden.
  _geButtonCauldron->OnButtonStateChange(isActive);
}
bool MagicCauldronBtnSyncToGame::IsButtonInteractable() { return _buttonCauldron->Get<GButton>()->Interactable(); }
bool MagicCauldronBtnSyncToGame::IsButtonActive() { return _buttonCauldron && _buttonCauldron->IsActive(); }
bool MagicCauldronBtnSyncToGame::MeetConditionToShow() { return MagicCauldronGameEvent::Instance()->CanShowEventBtn(); }

void MagicCauldronBtnSyncToGame::SetActiveByCanvasGroup(bool isActive) {
  HomeButton::SetActiveByCanvasGroup(isActive);
  // A button hidden by its canvas group is still an active node, so the layout has to be told to
  // skip it.
  _geButtonCauldron->GetNode()->Ensure<LayoutElement>()->ignoreLayout = !isActive;
}

void MagicCauldronBtnSyncToGame::OnLock(const ValueMap& data) { Show(data, true); }
void MagicCauldronBtnSyncToGame::OnUnlock(const ValueMap& data) { Show(data, false); }

void MagicCauldronBtnSyncToGame::Show(const ValueMap& data, bool isLocked) {
  // -1 stands for no level given.
  _levelRequired = data && data.Has("levelToShow") ? data.Get("levelToShow").Get<int>() : -1;
  // Just one of the two texts shows: the title while locked, the time while open.
  textTimer->SetActive(!isLocked);
  textTitle->SetActive(isLocked);
  ShowLock(isLocked, _buttonCauldron->Get<GButton>(), lockIcon, textTitle);
  TakeItsPlace();
}

// ---------------------------------------------------------------- opening by itself

bool MagicCauldronBtnSyncToGame::CheckAutoShow(bool) {
  const int visit = HomeVisit::Count;
  if (visit == HomeVisit::LastCount) return false;
  // Any one of three is enough: the first visit, the event's own timing, or enough levels since
  // the last time.
  const bool isDue =
      visit == 0 || TimeFromEventHelper::MeetConditionToExecuteNextEvent(GameEventConstant::MAGIC_CAULDRON.Id) || ShouldAutoShowAfterLevelInterval();
  // Being due isn't enough, as the event may still refuse. Its CheckAutoShow opens the popup
  // itself, and only then is the level noted, so a refusal doesn't start the interval anew.
  if (!isDue || !_geButtonCauldron->CheckAutoShow(visit)) return false;
  SetLastLevelAutoShow();
  return true;
}

void MagicCauldronBtnSyncToGame::SetLastLevelAutoShow() {
  PlayerDataManager::SetValue<int>(PlayerDataEnum::LastLevelAutoShowMagicCauldron, GameData::GetCurrentLevel() + 1);
}
int MagicCauldronBtnSyncToGame::GetLastLevelAutoShow() { return PlayerDataManager::GetValue<int>(PlayerDataEnum::LastLevelAutoShowMagicCauldron); }
bool MagicCauldronBtnSyncToGame::ShouldAutoShowAfterLevelInterval() {
  // Both sides count with the same + 1. Opened at GetCurrentLevel() 19, it notes 20, and the
  // interval is over at 34, since 34 + 1 - 20 = 15.
  return GameData::GetCurrentLevel() + 1 - GetLastLevelAutoShow() >= LEVEL_AUTO_SHOW_DISTANCE;
}

// ---------------------------------------------------------------- elixirs that fly in

void MagicCauldronBtnSyncToGame::PlayItemAnimation() {
  // GetValue also fetches the parameters the animation multiplies by, so it has to be called
  // before playing.
  const int received = HomeVisit::ShouldPlayAnimationIncreaseProgress ? magicCauldronItemAnimation->GetValue() : 0;
  if (received <= 0) return;
  magicCauldronItemAnimation->SetValue(received);
  magicCauldronItemAnimation->PlayItemAnimation();
  magicCauldronItemAnimation->ResetValue();
  // Without this the same win would fly in again on a later visit. The balance isn't touched: the
  // elixirs were added when the level was won.
  MagicCauldronGameEvent::Instance()->ResetCurrencyParamCached();
}
void MagicCauldronBtnSyncToGame::SetValue(int value) { magicCauldronItemAnimation->SetValue(value); }
void MagicCauldronBtnSyncToGame::IncreaseValue(int value) { magicCauldronItemAnimation->IncreaseValue(value); }
void MagicCauldronBtnSyncToGame::ResetValue() { magicCauldronItemAnimation->ResetValue(); }

}   // namespace KVTGameEvent::MagicCauldron

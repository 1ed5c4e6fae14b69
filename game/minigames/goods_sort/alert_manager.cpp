/*
 * Runs the countdown of a level and shows how many pairs are done. StartTimer sets the time,
 * OnUpdate takes off each frame's share, and when time is up the pair counter decides whether the
 * end is raised as won or lost.
 */
#include "game/minigames/goods_sort/alert_manager.h"

#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/goods_sort/m02gs.h"

namespace MiniGames::M02GS {

DESCRIBE(AlertManager, FIELDS(_textTimer, overrideCanvas))
DESCRIBE(CountPairsManager, FIELDS(missionText))

void AlertManager::OnCreate() {
  // The first one stays the shared instance; a later one removes itself.
  if (*Instance && *Instance != Ref<AlertManager>(this)) return Destroy(Ref<Component>(this));
  Instance = Ref<AlertManager>(this);
  originalTextColor = _textTimer->Colour();
}

void AlertManager::StartTimer(float seconds) {
  countTime = seconds;
  isRunning = true;
  _textTimer->SetText(ParseTime(seconds));
  _textTimer->SetColour(originalTextColor);
  overrideCanvas->SetOverrideSorting(false);
}

std::string AlertManager::ParseTime(float seconds) {
  const int whole = static_cast<int>(seconds);
  // 125.7 seconds become "02:05". Full hours drop out, so 3600 shows "00:00".
  return Format("{0:00}:{1:00}", whole / 60 % 60, whole % 60);
}

void AlertManager::OnUpdate() {
  if (!isRunning) return;
  const int before = static_cast<int>(countTime);
  countTime -= Time::Delta();
  const int now = static_cast<int>(countTime);
  // Whole seconds are compared, so time is up as soon as less than one second is left.
  if (now <= 0) {
    if (CountPairsManager::IsWinning()) return M02GS::onSetEndGame->Raise(true);
    // Switched off before the event is raised, so a handler that calls StartTimer isn't undone.
    isRunning = false;
    countTime = 0;
    MiniGameAudioManager::PlaySound("End sound");
    ChangeTimeTextColor();
    M02GS::onSetEndGame->Raise(false);
  }
  // Text and ticking follow changes of the whole second, not each frame.
  if (now == before) return;
  _textTimer->SetText(ParseTime(countTime));
  if (countTime <= 10) MiniGameAudioManager::PlaySound("Clock sound");
}

void AlertManager::ChangeTimeTextColor() {
  _textTimer->SetColour({1, 0, 0, 1});
  // Lifts the red time to its own sorting order; StartTimer takes back both this and the colour.
  overrideCanvas->SetOverrideSorting(true);
  overrideCanvas->SetSortingOrder(21);
}

void CountPairsManager::SetCountPairs(int count) {
  currentPairs = count;
  // totalPairs is read at this moment, so it has to be set before: 3 of 8 shows "3/8".
  missionText->SetText(Format("{0}/{1}", count, *totalPairs));
}

}   // namespace MiniGames::M02GS

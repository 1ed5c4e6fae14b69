/*
 * Finds the sound for a popup in a table, by the kind of popup and the number of the current
 * theme. Play and Stop both go through Find, which asks the WeeklyChallengeManager for the theme
 * on each call. A theme without a row for the popup is silent, so a new theme needs rows here to
 * be heard.
 */
#include "game/meta/weekly_challenge/popups/theme_sounds.h"

#include "game/core/sound/audio_system.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

namespace {

struct Sound {
  ThemeSounds::Of popup;
  int from, to;   // numbers of the themes, as configurations count them
  const char* name;
  float volume = 1;
  // Comes after volume, so a row that sets it must state the volume too, as the one for themes 9
  // to 10 does.
  bool stops = true;   // with its popup
};

constexpr auto kChallenge = ThemeSounds::Of::Challenge, kNotification = ThemeSounds::Of::Notification, kOffer = ThemeSounds::Of::Offer;
// The ranges of one popup don't overlap, so the order of the rows has no effect. Gaps are allowed:
// themes 12 to 14 have a notification sound, but none for the challenge or the offer.
constexpr Sound kSounds[] = {
    {kChallenge, 1, 6, "Achievement 2"},
    {kChallenge, 7, 8, "HPBD_1s15", 0.8f},
    {kChallenge, 11, 11, "diwali festival", 0.8f},
    {kChallenge, 15, 16, "Lunar_Main"},
    {kChallenge, 19, 20, "Easter_Main+Popup"},
    {kChallenge, 21, 21, "Earth Day Relaxing Nature Reveal Logo (version with SFX)"},
    {kChallenge, 22, 22, "Motherday_Main"},
    {kChallenge, 23, 23, "QBX_WCL4thOfJuly_Main"},
    {kChallenge, 24, 24, "QBX_WCLChocoday_Main", 0.7f},
    {kNotification, 1, 8, "Achievement 2"},
    {kNotification, 11, 14, "Achievement 2"},
    {kNotification, 15, 16, "Lunar_Popup"},
    {kNotification, 17, 18, "Valentine_Popup"},
    {kNotification, 19, 20, "Easter_Main+Popup"},
    {kNotification, 21, 21, "Earth Day Calm Nature Logo"},
    {kNotification, 22, 22, "Motherday_Popup"},
    {kNotification, 23, 23, "QBX_WCL4thOfJuly_Popup+Offer"},
    {kNotification, 24, 24, "QBX_WCLChocoday_Offer+Popup"},
    {kOffer, 1, 8, "Decide"},
    {kOffer, 9, 10, "HLW_Newpack", 1, false},
    {kOffer, 11, 11, "diwali festival", 0.8f},
    {kOffer, 15, 16, "Lunar_Offer"},
    {kOffer, 17, 18, "Valentine_Offer"},
    {kOffer, 19, 20, "Easter_Offer"},
    {kOffer, 21, 21, "Earth Day Calm Nature Logo"},
    {kOffer, 22, 22, "Motherday_Offer"},
    {kOffer, 23, 23, "QBX_WCL4thOfJuly_Popup+Offer"},
    {kOffer, 24, 24, "QBX_WCLChocoday_Offer+Popup"},
};

const Sound* Find(ThemeSounds::Of popup) {
  const auto challenge = WeeklyChallengeManager::I();
  // The index counts from 0 and the table from 1: index 10 is theme 11, whose offer plays at 0.8.
  // Without a manager the theme is 0, which lies below every range.
  const int theme = challenge ? challenge->GetCurrentIndexPopupWeeklyChallenge() + 1 : 0;
  const auto found = std::find_if(std::begin(kSounds), std::end(kSounds),
                                  [&](const Sound& sound) { return sound.popup == popup && sound.from <= theme && theme <= sound.to; });
  return found == std::end(kSounds) ? nullptr : found;
}

}   // namespace

void ThemeSounds::Play(Of popup) {
  if (const Sound* sound = Find(popup)) AudioSystem::playEffect(sound->name, sound->volume);
}
void ThemeSounds::Stop(Of popup) {
  // A sound whose row has stops set to false is left playing when its popup closes.
  if (const Sound* sound = Find(popup); sound && sound->stops) AudioSystem::StopSound(sound->name);
}

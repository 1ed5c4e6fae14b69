/*
 * Keeps the player's counters as JSON in the device's store and sends them with the profile. A won
 * level changes the counters and writes the profile, a lost one only resets the streak on the
 * device, and gifts arrive through OnDonate. Changes go through Change(), which starts from
 * Known(), so the counters are matched to the signed-in player and merged with the profile before
 * they are touched.
 */
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/board/game_logic_controller.h"
#include "game/levels/level_rule.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/social_profile_manager.h"

// What the profile tells of the player: counted here, on the device, and written along with the level. What other devices counted is taken
// over from the profile.

namespace {

constexpr const char* kKey = "ProfileStats";

// streak is the running count and best its peak. The profile gets best under the name "streak";
// the running one stays on the device.
struct Counted {
  int streak = 0, best = 0, hard = 0, days = 0, kinds = 0, gifts = 0;
  std::string lastDay, player;
  RECORD(Counted)
};
DESCRIBE(Counted, FIELDS(streak, best, hard, days, kinds, gifts, lastDay, player))

constexpr std::pair<const char*, int Counted::*> kTold[] = {
    {"streak", &Counted::best}, {"hard", &Counted::hard}, {"days", &Counted::days}, {"kinds", &Counted::kinds}, {"gifts", &Counted::gifts}};

Counted Known() {
  Counted all;
  (void)FromJson(Store::GetText(kKey), all);
  const std::string player = LoginManager::UserId();
  // Nobody to match: the counters are returned as stored, without merging.
  if (player.empty()) return all;
  // Must precede the merge, or the other player's counts would survive in the maximum. Counters
  // without a player go to the first one who signs in.
  if (!all.player.empty() && all.player != player) all = {};   // another account plays now
  all.player = player;
  // The larger count wins, not the sum: 12 here and 15 there give 15, and merging again changes
  // nothing.
  if (const ValueMap told = SocialProfileManager::Stats())
    for (const auto& [name, counter] : kTold) all.*counter = std::max(all.*counter, static_cast<int>(told.Get(name).Whole()));
  return all;
}

template <class F>
Counted Change(F change) {
  Counted all = Known();
  change(all);
  Store::SetText(kKey, ToJson(all));
  return all;
}

void Write(const Counted& all, int levelsWon) {
  const auto profiles = *SocialProfileManager::Instance;
  if (!profiles) return;
  const ValueMap stats{{"levels", levelsWon}};
  for (const auto& [name, counter] : kTold) stats.Set(name, all.*counter);
  // With 41 levels won, "level" becomes 42 and "levels" 41.
  profiles->UpdateProfile({{"level", levelsWon + 1}, {"stats", stats}});
}

void OnWon(const LevelRule::Won& level) {
  const Counted all = Change([&](Counted& all) {
    // From streak 4 and best 4 a win makes both 5; with best 9 only the streak moves.
    all.best = std::max(all.best, ++all.streak);
    all.hard += level.difficulty > 0;
    all.kinds += GameLogicController::I() ? GameLogicController::I()->TotalPair() : 0;
    const std::string today = Time::Now().ToText("yyyy-MM-dd");
    // exchange stores today and returns the day before it, so further wins on the same date add
    // nothing.
    all.days += std::exchange(all.lastDay, today) != today;
  });
  Write(all, level.number);
}
void OnLost() {
  Change([](Counted& all) { all.streak = 0; });
}

const Registry<LevelRule>::Entry rule("profile", {.OnWon = &OnWon, .OnLost = &OnLost});

}   // namespace

void SocialProfileManager::TellStats() {
  // Write adds the one back, so the profile's level equals UserLevel().
  if (const auto game = *ISocialServicesData::Delegate) Write(Known(), game->UserLevel() - 1);
}
void SocialProfileManager::OnDonate(Ref<ItemDonate>, bool success) {
  if (!success) return;
  Change([](Counted& counted) { counted.gifts++; });
  TellStats();
}

/*
 * Draws the computer racers of a stage at random, each with a name from the given list and an
 * avatar number, and draws again when a name is taken.
 */
#include "game/meta/space_mission/race/racer_names.h"

#include "engine/time/time.h"

static Static<std::optional<Random>> raceRandom;

Random& RaceRandom() {
  if (!*raceRandom) raceRandom = Random(static_cast<uint64_t>(Time::UtcNow().Ticks()));
  return **raceRandom;
}

namespace {

bool IsAmong(const List<RacerUIInfo>& racers, const std::string& name) {
  return racers && racers.FindIndex([&](const RacerUIInfo& racer) { return racer.racerName == name; }) >= 0;
}

}   // namespace

AiRacerInfoDto AiRacerNameProcessor(int count, const List<std::string>& names, int avatars, const std::string& player,
                                    const AiRacerInfoDto& lastStage) {
  AiRacerInfoDto drawn;
  const List<RacerUIInfo>& list = drawn.aiInfoList;
  const int choice = std::min(avatars, names.Count());
  if (choice < 1) return drawn;
  // With 5 racers this is 200; from then on a taken name is accepted too, so the loop ends even
  // when names run short.
  const int enoughTries = 40 * count;   // then there are too few names, and some come again
  for (int tries = 0; list.Count() < count; tries++) {
    const int index = RaceRandom().Range(0, choice);
    std::string name = names[index];
    const auto isTaken = [&] { return IsAmong(list, name) || IsAmong(lastStage.aiInfoList, name); };
    // The lambda holds `name` by reference, so the next test judges the neighbour's name, while
    // `index` stays as the avatar. Of 10 names, index 9 wraps to name 0.
    if (name == player || isTaken()) name = names[(index + 1) % names.Count()];
    if (!isTaken() || tries >= enoughTries) list.Add({name, index});
  }
  return drawn;
}

/*
 * Dresses the head of the ladder for a season of the year each time it is enabled, switching on
 * one look's nodes and taking its two colours.
 */
#include "game/meta/mission_pass/ladder/mission_pass_season_look.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/graphic.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassSeasonLook::Look, FIELDS(picture, falling, sky, ground))
DESCRIBE(MissionPassSeasonLook, FIELDS(looks, sky, ground))

void MissionPassSeasonLook::OnEnable() {
  const auto event = Manager() ? Manager()->GetEventConfig() : nullptr;
  const auto start = event ? event->GetSeasonStartDate(event->GetSeason()) : std::nullopt;
  // December is 12 % 12 / 3 = 0, March 1 and November 11 / 3 = 3. Without a start date today's
  // month counts. The at() calls below throw if looks has no such entry.
  const auto current = static_cast<size_t>(start.value_or(Time::Now()).Month() % 12 / 3);   // winter begins in December
  for (size_t i = 0; i < looks.size(); i++)
    for (const Ref<Node>& part : {looks[i].picture, looks[i].falling}) part->SetActive(i == current);
  sky->SetColour(looks.at(current).sky);
  ground->SetColour(looks.at(current).ground);
}

}   // namespace MetaLayer::MissionPass

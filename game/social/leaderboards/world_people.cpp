#include "game/events/adapters/game_event_social_manager.h"
#include "services/backend/computer_players/world.h"

// The other players of boards and teams are those of the events, so that a name met in a race stands on the board, too.
static std::vector<std::pair<std::string, std::string>> People(int count) {
  const auto& names = KVTGameEvent::GESocial_Adapter::FakeNames();
  const auto& countries = KVTGameEvent::GESocial_Adapter::FakeCountries();
  std::vector<std::pair<std::string, std::string>> people;
  for (size_t i = 0; i < static_cast<size_t>(count); i++)   // both steps are prime, so that neighbours don't share a letter
    people.push_back({names[i * 2749 % names.size()], countries[i * 71 % countries.size()]});
  return people;
}
static const Registry<WorldRoster>::Entry people("people", {&People});

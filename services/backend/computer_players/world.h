#pragma once

#include "engine/base/registry.h"
#include "services/documents/documents.h"

// Everybody else who plays: ten thousand players in two thousand teams, made once for each backend, a few teams a frame. They have
// documents, scores and teams like anybody, but no accounts, and they go on winning levels.
struct WorldRoster {
  std::vector<std::pair<std::string, std::string>> (*people)(int count);   // names and countries; whoever has them registers here
};

namespace World {

// The boards, by their ids.
constexpr const char *kPlayers = "qLw7dRt2KpYx9mVb4ZsE", *kTeams = "hN3cTg8JfWu5vQa6XrDk", *kSeason = "sB9kMz4PyHe2nLc7UwGt";

}   // namespace World

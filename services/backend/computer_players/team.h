#pragma once

#include "engine/base/random.h"
#include "services/backend/document_table.h"

// A team as its members made of code know it, and how they write.
namespace Neighbours {

struct Team {
  std::string id;
  std::vector<ValueMap> neighbours;   // members without an account
  List<Document> talk;                // the newest first
  std::set<std::string> players;      // the others
};

std::set<std::string> TeamsOfPlayers();
Team Visit(const std::string& id);
List<Document> TalkOf(const std::string& id);

DocumentWrite Message(const Team& team, const ValueMap& from, const std::string& text, const std::string& type, double hours, DateTime at);
void Say(const Team& team, const ValueMap& from, const std::string& text, DateTime at, const std::string& type = "normal", double hours = 168);
DocumentWrite Mail(const std::string& whom, const ValueMap& from, const std::string& type, const ValueList& gifts, DateTime at, double days);

Random& Dice();
template <class T>
const auto& Any(const T& choice) {
  return choice[static_cast<size_t>(Dice().Range(0, static_cast<int>(std::size(choice))))];
}

}   // namespace Neighbours

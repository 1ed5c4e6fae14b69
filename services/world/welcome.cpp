/*
 * Writes a letter with 200 coins and one hint to every account created in the span the job is
 * given. The new accounts are read first, and their letters are then written in one go.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/documents/document_table.h"

namespace {

// Whoever is new finds a letter in the mailbox, with something to start with.
bool Welcome(DateTime since, DateTime now) {
  // The span includes its start and leaves out its end, so an account made exactly at `now` falls
  // into a span that begins there and into no two adjoining ones.
  SQLite::Statement accounts(Service<Backend>().Data(), "SELECT uid FROM accounts WHERE created >= ? AND created < ?");
  accounts.bind(1, since.UnixSeconds() * 1000);   // they are stored so
  accounts.bind(2, now.UnixSeconds() * 1000);
  std::vector<DocumentWrite> letters;
  while (accounts.executeStep()) {
    const std::string player = accounts.getColumn(0);
    const ValueMap info{{"senderName", "Quinberry"},
                        {"mailType", "system"},
                        {"title", "Welcome!"},
                        {"description", "A little something to start with."},
                        {"content", "Hello and welcome!\nHere is a little something for the first hard level. Whenever there is news or a gift for you, it comes to this mailbox."},
                        {"isRead", false}};
    const ValueList gifts{ValueMap{{"nameGift", "coin"}, {"countGift", 200}}, ValueMap{{"nameGift", "hint"}, {"countGift", 1}}};
    // The id depends on the player alone: uid "7" gets "welcome-7" however often the job comes
    // upon that account.
    letters.push_back({DocumentWrite::Kind::Set,
                       "UserMail",
                       "welcome-" + player,
                       {{"uid", player}, {"sender", "system"}, {"createdAt", now}, {"ttl", now.AddDays(30)}, {"GiftMails", gifts}, {"info", info}}});
  }
  if (!letters.empty()) DocumentTable::Write(letters);
  return false;
}
const Registry<BackendJob>::Entry welcome("welcome", {TimeSpan::FromSeconds(5), &Welcome});

}   // namespace

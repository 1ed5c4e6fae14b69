/*
 * Sends every account that has no "Welcomed" document a letter with 200 coins and one hint, which
 * carries a ttl of 30 days. Letters and markers for all new accounts are gathered first and go out
 * in a single write, so a run that finds nobody new writes nothing.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"

namespace {

// Whoever is new finds a letter in the mailbox, with something to start with.
bool Welcome(DateTime, DateTime now) {
  SQLite::Statement accounts(Service<Backend>().Data(),
                             "SELECT uid FROM accounts WHERE uid NOT IN (SELECT id FROM documents WHERE collection = 'Welcomed')");
  std::vector<DocumentWrite> letters;
  while (accounts.executeStep()) {
    const std::string player = accounts.getColumn(0);
    const ValueMap info{{"senderName", "Quinberry"},
                        {"mailType", "system"},
                        {"title", "Welcome!"},
                        {"description", "A little something to start with."},
                        {"content",
                         "Hello and welcome!\nHere is a little something for the first hard level. Whenever there is news or a gift for you, it "
                         "comes to this mailbox."},
                        {"isRead", false}};
    const ValueList gifts{ValueMap{{"nameGift", "coin"}, {"countGift", 200}}, ValueMap{{"nameGift", "hint"}, {"countGift", 1}}};
    letters.push_back({DocumentWrite::Kind::Set,
                       "UserMail",
                       ToHex(RandomBytes(10)),
                       {{"uid", player}, {"sender", "system"}, {"createdAt", now}, {"ttl", now.AddDays(30)}, {"GiftMails", gifts}, {"info", info}}});
    // Goes out in the same call as the letter. Without it the query above would find this account
    // again on the next run and send a second letter. Its id has to be the uid, since that is what
    // the query compares.
    letters.push_back({DocumentWrite::Kind::Set, "Welcomed", player, {{"at", now}}});
  }
  if (!letters.empty()) DocumentTable::Write(letters);
  return false;
}
const Registry<BackendJob>::Entry welcome("welcome", {TimeSpan::FromSeconds(5), &Welcome});

}   // namespace

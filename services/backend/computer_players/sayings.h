/*
 * Supplies the words for the computer teammates that neighbours.cpp and team.cpp drive. A player's
 * latest message is lowered and compared with the table of answers from the top; the first hit
 * decides, and a list of short replies serves when nothing hits. Unprompted chat is drawn from a
 * list of its own. A purchase names both the type of its chat message and the letter that goes
 * with it, so the tables of purchases and letters have to agree.
 */
#pragma once

#include <array>
#include <string_view>

// What teammates made of code say.
namespace Neighbours {

struct Answer {
  std::array<std::string_view, 4> heard;   // one of these stands in what was written; empty ones count for nothing
  // All three have to be filled: one is drawn blindly, so a gap would be sent as an empty message.
  std::array<std::string_view, 3> said;
};

// The order decides: "Thanks for the help" holds both "thank" and "help", and the row of "thank"
// answers because it stands higher. The question mark comes last, so a question with a known word
// gets the closer answer. Parts are in lower case, as the message is lowered first, and they match
// inside words too. AnswerTo adds a space to the end of the message, which lets "hi " catch a bare
// "Hi".
inline constexpr Answer kAnswers[] = {
    {{"joined the team"}, {"Welcome! Ask for coins if you run short.", "Hello there! Good to have you.", "Hi! Come in, the toys are warm."}},
    {{"left the team"}, {"Aw. Bye, and good luck!", "We'll keep a seat free.", "Safe travels!"}},
    {{"team offer"}, {"Wow, thank you for the gift!", "You made my day!", "Thank you! Presents are the best."}},
    {{"thank", "thx", "merci", "danke"}, {"You're welcome!", "Any time!", "That's what teams are for."}},
    {{"hello", "hi ", "hey", "good morning"}, {"Hello!", "Hey, how is your level going?", "Hi! All well here."}},
    {{"help", "coins", "broke"}, {"Tap Ask below, we'll chip in.", "Ask for coins, somebody is always around.", "Same here! I ask once a day."}},
    {{"hard", "stuck", "lost", "fail"},
     {"Keep one place in the tray free, that helped me.", "I took six tries. It gets better!", "Magnet first, then the boxes."}},
    {{"won", "finally", "done", "cleared"}, {"Well played!", "Nice one!", "And on to the next!"}},
    {{"bye", "good night", "later"}, {"See you tomorrow!", "Sleep well!", "Bye!"}},
    {{"?"}, {"Good question. Anybody?", "I'd say yes.", "Not sure, I just tap the ducks first."}},
};
inline constexpr std::array<std::string_view, 4> kElse = {"Ha, true!", "Same here.", "I like that.", "Oh!"};

// SmallTalk draws up to thirty times for a line not yet said, then settles for a repeat. Remember
// wants nine different ones, and its last draw still finds twelve of the twenty free; a much
// shorter list would repeat itself there.
inline constexpr std::array<std::string_view, 20> kSmallTalk = {
    "Three more wins to go!",
    "Who hid the last duck?",
    "That level had cacti everywhere.",
    "Two chests in a row today!",
    "Does anybody else save their magnets?",
    "My tray was full with one second left. Phew.",
    "Boxes, boxes, boxes.",
    "I think the panda winked at me.",
    "Good morning, team!",
    "We climbed again. Go us!",
    "The snowflake saved me twice today.",
    "Tea first, then the next level.",
    "I got the calendar's big chest!",
    "Anyone racing to the planets this week?",
    "I always start with the big ones.",
    "Lost my streak. It was a good one.",
    "Thank you for the coins, everybody!",
    "That was quick. Next!",
    "Who is awake?",
    "Somebody just passed me on the board. I see you!",
};

// What they write in mails. The names are filled in when it is read.
struct Letter {
  std::string_view type, title, description, content;
};
// Mail counts on finding a row, so a type handed to it must stand here. It copies the texts with
// their braces unfilled.
inline constexpr Letter kLetters[] = {
    {"donate_coin", "A gift from your team", "{senderName} sent you coins!", "Dear {displayName},\n{senderName} sent coins to you!"},
    {"donate_live", "A gift from your team", "{senderName} sent you a life!", "Dear {displayName},\n{senderName} sent a life to you!"},
    {"team_offer", "A gift in the team chat", "{senderName} shares a treasure.",
     "Dear {displayName},\n{senderName} has bought a team treasure. Your share waits in the team's chat!"},
    {"mission_pass", "A gift in the team chat", "{senderName} got the mission pass.",
     "Dear {displayName},\n{senderName} got the mission pass. There is a gift for you in the team's chat!"},
    {"vip_subscription", "A gift in the team chat", "{senderName} is a VIP now.",
     "Dear {displayName},\n{senderName} is a VIP now. There is a gift for you in the team's chat!"},
};

// What they buy, each with something for the whole team; the usual things more often.
struct Purchase {
  // The offer becomes the type of the chat message, the letter must be a type in kLetters.
  std::string_view offer, letter;
};
// The six rows are equally likely, so the doubled bronze offer comes up in two of six draws and
// the others in one.
inline constexpr Purchase kPurchases[] = {{"BronzeTeamOffer", "team_offer"}, {"BronzeTeamOffer", "team_offer"},
                                          {"SilverTeamOffer", "team_offer"}, {"GoldTeamOffer", "team_offer"},
                                          {"MissionPass", "mission_pass"},   {"VipSubscription", "vip_subscription"}};

}   // namespace Neighbours

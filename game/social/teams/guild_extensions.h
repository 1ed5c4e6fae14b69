#pragma once

#include <string>

// What a player sends to the whole team, by the keys of the mail's template and of the gift. Both wait for the team's record, if asked.
class GuildExtensions {
 public:
  static void SendMail(const std::string& mailKey, bool waitForLoadGuildInfo);
  static void SendTeamOfferGift(const std::string& teamOfferGiftKey, bool waitForLoadGuildInfo);
  static void Log(const std::string& message);

 private:
  static void SendMailNow(const std::string& mailKey);
  static void SendGiftNow(const std::string& giftKey);
};

#pragma once

#include <string>

// What a player sends to the whole team. There are no teams yet.
class GuildExtensions {
 public:
  static void SendMail(const std::string& /*templateName*/, bool /*reload*/) {}
  static void SendTeamOfferGift(const std::string& /*offerName*/, bool /*reload*/) {}
};

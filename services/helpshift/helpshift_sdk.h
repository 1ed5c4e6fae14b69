#pragma once

#include "services/service.h"

// The makers' customer support, on a screen of its own above the game.
class HelpshiftSdk {
 public:
  virtual ~HelpshiftSdk() = default;
  virtual void Install(const std::string& platformId, const std::string& domain, const ValueMap& configuration) = 0;
  virtual void Login(const ValueMap& userData) = 0;   // "userId", "userName", "userEmail"
  virtual void ShowFAQs(const ValueMap& configuration) = 0;
  virtual void ShowConversation(const ValueMap& configuration) = 0;
};

/*
 * Fills the IChat interface with calls that do no chatting. Most of them go through IsInitialized,
 * which logs how to enable the service and returns false.
 */
#pragma once

#include "game/social/chat/i_chat.h"

namespace SocialServices::Chat {

// A chat in real time, whose service the game doesn't have: it never connects.
class PhotonChat : public IChat {
 public:
  bool IsInitialized() override;
  void Connect() override;
  bool IsConnected() override { return false; }
  void Disconnect() override {}
  // IsInitialized is called for its log line alone; its result is dropped, here and in the similar
  // calls below.
  void Listen(const List<std::string>&, int) override { IsInitialized(); }
  void StopListening(const List<std::string>&) override { IsInitialized(); }
  bool IsListening(const std::string&) override { return IsInitialized(); }
  void SendPublicMessage(const Shared<IChatMessage>&, double, Callback) override { IsInitialized(); }
  void SendPrivateMessage(const Shared<IChatMessage>&) override { IsInitialized(); }
  void UpdatePublicMessage(const Value& message, Callback callback) override;
  void ClearHistory(const List<std::string>&) override {}
};

}   // namespace SocialServices::Chat

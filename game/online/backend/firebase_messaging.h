#pragma once

#include "engine/scene/component.h"

namespace FirebaseService {

// Keeps the address under which this install gets push messages, and asks the player to allow them.
class FirebaseMessaging : public Component {
  COMPONENT(FirebaseMessaging, Component)

 public:
  inline static Static<std::string> FirebaseMessagingToken;   // empty until it arrives
  inline static Static<Signal<std::string>> EventOnTokenReceived;
  inline static Static<Signal<std::string>> EventOnMessageReceived;   // with the sender

 protected:
  void OnStart() override;

 private:
  void Init();
  void AskForNotifications();
  void OnTokenReceived(std::string token);
  void OnMessageReceived(std::string sender);
};

}   // namespace FirebaseService

#pragma once

#include "engine/scene/component.h"

// Gets the backend's client ready at the start, and listens for push messages.
class CrashlyticsInit : public Component {
  COMPONENT(CrashlyticsInit, Component)

 public:
  void OnTokenReceived(std::string token);
  void OnMessageReceived(std::string sender);

 protected:
  void OnStart() override;
};

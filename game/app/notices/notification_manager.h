#pragma once

#include "game/core/singletons.h"

ENUM(NotificationType, None, FreeCoin, LeaderboardNew, GuildNew)

// A red dot of home that says something is new.
class NotificationItem : public Component {
  COMPONENT(NotificationItem, Component)

 public:
  virtual void SetActive(bool enable);

  ::NotificationType notificationType = ::NotificationType::None;
  Ref<Node> Target;
};

// Switches the dots of home by their kinds. It stores nothing: who switches them knows why.
class NotificationManager : public SceneSingleton<NotificationManager> {
  COMPONENT(NotificationManager, Component)

 public:
  using NotificationType = ::NotificationType;

  void SetNotification(NotificationType type, bool enable);
  void HideAllNotification();     // until
  void ResumeAllNotification();   // shows them again

 protected:
  void OnStart() override;

 private:
  std::vector<Ref<NotificationItem>> AllNotification, _willResumeItems;
};

#pragma once

#include "engine/scene/component.h"

namespace Quinberry {

ENUM(NotificationType, SocialLeaderboard, SocialTeam, SocialSetupProfile, Custom, Nope, FreeCoin)

// A dot that shows until the player has seen what it stands for; the store remembers that. A new one is hidden until something refreshes
// it. The social screens share the keys.
class NotificationDot : public Component {
  COMPONENT(NotificationDot, Component)

 public:
  inline static const std::string NotificationRootKey = "NotificationCenter_";

  void SetAdditiveTriggerFunc(Func<bool> condition);   // shows the dot only while it is true
  void RefreshNotificationStatus();
  bool NeedToShowDot();
  NotificationType Kind() const { return NotificationKey; }
  void SetNotificationStatus(bool enable);   // off: the player has seen it. Only the custom ones are stored here.

  static void SetNotificationStatus(NotificationType kind, bool /*enable*/) { RefreshNotificationDots(kind); }
  static void SetCustomNotificationStatus(const std::string& key, bool enable);
  static void RefreshAllNotificationDots() { RefreshNotificationDots(NotificationType::Nope); }
  static void RefreshNotificationDots(NotificationType kind);
  static void RefreshCustomNotificationDots(const std::string& key);
  static void SaveNotificationStatusOnPlayerPrefs(const std::string& key, bool enable);

 protected:
  void OnCreate() override { InitIfNeed(); }
  void OnStart() override { InitIfNeed(); }

 private:
  void InitIfNeed();

  inline static Static<std::vector<Ref<NotificationDot>>> AllDots;

  Ref<Node> _TargetObject;   // its own object, if none is set
  NotificationType NotificationKey = NotificationType::Nope;
  std::string CustomNotificationKey;
  Func<bool> _additiveTriggerFunc;
  bool inited = false;
};

}   // namespace Quinberry

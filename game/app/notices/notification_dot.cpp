/*
 * Shows or hides dots by a number kept in the store under each key. Dots enter a shared list when
 * they are created or started; the static methods walk that list and let each matching dot work
 * out its state again. A custom key is saved first and refreshed afterwards, since the dots read
 * the store.
 */
#include "game/app/notices/notification_dot.h"

#include "engine/device/store.h"

namespace Quinberry {

DESCRIBE(NotificationDot,
         FIELDS(_TargetObject, NotificationKey, CustomNotificationKey)
             .Operation("SetNotificationStatus", static_cast<void (NotificationDot::*)(bool)>(&NotificationDot::SetNotificationStatus)))

void NotificationDot::InitIfNeed() {
  // Both OnCreate and OnStart come here; without the flag a dot would be listed twice, and hidden
  // again after a refresh.
  if (std::exchange(inited, true)) return;
  if (!_TargetObject) _TargetObject = GetNode();
  AllDots->push_back(this);
  _TargetObject->SetActive(false);
}

void NotificationDot::SetAdditiveTriggerFunc(Func<bool> condition) {
  _additiveTriggerFunc = std::move(condition);
  RefreshNotificationStatus();
}

void NotificationDot::RefreshNotificationStatus() {
  if (_TargetObject) _TargetObject->SetActive(NeedToShowDot());
}

bool NotificationDot::NeedToShowDot() {
  // The extra condition can only hide: when it holds, the checks below still decide.
  if (_additiveTriggerFunc && !_additiveTriggerFunc()) return false;
  const bool isCustom = NotificationKey == NotificationType::Custom;
  // There is no key to look up, so the dot shows without asking the store.
  if (NotificationKey == NotificationType::Nope || (isCustom && CustomNotificationKey.empty())) return true;
  return Store::GetInt(NotificationRootKey + (isCustom ? CustomNotificationKey : ToText(NotificationKey))) == 0;
}

void NotificationDot::SetNotificationStatus(bool enable) {
  if (NotificationKey == NotificationType::Custom)
    SetCustomNotificationStatus(CustomNotificationKey, enable);
  else
    SetNotificationStatus(NotificationKey, false);
}

void NotificationDot::SetCustomNotificationStatus(const std::string& key, bool enable) {
  if (key.empty()) return;
  SaveNotificationStatusOnPlayerPrefs(NotificationRootKey + key, enable);
  RefreshCustomNotificationDots(key);
}
// Stored the other way round: 0 shows the dot, 1 means seen.
void NotificationDot::SaveNotificationStatusOnPlayerPrefs(const std::string& key, bool enable) { Store::SetInt(key, enable ? 0 : 1); }

void NotificationDot::RefreshNotificationDots(NotificationType kind) {
  // Walks a copy, so the loop holds even if a refresh adds dots to the list.
  for (const Ref<NotificationDot>& dot : std::vector(*AllDots))
    if (dot && (kind == NotificationType::Nope || dot->NotificationKey == kind)) dot->RefreshNotificationStatus();
}
void NotificationDot::RefreshCustomNotificationDots(const std::string& key) {
  for (const Ref<NotificationDot>& dot : std::vector(*AllDots))
    if (dot && dot->NotificationKey == NotificationType::Custom && dot->CustomNotificationKey == key) dot->RefreshNotificationStatus();
}

}   // namespace Quinberry

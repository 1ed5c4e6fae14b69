/*
 * Switches items by kind and can hide them all for a while: hiding notes the items whose targets
 * were active, and resuming switches on just those still noted.
 */
#include "game/app/notices/notification_manager.h"

DESCRIBE(NotificationItem, FIELDS(notificationType, Target))
DESCRIBE(NotificationManager, FIELDS(AllNotification))

void NotificationItem::SetActive(bool enable) {
  if (Target) Target->SetActive(enable);
}

void NotificationManager::OnStart() {
  for (const auto& item : AllNotification) item->SetActive(false);
}

void NotificationManager::SetNotification(NotificationType type, bool enable) {
  if (!enable) std::erase_if(_willResumeItems, [type](const auto& item) { return item->notificationType == type; });   // seen while hidden
  for (const auto& item : AllNotification)
    if (item->notificationType == type) item->SetActive(enable);
}

void NotificationManager::HideAllNotification() {
  for (const auto& item : AllNotification) {
    // Dots already off are not noted, so hiding twice in a row lists none twice.
    if (!item->Target || !item->Target->IsActive()) continue;
    _willResumeItems.push_back(item);
    item->SetActive(false);
  }
}

void NotificationManager::ResumeAllNotification() {
  // The list is emptied first, so a second resume does nothing.
  for (const auto& item : std::exchange(_willResumeItems, {})) item->SetActive(true);
}

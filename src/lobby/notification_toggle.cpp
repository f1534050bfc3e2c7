#include "lobby/notification_toggle.h"

#include "core/notifications_manager.h"

DEFINE_COMPONENT(NotificationToggle)

void NotificationToggle::onEnabled() {
    if (!group.empty()) object().get<Toggle>()->value(NotificationsManager::IsCanNotification(group), false);
}

void NotificationToggle::NotificationChange() {
    if (!group.empty()) NotificationsManager::AllowNotification(group, object().get<Toggle>()->value());
}

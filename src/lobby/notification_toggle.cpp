/*
 * Shows whether one group of reminders is allowed when the toggle is enabled, and stores the
 * player's change; an empty group does neither.
 */
#include "lobby/notification_toggle.h"

#include "core/notifications_manager.h"
#include "engine/scene/component_of.h"

DEFINE_COMPONENT(NotificationToggle)

void NotificationToggle::onEnabled() {
    if (!group.empty()) componentOf<Toggle>(object()).value(NotificationsManager::IsCanNotification(group), false);
}

void NotificationToggle::NotificationChange() {
    if (!group.empty()) NotificationsManager::AllowNotification(group, componentOf<Toggle>(object()).value());
}

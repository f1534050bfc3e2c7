#pragma once
#include "engine/scene/component.h"
#include "engine/time/date_time.h"
#include "masterdata/notification_data.h"

// Reminds the player while the game is in the background. Everything is scheduled anew whenever the game loses the
// focus, and cancelled when it is back: what a screen schedules by itself is lost. A reminder needs a row of the
// table, and one whose time follows from the player's state also a group in processSpecial.
class NotificationsManager : public Component {
    COMPONENT(NotificationsManager, Component)
public:
    using Row = Shared<NotificationData::Information>;

    static Ref<NotificationsManager> GetInstance();
    static bool isInit;
    static constexpr std::string_view channelID = "morva_channel_id";

    void Init();
    void Setup();
    static void ClearNotification();
    // The player can switch each group off.
    static bool IsCanNotification(std::string_view group);
    static void AllowNotification(std::string_view group, bool isAllowed);

    DateTime apMaxTime;  // when the action points will be full
    void SetLastRecoverAPTime(DateTime time) { apMaxTime = time; }

protected:
    void onCreated() override;
    void onDestroyed() override;

private:
    void ProcessNormal(const Row& row) const { CreateNewNotification_Android(row); }
    void processSpecial(const Row& row) const;
    void remindOfExpeditions(const Row& row) const;
    void remindOfTasks(const Row& row) const;
    void remindAt(const Row& row, DateTime time) const;
    void CreateNewNotification_Android(const Row& row) const;

    static Ref<NotificationsManager> instance;
    int focusListener = 0;
};

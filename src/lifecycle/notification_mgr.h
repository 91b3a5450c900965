#pragma once

#include "engine/scene/component.h"

/// Schedules the device's notifications when the player leaves the game, and drops them when the player returns. Each
/// kind has a switch in the settings.
class NotificationMgr : public Component {
public:
    void AppPaused(bool paused) override;

private:
    static void ChapterBoxIsOpenNotification();
    static void DailyChestCanGetNotification();
    static void MonthlyActivityIsComingToAnEndNotification();

    BOOST_DESCRIBE_CLASS(NotificationMgr, (Component), (), (), ())
};

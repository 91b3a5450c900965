#pragma once

#include "engine/base/event.h"

class MapObject;

/// Tickets of the festival's lottery.
class MajorFestivalsLotteryModel {
public:
    static int TicketMount();
    static void SetTicketMount(int count);
    static int RemainMount();         ///< free tickets that can still be found today
    static int LotteryCount();        ///< the luck value
    static int StageReceivedCount();  ///< rewards of its stages that the player has
    static constinit Event<void()> Event_StageRewardReciveCountChange;
    static void RequestGetTicket(MapObject& obj, int mount);
};

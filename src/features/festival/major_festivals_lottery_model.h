#pragma once

class MapObject;

/// Tickets of the festival's lottery.
class MajorFestivalsLotteryModel {
public:
    static int TicketMount();
    static void SetTicketMount(int count);
    static int RemainMount();  ///< free tickets that can still be found today
    static void RequestGetTicket(MapObject& obj, int mount);
};

#pragma once

#include "engine/base/event.h"

class MapObject;
struct LotteryData;

namespace GameProto {
class Get_glory_medal_limit_info;
class Large_festival_event_data;
}  // namespace GameProto

/// The tickets of the festival's lottery, and the luck that its draws gather towards a row of stage rewards.
class MajorFestivalsLotteryModel {
public:
    static void InitData(const GameProto::Large_festival_event_data& data);
    static void Forget();

    static int TicketMount();
    static void SetTicketMount(int count);
    /// Free tickets that can still be found today.
    static int RemainMount();
    static void SetRemainMount(int count);
    static void RefreshTicketGetTime(const GameProto::Get_glory_medal_limit_info* limitData);
    static void RenewFreeTickets();  ///< if a new day has begun
    /// The object has dropped free tickets; they count once the server agrees.
    static void RequestGetTicket(MapObject& obj, int mount);
    /// Takes free tickets that were found when the festival's data was on its way.
    static void TakeLateTickets(int mount);

    static int LotteryCount();        ///< the luck value
    static int StageReceivedCount();  ///< stages that the player has passed in the present row
    static void SetStageReceivedCount(int count);
    /// Books one draw, which passes one stage at most.
    static void Lottery(int ticketCount, int grandCount, const LotteryData& tableData);

    static constinit inline int SsSkinId = 0, SSkinId = 0;  ///< the month's two skins; 0 until known

    static constinit inline Event<void()> Event_GetFreeTicket, Event_RefreshData, Event_StageRewardReciveCountChange;
};

#pragma once

#include "core/player/player_state.h"
#include "engine/base/event.h"

class MapObject;
struct LotteryData;

namespace GameProto {
class Get_glory_medal_limit_info;
class Large_festival_event_data;
}  // namespace GameProto

/// The tickets of the festival's lottery, and the luck value. Each draw raises the luck value, and the player gets a
/// reward whenever it reaches the next stage.
class MajorFestivalsLotteryModel {
public:
    static void InitData(const GameProto::Large_festival_event_data& data);

    static int TicketMount();
    static void SetTicketMount(int count);
    /// Returns how many free tickets the player can still find today.
    static int RemainMount();
    static void SetRemainMount(int count);
    static void RefreshTicketGetTime(const GameProto::Get_glory_medal_limit_info* limitData);
    static void RenewFreeTickets();  ///< sets `RemainMount` to the daily limit if a new day has begun
    /// Call this when `obj` drops free tickets. The player gets the tickets after the server has confirmed them.
    static void RequestGetTicket(MapObject& obj, int mount);
    /// Like `RequestGetTicket`, but for tickets that were found while the festival's data was being loaded.
    static void TakeLateTickets(int mount);

    static int LotteryCount();  ///< the luck value
    /// number of stages that the luck value has reached; 0 again after the last stage
    static int StageReceivedCount();
    static void SetStageReceivedCount(int count);
    /// Subtracts the tickets of a draw, and adds `grandCount` to the luck value. One draw reaches at most one new
    /// stage.
    static void Lottery(int ticketCount, int grandCount, const LotteryData& tableData);

    /// ids of the two skins in this month's lottery; 0 until loaded
    static inline auto& SsSkinId = PlayerState<int>();
    static inline auto& SSkinId = PlayerState<int>();

    static constinit inline Event<void()> Event_GetFreeTicket, Event_RefreshData, Event_StageRewardReciveCountChange;
};

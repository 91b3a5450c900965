// The part of `IslandMiracles` for secondary miracles: they fly to a seat, or feed the miracle that has replaced the
// seat.

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "features/island/island_tools.h"
#include "features/island/miracles/island_miracles.h"
#include "features/island/ms_glory_model.h"
#include "features/island/pieces/island_piece.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

constinit Event<void()> IslandMiracles::Event_SeatToMiracle;
// Set by the tap that sends the secondary miracle for the last free place, and cleared in
// `PutOnSeat` when that place is filled. In between, `ClickSecondaryMiracle` ignores further taps,
// so no surplus secondary miracle sets off for a full seat.
constinit bool IslandMiracles::startFlyToSeat = false;

namespace {
constexpr int kMiracleNotBuilt = 33300015;

void Fly(MapObject& secondary, MapObject& target) {
    // Mark the changes at the end of the flight as the player's own, so that they are saved.
    OwnDeed::TakeHold();
    // A flying object must not be tapped again, or it would start a second flight.
    // `CallbackHandler` makes it selectable again on landing.
    secondary.SetIsCanBeSelected(false);
    AnimMgr::PlayTipFlyAnimation_Game(secondary, &target, secondary.Object().Position(), target.Object().Position(),
                                      &IslandMiracles::CallbackHandler);
}

void RaiseMiracle(MapObject& seat, int miracleId) {
    // The server expects the miracle on the seat's cell.
    const Vec3 place = MapMgr::GetWorldPosByPointCenter(seat.StaticPos());
    // The seat has to leave its cell before the miracle is put there. `place` is computed first
    // because it depends on the seat's position.
    MapMgr::RemoveMapObjectEntity(seat);
    // The short circuit matters: if `PutOut` fails, the first-time mark is not touched and the
    // event can still be recorded later.
    if (island::PutOut(place, miracleId) && island::IsFirstTime(PlayerProfile::LoadMS_Level_AtFirstRepairMiracleBase,
                                                                PlayerProfile::SaveMS_Level_AtFirstRepairMiracleBase)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Level_AtFirstRepairMiracleBase, "首次修复奇迹基座(ID)的等级",
                                  MSGloryModel::GloryLevel());
    }
    // Raised whether or not `PutOut` succeeded, since the seat is gone in both cases.
    IslandMiracles::Event_SeatToMiracle();
}

// Counts one arrival on the seat and swaps the seat for its miracle when the last place is taken.
// The analytics event goes out before `AddToSeat`, so it carries the count without this arrival.
void PutOnSeat(const MapObject& secondary, MapObject& seat, int miracleId) {
    IslandPiece& piece = IslandPiece::Of(seat);
    TDGAModel::UserRightEvent(SelfEvent::MS_FirstBaseSeat, "第一个基座（ID）的数据",
                              Format("id:{0} seatCount:{1}", seat.Id(), piece.SeatAddCount()));
    piece.AddToSeat();
    if (piece.SeatAddCount() >= IslandMiracles::kSeatPlaces) {
        IslandMiracles::startFlyToSeat = false;
        RaiseMiracle(seat, miracleId);
    }
    // Sent for the last arrival too, after the seat has been replaced. Both objects are off the
    // map by now, so their cells must stay readable after `RemoveMapObjectEntity`.
    IslandMiracles::MS_Put_To_Building_Base_Server(seat, secondary);
}

void Feed(const MapObject& secondary, MapObject& miracle) {
    TDGAModel::UserRightEvent(SelfEvent::MS_FeedMiracle, "投喂方式统计", Format("id:{0} 点击", miracle.Id()));
    IslandMiracles::AddUpgradeExp(miracle, secondary);
    if (island::IsFirstTime(PlayerProfile::LoadMS_Way_FirstToMiracleFeed, PlayerProfile::SaveMS_Way_FirstToMiracleFeed))
        TDGAModel::UserRightEvent(SelfEvent::MS_Way_FirstToMiracleFeed, "首次进行奇迹投喂的方式", "点击投喂");
}
}  // namespace

// Finds the seat row that needs this object and returns the ids of the seat and of the miracle it
// becomes. The first matching row wins; without a match both ids are 0.
std::pair<int, int> IslandMiracles::GetTagertSeatAndMiracle(int secondaryId) {
    for (const auto& seat : TableDataMgr::GetAllBaseDatas()) {
        if (seat->needItem == secondaryId) return {seat->id, seat->targetItem};
    }
    Debug::Log("未招待对应的基座与奇迹");
    return {};
}

MapObject* IslandMiracles::GetTagertMiracle(int miracleId) {
    for (MapObject* miracle : MapMgr::GetMsMapObjectEntityListType(MapObjectData::kMiracle)) {
        // The last two digits of an id are dropped to get the type, so 93308 matches a miracle of
        // type 933, whatever its own last digits are.
        if (miracle->ObjectType() == miracleId / 100) return miracle;
    }
    return nullptr;
}

int IslandMiracles::GetSecondaryMiracleCount(int seatId) {
    const auto seat = TableDataMgr::GetSingleBaseData(seatId);
    // An unknown seat and an object id without a list both end in a count of 0.
    const MapMgr::Objects* secondaries = seat ? MapMgr::GetMapObjectEntityListByID(seat->needItem) : nullptr;
    if (!secondaries) return 0;
    return static_cast<int>(std::ranges::count_if(*secondaries, [](const MapObject* secondary) {
        return secondary->IsUnLocked() && IslandPiece::Of(*secondary).IsBuilt();
    }));
}

// Chooses the target in a fixed order: an unlocked seat first, then a miracle that is hungry. A
// miracle that can't be fed only leads to a message.
void IslandMiracles::ClickSecondaryMiracle(MapObject& secondary) {
    const auto [seatId, miracleId] = GetTagertSeatAndMiracle(secondary.Id());
    if (startFlyToSeat) return;
    MapObject* seat = MapMgr::GetMapObjectEntityByIDForUnlock(seatId);
    MapObject* miracle = GetTagertMiracle(miracleId);
    if (seat) {
        // Must be set before the flight starts. Earlier places leave it false, so several
        // secondary miracles may be in the air at once until one place is left.
        startFlyToSeat = IslandPiece::Of(*seat).SeatAddCount() == kSeatPlaces - 1;
        Fly(secondary, *seat);
    } else if (!miracle) {
        // Returns early so that the guide is not completed by a tap that had no target.
        return IslandPiece::Of(secondary).SetMSWorkerGuideArrow(nullptr);
    } else if (IsHungry(*miracle)) {
        Fly(secondary, *miracle);
    } else if (IslandPiece::Of(*miracle).IsBuilt()) {
        SayIfFullGrown(secondary, *miracle);
    } else {
        ShowToast(kMiracleNotBuilt);
    }
    island::CompleteGuide(TutorialSection::MSSecondaryMiracleGuide);
}

// Looks up seat and miracle again instead of using the second argument, because the map may have
// changed during the flight.
void IslandMiracles::CallbackHandler(MapObject& secondary, MapObject*) {
    const auto [seatId, miracleId] = GetTagertSeatAndMiracle(secondary.Id());
    // Done before the early return below, so that an object that stays on its cell can be tapped
    // again.
    secondary.SetIsCanBeSelected(true);
    MapObject* seat = MapMgr::GetMapObjectEntityByIDForUnlock(seatId);
    MapObject* miracle = GetTagertMiracle(miracleId);
    // If the seat is gone and there is no miracle that can be fed now, the secondary miracle stays on its cell.
    if (!seat && !(miracle && IsHungry(*miracle))) return;
    MapMgr::RemoveMapObjectEntity(secondary);
    if (seat) return PutOnSeat(secondary, *seat, miracleId);
    // `miracle` can't be null here: without a seat, the check above has already returned unless a
    // hungry miracle exists.
    Feed(secondary, *miracle);
}

void IslandMiracles::MS_Put_To_Building_Base_Server(const MapObject& seat, const MapObject& secondary) {
    GameProto::Davidiv_put_to_building_base_event event;
    *event.mutable_source() = island::CoordOf(secondary);
    *event.mutable_target() = island::CoordOf(seat);
    island::Report(CmdProto::PutToBuildingBase, event, "将建筑放到基座中");
}

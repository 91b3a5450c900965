/*
 * Runs the island's two kinds of floating balls and reports what happens to them. An offer ball
 * enters specialBallList either as a new offer or from the server's list. A click on it opens a
 * window whose callback checks the gems, places the object, takes the payment, reports the
 * purchase and removes the ball. A loot ball puts out as many objects as find room and keeps the
 * rest. Reports name a ball by its current position in its list, so that position has to be read
 * before the ball leaves the list.
 */
#include "features/island/balls/island_balls.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/panels/buy_special_ui.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;

constinit std::vector<MapObject*> IslandBalls::specialBallList;

namespace {
constexpr int kNoRoomForAll = 22900011;

int OfferOf(const MapObject& ball) {
    const IslandPiece& piece = IslandPiece::Of(ball);
    return piece.HasStore() ? piece.StoreDataList().front().id : 0;
}

int PriceOf(int offeredId) {
    // An id without a row has the price 0.
    const auto row = TableDataMgr::GetSingleGreenHillData(offeredId);
    return row ? row->specialNeedDiamond : 0;
}

void Count(int id, std::string_view what) {
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenSpecialOfferCount, "特惠球数据统计", Format("id:{0} {1}", id, what));
}

MapObject& Float(int offeredId, Vec3 position, std::int64_t end) {
    MapObject& ball = MapMgr::AddMapObjectOnPosition(Vec3(position.XY()), IslandPiece::kOfferBall);
    // The stored article records what the ball sells: OfferOf reads it back for the price, the
    // purchase and the clean-up after a new islander.
    IslandPiece::Of(ball).AddToStore(offeredId, 1);
    VFXMgr::PlayTrophyBall(ball.Object());
    IslandPiece::Of(ball).InitMsSpecailBall(end);
    if (std::ranges::count(IslandBalls::specialBallList, &ball) > 0) {
        Debug::LogError("重复特惠球加入");
    } else {
        IslandBalls::specialBallList.push_back(&ball);
    }
    return ball;
}

void WritePlace(Position& position, Vec3 place) {
    position.set_x(place.x);
    position.set_y(place.y);
}
}  // namespace

// --- special offers

MapObject* IslandBalls::AddOneSpecialBall(int offeredId, Vec3 position) {
    Count(offeredId, "添加");
    Debug::LogFormat("An offer floats at {0}, {1}", position.x, position.y);
    // Converts seconds to milliseconds, so 3600 becomes 3600000. Widening to 64 bits before the
    // multiplication keeps long durations from overflowing an int.
    const std::int64_t life = std::int64_t{ConstValueMgr::ValueOf(ConstValues::DavidivSpecialOfferDuration)} * 1000;
    return &Float(offeredId, position, TimerMgr::MServerTimestampLong() + life);
}

void IslandBalls::buildSpecialBallUseServerData() {
    // Starting from an empty list makes the index of each ball equal to its place in the server's
    // list, which later reports depend on.
    specialBallList.clear();
    for (const auto& offer : MSModel::msIslandData().special_offer())
        Float(static_cast<int>(offer.id()), {offer.position().x(), offer.position().y(), 0}, offer.expire_time());
}

// Compares addresses, not ids, because several balls may sell the same object. Indexes shift on
// removal: after A leaves [A, B, C], B changes from 1 to 0.
int IslandBalls::GetSpecailIndex(const MapObject& ball) {
    constexpr int kNotListed = 999999;
    const auto found = std::ranges::find(specialBallList, &ball);
    return found == specialBallList.end() ? kNotListed : static_cast<int>(found - specialBallList.begin());
}

void IslandBalls::OnMSSpecialBallClick(MapObject& ball) {
    auto* window = UIMgr::ShowUI<BuySpecialUI>("BuySpecialUI", Ref(&ball));
    if (!window) return;
    // The price and the remaining time are read once, at the click; UnlockMSCallback looks up the
    // price again when the player buys.
    window->RefreshUI(PriceOf(OfferOf(ball)), IslandPiece::Of(ball).MSSpecailBallTimeForm().RemainTime(),
                      OfferOf(ball));
    window->SetDetail(Delegate<void(MapObject&)>(&UnlockMSCallback));
}

void IslandBalls::UnlockMSCallback(MapObject& ball) {
    const int price = PriceOf(OfferOf(ball));
    if (PlayerModel::Data().CurrentGem() < price) {
        auto* window = UIMgr::ShowUI<MSResourceNotEnoughUI>("MSResourceNotEnoughUI", PlayerDataType::CurrentGem);
        if (window) window->SetData(DMDataID::Gem, price);
        return;
    }
    // Placing comes before payment: if nothing could be placed, the function returns with no gems
    // spent and the ball still listed.
    MapObject* bought = island::PutOut(ball.Object().Position(), OfferOf(ball));
    if (!bought) return island::SayBoardIsFull();
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    // The report looks up the ball's index, so it has to come before DelOneSpecialBall; afterwards
    // the lookup would give 999999.
    MS_Unlock_Special_Offer(*bought, ball);
    VFXMgr::PlayItemShowEffect(bought->Object());
    Count(ball.Id(), "开启");
    DelOneSpecialBall(ball);
}

void IslandBalls::DelOneSpecialBall(MapObject& ball) {
    std::erase(specialBallList, &ball);
    IslandPiece::Of(ball).MSSpecailBallTimeForm().StopTiming();
    MapMgr::RemoveMapObjectEntity(ball);
}

void IslandBalls::DelMSSpecialBallForNpc() {
    // Walks over a copy, because DelOneSpecialBall erases from the list itself and would
    // invalidate the loop's iterators.
    for (MapObject* ball : std::vector(specialBallList)) {
        if (MSModel::IsSpareChip(OfferOf(*ball))) DelOneSpecialBall(*ball);
    }
}

void IslandBalls::ClearMSSpecialBallData() {
    // Empties the list and stops the countdowns, but does not remove the ball objects from the
    // map.
    for (MapObject* ball : std::exchange(specialBallList, {}))
        IslandPiece::Of(*ball).MSSpecailBallTimeForm().StopTiming();
}

void IslandBalls::MS_Unlock_Special_Offer(const MapObject& placed, const MapObject& ball) {
    Davidiv_unlock_special_offer_event event;
    event.set_index(GetSpecailIndex(ball));
    event.set_cost_diamond(PriceOf(placed.Id()));
    *event.mutable_coord() = island::CoordOf(placed);
    island::Report(CmdProto::UnlockSpecialOffer, event, "特惠球解锁");
}

void IslandBalls::MS_Delete_Special_Offer(const MapObject& ball) {
    Davidiv_delete_special_offer_event event;
    event.set_index(GetSpecailIndex(ball));
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::DeleteSpecialOffer, event, "特惠球删除");
}

void IslandBalls::MS_Move_Special_Offer(const MapObject& ball) {
    Davidiv_move_special_offer_event event;
    event.set_index(GetSpecailIndex(ball));
    WritePlace(*event.mutable_position(), ball.Object().Position());
    island::Report(CmdProto::MoveSpecialOffer, event, "移动特惠球");
}

// --- loot

void IslandBalls::OpenLootBall(MapObject& ball) {
    const auto& balls = TrophyBallMgr::allTrophyBallList();
    const auto listed = std::ranges::find(balls, &ball);
    const auto record = ball.TrophyBallData();
    if (listed == balls.end() || !record) return;
    // Taken now because the report goes out last, when an emptied ball is no longer in the list.
    const int index = static_cast<int>(listed - balls.begin());

    std::vector<MapObject*> placed;
    // Takes out the whole content and puts back only what could not be placed, in its old order.
    // If three of five objects are placed, two stay in the ball and release_all is sent as false.
    for (const auto& content : std::exchange(record->object_list, {})) {
        if (MapObject* object = island::PutOut(ball.Object().Position(), content->id)) {
            placed.push_back(object);
        } else {
            record->object_list.push_back(content);
        }
    }
    const bool isEmpty = record->object_list.empty();
    // A ball that held nothing to begin with also counts as empty and is removed.
    if (isEmpty) {
        TrophyBallMgr::RemoveTrophyBall(ball);
        MapMgr::RemoveMapObjectEntity(ball);
    } else {
        ball.TrophyBallInit(*record);
        ShowToast(kNoRoomForAll);
    }
    MS_Update_Floating_Server(index, placed, isEmpty);
}

void IslandBalls::MS_Move_Floating_Server(int index, Vec3 position) {
    Davidiv_move_floating_event event;
    event.set_index(index);
    WritePlace(*event.mutable_position(), position);
    island::Report(CmdProto::MoveFloating, event, "移动战利品球");
}

// Takes an index instead of the ball, because OpenLootBall may already have removed the ball when
// it calls this.
void IslandBalls::MS_Update_Floating_Server(int index, const std::vector<MapObject*>& placed, bool releaseAll) {
    Davidiv_update_floating_event event;
    event.set_index(index);
    for (const MapObject* object : placed) *event.add_add_object_list() = island::CoordOf(*object);
    event.set_release_all(releaseAll);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::UpdateFloating, event, "释放战利品球");
}

/*
 * Fills trophy balls, shows their contents in turn and opens them on a tap. The ways to fill a
 * ball all end in the `TrophyBallInit` that takes a record, which copies the contents and shows
 * the first; `DisplayItem` then keeps itself going through a timer. A tap goes from
 * `TrophyBall::Tapped` to `OnTrophyBallClick`, which tries to release each object and passes the
 * indexes of those that left to `TrophyBallMgr`. The ball is then refilled with the rest, or
 * removed if nothing is left.
 */
#include "map/merge/ball_holder.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/scene/pooled_ref.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/content_icon.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/bookings/booking_queue.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"

namespace {
constexpr int kIconPixels = 50;
constexpr float kSecondsPerPicture = 3;
constexpr int kNoRoomText = 22900011, kRoomNeededText = 22900040;

// Places an object that needs no cell, so there is no check for room. A purify power is only
// logged; `Release` still returns true for it, so it leaves the ball.
void ReleaseFloating(const MapObjectData& row, Vec3 from, GameProto::Update_object_event* report) {
    if (row.objectType == MapObject::OBJECT_TYPE_PURIFY_POWER) {
        return Debug::LogError("战利品球中不应该出现净化之力，请排查错误");
    }
    MapObject& object = MapMgr::CreateMapObject(row.id);
    object.Object().SetPosition(from);
    if (!report) return;
    if (object.IsMonster()) {
        *report->add_add_monster() = DataConvert::GetServerMonsterData(object);
    } else if (object.SavePosition()) {
        *report->add_add_sky() = DataConvert::ToSkyData(object);
    }
}

/// Puts an object from a ball on the board. Returns false if there is no room. Discards unknown objects and returns
/// true, so that the ball can still be emptied.
bool Release(MapObjectGameData& content, Vec3 from, GameProto::Update_object_event* report) {
    const auto row = TableDataMgr::GetSingleMapObjectData(content.id);
    if (!row) {
        Debug::LogErrorFormat("A trophy ball holds the unknown object {0}", content.id);
        return true;
    }
    if (row->detachGrid) {
        ReleaseFloating(*row, from, report);
        return true;
    }

    MapGridList occupyGridList;
    if (!MapMgr::GetPlacableGrids(MapMgr::GetPointByWorldPos(from), *row, nullptr, occupyGridList)) return false;
    const Point cell = occupyGridList.front()->point;
    MapObject* object = MapMgr::AddMapObjectOnGrid(cell, content.id);
    if (!object) return false;
    if (!TrophyBallMgr::ShouldInit(content)) {
        // Must come before the report is filled, so that the report describes the object with its
        // restored data.
        object->InitializeGameData(BallHolder::GetOutFromTrophyBall(content), false);
    }
    if (report) *report->add_add_object() = DataConvert::GetAddObjData(*object);
    AnimMgr::PlayTipFlyAnimation_NewYear(*object, from, MapMgr::GetWorldPosByPoint(cell));
    return true;
}
/// Returns the message that the board has no room. Adds the size of the ball's first object that needs more than one
/// cell.
std::string NoRoomFor(const MapObjectGameData& ball) {
    const std::string text = L10NMgr::GetText(kNoRoomText);
    for (const auto& content : ball.object_list) {
        const auto row = TableDataMgr::GetSingleMapObjectData(content->id);
        // Skips unknown objects, areas without exactly two numbers, and single cells: 1 x 2 is
        // named in the message, 1 x 1 is not.
        if (!row || row->area.size() != 2 || row->area[0] * row->area[1] == 1) continue;
        return text + Format(L10NMgr::GetText(kRoomNeededText), row->area[0], row->area[1]);
    }
    return text;
}

class TrophyBall final : public ObjectKind {
public:
    TrophyBall() : ObjectKind(MapObject::OBJECT_TYPE_TROPHY_BALL) {}

    void Tapped(MapObject& ball) const override {
        SoundMgr::PlayClickBubble();
        if (!PlayerProfile::LoadFristTipBall()) {
            PlayerProfile::SaveFristTipBall(1);
            TDGAModel::UserDefineEvent(SelfEvent::FRIST_CLICK_TROPHY_BALL, "");
        }
        ball.Bounce();
        if (!MapKind::Current().IsGarden()) {
            ball.OnTrophyBallClick();
            return;
        }
        // Open the ball only after earlier requests are answered: the server identifies a ball by its index, which
        // those requests may change.
        BookingQueue::Wait([tapped = PooledRef(&ball)](bool isLost) {
            // The ball may be gone by the time the answers arrive. In that case, or if `isLost` is
            // set, nothing opens and the player has to tap again.
            if (!isLost && tapped) tapped->OnTrophyBallClick();
        });
    }
};
const TrophyBall trophyBalls;
}  // namespace

bool BallHolder::IsTrophyBall() const {
    return Self(this).ObjectType() == MapObject::OBJECT_TYPE_TROPHY_BALL;
}

// --- filling

void BallHolder::ResetTrophyBall() {
    includedObjectList.clear();
    trophyBallData = std::make_shared<MapObjectGameData>(Self(this).Id());
    if (!itemSprite) itemSprite = &ContentIconOf(Self(this));
}

void BallHolder::TrophyBallInit(int id) {
    TrophyballInit({id});
}

void BallHolder::TrophyballInit(const std::vector<int>& idList) {
    TrophyBallInit(*TrophyBallMgr::GetNewTrophyBallData(idList));
}

void BallHolder::TrophyBallInit(const MapObjectGameData& data) {
    const auto contents = data.object_list;  // copied, because `ResetTrophyBall` may delete `data`
    ResetTrophyBall();
    for (const auto& content : contents) {
        includedObjectList.push_back(content->id);
        // Both lists grow together, so one index fits both. Each content record is copied, so
        // changing the ball's own copy leaves the source untouched.
        trophyBallData->object_list.push_back(std::make_shared<MapObjectGameData>(*content));
    }
    DisplayItem(0);
}

// --- showing the contents

void BallHolder::DisplayItem(int index) {
    if (includedObjectList.empty() || !itemSprite) return;
    // Wraps around, so the timer can simply ask for the next index: with 3 objects, index 3 shows
    // object 0 again.
    displayItemIndex = index % static_cast<int>(includedObjectList.size());
    const int id = includedObjectList[static_cast<std::size_t>(displayItemIndex)];
    StopTrophyBallTimer();
    // No timer starts for a single object or if `ShowContentIcon` returns false, which ends the
    // rotation until `DisplayItem` is called again.
    if (!ShowContentIcon(Self(this), *itemSprite, id, kIconPixels) || includedObjectList.size() == 1) return;
    refreshItemImageTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsPerPicture, &RefreshItemImageTimerFinish,
                                                             UseRef(&Self(this).Object()));
}

void BallHolder::RefreshItemImageTimerFinish(const std::any& ball) {
    // The timer carries a reference to the scene object instead of a plain pointer to the holder,
    // and nothing happens if that yields no node or no `MapObject`.
    const SceneObject* node = std::any_cast<UseRef>(ball).Get();
    if (BallHolder* holder = node ? node->Get<MapObject>() : nullptr) holder->DisplayItem(holder->displayItemIndex + 1);
}

// --- opening

MapObjectGameData& BallHolder::GetOutFromTrophyBall(MapObjectGameData& data) {
    // Turns the time left into a fixed end: a `dead_time` of 90 seconds at time 1000 gives a
    // `delete_time` of 1090.
    if (data.id == MapObject::OBJECT_ID_SPECIAL_BALL) data.delete_time = TimerMgr::GetSeconds() + data.dead_time;
    return data;
}

bool BallHolder::OnTrophyBallClick() {
    MapObject& self = Self(this);
    const int level = MapIndex::CurrentChapterIndex;
    // Keeps the record alive for the whole method, since `TrophyBallInit` replaces
    // `trophyBallData` below.
    const auto ball = trophyBallData;
    if (!ball || !TrophyBallMgr::CheckDataValid(*ball, level)) {
        RemoveBall();
        return true;
    }

    // On the other maps `Release` gets no report, and the record is updated through
    // `UpdateTrophyBallDataInChapter` instead.
    const bool reports = level == 0 || level == TrophyBallMgr::kAnniversaryMap;
    GameProto::Update_object_event placed;
    placed.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
    DataConvert::ClearDelaySendData();
    const Vec3 place = self.Object().Position();
    std::vector<int> removeObjectIndexList;
    // Goes from the last object to the first, so the indexes are collected in falling order, such
    // as 4, 2, 0. Removing them in that order does not shift those still to come.
    for (auto i = ball->object_list.size(); i-- > 0;) {
        if (Release(*ball->object_list[i], place, reports ? &placed : nullptr)) {
            removeObjectIndexList.push_back(static_cast<int>(i));
        }
    }
    // A ball that was already empty passes this check and is removed below. A ball whose objects
    // all lack room stays as it is and can be tapped again.
    if (removeObjectIndexList.empty() && !ball->object_list.empty()) {
        AnimMgr::PlayFirstLevelTipFromMap(NoRoomFor(*ball), place);
        return false;
    }

    self.Event_ValidClick(self);
    const auto rest = reports ? TrophyBallMgr::UpdateTrophyBallData(*ball, removeObjectIndexList, placed)
                              : TrophyBallMgr::UpdateTrophyBallDataInChapter(*ball, removeObjectIndexList);
    if (reports) DataConvert::SendDelayDataToServer();
    if (!rest || rest->object_list.empty()) {
        RemoveBall();
    } else {
        TrophyBallInit(*rest);
        AnimMgr::PlayFirstLevelTipFromUI(NoRoomFor(*rest), place);
    }
    return true;
}

// The object leaves the board with the last call, so callers must not use the ball afterwards.
void BallHolder::RemoveBall() {
    StopTrophyBallTimer();
    TrophyBallMgr::RemoveTrophyBall(Self(this));
    MapMgr::RemoveMapObjectEntity(Self(this));
}

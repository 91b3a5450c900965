/*
 * Keeps the balls that players get for merge chains, as records grouped by chapter and apart from
 * the objects on the board. `InitFromCache` must run first, because it fills both the records and
 * the list of ball ids. `AddBatterBall` then creates an object together with its record, and when
 * a map has finished loading, `GenerateBatterBall` builds the objects again from the records.
 * Table id and `only_id` together identify a record.
 */
#include "map/objects/producers/batterball_mgr.h"

#include <algorithm>
#include <boost/json.hpp>

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/land/released_powers.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/tilemap/tile_map.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"
#include "storage/result_table.h"
#include "storage/saved_object_json.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<BatterballMgr>;

constinit Ref<BatterballMgr> BatterballMgr::Instance;

namespace {

constexpr Vec3 kMiddleOfMap{0, 12, 0};

constinit int maxOnlyID = 0;            // `only_id` of the next ball
constinit std::vector<int> ballIDList;  // entry k is the id of the ball for a chain of k + 2 merges

MapObject* CreateBall(int id, Point cell) {
    // An id without a row, for example from an old save, gives null, and both callers then skip
    // the ball.
    if (!TableDataMgr::GetSingleMapObjectData(id)) return nullptr;
    MapObject* ball = &MapMgr::CreateMapObject(id, -1);
    ball->Object().SetLocalPosition(MapMgr::entityMap->Coordinate2WorldPosition(cell));
    return ball;
}

class ComboBall final : public ObjectKind {
public:
    ComboBall() : ObjectKind(MapObject::OBJECT_TYPE_BATTER_BALL) {}

    void Tapped(MapObject& ball) const override {
        SoundMgr::PlayClickBubble();
        ball.OnBatterballClick();
    }
};
const ComboBall comboBalls;

}  // namespace

std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& BatterballMgr::BatterballDic() {
    // The map is never deleted, so it can be used until the process ends, whatever the order in
    // which static objects are destroyed.
    static auto* balls = new std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>;
    return *balls;
}

void BatterballMgr::Created() {
    Instance = this;
    MapMgr::Event_MapInitialzeLoadFinish.Add(this, &BatterballMgr::EventMapInitialzeLoadFinish);
}

void BatterballMgr::InitFromCache() {
    Debug::Log("Batterball -> 加载连击球数据");
    // Cleared first, because a second call would otherwise append every id again and break the
    // link between chain length and entry.
    ballIDList.clear();
    for (const auto row : TableDataMgr::GetAllMapObjectDatas()) {
        if (row->objectType == MapObject::OBJECT_TYPE_BATTER_BALL) ballIDList.push_back(row->id);
    }
    BatterballDic().clear();
    ReleasedPowers::Reload();
    const ResultTable table = LocalCache::LoadTable("batter_ball");
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        Guarded([&] { Load(static_cast<int>(table.Integer(row, "index")), table.Text(row, "value")); });
    }
    // Ids start at 1 when no saved ball raises them. The counter is not reset on a reload, so it
    // only grows and no new ball repeats an `only_id` handed out earlier in the run.
    maxOnlyID = std::max(maxOnlyID, 1);
}

std::string BatterballMgr::Saved(int chapterIndex) {
    const auto map = BatterballDic().find(chapterIndex);
    if (map == BatterballDic().end() || map->second.empty()) return "";
    boost::json::array list;
    // Each ball is stored as a string that itself contains JSON, so `Load` has to parse twice:
    // first the list, then each entry.
    for (const auto& ball : map->second) list.emplace_back(boost::json::serialize(ToSavedObject(*ball)));
    return boost::json::serialize(list);
}

void BatterballMgr::Load(int chapterIndex, const std::string& saved) {
    auto& balls = BatterballDic()[chapterIndex];
    balls.clear();
    if (saved.empty()) return;
    const boost::json::value list = boost::json::parse(saved);
    for (const boost::json::value& each : list.as_array()) {
        Guarded([&] {
            balls.push_back(FromSavedObject(boost::json::parse(each.as_string())));
            // Keeps new ids above all loaded ones: after balls with 4 and 9, the next ball gets
            // 10.
            maxOnlyID = std::max(maxOnlyID, balls.back()->only_id + 1);
        });
    }
}

void BatterballMgr::AddBatterBall(int continuousMergeCount, Point point) {
    if (ballIDList.empty()) return;
    // With three ids, a chain of 2 takes entry 0, a chain of 4 takes entry 2, and a chain of 9 is
    // held at entry 2 as well. The check above is needed because the upper limit would be -1 for
    // an empty list.
    const int id = ballIDList[std::clamp(continuousMergeCount - 2, 0, static_cast<int>(ballIDList.size()) - 1)];
    MapObject* ball = CreateBall(id, point);
    if (!ball) return;
    const auto record = DataConvert::ToMapObjectGameData(*ball);
    record->only_id = maxOnlyID++;
    record->x = point.x;
    record->y = point.y;
    // The record must be in the list before `KeepNow`, or the save would miss it. It is filed
    // under the current chapter, which is also the only one that `DeleteBatterBall` searches.
    BatterballDic()[MapIndex::CurrentChapterIndex].push_back(record);
    ReleasedPowers::KeepNow();  // save now: the ball would be lost if the game were killed before the next report
    ball->Init(record->only_id);
}

void BatterballMgr::DeleteBatterBall(int id, int onlyID) {
    const auto map = BatterballDic().find(MapIndex::CurrentChapterIndex);
    if (map == BatterballDic().end()) return;
    const auto ball =
        std::ranges::find_if(map->second, [&](const auto& each) { return each->id == id && each->only_id == onlyID; });
    if (ball != map->second.end()) map->second.erase(ball);
}

void BatterballMgr::GenerateBatterBall(int chapterIndex) {
    const auto map = BatterballDic().find(chapterIndex);
    if (map == BatterballDic().end()) return;
    // Loops over a copy, so a call in the loop that adds or deletes a record cannot invalidate the
    // iteration. The copied pointers also keep each record alive until its turn is over.
    for (const auto& record : std::vector(map->second)) {
        // Cell (0, 0) counts as no saved place, so such a ball appears in the middle of the map.
        const Point saved(record->x, record->y);
        MapObject* ball =
            CreateBall(record->id, saved == Point::zero ? MapMgr::GetPointByWorldPos(kMiddleOfMap) : saved);
        if (!ball) continue;
        const Vec3 place = ball->Object().LocalPosition();
        ball->InitializeGameData(*record, true);
        // Move the ball back, because `InitializeGameData` has mistaken the saved cell for a position.
        ball->Object().SetLocalPosition(place);
        ball->Init(record->only_id);
    }
}

void BatterballMgr::ClearLevelData(int chapterIndex) {
    // An index of 0 or less erases nothing. Only the records in memory go; the saved table changes
    // when it is next written.
    if (chapterIndex > 0) BatterballDic().erase(chapterIndex);
}

void BatterballMgr::EventMapInitialzeLoadFinish() {
    if (IsIn(GameState::MainSceneMode)) return GenerateBatterBall(GlobalVariable::ChapterIndexForBaseCamp);
    if (!IsIn(GameState::AnniversaryScene, GameState::LevelModel, GameState::EventTemplate)) return;
    // A map that does not go on starts without its old balls: their records are dropped instead of
    // being turned into objects.
    if (MapKind::Current().GoesOn()) {
        GenerateBatterBall(MapIndex::CurrentChapterIndex);
    } else {
        ClearLevelData(MapIndex::CurrentChapterIndex);
    }
}

// --- the balls themselves

void ObjectCore::Init(int onlyID) {
    MapObject& self = Self(this);
    // Set before the click below, so the ball already has its id when `ClickOutPut` runs.
    state.batterBallOnlyID = onlyID;
    if (Label* count = self.Object().GetBelow<Label>()) count->SetText("");
    if (self.entitySprite) self.entitySprite->SetColor(ComUtil::Color_A);
    self.Object().SetLocalScale({1, 1, 1});
    // A ball starts its click animation as soon as it is set up, without waiting for a tap. This
    // holds for new balls and for those built from records.
    OnBatterballClick();
}

void ObjectCore::OnBatterballClick() {
    SceneObject& node = Self(this).Object();
    // The output is left to the callback given to the animation. The node may be gone by then, so
    // the reference is checked first.
    AnimMgr::ClickBatterBall(node, [ball = UseRef(&node)] {
        if (ball) ball->Get<MapObject>()->ClickOutPut();
    });
}

/*
 * Keeps the building rows grouped by building id as lists of stars, and turns food into the growth
 * of miracles. Feeding adds experience to the piece and then picks one outcome: nothing more, one
 * more star, the top star, or replacement by the next miracle in the chain. The effect and the
 * report to the server come after that. The star lists sit in one shared map, which
 * `InitUpgradeData` rebuilds and the lookups fill on demand. Harvests are read from the piece's
 * current row and go into its store.
 */
#include "features/island/miracles/island_miracles.h"

#include <map>
#include <numeric>

#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "features/island/island_tools.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/widgets/rich_text_label.h"

namespace {
constexpr int kIsFullGrown = 93000216;

using Stars = std::vector<RowPtr<BuildingData>>;

std::map<int, Stars>& allMiracleDic() {
    static auto* rows = new std::map<int, Stars>;
    return *rows;
}

const Stars& StarsOf(int id) {
    // Loading an island without saved data does not fill `allMiracleDic`.
    if (allMiracleDic().empty()) IslandMiracles::InitUpgradeData();
    // An id without rows gets an empty list here, because `operator[]` inserts one. References
    // into the map survive such inserts, but not the `clear` in `InitUpgradeData`.
    return allMiracleDic()[id];
}

// Looks the item up in the `consumable` list of the miracle's current star. Gives {false, 0} both
// when there is no row and when the item is not listed. Growth is not checked here, so callers
// must test `IsTopMapObject` themselves.
std::pair<bool, int> Nourishment(int itemId, const MapObject& miracle) {
    const RowPtr<BuildingData>& star = IslandPiece::Of(miracle).MSUpgradeData();
    if (!star) return {};
    for (const auto& [id, exp] : DataConvert::GetArticleList(star->consumable)) {
        if (id == itemId) return {true, exp};
    }
    return {};
}

// Swaps the miracle for `nextId` on the same cell. The old piece leaves before the new one is
// added, so that the cell is free. The stored harvest moves over, and so does the surplus
// experience: with 130 points and a maximum of 100, the new miracle starts at star 1 with 30.
IslandPiece& BecomeNext(const IslandPiece& miracle, int nextId) {
    const std::vector<Article> store = miracle.StoreDataList();
    const std::int64_t spareExp = miracle.MapObjectExp() - miracle.MapObjectMaxExp();
    MapMgr::RemoveMapObjectEntity(miracle.Owner());
    MapObject& object = *Ref(MapMgr::AddMapObjectOnGrid(miracle.Owner().StaticPos(), nextId));
    object.RestoreMapObjectStatus(GameProto::MAP_OBJECT_STATUS_NORMAl);
    IslandPiece& next = IslandPiece::Of(object);
    next.InitMSBuild();
    next.SetStoreDataList(store);
    next.InitUpGradeData(1, spareExp);
    next.ShowStoreIcon();
    next.MiracleTimeClear();
    if (next.HasStore()) next.SetMiracleCollectItem(nullptr);
    return next;
}
}  // namespace

// --- the table rows for the stars

void IslandMiracles::InitUpgradeData() {
    allMiracleDic().clear();
    // Rows are appended in table order, and `GetUpgradeData` takes the position as the star, so
    // the table must list the rows of each building from star 1 upwards.
    for (const auto& row : TableDataMgr::GetAllBuildingDatas()) allMiracleDic()[row->buildingId].push_back(row);
}

RowPtr<BuildingData> IslandMiracles::GetUpgradeData(int id, int star) {
    const Stars& stars = StarsOf(id);
    // With five rows, star 0 is clamped to 1 and gives index 0, while star 9 is clamped to 5 and
    // gives index 4. The empty case must be tested first, since `std::clamp` needs an upper bound
    // of at least 1.
    return stars.empty() ? nullptr : stars[std::clamp(star, 1, static_cast<int>(stars.size())) - 1];
}

std::pair<std::int64_t, std::vector<std::int64_t>> IslandMiracles::GetUpGradeProgress(int tagertId) {
    std::vector<std::int64_t> steps;
    for (const auto& row : StarsOf(tagertId)) {
        // Rows with a target of 0 add no step, so targets of 100, 200 and 0 give a sum of 300 and
        // two steps.
        if (row->targetProgress != 0) steps.push_back(row->targetProgress);
    }
    return {std::accumulate(steps.begin(), steps.end(), std::int64_t{0}), steps};
}

RowPtr<BuildingData> IslandMiracles::GetNextBuildingData(const RowPtr<BuildingData>& row) {
    const Stars& stars = StarsOf(row->buildingId);
    const auto found = std::ranges::find(stars, row->id, [](const auto& star) { return star->id; });
    // The distance to the end is 1 for the last star and 0 for a row that is not in the list, and
    // both give back `row`. At index 3 of five rows it is 2, so the row at index 4 is returned.
    return stars.end() - found > 1 ? *std::next(found) : row;
}

// --- feeding

bool IslandMiracles::IsHungry(const MapObject& miracle) {
    const IslandPiece& piece = IslandPiece::Of(miracle);
    return piece.IsBuilt() && !piece.IsTopMapObject();
}

std::pair<bool, int> IslandMiracles::IsCanFeed(const MapObject& item, const MapObject& miracle) {
    return IslandPiece::Of(miracle).IsTopMapObject() ? std::pair(false, 0) : Nourishment(item.Id(), miracle);
}

void IslandMiracles::SayIfFullGrown(const MapObject& item, const MapObject& miracle) {
    // Asks `Nourishment` directly, because `IsCanFeed` returns false for every fully grown miracle
    // and could not tell food from other items.
    if (IslandPiece::Of(miracle).IsTopMapObject() && Nourishment(item.Id(), miracle).first) ShowToast(kIsFullGrown);
}

MapObject* IslandMiracles::GetTagertMiracleForDrag(int itemId) {
    for (MapObject* miracle : MapMgr::GetMsMapObjectEntityListType(MapObjectData::kMiracle)) {
        if (!IslandPiece::Of(*miracle).IsTopMapObject() && Nourishment(itemId, *miracle).first) return miracle;
    }
    return nullptr;
}

// An item that the miracle does not eat counts as 0 experience, but the label, the effect and the
// report still follow, so check `IsCanFeed` first.
void IslandMiracles::AddUpgradeExp(MapObject& miracle, const MapObject& item) {
    const int exp = IsCanFeed(item, miracle).second;
    IslandPiece& piece = IslandPiece::Of(miracle);
    piece.SetMapObjectExp(piece.MapObjectExp() + exp);
    PoolMgr_RichTextGameLabel::GetRichTextGameLabel()->Init(Format("+{0}", exp), miracle.TipMountPosition());

    const RowPtr<BuildingData> row = piece.MSUpgradeData();
    const bool gainsLevel = row && piece.MapObjectExp() >= piece.MapObjectMaxExp();
    // A full level takes precedence over a star, so at most one of the two flags is set.
    const bool gainsStar = row && !gainsLevel && piece.MapObjectExp() >= piece.MapObjectMaxExpForStar();
    IslandPiece* standing = &piece;
    if (gainsStar) {
        // `targetItem` names the next miracle in the chain. A value of 0 marks the end of the
        // chain, where the miracle stays on the board and moves to the top star with its surplus
        // experience.
        piece.GainStar();
    } else if (gainsLevel && row->targetItem == 0) {
        piece.InitUpGradeData(kTopMiracleStar, piece.MapObjectExp() - piece.MapObjectMaxExp());
        Event_SeatToMiracle();  // secondary miracles that are no longer needed stop pulsing
    } else if (gainsLevel) {
        // From here on `standing` is the piece that is on the board, so the refresh and the effect
        // apply to the new miracle.
        standing = &BecomeNext(piece, row->targetItem);
    }
    standing->InitUpgrade();

    if (gainsStar || gainsLevel) SoundMgr::PlayDavidivQijiUp();
    const auto effect = PoolMgr_MSMiracleSkeleton::GetMSMiracleSkeleton();
    effect->PlaceOn(standing->Owner(), 1.5f);
    effect->PlayTiShiSkeleton(gainsStar);
    MS_Feed_Miracle_Server(miracle, item, gainsStar || gainsLevel);
}

void IslandMiracles::MS_Feed_Miracle_Server(const MapObject& miracle, const MapObject& item, bool upgrade) {
    GameProto::Davidiv_feed_miracle_event event;
    *event.add_source_list() = island::CoordOf(item);
    *event.mutable_target() = island::CoordOf(miracle);
    event.set_upgrade(upgrade);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::FeedMiracle, event, "投喂奇迹");
}

void IslandMiracles::CollectMapObjectAddExp(MapObject&, int id, int) {
    while (MapObject* object = MapMgr::GetMapObjectEntityByID(id)) MapMgr::RemoveMapObjectEntity(*object);
}

// --- harvest

void IslandMiracles::HarvestMiraclesResources(MapObject& miracle, bool show) {
    // `show` decides only whether the icon appears; the harvest enters the store either way.
    // Without a star row nothing is added.
    IslandPiece& piece = IslandPiece::Of(miracle);
    if (!piece.MSUpgradeData()) return;
    piece.AddToStore(DataConvert::GetArticleList(piece.MSUpgradeData()->output));
    piece.AddToStore(DataConvert::GetArticleList(piece.MSUpgradeData()->extraOutput));
    if (show) piece.ShowStoreIcon();
}

void IslandMiracles::MS_Skip_Miracle_Wait_Time_Server(MapObject& miracle, float timeLeft) {
    // The price is worked out from `timeLeft` and put in the report; no gems are deducted here.
    const int gems = MSModel::TimeToGem(timeLeft);
    GameProto::Davidiv_skip_miracle_wait_time_event event;
    *event.mutable_coord() = island::CoordOf(miracle);
    event.set_cost_diamond(gems);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::SkipMiracleWaitTime, event, "跳过奇迹等待时间");
}

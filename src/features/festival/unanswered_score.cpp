#include "features/festival/unanswered_score.h"

#include <algorithm>
#include <utility>

#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/short_json.h"
#include "engine/device/preferences.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/map_data_cache.h"
#include "net/unanswered/unanswered.h"
#include "storage/entity_and_monster_data_cache.h"

using Chapters = MajorFestivalsChapterModel;
using Festival = MajorFestivalsModel;

namespace {

struct TappedItem : FestivalItem {
    int score = 0, before = 0;  ///< the item's score, and the result of `WholeScore` before the tap
};
BOOST_DESCRIBE_STRUCT(TappedItem, (), (id, x, y, chapter, score, before))

constexpr Unanswered<TappedItem> kTapped("UnansweredScore");

std::vector<FestivalItem>& AwaitedItems() {
    static std::vector<FestivalItem> items;
    return items;
}
/// Items to remove when the board appears, because the server has already counted their score.
std::vector<FestivalItem>& UsedUp() {
    static std::vector<FestivalItem> items;
    return items;
}

/// Returns all the score that the player has earned in this festival, including the part that was subtracted for
/// reached levels.
int WholeScore() {
    int score = Festival::Integral();
    for (int level = 0; level < Festival::FestivalsLevel(); ++level) {
        const auto row = TableDataMgr::GetSinglePassportData(Festival::GetPassportDataID(level));
        if (row) score += row->needExp;
    }
    return score;
}

/// Counts one tap on the item in the saved board, and removes the item if it has no taps left.
void UseUp(const TappedItem& item) {
    MajorFestivalsChapterInfo& board = Chapters::CurrentChapterInfo();
    if (board.chapter_index != item.chapter || !board.entity_data || !board.map_data) return;
    const auto liesThere = [&](const auto& saved) { return saved && saved->x == item.x && saved->y == item.y; };
    auto& objects = board.entity_data->entityList;
    const auto found =
        std::ranges::find_if(objects, [&](const auto& saved) { return liesThere(saved) && saved->id == item.id; });
    if (found == objects.end()) return;
    if (--(*found)->left_tap_count < 1) {
        objects.erase(found);
        for (const auto& cell : board.map_data->playerDataList) {
            if (liesThere(cell)) cell->entityId = 0;
        }
    }
    Preferences::SetText(Chapters::StorageKey(), ToShortJson(board));
    Preferences::SaveChanges();
}

}  // namespace

FestivalItem FestivalItem::Of(const MapObject& object) {
    const Point cell = object.StaticPos();
    return {object.Id(), cell.x, cell.y, Chapters::CurrentChapterIndex()};
}

MapObject* FestivalItem::OnBoard() const {
    if (!MapMgr::IsInPlay() || !Chapters::IsOnBoard() || Chapters::CurrentChapterIndex() != chapter) return nullptr;
    const MapGrid* cell = MapMgr::GetMapGridData(x, y);
    return cell && cell->entity && cell->entity->Id() == id ? cell->entity : nullptr;
}

Request<>::Handler UnansweredScore::Until(const TapEventData& item, Point cell, Request<>::Handler handler) {
    const TappedItem tapped{
        {item.id, cell.x, cell.y, Chapters::CurrentChapterIndex()}, item.outputCount[1], WholeScore()};
    AwaitedItems().push_back(tapped);
    return kTapped.Until(tapped, [tapped, handler = std::move(handler)](const Answer<>& answer) {
        AwaitedItems().erase(std::ranges::find(AwaitedItems(), FestivalItem(tapped)));
        const bool isThere = tapped.OnBoard();
        handler(answer);
        if (!answer || isThere) return;
        // The item is not on the open board, so remove it from the saved one.
        UseUp(tapped);
        if (Chapters::IsOnBoard()) UsedUp().push_back(tapped);
    });
}

void UnansweredScore::HoldTapped() {
    for (const FestivalItem& item : std::exchange(UsedUp(), {})) {
        if (MapObject* object = item.OnBoard()) MapMgr::RemoveMapObjectEntity(*object);
    }
    for (const FestivalItem& item : AwaitedItems()) {
        MapObject* object = item.OnBoard();
        if (!object) continue;
        object->SetAwaitsAnswer(true);
        object->Object().SetActive(false);
    }
}

void UnansweredScore::Settle() {
    BookedGains booked(WholeScore());
    kTapped.SettleEach([&](const TappedItem& item) {
        if (booked.Include(item.score, item.before)) UseUp(item);
    });
}

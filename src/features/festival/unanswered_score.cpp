#include "features/festival/unanswered_score.h"

#include <algorithm>

#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/unanswered.h"
#include "engine/base/short_json.h"
#include "engine/device/preferences.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_data_cache.h"
#include "storage/entity_and_monster_data_cache.h"

using Chapters = MajorFestivalsChapterModel;
using Festival = MajorFestivalsModel;

namespace {

struct TappedItem {
    int id = 0, x = 0, y = 0, chapter = 0;
    int score = 0, before = 0;  ///< what it gives, and what the player had
};
BOOST_DESCRIBE_STRUCT(TappedItem, (), (id, x, y, chapter, score, before))

constexpr Unanswered<TappedItem> kTapped("UnansweredScore");

/// The whole score of the festival, including what its levels took.
int WholeScore() {
    int score = Festival::Integral();
    for (int level = 0; level < Festival::FestivalsLevel(); ++level) {
        const auto row = TableDataMgr::GetSinglePassportData(Festival::GetPassportDataID(level));
        if (row) score += row->needExp;
    }
    return score;
}

/// One tap of it, on the saved board.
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

Request<>::Handler UnansweredScore::Until(const TapEventData& item, Point cell, Request<>::Handler handler) {
    const TappedItem tapped{.id = item.id,
                            .x = cell.x,
                            .y = cell.y,
                            .chapter = Chapters::CurrentChapterIndex(),
                            .score = item.outputCount[1],
                            .before = WholeScore()};
    return kTapped.Until(tapped, [tapped, handler = std::move(handler)](const Answer<>& answer) {
        handler(answer);
        if (answer && !Chapters::IsOnBoard()) UseUp(tapped);  // the player has left it
    });
}

void UnansweredScore::Settle() {
    BookedGains booked(WholeScore());
    kTapped.SettleEach([&](const TappedItem& item) {
        if (booked.Include(item.score, item.before)) UseUp(item);
    });
}

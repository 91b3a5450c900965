/*
 * Chooses the hint that fits the current chapter and the objects on its board. GuideTipOfChapter
 * rebuilds chapterTipList, lets NextMove look for a move and gives the result to ShowHand, where
 * no move means no hand. Watch ties the examined objects back to GuideTipOfChapter, so a refresh
 * of their position starts the search again. Until StartGuides or AllowGuides sets
 * isStartShowFinishTip nothing is searched; ResetGuides clears it. The signs on the flower and the
 * bones are set on the objects themselves and bypass the hand.
 */
#include "features/chapters/scene/chapter_guides.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/scene/chapter_tip_hand_object.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_hint.h"
#include "map/objects/map_object.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/pools/component_pool.h"

namespace {

constexpr int kStatueChapter = 1, kGrassChapter = 2, kEggChapter = 3, kBoneChapter = 4, kCrystalChapter = 12;
constexpr int kFlowerToHarvest = 20104, kHarvest = 10102;
constexpr int kDoubleTapText = 30300032;
constexpr float kIdleSeconds = 3;

/// Returns the object's cell, or null while the object is being dragged.
const MapGrid* CellOf(const MapObject& object) {
    const MapGridList& cells = object.StaticMapGridList();
    return cells.empty() || object.IsDraged() ? nullptr : cells.front().get();
}

/// Returns the first neighbouring cell on which the player can drop an object.
std::optional<Point> CheckIsCanMove(Point point) {
    // The order of the candidates decides: a free cell below wins over one on the left, then
    // above, then right.
    for (const Point beside : {point.Down(), point.Left(), point.Up(), point.Right()}) {
        const MapGrid* cell = MapMgr::GetMapGridData(beside);
        if (cell && cell->vegetation && cell->IsCured() && !cell->entity) return beside;
    }
    return std::nullopt;
}

/// True if no object stands directly in front of this cell, where it could hide what is on the cell.
bool IsInPlainView(Point point) {
    const MapGrid* front = MapMgr::GetMapGridData(point.DownLeft());
    return !front || !front->entity;
}

}  // namespace

// --- when to show a guide

void ChapterGuides::ResetGuides() {
    RemoveThirdChapterTip();
    // The list is the record of what to unsubscribe from, so it is cleared only after this loop.
    // An entry can be null by now.
    for (const Ref<MapObject>& object : chapterTipList) {
        if (object) object->Event_StaticPosRefresh.RemoveOwner(this);
    }
    chapterTipList.clear();
    isStartShowFinishTip = isThirdChapterCollentOver = false;
    idleTime = -1;
    ShowHand(std::nullopt);
}

void ChapterGuides::AllowGuides() {
    isStartShowFinishTip = true;
    GuideTipOfChapter();
}

void ChapterGuides::StartGuides() {
    const LocalChapterInfo& info = ChapterModel::CurrentChapterInfo();
    const bool waitsForBook = info.index == kStatueChapter || info.index == kGrassChapter;
    // Chapters 1 and 2 start with the hand only if they were not passed before and is_ancient_god
    // is 1; otherwise it waits for AllowGuides.
    const bool knowsTheGod = waitsForBook && info.pass_count == 0 && info.is_ancient_god == 1;
    if (knowsTheGod || info.index == kEggChapter || info.index == kCrystalChapter) isStartShowFinishTip = true;
    if (info.index == kBoneChapter) GuideTipOfFourChapter();
}

void ChapterGuides::CountIdleTime(float seconds) {
    if (idleTime < 0) return;
    idleTime += seconds;
    if (idleTime <= kIdleSeconds) return;
    // This must run while idleTime is still above 3, because MoveAfterIdleTime reads it to tell a
    // pause from a change of the board. After a reset it would read 0 and hide the hand.
    GuideTipOfChapter();
    idleTime = 0;
}

void ChapterGuides::ObjectHasGone(const MapObject& gone) {
    // The old flower has to be released first; GuideTipOfThirdChapter looks for another only when
    // none is held.
    if (thirdChapterMapObject.Get() == &gone) RemoveThirdChapterTip();
    GuideTipOfChapter();
}

void ChapterGuides::Watch(MapObject& object) {
    // The same objects are listed again and again; the check keeps them from collecting another
    // handler each time.
    if (!object.Event_StaticPosRefresh.HasHandlers()) {
        object.Event_StaticPosRefresh.Add(this, &ChapterGuides::GuideTipOfChapter);
    }
}

// --- what to show

void ChapterGuides::GuideTipOfChapter() {
    // Emptied first, because NextMove compares the length of the list with exact counts.
    chapterTipList.clear();
    ShowHand(isStartShowFinishTip ? NextMove() : std::nullopt);
}

/// Adds all objects with this id to `chapterTipList`. Returns the new length of the list.
std::size_t ChapterGuides::AddToList(int id) {
    if (const auto* objects = MapMgr::GetMapObjectEntityListByID(id)) {
        chapterTipList.insert(chapterTipList.end(), objects->begin(), objects->end());
    }
    return chapterTipList.size();
}

std::optional<ChapterGuides::Move> ChapterGuides::NextMove() {
    switch (MapIndex::CurrentChapterIndex) {
        case kStatueChapter:
            AddToList(STATUE);
            return HandGuideOfChapter();
        case kGrassChapter:
            // With exactly 5 grass objects the hand leads to dead land. With 4 or 6, the statues
            // join the list and the hand waits for a pause.
            if (AddToList(SACRED_GRASS) == 5) return GuideTipOfSecondChapter();
            AddToList(STATUE);
            return MoveAfterIdleTime();
        case kEggChapter:
            if (AddToList(DRAGON_EGG) == 3) return MoveAfterIdleTime();
            GuideTipOfThirdChapter();
            return std::nullopt;
        case kCrystalChapter:
            AddToList(DIVINEPOWER);
            return GuideTipOfChapter12();
        default:
            return std::nullopt;
    }
}

std::optional<ChapterGuides::Move> ChapterGuides::MoveAfterIdleTime() {
    // A board change after 2 seconds reads 2, hides the hand and restarts the count at 0.
    // CountIdleTime arrives with more than 3 and gets the move. The first call reads -1 and
    // thereby switches the counting on.
    return std::exchange(idleTime, 0) >= kIdleSeconds ? HandGuideOfChapter() : std::nullopt;
}

std::optional<ChapterGuides::Move> ChapterGuides::HandGuideOfChapter() {
    std::vector<Point> cells, hidden;
    for (const Ref<MapObject>& object : chapterTipList) {
        Watch(*object);
        const MapGrid* cell = CellOf(*object);
        if (cell) (IsInPlainView(cell->point) ? cells : hidden).push_back(cell->point);
    }
    cells.insert(cells.end(), hidden.begin(), hidden.end());  // last, so that the hand begins on a visible object
    // Each listed object must lie still on the board: with 4 objects, one of them being dragged,
    // only 3 cells are found and no hand is shown.
    if (cells.size() < 3 || cells.size() < chapterTipList.size()) return std::nullopt;
    const std::vector<Point> merge = CellsToMerge(cells);
    // The first object goes to a free cell beside the second, so CellsToMerge has to return at
    // least two cells.
    const auto target = CheckIsCanMove(merge[1]);
    if (!target) return std::nullopt;
    return Move{merge[0], *target};
}

/// Suggests moving a grass object from cured land next to a grass object on dead land.
std::optional<ChapterGuides::Move> ChapterGuides::GuideTipOfSecondChapter() {
    std::optional<Point> from;
    for (const Ref<MapObject>& grass : chapterTipList) {
        Watch(*grass);
        const MapGrid* cell = CellOf(*grass);
        if (!cell) return std::nullopt;
        if (!from && cell->IsCured()) {
            from = cell->point;
        } else if (from && cell->Status() == MapGridState::UnlockButDead) {
            const auto target = CheckIsCanMove(cell->point);
            return target ? std::optional(Move{*from, *target}) : std::nullopt;
        }
    }
    return std::nullopt;
}

/// Suggests moving a free crystal next to the crystals on dead land. This land cannot be purified, so only a merge with
/// a free crystal can open it.
std::optional<ChapterGuides::Move> ChapterGuides::GuideTipOfChapter12() {
    constexpr int kCaughtForDeathLock = 6;
    int caught = 0;
    std::optional<Point> from, to;
    for (const Ref<MapObject>& crystal : chapterTipList) {
        Watch(*crystal);
        const MapGrid* cell = CellOf(*crystal);
        if (!cell) continue;
        if (cell->IsCured()) from = cell->point;
        if (cell->Status() != MapGridState::UnlockButDead || !cell->deadLandData || !cell->deadLandData->ignorePure) {
            continue;
        }
        ++caught;
        if (const auto beside = CheckIsCanMove(cell->point)) to = beside;
    }
    // Five caught crystals are not enough. The last suitable crystals in the list decide the move,
    // since from and to are overwritten on the way.
    if (caught < kCaughtForDeathLock || !from || !to) return std::nullopt;
    return Move{*from, *to};
}

void ChapterGuides::GuideTipOfThirdChapter() {
    // Once the harvest has been seen on the board, the sign stays away even if the harvest
    // disappears; only ResetGuides clears the flag.
    if (MapMgr::GetMapObjectEntityByID(kHarvest)) {
        isThirdChapterCollentOver = true;
        RemoveThirdChapterTip();
    }
    if (isThirdChapterCollentOver) return;
    if (!thirdChapterMapObject) thirdChapterMapObject = MapMgr::GetMapObjectEntityByID(kFlowerToHarvest);
    MapObject* flower = thirdChapterMapObject.Get();
    if (!flower || flower->ChapterTip()) return;
    Watch(*flower);
    flower->ShowChapterTip(L10NMgr::GetText(kDoubleTapText), SenceTipEnum::DoubleClick);
}

void ChapterGuides::RemoveThirdChapterTip() {
    const Ref<MapObject> flower = std::exchange(thirdChapterMapObject, nullptr);
    if (!flower) return;
    flower->HideChapterTip();
    flower->Event_StaticPosRefresh.RemoveOwner(this);
}

void ChapterGuides::GuideTipOfFourChapter() {
    const auto* heaps = MapMgr::GetMapObjectEntityListByID(BONE_HEAP);
    if (!heaps) return;
    for (MapObject* heap : *heaps) heap->ShowMapObjectTip(SenceTipEnum::Text);
}

// --- the hand

void ChapterGuides::ShowHand(const std::optional<Move>& move) {
    if (!move) {
        if (tipHand) tipHand->Hide();
        return;
    }
    // The hand is created for the first move and then kept, so TipHand has to check whether it is
    // active.
    if (!tipHand) {
        const auto tipHandTemplate = ResMgr::Load<Template>("ChapterTipHandObject");
        tipHand = tipHandTemplate->Create(nullptr).Get<ChapterTipHandObject>();
    }
    tipHand->InitData(move->from, move->to);
}

ChapterTipHandObject* ChapterGuides::TipHand() const {
    return tipHand && tipHand->Object().IsActive() ? tipHand.Get() : nullptr;
}

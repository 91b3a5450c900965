// Implements `SealedForest`, which is declared in `board_unlock.h`.

#include <algorithm>

#include "core/time/timer.h"
#include "engine/base/random.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"

namespace {

constinit SealedForest::Cells allCells, normalCells, advancedCells;
/// One timer for each cell that shows an effect.
constinit std::vector<DelayAction> sealLockMapGridEffectTimerList;

void StartEffect(SealedForest::Cells& cells);

// Does nothing for a cell without an effect. Cells are matched by address, against the pointer
// that `StartEffect` gave to the timer.
void EndEffect(const MapGrid& cell) {
    const auto timer = std::ranges::find(sealLockMapGridEffectTimerList, &cell,
                                         [](const DelayAction& each) -> const MapGrid* { return each.grid.get(); });
    if (timer == sealLockMapGridEffectTimerList.end()) return;
    VFXMgr::RemoveSealLockForestVFX(cell.point);
    Timer::Remove(*timer);
    sealLockMapGridEffectTimerList.erase(timer);
}

/// Moves an effect to another cell. The new effect must start first, or it could choose the same cell again.
void MoveEffectOn(std::shared_ptr<MapGrid> cell, SealedForest::Cells& cells) {
    // `cell` is a copy of the pointer, so the cell outlives the timer that `EndEffect` removes. If
    // `cells` is empty, nothing new starts and one effect fewer is running afterwards.
    StartEffect(cells);
    EndEffect(*cell);
    cells.push_back(std::move(cell));
}

void StartEffect(SealedForest::Cells& cells) {
    constexpr float kAdvancedLoop = 4;
    // The draw takes the cell out of the list, so it cannot be drawn again while its effect runs.
    // `MoveEffectOn` puts it back.
    const auto cell = SealedForest::GetSeallockVFXGridIndex(cells);
    if (!cell) return;
    const int seconds = RandomInt(20, 60);
    const float begunAt = VFXMgr::PlaySealLockForestVFX(*cell, seconds);
    // The address tells which list was passed. With 30 seconds and a `begunAt` of 1.5, an advanced
    // cell waits 30 + 4 - 1.5 = 32.5 seconds, a normal one 30.
    const float restOfLoop = &cells == &advancedCells ? kAdvancedLoop - begunAt : 0;
    sealLockMapGridEffectTimerList.push_back(Timer::AddDelayFunc(
        static_cast<float>(seconds) + restOfLoop,
        [list = &cells](const std::shared_ptr<MapGrid>& shown) { MoveEffectOn(shown, *list); }, cell));
}

}  // namespace

SealedForest::Cells& SealedForest::allLockMapGridList() {
    return allCells;
}
SealedForest::Cells& SealedForest::seallockNormalMapGridList() {
    return normalCells;
}
SealedForest::Cells& SealedForest::seallockAdvanceMapGridList() {
    return advancedCells;
}
std::size_t SealedForest::CountForestEffects() {
    return sealLockMapGridEffectTimerList.size();
}

void SealedForest::SealLockMapGridAddEffectInit(int normalCount, int advanceCount) {
    // Zero asks for a default: one effect per 100 normal or 6 advanced cells, rounded down, so 250
    // normal cells get 2 and 99 get none. The lists must be filled before this call.
    if (normalCount == 0) normalCount = static_cast<int>(normalCells.size()) / 100;
    if (advanceCount == 0) advanceCount = static_cast<int>(advancedCells.size()) / 6;
    for (int i = 0; i < normalCount; ++i) StartEffect(normalCells);
    for (int i = 0; i < advanceCount; ++i) StartEffect(advancedCells);
}

std::shared_ptr<MapGrid> SealedForest::GetSeallockVFXGridIndex(Cells& seallockList) {
    if (seallockList.empty()) return nullptr;
    // `RandomInt` leaves out its upper bound, so the result is a valid index once the list is
    // known not to be empty.
    const auto drawn = seallockList.begin() + RandomInt(0, static_cast<int>(seallockList.size()));
    auto cell = std::move(*drawn);
    seallockList.erase(drawn);
    return cell;
}

void SealedForest::ClearSealLockMapGridEffect() {
    MapMgr::throwItemAnimationPrefab().RecycleAllInstance();
    for (const DelayAction& timer : std::exchange(sealLockMapGridEffectTimerList, {})) Timer::Remove(timer);
    for (Cells* cells : {&allCells, &normalCells, &advancedCells}) cells->clear();
}

void SealedForest::ClearUnlockSeallockRelatedData(Point, MapGrid& mapGrid) {
    // A cell with an effect has been drawn from its list, so the loop below would not stop the
    // effect. Without this call, the timer would later put the opened cell back through
    // `MoveEffectOn`.
    EndEffect(mapGrid);
    for (Cells* cells : {&allCells, &normalCells, &advancedCells}) {
        std::erase_if(*cells, [&](const auto& cell) { return cell.get() == &mapGrid; });
    }
}

#include "storage/own_board.h"

#include <algorithm>

#include "core/app/global_variable.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "map/board/map_mgr.h"
#include "storage/local_cache.h"

namespace {

struct DeviceMap {
    GameState map;
    void (*save)();
    bool needsBoard;  ///< then a save waits for it, as for the map of a chapter that has just been paid for
};
constexpr DeviceMap kMapsOfDevice[] = {
    {GameState::LevelModel, [] { LocalCache::SaveChapterData(true); }, true},
    {GameState::EventTemplate, &LocalCache::SaveMajorFestivalsData, true},
    {GameState::PlunderMode, &PlunderInProgressModel::SaveRunningRaid, false},
};

constinit bool isDue = false;
constinit float sinceSave = 0;

const DeviceMap* PresentMap() {
    const auto* found = std::ranges::find(kMapsOfDevice, GlobalVariable::GetGameState(), &DeviceMap::map);
    return found == std::end(kMapsOfDevice) ? nullptr : found;
}

bool IsBoardComplete() {
    return LocalCache::KnowsCountdowns() && !MapMgr::isMapInitializeLoading && !MapMgr::isMapClearing &&
           !MapMgr::MapGrids().IsEmpty();
}

void SaveWhenDue() {
    const DeviceMap* present = PresentMap();
    isDue |= !present;  // the way there may have been paid for
    sinceSave += FrameClock::UnscaledSeconds();
    if (!present || (!isDue && sinceSave < OwnBoard::kLongestUnsaved)) return;
    if (!present->needsBoard || IsBoardComplete()) OwnBoard::Save();
}
const FrameSystem saving{Phase::Show, &SaveWhenDue, 1};  // the player sees his frame first

}  // namespace

void OwnBoard::SaveSoon() {
    isDue = true;
}

void OwnBoard::Save() {
    isDue = false;
    sinceSave = 0;
    if (const DeviceMap* present = PresentMap()) Guarded(present->save);
}

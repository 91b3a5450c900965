#include "storage/own_board.h"

#include <algorithm>

#include "account/login/other_device.h"
#include "core/app/global_variable.h"
#include "core/player/unanswered/own_deed.h"
#include "core/player/unanswered/unanswered.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "map/board/map_mgr.h"
#include "net/net_mgr.h"
#include "storage/local_cache.h"

namespace {

struct Writer {
    GameState map;
    void (*save)();
    /// true if `save` must wait until the board has loaded
    bool needsBoard;
};
constexpr Writer kOwnBoards[] = {
    {GameState::LevelModel, [] { LocalCache::SaveChapterData(true); }, true},
    {GameState::EventTemplate, &LocalCache::SaveMajorFestivalsData, true},
    {GameState::PlunderMode, &PlunderInProgressModel::SaveRunningRaid, false},
};

constinit bool isDue = false;
constinit float sinceSave = 0;

const Writer* PresentWriter() {
    const auto* found = std::ranges::find(kOwnBoards, GlobalVariable::GetGameState(), &Writer::map);
    return found == std::end(kOwnBoards) ? nullptr : found;
}

bool IsBoardComplete() {
    return LocalCache::KnowsCountdowns() && MapMgr::IsInPlay();
}

void SaveWhenDue() {
    const Writer* writer = PresentWriter();
    // On maps without a `writer`, nothing is saved here. Set `isDue` there, so that the next board that has one is
    // saved as soon as the player arrives: the player may have paid to enter.
    isDue |= !writer;
    // Usually the player's next report also sends the held ones. On maps with a `writer`, merges and the like are not
    // reported, so send the held reports here.
    if (writer && NetMgr::IsHolding() && OwnDeed::IsDone()) OtherDevice::LeaveMark();
    sinceSave += FrameClock::UnscaledSeconds();
    if (!writer || OwnBoard::IsHeldBack() || (!isDue && sinceSave < OwnBoard::kLongestUnsaved)) return;
    if (!writer->needsBoard || IsBoardComplete()) OwnBoard::Save();
}
const FrameSystem saving{Phase::Show, &SaveWhenDue, 1};  // runs after the frame has been drawn

}  // namespace

bool OwnBoard::IsHeldBack() {
    return NetMgr::IsHolding() && !OwnDeed::IsDone();
}

void OwnBoard::SaveSoon() {
    isDue = true;
}

void OwnBoard::Save() {
    isDue = false;
    sinceSave = 0;
    const Writer* writer = PresentWriter();
    if (!writer) return;
    UnansweredRecords::SetAnswered();
    Guarded(writer->save);
}

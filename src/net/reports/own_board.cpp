#include "net/reports/own_board.h"

#include <array>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/list.hpp>

#include "core/app/global_variable.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/unanswered/unanswered.h"
#include "storage/local_cache.h"

namespace {

struct BoardRow {
    void (*save)() = nullptr;
    bool (*isReady)() = nullptr;
};
constinit std::array<BoardRow, boost::mp11::mp_size<boost::describe::describe_enumerators<GameState>>::value> writers{};

constinit bool isDue = false;
constinit float sinceSave = 0;

const BoardRow* PresentWriter() {
    const BoardRow& row = writers[static_cast<std::size_t>(GlobalVariable::GetGameState())];
    return row.save ? &row : nullptr;
}

void SaveWhenDue() {
    const BoardRow* writer = PresentWriter();
    // On maps without a `writer`, nothing is saved here. Set `isDue` there, so that the next board that has one is
    // saved as soon as the player arrives: the player may have paid to enter.
    isDue |= !writer;
    // Usually the player's next report also sends the held ones. On maps with a `writer`, merges and the like are not
    // reported, so send the held reports here.
    if (writer && NetMgr::IsHolding() && OwnDeed::IsDone()) OtherDevice::LeaveMark();
    sinceSave += FrameClock::UnscaledSeconds();
    if (!writer || OwnBoard::IsHeldBack() || (!isDue && sinceSave < OwnBoard::kLongestUnsaved)) return;
    if (!writer->isReady || (LocalCache::KnowsCountdowns() && writer->isReady())) OwnBoard::Save();
}
const FrameSystem saving{Phase::Show, &SaveWhenDue, 1};  // runs after the frame has been drawn

}  // namespace

OwnBoard::Writer::Writer(GameState map, void (*save)(), bool (*isReady)()) {
    writers[static_cast<std::size_t>(map)] = {save, isReady};
}

bool OwnBoard::IsHeldBack() {
    return NetMgr::IsHolding() && !OwnDeed::IsDone();
}

void OwnBoard::SaveSoon() {
    isDue = true;
}

void OwnBoard::Save() {
    isDue = false;
    sinceSave = 0;
    const BoardRow* writer = PresentWriter();
    if (!writer) return;
    UnansweredRecords::SetAnswered();
    Guarded(writer->save);
}

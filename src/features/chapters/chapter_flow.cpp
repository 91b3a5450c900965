#include "features/chapters/chapter_flow.h"

#include <optional>
#include <span>
#include <utility>

#include "features/chapters/chapter_model.h"

namespace {
using enum ChapterSignal;
using enum ChapterState;

struct Transition {
    ChapterState from;
    ChapterSignal signal;
    ChapterState to;
};

// The following events change the state without these tables, whatever state the run is in:
//     the chapter selection opens, or the run is reset    ChapterScelet
//     the board has loaded                                InChapterScene
//     a moment after the goal was met                     ChapterSuccess
//     no cured cell is left, unless the goal is met       ChapterFailed
//     the player leaves the run, or the scores after it   ChapterEnd
//     the player goes home without a run, or logs in      None
constexpr Transition kSteps[] = {
    {InChapterScene, Begin, ChapterStart},
    {ChapterRun, BannerOver, ChallengeCountDown},
    {ChallengeCountDown, CountDownOver, ChapterStart},
    {ChapterStart, FirstFrame, ChapterRun},

    {ChallengeCountDown, GiveUp, ChapterFailed},
    {ChapterStart, GiveUp, ChapterFailed},
    {ChapterRun, GiveUp, ChapterFailed},
};

/// The signals that pause a run. `to` is the state to which `Uncover` returns.
constexpr Transition kPauses[] = {
    {InChapterScene, Cover, ChapterRun},  // the panel with a challenge's goal
    {ChallengeCountDown, Cover, ChallengeCountDown},
    {ChapterStart, Cover, ChapterStart},
    {ChapterRun, Cover, ChapterRun},
};

constinit ChapterState afterPause = ChapterRun;

std::optional<ChapterState> Next(std::span<const Transition> table, ChapterState state, ChapterSignal signal) {
    for (const Transition& row : table) {
        if (row.from == state && row.signal == signal) return row.to;
    }
    return std::nullopt;
}

}  // namespace

void ChapterFlow::Take(ChapterSignal signal) {
    const ChapterState state = ChapterModel::ChapterStatus();
    if (state == ChapterPause) {
        if (signal == Uncover) return ChapterModel::SetChapterStatus(std::exchange(afterPause, ChapterRun));
        // The start of a run goes on behind a panel. Remember the state that it has reached, so that `Uncover` returns
        // to it.
        afterPause = Next(kSteps, afterPause, signal).value_or(afterPause);
    } else if (const auto resumed = Next(kPauses, state, signal)) {
        afterPause = *resumed;
        ChapterModel::SetChapterStatus(ChapterPause);
    } else if (const auto next = Next(kSteps, state, signal)) {
        ChapterModel::SetChapterStatus(*next);
    }
}

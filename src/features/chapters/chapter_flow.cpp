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

// Outside of this table, from any state:
//     the choice of chapters shows, or the run is reset   ChapterScelet
//     the board has loaded                                InChapterScene
//     a moment after the goal was found met               ChapterSuccess
//     no cured cell is left, unless the goal is met       ChapterFailed
//     the player leaves the run or its settlement         ChapterEnd
//     he goes home from the choice, or logs in            None
constexpr Transition kSteps[] = {
    {InChapterScene, Begin, ChapterStart},
    {ChapterRun, BannerOver, ChallengeCountDown},
    {ChallengeCountDown, CountDownOver, ChapterStart},
    {ChapterStart, FirstFrame, ChapterRun},

    {ChallengeCountDown, GiveUp, ChapterFailed},
    {ChapterStart, GiveUp, ChapterFailed},
    {ChapterRun, GiveUp, ChapterFailed},
};

/// Transitions into `ChapterPause`, and `Uncover` from there to the state in the last column.
constexpr Transition kPauses[] = {
    {InChapterScene, Cover, ChapterRun},  // the goal of a challenge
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
        // The start goes on beneath the panel.
        afterPause = Next(kSteps, afterPause, signal).value_or(afterPause);
    } else if (const auto resumed = Next(kPauses, state, signal)) {
        afterPause = *resumed;
        ChapterModel::SetChapterStatus(ChapterPause);
    } else if (const auto next = Next(kSteps, state, signal)) {
        ChapterModel::SetChapterStatus(*next);
    }
}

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

// The transitions of a run, except pauses. Other code sets further states, such as `ChapterSuccess`, with
// `SetChapterStatus`.
constexpr Transition kSteps[] = {
    {InChapterScene, Begin, ChapterStart},
    {ChapterRun, BannerOver, ChallengeCountDown},
    {ChallengeCountDown, CountDownOver, ChapterStart},
    {ChapterStart, FirstFrame, ChapterRun},

    {ChallengeCountDown, GiveUp, ChapterFailed},
    {ChapterStart, GiveUp, ChapterFailed},
    {ChapterRun, GiveUp, ChapterFailed},
};

/// The states in which `Cover` pauses a run. `to` is the state after the pause.
constexpr Transition kPauses[] = {
    {InChapterScene, Cover, ChapterRun},  // a challenge begins with a panel that shows its goal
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
        // Signals such as `BannerOver` also arrive during a pause. They change the state that follows the pause.
        afterPause = Next(kSteps, afterPause, signal).value_or(afterPause);
    } else if (const auto resumed = Next(kPauses, state, signal)) {
        afterPause = *resumed;
        ChapterModel::SetChapterStatus(ChapterPause);
    } else if (const auto next = Next(kSteps, state, signal)) {
        ChapterModel::SetChapterStatus(*next);
    }
}

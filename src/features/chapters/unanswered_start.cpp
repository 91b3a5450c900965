#include "features/chapters/unanswered_start.h"

#include <algorithm>
#include <vector>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"

namespace {

struct Start {
    int level = 0, energy = 0;  ///< what the player had before
    int nextPoint = 0;          ///< the second when his energy would have grown
};
BOOST_DESCRIBE_STRUCT(Start, (), (level, energy, nextPoint))

constexpr Unanswered<Start> kStarts("UnansweredStart");

/// The chapters whose next start is free. Earlier versions kept the unanswered one here, too.
struct PaidStarts {
    int level = 0, energy = 0, nextPoint = 0;
    std::vector<int> paid;
};
BOOST_DESCRIBE_STRUCT(PaidStarts, (), (level, energy, nextPoint, paid))

constexpr PlayerRecord<PaidStarts> kPaidStarts("UnansweredStarts");

void KeepPaid(const std::vector<int>& paid) {
    if (paid.empty()) return kPaidStarts.Delete();
    kPaidStarts.Save({.paid = paid});
}

/// What he would have now if the server had taken nothing.
int EnergyWithoutStart(const Start& start) {
    const PlayerData& player = PlayerModel::Data();
    const int seconds = TimerMgr::GetSeconds() - start.nextPoint;
    if (start.nextPoint == 0 || seconds < 0 || player.ApRecoverTime() == 0) return start.energy;
    const int regained = 1 + seconds / player.ApRecoverTime();
    return std::max(start.energy, std::min(start.energy + regained, player.APCeiling()));
}

void AddPaid(int level) {
    PaidStarts starts = kPaidStarts.Load().value_or(PaidStarts());
    if (std::ranges::count(starts.paid, level) > 0) return;
    starts.paid.push_back(level);
    KeepPaid(starts.paid);
}

void SettleStart(const Start& start) {
    if (PlayerModel::Data().CurrentAP() < EnergyWithoutStart(start)) AddPaid(start.level);
}

}  // namespace

Request<>::Handler UnansweredStart::Until(int level, Request<>::Handler handler) {
    const auto begin = [level, handler](const Answer<>& answer) {
        handler(answer);
        if (answer) AddPaid(level);  // the game may end on the way to its board
    };
    if (IsPaid(level)) return begin;
    const PlayerData& player = PlayerModel::Data();
    return kStarts.Until({level, player.CurrentAP(), player.ApRecoverTimestamp()}, begin);
}

void UnansweredStart::BoardIsSaved(int level) {
    PaidStarts starts = kPaidStarts.Load().value_or(PaidStarts());
    if (std::erase(starts.paid, level) > 0) KeepPaid(starts.paid);
}

void UnansweredStart::Settle() {
    if (const auto starts = kPaidStarts.Load(); starts && starts->level != 0) {
        kStarts.Keep({starts->level, starts->energy, starts->nextPoint});
        KeepPaid(starts->paid);
    }
    kStarts.SettleEach(&SettleStart);
}

bool UnansweredStart::IsPaid(int level) {
    const auto starts = kPaidStarts.Load();
    return starts && std::ranges::count(starts->paid, level) > 0;
}

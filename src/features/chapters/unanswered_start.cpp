#include "features/chapters/unanswered_start.h"

#include <algorithm>
#include <vector>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_record.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"

namespace {

struct Starts {
    int level = 0, energy = 0;  ///< the chapter that waits for an answer, and what the player had before
    int nextPoint = 0;          ///< the second when his energy would have grown
    std::vector<int> paid;
};
BOOST_DESCRIBE_STRUCT(Starts, (), (level, energy, nextPoint, paid))

constexpr PlayerRecord<Starts> kKeptStarts("UnansweredStarts");

Starts KeptStarts() {
    return kKeptStarts.Load().value_or(Starts());
}

void KeepStarts(const Starts& starts) {
    if (starts.level == 0 && starts.paid.empty()) return kKeptStarts.Delete();
    kKeptStarts.Save(starts);
}

/// What he would have now if the server had taken nothing.
int EnergyWithoutStart(const Starts& starts) {
    const PlayerData& player = PlayerModel::Data();
    const int seconds = TimerMgr::GetSeconds() - starts.nextPoint;
    if (starts.nextPoint == 0 || seconds < 0 || player.ApRecoverTime() == 0) return starts.energy;
    const int regained = 1 + seconds / player.ApRecoverTime();
    return std::max(starts.energy, std::min(starts.energy + regained, player.APCeiling()));
}

}  // namespace

void UnansweredStart::Keep(int level) {
    if (IsPaid(level)) return;
    Starts starts = KeptStarts();
    starts.level = level;
    starts.energy = PlayerModel::Data().CurrentAP();
    starts.nextPoint = PlayerModel::Data().ApRecoverTimestamp();
    KeepStarts(starts);
}

void UnansweredStart::Drop(int level) {
    Starts starts = KeptStarts();
    starts.level = 0;
    std::erase(starts.paid, level);
    KeepStarts(starts);
}

void UnansweredStart::Settle() {
    Starts starts = KeptStarts();
    if (starts.level == 0) return;
    if (PlayerModel::Data().CurrentAP() < EnergyWithoutStart(starts)) starts.paid.push_back(starts.level);
    starts.level = 0;
    KeepStarts(starts);
}

bool UnansweredStart::IsPaid(int level) {
    return std::ranges::count(KeptStarts().paid, level) > 0;
}

#include "features/chapters/unanswered_start.h"

#include <algorithm>
#include <vector>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_record.h"
#include "core/player/unanswered/unanswered.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"
#include "features/chapters/chapter_model.h"
#include "protocol/messages.h"

namespace {

struct Start {
    int level = 0, energy = 0;  ///< `energy` is the player's energy before the start
    int nextPoint = 0;          ///< when the next point of energy was due, in server seconds; 0 if it was full
    int price = 0, second = 0;  ///< energy that the start costs, and time of the request
};
BOOST_DESCRIBE_STRUCT(Start, (), (level, energy, nextPoint, price, second))

constexpr Unanswered<Start> kStarts("UnansweredStart");

/// The chapters whose next start is free, because the player has already paid for it.
struct PaidStarts {
    std::vector<int> paid;
};
BOOST_DESCRIBE_STRUCT(PaidStarts, (), (paid))

constexpr PlayerRecord<PaidStarts> kPaidStarts("UnansweredStarts");

void KeepPaid(const std::vector<int>& paid) {
    if (paid.empty()) return kPaidStarts.Delete();
    kPaidStarts.Save({paid});
}

/// Returns the energy that the player would have now without spending any.
int Regrown(int energy, int nextPoint) {
    const PlayerData& player = PlayerModel::Data();
    const int seconds = TimerMgr::GetSeconds() - nextPoint;
    if (nextPoint == 0 || seconds < 0 || player.ApRecoverTime() == 0) return energy;
    const int regained = 1 + seconds / player.ApRecoverTime();
    return std::max(energy, std::min(energy + regained, player.APCeiling()));
}

/// True if the player's energy shows that the server has charged for the start. Also true if the energy would be the
/// same without the charge: the player then gets the benefit of the doubt.
bool IsProbablyPaid(const Start& start) {
    const PlayerData& player = PlayerModel::Data();
    const int untouched = Regrown(start.energy, start.nextPoint);
    if (player.CurrentAP() < untouched) return true;
    const int nextPoint = start.nextPoint != 0 ? start.nextPoint : start.second + player.ApRecoverTime();
    return start.price > 0 && Regrown(start.energy - start.price, nextPoint) >= untouched;
}

void AddPaid(int level) {
    PaidStarts starts = kPaidStarts.Load().value_or(PaidStarts());
    if (std::ranges::count(starts.paid, level) > 0) return;
    starts.paid.push_back(level);
    KeepPaid(starts.paid);
}

void SettleStart(const Start& start) {
    if (IsProbablyPaid(start)) AddPaid(start.level);
}

}  // namespace

void UnansweredStart::Send(Request<>& request, const GameProto::Start_level_event& event, Request<>::Handler handler) {
    const auto level = static_cast<int>(event.level());
    const auto begin = [level, handler](const Answer<>& answer) {
        handler(answer);
        // The player has paid, but the run can only be continued once its board has been saved. Until then, the next
        // start is free.
        if (answer) AddPaid(level);
    };
    if (IsPaid(level)) {
        request.Send(CmdProto::EnterLevel, event, begin);
        return;
    }
    const auto record = [level] {
        const PlayerData& player = PlayerModel::Data();
        return Start{.level = level,
                     .energy = player.CurrentAP(),
                     .nextPoint = player.ApRecoverTimestamp(),
                     .price = ChapterModel::CurrentChapterNeedAp(),
                     .second = TimerMgr::GetSeconds()};
    };
    kStarts.Send(request, CmdProto::EnterLevel, event, record, begin);
}

void UnansweredStart::BoardIsSaved(int level) {
    PaidStarts starts = kPaidStarts.Load().value_or(PaidStarts());
    if (std::erase(starts.paid, level) > 0) KeepPaid(starts.paid);
}

void UnansweredStart::Settle() {
    kStarts.SettleEach(&SettleStart);
}

bool UnansweredStart::IsPaid(int level) {
    const auto starts = kPaidStarts.Load();
    return starts && std::ranges::count(starts->paid, level) > 0;
}

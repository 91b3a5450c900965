#include "net/unanswered/early_deeds.h"

#include <limits>
#include <memory>
#include <tuple>

#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"
#include "net/reports/held_reports.h"
#include "net/reports/own_board.h"
#include "net/unanswered/kept_lists.h"

namespace {

struct KeptDeed : EarlyDeeds::Deed {
    int single = 0;  ///< distinguishes equal deeds that must not be added up
    int number = 0;  ///< number of the deed's row in `UnansweredRecords`
    /// The key contains the minute, because a festival may end between two equal deeds.
    std::tuple<int, int, int, int> Key() const { return {kind, id, second / 60, single}; }

    BOOST_DESCRIBE_CLASS(KeptDeed, (), (kind, id, count, second, single), (), (number))
};

KeptLists<KeptDeed>& Deeds() {
    static KeptLists<KeptDeed> deeds;
    return deeds;
}

/// Maps `EarlyDeeds::name` to the id of the player whose data for the feature is loading.
std::map<std::string_view, int>& LoadingPlayers() {
    static std::map<std::string_view, int> players;
    return players;
}

}  // namespace

EarlyDeeds::EarlyDeeds(std::string_view deedsName, std::function<void(const Deed&)> countDeed)
    : name(deedsName), count(std::move(countDeed)) {
    Deeds().Add(name);
}

void EarlyDeeds::Await() const {
    LoadingPlayers()[name] = PlayerModel::Data().UserID();
}

bool EarlyDeeds::AreAwaited() const {
    const auto found = LoadingPlayers().find(name);
    return found != LoadingPlayers().end() && found->second == PlayerModel::Data().UserID();
}

void EarlyDeeds::Count(const Deed& deed, bool addsUp) const {
    if (!Keep(deed, addsUp)) count(deed);
}

bool EarlyDeeds::Keep(const Deed& deed, bool addsUp) const {
    if (HeldReports::AreDue()) {
        Hold(deed, addsUp);
        return true;
    }
    if (!AreAwaited()) return false;
    auto& deeds = Deeds().Of(name);
    KeptDeed now{{deed.kind, deed.id, deed.count, TimerMgr::GetSeconds()}};
    while (!addsUp && deeds.contains(now.Key())) ++now.single;
    KeptDeed& sum = deeds[now.Key()];
    now.count += sum.count;
    now.number = sum.number;
    sum = now;
    sum.number = UnansweredRecords::KeepSoon(name, ToJson(sum), sum.number);
    OwnBoard::SaveSoon();  // save the board as well: after a crash, it must match the kept deeds
    return true;
}

void EarlyDeeds::Hold(const Deed& deed, bool addsUp) const {
    // one sum for each map, because `HeldReports` may drop the deeds of a single map
    using Key = std::tuple<std::string_view, int, int, int, GameState>;
    static std::map<Key, std::weak_ptr<Deed>> sums;
    std::weak_ptr<Deed>& last = sums[{name, deed.kind, deed.id, deed.second / 60, GlobalVariable::GetGameState()}];
    if (const auto sum = last.lock(); sum && addsUp) {
        sum->count += deed.count;
        return;
    }
    const auto sum = std::make_shared<Deed>(deed);
    last = sum;
    HeldReports::Join([*this, sum, addsUp] { Count(*sum, addsUp); });
}

void EarlyDeeds::CountKept(std::int64_t since) const {
    LoadingPlayers().erase(name);
    for (const auto& [key, deed] : std::exchange(Deeds().Of(name), {})) {
        UnansweredRecords::Settle(deed.number, [&] {
            if (deed.second >= since && deed.count != 0) count(deed);
        });
    }
}

void EarlyDeeds::Forget() const {
    CountKept(std::numeric_limits<std::int64_t>::max());
}

void EarlyDeeds::DropAll() {
    Deeds().DropAll();
}

/*
 * Remembers deeds that are done before the list they belong to is ready to count them. `Await`
 * opens a list, `Keep` sums deeds in memory, a frame system writes changed lists to the local
 * cache, and `Count` hands the deeds over and settles the row. Lists belong to one user and are
 * dropped from memory when the user id changes.
 */
#include "core/player/early_deeds.h"

#include <algorithm>
#include <map>
#include <tuple>
#include <utility>
#include <vector>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "storage/local_cache.h"
#include "storage/own_board.h"
#include "storage/storage_notices.h"

using Deed = EarlyDeeds::Deed;

namespace {

struct KeptDeed {
    int kind = 0, id = 0, count = 0;
    int second = 0;  ///< of the server, when it was done last
};
BOOST_DESCRIBE_STRUCT(KeptDeed, (), (kind, id, count, second))

struct KeptDeeds {
    std::vector<KeptDeed> deeds;
};
BOOST_DESCRIBE_STRUCT(KeptDeeds, (), (deeds))

struct List {
    /// By kind, id and minute: a festival may end meanwhile.
    std::map<std::tuple<int, int, int>, KeptDeed> deeds;
    int number = 0;  ///< of its row
    bool isAwaited = false, isChanged = false;
};

struct Lists {
    int user = 0;
    // The keys are views that do not own their text, so a list's name must outlive its entry.
    std::map<std::string_view, List> lists;
};
Lists& TheLists() {
    static Lists memory;
    return memory;
}

// Deeds of the same kind and id within one minute share an entry that carries the latest second.
// Deeds at seconds 125 and 170 both fall into minute 2 and become one entry with second 170; one
// at 180 starts another.
void AddUp(List& list, const KeptDeed& deed) {
    KeptDeed& sum = list.deeds[{deed.kind, deed.id, deed.second / 60}];
    sum = {deed.kind, deed.id, sum.count + deed.count, std::max(sum.second, deed.second)};
}

List& ListOf(std::string_view name) {
    Lists& now = TheLists();
    const int user = PlayerModel::Data().UserID();
    if (std::exchange(now.user, user) != user) now.lists.clear();
    const auto [found, isNew] = now.lists.try_emplace(name);
    List& list = found->second;
    // Stored records are read just once, when the list is created; adding them again would double
    // the counts.
    if (!isNew || !LocalCache::IsOpen()) return list;
    for (const auto& [number, record] : UnansweredRecords::Unsettled(name)) {  // of an earlier run
        Guarded([&] {
            for (const KeptDeed& deed : FromJson<KeptDeeds>(record).deeds) AddUp(list, deed);
        });
        list.number = number;
    }
    return list;
}

void WriteRow(std::string_view name, List& list) {
    KeptDeeds kept;
    for (const auto& [key, deed] : list.deeds) kept.deeds.push_back(deed);
    list.number = UnansweredRecords::Keep(name, ToJson(kept), list.number);
    // Cleared last, so that a list whose write throws still counts as changed.
    list.isChanged = false;
}

void WriteChanged() {
    if (!LocalCache::IsOpen()) return;
    for (auto& [name, list] : TheLists().lists) {
        if (list.isChanged) WriteOrTell([&] { WriteRow(name, list); });
    }
}
const FrameSystem afterWhatWasDone{Phase::Show, &WriteChanged, 10};

}  // namespace

void EarlyDeeds::Await() const {
    ListOf(name).isAwaited = true;
}

bool EarlyDeeds::AreAwaited() const {
    return ListOf(name).isAwaited;
}

bool EarlyDeeds::Keep(const Deed& deed) const {
    List& list = ListOf(name);
    if (!list.isAwaited) return false;
    AddUp(list, {deed.kind, deed.id, deed.count, TimerMgr::GetSeconds()});
    list.isChanged = true;
    OwnBoard::SaveSoon();  // what was done there is kept, too
    return true;
}

// Empties the list before calling `count`, so deeds kept by the callback cannot mix with those
// being counted. Entries last done before `since` are left out, as are sums of 0, such as 3 and
// -3. Resetting the number keeps a later write from reusing the settled row.
void EarlyDeeds::Count(std::int64_t since, const std::function<void(const Deed&)>& count) const {
    List& list = ListOf(name);
    list.isAwaited = list.isChanged = false;
    const auto deeds = std::exchange(list.deeds, {});
    const auto countAll = [&] {
        for (const auto& [key, deed] : deeds) {
            if (deed.second >= since && deed.count != 0) Guarded([&] { count({deed.kind, deed.id, deed.count}); });
        }
    };
    if (const int number = std::exchange(list.number, 0)) {
        UnansweredRecords::Settle(number, countAll);
    } else {
        countAll();
    }
}

// The seconds are `int` values and never reach this limit, so nothing is counted, but the list is
// emptied and its row settled.
void EarlyDeeds::Forget() const {
    constexpr std::int64_t kNever = std::numeric_limits<std::int64_t>::max();
    Count(kNever, [](const Deed&) {});
}

void EarlyDeeds::DropAll() {
    // Lists that are awaited stay so. The row numbers go back to 0 because the rows are deleted
    // next.
    for (auto& [name, list] : TheLists().lists) list = {.isAwaited = list.isAwaited};
    UnansweredRecords::DeleteIf([](const std::string& record) { return !FromJson<KeptDeeds>(record).deeds.empty(); });
}

/*
 * Tracks, for each counter, the reported changes that the server has not answered, and finds out
 * after a loss which of them it lacks. `Begin` adds a change to the record and saves it at once;
 * `End` removes it when answered, or only from the awaited part when lost. `Settle` then compares
 * the server's present count with the record and has the difference sent again. Entries live in
 * memory for one user at a time, and answered changes are written back together in the frame's
 * `Show` phase.
 */
#include "core/player/unanswered_counts.h"

#include <algorithm>
#include <map>
#include <vector>

#include "account/login/reload_after_reconnect.h"
#include "core/player/unanswered.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "storage/local_cache.h"
#include "storage/own_board.h"
#include "storage/storage_notices.h"

namespace {

/// Two sums, for the server may have got a rise and not the fall that came after it.
struct Changes {
    // `fall` holds negative changes, so it is at most 0 and `rise` at least 0; the clamp in
    // `Settle` relies on this.
    int rise = 0, fall = 0;
    int& Of(int change) { return change > 0 ? rise : fall; }
    bool IsNone() const { return rise == 0 && fall == 0; }
};
BOOST_DESCRIBE_STRUCT(Changes, (), (rise, fall))

struct Count {
    int first = 0, second = 0;  ///< the counter
    int before = 0;             ///< what the server has without the open changes
    Changes unheard;            ///< the open ones
};
BOOST_DESCRIBE_STRUCT(Count, (), (first, second, before, unheard))

/// What only records of counters have.
struct Counted {
    Changes unheard;
};
BOOST_DESCRIBE_STRUCT(Counted, (), (unheard))

struct Entry {
    Count count;
    Changes awaited;  ///< the part of the open changes that may still be answered
    int reports = 0;  ///< in which these are
    int number = 0;   ///< of the row
    bool isChanged = false;
};
using Entries = std::map<UnansweredCounts::Counter, Entry>;

struct Counters {
    int user = 0;
    std::map<std::string_view, Entries> lists;
};
Counters& TheCounters() {
    static Counters memory;
    return memory;
}

// Another user's entries are dropped before the lookup. Rows are read only when the feature's list
// is new; nothing in them is awaited, so `Settle` treats all their open changes as lost.
Entries& EntriesOf(std::string_view name) {
    Counters& now = TheCounters();
    const int user = PlayerModel::Data().UserID();
    if (now.user != user) now.lists.clear();
    now.user = user;
    const auto [list, isNew] = now.lists.try_emplace(name);
    if (!isNew) return list->second;
    for (const auto& [number, record] : UnansweredRecords::Unsettled(name)) {  // of earlier runs
        Guarded([&] {
            const auto count = FromJson<Count>(record);
            list->second[{count.first, count.second}] = {.count = count, .number = number};
        });
    }
    return list->second;
}

void Write(std::string_view name, Entry& entry) {
    entry.number = UnansweredRecords::Keep(name, ToJson(entry.count), entry.number);
    entry.isChanged = false;
}

/// Writes it or, when nothing is open any more, ends it.
void Update(std::string_view name, Entries& entries, Entries::iterator entry) {
    if (!entry->second.count.unheard.IsNone() || entry->second.reports != 0) return Write(name, entry->second);
    // From here on, the caller's iterator and references into the entry are invalid.
    UnansweredRecords::Delete(entry->second.number);
    entries.erase(entry);
}

void WriteAnswered() {
    Transaction all(LocalCache::Connection());
    for (auto& [name, entries] : TheCounters().lists) {
        for (auto entry = entries.begin(); entry != entries.end();) {
            // Advanced first, because `Update` may erase the entry.
            const auto present = entry++;
            if (present->second.isChanged) Update(name, entries, present);
        }
    }
    all.Commit();
}

// While the cache is closed, the flags stay set, so a later frame writes the changes.
void WriteIfChanged() {
    const auto isChanged = [](const auto& entry) { return entry.second.isChanged; };
    const bool isDue = std::ranges::any_of(
        TheCounters().lists, [&](const auto& list) { return std::ranges::any_of(list.second, isChanged); });
    if (isDue && LocalCache::IsOpen()) WriteOrTell(&WriteAnswered);
}
const FrameSystem afterWhatTheyCounted{Phase::Show, &WriteIfChanged, 10};

}  // namespace

void UnansweredCounts::Begin(Counter counter, int before, int change) const {
    const auto [found, isNew] = EntriesOf(name).try_emplace(counter);
    Entry& entry = found->second;
    // Later reports ignore the `before` passed in, because `End` keeps the record's own value
    // current.
    if (isNew) entry.count = {counter.first, counter.second, before};
    entry.count.unheard.Of(change) += change;
    entry.awaited.Of(change) += change;
    ++entry.reports;
    Write(name, entry);
    OwnBoard::SaveSoon();  // what was counted there is kept, too
}

void UnansweredCounts::End(Counter counter, int change, bool isLost, bool isBooked) const {
    if (isLost && ask) AskAfterReconnect(ask);
    const auto found = EntriesOf(name).find(counter);
    if (found == EntriesOf(name).end()) return;
    Entry& entry = found->second;
    entry.awaited.Of(change) -= change;
    --entry.reports;
    // A lost change stays in `unheard` but is no longer awaited; this gap is what `Settle`
    // examines.
    if (isLost) return;
    entry.count.unheard.Of(change) -= change;
    if (isBooked) entry.count.before += change;
    entry.isChanged = true;
}

void UnansweredCounts::Settle(const std::function<std::optional<int>(Counter)>& present,
                              const std::function<void(Counter, int missing)>& sendAgain) const {
    if (!LocalCache::IsOpen()) return;
    Entries& entries = EntriesOf(name);
    // Copied first, because `Update` can erase entries and `sendAgain` may add some.
    std::vector<Counter> counters;
    for (const auto& [counter, entry] : entries) counters.push_back(counter);
    for (const Counter counter : counters) {
        Guarded([&] {
            const auto entry = entries.find(counter);
            Count& count = entry->second.count;
            const Changes awaited = entry->second.awaited;
            const Changes lost{count.unheard.rise - awaited.rise, count.unheard.fall - awaited.fall};
            if (lost.IsNone()) return;
            const std::optional<int> now = present(counter);
            // With 10 before, a lost rise of 5, a lost fall of -2 and 15 now, 10 + 5 - 2 - 15 = -2
            // is missing: the rise arrived, the fall did not. For a counter that has gone, nothing
            // is missing.
            const int missing = now ? count.before + lost.rise + lost.fall - *now : 0;
            Transaction both(LocalCache::Connection());
            count.unheard = awaited;
            count.before = now.value_or(0);
            Update(name, entries, entry);
            // Never repeats more than was lost, even if the server's count has moved for another
            // reason.
            const int unbooked = std::clamp(missing, lost.fall, lost.rise);
            if (unbooked != 0) sendAgain(counter, unbooked);
            both.Commit();
        });
    }
}

void UnansweredCounts::DropAll() {
    // Cleared along with the rows, so that no entry keeps the number of a deleted row.
    TheCounters().lists.clear();
    UnansweredRecords::DeleteIf([](const std::string& record) { return !FromJson<Counted>(record).unheard.IsNone(); });
}

/*
 * Keeps, for each counter, the server's last known value and the changes reported since, in memory
 * and as a row in the records. `Begin` adds a change before its report leaves, and `End` takes it
 * out once the reply tells its fate. A lost change leaves `awaited` but stays in `unheard`;
 * `Settle` later compares that difference with the server's value and reports what is missing. The
 * lists behind `Counts()` are shared by all instances and found by name.
 */
#include "net/unanswered/unanswered_counts.h"

#include <algorithm>
#include <vector>

#include "core/player/unanswered/own_deed.h"
#include "net/reports/own_board.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/unanswered/kept_lists.h"
#include "storage/local_cache.h"

namespace {

/// The sum of a counter's increases, and that of its decreases. They are separate because the server may have missed
/// only one of them.
struct Changes {
    int rise = 0, fall = 0;
    // Decreases are added up as negative numbers, so `rise + fall` is the net change.
    int& Of(int change) { return change > 0 ? rise : fall; }
    bool IsNone() const { return rise == 0 && fall == 0; }
};
BOOST_DESCRIBE_STRUCT(Changes, (), (rise, fall))

struct Count {
    int first = 0, second = 0;  ///< the key of the counter
    int before = 0;             ///< the server's value without the unanswered changes
    Changes unheard;            ///< unanswered changes
    Changes awaited;            ///< the part of `unheard` whose reply may still arrive
    int number = 0;             ///< row number in `UnansweredRecords`
    UnansweredCounts::Counter Key() const { return {first, second}; }

    BOOST_DESCRIBE_CLASS(Count, (), (first, second, before, unheard), (), (awaited, number))
};

KeptLists<Count>& Counts() {
    static KeptLists<Count> counts;
    return counts;
}

}  // namespace

UnansweredCounts::UnansweredCounts(std::string_view countsName, void (*askServer)())
    : name(countsName), ask(askServer) {
    Counts().Add(name);
}

void UnansweredCounts::Begin(Counter counter, int before, int change) const {
    const auto [found, isNew] = Counts().Of(name).try_emplace(counter);
    Count& count = found->second;
    // An existing entry keeps its own `before`, which leaves out the earlier unanswered changes.
    // With 10 on the server, +3 and then +2 (called with 13) give `before` 10 and a rise of 5.
    if (isNew) count = {counter.first, counter.second, before};
    count.unheard.Of(change) += change;
    count.awaited.Of(change) += change;
    count.number = UnansweredRecords::Keep(name, ToJson(count), count.number);
    OwnBoard::SaveSoon();  // save the board as well, so that it matches the saved changes after a crash
}

void UnansweredCounts::End(Counter counter, int change, bool isLost, bool isBooked) const {
    if (isLost && ask) AskAfterReconnect(ask);
    auto& counts = Counts().Of(name);
    const auto found = counts.find(counter);
    if (found == counts.end()) return;
    Count& count = found->second;
    count.awaited.Of(change) -= change;
    // The change now counts only in `unheard`, which is how `Settle` recognizes it as lost.
    if (isLost) return;
    count.unheard.Of(change) -= change;
    // A booked change moves into `before`: 10 with a rise of 5 becomes 13 with a rise of 2 after
    // the reply to +3. A refused change just disappears.
    if (isBooked) count.before += change;
    if (!count.unheard.IsNone()) {
        UnansweredRecords::KeepSoon(name, ToJson(count), count.number);
    } else {
        UnansweredRecords::Drop(count.number);
        counts.erase(found);
    }
}

void UnansweredCounts::Settle(const std::function<std::optional<int>(Counter)>& present,
                              const std::function<void(Counter, int missing)>& sendAgain) const {
    if (!LocalCache::IsOpen()) return;
    const OwnDeed earlier;
    auto& counts = Counts().Of(name);
    // The keys are copied because the loop below erases entries, which would invalidate an
    // iterator over `counts`.
    std::vector<Counter> counters;
    for (const auto& [counter, count] : counts) counters.push_back(counter);
    for (const Counter counter : counters) {
        Guarded([&] {
            const auto found = counts.find(counter);
            Count& count = found->second;
            const Changes lost{count.unheard.rise - count.awaited.rise, count.unheard.fall - count.awaited.fall};
            if (lost.IsNone()) return;
            const std::optional<int> now = present(counter);
            // With `before` 10, lost changes of +5 and -2, and 15 on the server, 13 was expected,
            // so -2 is missing: only the decrease got lost. Nothing is missing from a counter that
            // no longer exists.
            const int missing = now ? count.before + lost.rise + lost.fall - *now : 0;
            Transaction both(LocalCache::Connection());
            // The entry must be up to date before `sendAgain`, because a new `Begin` for this
            // counter would add the change to it once more.
            count.unheard = count.awaited;
            count.before = now.value_or(0);
            if (!count.unheard.IsNone()) {
                UnansweredRecords::Keep(name, ToJson(count), count.number);
            } else {
                UnansweredRecords::Delete(count.number);
                counts.erase(found);
            }
            // Never sends more than was lost, even if the server's value has also changed for
            // other reasons.
            const int unbooked = std::clamp(missing, lost.fall, lost.rise);
            if (unbooked != 0) sendAgain(counter, unbooked);
            both.Commit();
        });
    }
}

void UnansweredCounts::DropAll() {
    Counts().DropAll();
}

#pragma once

#include <string>

#include "server/frame/mail.h"

namespace GameProto {
class Activity_base_data;
}

namespace Server {

/// A request that arrives within this many seconds after a deadline may have been sent before it.
constexpr int kSlowLine = 10;

/// One round of a repeating activity. `start` and `end` are Unix times in seconds.
struct Period {
    bool isOpen = false;
    int round = 0;  ///< number of the round; features reset the player's progress when it changes
    std::int64_t start = 0, end = 0;
};

/// Returns the current round of an activity. Between two rounds, returns the previous one; before the first start,
/// returns the first one. Rounds begin and end at midnight UTC. In content/calendar/NAME.json, `days` is the length of
/// a round, `everyDays` the time from one start to the next, and `firstDay` the number of days from the world's first
/// day to the first start. With `ago`, returns the round of `ago` seconds ago.
Period PeriodOf(World& world, const std::string& name, std::int64_t ago = 0);

/// Returns the current round, or the next one if none is running.
Period PeriodAhead(World& world, const std::string& name, std::int64_t ago = 0);

/// True until `end`. A wait of at most `longest` seconds that ends later than possible was begun while the computer's
/// date was wrong; it counts as over.
inline bool IsWaiting(const Call& call, std::int64_t end, std::int64_t longest) {
    return call.Now() < end && end <= call.Now() + longest;
}

/// True if a fight that began at this time may still be going on.
inline bool MayStillFight(const Call& call, std::int64_t begin) {
    constexpr std::int64_t kLongestFight = 300;
    return IsWaiting(call, begin + kLongestFight, kLongestFight);
}

/// Returns the contents of content/calendar/NAME.json: the activity's dates and its other settings.
Row Plan(World& world, const std::string& name);
Row Plan(Call& call, const std::string& name);

/// Returns the place in the player's save where `SavedForRound` keeps the data of an earlier or a later round.
std::string& OtherRound(Call& call, const google::protobuf::Message& record, bool isLater);

/// Returns the player's saved data about this round of an activity, which is empty at first. `Record` must have a field
/// `round`. Keeps the data of the last earlier and the last later round: if that round returns, the computer's date was
/// wrong for a while. With `StartOfDay(call.Now())` as the round, returns the data about today.
template <class Record>
Record& SavedForRound(Call& call, decltype(Record().round()) round) {
    auto& record = call.Saved<Record>();
    if (record.round() == round) return record;
    const Record last = record;
    record.Clear();
    record.set_round(round);
    for (const bool isLater : {false, true}) {
        std::string& kept = OtherRound(call, record, isLater);
        Record other;
        // an empty record would be taken for that of round 0
        if (kept.empty() || !other.ParseFromString(kept) || other.round() != round) continue;
        record = other;
        kept.clear();
    }
    OtherRound(call, record, last.round() > round) = last.SerializeAsString();
    return record;
}
/// Returns the player's saved data about the current round of the activity in content/calendar/NAME.json.
template <class Record>
Record& SavedForRound(Call& call, const std::string& name) {
    return SavedForRound<Record>(call, PeriodOf(call.world, name).start);
}

/// Mails the rewards that the player has won in a round before `current`, but has not claimed. `take(call, record)`
/// returns these rewards and marks them as claimed in the record. If the computer's date is set back, the round
/// continues with these marks. Call this in `CatchUp`, before a handler begins the next round. `name` is the text id of
/// the activity's name.
template <class Record, class Take>
void MailUnclaimed(Call& call, decltype(Record().round()) current, int name, Take take) {
    auto& record = call.Saved<Record>();
    if (record.round() == 0 || record.round() >= current) return;
    SendUnclaimedRewards(call, take(call, record), name);
    // A later round was interrupted if the date was too early for a while.
    Record later;
    if (!later.ParseFromString(OtherRound(call, record, true))) return;
    if (later.round() > record.round() && later.round() < current)
        SendUnclaimedRewards(call, take(call, SavedForRound<Record>(call, later.round())), name);
}
/// Mails the unclaimed rewards of the activity in content/calendar/NAME.json, `ago` seconds after the end of a round.
/// By default, mails them at once, because the client asks for its mails a second after midnight.
template <class Record, class Take>
void MailUnclaimed(Call& call, const std::string& calendar, int name, Take take, std::int64_t ago = 0) {
    MailUnclaimed<Record>(call, PeriodAhead(call.world, calendar, ago).start, name, take);
}

/// Returns an entry for the client's list of activities, with the texts, limit, price and rewards of this row of a
/// calendar file. The caller adds the type and the player's progress.
GameProto::Activity_base_data ListedActivity(Call& call, const Row& row, unsigned id, std::int64_t end);

/// Opens the activity: moves its calendar so that this round begins today.
void OpenPeriod(World& world, const std::string& name, int round);
/// Closes the activity until `OpenPeriod` is called.
void ClosePeriod(World& world, const std::string& name);

}  // namespace Server

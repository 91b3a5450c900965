#pragma once

#include <string>

#include "server/frame/call.h"

namespace GameProto {
class Activity_base_data;
}

namespace Server {

/// One round of a repeating activity. `start` and `end` are Unix times in seconds.
struct Period {
    bool isOpen = false;
    int round = 0;  ///< number of the round; features reset the player's progress when it changes
    std::int64_t start = 0, end = 0;
};

/// Returns the current round of an activity. Between two rounds, returns the previous one; before the first start,
/// returns the first one. Rounds begin and end at midnight UTC. In content/calendar/NAME.json, `days` is the length of
/// a round, `everyDays` the time from one start to the next, and `firstDay` the number of days from the world's first
/// day to the first start.
Period PeriodOf(World& world, const std::string& name);

/// Returns the current round, or the next one if none is running.
Period PeriodAhead(World& world, const std::string& name);

/// True until `end`. A wait of at most `longest` seconds that ends later than possible was begun while the computer's
/// date was wrong; it counts as over.
inline bool IsWaiting(const Call& call, std::int64_t end, std::int64_t longest) {
    return call.Now() < end && end <= call.Now() + longest;
}

/// Returns the contents of content/calendar/NAME.json: the activity's dates and its other settings.
Row Plan(World& world, const std::string& name);
Row Plan(Call& call, const std::string& name);

/// Returns the place in the player's save where `SavedForRound` keeps the data of the round before.
std::string& RoundBefore(Call& call, const google::protobuf::Message& record);

/// Returns the player's saved data about this round of an activity, which is empty at first. `Record` must have a field
/// `round`. Keeps the data of the round before: if that round returns, the computer's date was wrong for a while.
template <class Record>
Record& SavedForRound(Call& call, decltype(Record().round()) round) {
    auto& record = call.Saved<Record>();
    if (record.round() == round) return record;
    const std::string last = record.SerializeAsString();
    std::string& before = RoundBefore(call, record);
    if (!record.ParseFromString(before) || record.round() != round) record.Clear();
    record.set_round(round);
    before = last;
    return record;
}
/// Returns the player's saved data about the current round of the activity in content/calendar/NAME.json.
template <class Record>
Record& SavedForRound(Call& call, const std::string& name) {
    return SavedForRound<Record>(call, PeriodOf(call.world, name).start);
}

/// Returns an entry for the client's list of activities, with the texts, limit, price and rewards of this row of a
/// calendar file. The caller adds the type and the player's progress.
GameProto::Activity_base_data ListedActivity(Call& call, const Row& row, unsigned id, std::int64_t end);

/// Opens the activity: moves its calendar so that this round begins today.
void OpenPeriod(World& world, const std::string& name, int round);
/// Closes the activity until `OpenPeriod` is called.
void ClosePeriod(World& world, const std::string& name);

}  // namespace Server

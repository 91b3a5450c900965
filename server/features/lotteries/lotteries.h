#pragma once

#include "server/feature.h"

namespace ConfProto {
class Item;
}

namespace Server::Lotteries {

/// All that content/calendar/NAME.json says beside its days.
Row Plan(Call& call, const std::string& name);
/// The present round, moved so that its days end at the midnight that the client counts by; as it was so many seconds
/// ago.
Period LocalPeriod(Call& call, const std::string& name, int ago = 0);
/// The day of that round, from 0; -1 while it is closed.
int Today(Call& call, const std::string& name, int ago = 0);
void Write(const Items& items, google::protobuf::RepeatedPtrField<ConfProto::Item>& lines);

/// Fills an entry of the list of open activities.
template <class Config>
void Announce(Call& call, const std::string& name, Config& config) {
    const Period period = LocalPeriod(call, name);
    const Row plan = Plan(call, name);
    config.set_status(period.isOpen);
    config.set_title(call.tables.Say(plan.Text("title")));
    config.set_desc(call.tables.Say(plan.Text("text")));
    config.set_start_time(period.start);
    config.set_end_time(period.end);
    config.set_level(plan.Number("level"));
}

/// The player's record, emptied when another round has begun.
template <class Record>
Record& SavedForRound(Call& call, const std::string& name) {
    auto& record = call.Saved<Record>();
    const std::int64_t round = PeriodOf(call.world, name).start;
    if (record.round() != round) record.Clear();
    record.set_round(round);
    return record;
}

void RegisterSignInCalendar(Registry& on);
void RegisterFireworks(Registry& on);
void RegisterRoulette(Registry& on);

}  // namespace Server::Lotteries

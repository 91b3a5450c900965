#pragma once

#include "server/feature.h"

namespace ConfProto {
class Item;
}

namespace Server::Lotteries {

/// Returns content/calendar/NAME.json, which describes the activity besides its dates.
Row Plan(Call& call, const std::string& name);
/// Returns the round that is current now, or that was current `ago` seconds ago. Start and end are moved to midnight in
/// the server's time zone, because the client counts the days of the round from its start.
Period LocalPeriod(Call& call, const std::string& name, int ago = 0);
/// Returns the day of the round that `LocalPeriod` returns, from 0, or -1 if that round is not running.
int Today(Call& call, const std::string& name, int ago = 0);
void Write(const Items& items, google::protobuf::RepeatedPtrField<ConfProto::Item>& lines);

/// Fills an entry in the list of open activities.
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

/// Returns the player's record, cleared if it belongs to an earlier round.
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

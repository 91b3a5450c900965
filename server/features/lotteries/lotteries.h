#pragma once

#include "server/feature.h"

namespace ConfProto {
class Item;
}

namespace Server::Lotteries {

/// Like `PeriodOf`, but `start` and `end` are at midnight in the server's time zone, 8 hours before midnight UTC. The
/// round still opens at midnight UTC. `isOpen` stays true for `ago` seconds after `end`.
Period LocalPeriod(Call& call, const std::string& name, int ago = 0);
/// Returns the current day of the round, counted from 0, or -1 if the round is not open. With `ago`, returns the day as
/// it was `ago` seconds ago.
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

/// Returns how many prizes are left on the roulette, or 0 if it is closed.
int SpinsLeft(Call& call);

void RegisterSignInCalendar(Registry& on);
void RegisterFireworks(Registry& on);
void RegisterRoulette(Registry& on);

}  // namespace Server::Lotteries

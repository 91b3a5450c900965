/*
 * Shifts the rounds into the server's time zone, counts their days, writes item lists into
 * messages, and registers the lotteries together as one feature.
 */
#include "server/features/lotteries/lotteries.h"

namespace Server::Lotteries {

Period LocalPeriod(Call& call, const std::string& name, int ago) {
    Period period = PeriodOf(call.world, name);
    period.start -= kServerZone;
    period.end -= kServerZone;
    period.isOpen = period.isOpen && call.Now() - ago < period.end;
    return period;
}

int Today(Call& call, const std::string& name, int ago) {
    const Period period = LocalPeriod(call, name, ago);
    // The round opens 8 hours into day 0, so 15 hours after the opening gives 23 / 24 = 0, and 16
    // hours gives day 1.
    return period.isOpen ? static_cast<int>((call.Now() - ago - period.start) / kDay) : -1;
}

void Write(const Items& items, google::protobuf::RepeatedPtrField<ConfProto::Item>& lines) {
    for (const auto& [id, count] : items) {
        ConfProto::Item& line = *lines.Add();
        line.set_id(id);
        line.set_count(static_cast<int>(count));
    }
}

static void Register(Registry& on) {
    RegisterSignInCalendar(on);
    RegisterFireworks(on);
    RegisterRoulette(on);
}
static const Feature feature("lotteries", Register);

}  // namespace Server::Lotteries

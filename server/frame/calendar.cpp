/*
 * Works out which round of a repeating activity is running, from the activity's calendar file, the
 * world's first day and any date set by hand. Rounds are not stored but calculated from an origin,
 * the start of round 0, whenever they are needed. OpenPeriod and ClosePeriod therefore only change
 * the world record, which PeriodOf reads on its next call.
 */
#include "server/frame/calendar.h"

#include "engine/base/files.h"
#include "protocol/messages.h"
#include "server/frame/goods.h"
#include "server/frame/save.pb.h"

namespace Server {

namespace {
// The time between starts is never shorter than a round, so rounds can't overlap, and it is at
// least one day, so PeriodOf can divide by it. With 7 `days` and no larger `everyDays`, rounds
// follow each other without a gap.
std::int64_t Interval(const Row& entry) {
    return std::max({entry.Number("everyDays"), entry.Number("days"), 1}) * kDay;
}

/// Returns the start of round 0.
std::int64_t OriginOf(World& world, const std::string& name, const Row& entry) {
    const ServerSave::World& record = world.Record();
    const std::int64_t firstDay = StartOfDay(record.founded_at());
    const std::int64_t origin = record.moved_periods().contains(name) ? record.moved_periods().at(name)
                                                                      : firstDay + entry.Number("firstDay") * kDay;
    // If the world's first day is still to come, the computer's date was or is wrong. Count from long ago, so that the
    // activities don't stay closed until then.
    constexpr int kRoundsBefore = 10'000;
    // Moving the origin by whole intervals keeps the days on which rounds start.
    return world.Now() < firstDay - kDay ? origin - kRoundsBefore * Interval(entry) : origin;
}
}  // namespace

Row Plan(World& world, const std::string& name) {
    // The name becomes part of a file path, so it is checked before anything is read.
    if (!StaysInside(name)) throw std::invalid_argument("no period: " + name);
    return world.tables.File("calendar/" + name + ".json");
}
Row Plan(Call& call, const std::string& name) {
    return Plan(call.world, name);
}

Period PeriodOf(World& world, const std::string& name, std::int64_t ago) {
    const Row entry = Plan(world, name);
    const std::int64_t origin = OriginOf(world, name, entry), now = world.Now() - ago;
    Period period;
    // With 3 `days` every 7, the middle of day 9 after the origin is in round 9 / 7 = 1, which
    // runs from day 7 up to day 10. On day 11 the round is still 1, but no longer open. Times
    // before the origin count as 0 and give round 0.
    period.round = static_cast<int>(std::max<std::int64_t>(now - origin, 0) / Interval(entry));
    period.start = origin + period.round * Interval(entry);
    period.end = period.start + entry.Number("days") * kDay;
    // The end itself is outside the round. Closing an activity affects only this flag; its rounds
    // are still counted.
    period.isOpen = now >= period.start && now < period.end && !world.Record().closed_periods().contains(name);
    return period;
}

Period PeriodAhead(World& world, const std::string& name, std::int64_t ago) {
    Period period = PeriodOf(world, name, ago);
    if (world.Now() - ago < period.end) return period;
    const std::int64_t interval = Interval(Plan(world, name));
    // On day 11 of the example in PeriodOf, this gives round 2, from day 14 to day 17. `isOpen` is
    // already false here, because the earlier round has ended.
    ++period.round;
    period.start += interval;
    period.end += interval;
    return period;
}

std::string& OtherRound(Call& call, const google::protobuf::Message& record, bool isLater) {
    const char* which = isLater ? " of a later round" : " of the round before";
    // There is one place per message type and direction. Asking for a missing one creates it
    // empty, which SavedForRound takes as nothing kept.
    return (*call.player.Record().mutable_features())[record.GetTypeName() + which];
}

GameProto::Activity_base_data ListedActivity(Call& call, const Row& row, unsigned id, std::int64_t end) {
    GameProto::Activity_base_data record;
    record.set_only_id(id);
    record.set_status(true);
    record.set_name_cn(row.Child("name").Text("CN"));
    record.set_name_en(row.Child("name").Text("EN"));
    record.set_des_cn(row.Child("text").Text("CN"));
    record.set_des_en(row.Child("text").Text("EN"));
    record.set_end_time(end);
    record.set_max_count(row.Number("limit"));
    record.set_vip_exp(row.Number("vipExp"));
    record.set_discount(static_cast<float>(row.Real("discount")));
    *record.mutable_reward_data_list() = ToMessages(row.Goods("reward"));
    // Rows without a known product get no recharge code and no prices.
    if (const Row product = call.tables.Find("ProductIdDataTable", row.Number("product"))) {
        record.set_recharge_code(std::to_string(product.Id()));
        record.set_price_cn(static_cast<float>(product.Real("priceCN")));
        record.set_price_en(static_cast<float>(product.Real("priceUS")));
    }
    return record;
}

void OpenPeriod(World& world, const std::string& name, int round) {
    // For round 5 of a weekly activity, the origin is put 35 days before today, so that PeriodOf
    // gets 35 / 7 = 5 and a start of today.
    const std::int64_t origin = StartOfDay(world.Now()) - round * Interval(Plan(world, name));
    (*world.Record().mutable_moved_periods())[name] = origin;
    world.Record().mutable_closed_periods()->erase(name);
}

void ClosePeriod(World& world, const std::string& name) {
    // This must come first, so that a misspelled name leaves no mark in the world record.
    Plan(world, name);  // throws for an unknown name
    (*world.Record().mutable_closed_periods())[name] = true;
}

}  // namespace Server

/*
 * Works out which festival is running or comes next, and answers the client's two queries about
 * it. FestivalOf derives the answer anew on each call from the world's periods and the calendar
 * plan. What is stored is the player's visit: GetEventData marks it, and TellOfTheEnd later clears
 * the mark and pushes the notice that the festival is over.
 */
#include "server/features/festival/schedule.h"

#include "engine/base/clock.h"
#include "server/feature.h"
#include "server/features/festival/schedule.pb.h"
#include "server/frame/save.pb.h"

namespace Server {

using namespace GameProto;

namespace {

constexpr const char* kPeriod = "festival";

Get_festival_open_data_response GetSchedule(Call& call) {
    const Festival festival = FestivalOf(call.world);
    Get_festival_open_data_response reply;
    reply.set_status(festival.isOpen ? LARGE_FESTIVAL_EVENT_STATUS_SUCCESS : LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    // Switched-off festivals give no data at all, while a festival still to come is described in
    // full under the NOT_OPEN status.
    if (festival.kind == FESTIVAL_NIL) return reply;
    Festival_Data& data = *reply.mutable_data();
    data.set_festival_type(festival.kind);
    data.set_status(festival.isOpen);
    data.set_start_time(festival.start);
    data.set_end_time(festival.end);
    data.set_level(festival.level);
    data.set_month(festival.month);
    return reply;
}

Response_large_festival_event_data GetEventData(Call& call) {
    const Festival festival = FestivalOf(call.world);
    Response_large_festival_event_data reply;
    const bool isOn = IsFestivalOn(call, festival.kind);
    reply.set_status(isOn ? LARGE_FESTIVAL_EVENT_STATUS_SUCCESS : LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    if (!isOn) return reply;
    // Without this mark TellOfTheEnd would return early and the player would get no notice.
    SavedForFestival<ServerSave::FestivalVisit>(call).set_is_going(true);
    Festival_open_data& schedule = *reply.mutable_data()->mutable_open_data();
    schedule.set_type(festival.kind);
    schedule.set_start_time(festival.start);
    schedule.set_end_time(festival.end);
    return reply;
}

void TellOfTheEnd(Call& call) {
    // Read the record directly, not through SavedForFestival: the visit may belong to an earlier
    // round, which the comparison below has to find out.
    auto& visit = call.Saved<ServerSave::FestivalVisit>();
    if (!visit.is_going()) return;
    const Festival festival = FestivalOf(call.world);
    if (festival.isOpen && festival.round == visit.round()) return;
    visit.set_is_going(false);
    Large_festival_event_common_response notice;
    notice.set_status(LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    call.Push(CmdProto::FestivalEventNotOpen, notice);
}

void OpenKind(Call& call, Words& words) {
    const std::int64_t kind = words.Number();
    const std::vector<int> kinds = Plan(call, kPeriod).Numbers("kinds");
    // An unknown kind must stop here, or the search below would never end.
    if (std::ranges::count(kinds, kind) == 0) throw std::invalid_argument("no festival of this kind");
    // Count on until the rotation reaches the kind. With kinds 1, 2, 3, 5 and round 5, kind 1
    // skips rounds 6 and 7 and takes 8, as 8 % 4 = 0.
    int round = PeriodOf(call.world, kPeriod).round + 1;
    while (kinds[round % kinds.size()] != kind) ++round;
    OpenPeriod(call.world, kPeriod, round);
}

void RegisterSchedule(Registry& on) {
    on.Command(CmdProto::FestivalGetOpenData, GetSchedule);
    on.Command(CmdProto::FestivalGetEventData, GetEventData);
    on.CatchUp(TellOfTheEnd);
    on.Control("festival KIND", "begin a festival today: 1 glory, 2 exchange, 3 creatures, 5 happiness", OpenKind);
}
const Feature schedulePart("festival", RegisterSchedule);

}  // namespace

Festival FestivalOf(World& world) {
    if (world.Record().closed_periods().contains(kPeriod)) return {};
    const Row plan = Plan(world, kPeriod);
    const std::vector<int> kinds = plan.Numbers("kinds");
    const Period period = PeriodAhead(world, kPeriod);
    // OpenKind relies on this same remainder, which uses the period's own round, one less than the
    // round returned here.
    return {.kind = static_cast<FESTIVAL_TYPE>(kinds.at(period.round % kinds.size())),
            .isOpen = period.isOpen,
            .round = period.round + 1,
            .start = period.start,
            .end = period.end,
            .month = ToCalendar(period.start * 1000).month,
            .level = static_cast<unsigned>(plan.Number("level"))};
}

bool IsFestivalOn(Call& call, FESTIVAL_TYPE kind) {
    const Festival festival = FestivalOf(call.world);
    return festival.isOpen && festival.kind == kind && call.player.Level() >= festival.level;
}

}  // namespace Server

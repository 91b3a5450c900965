#include "config/agreed_values.h"
#include "server/features/activities/activities.h"
#include "server/features/activities/activities.pb.h"

// Daily check-ins. New players begin with a special calendar. Afterwards, the usual calendar repeats.

namespace Server::Activities {
namespace {

using namespace GameProto;
using ServerSave::CheckIn;

std::vector<Row> RowsOf(Call& call, const char* list) {
    return call.tables.File("activities/check_in.json").Children(list);
}

std::int64_t LengthOf(Call& call, const char* list) {
    return std::ssize(RowsOf(call, list)) * kDay;
}

/// Returns when the usual calendar begins for the first time, after the special one.
std::int64_t CalendarStart(Call& call, const CheckIn& saved) {
    const std::int64_t latest = StartOfDay(call.Now()) + LengthOf(call, "novice") + kDay;
    // If it begins too late, the player registered while the computer's date was wrong. Count from long ago, so that
    // there are check-ins until then.
    constexpr int kRoundsBefore = 10'000;
    return saved.calendar_start() - (saved.calendar_start() > latest ? kRoundsBefore * LengthOf(call, "days") : 0);
}

std::int64_t FirstDay(Call& call, const CheckIn& saved) {
    return CalendarStart(call, saved) + saved.round() * LengthOf(call, "days");
}

/// Returns the calendar's round at this time.
int RoundAt(Call& call, const CheckIn& saved, std::int64_t time) {
    return static_cast<int>(std::max<std::int64_t>(time - CalendarStart(call, saved), 0) / LengthOf(call, "days"));
}

/// Begins this round of the calendar. If it has been begun before, the computer's date was wrong for a while: the
/// player gets back the days claimed in it, but not the older state of the bank and the stages.
void BeginRound(Call& call, CheckIn& saved, int round) {
    const CheckIn before = saved;
    const CheckIn inRound = SavedForRound<CheckIn>(call, round);
    saved = before;
    saved.set_round(round);
    *saved.mutable_days() = inRound.days();
    saved.set_make_ups(inRound.make_ups());
}

/// Returns the player's check-ins. The claimed days are reset when a new round begins. A round that ended less than
/// `ago` seconds ago continues, unless the next one has already been begun.
CheckIn& CheckInOf(Call& call, int ago = 0) {
    auto& saved = call.Saved<CheckIn>();
    // The special days begin once the player's level opens the check-in.
    const bool isClosed = call.player.Level() < AgreedValues::RightDoorsLevel && saved.novice_days().empty();
    if (isClosed || saved.calendar_start() == 0)
        saved.set_calendar_start(StartOfDay(call.Now()) + LengthOf(call, "novice"));
    const int round = RoundAt(call, saved, call.Now());
    if (round != saved.round() && RoundAt(call, saved, call.Now() - ago) != saved.round())
        BeginRound(call, saved, round);
    return saved;
}

/// Returns the end time to send to the client. If it were midnight itself, the client would begin each day a second
/// late.
std::int64_t LastSecondBefore(std::int64_t midnight) {
    return midnight - 1;
}

bool IsNovice(Call& call, const CheckIn& saved) {
    return call.Now() < LastSecondBefore(CalendarStart(call, saved));
}

int MakeUpsLeft(Call& call, const CheckIn& saved) {
    const Row privileges = call.tables.Find("VIPDataTable", call.player.Profile().vip_level());
    return privileges.Number("remedyNum") - static_cast<int>(saved.make_ups());
}

void List(const std::vector<Row>& rows, const google::protobuf::Map<unsigned, bool>& received,
          google::protobuf::RepeatedPtrField<Sign_in_common_data>& list) {
    for (unsigned index = 0; index < rows.size(); ++index) {
        Sign_in_common_data& entry = *list.Add();
        entry.set_receive_flag(received.contains(index));
        entry.set_count(rows[index].Number("need"));
        *entry.mutable_reward() = ToMessages(rows[index].Goods("reward"));
    }
}

/// Resets the stages once all are claimed and the player has more check-ins than the last stage needs.
void RenewStages(Call& call, CheckIn& saved) {
    const std::vector<Row> stages = RowsOf(call, "stages");
    const auto last = static_cast<unsigned>(stages.back().Number("need"));
    if (saved.stages().size() < stages.size() || saved.total() <= last) return;
    saved.set_total(saved.total() - last);
    saved.clear_stages();
}

Response_get_check_activity ListCheckIn(Call& call) {
    Response_get_check_activity reply;
    CheckIn& saved = CheckInOf(call);
    if (IsNovice(call, saved)) {
        Novice_welfare_data& welfare = *reply.mutable_novice_welfare();
        welfare.set_timestamp(LastSecondBefore(saved.calendar_start()));
        List(RowsOf(call, "novice"), saved.novice_days(), *welfare.mutable_reward_list());
        for (const Row day : RowsOf(call, "novice")) {
            Welfare_bank& entry = *welfare.add_bank_list();
            entry.set_diamond(day.Number("bank"));
            entry.set_vip_score(day.Number("vipExp"));
        }
        reply.set_novice_bank(saved.bank());
        return reply;
    }
    Daily_check_data& calendar = *reply.mutable_daily_check();
    const int weekday = ToCalendar(FirstDay(call, saved) * 1000).weekday;
    calendar.set_day_of_week(weekday == 0 ? 7 : weekday);
    calendar.set_timestamp(LastSecondBefore(FirstDay(call, saved) + LengthOf(call, "days")));
    calendar.set_supplement_count(MakeUpsLeft(call, saved));
    List(RowsOf(call, "days"), saved.days(), *calendar.mutable_reward_list());
    RenewStages(call, saved);
    reply.mutable_daily_check_stage()->set_grand_total(saved.total());
    List(RowsOf(call, "stages"), saved.stages(), *reply.mutable_daily_check_stage()->mutable_reward_list());
    return reply;
}

/// Marks a day or a stage as claimed and returns its row, or returns an empty row if the claim is refused.
Row MarkClaimed(Call& call, CHECK_REWARD_TYPE type, unsigned index) {
    CheckIn& saved = CheckInOf(call, kSlowLine);
    const std::vector<Row> rows = RowsOf(call, type == CHECK_REWARD_TYPE_COUNT_STAGE_REWARD ? "stages" : "days");
    if (IsNovice(call, saved) || index >= rows.size()) return Row();
    if (type == CHECK_REWARD_TYPE_COUNT_STAGE_REWARD) {
        const bool isReached = std::cmp_greater_equal(saved.total(), rows[index].Number("need"));
        return isReached && saved.mutable_stages()->insert({index, true}).second ? rows[index] : Row();
    }
    const std::int64_t sinceFirstDay = call.Now() - FirstDay(call, saved);
    const std::int64_t today = sinceFirstDay / kDay, justBefore = (sinceFirstDay - kSlowLine) / kDay;
    const bool isMakeUp = type == CHECK_REWARD_TYPE_SUPPLEMENT_CHECK;
    const bool isDue = isMakeUp ? index < today && MakeUpsLeft(call, saved) > 0 : index == today || index == justBefore;
    if (!isDue || !saved.mutable_days()->insert({index, true}).second) return Row();
    saved.set_total(saved.total() + 1);
    saved.set_make_ups(saved.make_ups() + (isMakeUp ? 1 : 0));
    return rows[index];
}

Response_check_reward ClaimDay(Call& call, const Receive_check_reward_event& event) {
    const Row row = event.id_list_size() == 1 ? MarkClaimed(call, event.type(), event.id_list(0)) : Row();
    if (!row) return Refusal(GAME_COMMON_STATUS_FAILED);
    GrantWithoutBall(call, row.Goods("reward"));
    if (event.add_floating().include_objects_size() > 0) *call.player.Camp().add_floating() = event.add_floating();
    Response_check_reward reply;
    reply.add_index(event.id_list(0));
    return reply;
}

Novice_reward_response ClaimNovice(Call& call, const Novice_reward_request& request) {
    CheckIn& saved = CheckInOf(call);
    const std::vector<Row> days = RowsOf(call, "novice");
    const std::int64_t today = std::ssize(days) - (saved.calendar_start() - StartOfDay(call.Now())) / kDay;
    const std::set<unsigned> claimed(request.id_list().begin(), request.id_list().end());
    const auto isDue = [&](unsigned index) { return index <= today && !saved.novice_days().contains(index); };
    if (!IsNovice(call, saved) || claimed.empty() || !std::ranges::all_of(claimed, isDue))
        return Refusal(GAME_COMMON_STATUS_FAILED);
    Novice_reward_response reply;
    Items presents;
    for (const unsigned index : claimed) {
        (*saved.mutable_novice_days())[index] = true;
        presents.push_back(days[index].Goods("reward").back());
        reply.set_vip_score(reply.vip_score() + days[index].Number("vipExp"));
        saved.set_bank(saved.bank() + days[index].Number("bank"));
    }
    *reply.mutable_floating() = MakeBall(call.tables, presents);
    reply.set_all_bank_diamond(saved.bank());
    Grant(call, presents);
    Grant(call, kVipPoints, reply.vip_score());
    if (claimed.contains(static_cast<unsigned>(days.size() - 1))) {
        Grant(call, kDiamond, saved.bank());
        saved.clear_bank();
    }
    return reply;
}

/// Mails the diamonds in the novice bank if the player has missed the last novice day, which would have paid them.
void MailBank(Call& call) {
    auto& saved = call.Saved<CheckIn>();
    if (saved.bank() == 0 || IsNovice(call, saved)) return;
    SendMail(call, {"小猪储蓄罐",
                    "Your Piggy Bank",
                    "新手签到已经结束。这是小猪为你存下的钻石。",
                    "The welcome days are over. Here are the diamonds that the pig has saved for you.",
                    {{kDiamond, saved.bank()}}});
    saved.clear_bank();
}

}  // namespace

void RegisterCheckIn(Registry& on) {
    on.NewPlayer([](Call& call) { CheckInOf(call); });
    on.Veteran([](Call& call) { call.Saved<CheckIn>().set_calendar_start(StartOfDay(call.Now())); });
    on.CatchUp(MailBank);
    on.Command(CmdProto::ActivityCmdGetSigInData, ListCheckIn);
    on.Command(CmdProto::ActivityCmdActSigInData, ClaimDay);
    on.Command(CmdProto::ActivityCmdGetNoviceReward, ClaimNovice);
}

}  // namespace Server::Activities

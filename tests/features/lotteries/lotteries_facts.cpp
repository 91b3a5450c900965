/*
 * Turns the state of the calendar and the fireworks into named texts in `Facts`, with one entry
 * for each day that has a reward and one for each pool, and hands both readers to `Kept`. A closed
 * activity adds nothing.
 */
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "game/kept.h"

namespace {

void ReadCalendar(Facts& facts) {
    if (!YearAttendanceModel::IsOpen()) return;
    for (const auto& day : YearAttendanceModel::allRewardReceiveStateList) {
        const auto bought = std::ranges::count_if(day->Paid(), YearAttendanceRewardData::IsTaken);
        if (day->hasReward()) facts[Format("calendar day {0}, packages", day->dayIndex)] = TextOf(bought);
    }
}

void ReadFirework(Facts& facts) {
    using Model = FireworkActivityModel;
    if (!Model::IsOpen()) return;
    facts["firework tickets"] = TextOf(Model::FireworkIcon());
    for (const auto& pool : Model::allRewardReceiveStateList) {
        // A place in the list can be empty, so it is tested before use.
        if (pool) facts[Format("firework pool {0}", pool->index)] = TextOf(pool->lotteryCount);
    }
}

const Kept calendar{Kept::Fetched, ReadCalendar}, firework{Kept::Fetched, ReadFirework};

}  // namespace

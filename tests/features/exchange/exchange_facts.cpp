/*
 * Records the exchange festival's score, claimed stages and tasks as named facts, if that festival
 * has a state.
 */
#include "config/rows/activity_rows.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "game/kept.h"

static void ReadExchangeFestival(Facts& facts) {
    using Model = ExchangeActivityModel;
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Exchange)) return;
    facts["exchange score"] = TextOf(Model::CurrentScore());
    facts["exchange stages claimed"] = TextOf(Model::ReceivedID());
    // The key is the task's own id, so two tasks with the same table row stay apart.
    for (const auto& [id, task] : Model::dataDic()) facts[Format("exchange task {0}", id)] = TextOf(task.TableData->id);
}
static const Kept exchangeFestival{Kept::Fetched, &ReadExchangeFestival};

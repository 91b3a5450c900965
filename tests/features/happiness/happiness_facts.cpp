/*
 * Writes the score, coins, taken rewards and prize ring of the happiness festival as named texts
 * for a `Kept` object.
 */
#include "config/rows/activity_rows.h"
#include "core/time/time_form_data.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "game/kept.h"

static void ReadHappinessFestival(Facts& facts) {
    using Model = HappyForwardModel;
    // Without an open festival, no fact is written at all.
    if (!Model::IsOpen()) return;
    facts["happiness"] = TextOf(Model::totalScore);
    facts["happiness coins"] = TextOf(Model::lotteryCoin);
    // After a load, `wait.IsOpen()` can stay true for a moment although the countdown has ended.
    const TimeFormData& wait = Model::lotteryTimeForm();
    facts["happiness refresh costs"] = TextOf(wait.IsOpen() && !wait.TimeArrive());
    // Both facts are created here, so they exist even if no reward has been taken or the ring is
    // empty.
    std::string &rewards = facts["happiness rewards"], &ring = facts["happiness ring"];
    for (const auto& node : Model::scoreRewardDic()) {
        // Lists the ids of the rewards already taken.
        if (node->get) rewards += Format("{0} ", node->data->id);
    }
    for (const auto& prize : Model::lotteryIndexDataList())
        ring += Format("{0}:{1}x{2} ", prize.index, prize.id, prize.count);
}
static const Kept happinessFestival{Kept::Fetched, &ReadHappinessFestival};

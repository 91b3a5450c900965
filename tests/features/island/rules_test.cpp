#include <gtest/gtest.h>

#include "core/time/timer_mgr.h"
#include "features/island/ms_model.h"
#include "island_game.h"
#include "protocol/messages.h"

using namespace std::chrono_literals;

class IslandRules : public IslandGame {};

TEST_F(IslandRules, PricesStaminaAndBackpack) {
    for (const auto& [seconds, gems] : {std::pair{0.f, 0}, {30, 0}, {30.5f, 1}, {60, 1}, {61, 2}, {3600, 21}})
        EXPECT_EQ(MSModel::TimeToGem(seconds), gems) << seconds;
    for (const auto& [stones, gems] : {std::pair{0, 0}, {1, 1}, {25, 3}, {1000, 100}})
        EXPECT_EQ(MSModel::LingShiToGem(stones), gems) << stones;

    WaitFor("the island's data", [] { return MSModel::Initialized; });
    const struct {
        int saved, secondsAgo, loaded, afterAMinute;
    } cases[] = {{10, 130, 10, 11}, {10, 370, 12, 12}, {54, 170, 54, 55}, {70, 0, 70, 70}};
    for (const auto& each : cases) {
        GameProto::Davidiv_ap_data data;
        data.set_ap(each.saved);
        if (each.secondsAgo > 0) data.set_start_restore_time(TimerMgr::MServerTimestampLong() - each.secondsAgo * 1000);
        MSModel::InitStrengthDataFromServer(data);
        EXPECT_EQ(MSModel::strengthCount, each.loaded);
        Skip(1min);
        EXPECT_EQ(MSModel::strengthCount, each.afterAMinute);
        EXPECT_EQ(MSModel::strengthTimer.IsOpen(), each.afterAMinute < 55);
    }

    MSModel::ChangeBackPackMaterials(kSheaf, 3);
    const auto coverage = MSModel::CheckBackPackData({{kSheaf, 5}});
    EXPECT_FALSE(coverage.enough);
    EXPECT_EQ(coverage.missing.at(0).count, 2);
    MSModel::DelBackPackData({{kSheaf, 5}});
    EXPECT_EQ(MSModel::GetBackPackMaterialsCount(kSheaf), 0);
}

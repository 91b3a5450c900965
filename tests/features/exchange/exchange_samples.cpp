/*
 * Provides two sample windows of the exchange festival from data made up here. Both fill the
 * festival's model first and then show their window. The task window also needs a notice board to
 * refer to, and the reward window an activity entry with a time.
 */
#include "core/time/timer_mgr.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/exchange/notice_boards.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {

// Sets a score of 75, one claimed stage and one task. The score rewards and the task rewards use
// the same list of five items.
void LoadFestival() {
    GameProto::Large_festival_event_data data;
    auto& exchange = *data.mutable_exchange();
    exchange.set_score(75);
    exchange.set_received_index(1);
    exchange.add_task_list()->set_task_id(3);
    for (const auto& [id, count] : {std::pair{50201, 3}, {40301, 1}, {3, 20}, {50501, 3}, {40401, 2}}) {
        auto& reward = *exchange.mutable_score_reward_config()->add_list();
        reward.set_id(id);
        reward.set_count(count);
    }
    *exchange.mutable_task_reward_config() = exchange.score_reward_config();
    ExchangeActivityModel::IntializeGameData(data);
}

const WindowSample task{"ExchangeActivityUI", [] {
                            LoadFestival();
                            // Static, so that opening the sample again reuses this board instead
                            // of creating another.
                            static auto& board = SceneObject::Create("notice board").Add<MapObject>();
                            board.Object().GetOrAdd<ExchangeItem>();
                            UIMgr::ShowUI("ExchangeActivityUI", Ref(&board));
                        }};

const WindowSample stages{"ExchangeActivityRewardUI", [] {
                              constexpr auto kType = MonthlyActivityType::Exchange;
                              // The entry must be in the map first, because the result of Find is
                              // used at once.
                              MonthlyActivityModel::allMonthActivityDic()[kType] =
                                  std::make_shared<MonthlyActivityBaseData>();
                              MonthlyActivityModel::Find(kType)->Init(kType);
                              // The time lies 200,000 seconds ahead, a little over two days and
                              // seven hours.
                              MonthlyActivityModel::OpenTime(kType, TimerMgr::GetSeconds() + 200'000);
                              LoadFestival();
                              UIMgr::ShowUI("ExchangeActivityRewardUI");
                          }};

}  // namespace

/*
 * Opens the windows of the happiness festival with made-up data. `BeginFestival` puts a record
 * into the shared model, fills it like a reply from the server and loads it, so it has to run
 * before a window that reads the festival. One window gets its shop row directly and does without
 * it.
 */
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "storage/player_profile.h"
#include "windows/window_sample.h"

namespace {

using Model = HappyForwardModel;

void BeginFestival() {
    constexpr auto kType = MonthlyActivityType::HappyForward;
    // The record is the same object as the one in the dictionary, so what is filled in below is
    // visible there too.
    const auto record = MonthlyActivityModel::allMonthActivityDic()[kType] =
        std::make_shared<MonthlyActivityBaseData>();
    record->Init(kType);
    MonthlyActivityModel::OpenTime(kType, TimerMgr::GetSeconds() + 200'000);
    PlayerProfile::SaveCurrentHappyTimeStamp(static_cast<int>(record->endTimeStamp));

    auto& festival = record->happiness;
    festival.mutable_config()->set_title("快乐之旅");
    festival.mutable_config()->set_describe("在花园里一次合成5个相同的物品或精灵，获得10点快乐值。");
    festival.mutable_config()->set_reward_group(1);
    for (const unsigned id : {1, 2, 4, 8}) festival.add_received_reward_ids(id);
    // The next free refresh is 5000 seconds away, so a refresh is not free yet.
    festival.mutable_prize_pool()->set_free_refresh_time(TimerMgr::GetSeconds() + 5000);
    const auto lottery = TableDataMgr::GetSingleHappinessLottery(1);
    for (std::size_t i = 1; i <= 16; ++i) {
        auto& prize = *festival.mutable_prize_pool()->add_list();
        // Takes the last 16 outputs, beginning at the back, so the table row must have at least
        // that many.
        prize.set_id(lottery->showOutput[lottery->showOutput.size() - i]);
        // The count is 1 up to the 6th prize, 2 from the 7th and 3 from the 14th. The weights
        // below add up to 1496, so the last prize, with 256, has a share of about 17 %.
        prize.set_count(1 + i / 7);
        prize.set_weight(i * i);
    }
    Model::totalScore = 35;
    Model::lotteryCoin = 3;
    Model::LoadDataFromServer(record);
}

void Show(const char* window) {
    BeginFestival();
    UIMgr::ShowUI(window);
}

const WindowSample board{"HappyForwardUI", [] { Show("HappyForwardUI"); }};
const WindowSample rules{"HappyForwardRuleUI", [] { Show("HappyForwardRuleUI"); }};
const WindowSample shop{"HappyForwardShopUI", [] { Show("HappyForwardShopUI"); }};
const WindowSample draw{"PrizeDrawUI", [] { Show("PrizeDrawUI"); }};
const WindowSample prizes{"PrizeDetailUI", [] { Show("PrizeDetailUI"); }};
const WindowSample odds{"PersonalPrizeDetailUI", [] { Show("PersonalPrizeDetailUI"); }};
const WindowSample offer{"ExchangePrizeUI", [] {
                             BeginFestival();
                             // The reward can be looked up once the festival has been loaded.
                             UIMgr::ShowUI("ExchangePrizeUI", Model::FindReward(3));
                         }};

const WindowSample doubleCost{"DoubleMaterialsCostConfirmUI", [] {
                                  HappinessShop goods;
                                  goods.index = 10103;
                                  goods.price = {3, 40, 20, 600};
                                  // The row is a copy on the heap, because `goods` ends with this
                                  // function.
                                  UIMgr::ShowUI("DoubleMaterialsCostConfirmUI",
                                                RowPtr<HappinessShop>(boost::make_local_shared<HappinessShop>(goods)));
                              }};

}  // namespace

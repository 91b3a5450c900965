/*
 * Fills the client's models with sample server replies and then opens activity windows on that
 * data. The table at the end pairs window names with functions that take no arguments. Such a
 * function first hands protobuf messages, mostly written as text, to the same model entry points
 * that take the server's replies, and then shows the window, which finds its data in the models.
 * The models are shared static state, so loading has to come before showing. End times are counted
 * from the current time, so countdowns still have time left whenever a sample is opened.
 */
#include <google/protobuf/text_format.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/scene.h"
#include "features/activities/activity_page.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/qitianle_model.h"
#include "features/shop/market/activity_tag_component.h"
#include "features/shop/market/market_activity_ui.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

using namespace GameProto;
using Page = AllActivityUICtrl::ContentType;

namespace {

// Builds a message from protobuf text format. A misspelt field or value throws an exception that
// carries the whole text, so a mistake in a sample stops it at once instead of leaving a
// half-filled window.
template <class Message>
Message Parsed(const std::string& text) {
    Message message;
    if (!google::protobuf::TextFormat::ParseFromString(text, &message)) throw std::invalid_argument(text);
    return message;
}

/// Returns the current time in seconds. The first call creates the `TimerMgr`.
int Now() {
    // The comma expression creates the timer object and then yields true. As the initialiser of a
    // static local it runs once, so later calls reuse the same `TimerMgr`.
    static const bool runs = (Scene::KeepForever(SceneObject::Create("timers").Add<TimerMgr>().Object()), true);
    return runs ? TimerMgr::GetSeconds() : 0;
}

// The fields of one exchange offer without an enclosing message, so that the text can be parsed
// alone or be wrapped in `list_data {...}`. The price is 60 instead of 120, and one of two
// purchases is used.
constexpr const char* kBundle =
    "reward_list {id: 50201 count: 3} reward_list {id: 10302 count: 1} reward_list {id: 9 count: 10} "
    "currency_type: MATERIAL_DIAMOND currency_count: 60 origin_price: 120 count: 1 max_count: 2";

/// Loads activities whose ids equal their types.
void LoadActivities() {
    PlayerModel::Data().SetCurrentGem(80);
    const std::string goods =
        "reward_data_list {id: 3 count: 60} reward_data_list {id: 20202 count: 1} reward_data_list {id: 10103 count: "
        "2} ";
    Get_all_activity_data_response list;
    // Parses `more` first and sets the common fields afterwards, so these win if both name the
    // same field. The returned `any_data` belongs to the record inside `list`, and callers whose
    // type needs a further message pack it there.
    const auto add = [&](ACTIVITY_TYPE type, const char* chinese, const char* english,
                         const std::string& more) -> auto& {
        Activity_base_data& record = *list.add_data() = Parsed<Activity_base_data>(more);
        record.set_only_id(type);
        record.set_activity_type(type);
        record.set_name_cn(chinese);
        record.set_name_en(english);
        record.set_des_cn("钻石、阳光币和一棵好树，让花园长得更快。");
        record.set_des_en("Diamonds, coins and a fine tree to help your garden grow.");
        // The size already includes the new record, so the six activities end after 3000 times 1,
        // 8, 27, 64, 125 and 216 seconds. That spreads the countdowns from 50 minutes to seven and
        // a half days.
        record.set_end_time(Now() + 3000 * list.data_size() * list.data_size() * list.data_size());
        record.set_recharge_code("2");
        return *record.mutable_any_data();
    };
    add(ACTIVITY_BUY_ITEM, "园丁礼包", "Gardener's Bundle",
        goods + "max_count: 3 vip_exp: 60 discount: 3 template_id: 150");
    add(ACTIVITY_PRIZE_POOL, "合成聚宝罐", "Merge Jar", goods + "prize_pool_data {save_times: 9 finish_count: 4}");
    add(ACTIVITY_DIAMOND_EXCHANGE, "钻石特惠", "Diamond Deal", "")
        .PackFrom(Parsed<Activity_basic_exchange_data>(kBundle));
    // The shared bundle becomes the first of three offers. The other two are priced in other
    // currencies, and the last has used its single purchase.
    add(ACTIVITY_BASIC_DATA_EXCHANGE, "花园换购", "Garden Swap", "")
        .PackFrom(Parsed<Activity_basic_exchange_list_data>(
            std::string("list_data {") + kBundle +
            "} list_data {reward_list {id: 20102 count: 3} "
            "currency_type: MATERIAL_MONEY currency_count: 2000 origin_price: 3000 max_count: 3} list_data "
            "{reward_list {id: 10104 count: 1} "
            "currency_type: MATERIAL_STONE currency_count: 150 origin_price: 240 count: 1 max_count: 1}"));
    add(ACTIVITY_BUY_MONSTER, "龟灯来了", "Lantern Turtle", goods + "max_count: 1");
    // The three offers differ on purpose: one is reduced from 50 to 30, one has equal current and
    // original prices, and one has been bought twice out of a total of two.
    auto market = Parsed<Activity_market_data>(
        "item_data_list {item {id: 50301 count: 1} total_count: 3 cost_item {id: 3 count: 30 original_price: 50}}"
        "item_data_list {item {id: 9 count: 10} total_count: -1 cost_item {id: 1 count: 900 original_price: 900}}"
        "item_data_list {item {id: 50302 count: 1} total_count: 2 buy_count: 2 cost_item {id: 2 count: 90 "
        "original_price: 120}}");
    market.set_reset_time(Now() + 40'000);
    add(ACTIVITY_MARKET, "集市", "Market", "").PackFrom(market);
    ActivityTaskUIModel::RequestCallBack(list);
}

// Destroys an earlier hub before it loads the data and shows the window again, so pages left over
// from another sample do not carry over. Loading comes before `ShowUI` because the window reads
// the models.
AllActivityUICtrl& OpenHub() {
    if (UIMgr::IsOpen("AllActivityUI")) UIMgr::HideUI("AllActivityUI");
    UIMgr::DestoryUI("AllActivityUI");
    LoadActivities();
    return *UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI");
}

// The activity type is a template argument, so that each instance is a plain function without
// parameters and fits into the table of samples. The type also serves as an id, because
// `LoadActivities` gives both the same value.
template <ACTIVITY_TYPE type>
void OpenActivity() {
    OpenHub().ActivityTaskContent()->ShowActivity(type);
}

// Builds either seven newcomers' days or a calendar of 28 days, and creates just the matching part
// of the reply. The first two days are marked as received, and the seven items repeat from week to
// week.
void LoadCheckIn(bool isNovice) {
    constexpr unsigned kItems[] = {10102, 20102, 50101, 10302, 20202, 10104, 50502};
    Response_get_check_activity reply;
    const int days = isNovice ? 7 : 28;
    auto& list = isNovice ? *reply.mutable_novice_welfare()->mutable_reward_list()
                          : *reply.mutable_daily_check()->mutable_reward_list();
    for (int day = 0; day < days; ++day) {
        *list.Add() = Parsed<Sign_in_common_data>(
            Format("reward {id: {0} count: 2} receive_flag: {1}", kItems[day % 7], day < 2 ? 1 : 0));
        if (isNovice)
            *reply.mutable_novice_welfare()->add_bank_list() = Parsed<Welfare_bank>("diamond: 15 vip_score: 5");
    }
    // The period ends ten minutes short of a whole number of days: 4 days less 600 seconds for
    // newcomers, 25 days less 600 seconds for the calendar.
    const int end = Now() + (days - 3) * 86'400 - 600;
    if (isNovice) {
        reply.mutable_novice_welfare()->set_timestamp(end);
        reply.set_novice_bank(25);
    } else {
        // Merging keeps the reward list filled by the loop, which an assignment would erase. In
        // the stage data, a total of 5 gives one received stage at 2, one reached but unclaimed at
        // 5, and two still ahead at 9 and 14.
        reply.mutable_daily_check()->MergeFrom(
            Parsed<Daily_check_data>(Format("day_of_week: 3 supplement_count: 2 timestamp: {0}", end)));
        *reply.mutable_daily_check_stage() = Parsed<Daily_check_stage_data>(
            "grand_total: 5 reward_list {count: 2 receive_flag: true reward {id: 3 count: 10}} reward_list {count: 5 "
            "reward {id: 10103 count: 2}}"
            "reward_list {count: 9 reward {id: 3 count: 30}} reward_list {count: 14 reward {id: 50501 count: 1}}");
    }
    CheckActivityModel::InitializeGameData(reply);
}

/// Shows the check-in calendar in the Chinese sample, and the newcomers' gifts in the English one.
void OpenCheckIn() {
    LoadCheckIn(L10NMgr::GetGameLanguageType() != LanguageTypeEnum::Chinese);
    LoadActivities();
    UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI")->ShowUIByType(Page::CheckActivity);
}

/// Opens the panel in the activity hub, because the panel has no window of its own.
template <class Panel>
Panel& OpenMarket(std::string_view layout) {
    const SceneObject& room = *OpenHub().contentParent;
    // The hub's own pages are switched off before the panel is placed among them, or they would
    // show through or cover it. The layout must carry a `Panel` component, because the result is
    // dereferenced directly.
    for (SceneObject* page : room.Children()) page->SetActive(false);
    Panel& panel = *PlaceActivityPage(layout, const_cast<SceneObject&>(room))->Get<Panel>();
    panel.Object().SetActive(true);
    return panel;
}

void OpenShopTab() {
    // The tab gets its data from `LoadActivities`, which runs inside `OpenHub`. With no window to
    // drive it, it has to be initialised and refreshed by hand, in this order.
    auto& tab = OpenMarket<ActivityTagComponent>("ActivityTagComponent");
    tab.Initialize();
    tab.Refresh();
}

void OpenChain() {
    // Title and end time arrive in a separate message from the gifts, as an event. Text format
    // accepts single quotes, which saves escaping, but an apostrophe inside such a text would end
    // it early.
    MarathonActivityModel::Event_Chain_package_activity_configHandler(Parsed<Chain_package_activity_config>(
        Format("title: 'Gift Trail' desc: 'Each gift opens the next.' end_time: {0}", Now() + 9000)));
    MarathonActivityModel::InitFromServer(Parsed<Get_chain_gift_activity_data_response>(
        "data {data {key: 1 value: 1}} config {data {id: 1 reward {id: 1 count: 100}} data {id: 2 reward {id: 3 count: "
        "5} reward {id: 10102 count: 2}}"
        "data {id: 3 purchase_id: 1 reward {id: 3 count: 60} reward {id: 20103 count: 1} reward {id: 10302 count: 1}}"
        "data {id: 4 reward {id: 50101 count: 1}} data {id: 5 reward {id: 2 count: 200}}}"));
    UIMgr::ShowUI("MarathonActivityUI");
}

void OpenSevenDays() {
    auto reply = Parsed<Get_activity_task_config_response>(
        "status: GAME_COMMON_STATUS_SUCCESS task {total_active_point: 180 reward {need_active_point: 600 reward {id: "
        "50802 count: 1}}}"
        "background {title_cn: '七日花园节' title_en: 'Seven Garden Days' desc_cn: "
        "'每天都有新的任务。完成它们，赢得这只稀有的精灵！'"
        "desc_en: 'New tasks open every day. Finish them for points, and for this rare spirit!'}");
    reply.mutable_background()->set_end_time(Now() + 500'000);
    for (int day = 0; day < 7; ++day) {
        // All days share four tasks in different states: finished, half done at 1 of 2, untouched,
        // and complete at 3 of 3 but not yet marked as finished. The stages likewise cover
        // received at 20, reached at 60 and still ahead at 100.
        auto& config = *reply.mutable_task()->add_list() = Parsed<Activity_task_daily_config>(
            "daily_total_active_point: 60 stage_reward {need_active_point: 20 received: true reward {id: 1 count: 100}}"
            "stage_reward {need_active_point: 60 reward {id: 10102 count: 3}} stage_reward {need_active_point: 100 "
            "reward {id: 3 count: 10}}"
            "list {only_id: 1 type: 5 describe: 93200115 active: 20 need_num: 1 progress: 1 finish: true}"
            "list {only_id: 2 type: 1 target: 10103 describe: 93200101 active: 30 need_num: 2 progress: 1}"
            "list {only_id: 3 type: 7 describe: 93200107 active: 30 need_num: 3}"
            "list {only_id: 4 type: 4 describe: 93200104 active: 20 need_num: 3 progress: 3}");
        // A start time of 0 lies in the past, so three days have begun, which matches the total of
        // 180 points at 60 a day. The fourth day starts three days from now.
        config.set_start_time(day < 3 ? 0 : Now() + day * 86'400);
    }
    QitianleModel::RequestQitianleTaskDataCallback(reply);
    UIMgr::ShowUI("QitianleUI");
}

/// Opens the window for a lower rank in the Chinese sample, and for the highest rank in the English one.
void OpenRankChest() {
    // Assigning a braced list replaces the whole record, so members not named here return to their
    // defaults and nothing remains from an earlier sample.
    DailyRewardModel::Data() = {.table_id = L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese ? 5 : 99,
                                .boxId = 73401};
    UIMgr::ShowUI("RankChestReceiveUI");
}

const WindowSample samples[] = {
    {"AllActivityUI", &OpenCheckIn},
    {"ActivityTaskUI", &OpenActivity<ACTIVITY_BUY_ITEM>},
    {"RewardPoolActivityUI", &OpenActivity<ACTIVITY_PRIZE_POOL>},
    {"DiamondExchangeActivityUI", &OpenActivity<ACTIVITY_DIAMOND_EXCHANGE>},
    {"BasicExchangeActivityUI", &OpenActivity<ACTIVITY_BASIC_DATA_EXCHANGE>},
    {"MarketActivityUI",
     [] {
         if (L10NMgr::GetGameLanguageType() != LanguageTypeEnum::Chinese) return OpenShopTab();
         // The call to `OpenMarket` is evaluated before the argument, so `marketActivityData` is
         // read after `LoadActivities` has filled it.
         OpenMarket<MarketActivityUI>("MarketActivityUI").InitMarketUI(ActivityTaskUIModel::marketActivityData);
     }},
    {"NoviceWelfareUI",
     [] {
         LoadCheckIn(true);
         UIMgr::ShowUI("NoviceWelfareUI");
     }},
    {"MarathonActivityUI", &OpenChain},
    {"QitianleUI", &OpenSevenDays},
    {"RankChestReceiveUI", &OpenRankChest},
};

}  // namespace

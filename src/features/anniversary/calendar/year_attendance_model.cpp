/*
 * Holds the state of the sign-in calendar and carries out signing and buying. The activity's
 * config arrives first and triggers a request for the days; the answer is stored, then turned into
 * day and tab objects, and the timers are started. A sign-in sends a request and hands out the
 * free package when the answer comes. A purchase starts in `StartPur`, returns through
 * `ActivityRechargeSuccess`, and is matched to its package by `HandOver` before
 * `PurChaseResultHandle` delivers it. Events tell the page about changes, after the state has been
 * updated.
 */
#include "features/anniversary/calendar/year_attendance_model.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/date_timer.h"
#include "engine/base/debug.h"
#include "engine/scene/object.h"
#include "features/activities/activity_goods.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/anniversary/activity_timers.h"
#include "features/festival/festival_prizes.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/player/vip_celebration.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/bookings/booking_order.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

using namespace GameProto;
using Model = YearAttendanceModel;
using Package = YearAttendanceRewardData::Package;

namespace {

constexpr int kDaySeconds = 86'400;
// Tied to the three paid members of `YearAttendanceRewardData` and to the size of the array from
// `Paid()`. Change them together.
constexpr int kPackagesOfADay = 3;

struct State {
    Sign_in_activity_reward_config serverConfig;
    Sign_in_activity_user_data userServerData;
    Sign_in_activity_config serverTimeConfig;
    // The package being bought. `StartPur` sets it on a click, `HandOver` sets it again from the
    // delivered purchase, and `PurChaseResultHandle` reads it. It can be null.
    Package operateRewardData;
};

State& Held() {
    static auto& state = PlayerState<State>();
    return state;
}

// Shared by the ordinary and the late sign-in, so `IsSigning` covers both.
constinit Request<Game_common_response> signing;

std::shared_ptr<YearAttendanceRewardData> MakeDay(int index, const Sign_in_daily_item& offer) {
    const auto& records = Held().userServerData.record_map();
    const auto record = records.find(index);
    // The record alone counts as the sign-in, even if it lists no packages. It also marks the free
    // package as claimed.
    const bool isSigned = record != records.end();
    const auto make = [index](const ConfProto::Sign_In_Reward_Item& item, bool isTaken) {
        // The item is copied, so a package stays valid when a later answer overwrites
        // `serverConfig`.
        return std::make_shared<YearAttendanceSingleData>(index, isTaken,
                                                          std::make_shared<ConfProto::Sign_In_Reward_Item>(item));
    };
    const auto paid = [&](int place) -> Package {
        // With two packages on offer, place 2 gives null and `cReward` stays empty. The views and
        // `IsTaken` accept that.
        if (place >= offer.packages_size()) return nullptr;
        const auto& item = offer.packages(place);
        // `package_index` is searched for the package's id, not for its place in the day. Without
        // a record, `isSigned` stops the expression before the end iterator is read.
        return make(item, isSigned && std::ranges::count(record->second.package_index(), item.id()) > 0);
    };
    if (offer.packages_size() < kPackagesOfADay) Debug::LogErrorFormat("day {0} of the calendar lacks packages", index);
    return std::make_shared<YearAttendanceRewardData>(index, make(offer.normal(), isSigned), paid(0), paid(1), paid(2));
}

GetObjectUICtrl* ClaimDay(int dayIndex) {
    // The day is looked up by index when the answer arrives, because `InitFromServer` may have
    // replaced the day objects in the meantime. If the day is gone, there is no popup and the
    // result is null.
    const auto day = Model::Day(dayIndex);
    if (!day) return nullptr;
    // Marks the day as signed in at once, without loading the days again. The tab shares this
    // object and sees the change too.
    day->normolReward->receiveState = true;
    return ComUtil::AddPlayerData(ActivityGoods::From(day->normolReward->purchaseData->rewards()), true, false);
}

/// Grants the rewards, and returns them for a popup.
std::vector<ShowObjectData> Grant(const std::vector<CommonRewardData>& progressRewards) {
    std::vector<ShowObjectData> dataList;
    std::vector<int> objects;
    for (const auto& [id, count] : progressRewards) {
        dataList.emplace_back(id, count, 1);
        if (TableDataMgr::GetSingleMonsterSkinData(id)) {
            TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_GetMonsterSkin, "SkinID:", id);
            TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_GetMonsterSkin, "UserId:", PlayerModel::Data().UserID());
            // A skin is added once, whatever `count` says.
            MonsterSkinModel::AddSkin(id);
        } else if (ComUtil::IsAmount(id)) {
            // grant these items directly, because trophy balls cannot hold them
            ComUtil::ChangeDirectModificationData(id, count);
        } else {
            const std::size_t before = objects.size();
            // `Append` may add several objects for one reward. With 2 objects already in the list
            // and 3 added, the loop runs over places 2 to 4 and reports three events.
            FestivalPrizes::Append(objects, id, count);
            for (std::size_t unit = before; unit < objects.size(); ++unit)
                TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_REWARD_ID, TextOf(id));
        }
    }
    // The objects of all rewards are collected first and sent home in one call.
    TrophyBallMgr::SendHome(objects, TrophyBallMgr::MiddleOfView());
    return dataList;
}

void LoadDays(const std::function<void()>& next) {
    // `next` is captured as a copy, since the answer comes after `LoadDays` has returned. It may
    // be empty when the days are merely reloaded.
    Ask<Get_sign_in_activity_data_response>(CmdProto::GetSignInActivityData, [next](const auto& answer) {
        // Without an answer, `next` cannot deliver its purchase. Load the game again instead, which also delivers it.
        if (answer.IsLost() && next) return ReloadAfterReconnect();
        // Nothing has been stored yet, so a refused answer leaves the current days as they were.
        if (!answer || answer->status() != GAME_COMMON_STATUS_SUCCESS) return;
        Model::serverConfig() = answer->config();
        Model::userServerData() = answer->data();
        // Builds the days from the two messages stored just above, so it must follow them. `next`
        // comes last because `HandOver` searches the finished days.
        Model::InitFromServer();
        if (next) next();
    });
}

void ReportPurchase(const Server_send_purchase_reward& purchase, const ConfProto::Sign_In_Reward_Item& package) {
    AdjustModel::SendPurchaseEvent(static_cast<float>(package.price()), std::to_string(purchase.ticket_id()),
                                   std::to_string(PlayerModel::Data().UserID()), std::to_string(purchase.product_id()));
    const auto product = TableDataMgr::GetSingleProductIdData(static_cast<int>(package.recharge_code()));
    // An unknown product skips just the remaining reports and the count of spending. `HandOver`
    // still delivers the package.
    if (!product) return Debug::LogErrorFormat("no such product: {0}", package.recharge_code());
    ZorvGameCallNative::EventPurchase(std::to_string(product->id), "SignInPackage", product->productId,
                                      product->priceCN, true);
    PurchaseMgr::CountSpending(static_cast<int>(product->priceCN));
}

void HandOver(const Server_send_purchase_reward& purchase) {
    for (const auto& day : Model::allRewardReceiveStateList) {
        // `dayIndex` is also the place in the config's list, because `InitFromServer` builds the
        // days from that list in order.
        const auto& packages = Model::serverConfig().list(day->dayIndex).packages();
        const auto found = std::ranges::find(packages, purchase.product_id(), &ConfProto::Sign_In_Reward_Item::id);
        if (found == packages.end()) continue;
        ReportPurchase(purchase, *found);
        const auto place = found - packages.begin();
        // Taken from the purchase and not from the last click, since a purchase can arrive without
        // a preceding `StartPur`. The test keeps the place inside the array of three.
        if (place < kPackagesOfADay) Held().operateRewardData = day->Paid()[static_cast<std::size_t>(place)];
        Debug::Log(Format("服务器年签活动:{0}充值成功(该活动时为到达还没有移除)", purchase.product_id()));
        // Stops at the first match, so one purchase is delivered once.
        return Model::PurChaseResultHandle(*found);
    }
}

void End() {
    // Reached from the end timer, and from the midnight timer if the activity is no longer open.
    ActivityTimers::Leave("YearAttendanceUI");
    Model::Event_RefreshData();
}

}  // namespace

Sign_in_activity_reward_config& YearAttendanceModel::serverConfig() {
    return Held().serverConfig;
}
Sign_in_activity_user_data& YearAttendanceModel::userServerData() {
    return Held().userServerData;
}
Sign_in_activity_config& YearAttendanceModel::serverTimeConfig() {
    return Held().serverTimeConfig;
}

// --- loading

void YearAttendanceModel::Initialize() {
    GetOpenedActivityModel::Event_Sign_in_activity_config.Set(&Event_Sign_in_activity_configHandler);
    GetOpenedActivityModel::Event_Sign_in_activityClosed.Set(&Clear);
}

void YearAttendanceModel::Event_Sign_in_activity_configHandler(const Sign_in_activity_config& config) {
    // Must be stored before the request, because `InitTime` reads the start and end times when the
    // days arrive.
    serverTimeConfig() = config;
    GetSignInActivityData_Server();
}

void YearAttendanceModel::GetSignInActivityData_Server() {
    LoadDays(nullptr);
}

void YearAttendanceModel::InitFromServer() {
    allRewardReceiveStateList.clear();
    tagList.clear();
    // Has to run before the event below, whose listeners read today's index and the number of
    // days.
    InitTime();
    for (int index = 0; index < serverConfig().list_size(); ++index) {
        allRewardReceiveStateList.push_back(MakeDay(index, serverConfig().list(index)));
        tagList.push_back(std::make_shared<YearAttendanceTagData>());
        // The tab and the list share one day object, so a change of `receiveState` shows in both.
        tagList.back()->data = allRewardReceiveStateList.back();
    }
    Event_RefreshData();
}

void YearAttendanceModel::InitTime() {
    const Sign_in_activity_config& span = serverTimeConfig();
    ActivityTimers::RunUntilMidnight(dayOverTimer, [] {
        // Computes the new day and starts the timers again, including this one for the next
        // midnight. It comes first so that `IsOpen` and the listeners of `Event_OneDayOver` see
        // the new state.
        InitTime();
        if (!IsOpen()) return End();  // the day that has just ended was the last one of the activity
        Event_OneDayOver();
    });
    waitTimer = OpenOneTimerUntil(span.start_time(), [] { Event_RefreshData(); });
    overTimer = OpenOneTimerUntil(span.end_time(), &End);
    totalDay = static_cast<int>(span.end_time() - span.start_time()) / kDaySeconds;
    // Counts the full days left after today; a part of a day is dropped. For an activity of 7 days
    // (604,800 seconds) with 4 full days left, `currentDay` becomes 7 - 4 = 3 and `dayIndex()` is
    // 2.
    const int remaining = static_cast<int>(span.end_time() - TimerMgr::EndOfDayTimestampSecond()) / kDaySeconds;
    Debug::Log(Format("总天数:{0} 剩余天数:{1}", totalDay, remaining));
    currentDay = totalDay - remaining;
}

void YearAttendanceModel::Clear() {
    // The timers go first, because `IsOpen` and `IsStart` are derived from them and listeners of
    // the event may ask for either.
    for (OwnedTimer* timer : {&waitTimer, &overTimer, &dayOverTimer}) *timer = {};
    Event_RefreshData();  // removes the activity's button from the main screen
}

std::shared_ptr<YearAttendanceRewardData> YearAttendanceModel::Day(int index) {
    // Callers may pass `dayIndex()` directly, which can be -1 or beyond the last day. The signed
    // size keeps a negative index from turning into a huge one.
    if (index < 0 || index >= std::ssize(allRewardReceiveStateList)) return nullptr;
    return allRewardReceiveStateList[static_cast<std::size_t>(index)];
}

std::pair<int, int> YearAttendanceModel::RewardReceiveProgress() {
    int bought = 0;
    // A package that is not offered counts as not bought but is still part of the total. With 7
    // days and 5 packages bought, the result is {5, 21}.
    for (const auto& day : allRewardReceiveStateList)
        bought += static_cast<int>(std::ranges::count_if(day->Paid(), YearAttendanceRewardData::IsTaken));
    return {bought, kPackagesOfADay * static_cast<int>(allRewardReceiveStateList.size())};
}

int YearAttendanceModel::FillSignInCost() {
    return ConstValueMgr::ValueOf(ConstValues::SignInMakeUpDiamond);
}

// --- signing

bool YearAttendanceModel::IsSigning() {
    return signing.IsWaiting();
}

void YearAttendanceModel::ReceiveReward(int dayIndex, int cost) {
    // The reports depend on the result of `Send`, not on the server's answer.
    if (!SignIn_Server(dayIndex, cost)) return;
    // The saved flag limits the report of a first sign-in to one for this profile.
    if (!PlayerProfile::Load240_YearAttendCompete()) {
        TDGAModel::UserRightEvent(SelfEvent::YearSign_FistSignUI, "周年签到(首次签到人数)", "");
        PlayerProfile::Save240_YearAttendCompete(true);
    }
    TDGAModel::UserRightEvent(SelfEvent::YearSign_DaySignMsg, "周年签到(每日签到详情)",
                              Format("(第{0}天)", dayIndex + 1));
}

bool YearAttendanceModel::SignIn_Server(int dayIndex, int cost) {
    Check_in_sign_in_activity_event event;
    event.set_index(dayIndex);
    const auto signedIn = [dayIndex](const auto& answer) {
        if (!answer) return;
        // `ClaimDay` runs immediately as an argument, so the day is already marked when
        // `Event_SignInSuccessful` is raised below. Just the event inside the callback waits for
        // the popup to close.
        RewardPopup::AfterClosing(ClaimDay(dayIndex), [] { Event_SignInUIShowOverSuccessful(); });
        Event_SignInSuccessful();
    };
    // An ordinary sign-in comes here with cost 0, and the page's late sign-in with its price.
    return signing.Send(CmdProto::CheckInSignInActivity, event, Paying(DMDataID::Gem, cost, signedIn));
}

void YearAttendanceModel::MakeUpReceiveReward(int dayIndex) {
    if (!MakeUpSignIn_Server(dayIndex)) return;
    TDGAModel::UserRightEvent(SelfEvent::YearSign_DayFillSignMsg, "周年签到(每日补签详情)",
                              Format("(第{0}天)", dayIndex + 1));
}

bool YearAttendanceModel::MakeUpSignIn_Server(int dayIndex) {
    Make_up_sign_in_activity_event event;
    event.set_index(dayIndex);
    const auto signedIn = [dayIndex](const auto& answer) {
        if (!answer) return;
        // The popup is not followed up here, so this path does not raise
        // `Event_SignInUIShowOverSuccessful`.
        ClaimDay(dayIndex);
        Event_SignInSuccessful();
    };
    return signing.Send(CmdProto::MakeUpSignInActivity, event, Paying(DMDataID::Gem, FillSignInCost(), signedIn));
}

// --- buying

void YearAttendanceModel::StartPur(const Package& package) {
    // Set before the purchase starts, so that the package is known when the result arrives.
    // `package` must not be null, as the next line reads through it.
    Held().operateRewardData = package;
    const ConfProto::Sign_In_Reward_Item& item = *package->purchaseData;
    PurchaseMgr::currentItem().prcie = TextOf(item.price());
    PurchaseMgr::currentItem().describe = item.describe();
    // The package's id is handed over as the product. `HandOver` later looks for the same id in
    // `product_id()`.
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_SIGN_IN_PACKAGE, static_cast<int>(item.id()),
                               static_cast<int>(item.recharge_code()), "年签付费");
}

// The purchase is copied into the callback, because loading ends after this method has returned.
void YearAttendanceModel::ActivityRechargeSuccess(const Server_send_purchase_reward& purchase) {
    Debug::Log("年签活动充值返回");
    // A purchase may arrive before the days are loaded.
    if (allRewardReceiveStateList.empty()) return LoadDays(BookingOrder::AsOfNow([purchase] { HandOver(purchase); }));
    HandOver(purchase);
}

void YearAttendanceModel::PurChaseResultHandle(const ConfProto::Sign_In_Reward_Item& package) {
    TDGAModel::UserRightEvent(SelfEvent::YearSign_GiftBuy, "周年签到(礼包统计)", package.id());
    // This copy keeps the package alive even if the days are rebuilt.
    const Package bought = Held().operateRewardData;
    const auto day = bought ? Day(bought->dayIndex) : nullptr;
    // Packages are sold only for days on which the player has signed in. Without a sign-in on this day, the package is
    // from an earlier round of the activity.
    const bool isLate = day && !day->hasNormolReward();
    // Must come before `RewardReceiveProgress` below, which counts these flags. A package from an
    // earlier round stays unmarked, so it can still be bought in this one.
    if (bought && !isLate) bought->receiveState = true;
    // Read before the points are added, so that `CelebrateVipLevelSince` has the old level to
    // start from.
    const int vipLevel = PlayerModel::Data().VipLevel();
    ComUtil::ChangeDirectModificationData(DMDataID::VIPExp, static_cast<int>(package.vip_exp()));
    GetObjectUICtrl* popup = ComUtil::AddPlayerData(ActivityGoods::From(package.rewards()), true, false);

    const auto [ofThisRound, total] = RewardReceiveProgress();
    // A late package was not marked and is missing from the progress, so it is added here: with 4
    // marked packages, it counts as the fifth.
    const int count = ofThisRound + (isLate ? 1 : 0);
    TDGAModel::UserRightEvent(SelfEvent::YearSign_GiftPrograss, "周年签到(进度统计)", count);
    std::vector<CommonRewardData> extraRewardList;
    for (const auto& reward : serverConfig().package_progress_reward()) {
        // The count has to match exactly, so that rewards reached earlier are not granted again.
        // With rewards at 3 and 6, the fifth package brings none and the sixth brings the second
        // reward.
        if (std::cmp_not_equal(reward.progress(), count)) continue;
        extraRewardList.emplace_back(static_cast<int>(reward.id()), static_cast<int>(reward.count()));
        TDGAModel::UserRightEvent(SelfEvent::YearSign_GiftPrograssReward, "周年签到(进度奖励统计)",
                                  Format("({0}, {1})", count, total));
    }
    // `Grant` runs at once, not when the popup closes: the player might quit the game before.
    RewardPopup::AfterClosing(popup, [dataList = Grant(extraRewardList)] {
        if (!dataList.empty())
            CommonObjectMgr::GetObjectCtrl()->ShowUI(dataList, nullptr, false, GetObjectUIType::None);
        // Raised even without an extra reward, because the page waits for it to play the unlock of
        // the third package.
        Event_RechargeShowOverSuccessful();
    });
    CelebrateVipLevelSince(vipLevel);
    // The packages are marked by now, so the page can redraw them without waiting for the popup.
    Event_RechargeSuccessful();
}

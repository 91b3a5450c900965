/*
 * Keeps the activities that the server offers and tells the user interface when they change. A
 * full reply goes to `RequestCallBack`, which empties the lists, keeps the records that pass
 * `IsOffered`, sorts them into resident and untimed ones and then raises the events. A reply for
 * one activity updates the existing object in place or removes it if it is used up. The lists
 * share the same objects, so a removal must go through `RemoveOneActivity`, which takes the
 * activity out of the lists on show. Events follow the change they report, because handlers read
 * the lists again.
 */
#include "features/activities/activity_task_ui_model.h"

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/app/const_value_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/activities/island_offers.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "net/requests/request.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

using namespace GameProto;
using Model = ActivityTaskUIModel;

namespace {

constexpr int kDay = 86'400;

// Set by the first full reply and not reset by `ClearLists`, so it also stays true if the reply
// held no activities.
auto& hasList = PlayerState<bool>();

template <class Signature, class Handler>
void HearOnce(Event<Signature>& event, Handler handler) {
    // Removing first makes a repeated `Init` harmless: otherwise the handler would be added again
    // and run twice for each event.
    event.Remove(handler);
    event.Add(handler);
}

void ClearLists() {
    for (Model::Activities* list :
         {&Model::allActivityData, &IslandOffers::allMSActivityData, &Model::residentActivityData,
          &Model::removeActivityData, &Model::untimedActivityData, &Model::residentActivityDotDic}) {
        // Others may still share ownership of the activity, so emptying the list need not destroy
        // it. Its timers are stopped here, or they could still report the end of an activity that
        // has been replaced.
        for (const auto& activity : *list) activity->ClearTimer();
        list->clear();
    }
    // This pointer is kept apart from the lists and would otherwise keep the old market alive.
    Model::marketActivityData = nullptr;
}

bool IsIslandKnown() {
    return PlayerModel::Data().Level() >= ConstValueMgr::ValueOf(ConstValues::DavidivUnlockUserLevel) &&
           GuideProgress::IsTutorialComplete(TutorialSection::MSWorkerGuide);
}

// Filters only the server's records. The built-in entries have no end time, which would fail the
// test below, so they go straight to `Add`.
bool IsOffered(const Activity_base_data& record) {
    if (record.activity_type() == ACTIVITY_SHARE && ServerChoice::RedirectToReview) return false;
    if (record.activity_type() == ACTIVITY_DAVIDIV && !IsIslandKnown()) return false;
    // At least one whole second must be left: with an end time of 1000, the record is kept at
    // second 999 and dropped at 1000.
    if (static_cast<int>(record.end_time()) - TimerMgr::GetSeconds() < 1) return false;
    return !Model::CheckActivityMaxMountAchieve(record);
}

Model::Activity Add(const Activity_base_data& record) {
    const auto activity = std::make_shared<ActivityTaskData>();
    activity->Init(record);
    Model::allActivityData.push_back(activity);
    // A new activity starts with its dot on. It is turned off here, and `SplitActivityData` turns
    // it on again for untimed activities that the player has not yet opened.
    activity->SetShowReDot(false);
    return activity;
}

Model::Activity AddBuiltIn(int onlyId, ACTIVITY_TYPE type) {
    Activity_base_data record;
    record.set_only_id(onlyId);
    record.set_activity_type(type);
    return Add(record);
}

// Must run after the server's records have been sorted in, since the positions at the front and
// the back refer to the finished list. These entries get no red dot.
void AddBuiltInEntries() {
    if (ServerChoice::RedirectToReview) return;
    auto& list = Model::untimedActivityData;
    list.push_back(AddBuiltIn(Model::REDEEM_ACTIVITY_ID, ACTIVITY_OUTSIDE));
    if (!ZorvGameCallNative::GetBindMobileEnabled()) return;
    const auto phone = AddBuiltIn(Model::BIND_MOBILE_ACTIVITY_ID, ACTIVITY_MAIL);
    // Binding a phone comes first in the list until the player has done it, then last.
    list.insert(PlayerModel::IsMobileBinded ? list.end() : list.begin(), phone);
}

// Removes at most one offer per call, the first area for which `isOpen` is true, and does nothing
// if there is none.
void RemoveFirstArea(const std::function<bool(int areaId)>& isOpen) {
    const auto found = std::ranges::find_if(Model::allActivityData, [&](const auto& each) {
        return each->Data().activity_type() == ACTIVITY_BUY_RECHARGE_AREA &&
               isOpen(static_cast<int>(each->Data().step_id()));
    });
    if (found == Model::allActivityData.end()) return;
    // Copied before the removal, which makes `found` invalid.
    const int onlyId = (*found)->OnlyId();
    Model::RemoveOneActivity(onlyId);
    // removes the offer from the list in the hub, if the list is open
    Model::Event_StopActivity(onlyId, ActivityUIType::UNTIMED);
}

// A bundle with 3 of 3 bought is sold out, one with 2 of 3 is not. A maximum of 0 also counts as
// sold out here, while in the record itself 0 means no limit.
bool IsSoldOut(const Activity_basic_exchange_data& bundle) {
    return bundle.count() >= bundle.max_count();
}

template <class Payload>
std::string PayloadText(const Activity_base_data& record) {
    // Each payload type gets its own instance with the same signature, so that the table below can
    // hold plain function pointers.
    return MessageLogText(PayloadOf<Payload>(record));
}

constexpr std::pair<ACTIVITY_TYPE, std::string (*)(const Activity_base_data&)> kLoggedPayloads[] = {
    {ACTIVITY_MARKET, PayloadText<Activity_market_data>},
    {ACTIVITY_ROULETTE, PayloadText<Activity_roulette_data>},
    {ACTIVITY_DIAMOND_EXCHANGE, PayloadText<Activity_basic_exchange_data>},
    {ACTIVITY_BASIC_DATA_EXCHANGE, PayloadText<Activity_basic_exchange_list_data>},
    {ACTIVITY_EVOLVE_MONSTER, PayloadText<Activity_Evolve_Monster_list_data>},
};

}  // namespace

// --- login

void ActivityTaskUIModel::Init() {
    HearOnce(PlayerModel::Data().Event_DiamondChange, &Event_DiamondChange);
    HearOnce(MapMgr::Event_MapInitialzeLoadFinish, &Event_MapInitialzeLoadFinish);
    HearOnce(MapMgr::Event_UnLockHighArea, &Event_UnLockHighArea);
}

void ActivityTaskUIModel::InitActivityRed() {
    const ResultTable table = LocalCache::LoadTable("ActivityRedDot");
    // Without the column there is nothing to read: the table is created anew and the fields keep
    // their present values.
    if (!table.HasColumn("redDotList")) return LocalCache::ActivityRedDotDropAndCreate();
    const int now = TimerMgr::GetSeconds();
    if (table.RowCount() == 0) {
        // remember today's date, or a red dot that the player dismisses today would return at the next start
        showLottryTime = now;
        return;
    }
    showLottryRedDot = table.Integer(0, "show") != 0;
    showLottryTime = static_cast<int>(table.Integer(0, "time"));
    Guarded([&] { redDotList = FromJson<std::vector<int>>(table.Text(0, "redDotList")); });
    // Integer division gives the number of whole days, so the comparison is by day and not by
    // elapsed time. Second 86,399 is day 0 and second 86,400 is day 1, though they are only one
    // second apart.
    if (showLottryTime / kDay == now / kDay) return;
    // On a new day the dot returns, and the new time is kept so that this happens once per day.
    showLottryTime = now;
    showLottryRedDot = true;
}

// --- the whole list

void ActivityTaskUIModel::SendServerToGetAllActivityData() {
    Get_all_activity_data_event event;
    event.set_version_number(ZorvGameCallNative::GetAppVersionNumber());
    event.set_level(PlayerModel::Data().Level());
    Ask<Get_all_activity_data_response>(CmdProto::ActivityCmdGetActivityInfo, event, [](const auto& answer) {
        const auto* reply = answer.Message();
        // An answer that tests false is still used if it brings records. If it brings none it is
        // ignored, so the lists that are already there stay.
        if (reply && (answer || reply->data_size() > 0)) RequestCallBack(*reply);
    });
}

// The old lists are emptied first, which stops their timers, and the events come last, when the
// lists, the dots and `HaveActivity` are all up to date.
void ActivityTaskUIModel::RequestCallBack(Get_all_activity_data_response response) {
    ClearLists();
    UnknownIDHandlerModel::CheckActivityGitData(response);
    for (const Activity_base_data& record : response.data()) {
        if (IsOffered(record)) Add(record);
    }
    SplitActivityData();
    SettlePools();
    hasList = true;
    // Depends on the dots set by `SplitActivityData`. Only the untimed list counts, so a market or
    // a roulette doesn't set the flag.
    HaveActivity = std::ranges::any_of(untimedActivityData, &ActivityTaskData::ShowReDot);
    Event_RefreshMianUIRedDot();
    Event_ListArrived();
    Event_ActivitiesReplaced();
    Event_ListLoaded();
}

void ActivityTaskUIModel::SplitActivityData() {
    // Goes through a copy, because a handler of the event below may change the list during the
    // loop.
    for (const Activity& activity : Activities(allActivityData)) {
        const ACTIVITY_TYPE type = activity->Data().activity_type();
        // A share activity stays in `allActivityData` only: it can be found by id but appears in
        // neither list.
        if (type == ACTIVITY_SHARE) continue;
        if (GetActivityUIType(activity->Data()) == ActivityUIType::RESIDENT) {
            residentActivityData.push_back(activity);
            if (type == ACTIVITY_MARKET) marketActivityData = activity;
            continue;
        }
        untimedActivityData.push_back(activity);
        // The dot is on unless the player has already opened this activity, whose id is then in
        // `redDotList`.
        activity->SetShowReDot(std::ranges::count(redDotList, activity->OnlyId()) == 0);
        if (type != ACTIVITY_DAVIDIV) continue;
        // An island offer is in both lists, the hub's and the island's.
        IslandOffers::allMSActivityData.push_back(activity);
        Event_DaviDivActivityAppear(activity);
    }
    // A count of -1 means that no comparison is wanted. If it was 1 and there are 2 offers now,
    // the new one is announced, provided the player is on the island.
    if (IslandOffers::sendOldCount != -1 && IslandOffers::sendOldCount < std::ssize(IslandOffers::allMSActivityData)) {
        IslandOffers::showActivityAppearUI = IsIn(GameState::MountainsSeas);
    }
    IslandOffers::sendOldCount = -1;  // or the next list would announce the same offer again
    AddBuiltInEntries();
}

// --- one activity

void ActivityTaskUIModel::RequestOneActivityData(int activityId) {
    Get_single_activity_data_event event;
    event.set_only_id(activityId);
    Ask<Get_single_activity_data_response>(CmdProto::ActivityCmdGetSingleActivity, event, [](const auto& answer) {
        const auto* reply = answer.Message();
        if (reply && reply->has_data()) CheckActivityReplyData(reply->data(), true);
    });
}

// Updates only activities that are already known; an unknown id is ignored. With
// `triggeringBehavior` false an update raises no change event, but a used-up activity is still
// removed and reported.
void ActivityTaskUIModel::CheckActivityReplyData(const Activity_base_data& data, bool triggeringBehavior) {
    const auto onlyId = static_cast<int>(data.only_id());
    // Holds its own reference, so the activity can still be read after `RemoveOneActivity` has
    // taken it out of the lists.
    const Activity activity = GetOneActivity(onlyId);
    if (!activity) return;
    if (CheckActivityMaxMountAchieve(data)) {
        RemoveOneActivity(onlyId);
        return Event_StopActivity(onlyId, GetActivityUIType(activity->Data()));
    }
    // Changes the existing object instead of replacing it, so code that holds the activity sees
    // the new record.
    activity->Init(data);
    if (triggeringBehavior) Event_OneActivityDataChange(onlyId, GetActivityUIType(activity->Data()));
}

void ActivityTaskUIModel::ActivityTimeOver(int onlyId) {
    // The copy is needed because `RemoveOneActivity` erases from `allActivityData` while the loop
    // runs.
    for (const Activity& activity : Activities(allActivityData)) {
        if (activity->OnlyId() != onlyId) continue;
        // Keeps the expired activity until the next full refresh empties this list.
        removeActivityData.push_back(activity);
        RemoveOneActivity(onlyId);
        Event_OneActivityTimeOver(onlyId, GetActivityUIType(activity->Data()));
    }
}

void ActivityTaskUIModel::RemoveOneActivity(int activityId) {
    const auto isIt = [activityId](const Activity& each) { return each->OnlyId() == activityId; };
    for (Activities* list : {&allActivityData, &residentActivityData, &untimedActivityData}) std::erase_if(*list, isIt);
    // Copied before the erasure, so that the event can still pass on the removed offer when the
    // list no longer holds it.
    const Activities ofIsland = IslandOffers::allMSActivityData;
    std::erase_if(IslandOffers::allMSActivityData, isIt);
    for (const Activity& activity : ofIsland) {
        if (isIt(activity)) Event_DaviDivActivityRemove(activity);
    }
    if (marketActivityData && isIt(marketActivityData)) {
        // Cleared before the request, so that a second removal of the same id doesn't ask again.
        marketActivityData = nullptr;
        SendServerToGetAllActivityData();  // ask for the next market, which opens when this one ends
    }
    Event_RefreshMianUIRedDot();  // the removed activity may have had a red dot
}

void ActivityTaskUIModel::CheckRechargeArea() {
    // despite its name, `IsUnlockHighEndArea` is true while the area is still closed
    RemoveFirstArea([](int areaId) { return !MapMgr::IsUnlockHighEndArea(areaId); });
}

void ActivityTaskUIModel::Event_UnLockHighArea(int areaId) {
    // Once the area is open there is nothing left to sell, so its offer goes.
    RemoveFirstArea([areaId](int offered) { return offered == areaId; });
}

void ActivityTaskUIModel::MakeSureBindMobileActivityBeLast() {
    const auto phone = std::ranges::find(untimedActivityData, BIND_MOBILE_ACTIVITY_ID, &ActivityTaskData::OnlyId);
    // Moves the entry to the end and keeps the order of the others: A, phone, B, C becomes A, B,
    // C, phone.
    if (phone != untimedActivityData.end()) std::rotate(phone, phone + 1, untimedActivityData.end());
}

void ActivityTaskUIModel::SyncPersonalActivityTimer() {
    for (PersonalityActivity& offer : allPersonalityData)
        offer.levelTime = TimerMgr::GetRemainTimeToInt(offer.levelTimer);
}

// --- questions

bool ActivityTaskUIModel::HasActivityData() {
    return hasList;
}

// Returns null for an unknown id, so callers must check. Share activities and built-in entries are
// found too.
ActivityTaskUIModel::Activity ActivityTaskUIModel::GetOneActivity(int activityId) {
    const auto found = std::ranges::find(allActivityData, activityId, &ActivityTaskData::OnlyId);
    return found == allActivityData.end() ? nullptr : *found;
}

ActivityUIType ActivityTaskUIModel::GetActivityUIType(const Activity_base_data& data) {
    const ACTIVITY_TYPE type = data.activity_type();
    for (const auto& [logged, text] : kLoggedPayloads) {
        // Besides giving the answer, this writes the payload to the log when debugging is enabled,
        // once for each call.
        if (logged == type && Debug::Enabled) Debug::Log(text(data));
    }
    return type == ACTIVITY_MARKET || type == ACTIVITY_ROULETTE ? ActivityUIType::RESIDENT : ActivityUIType::UNTIMED;
}

// True if nothing is left to buy, which keeps a record out of the lists or removes it. Share and
// prize pool activities are never used up in this sense, whatever their counts say.
bool ActivityTaskUIModel::CheckActivityMaxMountAchieve(const Activity_base_data& data) {
    const ACTIVITY_TYPE type = data.activity_type();
    if (type == ACTIVITY_SHARE || type == ACTIVITY_PRIZE_POOL) return false;
    // With a maximum of 5, a count of 5 is used up. A maximum of 0 sets no limit, and the decision
    // passes to the bundles below.
    if (data.max_count() != 0 && data.count() >= data.max_count()) return true;
    if (type == ACTIVITY_DIAMOND_EXCHANGE) return IsSoldOut(PayloadOf<Activity_basic_exchange_data>(data));
    if (type != ACTIVITY_BASIC_DATA_EXCHANGE) return false;
    // One bundle that can still be bought keeps the whole activity. An empty list counts as sold
    // out, because `all_of` is true for it.
    return std::ranges::all_of(PayloadOf<Activity_basic_exchange_list_data>(data).list_data(), IsSoldOut);
}

std::array<std::string, 2> ActivityTaskUIModel::GetString(const ActivityTaskData& activity) {
    const Activity_base_data& record = activity.Data();
    // Every language other than Chinese gets the English texts.
    if (L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese) return {record.name_cn(), record.des_cn()};
    return {record.name_en(), record.des_en()};
}

// --- red dots

int ActivityTaskUIModel::GetActivityShowMount() {
    return static_cast<int>(std::ranges::count_if(allActivityData, &ActivityTaskData::ShowReDot));
}

bool ActivityTaskUIModel::ResidentTagRedDot() {
    // Asking also raises the event, so each call updates whoever shows this dot.
    Event_RefreshResidentRedPoint(showLottryRedDot);
    return showLottryRedDot;
}

void ActivityTaskUIModel::RemoveResidentActivityDot(int onlyId) {
    std::erase_if(residentActivityDotDic, [onlyId](const Activity& each) { return each->OnlyId() == onlyId; });
    // Goes through the function rather than reading the field, so that the dot on screen is
    // refreshed as well.
    residentTagRedDot = ResidentTagRedDot();
}

bool ActivityTaskUIModel::ResidentActivityRedDotState(int onlyId) {
    return std::ranges::count(residentActivityDotDic, onlyId, &ActivityTaskData::OnlyId) > 0;
}

int ActivityTaskUIModel::MarketActivityRandTime() {
    // Drawn at the first call and then fixed until the program ends, so repeated calls agree.
    static const int seconds = RandomInt(10, 20);
    return seconds;
}

int ActivityTaskUIModel::RouletteActivityRandTime() {
    // Drawn separately from the market's value, so the two can differ.
    static const int seconds = RandomInt(11, 20);
    return seconds;
}

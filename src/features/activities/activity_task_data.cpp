/*
 * Keeps an activity's record together with the timers that end or refresh it. One `Init` takes a
 * server record and chooses timers by its type; the other builds a similar record from a personal
 * offer with a remaining time in seconds. When a timer fires, its static handler gets only the id
 * and works through the model, so it does not need this object.
 */
#include "features/activities/activity_task_data.h"

#include "core/basics/saturated.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "features/activities/activity_task_ui_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

using namespace GameProto;
using Model = ActivityTaskUIModel;

namespace {

/// Starts a timer that calls `action` `delay` seconds after the server time `second`, and returns its id. If that time
/// has already passed, returns 0 and never calls `action`.
int TimerUntil(std::uint64_t second, int delay, void (*action)(int), int onlyId) {
    // The delay is added to the server time: second 1000 with a delay of 5 fires at 1005.
    return OpenOneTimerUntil(std::int64_t{Saturated(second)} + delay, [action, onlyId] { action(onlyId); });
}

}  // namespace

// The record exists from the start, so the other methods can use `data` without a null check.
ActivityTaskData::ActivityTaskData() : data(std::make_shared<Activity_base_data>()) {}

// Overwrites the existing record and keeps the pointer, so everyone who shares it sees the new
// values.
void ActivityTaskData::SetData(const Activity_base_data& record) {
    *data = record;
}

int ActivityTaskData::OnlyId() const {
    return static_cast<int>(data->only_id());
}

void ActivityTaskData::SetShowReDot(bool shows) {
    showReDot = shows;
    Model::Event_RefreshMianUIRedDot();
}

void ActivityTaskData::Init(const Activity_base_data& record) {
    SetData(record);
    // An end time of 0 means that the activity never ends, so it gets no timer.
    infiniteTime = record.end_time() == 0;
    if (infiniteTime) return;
    template_id = static_cast<int>(record.template_id());
    // Must come before the new timers start, because their ids overwrite the old ones.
    ClearTimer();
    const int id = OnlyId();
    switch (record.activity_type()) {
        case ACTIVITY_MARKET: {
            // Both market timers use the same delay, and both ask for new data instead of ending
            // the activity.
            const int delay = Model::MarketActivityRandTime();
            const unsigned reset = PayloadOf<Activity_market_data>(record).reset_time();
            activtyMarketLifeTimer = TimerUntil(reset, delay, &ActivityRequestNewData, id);
            activtyLifeTimer = TimerUntil(record.refresh_time(), delay, &ActivityRequestNewData, id);
            break;
        }
        case ACTIVITY_ROULETTE:
            activtyLifeTimer =
                TimerUntil(record.refresh_time(), Model::RouletteActivityRandTime(), &ActivityRequestNewData, id);
            break;
        case ACTIVITY_SHARE:
            activtyLifeTimer = TimerUntil(record.refresh_time(), 0, &ActivityShareTimeOver, id);
            break;
        default:
            activtyLifeTimer = TimerUntil(record.end_time(), 0, &ActivityLifeTimerFinish, id);
    }
}

void ActivityTaskData::Init(PersonalityActivity& offer) {
    infiniteTime = offer.levelTime < 1;
    if (infiniteTime) return;
    showReDot = true;
    // An offer starts with a red dot unless its level is already in `redDotList`.
    if (std::ranges::count(Model::redDotList, offer.level) > 0) SetShowReDot(false);
    offer.levelTimer = activtyLifeTimer = TimerMgr::OpenOneTimerWithSecond(
        static_cast<float>(offer.levelTime), [id = offer.level] { PersonalityActivityOver(id); });

    // Describes the offer as an exchange for diamonds that can be made once.
    basicData = std::make_shared<Activity_basic_exchange_data>();
    basicData->set_origin_price(offer.originPrice);
    basicData->set_currency_count(offer.currencyCount);
    basicData->set_max_count(1);
    basicData->set_currency_type(MATERIAL_DIAMOND);
    for (const auto& [id, count] : offer.rewardDic) {
        Common_item& item = *basicData->add_reward_list();
        item.set_id(id);
        item.set_count(count);
    }
    // Clearing removes all fields of an earlier record. The level then serves as the id, by which
    // `PersonalityActivityOver` finds the offer again.
    data->Clear();
    data->set_only_id(offer.level);
    data->set_activity_type(ACTIVITY_DIAMOND_EXCHANGE);
}

void ActivityTaskData::ActivityLifeTimerFinish(int onlyId) {
    Model::ActivityTimeOver(onlyId);
}

void ActivityTaskData::ActivityRequestNewData(int onlyId) {
    ActivityTaskUIModel::RequestOneActivityData(onlyId);
}

void ActivityTaskData::ActivityShareTimeOver(int onlyId) {
    const auto share = Model::GetOneActivity(onlyId);
    // A share that already has its dot is not added again.
    if (share && !Model::ResidentActivityRedDotState(onlyId)) Model::residentActivityDotDic.push_back(share);
    Model::residentTagRedDot = Model::ResidentTagRedDot();
}

void ActivityTaskData::PersonalityActivityOver(int onlyId) {
    // The offer leaves both lists before the event and the save, so listeners no longer find it
    // there and the cache does not store it.
    std::erase_if(Model::untimedActivityData, [onlyId](const auto& each) { return each->OnlyId() == onlyId; });
    std::erase_if(Model::allPersonalityData, [onlyId](const auto& offer) { return offer.level == onlyId; });
    Model::Event_OneActivityTimeOver(onlyId, ActivityUIType::UNTIMED);
    LocalCache::SavePersonalityActivity();
}

// The functions of `ExchangeItem`, which is declared in `timed_life.h`. Those that show its task belong to the
// exchange.

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/timed_life.h"
#include "map/objects/widgets/exchange_activity_item_slider.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"

// Also the interval at which `TimerCallback` tries again while the board is loading.
constexpr float kWaitForBoard = 0.01f;  // seconds

// Returns false if the stamp is now or in the past, and then starts no timer; the task and stamp
// are stored either way. With a stamp of 1000, a clock at 940 leaves 60 seconds and gives true,
// while a clock at 1000 gives false.
bool ExchangeItem::StartDeleteTimer(int taskID, int stamp) {
    exchangeActivityItemID = taskID;
    deleteTimeStamp = stamp;
    const int left = stamp - TimerMgr::GetSeconds();
    if (left > 0) RestartTimerUntil(deleteTimer, stamp, TimerCallBack(&Self(this), &ExchangeItem::TimerCallback));
    return left > 0;
}

void ExchangeItem::OpenDeleteTimer(float seconds) {
    // Closes the earlier timer first, so that its id is not lost and it cannot remove the object
    // as well.
    TimerMgr::CloseOneTimer(deleteTimer);
    deleteTimer = TimerMgr::OpenOneTimerWithSecond(seconds, TimerCallBack(&Self(this), &ExchangeItem::TimerCallback));
}

// During loading it puts itself off again and again until the board is ready. While the map is
// being cleared it does nothing and does not try again.
void ExchangeItem::TimerCallback() {
    if (MapMgr::isMapInitializeLoading) return OpenDeleteTimer(kWaitForBoard);
    if (!MapMgr::isMapClearing) RequestServer_RemoveExchangeActivityItem();
}

void ExchangeItem::InitializeExchangeActivityItem(int taskID, int deleteTimeStamp) {
    // If the task has already ended, remove the object as soon as the board is loaded.
    if (!StartDeleteTimer(taskID, deleteTimeStamp)) OpenDeleteTimer(kWaitForBoard);
    ShowOnly(interactingIcon);
    // Must follow the start of the timer, because the slider is given the id in `deleteTimer`.
    RefreshExchangeSlider();
}

// Icons that are not set are skipped. If `shown` itself is null, all the others are hidden.
void ExchangeItem::ShowOnly(const Ref<SceneObject>& shown) {
    for (const auto& icon : {interactingIcon, completedIcon, exchangeActivityItemIcon}) {
        if (icon) icon->SetActive(icon == shown);
    }
}

void ExchangeItem::RefreshExchangeSlider() {
    if (exchangeActivityItemSlider) exchangeActivityItemSlider->Refresh(exchangeActivityItemID, deleteTimer);
}

// Builds the message before the removal, while the object still has its cell. It is always sent
// for the `Normol` map, and the object leaves the board without waiting for an answer.
void ExchangeItem::RequestServer_RemoveExchangeActivityItem() {
    MapObject& self = Self(this);
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_DELETE);
    *event.add_remove_coord() = DataConvert::GetCoordData(self.Id(), self.StaticPos());
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    MapMgr::RemoveMapObjectEntity(self);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Delete, TextOf(self.Id()));
}

void ExchangeItem::PutAway() {
    // Other kinds of objects pass through here too and have nothing to reset.
    if (Self(this).Id() == MapObject::OBJECT_ID_EXCHANGE_ITEM) ResetExchangeActivityItem();
}

void ExchangeItem::ResetExchangeActivityItem() {
    // The id is set to -1 as the timer is closed, so a second reset cannot close a timer that has
    // since got the same id.
    TimerMgr::CloseOneTimer(std::exchange(deleteTimer, -1));
    VFXMgr::RemoveWeeklyCard2(Self(this));
}

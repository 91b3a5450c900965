// The functions of `ExchangeItem`, which is declared in `timed_life.h`.

#include "assets/effects/vfx_mgr.h"
#include "core/log/debug.h"
#include "core/player/com_util.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/draw/sprite.h"
#include "features/festival/exchange/exchange_activity_item_slider.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/tutorial/guide_log_up_load.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/timed_life.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

namespace {

constexpr float kWaitForBoard = 0.01f;  // seconds

void Show(const Ref<SceneObject>& icon, bool show) {
    if (icon) icon->SetActive(show);
}

}  // namespace

bool ExchangeItem::StartDeleteTimer(int taskID, int stamp) {
    exchangeActivityItemID = taskID;
    deleteTimeStamp = stamp;
    const int left = stamp - TimerMgr::GetSeconds();
    if (left > 0) RestartTimerUntil(deleteTimer, stamp, TimerCallBack(&Self(this), &ExchangeItem::TimerCallback));
    return left > 0;
}

void ExchangeItem::OpenDeleteTimer(float seconds) {
    TimerMgr::CloseOneTimer(deleteTimer);
    deleteTimer = TimerMgr::OpenOneTimerWithSecond(seconds, TimerCallBack(&Self(this), &ExchangeItem::TimerCallback));
}

void ExchangeItem::TimerCallback() {
    if (MapMgr::isMapInitializeLoading) return OpenDeleteTimer(kWaitForBoard);
    if (!MapMgr::isMapClearing) RequestServer_RemoveExchangeActivityItem();
}

void ExchangeItem::InitializeExchangeActivityItem(int taskID, int deleteTimeStamp) {
    // If the task has already ended, remove the object as soon as the board is loaded.
    if (!StartDeleteTimer(taskID, deleteTimeStamp)) OpenDeleteTimer(kWaitForBoard);
    Show(interactingIcon, true);
    Show(completedIcon, false);
    Show(exchangeActivityItemIcon, false);
    RefreshExchangeSlider();
}

void ExchangeItem::UpdateGameDataDuringTheGame(int taskID, int deleteTimeStamp) {
    StartDeleteTimer(taskID, deleteTimeStamp);
    if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(taskID)) RefreshUIWithData(*task);
    RefreshExchangeSlider();
}

void ExchangeItem::RefreshUIWithData(const ExchangeActivityGameData& gameData) {
    if (Sprite* icon = exchangeActivityItemIcon ? exchangeActivityItemIcon->Get<Sprite>() : nullptr) {
        icon->SetPicture(ComUtil::GetSprite(TextOf(gameData.NeedItem.rewardID)));
        UIUtil::ScaleSprite(*icon, 75, 75, 750, 5);
    }
    const bool isComplete = gameData.CurrentCount() >= gameData.NeedItem.rewardCount;
    Show(interactingIcon, false);
    Show(exchangeActivityItemIcon, !isComplete);
    Show(completedIcon, isComplete);
    if (isComplete) {
        VFXMgr::PlayWeeklyCard2(Self(this));
    } else {
        VFXMgr::RemoveWeeklyCard2(Self(this));
    }
}

void ExchangeItem::RefreshExchangeActivityItem(bool) {
    if (MonthlyActivityModel::CurrentStatus == InteractingStatus::RequestOpenDataSuccess) {
        Debug::LogError("异常情况:活动异常关闭，删除兑换活动物品");
        RequestServer_RemoveExchangeActivityItem();
    } else if (MonthlyActivityModel::CurrentStatus == InteractingStatus::RequestBaseDataSuccess) {
        if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(exchangeActivityItemID)) {
            RefreshUIWithData(*task);
        } else {
            Debug::LogError("异常情况:强行关闭兑换活动并开启了另一个活动");
            RequestServer_RemoveExchangeActivityItem();
        }
    }
    RefreshExchangeSlider();
}

void ExchangeItem::RefreshExchangeSlider() {
    if (exchangeActivityItemSlider) exchangeActivityItemSlider->Refresh(exchangeActivityItemID, deleteTimer);
}

void ExchangeItem::RequestServer_RemoveExchangeActivityItem() {
    MapObject& self = Self(this);
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_DELETE);
    *event.add_remove_coord() = DataConvert::GetCoordData(self.Id(), self.StaticPos());
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    MapMgr::RemoveMapObjectEntity(self);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Delete, TextOf(self.Id()));
}

void ExchangeItem::ResetExchangeActivityItem() {
    TimerMgr::CloseOneTimer(std::exchange(deleteTimer, -1));
    VFXMgr::RemoveWeeklyCard2(Self(this));
}

void ExchangeItem::OnExchangeActivityItemClick() {
    if (ExchangeActivityModel::PlayingAnimation ||
        !ExchangeActivityModel::GetExchangeActivityData(exchangeActivityItemID))
        return;
    UIMgr::ShowUI("ExchangeActivityUI", Ref<MapObject>(&Self(this)));
}

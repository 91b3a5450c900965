// The notice boards on the home map, which show the tasks of the exchange.

#include "core/player/com_util.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/exchange_activity_item_slider.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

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
    ShowOnly(isComplete ? completedIcon : exchangeActivityItemIcon);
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

void ExchangeItem::OnExchangeActivityItemClick() {
    if (ExchangeActivityModel::PlayingAnimation ||
        !ExchangeActivityModel::GetExchangeActivityData(exchangeActivityItemID))
        return;
    UIMgr::ShowUI("ExchangeActivityUI", Ref<MapObject>(&Self(this)));
}

void BoardRegistry::RefreshAllActivityItem() {
    for (MapObject* item : Objects(exchangeActivityItemList())) item->RefreshExchangeActivityItem(true);
}

std::optional<ExchangeProgress> ExchangeActivityModel::ProgressOf(int taskId) {
    const auto* task = GetExchangeActivityData(taskId);
    if (!task) return {};
    return ExchangeProgress{task->CurrentCount(), task->NeedItem.rewardCount, startTimestamp(), endTimestamp()};
}

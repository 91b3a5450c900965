// The notice boards on the home map, which show the tasks of the exchange.

#include "assets/sound/sound_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/exchange_activity_item_slider.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

constexpr float kWaitForBoard = 0.01f;  // seconds
constexpr int kCountOfNeed = 31700013, kReady = 31700014;

// --- the end of the exchange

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
    ShowOnly(interactingIcon);
    // While a map loads, the task may still be unknown. `RefreshExchangeActivityItem` shows it later.
    if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(taskID)) RefreshUIWithData(*task);
    RefreshExchangeSlider();
}

void ExchangeItem::ShowOnly(const Ref<SceneObject>& shown) {
    for (const auto& icon : {interactingIcon, completedIcon, exchangeActivityItemIcon}) {
        if (icon) icon->SetActive(icon == shown);
    }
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

// --- the task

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

void ExchangeActivityItemSlider::Refresh(int id, int timer) {
    timerID = timer;
    const auto* task = ExchangeActivityModel::GetExchangeActivityData(id);
    if (!task) {
        progressText->SetText(Format(L10NMgr::GetText(kCountOfNeed), 0, 0));
        return RunBar(0, SecondsLeftOn(timerID));
    }
    const int count = task->CurrentCount(), need = task->NeedItem.rewardCount;
    progressText->SetText(count < need ? Format(L10NMgr::GetText(kCountOfNeed), count, need)
                                       : L10NMgr::GetText(kReady));
    const int start = ExchangeActivityModel::startTimestamp();
    const int length = std::max(ExchangeActivityModel::endTimestamp() - start, 1);
    RunBar(static_cast<float>(TimerMgr::GetSeconds() - start) / static_cast<float>(length), length);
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

namespace {
class NoticeBoard final : public ObjectKindWithState {
public:
    NoticeBoard() : ObjectKindWithState(MapObject::OBJECT_ID_EXCHANGE_ITEM) {}

    void Tapped(MapObject& board) const override {
        SoundMgr::PlayClickBubble();
        board.OnExchangeActivityItemClick();
    }

    void Restore(MapObject& board, const MapObjectGameData& saved) const override {
        board.InitializeExchangeActivityItem(saved.taskID, saved.delete_time);
    }
    void Save(const MapObject& board, MapObjectGameData& record) const override {
        record.taskID = board.ExchangeActivityItemID();
        record.delete_time = board.DeleteTimeStamp();
    }
    void PutAway(MapObject& board) const override { board.ResetExchangeActivityItem(); }

    // `RecordConversions` converts `taskID` and `delete_time` for all kinds.
    void Report(const MapObjectGameData&, GameProto::Map_object_data&) const override {}
    void Read(const GameProto::Map_object_data&, MapObjectGameData&) const override {}
};
const NoticeBoard noticeBoards;
}  // namespace

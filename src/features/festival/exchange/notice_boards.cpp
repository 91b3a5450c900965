/*
 * Runs a notice board on the map from its start to its removal. `NoticeBoard` passes taps, loading
 * and saving on to `ExchangeItem`, which keeps the task id and the end time, opens the timer for
 * the removal and chooses the icon. `ExchangeActivityItemSlider` draws the panel above it, with a
 * countdown on that same timer. A map can load before the tasks are known, so a board may start
 * without its task, and `RefreshExchangeActivityItem` decides later whether it stays.
 */
#include "features/festival/exchange/notice_boards.h"

#include "assets/sound/sound_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<ExchangeActivityItemSlider>;
template class RegisterClass<ExchangeItem>;

// The pause before `TimerCallback` tries again while the map is still loading.
constexpr float kWaitForBoard = 0.01f;  // seconds
constexpr int kCountOfNeed = 31700013, kReady = 31700014;

// The object must carry an `ExchangeItem`, since the result is a reference and cannot express that
// there is none.
ExchangeItem& ExchangeItem::Of(const MapObject& board) {
    return *Ref(board.Object().Get<ExchangeItem>());
}

MapObject& ExchangeItem::Board() const {
    return *Object().Get<MapObject>();
}

// --- the end of the exchange

bool ExchangeItem::StartDeleteTimer(int taskID, int stamp) {
    use = &Object();
    exchangeActivityItemID = taskID;
    deleteTimeStamp = stamp;
    // `stamp` is a point in time on the clock of `GetSeconds`. At 940, a stamp of 1000 leaves 60
    // seconds and opens the timer. At 1000 nothing is left: the id and the stamp are stored, but
    // no timer opens, and the caller learns this from the result.
    const int left = stamp - TimerMgr::GetSeconds();
    if (left > 0) deleteTimer = OpenOneTimerUntil(stamp, TimerCallBack(this, &ExchangeItem::TimerCallback));
    return left > 0;
}

void ExchangeItem::OpenDeleteTimer(float seconds) {
    deleteTimer = TimerMgr::OpenOneTimerWithSecond(seconds, TimerCallBack(this, &ExchangeItem::TimerCallback));
}

void ExchangeItem::TimerCallback() {
    // Do not remove anything from a board that is still loading. Each call opens another short
    // timer until loading is done.
    if (MapMgr::isMapInitializeLoading) return OpenDeleteTimer(kWaitForBoard);
    // While the map is being cleared, nothing is sent and no further timer is opened.
    if (!MapMgr::isMapClearing) RequestServer_RemoveExchangeActivityItem();
}

void ExchangeItem::InitializeExchangeActivityItem(int taskID, int deleteTimeStamp) {
    // If the task has already ended, remove the object as soon as the board is loaded.
    if (!StartDeleteTimer(taskID, deleteTimeStamp)) OpenDeleteTimer(kWaitForBoard);
    // Shown until the task is known. `RefreshUIWithData` then replaces it.
    ShowOnly(interactingIcon);
    // While a map loads, the task may still be unknown. `RefreshExchangeActivityItem` shows it later.
    if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(taskID)) RefreshUIWithData(*task);
    RefreshExchangeSlider();
}

void ExchangeItem::ShowOnly(const Ref<SceneObject>& shown) {
    // Pass one of the three icons. It becomes active, and the other two are hidden.
    for (const auto& icon : {interactingIcon, completedIcon, exchangeActivityItemIcon}) icon->SetActive(icon == shown);
}

// Call this after the delete timer has been set, because the panel copies the timer's id and
// counts down on it.
void ExchangeItem::RefreshExchangeSlider() {
    exchangeActivityItemSlider->Refresh(ExchangeActivityItemID(), deleteTimer);
}

void ExchangeItem::RequestServer_RemoveExchangeActivityItem() {
    MapObject& board = Board();
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_DELETE);
    *event.add_remove_coord() = DataConvert::GetCoordData(board.Id(), board.StaticPos());
    // The object is removed right after this call, without waiting for an answer.
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    MapMgr::RemoveMapObjectEntity(board);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Delete, TextOf(board.Id()));
}

// Ends what belongs to this use of the object, namely the timer and the effect. The icons can stay
// as they are, since `InitializeExchangeActivityItem` chooses them anew.
void ExchangeItem::ResetExchangeActivityItem() {
    deleteTimer = {};
    VFXMgr::RemoveWeeklyCard2(Board());
}

// --- the task

void ExchangeItem::UpdateGameDataDuringTheGame(int taskID, int deleteTimeStamp) {
    StartDeleteTimer(taskID, deleteTimeStamp);
    if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(taskID)) RefreshUIWithData(*task);
    RefreshExchangeSlider();
}

void ExchangeItem::RefreshUIWithData(const ExchangeActivityGameData& gameData) {
    Sprite& icon = *exchangeActivityItemIcon->Get<Sprite>();
    icon.SetPicture(ComUtil::GetSprite(TextOf(gameData.NeedItem.rewardID)));
    UIUtil::ScaleSprite(icon, 75, 75, 750, 5);
    // With 3 of 3 items the completed icon and the effect appear. With 2 of 3 the needed item is
    // shown, and the effect is removed because an earlier refresh may have started it.
    const bool isComplete = gameData.CurrentCount() >= gameData.NeedItem.rewardCount;
    ShowOnly(isComplete ? completedIcon : exchangeActivityItemIcon);
    if (isComplete) {
        VFXMgr::PlayWeeklyCard2(Board());
    } else {
        VFXMgr::RemoveWeeklyCard2(Board());
    }
}

void ExchangeItem::RefreshExchangeActivityItem(bool) {
    // After `RequestOpenDataSuccess` the notice board is removed without a lookup. After
    // `RequestBaseDataSuccess` its task id decides: a known task is drawn, an unknown one leads to
    // removal. In any other status the notice board stays, and only the panel is refreshed.
    if (MonthlyActivityModel::CurrentStatus == InteractingStatus::RequestOpenDataSuccess) {
        Debug::LogError("异常情况:活动异常关闭，删除兑换活动物品");
        RequestServer_RemoveExchangeActivityItem();
    } else if (MonthlyActivityModel::CurrentStatus == InteractingStatus::RequestBaseDataSuccess) {
        if (const auto* task = ExchangeActivityModel::GetExchangeActivityData(ExchangeActivityItemID())) {
            RefreshUIWithData(*task);
        } else {
            Debug::LogError("异常情况:强行关闭兑换活动并开启了另一个活动");
            RequestServer_RemoveExchangeActivityItem();
        }
    }
    RefreshExchangeSlider();
}

void ExchangeItem::OnExchangeActivityItemClick() {
    // While items fly to a notice board no window opens, so a second exchange cannot start with
    // the same items. Taps are also ignored as long as the task is unknown.
    if (ExchangeActivityModel::PlayingAnimation ||
        !ExchangeActivityModel::GetExchangeActivityData(ExchangeActivityItemID()))
        return;
    // Keep the explicit `Ref<MapObject>`, because the window casts its argument to exactly this
    // type.
    UIMgr::ShowUI("ExchangeActivityUI", Ref<MapObject>(&Board()));
}

void BoardRegistry::RefreshAllActivityItem() {
    for (const MapObject* item : Objects(exchangeActivityItemList()))
        ExchangeItem::Of(*item).RefreshExchangeActivityItem(true);
}

// --- the panel over a notice board

void ExchangeActivityItemSlider::Refresh(int id, int timer) {
    timerID = timer;
    const auto* task = ExchangeActivityModel::GetExchangeActivityData(id);
    if (!task) {
        progressText->SetText(Format(L10NMgr::GetText(kCountOfNeed), 0, 0));
        // Without a task, the bar starts empty and gets the time left on the delete timer as its
        // whole length.
        return RunBar(0, SecondsLeftOn(timerID));
    }
    const int count = task->CurrentCount(), need = task->NeedItem.rewardCount;
    progressText->SetText(count < need ? Format(L10NMgr::GetText(kCountOfNeed), count, need)
                                       : L10NMgr::GetText(kReady));
    const int start = ExchangeActivityModel::startTimestamp();
    // At least 1, so that equal timestamps do not cause a division by zero. For a festival from
    // 1000 to 2000, the bar starts at 0.25 when the time is 1250.
    const int length = std::max(ExchangeActivityModel::endTimestamp() - start, 1);
    RunBar(static_cast<float>(TimerMgr::GetSeconds() - start) / static_cast<float>(length), length);
}

void ExchangeActivityItemSlider::RunBar(float from, int secondsOfWholeBar) {
    progress->SetTotalTime(static_cast<float>(std::max(secondsOfWholeBar, 1)));
    // Jump to the starting point first. The `SetValue` after it then moves the bar from there
    // towards full.
    progress->SetValueWithOutAnimation(std::clamp(from, 0.f, 1.f));
    progress->SetValue(1);
}

void ExchangeActivityItemSlider::Step(float) {
    std::optional<int> left;
    // A closed timer leaves `left` empty, which clears the text, whereas an open one with 0
    // seconds left still shows a time.
    if (TimerMgr::IsTimerOpen(timerID)) left = SecondsLeftOn(timerID);
    if (std::exchange(shownSeconds, left) == left) return;
    remainTime->SetText(left ? TimeUtil::ConvertSecondsToDateTimeString(*left, false) : "");
}

namespace {
class NoticeBoard final : public ObjectKindWithState {
public:
    NoticeBoard() : ObjectKindWithState(MapObject::OBJECT_ID_EXCHANGE_ITEM) {}

    void Tapped(MapObject& board) const override {
        SoundMgr::PlayClickBubble();
        ExchangeItem::Of(board).OnExchangeActivityItemClick();
    }

    void Restore(MapObject& board, const MapObjectGameData& saved) const override {
        // The task id and the end time are all that `Save` records. The timer, the icon and the
        // panel are rebuilt from them.
        ExchangeItem::Of(board).InitializeExchangeActivityItem(saved.taskID, saved.delete_time);
    }
    void Save(const MapObject& board, MapObjectGameData& record) const override {
        record.taskID = ExchangeItem::Of(board).ExchangeActivityItemID();
        record.delete_time = ExchangeItem::Of(board).DeleteTimeStamp();
    }
    void PutAway(MapObject& board) const override { ExchangeItem::Of(board).ResetExchangeActivityItem(); }

    // `RecordConversions` converts `taskID` and `delete_time` for all kinds.
    void Report(const MapObjectGameData&, GameProto::Map_object_data&) const override {}
    void Read(const GameProto::Map_object_data&, MapObjectGameData&) const override {}
};
// The state of each notice board is in its `ExchangeItem`, so this one constant object can serve
// them all.
const NoticeBoard noticeBoards;
}  // namespace

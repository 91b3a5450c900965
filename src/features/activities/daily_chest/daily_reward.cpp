/*
 * Runs the tree that grows the daily chest: it shows the countdown and drops the ripe chest on the
 * map. `DailyRewardModel` holds the state; `Refresh` switches between the fruit and the progress
 * bar, and `Step` counts down and marks the chest ripe. A tap goes through `CollectDailyReward`
 * and, except for the first chest, a window to `ReveiceChestCallback`. From there `DropChest`
 * starts the next chest and reports the pick to the server.
 */
#include "features/activities/daily_chest/daily_reward.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/daily_chest/rank_chest_receive_ui_ctrl.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/terrain_editor_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<DailyReward>;

using namespace GameProto;
using Model = DailyRewardModel;

namespace {

constexpr int kPickedText = 23000011;
constexpr float kDropSeconds = 0.3f;
constexpr const char* kNotRipe = "时间不到就啥也别反应了！！！！";

bool IsRipe() {
    return DailyRewardModel::Data().status == TREASURE_BOX_STATUS_FINISH;
}

}  // namespace

void DailyReward::Created() {
    if (TerrainEditorModel::IsRunMapEditor()) return;
    Model::Event_DataInitialized.Add(this, &DailyReward::Refresh);
    PlayerModel::Data().Event_TrophyCountChanged.Add(this, &DailyReward::OnTrophyCountChanged);
    // The data may have been loaded before the tree was created, so this does not wait for the
    // event. If it is not loaded yet, `boxId` is 0 and nothing happens until the event comes.
    Refresh();
}

void DailyReward::OnTrophyCountChanged() {
    if (Model::RefreshChestData()) Refresh();
}

void DailyReward::Refresh() {
    const DailyRewardData& chest = Model::Data();
    if (TerrainEditorModel::IsRunMapEditor() || chest.boxId == 0) return;
    fruitSprite->SetPicture(ComUtil::GetSprite(TextOf(chest.boxId)));
    if (!IsRipe() && chest.status != TREASURE_BOX_STATUS_WAIT) return;
    fruitSprite->Object().SetActive(IsRipe());
    progressObject->SetActive(!IsRipe());
    // Makes the next `Step` update the countdown even within a second that it has already handled.
    tmpSeconds = 0;
}

void DailyReward::Step(float) {
    if (TerrainEditorModel::IsRunMapEditor() || IsIn(GameState::PlunderMode)) {
        return progressObject->SetActive(false);
    }
    DailyRewardData& chest = Model::Data();
    const int now = TimerMgr::GetSeconds();
    // `std::exchange` runs only while the chest is growing. It stores the current second and tells
    // whether that second was already handled, so the text changes at most once a second.
    if (chest.status != TREASURE_BOX_STATUS_WAIT || std::exchange(tmpSeconds, now) == now) return;
    const int left = chest.finishTime - now;
    if (left < 1) {
        chest.status = TREASURE_BOX_STATUS_FINISH;
        return Refresh();
    }
    // The bar grows from 0 to 1: with a quarter of the time left it stands at 0.75. The clamp
    // keeps it in range if `left` exceeds `REWARD_DELTA_TIME`.
    cooldownProgress->SetLocalScale({Clamp01(1 - static_cast<float>(left) / Model::REWARD_DELTA_TIME), 1, 1});
    cooldownText->SetText(TimeUtil::ConvertSecondsToDateTimeString(left, false));
    // Brings the bar back after plunder mode has hidden it.
    progressObject->SetActive(true);
}

void DailyReward::CollectDailyReward() {
    if (!IsIn(GameState::MainSceneMode)) return;
    const int chestId = Model::Data().boxId;
    TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_DAILY_CHEST_BUTTON_CLICK, "");
    TDGAModel::UserDefineEvent(SelfEvent::DAILY_RANK_CHEST_BUILD_CLICK_VALUE_CHEST_ID, TextOf(chestId));
    if (!IsRipe()) return Debug::Log(kNotRipe);
    TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_DAILY_CHEST_BUTTON_CLICK, TextOf(chestId));
    if (chestId == Model::kFirstChest) return ReveiceChestCallback(true);
    if (auto* window = UIMgr::ShowUI<RankChestReceiveUICtrl>("RankChestReceiveUI")) {
        window->InitData([tree = Ref(this)](bool receives) { tree->ReveiceChestCallback(receives); });
    }
}

void DailyReward::ReveiceChestCallback(bool receives) {
    // Ripeness is checked again because the state may have changed while the window was open. This
    // also keeps a second answer from yielding another chest, since `DropChest` sets the status
    // back to waiting.
    if (!receives || !IsRipe()) {
        Debug::Log(kNotRipe);
        return Refresh();
    }
    const std::string level = TextOf(PlayerModel::Data().Level());
    AdjustModel::SendAdjustEventNoRepeat(AdjustModel::Adjust_Event_First_Tap_Daily_Chest);
    ZorvGameCallNative::EventTouTiaoCustomizeEvent("daily_chest_first_tap", "player_level", level);
    Debug::Log("时间到了可以出来一个每日宝箱");
    const std::optional<Vec3> place = DropChest(Model::Data().boxId);
    cooldownText->SetText(L10NMgr::GetText(kPickedText));
    if (PlayerProfile::LoadFristReviceDailyChest() == 0) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_CLICK_GET_CHEST, "");
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_RECIVE_DIDAY_CHEST_LEVEL, level);
        PlayerProfile::SaveFristReviceDailyChest(1);
        // The camera moves for the first pick only, and not if the chest went into a trophy ball.
        if (place) CameraGestureMgr::Instance()->MoveCamera(*place, 1, nullptr, Ease::OutQuad);
    }
    Refresh();
}

std::optional<Vec3> DailyReward::DropChest(int chestId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(chestId);
    if (!row) throw std::runtime_error(Format("the daily chest {0} is no board object", chestId));
    // Must come before `GetChestSendServer`, which reads the next chest from the model. `chestId`
    // is a copy, so it still names the picked chest. The check above comes first so that a bad id
    // leaves the model unchanged.
    Model::NextChestData();
    MapGridList room;
    if (!MapMgr::GetPlacableGrids(Point(0, 0), *row, nullptr, room)) {
        const auto record = TrophyBallMgr::GetNewTrophyBallData(chestId);
        MapObjectGameData& chest = *record->object_list.front();
        chest.left_tap_count = chest.tap_max_mount = 1;  // as in the report, or the server's ball would differ
        const MapObject* ball = TrophyBallMgr::AddTrophyBallEntity(MapMgr::GetWorldPosByPoint(Point::zero), record);
        Model::GetChestSendServer(BOX_LAY_PLACE_FLOATING, {}, ball->Id(), chestId);
        return {};
    }
    const Point cell = room.front()->point;
    const Vec3 place = MapMgr::GetWorldPosByPoint(cell);
    AnimMgr::PlayMoveAnimation(*MapMgr::AddMapObjectOnGrid(cell, chestId), fruitSprite->Object().Position(), place,
                               kDropSeconds);
    // The chest must already stand on `cell`, because `GetChestSendServer` reads its tap count
    // from the object there.
    Model::GetChestSendServer(BOX_LAY_PLACE_CAMP, cell, 0, chestId);
    return place;
}

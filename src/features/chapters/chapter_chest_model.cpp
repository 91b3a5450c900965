/*
 * Keeps the slots in which chests from chapters wait, unlock over time and are opened. Both
 * loaders first rebuild the slots as empty and then pass each saved chest to `Restore`, which also
 * restarts a running timer. Later steps go through `ChangeState`: starting to unlock sets an end
 * time and a timer, the timer comes back by slot position to mark the chest as ready, and emptying
 * the slot hands out the content. A second map holds which slots may be used, and it must be
 * brought up to date from the VIP row before a free slot is chosen.
 */
#include "features/chapters/chapter_chest_model.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/ease.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/result_table.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void()> ChapterChestModel::Event_StateChange;
constinit Event<void(int, int)> ChapterChestModel::Event_ShowUnlockAnim;

namespace {
using enum ChapterChestState;
using Report = GameProto::Act_level_treasure_box_event;

// May be null. `CheckVipLevel` then leaves the slots as they are, and `StartUnlocking` uses the
// full unlocking time.
RowPtr<VIPData> OwnVipRow() {
    return TableDataMgr::GetSingleVIPData(PlayerModel::Data().VipLevel());
}

ChapterChestData* FindSlot(int pos) {
    const auto found = ChapterChestModel::ChapterChestDic().find(pos);
    return found == ChapterChestModel::ChapterChestDic().end() ? nullptr : &found->second;
}

// Refreshes the slot states first, so a VIP level gained since loading counts at once. The map is
// sorted by position, so the lowest free slot is taken.
ChapterChestData* FirstFreeSlot() {
    ChapterChestModel::CheckVipLevel();
    for (auto& [pos, slot] : ChapterChestModel::ChapterChestDic()) {
        if (slot.state == Empty && slot.SlotState() == ChapterChestSlotState::Unlock) return &slot;
    }
    return nullptr;
}

bool IsAnySlot(ChapterChestState state) {
    return std::ranges::any_of(ChapterChestModel::ChapterChestDic(),
                               [state](const auto& entry) { return entry.second.state == state; });
}

void StartTimer(ChapterChestData& slot) {
    // The end is set at least one second ahead: at second 100, a time stamp of 100 gives a timer
    // for 101. The callback keeps the position instead of a reference, and looks the slot up again
    // when it fires.
    slot.delayTimer = OpenOneTimerUntil(std::max(slot.timeStamp, TimerMgr::GetSeconds() + 1),
                                        [pos = slot.pos] { ChapterChestModel::ChestUnlockTimerFinish(pos); });
}

void Restore(ChapterChestData saved) {
    if (saved.state == Empty) return;
    ChapterChestData* slot = FindSlot(saved.pos);
    // The state was cast from a plain number, so its range is checked here. A chest without a
    // table row must not get in either, because `StartUnlocking` and `Collect` use the row without
    // a null check.
    if (!slot || saved.state < Empty || saved.state > Unlock || !saved.Data()) {
        return Debug::LogWarningFormat("The chest {0} in slot {1} is left out", saved.id, saved.pos);
    }
    *slot = std::move(saved);
    if (slot->state != Unlocking) return;
    // The time ran out while the chest was only stored. It becomes ready directly, without the
    // analytics and the event of `ChangeState`.
    if (slot->TimeLeft() < 1) {
        slot->state = Unlock;
    } else {
        StartTimer(*slot);
    }
}

// --- unlocking and opening a chest

void StartUnlocking(ChapterChestData& slot, Report& report) {
    const auto vip = OwnVipRow();
    const float share = 1 - (vip ? vip->chestReduceRate : 0);
    // A reduction of 0.25 on 3600 seconds gives a share of 0.75 and an end 2700 seconds from now.
    // Fractions of a second are cut off. The time stamp must be set before `StartTimer`, which
    // reads it.
    slot.timeStamp = TimerMgr::GetSeconds() + static_cast<int>(share * static_cast<float>(slot.Data()->unlockTime));
    StartTimer(slot);
    report.set_type(GameProto::ACT_TREASURE_BOX_TYPE_UNLOCK);
    report.set_finish_time(slot.timeStamp);
}

// Reports the ball as the placed object and the content as an object inside it.
void ReportBall(int content, Report& report) {
    report.set_place(GameProto::BOX_LAY_PLACE_FLOATING);
    GameProto::Map_object_data& ball = *report.mutable_object()->mutable_object();
    ball.set_id(TrophyBallMgr::GetTrophyBallID(content));
    *ball.add_include_objects() = DataConvert::GetMapObjectData(content);
}

/// Puts the content of a chest on the home map. Returns the position of the new object, or of the trophy ball that
/// contains it if there was no room.
Vec3 PutOnHomeMap(int content, Report& report) {
    const auto row = TableDataMgr::GetSingleMapObjectData(content);
    MapGridList cells;
    if (row && MapMgr::GetPlacableGrids(Point::zero, *row, nullptr, cells)) {
        const Point cell = cells.front()->point;
        if (const MapObject* object = MapMgr::AddMapObjectOnGrid(cell, content)) {
            report.set_place(GameProto::BOX_LAY_PLACE_CAMP);
            *report.mutable_object() = DataConvert::GetAddObjData(*object);
            return MapMgr::GetWorldPosByPoint(cell);
        }
    }
    // Reached if the content has no table row, if no cell can take it, or if adding the object
    // fails.
    ReportBall(content, report);
    const MapObject* ball = TrophyBallMgr::AddTrophyBall(Point::zero, content);
    return ball ? ball->Object().Position() : Vec3();
}

void Collect(const ChapterChestData& slot, int gems, Report& report) {
    const int content = slot.Data()->outputIndex;
    // The report carries the price as a positive count, while the player's gems change by the
    // negative amount: 30 gems are reported as 30 and booked as -30. Nothing here checks that the
    // player has them.
    if (gems > 0) {
        report.set_diamond_count(gems);
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -gems);
    }
    report.set_type(GameProto::ACT_TREASURE_BOX_TYPE_GET);
    if (IsIn(GameState::MainSceneMode)) {
        const Vec3 place = PutOnHomeMap(content, report);
        if (UIMgr::IsOpen("AllActivityUI")) UIMgr::HideUI("AllActivityUI");
        CameraGestureMgr::Instance()->MoveCamera(place, 1, nullptr, Ease::OutQuad);
        return;
    }
    // Outside the home map there is no cell to choose, so the content goes into a trophy ball and
    // the event tells listeners which slot it came from.
    std::vector<int> contents{content};
    TrophyBallMgr::ReportHome(contents);
    ReportBall(content, report);
    ChapterChestModel::Event_ShowUnlockAnim(content, slot.pos);
}

}  // namespace

// --- a slot

RowPtr<TimedChestData> ChapterChestData::Data() const {
    return TableDataMgr::GetSingleTimedChestData(id);
}

ChapterChestSlotState ChapterChestData::SlotState() const {
    return ChapterChestModel::GetCurrentFieldState(pos);
}

int ChapterChestData::TimeLeft() const {
    const int now = TimerMgr::GetSeconds();
    return timeStamp > now ? timeStamp - now : 0;
}

// --- all slots

std::map<int, ChapterChestData>& ChapterChestModel::ChapterChestDic() {
    static auto& chapterChestDic = PlayerState<std::map<int, ChapterChestData>>();
    return chapterChestDic;
}

std::map<int, ChapterChestSlotState>& ChapterChestModel::ChapterChestSlotStateDic() {
    static auto& chapterChestSlotStateDic = PlayerState<std::map<int, ChapterChestSlotState>>();
    return chapterChestSlotStateDic;
}

void ChapterChestModel::VariableReset() {
    ChapterChestDic().clear();
    ChapterChestSlotStateDic().clear();
    for (int pos = 0, count = GetMaxFieldCount(); pos < count; ++pos) {
        ChapterChestDic()[pos] = {.pos = pos};
        // These states last only if the player has no VIP row. Otherwise `CheckVipLevel` below
        // overwrites all of them.
        ChapterChestSlotStateDic()[pos] =
            pos < INITIAL_FEILD_COUNT ? ChapterChestSlotState::Unlock : ChapterChestSlotState::Lock;
    }
    CheckVipLevel();
}

void ChapterChestModel::InitDataFromServer(const GameProto::Level_treasure_box_info& serverData) {
    VariableReset();
    // The server sends no positions, so the order of the list decides. Empty boxes must be counted
    // too: in a list of one empty and one filled box, the filled one belongs in slot 1.
    for (int pos = 0; const GameProto::Treasure_box_info& box : serverData.box_list()) {
        Restore({.pos = pos++,
                 .id = static_cast<int>(box.config_index()),
                 .timeStamp = static_cast<int>(box.finish_time()),
                 .state = box.is_empty() ? Empty : static_cast<ChapterChestState>(box.status())});
    }
}

void ChapterChestModel::InitDataFromCache() {
    VariableReset();
    const ResultTable table = LocalCache::LoadTable("level_chest_data");
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        const auto number = [&](std::string_view column) { return static_cast<int>(table.Integer(row, column)); };
        // Cached rows name their own slot, so their order does not matter.
        Restore({number("pos"), number("id"), number("time_stamp"), static_cast<ChapterChestState>(number("state"))});
    }
}

// The highest number of slots that any VIP level offers. Slots exist for all of them, including
// those the player cannot use yet.
int ChapterChestModel::GetMaxFieldCount() {
    int most = 0;
    for (const auto& row : TableDataMgr::GetAllVIPDatas()) most = std::max(most, row->chestField);
    return most;
}

void ChapterChestModel::CheckVipLevel() {
    const auto vip = OwnVipRow();
    if (!vip) return;
    for (auto& [pos, state] : ChapterChestSlotStateDic()) {
        // With a `chestField` of 4, slots 0 to 3 are usable. Locking a slot leaves a chest inside
        // it untouched.
        state = pos < vip->chestField ? ChapterChestSlotState::Unlock : ChapterChestSlotState::Lock;
    }
}

ChapterChestSlotState ChapterChestModel::GetCurrentFieldState(int pos) {
    const auto found = ChapterChestSlotStateDic().find(pos);
    return found == ChapterChestSlotStateDic().end() ? ChapterChestSlotState::Lock : found->second;
}

bool ChapterChestModel::ChestSlotIsEmpty() {
    return FirstFreeSlot() != nullptr;
}

bool ChapterChestModel::CanUnlocking() {
    return !IsAnySlot(Unlocking);
}

bool ChapterChestModel::HasUnlockableChest() {
    return IsAnySlot(Unlock);
}

// Replaces the whole slot except its position, so no time stamp or timer of an earlier chest
// survives.
bool ChapterChestModel::CreateNewChest(int id) {
    ChapterChestData* slot = FirstFreeSlot();
    if (!slot) {
        Event_StateChange();
        return false;
    }
    *slot = {.pos = slot->pos, .id = id, .state = Lock};
    return true;
}

// Does nothing for an empty slot or an unchanged state, so a repeated call cannot pay out a chest
// twice. It does not enforce the order of states, which lets gems take a chest from `Lock`
// straight to `Empty`. Callers must ask `CanUnlocking` themselves before they start another chest.
void ChapterChestModel::ChangeState(ChapterChestState state, int pos, int useDiamondCount) {
    ChapterChestData* slot = FindSlot(pos);
    if (!slot || slot->state == state || slot->state == Empty) return;
    // otherwise the old timer would unlock the next chest in this slot
    slot->delayTimer = {};
    // Emptying a slot changes only the state. The id stays, and `Collect` still finds the content
    // through it.
    slot->state = state;
    Report report;
    report.set_index(pos);
    if (state == Unlocking) StartUnlocking(*slot, report);
    if (state == Empty) Collect(*slot, useDiamondCount, report);
    if (state == Unlock) {
        const auto how = useDiamondCount > 0 ? SelfEvent::CHEST_UNLOCK_BY_DIAMOND : SelfEvent::CHEST_NORMAL_UNLOCK;
        TDGAModel::UserDefineEvent(how, TextOf(slot->id));
    }
    // A chest that becomes ready is not reported. The report from the start of the unlocking
    // already carried its finish time.
    if (state == Unlocking || state == Empty) NetMgr::CacheSend(CmdProto::ActTreasureBox, report, MapMode::Normol);
    Event_StateChange();
}

void ChapterChestModel::ChestUnlockTimerFinish(int pos) {
    const ChapterChestData* slot = FindSlot(pos);
    if (slot && slot->state == Unlocking) ChangeState(Unlock, pos, 0);
}

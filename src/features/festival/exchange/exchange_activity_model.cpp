/*
 * Runs the exchange festival: notice boards on the map ask for items and give a prize and score in
 * return, and the score opens stages with rewards of their own. IntializeGameData fills the shared
 * state from the server's data and the tables. Merges then create tasks, and completing or
 * deleting one changes the state at once and reports it to the server. Each task has an `OnlyID`,
 * which ties its entry in `dataDic` to its notice board.
 */
#include "features/festival/exchange/exchange_activity_model.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/frame.h"
#include "features/festival/exchange/notice_boards.h"
#include "features/festival/festival_prizes.h"
#include "features/festival/month_main_contrl.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/backpack_model.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/bookings/booking_order.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/windows/sorting_layer_def.h"

using Model = ExchangeActivityModel;
using Trade = ExchangeActivityGameData;
using GameProto::Festival_exchange_event;

namespace {

constexpr int kScoreItem = static_cast<int>(DMDataID::ExchangeActivityScore);
// A draw below this value creates no task.
constexpr int kPercentWithoutTask = 50;
constexpr float kArrivalSeconds = 0.3f;
constexpr Vec3 kAboveBall{0, 1.3f, 0};

struct Fair {
    std::vector<CommonRewardData> scoreConfig, rewardConfig;
    // The open tasks by `OnlyID`; completed and deleted ones are erased.
    std::map<int, Trade> dataDic;
    int onlyID = 0;  ///< highest `OnlyID` of a task so far
    // Sum of the weights in `rewardTable`. The two must change together, because
    // RandomOneExchangeTask draws against this sum.
    int totalWeight = 0;
    std::vector<RowPtr<ExchangeActivityRewardData>> scoreTable;
    std::vector<RowPtr<ExchangeActivityTaskData>> rewardTable;
    int startTimestamp = 0, endTimestamp = 0;
    // `receivedID` uses the same scale as CanReceiveID, a stage's id plus one, so 0 stands for no
    // claimed stage.
    int currentScore = 0, receivedID = 0;
    int mergesToCount = 0;  ///< merges made before the festival's data arrived; each may still create a task
    BookingOrder::Place lastReport;
};

Fair& State() {
    static auto& fair = PlayerState<Fair>();
    return fair;
}

std::vector<CommonRewardData> RewardsOf(const GameProto::Common_item_list& items) {
    return {items.list().begin(), items.list().end()};
}

std::optional<Trade> MakeTask(int onlyID, const RowPtr<ExchangeActivityTaskData>& row) {
    const auto& rewards = State().rewardConfig;
    // `taskLevel` counts from 1: level 3 takes `rewards[2]`, while level 0 or one above the size
    // of the list is refused, as is a row without both an item and its count.
    if (!row || row->needItem.size() < 2 || row->taskLevel < 1 || std::cmp_greater(row->taskLevel, rewards.size())) {
        Debug::LogError(Format("The exchange task {0} has no row or no reward", onlyID));
        return std::nullopt;
    }
    return Trade{.OnlyID = onlyID,
                 .TableData = row,
                 .NeedItem = {row->needItem[0], row->needItem[1]},
                 .Reward = {rewards[static_cast<std::size_t>(row->taskLevel - 1)], {kScoreItem, row->scoreReward}}};
}

int PriceOfRest(const Trade& task, int present) {
    // Charges `needGem` for each missing piece: at 10 gems, with 5 needed and 3 present, the price
    // is 20. With 7 present `std::max` gives 0 and not a negative price.
    return task.TableData->needGem * std::max(task.NeedItem.rewardCount - present, 0);
}

Festival_exchange_event EventOf(GameProto::FESTIVAL_EXCHANGE_OPERATE type, const Trade& task) {
    Festival_exchange_event event;
    event.set_type(type);
    event.mutable_task()->set_only_id(static_cast<unsigned>(task.OnlyID));
    event.mutable_task()->set_task_id(static_cast<unsigned>(task.TableData->id));
    return event;
}

void Report(const Festival_exchange_event& event) {
    // Taken before the event is sent, while this report is still the next one.
    State().lastReport = BookingOrder::OfNextReport();
    NetMgr::CacheSend(CmdProto::ActFestivalExchangeData, event, MapMode::Normol);
}

void Track(SelfEvent event, int value) {
    TDGAModel::UserDefineEvent(event, TextOf(value));
}

void FlyScore(Vec3 from, int score) {
    const auto* door = MonthMainContrl::Find(MonthlyActivityType::Exchange);
    // Without the festival's entry there is no target to fly to. Only the animation is left out,
    // as HandOutReward has already added the score.
    if (!door) return;
    TipFlyMessage message;
    message.startPos = from;
    message.iconName = "special_item_icon_12";
    message.startFromMap = true;
    message.endPos = door->Object().Position();
    message.count = score;
    AnimMgr::PlayTipFlyAnimation(message);
}

void HandOutReward(Vec3 position, std::vector<int> objects, int score) {
    BackpackModel::ChangeCount(kScoreItem, score);
    // If a ball was added, the effect and the flying score start from where it lies; otherwise the
    // score starts from the position passed in.
    if (MapObject* ball = TrophyBallMgr::AddTrophyBall(position, objects)) {
        position = ball->Object().Position();
        VFXMgr::PlayMapChestOpenVFX(position + kAboveBall);
        AnimMgr::PlayExchangeActivityTrophyBallAnimation(*ball, nullptr);
    }
    FlyScore(position + kAboveBall, score);
}

}  // namespace

int Trade::CurrentCount() const {
    return MapMgr::GetMapObjectEntityCountByID(NeedItem.rewardID);
}

int Trade::NeedDiamond() const {
    return PriceOfRest(*this, CurrentCount());
}

// --- loading

void Model::IntializeGameData(const GameProto::Large_festival_event_data& data) {
    Fair& fair = State();
    Interacting = PlayingAnimation = false;
    fair.dataDic.clear();
    InitializeTableData();
    fair.startTimestamp = static_cast<int>(data.open_data().start_time());
    fair.endTimestamp = static_cast<int>(data.open_data().end_time());
    // A later end than the stored one means another festival, so the old completion time is
    // dropped. The new end is saved at the bottom, after this comparison, so loading the same
    // festival again keeps the time.
    if (PlayerProfile::LoadExchangeActivityEndTime() < fair.endTimestamp)
        PlayerProfile::ClearExchangeActivityCompleteTime();

    const auto& exchange = data.exchange();
    // A negative index from the server counts as no claimed stage.
    fair.receivedID = std::max(static_cast<int>(exchange.received_index()), 0);
    fair.currentScore = static_cast<int>(exchange.score());
    fair.scoreConfig = RewardsOf(exchange.score_reward_config());
    // Must be filled before the loop below, because MakeTask takes each task's prize from this
    // list.
    fair.rewardConfig = RewardsOf(exchange.task_reward_config());
    for (const auto& record : exchange.task_list()) {
        const auto onlyID = static_cast<int>(record.only_id());
        // Comes before finished tasks are skipped, because their ids are used up as well. With ids
        // 3, 5 and a finished 7, the next task gets 8.
        fair.onlyID = std::max(fair.onlyID, onlyID);
        if (record.status() != GameProto::FESTIVAL_TASK_STATUS_DEFAULT) continue;
        const auto row = TableDataMgr::GetSingleExchangeActivityTaskData(static_cast<int>(record.task_id()));
        if (const auto task = MakeTask(onlyID, row)) fair.dataDic[onlyID] = *task;
    }
    RefreshRedpoint();
    PlayerProfile::SaveExchangeActivityEndTime(fair.endTimestamp);
}

void Model::InitializeTableData() {
    Fair& fair = State();
    // Starts from nothing, so that loading the festival again does not double the rows and their
    // weights.
    fair.totalWeight = 0;
    fair.scoreTable.clear();
    fair.rewardTable.clear();
    for (const auto& row : TableDataMgr::GetAllExchangeActivityRewardDatas()) fair.scoreTable.push_back(row);
    for (const auto& row : TableDataMgr::GetAllExchangeActivityTaskDatas()) {
        // A task that asks for an unknown object is never drawn. Its weight must stay out of the
        // sum too, or a draw could go beyond the last row.
        if (row->needItem.empty() || !TableDataMgr::GetSingleMapObjectData(row->needItem[0])) continue;
        fair.rewardTable.push_back(row);
        fair.totalWeight += row->weight;
    }
}

int Model::startTimestamp() {
    return State().startTimestamp;
}

int Model::endTimestamp() {
    return State().endTimestamp;
}

// --- tasks

const std::map<int, Trade>& Model::dataDic() {
    return State().dataDic;
}

// The pointer leads into `dataDic` and is valid only until that entry is erased; callers that
// erase it copy the task first.
const Trade* Model::GetExchangeActivityData(int onlyID) {
    const auto found = dataDic().find(onlyID);
    return found == dataDic().end() ? nullptr : &found->second;
}

void Model::TryCreateExchangeActivityTask(Vec3 position) {
    if (!IsIn(GameState::MainSceneMode) || MonthlyActivityModel::Keep(FestivalDeed::Merged, 0, 1)) return;
    // Stands before the counter is emptied, so that merges made without the festival's data stay
    // owed.
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Exchange)) return;
    // Handles this merge and those still owed: with 2 in `mergesToCount` there are three draws,
    // and the counter is 0 afterwards.
    for (int merges = 1 + std::exchange(State().mergesToCount, 0); merges > 0; --merges) {
        // Tested before each draw, since a created task takes up a plot and an entry. When either
        // runs out, the remaining draws are dropped.
        if (MapMgr::GetEmptyPlotCount() <= 0 || std::ssize(dataDic()) >= Task_Limit) return;
        if (RandomInt(0, 100) >= kPercentWithoutTask) CreateExchangeActivityTask(position);
    }
}

void Model::HearOfMerge(const Merged& merge) {
    TryCreateExchangeActivityTask(merge.place);
}

void Model::CatchUpWithMerges(int count) {
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Exchange)) return;
    const bool isAtHome = MapMgr::IsHomeInPlay();
    // TryCreateExchangeActivityTask counts one merge by itself, so at home one less is added: 3
    // merges add 2 and the call below makes up the third. Away from home all 3 wait.
    State().mergesToCount += isAtHome ? count - 1 : count;
    if (isAtHome) TryCreateExchangeActivityTask(TrophyBallMgr::MiddleOfView());
}

bool Model::HasReportedSinceQuestion() {
    // Without any report so far the answer is false.
    return State().lastReport && *State().lastReport > BookingOrder::OfReward();
}

RowPtr<ExchangeActivityTaskData> Model::RandomOneExchangeTask() {
    // A weighted draw that stops at the first row whose running sum reaches the number. With
    // weights 10, 20 and 30 the sums are 10, 30 and 60, so a draw of 25 picks the second row. An
    // empty table gives a null row, which the caller tests.
    const int drawn = RandomInt(0, State().totalWeight);
    int sum = 0;
    for (const auto& row : State().rewardTable) {
        sum += row->weight;
        if (sum >= drawn) return row;
    }
    return {};
}

void Model::CreateExchangeActivityTask(Vec3 position) {
    Fair& fair = State();
    const auto row = RandomOneExchangeTask();
    const auto noticeBoard = TableDataMgr::GetSingleMapObjectData(ExchangeActivityItem_ID);
    if (!row || !noticeBoard) return;
    MapGridList room;
    if (!MapMgr::GetPlacableGrids(position, *noticeBoard, nullptr, room) || room.empty()) return;
    // Only tries the next id. `fair.onlyID` itself rises below, once the object stands on the map,
    // so a failed attempt uses up no id.
    const auto task = MakeTask(fair.onlyID + 1, row);
    MapObject* object = task ? MapMgr::AddMapObjectOnGrid(room.front()->point, ExchangeActivityItem_ID) : nullptr;
    if (!object) return;

    fair.dataDic[++fair.onlyID] = *task;
    // Gives the notice board the key by which its task is looked up later. The entry is stored
    // first, so that the lookup already succeeds from here on.
    ExchangeItem::Of(*object).UpdateGameDataDuringTheGame(task->OnlyID, fair.endTimestamp);
    AnimMgr::PlayMoveAnimation(*object, position, object->Object().Position(), kArrivalSeconds);
    auto event = EventOf(GameProto::FESTIVAL_EXCHANGE_CREATE_TASK, *task);
    *event.mutable_add_object() = DataConvert::GetAddObjData(*object);
    Report(event);
    Track(SelfEvent::ExchangeActivity_Create, row->id);
}

void Model::BindEvent() {
    MapMgr::Event_MapObjectPlaced.Add([](MapObject& object) { TryChangeCurrentCount(object.Id()); });
    MapMgr::Event_MapObjectReturnPool.Add([](MapObject& object) {
        // While the whole map is being cleared, a refresh for each returning object would be
        // wasted.
        if (!MapMgr::isMapClearing) TryChangeCurrentCount(object.Id());
    });
}

void Model::TryChangeCurrentCount(int id) {
    const auto needsIt = [id](const auto& entry) { return entry.second.NeedItem.rewardID == id; };
    // Runs for each object placed or returned to its pool, so it leaves early when no open task
    // asks for that kind.
    if (std::ranges::none_of(dataDic(), needsIt)) return;
    MapMgr::RefreshAllActivityItem();
    Event_OnExchangeActivityCurrentCountChanged();
}

std::vector<MapObject*> Model::GetRemoveList(const MapObject& activityItem) {
    const Trade* task = GetExchangeActivityData(ExchangeItem::Of(activityItem).ExchangeActivityItemID());
    const auto* candidates = task ? MapMgr::GetMapObjectEntityListByID(task->NeedItem.rewardID) : nullptr;
    if (!candidates) return {};
    // Takes no more than the task needs and no more than there are: with 5 needed and 3 on the map
    // the limit is 3. The result can be shorter still, as the test below leaves some items out.
    const int wanted = std::min(task->CurrentCount(), task->NeedItem.rewardCount);
    std::vector<MapObject*> items;
    for (MapObject* item : *candidates) {
        if (std::ssize(items) >= wanted) break;
        const MapGridList& cells = item->StaticMapGridList();
        // Tests for cells before `front()` is called, which needs a list that is not empty. Items
        // on a cell that is not cured or that await an answer are passed over.
        if (!cells.empty() && cells.front()->IsCured() && !item->AwaitsAnswer()) items.push_back(item);
    }
    return items;
}

void Model::CompleteExchangeActivityTask(MapObject& activityItem, const std::vector<MapObject*>& removeList,
                                         bool purchase) {
    PlayingAnimation = false;
    const Trade* open = GetExchangeActivityData(ExchangeItem::Of(activityItem).ExchangeActivityItemID());
    if (!open) return;
    // A copy, because the entry is erased below while the task's values are still needed
    // afterwards.
    const Trade task = *open;
    const Vec3 position = activityItem.Object().Position();
    const int score = task.TableData->scoreReward;
    // Counts the items that are really handed in, so anything missing from `removeList` is paid
    // for in gems.
    const int gems = purchase ? PriceOfRest(task, static_cast<int>(removeList.size())) : 0;
    std::vector<int> prize;
    FestivalPrizes::Append(prize, task.Reward[0].rewardID, task.Reward[0].rewardCount);

    auto event = EventOf(
        purchase ? GameProto::FESTIVAL_EXCHANGE_DIAMOND_COMPLETE_TASK : GameProto::FESTIVAL_EXCHANGE_COMPLETE_TASK,
        task);
    // The places of the items and of the notice board are read here, while the objects are still
    // on the map; they are removed further down.
    for (const MapObject* item : removeList) *event.add_remove_list() = DataConvert::GetCoord(item->StaticPos());
    *event.add_remove_list() = DataConvert::GetCoord(activityItem.StaticPos());
    event.set_add_score(static_cast<unsigned>(score));
    *event.mutable_add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData(prize);
    event.set_diamond(static_cast<unsigned>(gems));
    if (purchase) Track(SelfEvent::ExchangeActivity_CompleteWithDiamond, task.TableData->id);
    // Add the ball before its report is sent: `TrophyBallMgr` gives it the number of the next report.
    HandOutReward(position, std::move(prize), score);
    Report(event);
    if (purchase) PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -gems);

    // Taken before the score rises, to tell below whether this task has opened a stage.
    const int stagesBefore = CanReceiveID();
    State().currentScore += score;
    MapMgr::RemoveMapObjectEntity(activityItem);
    // Erased before the items go, so that TryChangeCurrentCount no longer finds this task asking
    // for them when they return to their pool.
    State().dataDic.erase(task.OnlyID);
    for (MapObject* item : removeList) MapMgr::RemoveMapObjectEntity(*item);
    RefreshRedpoint();
    Track(SelfEvent::ExchangeActivity_Complete, task.TableData->id);
    // Tracks a stage only if the score has just reached it: a rise from 2 to 3 sends the
    // `needScore` of `scoreTable[2]`. The second test keeps the index within the table.
    if (const int stages = CanReceiveID(); stages > stagesBefore && stages <= std::ssize(State().scoreTable))
        Track(SelfEvent::ExchangeActivity_IncreaseLevel,
              State().scoreTable[static_cast<std::size_t>(stages - 1)]->needScore);
}

void Model::DeleteExchangeActivityTask(MapObject& activityItem) {
    PlayingAnimation = false;
    const Trade* open = GetExchangeActivityData(ExchangeItem::Of(activityItem).ExchangeActivityItemID());
    if (!open) return Debug::LogError("错误,请求一个删除一个不存在的兑换活动");
    const Trade task = *open;
    // A deletion gives no prize and no score, and only the notice board is listed for removal, so
    // the items it asked for stay on the map.
    auto event = EventOf(GameProto::FESTIVAL_EXCHANGE_DELETE_TASK, task);
    *event.add_remove_list() = DataConvert::GetCoord(activityItem.StaticPos());
    Report(event);
    State().dataDic.erase(task.OnlyID);
    // Comes before the removal, because it takes its position from the notice board.
    VFXMgr::PlayBatterballVFX(activityItem.Object().Position(), SortingLayerDef::MAP_EFFECT);
    MapMgr::RemoveMapObjectEntity(activityItem);
    Track(SelfEvent::ExchangeActivity_Delete, task.TableData->id);
}

// --- score stages

const std::vector<CommonRewardData>& Model::scoreConfig() {
    return State().scoreConfig;
}

int Model::CurrentScore() {
    return State().currentScore;
}

int Model::ReceivedID() {
    return State().receivedID;
}

int Model::CanReceiveID() {
    // The result is the id of the last reached stage plus one. With ids 0, 1 and 2 at scores 100,
    // 200 and 300, a score of 250 gives 2 and one below 100 gives 0.
    int reached = 0;
    for (const auto& stage : State().scoreTable) {
        if (stage->needScore <= CurrentScore()) reached = stage->id + 1;
    }
    return reached;
}

int Model::MaxReceiveID() {
    return State().scoreTable.empty() ? 0 : State().scoreTable.back()->id + 1;
}

int Model::NextTargetIndex() {
    // `std::clamp` needs a lower bound that is not above the upper one, so an empty table gives 0
    // here and not -1. A caller then gets index 0 although there is no row.
    const int last = std::max(static_cast<int>(State().scoreTable.size()) - 1, 0);
    return std::clamp(NextTargetID() - 1, 0, last);
}

void Model::ReceiveScoreReward(std::optional<int> claimedStages) {
    // Without a given number, all stages reached so far count as claimed.
    State().receivedID = claimedStages.value_or(CanReceiveID());
    RefreshRedpoint();
    // The completion time is tracked only when the last stage has been claimed.
    if (ReceivedID() < MaxReceiveID()) return;
    const double seconds = FrameClock::RealTime() + PlayerProfile::LoadExchangeActivityCompleteTime();
    // A begun hour counts in full: 5400 seconds are tracked as 2.
    Track(SelfEvent::ExchangeActivity_CompleteTime, static_cast<int>(std::ceil(seconds / 3600)));
}

void Model::RefreshRedpoint() {
    // Shows how many reached stages are unclaimed: 3 reached and 1 claimed give 2. Call this after
    // each change of the score or of `receivedID`, as nothing else here updates the mark.
    if (const auto festival = MonthlyActivityModel::Find(MonthlyActivityType::Exchange))
        festival->RedMount = CanReceiveID() - ReceivedID();
}

/*
 * Plays the exchange festival from its notice boards to its reward stages and checks that client
 * and server agree. Begin has the festival opened with a given score and waits for its data;
 * boards are then created directly or by merging, Stock sets the items on the map, and Open shows
 * a board's window. Turning in a task uses up items or gems, adds score and so unlocks stages to
 * claim. Several tests interrupt this with a restart, a cut connection, held replies or a changed
 * date, so that a loss or a double payment would show.
 */
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/input/simulate.h"
#include "engine/ui/glance.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/exchange/notice_boards.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Model = ExchangeActivityModel;
using GameProto::Festival_exchange_event;

class ExchangeFestival : public VeteranGame {
protected:
    // The client learns of the festival through its own request, so the wait gives the answer time
    // to arrive. Without it, the model could still be without a festival.
    static void Begin(int score) {
        Order("festival 2");
        Order(Format("exchange-score {0}", score));
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        Wait(0.5);
    }

    static Vec3 Clearing() { return {2, 12, 0}; }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    // The number of stages that can be claimed now: 2 at a score of 59, and 1 after those are
    // claimed and a task has reached the third.
    static int Badge() { return MonthlyActivityModel::Find(MonthlyActivityType::Exchange)->RedMount; }
    static MapObject& NoticeBoard() { return Usable(Model::ExchangeActivityItem_ID); }
    // Returns a copy, which stays usable after the task has been turned in and removed from the
    // model. If the model has no task for the board, at() throws.
    static ExchangeActivityGameData TaskOf(const MapObject& board) {
        return Model::dataDic().at(ExchangeItem::Of(board).ExchangeActivityItemID());
    }

    /// Adds or removes items until the home map has `count` of them, and reports the change to the server.
    static void Stock(int id, int count) {
        // At most one of the two loops does anything. With 5 items and a count of 3, two are
        // removed, and the second loop then finds 3 and adds none.
        GameProto::Update_object_event removal, addition;
        removal.set_type(GameProto::OBJECT_ACT_TYPE_DELETE);
        addition.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
        while (MapMgr::GetMapObjectEntityCountByID(id) > count) {
            // There must be a purified item for each removal. Its position is read before it
            // leaves the map.
            MapObject& item = **std::ranges::find_if(*MapMgr::GetMapObjectEntityListByID(id), &MapObject::IsPurified);
            *removal.add_remove_coord() = DataConvert::GetCoordData(id, item.StaticPos());
            MapMgr::RemoveMapObjectEntity(item);
        }
        for (int have = MapMgr::GetMapObjectEntityCountByID(id); have < count; ++have) {
            // Searched anew for each item, because the previous one has taken a place. If no grid
            // is found, at(0) throws.
            MapGridList room;
            MapMgr::GetPlacableGrids(Clearing(), *TableDataMgr::GetSingleMapObjectData(id), nullptr, room);
            *addition.add_add_object() = DataConvert::GetAddObjData(*MapMgr::AddMapObjectOnGrid(room.at(0)->point, id));
        }
        for (const auto* event : {&removal, &addition})
            NetMgr::CacheSend(CmdProto::UpdateObject, *event, MapMode::Normol);
    }

    // A failed assertion leaves just this helper, and the calling test goes on.
    static void Open(const MapObject& board) {
        ASSERT_TRUE(Tap(board));
        WaitForWindow("ExchangeActivityUI");
        Wait(0.5);
    }
};

TEST_F(ExchangeFestival, TasksAreTurnedInPaidForAndDeleted) {
    constexpr int kCount = 31700013, kReady = 31700014;
    for (int merge = 0; merge < 10; ++merge) Model::TryCreateExchangeActivityTask(Clearing());
    EXPECT_TRUE(Model::dataDic().empty()) << "no festival";
    Begin(0);
    const Vec3 awayFromCreatures = Clearing() + Vec3{4, -7, 0};
    // Far more tries than there may be tasks, so the limit itself is what stops them.
    for (int merge = 0; merge < 60; ++merge) Model::TryCreateExchangeActivityTask(awayFromCreatures);
    ASSERT_EQ(std::ssize(Model::dataDic()), Model::Task_Limit);
    Wait(0.5);

    const struct {
        const char* what;
        int missing;
    } cases[] = {{"one more than asked", -1}, {"one missing", 1}, {"none there", 99}};
    for (const auto& [what, lack] : cases) {
        SCOPED_TRACE(what);
        MapObject& board = NoticeBoard();
        const auto task = TaskOf(board);
        // For a need of 3, the cases put 4, 2 and 0 items on the map, of which 3, 2 and 0 are
        // handed in. Gems pay for the other 0, 1 and 3.
        const int need = task.NeedItem.rewardCount, have = std::max(need - lack, 0), given = std::min(have, need);
        const int gems = Gems(), score = Model::CurrentScore();
        for (const int stock : {need, need - 1}) {
            Stock(task.NeedItem.rewardID, stock);
            // The glow may not exist as a child, hence the null check. Going from enough items to
            // one too few also shows that it goes out again.
            const SceneObject* glow = board.entityNode->Child(VFXMgr::VFX_Weeklycard2);
            EXPECT_EQ(glow && glow->IsActive(), stock == need) << "only a task that can be turned in glows";
        }
        Stock(task.NeedItem.rewardID, have);
        EXPECT_THAT(
            Texts(board.Object()),
            testing::Contains(given == need ? L10NMgr::GetText(kReady) : Format(L10NMgr::GetText(kCount), have, need)));
        Open(board);
        if (lack < 0) Picture("exchange_task");
        EXPECT_EQ(Text("rewardCount"), Format("x{0}", task.Reward[0].rewardCount));
        EXPECT_THAT(Text("needCount"), testing::EndsWith(Format("/{0}", need)));
        if (given < need) EXPECT_EQ(Text("diamondButton"), TextOf((need - given) * task.TableData->needGem));
        if (lack == 1) {
            // Changes the stock behind the open window and then puts it back, so that the task is
            // still turned in with one item missing.
            Stock(task.NeedItem.rewardID, need);
            EXPECT_TRUE(IsShown("completeButton")) << "the open window counts the last item";
            Stock(task.NeedItem.rewardID, have);
            Press("needItem");
            Visit("MapObjectMsgUI");
        }
        EXPECT_EQ(IsShown("completeButton"), given == need);
        EXPECT_EQ(IsShown("diamondButton"), given < need);
        EXPECT_THAT(Texts(board.Object()), testing::Contains(testing::HasSubstr(":"))) << "the time that is left";
        Press(given == need ? "completeButton" : "diamondButton");
        Wait(1);
        // The copied task still counts the items that are on the map now. One is left where there
        // was one too many, and none in the other cases.
        EXPECT_EQ(task.CurrentCount(), have - given);
        EXPECT_EQ(Gems(), gems - (need - given) * task.TableData->needGem);
        EXPECT_EQ(Model::CurrentScore(), score + task.TableData->scoreReward);
        EXPECT_THAT(InBalls(), testing::Contains(task.Reward[0].rewardID));
        // The board leaves the map together with the items, so 3 items handed in make 4 entries.
        EXPECT_EQ(Sent<Festival_exchange_event>(CmdProto::ActFestivalExchangeData).back().remove_list_size(),
                  given + 1);
        if (lack < 0) Picture("exchange_boards");
    }

    Open(NoticeBoard());
    // The point is taken while the window is open, since its button can't be looked up once the
    // first tap has closed it.
    const Vec2 cross = Simulated::ScreenPointOf(Find("ExchangeActivityUI/closeButton")).value();
    HastyTap(cross);
    EXPECT_EQ(Top(), "MainUI");
    EXPECT_FALSE(Glance::WasPossibleAt(cross)) << "a double tap must not reach the board";
    Open(NoticeBoard());
    Press("deleteButton");
    Wait(0.5);
    EXPECT_EQ(Model::dataDic().size(), 1u);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(Model::ExchangeActivityItem_ID), 1);
    ExpectSameAfterRestart();

    Restart();
    Wait(0.5);
    Open(NoticeBoard());
    // The festival ends while the task's window is open, so that window must close and the last
    // board must go.
    Skip(6 * 24h);
    WaitForWindow("MonthActivityOverUI");
    Picture("exchange_over");
    EXPECT_FALSE(IsOpen("ExchangeActivityUI"));
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(Model::ExchangeActivityItem_ID), 0);
}

TEST_F(ExchangeFestival, ATaskIsTurnedInEvenIfThePlayerLeavesDuringTheAnimation) {
    Begin(0);
    Model::CreateExchangeActivityTask(Clearing());
    Wait(0.5);
    const auto task = TaskOf(NoticeBoard());
    Stock(task.NeedItem.rewardID, task.NeedItem.rewardCount);
    Open(NoticeBoard());
    Press("completeButton");
    // There is no wait before this check, because it has to catch the animation while it runs.
    // Leaving at this moment must still book the score and use up the items.
    EXPECT_TRUE(Model::PlayingAnimation);
    ComeHome();
    EXPECT_TRUE(Model::dataDic().empty());
    EXPECT_EQ(Model::CurrentScore(), task.TableData->scoreReward);
    EXPECT_EQ(task.CurrentCount(), 0);
    ExpectSameAfterRestart();
}

TEST_F(ExchangeFestival, ANoticeBoardKeepsItsTaskInATrophyBall) {
    Begin(0);
    for (int count = 0; count < 2; ++count) Model::CreateExchangeActivityTask(Clearing());
    Wait(0.5);
    // A copy, so that the ids from before the restarts can be compared at the end.
    const std::map tasks = Model::dataDic();
    // Leftovers in these lists would go to the server together with the boards.
    DataConvert::ClearAllList();
    // Walks over a copy, because removing a board changes the list. Position and ball are taken
    // from the board before it leaves the map.
    for (MapObject* board : std::vector(MapMgr::exchangeActivityItemList())) {
        DataConvert::removeList().push_back(DataConvert::GetCoordData(board->Id(), board->StaticPos()));
        DataConvert::ListBall(TrophyBallMgr::AddTrophyBall(Clearing(), *board));
        MapMgr::RemoveMapObjectEntity(*board);
    }
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_MOVE);
    const auto isNoticeBoard = [](MapObject* ball) {
        return ball->IncludedObjectList() == std::vector{Model::ExchangeActivityItem_ID};
    };
    // Each round opens one ball, so the second restart happens with one board on the map and the
    // other still in its ball. Both tasks must survive that.
    for (int count = 0; count < 2; ++count) {
        Restart();
        Wait(1);
        ASSERT_EQ(Model::dataDic().size(), 2u);
        const auto lastFirst = std::views::reverse(TrophyBallMgr::allTrophyBallList());
        ASSERT_TRUE((*std::ranges::find_if(lastFirst, isNoticeBoard))->OnTrophyBallClick());
        Wait(1);
    }
    std::set<int> shown;
    for (const MapObject* board : MapMgr::exchangeActivityItemList()) {
        shown.insert(ExchangeItem::Of(*board).ExchangeActivityItemID());
        EXPECT_FALSE(ExchangeItem::Of(*board).interactingIcon->IsActive());
    }
    // With two tasks, the first and the last key are both of them. If the boards had taken the
    // same task, the set would hold a single id and differ.
    EXPECT_EQ(shown, std::set({tasks.begin()->first, tasks.rbegin()->first}));
    Open(NoticeBoard());
    Press("deleteButton");
    ExpectSameAfterRestart();
}

TEST_F(ExchangeFestival, GoesOnAfterThePlayerHasContinuedOnAnotherDevice) {
    Begin(0);
    Server().Control("deaf 1");
    Model::CreateExchangeActivityTask(Clearing());
    ASSERT_EQ(Model::dataDic().size(), 1u);
    CutConnection();
    Server().Control("deaf 0");
    Server().Control("other-device");
    Reconnect();
    Wait(1);
    // Forgets what was sent around the reconnect, when asking for the data once is in order. The
    // five seconds after it must bring no further request.
    ForgetSent();
    Wait(5);
    EXPECT_EQ(CountSent(CmdProto::FestivalGetEventData), 0)
        << "the festival's data must not be requested again and again";
    // The task created before the cut must be gone, and it must not block a new one.
    EXPECT_TRUE(Model::dataDic().empty());
    Model::CreateExchangeActivityTask(Clearing());
    EXPECT_EQ(Model::dataDic().size(), 1u);
}

TEST_F(ExchangeFestival, AClaimBooksTheStagesReachedWhenItWasSent) {
    Begin(59);  // gives the score of two stages; completing any task then reaches the third
    Model::CreateExchangeActivityTask(Clearing());
    Wait(0.5);
    EXPECT_EQ(Badge(), 2);
    EXPECT_EQ(Text("exchangeFestival/redImage"), "2") << "on the main screen";
    MonthlyActivityModel::InviteOnEntry();
    Wait(0.5);
    Picture("exchange_invitation");
    Press("exchangeConfirmButton");
    WaitForWindow("ExchangeActivityRewardUI");
    Wait(0.5);
    Picture("exchange_stages");
    EXPECT_EQ(Text("canReceiveCount"), "2");
    // The angle brackets around the number keep a longer one, such as 159, from matching.
    EXPECT_THAT(Text("ExchangeActivityRewardUI/currentScore"), testing::HasSubstr(">59<"))
        << "one point is missing for the next stage";
    // The float divisor keeps the fraction, about 0.98; in integers, 59 / 60 would be 0.
    EXPECT_FLOAT_EQ(Find("scoreProgress").Get<QelSlider>()->Value(), 59 / 60.0f);
    EXPECT_TRUE(IsShown("receiveRedPoint"));
    EXPECT_EQ(Text("stage1/itemCount"), Format("x{0}", Model::scoreConfig().at(0).rewardCount));
    EXPECT_EQ(FindAll("ExchangeActivityRewardUI/canReceived").size(), 2);

    // This claim is lost with the connection, so no stage may count as claimed afterwards.
    CutAtNext(CmdProto::FestivalGetExchangeReward);
    Press("receiveButton");
    Reconnect();
    Wait(0.5);
    EXPECT_EQ(Model::ReceivedID(), 0);
    UIMgr::BackwardToUI("MainUI");
    Press("exchangeFestival/festivalButton");

    const int gems = Gems();
    HoldReplies(CmdProto::FestivalGetExchangeReward);
    PressTwice("receiveButton");
    Wait(0.2);
    MapObject& board = *MapMgr::GetMapObjectEntityByID(Model::ExchangeActivityItem_ID);
    // Read before the task is completed, because completing it removes the board's task. No items
    // are handed in below, so the price covers the whole need.
    const int price = TaskOf(board).TableData->needGem * TaskOf(board).NeedItem.rewardCount;
    // Reaches the third stage while the claim is still unanswered. The reply must book the two
    // stages reached when it was sent and leave the third open.
    Model::CompleteExchangeActivityTask(board, {}, true);
    ReleaseReplies();
    Press("GetObjectUI/confirmButton");
    // One is the claim that was cut off, the other comes from the double press.
    EXPECT_EQ(CountSent(CmdProto::FestivalGetExchangeReward), 2);
    EXPECT_EQ(Model::ReceivedID(), 2);
    EXPECT_EQ(Badge(), 1);
    EXPECT_EQ(Text("canReceiveCount"), "1");
    EXPECT_EQ(FindAll("ExchangeActivityRewardUI/received").size(), 2);
    EXPECT_EQ(Gems(), gems + 20 - price);
    EXPECT_EQ(std::ranges::count(InBalls(), 50201), 3);
    // Loads the state from the server again, where a reward or a price booked twice would show.
    Restart();
    Wait(0.5);
    EXPECT_EQ(Model::ReceivedID(), 2);
    EXPECT_EQ(Badge(), 1);
    EXPECT_EQ(Gems(), gems + 20 - price);
    EXPECT_EQ(std::ranges::count(InBalls(), 50201), 3);

    // Claims the third stage, after which nothing is left to claim and both red marks must go.
    Press("exchangeFestival/festivalButton");
    Press("receiveButton");
    Press("GetObjectUI/confirmButton");
    EXPECT_FALSE(IsShown("receiveRedPoint"));
    EXPECT_EQ(FindAll("ExchangeActivityRewardUI/received").size(), 3);
    Press("ExchangeActivityRewardUI/closeButton");
    EXPECT_FALSE(IsShown("exchangeFestival/redImage")) << "on the main screen";
}

TEST_F(ExchangeFestival, TheBallOfATaskComesBeforeARewardClaimedLater) {
    Begin(59);
    Model::CreateExchangeActivityTask(Clearing());
    Wait(0.5);
    MonthlyActivityModel::InviteOnEntry();
    Press("exchangeConfirmButton");
    WaitForWindow("ExchangeActivityRewardUI");
    Wait(0.5);
    // The claim follows without a wait, so the task's ball and those of the reward come close
    // together. Client and server must still agree at the end.
    Model::CompleteExchangeActivityTask(*MapMgr::GetMapObjectEntityByID(Model::ExchangeActivityItem_ID), {}, true);
    EXPECT_EQ(Badge(), 3) << "the task's score has reached the next stage";
    Press("receiveButton");
    Press("GetObjectUI/confirmButton");
    EXPECT_EQ(std::ranges::count(InBalls(), 50201), 3);
    ExpectAgreement();
}

TEST_F(ExchangeFestival, TasksCanBeginAgainAfterTheDateWasWrong) {
    const auto merge = [] {
        for (int count = 0; count < 60; ++count) Model::TryCreateExchangeActivityTask(Clearing());
        Wait(0.5);
        EXPECT_EQ(MapMgr::exchangeActivityItemList().size(), Model::Task_Limit);
    };
    Begin(0);
    merge();
    // A week ahead lies after the festival's end, and the second step takes the date back. The
    // removed boards don't return with it, but new ones can fill up to the limit again.
    for (const int days : {7, -7}) {
        ClockControl::SetDate(WallClock::Utc() + days * 86'400'000LL);
        Restart();
        Wait(1);
        EXPECT_TRUE(MapMgr::exchangeActivityItemList().empty()) << "removed after the festival's end";
    }
    merge();
}

}  // namespace

/*
 * Plays the happiness festival against a server: merges and harvests earn points, points buy
 * rewards on a board and goods in a shop, and coins pay for draws from a ring of prizes. The
 * fixture's helpers open the board, take rewards and find the marked prize, and the tests follow
 * the static model and the windows side by side. Several tests hold, cut or lose replies at a
 * chosen command, because points, gems and prizes must be booked exactly once whatever happens to
 * the connection.
 */
#include "assets/sound/sound_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/audio_player.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/happy_score_item.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"
#include "features/festival/happiness/prize_item.h"
#include "features/festival/happiness/prize_item_line.h"
#include "features/festival/happiness/prize_light.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "game/shown_look.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/rewards/get_object_item.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Model = HappyForwardModel;
using testing::Contains;

class Happiness : public VeteranGame {
protected:
    // The orders go to the server before the festival is requested, so the reply already contains
    // what they gave.
    static void Begin(std::initializer_list<const char*> orders = {}) {
        Order("festival 5");
        for (const char* order : orders) Order(order);
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        WaitFor("the festival", Model::IsOpen);
    }
    // For a board that has not been opened yet: the rules come first then and have to be
    // confirmed.
    static void OpenNewBoard() {
        Press("happyFestival/festivalButton");
        Press("HappyForwardRuleUI/confirmButton");
        WaitForWindow("HappyForwardUI");
    }
    static void TakePrizes() {
        WaitFor("the prizes", [] { return IsShown("GetObjectUI"); });
        Press("GetObjectUI/confirmButton");
        Wait(0.5);
    }
    // Needs a board that has been opened, where the reward has a cell to point to.
    static PrizeItemLine& Cell(int id) { return *Model::FindReward(id)->prizeItem; }
    static Vec2 PlaceOf(int id) { return Cell(id).Object().GetRectangle()->AnchoredPosition(); }
    // The reward must be unlocked and affordable, as the helper counts on the buy button and on
    // the window with the prize.
    static void Take(int id) {
        Press(Cell(id).Object(), "itemButton");
        Press("MapObjectMsgUI/buyButton");
        TakePrizes();
    }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    static bool IsShopGrey() { return IsGrey(Find("shopRewardButton/shopIcon")); }
    static float MusicVolume() { return SoundMgr::Music()->Volume(); }

    static PrizeLight& Ring() { return *Find("PrizeDrawUI/ring").Get<PrizeLight>(); }
    // Returns the first cell that shows the selection mark, or null if none does.
    static PrizeItem* Marked() {
        for (const auto& cell : Ring().prizePoolList) {
            if (cell->lotterySelect->Object().IsActive()) return cell.Get();
        }
        return nullptr;
    }

    /// Places five equal objects side by side, reports them to the server, and drags one onto another.
    static void MergeFive() {
        constexpr int kStone = 10401;
        GameProto::Update_object_event addition;
        addition.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
        std::vector<MapObject*> five;
        while (five.size() < 5) {
            // The free places are searched anew for each stone, because the one before has taken
            // its place.
            MapGridList room;
            MapMgr::GetPlacableGrids(Vec3{6, 5, 0}, *TableDataMgr::GetSingleMapObjectData(kStone), nullptr, room);
            five.push_back(MapMgr::AddMapObjectOnGrid(room.at(0)->point, kStone));
            *addition.add_add_object() = DataConvert::GetAddObjData(*five.back());
        }
        // The server has to know the stones before it hears of their merge.
        NetMgr::CacheSend(CmdProto::UpdateObject, addition, MapMode::Normol);
        Wait(0.5);
        // A failed assertion ends this helper, but the calling test goes on.
        ASSERT_TRUE(Drag(*five[4], five[0]->StaticPos()));
        WaitForRest();
        Wait(1.5);
    }
};

TEST_F(Happiness, CanBePlayedFromItsFirstToItsLastDay) {
    Order("festival 3");
    Order("clock 586800");  // moves the clock to 23:00 UTC on the day before the next festival
    Restart();
    Wait(0.5);
    Picture("happy_waiting");
    // 3665 seconds lead from 23:00 to 00:01:05, just past the beginning of the festival at
    // midnight.
    Skip(3665s);
    WaitFor("the festival", Model::IsOpen);
    Wait(1);
    EXPECT_EQ(Top(), "MainUI") << "this festival has no invitation";
    Press("happyFestival/festivalButton");
    WaitForWindow("HappyForwardRuleUI");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"活动规则", "如何获得快乐值"}));
    Press("HappyForwardRuleUI/confirmButton");
    EXPECT_FALSE(IsShown("lotteryTipBg")) << "there is no coin for the draw";
    // The festival lasts six days, of which about a minute has passed.
    EXPECT_EQ(Text("HappyForwardUI/remainTimeText"), "5天23小时");
    Press(Cell(10).Object(), "itemButton");
    Visit("MapObjectMsgUI");
    // Cell 10 is still locked and shows its sheet. Cell 1 is open but costs points that the player
    // does not have, so a tip names the points instead.
    Press(Cell(1).Object(), "itemButton");
    EXPECT_THAT(Tip(), testing::HasSubstr(ComUtil::GetNameForId(20)));
    Press("shopRewardButton");
    EXPECT_EQ(Top(), "HappyForwardUI");
    EXPECT_TRUE(IsShopGrey());
    EXPECT_EQ(PlaceOf(5) - PlaceOf(2), Vec2(0, 140)) << "a dead end stands above its fork";
    EXPECT_EQ(PlaceOf(10) - PlaceOf(7), Vec2(170, -70)) << "a join lies between its two branches";
    EXPECT_TRUE(Cell(8).image2_1_Up->IsActive());
    Press("HappyForwardUI/closeButton");

    EXPECT_EQ(Model::happyData->RedMount, 0);
    ComUtil::ChangeDirectModificationData(DMDataID::HappyLotteryCoin, 1);
    EXPECT_EQ(Model::happyData->RedMount, 1) << "a coin for the draw sets the red dot";
    // The coin is taken away again, so that the red dot below can come from the points alone.
    ComUtil::ChangeDirectModificationData(DMDataID::HappyLotteryCoin, -1);
    MergeFive();
    EXPECT_EQ(Model::totalScore, 10);
    EXPECT_EQ(Model::happyData->RedMount, 1) << "enough for the first reward";
    EXPECT_EQ(Text("happyFestival/redImage"), "1") << "on the main screen";
    Picture("happy_pickup");
    Press("HappyScoreItem/receiveButton");
    EXPECT_TRUE(PoolMgr_HappyScoreItem::HappyScoreItemPool().GetOutPoolList().empty());

    Press("happyFestival/festivalButton");
    EXPECT_EQ(Top(), "HappyForwardUI") << "the rules open by themselves once";
    EXPECT_FALSE(Cell(1).receivedBg->IsActive());
    // The colour of the target tells whether the points suffice: 10 are enough for cell 1 but not
    // for cell 2.
    const Color reached = Cell(1).targetScoreText->GetColor();
    EXPECT_NE(reached, Cell(2).targetScoreText->GetColor());
    // Reward 1 costs the 10 points and pays 2 coins.
    Take(1);
    Wait(1);
    EXPECT_TRUE(Cell(1).receivedBg->IsActive());
    EXPECT_EQ(Model::totalScore, 0);
    EXPECT_EQ(Text("HappyForwardUI/scoreText"), "0");
    EXPECT_TRUE(IsShown("lotteryTipBg")) << "the reward was coins for the draw";
    EXPECT_EQ(Model::lotteryCoin, 2);
    EXPECT_EQ(Cell(1).fillImage1_3->FillAmount(), 1);
    EXPECT_FALSE(Cell(2).received1Bg->IsActive()) << "the next rewards are unlocked";
    EXPECT_TRUE(Cell(10).received1Bg->IsActive());

    // The six rewards below cost 420 of these 460 points, which leaves 40 for the shop.
    Order("give 20 460");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    Wait(0.5);
    // Two cells lead to cell 10, but only one of them has to be taken first.
    for (const int id : {4, 8, 10, 13, 15, 17}) Take(id);
    Picture("happy_board");
    EXPECT_FALSE(IsShopGrey()) << "a whole line of rewards has been taken";
    Press("shopRewardButton");
    EXPECT_THAT(Texts(Row(0)), testing::ElementsAre("Lv.2", "30", "20", "购买"));
    EXPECT_NE(ColourOf(Find(Row(2), "happyScoreText")), ColourOf(Find(Row(0), "happyScoreText"))) << "too expensive";
    const int gems = Gems();
    Press(Row(2), "buyButton");
    EXPECT_EQ(Top(), "HappyForwardShopUI") << "40 points are left";
    // Without gems, the purchase leads to the shop for gems. They are given back while that way is
    // open, so the festival shop underneath must update the amount it shows.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -gems);
    Press(Row(0), "buyButton");
    Press("gotoRechargeButton");
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, gems);
    Visit("ShopUI");
    EXPECT_EQ(Text("HappyForwardShopUI/diamondScoreText"), TextOf(gems)) << "what was bought meanwhile";
    Press(Row(0), "buyButton");
    // With the reply held back, the wait for the purchase lasts long enough to be checked.
    HoldReplies(CmdProto::FestivalHappinessBuyShopItem);
    Press("DoubleMaterialsCostConfirmUI/buyButton");
    Wait(1);
    EXPECT_FALSE(CanPress("HappyForwardShopUI/closeButton")) << "the player waits for the purchase";
    ReleaseReplies();
    TakePrizes();
    EXPECT_EQ(Gems(), gems - 20);
    // The goods cost 30 of the 40 points.
    EXPECT_EQ(Model::totalScore, 10);
    EXPECT_EQ(Text("HappyForwardShopUI/happyScoreText"), "10");
    EXPECT_EQ(Text("HappyForwardUI/scoreText"), "10") << "on the board below the shop";
    EXPECT_THAT(InBalls(), Contains(50302));
    ExpectSameAfterRestart();

    const int coins = Model::lotteryCoin;
    EXPECT_GT(coins, 0);
    Skip(6 * 24h);
    WaitForWindow("MonthActivityOverUI");
    Wait(0.5);
    Picture("happy_over");
    EXPECT_FALSE(IsOpen("HappyForwardUI"));
    Press("MonthActivityOverUI/closeButton");

    // Skip to the next festival of this kind without a restart. It has another board.
    Skip(25 * 24h);
    WaitFor("the festival", Model::IsOpen);
    OpenNewBoard();
    Wait(0.5);
    Picture("happy_second_board");
    // The points end with their festival, while the coins are carried into the next one.
    EXPECT_EQ(Model::totalScore, 0);
    EXPECT_EQ(Model::lotteryCoin, coins) << "kept since the last festival of this kind";
    EXPECT_EQ(Model::fastRewardData()->data->group, 2);
    EXPECT_EQ(FindAll("itemButton").size(), Model::scoreRewardDic().size());

    // The points are raised above 0 first, or the checks after the sign-out would prove nothing.
    Order("give 20 30");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    Wait(0.5);
    SignOut();
    EXPECT_TRUE(Model::scoreRewardDic().empty());
    EXPECT_EQ(Model::totalScore, 0);
}

TEST_F(Happiness, TheLightStopsOnThePrizeThatIsWon) {
    Begin({"give 21 5"});
    // Compared at the end of the test: closing the draw window must leave the main screen's gem
    // bar as it was.
    const auto mainGemBar = GlobalVariable::gemBarInMainUI;
    OpenNewBoard();
    Press("luckyDrawButton");
    const auto severalAtOnce = [](const LotteryIndexData& prize) { return prize.count > 1; };
    // A label with the count appears only on prizes of more than one piece.
    EXPECT_EQ(FindAll("PrizeDrawUI/rewardCountText").size(),
              std::ranges::count_if(Model::lotteryIndexDataList(), severalAtOnce));
    EXPECT_THAT(Text("PrizeDrawUI/rewardCountText"), testing::StartsWith("x"));
    Press("personalPrizesButton");
    EXPECT_THAT(Texts(Row(0)), testing::ElementsAre(testing::EndsWith(" %"))) << "the chance to win it";
    EXPECT_GT(ComUtil::GetRarityID(Row(0).Get<PrizeItem>()->id), ComUtil::GetRarityID(Row(1).Get<PrizeItem>()->id))
        << "the rarest prize comes first";
    Press("PersonalPrizeDetailUI/confirmButton");
    const float volume = MusicVolume();

    HoldReplies(CmdProto::FestivalHappinessLottery);
    // The reply is held while the button is pressed twice, so the second press falls into the wait
    // and must not start another draw.
    PressTwice("singleLotteryButton");
    EXPECT_FALSE(CanPress("refreshButton"));
    ReleaseReplies();
    EXPECT_EQ(CountSent(CmdProto::FestivalHappinessLottery), 1);
    WaitFor("the mark", [] { return Marked() != nullptr; });
    // Kept for the comparison with the prize window, so that the light and the actual prize cannot
    // differ.
    const int prize = Marked()->id;
    Wait(0.3);
    Picture("happy_draw_marked");
    EXPECT_LT(MusicVolume(), volume) << "the draw is heard over the music";
    WaitFor("the prize", [] { return IsShown("GetObjectUI"); });
    Wait(1.5);
    Picture("happy_draw_prize");
    EXPECT_EQ(Find("GetObjectUI").GetAllBelow<GetObjectItem>(false).at(0)->Data().id, prize);
    TakePrizes();
    Wait(3);
    EXPECT_EQ(MusicVolume(), volume);
    EXPECT_FALSE(IsShown("skipLotteryButton"));
    EXPECT_EQ(Text("PrizeDrawUI/scoreText"), "5");
    EXPECT_EQ(Text("PrizeDrawUI/coinCount"), TextOf(Model::lotteryCoin));

    int gems = Gems();
    // The double press makes one request, which is free. The press after the flip makes the second
    // one and costs gems.
    PressTwice("refreshButton");
    Wait(1);  // the button works again when all cells have flipped
    Press("refreshButton");
    Wait(1);
    EXPECT_EQ(CountSent(CmdProto::FestivalHappinessRefreshPrizePool), 2);
    EXPECT_EQ(Gems(), gems - Model::RefreshPrice()) << "only the first is free";
    // The countdown began at eight hours with the free refresh, and a few seconds have passed
    // since.
    EXPECT_THAT(Text("refreshTimeText"), testing::StartsWith("07:59:"));

    gems = Gems();
    // Ten draws cost 9 coins, and 30 gems replace a missing coin. With 4 coins left, 5 are
    // missing, which makes 150 gems.
    const int missing = 9 - Model::lotteryCoin;
    Press("tenLotteryInsufficientEnButton");
    // The connection breaks at the request, so the gems must be there again after the
    // reconnection. The second attempt below then pays once.
    CutAtNext(CmdProto::FestivalHappinessLottery);
    Press("CoinsNotEnoughUI/confirmButton");
    EXPECT_TRUE(Reconnect()) << "only the server knows whether the gems are spent";
    WaitFor("the festival", Model::IsOpen);
    EXPECT_EQ(Gems(), gems);
    UIMgr::BackwardToUI("MainUI");
    Press("happyFestival/festivalButton");
    Press("luckyDrawButton");
    Press("tenLotteryInsufficientEnButton");
    Press("CoinsNotEnoughUI/confirmButton");
    EXPECT_EQ(Gems(), gems - missing * 30);
    WaitFor("the first mark", [] { return Marked() != nullptr; });
    WaitFor("the prizes", [] { return IsShown("GetObjectUI"); });
    Wait(3);
    Picture("happy_draw_ten");
    TakePrizes();
    // The single draw gave 5 points and the ten draws 50.
    EXPECT_EQ(Model::totalScore, 55);
    ExpectSameAfterRestart();

    for (const auto& cell : Ring().prizePoolList) {
        // Clears the mark of the previous round, which would otherwise end the stepping below at
        // once.
        for (const auto& other : Ring().prizePoolList) other->EndEffects();
        Ring().Run({static_cast<unsigned>(cell->lotteryIndexData->index)}, true);
        // The limit of 200 steps turns a light that does not stop into a failed check instead of
        // an endless loop.
        for (int step = 0; step < 200 && !Marked(); ++step) StepTweens(1, 1);
        EXPECT_EQ(Marked(), cell.Get());
    }
    // Ends the last run before the next draw uses the same ring.
    Ring().Stop();

    // A prize outside the pool is ignored, and the animation of a draw can be skipped.
    GameProto::Happiness_lottery_response reply;
    reply.set_status(GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS);
    reply.add_index(16);
    AnswerNext(CmdProto::FestivalHappinessLottery, reply);
    Model::SingleLottery();
    Press("skipLotteryButton");
    // The unknown index must be logged once, and the draw must still end with the prize window.
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    TakePrizes();
    gems = Gems();
    EXPECT_FALSE(IsShown("refreshButtonFreeText"));
    Skip(8h);
    EXPECT_TRUE(IsShown("refreshButtonFreeText"));
    Press("refreshButton");
    Wait(1);
    EXPECT_EQ(Gems(), gems) << "free again after eight hours";
    EXPECT_FALSE(IsShown("refreshButtonFreeText"));
    Press(Find("PrizeDrawUI/closeButton"));
    EXPECT_EQ(GlobalVariable::gemBarInMainUI, mainGemBar);
}

TEST_F(Happiness, EachRuleScoresItsOwnMerges) {
    Begin();
    EXPECT_THAT(Model::ActivityTime(), testing::HasSubstr("2025")) << "the festival had begun before the game asked";
    using Action = HappyForwardActionEnum;
    // `FiveMerge` pays 10 points for each full group of five: ten inputs give 20, while three
    // inputs or six merged together give none. `SpecifiedMerge` pays once for its output, even
    // with ten inputs.
    const struct {
        Action action;
        int target;  // the object's type or id that earns 10 points; 0 for all objects
        int inputs, output;
        int score;
        int extra = 0;  // an object that appears before the output
    } cases[] = {
        {Action::FiveMerge, 0, 3, 20102, 0},
        {Action::FiveMerge, 0, 6, 20102, 0},
        {Action::FiveMerge, 0, 10, 20102, 20},
        {Action::FiveMerge, 0, 6, 20101, 10},  // one of the six objects is left over, so five have merged
        {Action::SpecifiedFiveMerge, 201, 5, 20102, 10},
        {Action::SpecifiedFiveMerge, 202, 5, 20102, 0},
        {Action::SpecifiedFiveMerge, 0, 5, 0, 0},
        {Action::SpecifiedFiveMerge, 201, 5, 20102, 10, 50101},
        {Action::SpecifiedMerge, 20102, 10, 20102, 10},
        {Action::SpecifiedMerge, 20103, 3, 20102, 0},
        {Action::Collect, 0, 5, 20102, 0},
    };
    for (int row = 0; const auto& [action, target, inputs, output, score, extra] : cases) {
        SCOPED_TRACE(row++);
        GameProto::Festival_happiness_config config;
        config.set_type(static_cast<ConfProto::Happiness_Behavior_Type>(action));
        config.add_items()->set_id(target);
        config.mutable_items(0)->set_score(10);
        // Loading a rule replaces the one from the case before, so the cases do not add up.
        Model::LoadActionType(config);
        GameProto::Update_object_event merge;
        for (int i = 0; i < inputs; ++i) merge.add_remove_coord()->set_id(20101);
        // The extra object comes first in the report, so the rule has to look beyond the first
        // object made. Where both are 0, the report has no output at all.
        for (const int made : {extra, output}) {
            if (made != 0) merge.add_add_object()->mutable_object()->set_id(made);
        }
        Model::totalScore = 0;
        // The result and the total must agree, which is why the total was set to 0 before.
        EXPECT_EQ(Model::MergeObjectAdjust(merge), score);
        EXPECT_EQ(Model::totalScore, score);
    }

    constexpr int kHatched = 50102;
    GameProto::Festival_happiness_config hatching;
    hatching.set_type(static_cast<ConfProto::Happiness_Behavior_Type>(Action::SpecifiedMerge));
    hatching.add_items()->set_id(kHatched);
    hatching.mutable_items(0)->set_score(10);
    Model::LoadActionType(hatching);
    GameProto::Update_monster_event merge;
    // The removed creatures carry the very id that the rule names, and still no points are due.
    for (int i = 0; i < 3; ++i) merge.add_remove()->mutable_identity()->set_monster_id(kHatched);
    EXPECT_EQ(Model::MergeMonsterAdjust(merge), 0) << "only eggs hatch; merged spirits don't";
}

TEST_F(Happiness, AHarvestLeavesItsPointsOnTheMap) {
    constexpr int kFlower = 20103;
    Restart(30 * 24h);  // in July, harvests earn the points
    Begin();
    ASSERT_THAT(Model::ActionTypes(), testing::ElementsAre(HappyForwardActionEnum::Collect));
    EXPECT_TRUE(DoubleTap(Usable(kFlower)));
    // The points count from the harvest on, even though nobody has picked them up, and must
    // survive the restart below in that state.
    WaitFor("the harvest", [] { return Model::totalScore > 0; });
    EXPECT_FALSE(PoolMgr_HappyScoreItem::HappyScoreItemPool().GetOutPoolList().empty());
    ExpectSameAfterRestart();
}

TEST_F(Happiness, AMergeScoresOnceEvenIfItsReportIsLost) {
    Begin();
    int expected = Model::totalScore;
    // Each call stands for one merge of five, worth 10 points.
    const auto score = [&] {
        Model::AdjustTask(HappyForwardActionEnum::FiveMerge, 0, 5);
        expected += 10;
    };
    const auto connect = [&](const char* what) {
        // In the draw and reward tests `Reconnect()` returns true and the festival is awaited
        // anew. Here it must return false, and the score has to be right without that.
        EXPECT_FALSE(Reconnect());
        CatchUp();
        EXPECT_EQ(Model::totalScore, expected) << what;
    };
    CutAtNext(CmdProto::FestivalHappinessUpdateScore);
    score();
    connect("the connection broke at the report");

    // The server books both reports, but its replies are lost. If the game sends the reports
    // again, they must not count twice.
    HoldReplies(CmdProto::FestivalHappinessUpdateScore);
    score();
    score();
    CatchUp();
    LoseReplies();
    connect("the server has counted both merges");

    // The data is requested before the merge, so its reply carries the old score. `SettleScores`
    // has to add the 10 points whose report has not been answered yet.
    HoldReplies(Relay::kEveryCommand);
    Ask<GameProto::Response_large_festival_event_data>(CmdProto::FestivalGetEventData, [](const auto& answer) {
        Model::totalScore = static_cast<int>(answer->data().score());
        Model::SettleScores();
    });
    score();
    CatchUp();
    ReleaseReplies();
    CatchUp();
    EXPECT_EQ(Model::totalScore, expected) << "the reply to the report had not arrived yet";

    // While the server is deaf it books nothing, so both merges have to be reported again after
    // the reconnection.
    Server().Control("deaf 1");
    score();
    score();
    CutConnection();
    Server().Control("deaf 0");
    connect("the server has received neither report");

    // A report without a reply has to outlive the restart of the game. With this merge the score
    // is 70 above the start: 10, 20, 10, 20 and 10.
    CutAtNext(CmdProto::FestivalHappinessUpdateScore);
    score();
    Restart();
    WaitFor("the festival", Model::IsOpen);
    CatchUp();
    EXPECT_EQ(Model::totalScore, expected) << "the game was closed before the reply";
    ExpectSameAfterRestart();
}

TEST_F(Happiness, ARewardIsShownOnlyAfterTheServerHasBookedIt) {
    Begin({"give 20 100"});
    Model::ReceiveActivityReward(1);
    CatchUp();
    // The connection breaks at the request, so no ball may appear yet. The reward is requested
    // again once the festival has been reloaded, and its balls must then arrive.
    CutAtNext(CmdProto::FestivalHappinessSelectReward);
    Model::ReceiveActivityReward(2);
    EXPECT_THAT(InBalls(), testing::IsEmpty()) << "the server would open another ball with this index";
    EXPECT_TRUE(Reconnect());
    WaitFor("the festival", Model::IsOpen);
    Model::ReceiveActivityReward(2);
    CatchUp();
    EXPECT_THAT(InBalls(), testing::SizeIs(3));
    ExpectSameAfterRestart();
}

}  // namespace

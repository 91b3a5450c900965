/*
 * Plays the glory festival from end to end in a running game with a server: score and levels, the
 * three chapter maps, the pass, the lottery, the bubbles and the shop. Many tests place a failure
 * at an exact moment. HoldReplies keeps an answer back, CatchUp lets the server finish its work,
 * and then the replies are released or lost, or the game is killed. The rule behind these tests is
 * that what the server has booked reaches the player exactly once, and that what it has not booked
 * costs nothing.
 */
#include <thread>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/preferences.h"
#include "engine/device/web.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "features/festival/chapter/major_festivals_scen_ui_ctrl.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/game.h"
#include "game/music.h"
#include "game/relay.h"
#include "game/shown_look.h"
#include "lifecycle/interruptions.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/reports/own_board.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Festival = MajorFestivalsModel;
using Pass = MajorFestivalGloryModel;
using Lottery = MajorFestivalsLotteryModel;
using Chapters = MajorFestivalsChapterModel;

// Chapter ids are 10001 plus a hundred for each month, so 10601 is the first chapter in June, the
// two after it follow by one, and July begins at 10701. The tests also use the id just below the
// pillar, 10103, for the objects that merge into it.
constexpr int kBouquet = 80002, kPortal = 80401, kFirstChapter = 10601, kButlerOffer = 1004, kCrystalPillar = 10104,
              kLoot = 20103;
constexpr const char* kScreen = "MajorFestivalsSceneUI";

// The helpers are static and hold no state. What they change lives in the game's own models, so
// the order of calls within a test matters.
class Glory : public VeteranGame {
protected:
    /// Starts the festival, runs the orders on the server before the client asks for the festival's data, and opens the
    /// festival's window.
    static void Begin(std::initializer_list<const char*> orders = {}) {
        Order("festival 1");
        for (const char* order : orders) Order(order);
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        WaitFor("the festival", Festival::IsActivityOpen);
        Press("majorFestival/festivalButton");
        WaitForWindow("MajorFestivalsEntranceUI");
    }
    // Waits for the chapter's number, the end of loading and the screen on top together, since
    // none of them alone shows that the map can be used. The extra time lets what still moves
    // after the entry come to rest.
    static void WaitForMap(int chapter) {
        WaitFor("the chapter", [chapter] {
            return MapIndex::CurrentChapterIndex == chapter && !MapMgr::isMapInitializeLoading && Top() == kScreen;
        });
        Wait(2.5);
    }
    // Needs the main screen, and a saved chapter that is still June's first. In other chapters the
    // wait would not end as expected.
    static void EnterFromHome() {
        Press("majorFestival/festivalButton");
        Press("levelChangeEnterButton");
        WaitForMap(kFirstChapter);
    }
    static void WaitForHome() {
        WaitFor("home", [] { return Top() == "MainUI" && !MapMgr::isMapInitializeLoading; });
    }
    // Closes one window of prizes. Where two follow each other, as after a draw that also reaches
    // a stage of luck, it has to be called twice.
    static void TakePrizes() {
        WaitFor("the prizes", [] { return IsShown("GetObjectUI"); });
        Press("GetObjectUI/confirmButton");
        Wait(0.5);
    }
    /// Adds an object to the board, near the bouquets.
    static MapObject& PutOnBoard(int id) {
        MapGridList room;
        // Looks for cells that fit the object's table row, starting from a bouquet. A usable
        // bouquet must therefore be on the board, and `at(0)` throws if no cell is free.
        MapMgr::GetPlacableGrids(Usable(kBouquet).Object().Position(), *TableDataMgr::GetSingleMapObjectData(id),
                                 nullptr, room);
        return *MapMgr::AddMapObjectOnGrid(room.at(0)->point, id);
    }
    /// Adds a bubble that sells a pillar for 15 gems.
    static MapObject& PutBubble() {
        MapObject& bubble = PutOnBoard(MapObject::OBJECT_ID_SPECIAL_BALL);
        bubble.SpecialBallInit(MergeData(kCrystalPillar, GameProto::RANDOM_ACTION_MERGE_SPECIAL, 15));
        Wait(0.5);
        return bubble;
    }
    // Counts contents and not balls, so one ball with two pillars gives 2. The balls are read as
    // the records that describe map objects in messages, and cmp_equal compares the ids correctly
    // even if one is signed and the other is not.
    static std::ptrdiff_t InBallsOf(int chapter, int id) {
        std::ptrdiff_t count = 0;
        for (const auto& ball : TrophyBallMgr::ChapterEmptyBallDic()[chapter]) {
            const GameProto::Map_object_data record = DataConvert::GetMapObjectData(*ball);
            for (const auto& content : record.include_objects()) count += std::cmp_equal(content.id(), id) ? 1 : 0;
        }
        return count;
    }
    /// Returns how far the player has got with each task.
    static std::vector<int> TaskCounts() {
        std::vector<int> counts;
        for (const auto& task : TaskModel::CurrentTaskList()) counts.push_back(task->CurrentCount());
        return counts;
    }
    // Opens the shop once before reading, so that the offer comes from the list of the present
    // chapter and not from an earlier one.
    static auto ButlerInShop() {
        Press("shopButton");
        Press("ShopUI/closeButton");
        return ShopUIModel::CommonShopDic().at(kButlerOffer);
    }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    static std::size_t OnBoard(int id) {
        const auto& groups = MapMgr::entityMapObjectDic();
        // An id that was never on the board has no group, and `at` would throw for it.
        return groups.contains(id) ? groups.at(id).size() : 0;
    }
};

TEST_F(Glory, ScoreRaisesLevelsWhoseRewardsAreClaimedAndTheBoardIsKept) {
    Begin({"give 7 18"});
    Wait(0.5);
    Picture("festival_entrance");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"荷风节", "进入关卡 1<color=#FFDE02FF>/3</color>"}));
    EXPECT_FALSE(IsShown("luckyStreamerImage")) << "there is no ticket for the lottery";
    Press("MajorFestivalsEntranceUI/closeButton");
    EXPECT_EQ(Top(), "MainUI");
    const std::string left = GlobalVariable::GetMajorTimeStr(MonthlyActivityModel::GetAcitivtyOverSec());
    EXPECT_EQ(Text("majorFestival/remainTimeText"), left);
    Press("majorFestival/festivalButton");
    EXPECT_EQ(Text("MajorFestivalsEntranceUI/titleTimeText"), left);
    Order("say Chinese hello");
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    EXPECT_EQ(Text("MajorFestivalsSceneUI/chatUnReadCountText"), "1");
    EXPECT_THAT(MusicTitle(), testing::StartsWith("sfx_bgm_event"));
    EXPECT_EQ(UIMgr::GetUI<MajorFestivalsScenUICtrl>(kScreen)->startInfoText->Text(), "庆典岛：花门");
    Press("MajorFestivalsSceneUI/goldBar");
    Visit("ItemInfoUI", "closeBtn");
    Picture("festival_chapter_1");

    const std::size_t bouquets = OnBoard(kBouquet);
    // The first bouquet already brings 18 + 18 = 36 points, enough for level 1 at 20. With the
    // replies held, the window for the new level cannot cover the board before the second tap.
    HoldReplies(CmdProto::FestivalUpdateScore);
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(Tap(Usable(kBouquet)));
    ReleaseReplies();
    WaitForWindow("MajorFestivalPopUpsUI");
    Wait(1);
    Picture("festival_level_up");
    EXPECT_EQ(Text("MajorFestivalPopUpsUI/levelText"), "2");
    // 54 points in all, less 20 for level 1 and 24 for level 2, leave 10.
    EXPECT_EQ(Festival::Integral(), 18 + 2 * 18 - 20 - 24);
    WaitForWindow(kScreen);

    EXPECT_TRUE(IsShown("gloryRewardRedPoint"));
    Press("passportButton");
    EXPECT_THAT(Texts(Find("MajorFestivalGloryRewardUI/wrapContent")),
                testing::ElementsAre("1", "x1", "x1", "x10", "2", "x2", "x2", "x1", "3", "x5", "x1", "x2"))
        << "three rewards for each level";
    // One free reward for each of the two levels reached. The other cells need the glory pass or a
    // higher level.
    EXPECT_EQ(FindAll("bgLight").size(), 2u) << "those that can be claimed";
    EXPECT_THAT(Texts(Find("milestone")), testing::ElementsAre("大奖预告", "5", "x 1", "x 1", "x 40"));
    EXPECT_FALSE(IsShown("normalReceived"));
    Press("normalRewardButton");
    Visit("MapObjectMsgUI");
    const auto ballsBefore = InBalls().size();
    HoldReplies(CmdProto::FestivalGetReward);
    // The second press comes while the claim is unanswered and must not send another request, as
    // the count of 1 below confirms.
    PressTwice("receiveNormalButton");
    // Together with the next line this stands for the tap on a bouquet: the first call reports it
    // to the server, the second adds the points in the client. The board itself loses no bouquet,
    // so two are missing at the end and not three. The 10 points left become 28, the price of
    // level 3.
    Festival::RequestAddMajorIntegral(*TableDataMgr::GetSingleTapEventData(kBouquet), [](int, const Reply&, bool) {});
    Festival::AddEventScore(18);  // just reaches level 3, before the reply to the claim arrives
    ReleaseReplies();
    WaitForWindow("MajorFestivalGloryRewardUI");
    TakePrizes();
    Picture("festival_pass");
    EXPECT_EQ(CountSent(CmdProto::FestivalGetReward), 1);
    // The reply covers the levels that were reached when the claim was sent. Level 3 came later
    // and keeps a red point of its own.
    EXPECT_EQ(Pass::ReceiveFreeLevel(), 2);
    EXPECT_TRUE(IsShown("receivedIcon"));
    EXPECT_EQ(Pass::GetNormalRedPoint(), 1);
    Row(60, "wrapContent");
    EXPECT_EQ(Text("milestone/day"), "20") << "the great reward after the levels in view";
    // Returns to the top of the list, so that the checks below see the first levels again.
    Row(0, "wrapContent");
    EXPECT_EQ(Text("normalRedPoint"), "1") << "level 3 has come meanwhile";
    EXPECT_EQ(Text("MajorFestivalGloryRewardUI/currentLevel"), "3");
    EXPECT_THAT(Text("expProgressText"), testing::HasSubstr(Format(">{0}<", Festival::Integral())));
    EXPECT_EQ(Find("expProgress").Get<QelSlider>()->GetCurrentValue(), Festival::ShareOfLevel());
    EXPECT_EQ(InBalls().size(), ballsBefore + 2);
    Press("receiveNormalButton");
    TakePrizes();
    EXPECT_FALSE(IsShown("normalRedPoint"));
    Press("MajorFestivalGloryRewardUI/closeButton");
    EXPECT_EQ(Text("passportButton"), "3");
    EXPECT_FLOAT_EQ(Find("goloryLevelSlider").Get<Image>()->FillAmount(), Festival::ShareOfLevel());
    EXPECT_FALSE(IsShown("startInfo")) << "the banner with the chapter's name has gone";
    EXPECT_FALSE(IsShown("gloryRewardRedPoint"));

    // The gate asks for level 5 and the player has level 3, so a notice with the level appears
    // instead of the next chapter.
    ASSERT_TRUE(Tap(Usable(kPortal)));
    Wait(0.5);
    Picture("festival_gate_shut");
    EXPECT_EQ(Text("levelUpInterface/levelText"), "5");
    Press("levelUpInterface/okButton");
    // Gives one task some progress, so that the check after the restart can tell saved tasks from
    // fresh ones.
    TaskModel::CurrentTaskList().at(0)->SetCurrentCount(1);
    Press("backBaseCampButton");
    WaitForHome();
    EXPECT_FALSE(IsShown("expBar/scoreTitleText")) << "the main screen's bar must not show the festival's goal";
    ExpectSameAfterRestart();

    Restart();
    EnterFromHome();
    // Both tapped bouquets must stay away, though the board was left and loaded again in between.
    EXPECT_EQ(OnBoard(kBouquet), bouquets - 2);
    EXPECT_THAT(TaskCounts(), testing::ElementsAre(1, 0, 0));

    // The festival ends while the player is inside a chapter. Closing the notice must lead to the
    // home map and also reset the game's state, which the last check reads.
    Skip(6 * 24h);
    WaitForWindow("MonthActivityOverUI");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({L10NMgr::GetText(31200044), L10NMgr::GetText(31200045)}));
    Press("MonthActivityOverUI/closeButton");
    WaitForHome();
    EXPECT_TRUE(IsIn(GameState::MainSceneMode));
}

TEST_F(Glory, LeadsHomeAfterEndingWithoutAConnection) {
    // The notice can meet the player on the chapter's map or in a window over the main screen, and
    // both ways must end at home.
    const std::pair<const char*, const char*> places[] = {{"levelChangeEnterButton", kScreen},
                                                          {"luckyChallengeEnterButton", "MajorFestivalsLotteryUI"}};
    for (const auto& [door, window] : places) {
        SCOPED_TRACE(window);
        Begin();
        Press(door);
        WaitForWindow(window);
        Wait(3);
        StayCovered();
        // The server ends the festival between StayCovered and the release of the replies, so the
        // client learns of it late.
        Order("festival 2");
        Order("clock 0");
        ReleaseReplies();
        Press("MonthActivityOverUI/closeButton");
        WaitForHome();
        EXPECT_FALSE(CanPress("majorFestival/festivalButton"));
    }
}

TEST_F(Glory, ThePortalLeadsHomeIfTheFestivalEndsBeforeItsReply) {
    // 800 points lift the player well past level 5, which the portal asks for.
    Begin({"give 7 800"});
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    ASSERT_TRUE(Tap(Usable(kPortal)));
    HoldReplies(CmdProto::FestivalEnterLevel);
    Press("nextChapterOKButton");
    // The festival ends on the server while the reply about the next chapter is still held. When
    // that reply arrives, the player must go home and not into a chapter of a finished festival.
    Order("festival 2");
    Order("clock 0");
    ReleaseReplies();
    Press("MonthActivityOverUI/closeButton");
    WaitForHome();
    EXPECT_TRUE(IsIn(GameState::MainSceneMode));
    ExpectSameAfterRestart();
}

TEST_F(Glory, APassDeliveredAfterTheEndSendsItsRewardsByMail) {
    constexpr int kNormalPass = 1, kAdvancedPass = 2;
    for (const int pass : {kNormalPass, kAdvancedPass}) {
        SCOPED_TRACE(pass);
        Order("festival 1");
        Order("give 7 100");  // four levels
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        WaitFor("the festival", Festival::IsActivityOpen);
        // 100 points pay for the levels at 20, 24 and 28, 72 in all, and the remaining 28 do not
        // reach the next one at 32.
        ASSERT_EQ(Festival::FestivalsLevel(), 3);
        Order("festival 2");
        Order("clock 0");
        Press("MonthActivityOverUI/closeButton");
        MailModel::RequestMailList();  // includes the unclaimed free rewards
        Wait(1);
        // Read after the mail with the free rewards has come, so that the one additional mail
        // below can be nothing but the delivery of the pass.
        const int mails = MailModel::MailCount();
        // The payment arrives after the end, so the client has no open festival to which it could
        // add the pass.
        Order(Format("buy {0} {1}", static_cast<int>(RechargeProto::RECHARGE_TYPE_FESTIVAL), pass));
        CatchUp();
        EXPECT_EQ(Top(), "MainUI") << "no level rises in a festival that is over";
        ASSERT_EQ(MailModel::MailCount(), mails + 1);
        int crystals = 0;
        // The newest mail is expected at the front of the list.
        for (const auto& gift : MailModel::MailDataList().front()->rewardList) {
            if (gift.id == kCrystalPillar - 1) crystals = gift.count;
        }
        EXPECT_EQ(crystals, pass == kNormalPass ? 1 : 3) << "including the rewards of the bought levels";
    }
}

TEST_F(Glory, ThePortalLeadsOnEvenIfItsReplyIsLost) {
    Begin({"give 7 800"});
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);

    Press("shopButton");
    WaitForWindow("ShopUI");
    Wait(1);
    Picture("festival_shop");
    Press("ShopUI/closeButton");
    Wait(0.5);
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kButlerOffer));
    Wait(0.5);
    EXPECT_EQ(OnBoard(MapObject::catButlerID), 1u);
    // The first round checks what the client noted down itself at the purchase, the second what
    // the server sends when the data is loaded again.
    for (const bool isLoadedAgain : {false, true}) {  // the next visit to the map reads this record
        if (isLoadedAgain) MonthlyActivityModel::RequestMajorDestivalsBaseData();
        CatchUp();
        EXPECT_EQ(Chapters::ServerRecordShop().at(kButlerOffer).rewardCount, 1);
    }
    EXPECT_EQ(TaskModel::CurrentTaskList().size(), 3u);

    ASSERT_TRUE(Tap(Usable(kPortal)));
    Wait(0.5);
    Picture("festival_gate_open");
    // The server moves the player to the next chapter, but the client does not hear of it.
    HoldReplies(CmdProto::FestivalEnterLevel);
    Press("nextChapterOKButton");
    Wait(1.5);
    Picture("festival_gate_waits");
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the game waits";
    // Cleared first, so that the wait below ends with a new loss of the connection and not with
    // one noted earlier.
    isLineLost = false;
    WaitFor("the end of the connection", [] { return isLineLost; }, 25);
    ReleaseReplies();
    // The reply itself is gone. The new chapter can come only from the data loaded after the
    // connection is back.
    Until("the new connection", [] { return Chapters::CurrentChapterIndex() == kFirstChapter + 1; });
    WaitForMap(kFirstChapter + 1);
    Picture("festival_chapter_2");
    EXPECT_TRUE(Chapters::ServerRecordShop().empty()) << "everything is on sale again";
    EXPECT_GT(OnBoard(20202), 0u) << "only the second map has spruces";
    // Buys the butler in the second chapter as well, so that the check in the third has a purchase
    // that must be forgotten.
    ShopUIModel::BuyGoods(*ButlerInShop());
    Wait(1);

    ASSERT_TRUE(Tap(Usable(kPortal)));
    Press("nextChapterOKButton");
    WaitForMap(kFirstChapter + 2);
    Picture("festival_chapter_3");
    EXPECT_EQ(ButlerInShop()->buyCount, 0) << "everything is on sale again";

    // The cat butler merges groups of five until the player switches it off.
    Festival::CatButlerSwitch = true;
    // Setting the flag alone starts nothing. This call tells the game about the change.
    Festival::CatButlerSwitchChanged();
    const std::size_t bouquets = OnBoard(kBouquet);
    Wait(4);
    EXPECT_EQ(OnBoard(kBouquet), bouquets + 3) << "two from the merge, one from its task";
    const std::size_t stones = OnBoard(kCrystalPillar - 1);
    // Five objects of the kind below the pillar make a group that the butler merges. Their number
    // then returns to what it was before they were added.
    for (int i = 0; i < 5; ++i) PutOnBoard(kCrystalPillar - 1);
    Wait(3);
    EXPECT_EQ(OnBoard(kCrystalPillar - 1), stones) << "the butler goes on";
    // The merging must end here, or it could change the board during the next tap.
    Festival::StopAutoMerge();

    // Let the server refuse the score of the next tap. The player is then sent home, and the saved board stays as it
    // was.
    FailNext(CmdProto::FestivalUpdateScore);
    ASSERT_TRUE(Tap(Usable(kBouquet)));
    Reconnect();
    WaitFor("the festival", Festival::IsActivityOpen);
    // The chapter is still saved although the player was sent out of it, so the festival can be
    // continued later.
    EXPECT_TRUE(Chapters::IsCache());
    EXPECT_FALSE(IsOpen(kScreen));
}

TEST_F(Glory, TheInvitationLeadsToASavedMapThatNextMonthsReplaces) {
    Order("festival 1");
    SignOut();
    MapMgr::isInitialzeLoad = true;  // as if the game had just started: only the first login shows the invitation
    SignInAgain();
    WaitForWindow("InGameMajorFestivalsAccouncementUI");
    Picture("festival_first_invitation");
    Press("gloryConfirmButton");
    WaitForMap(kFirstChapter);

    // The bubble opens only after the server has confirmed the purchase.
    MapObject& bubble = PutBubble();
    const int gems = Gems();
    const std::size_t pillars = OnBoard(kCrystalPillar);
    // The point is worked out while the chat is closed and tapped after it has opened.
    const auto besideChat = Aim(bubble, bubble.Object().Position() + Vec3(-8, 2));
    ASSERT_TRUE(besideChat);
    const SceneObject& bar = bubble.Object().GetBelow<QelSlider>()->Object();
    EXPECT_FALSE(FirstWindowHit(*Simulated::ScreenPointOf(bar)).object) << "objects behind the bar can be touched";
    OpenChat();
    Tap(*besideChat);
    WaitForWindow("BuySpecialUI");
    EXPECT_FALSE(IsOpen("ChatUI")) << "the chat would cover the offer";
    // The reply is held to look between payment and delivery: the gems are already gone, but no
    // pillar may be there yet. After the release the price must not be taken a second time.
    HoldReplies(CmdProto::FestivalBuySpecialOffer);
    Press("buyBtn");
    EXPECT_EQ(Gems(), gems - 15) << "the gems are reserved for this purchase";
    EXPECT_EQ(OnBoard(kCrystalPillar), pillars);
    ReleaseReplies();
    EXPECT_EQ(Gems(), gems - 15);
    Wait(1);
    EXPECT_EQ(Text("MajorFestivalsSceneUI/gemBar/text"), TextOf(gems - 15));
    Picture("festival_bubble");
    // The first tap offered the purchase. Now that the bubble is paid for, a tap opens it and the
    // pillar appears.
    ASSERT_TRUE(Tap(bubble));
    Wait(0.5);
    EXPECT_EQ(OnBoard(kCrystalPillar), pillars + 1);

    ShopUIModel::BuyGoods(*ButlerInShop());
    Wait(1);
    ASSERT_TRUE(Tap(Usable(MapObject::catButlerID)));
    Press("CatButlerTriggerUI/activationButton");
    EXPECT_TRUE(Festival::CatButlerSwitch);
    EXPECT_EQ(Usable(MapObject::catButlerID).objectSkeletonAnimation->PlayingOn(0), "idle2") << "the butler looks busy";
    Wait(0.3);
    Picture("festival_busy_butler");
    const int gemsLeft = Gems();

    // Removes the saved board, so that what is found below must have been written during the next
    // minute.
    Preferences::Delete(Chapters::StorageKey());
    TrophyBallMgr::AddTrophyBall(Point{8, 4}, kLoot);
    // Nobody leaves the map or signs out here. The board has to be saved by the passing of time
    // alone.
    Wait(60, 2);
    EXPECT_THAT(Preferences::GetText(Chapters::StorageKey()), testing::HasSubstr(TextOf(kCrystalPillar)));
    const ResultTable balls = LocalCache::LoadTable("trophyball_data");
    std::string kept;
    // A ball may stand in any row, so the texts of all rows are joined before the search.
    for (std::size_t row = 0; row < balls.RowCount(); ++row) kept += balls.Text(row, "value");
    EXPECT_THAT(kept, testing::HasSubstr(TextOf(kLoot))) << "the balls are saved together with the board";

    SignOut();
    // These values are static and would otherwise carry over to the next player who signs in on
    // this device.
    EXPECT_FALSE(Festival::CatButlerSwitch);
    EXPECT_FALSE(Festival::IsActivityOpen());
    SignInAgain();
    EXPECT_EQ(Gems(), gemsLeft);
    EnterFromHome();
    EXPECT_EQ(OnBoard(kCrystalPillar), pillars + 1);
    EXPECT_EQ(OnBoard(MapObject::catButlerID), 1u);
    EXPECT_EQ(ButlerInShop()->buyCount, 1);

    // Leave the game running into July.
    Skip(31 * 24h);
    Press("MonthActivityOverUI/closeButton");
    WaitForHome();
    Begin();
    Wait(0.5);
    Picture("festival_july_entrance");
    Press("luckyChallengeEnterButton");
    Wait(0.5);
    Picture("festival_july_lottery");
    Press("MajorFestivalsLotteryUI/closeButton");
    Press("levelChangeEnterButton");
    // July's first chapter, 10701. Its fresh board has as many pillars as June's had at the start,
    // without the bought one.
    WaitForMap(kFirstChapter + 100);
    EXPECT_EQ(OnBoard(kCrystalPillar), pillars) << "June's board is gone";
    EXPECT_EQ(ButlerInShop()->buyCount, 0);
}

TEST_F(Glory, PurchasesAreKeptWhenTheNextOneIsLost) {
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    const std::size_t pillars = OnBoard(kCrystalPillar);
    MapObject& bubble = PutBubble();
    ASSERT_TRUE(Tap(bubble));
    Press("buyBtn");
    Wait(1);
    // Opens the paid bubble, so that this pillar already stands on the board when the next
    // purchase fails.
    ASSERT_TRUE(Tap(bubble));
    Wait(0.5);

    // The request does not reach the server, so the earlier pillar must remain and no second one
    // may turn up in a ball.
    CutAtNext(CmdProto::FestivalBuySpecialOffer);
    ASSERT_TRUE(Tap(PutBubble()));
    Press("buyBtn");
    EXPECT_TRUE(Reconnect());
    WaitFor("the festival", Festival::IsActivityOpen);
    EnterFromHome();
    EXPECT_EQ(OnBoard(kCrystalPillar), pillars + 1);
    EXPECT_EQ(InBallsOf(kFirstChapter, kCrystalPillar), 0) << "the server has not received the purchase";

    // The starting value for both purchases that follow, which is why the later check subtracts 2
    // * 15.
    const int gems = Gems();
    // This time the server books the purchase and only its reply is missing. The pillar then comes
    // in a ball of this chapter, and the price is charged once.
    HoldReplies(CmdProto::FestivalBuySpecialOffer);
    ASSERT_TRUE(Tap(PutBubble()));
    Press("buyBtn");
    Wait(1.5);
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the game waits";
    Wait(20, 0.25);  // then the game stops waiting, and closes the connection
    ReleaseReplies();
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gems - 15);
    EXPECT_EQ(InBallsOf(kFirstChapter, kCrystalPillar), 1) << "the pillar is paid for";

    WaitFor("the festival", Festival::IsActivityOpen);
    EnterFromHome();
    HoldReplies(CmdProto::FestivalBuySpecialOffer);
    ASSERT_TRUE(Tap(PutBubble()));
    Press("buyBtn");
    // Lets the server finish the booking before the game is closed, as otherwise the result would
    // depend on timing.
    CatchUp();
    Restart();
    EXPECT_EQ(Gems(), gems - 2 * 15);
    EXPECT_EQ(InBallsOf(kFirstChapter, kCrystalPillar), 2) << "the purchase was booked before the game was closed";

    EnterFromHome();
    Press("shopButton");
    Press("ShopUI/closeButton");
    HoldReplies(CmdProto::FestivalBuyShopItem);
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kButlerOffer));
    CatchUp();
    // The server has sold the butler, but without the reply the client must not place him yet.
    EXPECT_EQ(OnBoard(MapObject::catButlerID), 0u);
    LoseReplies();
    EXPECT_TRUE(Reconnect());
    WaitFor("the festival", Festival::IsActivityOpen);
    EnterFromHome();
    EXPECT_EQ(OnBoard(MapObject::catButlerID), 1u) << "the butler needs no ball and appears by himself";
}

TEST_F(Glory, RepliesThatArriveJustBeforeASignOutStillBelongToThePlayer) {
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    ASSERT_TRUE(Tap(PutBubble()));

    // One frame handles one reply. So the first of these is handled in the frame that closes the game, and the others
    // are still waiting.
    constexpr int kAsked[] = {CmdProto::GetExtendData, CmdProto::FestivalBuySpecialOffer,
                              CmdProto::FestivalGetEventData};
    for (const int cmd : kAsked) HoldReplies(cmd);
    // An ordinary request whose reply comes first, so that the purchase and the festival's data
    // are the ones still waiting at the sign-out.
    Ask(CmdProto::GetExtendData, [](const auto&) {});
    Press("buyBtn");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    // All three requests are answered on the server before the release, so the replies can arrive
    // together.
    CatchUp();
    // Atomic, because the network's thread raises it while the test's thread reads it.
    std::atomic<std::size_t> arrived = 0;
    // Counts each message and passes it on as usual. It refers to a local variable, so it has to
    // be replaced before the test ends, which happens right after the loop below.
    NetMgr::OnReceiveData.Set([&](MsgData& frame) {
        ++arrived;
        return NetAPI::OnReceiveData(frame);
    });
    TheRelay().Release();
    // The loop below waits without running a frame, so the replies have arrived but none has been
    // handled when the player signs out.
    ResumeNetwork();
    while (arrived < std::size(kAsked)) std::this_thread::yield();
    NetMgr::OnReceiveData.Set(&NetAPI::OnReceiveData);

    Interruptions::SignOut();
    Until("the login screen", [] { return Top() == "LoginUI"; });
    // Gives the waiting replies time to be handled on the login screen, where they must not open
    // the festival again.
    WaitUnheard(0.5);
    EXPECT_FALSE(MonthlyActivityModel::HaveActivityIsOpen()) << "the next player would see it";
    Press("guestButton");
    UntilPlaying();
    Wait(3);
    EnterFromHome();
    // The bubble is still on the board and counts as bought, so a tap opens it without a new
    // offer.
    ASSERT_TRUE(Tap(Usable(MapObject::OBJECT_ID_SPECIAL_BALL)));
    Wait(1);
    EXPECT_EQ(OnBoard(kCrystalPillar), 1u) << "the bubble is paid for";
}

TEST_F(Glory, OrdersArriveOnlyIfBookedEvenIfAnotherDeviceContinued) {
    constexpr int kSprout = 20102;
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    const auto buySprout = [] {
        Press("shopButton");
        Press(Row(3, "commonTagComponent/scrollComponent"), "buyButton");
        Press("MapObjectMsgUI/buyButton");
    };
    const auto buyPillar = [] {
        // In a lambda, a failed ASSERT leaves just the lambda. The test itself goes on with the
        // next line.
        ASSERT_TRUE(Tap(PutBubble()));
        Press("buyBtn");
    };
    const struct {
        int cmd, object, price;
        std::function<void()> buy;
    } purchases[] = {{CmdProto::FestivalBuyShopItem, kSprout, 10, buySprout},
                     {CmdProto::FestivalBuySpecialOffer, kCrystalPillar, 15, buyPillar}};
    // Runs four rounds, each object once without a booking and once with it. Both must hold: no
    // ball without payment, and no payment without a ball.
    for (const auto& [cmd, object, price, buy] : purchases) {
        for (const bool isSold : {false, true}) {
            SCOPED_TRACE(Format("object {0}, sold: {1}", object, isSold));
            const int gems = Gems();
            const auto before = InBallsOf(kFirstChapter, object);
            // The server keeps a mark of the last device that changed the garden. Send this device's mark now, or it
            // would later overwrite the mark of the other device.
            OtherDevice::LeaveMark();
            // Either the server receives the request and its reply is kept back, or the connection
            // breaks before the request arrives.
            isSold ? HoldReplies(cmd) : CutAtNext(cmd);
            buy();
            if (isSold) CatchUp();
            Server().Control("other-device");
            Server().Control("give 3 100");  // gems that were earned on the other device
            if (isSold) LoseReplies();
            EXPECT_TRUE(Reconnect());
            WaitFor("the festival", Festival::IsActivityOpen);
            EXPECT_EQ(InBallsOf(kFirstChapter, object), before + (isSold ? 1 : 0));
            // Starting with 500 gems, a sprout that was sold leaves 590 and one that was not
            // leaves 600. The 100 gems from the other device must survive both ways.
            EXPECT_EQ(Gems(), gems + 100 - (isSold ? price : 0));
            // The next round buys on the map, so the player has to be back there.
            EnterFromHome();
        }
    }
}

TEST_F(Glory, APriceIsChargedEvenIfTheSameOutageBringsGems) {
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    const auto claim = [] { MailModel::RequestServerRecieveAllMail(); };
    const auto buy = [] {
        ASSERT_TRUE(Tap(PutBubble()));
        Press("buyBtn");
    };
    for (const bool buysFirst : {true, false}) {
        Order("mail 3 100");
        MailModel::RequestMailList();
        CatchUp();
        const int gems = Gems();
        // Holds the replies to all commands, so that the second request is made while the first is
        // still unanswered.
        TheRelay().Hold(Relay::kEveryCommand);
        buysFirst ? buy() : claim();
        buysFirst ? claim() : buy();
        CatchUp();
        LoseReplies();
        EXPECT_TRUE(Reconnect());
        // In the first round the claim is lost, so its mail is still unclaimed when the second
        // round adds another. That is where the two times 100 come from.
        EXPECT_EQ(Gems(), buysFirst ? gems - 15 : gems + 50 + 2 * 100)
            << "the server has received only the first request";
        // The first round brings the pillar. In the second the purchase is lost, so the number
        // must stay at 1.
        EXPECT_EQ(InBallsOf(kFirstChapter, kCrystalPillar), 1);
        WaitFor("the festival", Festival::IsActivityOpen);
        EnterFromHome();
    }
    for (const bool isSold : {true, false}) {
        const int gems = Gems();
        const auto pillars = InBallsOf(kFirstChapter, kCrystalPillar);
        TheRelay().Hold(Relay::kEveryCommand);
        // Added to the general hold, so that the purchase of the bubble never reaches the server
        // in this round.
        if (!isSold) CutAtNext(CmdProto::FestivalBuySpecialOffer);
        EXPECT_EQ(Server().Control("buy 1 1"), "") << "a purchase of gems that the game is not told about";
        buy();
        if (isSold) {
            CatchUp();
            LoseReplies();
        } else {
            ReleaseReplies();
        }
        EXPECT_TRUE(Reconnect());
        // The 60 gems arrive in both rounds. With the bubble sold the balance rises by 60 - 15 =
        // 45, otherwise by the full 60. A client that compared balances alone could take the rise
        // as a sign that nothing was charged.
        EXPECT_EQ(Gems(), gems + 60 - (isSold ? 15 : 0));
        EXPECT_EQ(InBallsOf(kFirstChapter, kCrystalPillar), pillars + (isSold ? 1 : 0));
        WaitFor("the festival", Festival::IsActivityOpen);
        EnterFromHome();
    }
}

TEST_F(Glory, TicketsCanBeBoughtAndUsed) {
    Begin({"give 8 8"});
    EXPECT_TRUE(IsShown("luckyStreamerImage")) << "the door to the lottery shines";
    Press("luckyChallengeEnterButton");
    EXPECT_THAT(Texts(Find("leftSlot")), testing::ElementsAre("桃花苔团", "皮肤"));
    EXPECT_THAT(Texts(Find("mindSlot")), testing::ElementsAre("矿工石墩", "皮肤"));
    EXPECT_THAT(Texts(Find("rightSlot")), testing::ElementsAre("金宝箱", "LV.1"));
    Press("rightSlot/mapObjectIconButton");
    Visit("MapObjectMsgUI");
    // The three texts are joined: 8 tickets in hand, 1 for a single draw and 9 for ten draws.
    EXPECT_EQ(Text("LotteryTicketMountText") + Text("lotteryOneText") + Text("lotteryTenText"), "8x1x9");
    Press("showAllRewardButton");
    Wait(1);
    Picture("festival_all_prizes");
    Press("rewardItemPredf");
    WaitForWindow("MapObjectMsgUI");
    EXPECT_EQ(Text("MapObjectMsgUI/titleText"), "矿工石墩") << "the festival's best skin heads the list";
    Press("MapObjectMsgUI/closeButton");
    Press("rewardOKButton");
    // Ten draws need 9 tickets and the player has 8, so the window that sells tickets opens
    // instead.
    Press("lotteryTenButton");
    Wait(1);
    Picture("festival_tickets");
    EXPECT_THAT(Texts(Find("majorFestivalsBuyTicket")), testing::Contains("8"));
    EXPECT_THAT(Texts(Find("bundle2")), testing::ElementsAre("x10", "300", "", "270"));
    Press("bundle1/ticketButton");
    Visit("MapObjectMsgUI");
    const int gems = Gems();
    // Brings the gems to exactly 100, too few for the second bundle at 270. The opposite change
    // below restores the old amount, so the later sums hold.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, 100 - gems);
    EXPECT_NE(ColourOf(Find("bundle2/DiamondText")), ColourOf(Find("bundle1/DiamondText"))) << "too expensive";
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, gems - 100);
    HoldReplies(CmdProto::FestivalBuyTicket);
    // The second press falls into the wait for the reply and must not buy again: 8 + 10 = 18
    // tickets for 270 gems once.
    PressTwice("bundle2/BuyButton");
    ReleaseReplies();
    TakePrizes();
    EXPECT_EQ(Lottery::TicketMount(), 18);
    EXPECT_EQ(Gems(), gems - 270);
    EXPECT_THAT(Texts(Find("majorFestivalsBuyTicket")), testing::Contains("18"));
    Press("majorFestivalsBuyTicket/closeButton");
    EXPECT_EQ(Text("LotteryTicketMountText"), "18");

    // The draw does not reach the server, so no ticket may be used up.
    CutAtNext(CmdProto::FestivalPlayLottery);
    Press("lotteryTenButton");
    Reconnect();
    WaitFor("the festival", Festival::IsActivityOpen);
    EXPECT_EQ(Lottery::TicketMount(), 18);
    UIMgr::BackwardToUI("MainUI");
    Press("majorFestival/festivalButton");
    Press("luckyChallengeEnterButton");

    Press("lotteryTenButton");
    // Takes small steps, so that the picture catches the machine in motion.
    Wait(2.5, 0.02);
    Picture("festival_machine");
    WaitFor("the prizes", [] { return IsShown("GetObjectUI"); });
    Wait(2);
    Picture("festival_prizes");
    TakePrizes();
    EXPECT_TRUE(IsShown("GetObjectUI")) << "the first stage of luck";
    TakePrizes();
    Wait(2);
    Picture("festival_lottery");
    // 18 - 9 = 9 tickets remain. Ten draws bring 10 points of luck, which is just the first stage
    // and explains the second window of prizes.
    EXPECT_EQ(Lottery::TicketMount(), 9);
    EXPECT_EQ(Text("LotteryTicketMountText"), "9");
    EXPECT_EQ(Lottery::LotteryCount(), 10);
    EXPECT_EQ(Text("stageGiftRewardItem/currentProgressText"), "10");

    Lottery::SetRemainMount(1);
    // Both calls come before a reply to the first. With one free ticket left for the day, the
    // second must ask for nothing: 9 + 1 = 10 tickets.
    for (int i = 0; i < 2; ++i) Lottery::RequestGetTicket(*MapMgr::entityMapObjectDic().at(20101).front(), 1);
    EXPECT_EQ(MapMgr::throwItemAnimationPrefab().GetOutPoolList().size(), 1u) << "a ticket flies out of the object";
    Wait(0.5);
    EXPECT_EQ(Lottery::TicketMount(), 10) << "the day's last free ticket is asked for once";
    EXPECT_EQ(Text("LotteryTicketMountText"), "10");
    Lottery::SetRemainMount(9);
    // Nine late tickets use up the day and make 19. After the change of day ten are free again,
    // and one more makes 20.
    Lottery::TakeLateTickets(9);
    Wait(0.5);
    EXPECT_EQ(Lottery::RemainMount(), 0);
    Skip(24h);
    EXPECT_EQ(Lottery::RemainMount(), 10) << "on the next day";
    Lottery::TakeLateTickets(1);
    Wait(0.5);
    EXPECT_EQ(Lottery::TicketMount(), 20);
    ExpectSameAfterRestart();

    GameProto::Event_use_ticket_play_lottery_response skin;
    skin.set_status(GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS);
    skin.add_list()->set_id(Lottery::SsSkinId);
    const auto balls = InBalls();
    // Answers the next draw with a made-up reply, so that the rare skin is won without luck. The
    // server knows nothing of it, which is why the comparison after a restart comes before this
    // part.
    AnswerNext(CmdProto::FestivalPlayLottery, skin);
    Press("lotteryOneButton");
    EXPECT_TRUE(MonsterSkinModel::GetSkinState(Lottery::SsSkinId));
    // A skin is unlocked for the account and is not an object, so no ball may appear for it.
    EXPECT_EQ(InBalls(), balls);
    TakePrizes();
    EXPECT_THAT(Texts(Find("leftSlot")), testing::Not(testing::Contains("皮肤"))) << "only one skin is left to win";
}

TEST_F(Glory, LevelsStopAtTheHighest) {
    constexpr int kHighestLevel = 31200055;
    // Each level costs 4 points more than the one before, beginning with 20. 73 levels cost 73 *
    // 20 + 4 * (72 * 73 / 2) = 1460 + 10512 = 11972, so nothing is left over.
    Begin({"give 7 11972"});  // gives exactly the points for level 73
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    Press("buyLevelUpButton");
    EXPECT_THAT(Text("offer1/DesText"), testing::HasSubstr("74"));
    EXPECT_FALSE(IsShown("offer2")) << "there are only two more levels";
    Picture("festival_last_levels");
    Press("offer1/BuyButton");
    WaitForWindow("MajorFestivalsLevelUpUI");
    // The second purchase, from 74 to 75. After it the map's screen comes back instead of the
    // offers, since there is no further level to sell.
    Press("offer1/BuyButton");
    WaitForWindow(kScreen);
    EXPECT_EQ(Festival::FestivalsLevel(), 75);
    Press("buyLevelUpButton");
    EXPECT_FALSE(IsOpen("MajorFestivalsLevelUpUI"));
    EXPECT_EQ(Tip(), L10NMgr::GetText(kHighestLevel));
    // Level 74 lets the task window show its skip button. The level then rises to the highest
    // while the window is open, so the button is pressed when it no longer makes sense.
    Festival::SetFestivalsLevel(74);
    Press("taskButton");
    Festival::SetFestivalsLevel(75);
    const int gems = Gems();
    Press("card1/skipButton");
    EXPECT_EQ(Gems(), gems) << "its reward would be worth nothing any more";
    EXPECT_FALSE(IsShown("card1/skipButton"));
    Press("TaskUI/closeButton");

    ASSERT_TRUE(Tap(Usable(kBouquet)));
    Wait(0.5);
    // At the highest level the client still adds the points to its own score, 18 here, but does
    // not report them to the server.
    EXPECT_EQ(CountSent(CmdProto::FestivalUpdateScore), 0);
    EXPECT_EQ(Festival::Integral(), 18);

    Press("passportButton");
    EXPECT_EQ(Text("expProgressText"), "Max");
    EXPECT_THAT(Texts(Find("MajorFestivalGloryRewardUI/wrapContent")), testing::Contains("75"));
    Press("receiveNormalButton");
    WaitFor("the prizes", [] { return IsShown("GetObjectUI"); });
    Wait(2);
    Picture("festival_all_rewards");
    TakePrizes();
    EXPECT_EQ(Pass::ReceiveFreeLevel(), 75);
    Picture("festival_pass_end");
    EXPECT_TRUE(IsShown("milestone/normalReceived"));
    Press("MajorFestivalGloryRewardUI/activateButton");
    Wait(1);
    Picture("festival_offer_at_the_end");
    EXPECT_FALSE(IsShown("advanced")) << "its additional levels would be lost";
    // Stands for a payment made before the offer was hidden. Such a pass must still be delivered
    // and shown.
    Order(Format("buy {0} {1}", int{RechargeProto::RECHARGE_TYPE_FESTIVAL}, Pass::Advanced_Activate_ID));
    Wait(3.4);
    EXPECT_TRUE(IsShown("advanced")) << "it was paid before";
    WaitForWindow("MajorFestivalGloryRewardUI");
    Press("MajorFestivalGloryRewardUI/closeButton");
    Press("backBaseCampButton");
    WaitForHome();
    ExpectSameAfterRestart();
}

TEST_F(Glory, AWrongDateAndAnotherDeviceLoseNoPurchases) {
    constexpr int kSprout = 20102, kSproutOffer = 1005, kAdvancedPass = 2, kMonth = 28 * 24 * 3600;
    Begin();
    // The advanced pass brings ten levels at once, from 0 to 10, which the check after the return
    // relies on.
    Order(Format("buy {0} {1}", static_cast<int>(RechargeProto::RECHARGE_TYPE_FESTIVAL), kAdvancedPass));
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    Press("shopButton");
    Press("ShopUI/closeButton");
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kSproutOffer));
    Wait(1);
    const std::size_t sprouts = OnBoard(kSprout);
    ASSERT_GT(sprouts, 0u);

    // The clock is changed while nobody is signed in, so the client meets the other date at its
    // next login.
    const auto signInAfter = [](int seconds) {
        SignOut();
        Order(Format("clock {0}", seconds));
        SignInAgain();
        WaitFor("the festival", Festival::IsActivityOpen);
    };
    signInAfter(kMonth);
    EXPECT_FALSE(Pass::GloryPlayer()) << "the next festival of the same month";
    EXPECT_FALSE(Chapters::IsCache());
    // Moves the clock back by the same 28 days. The first festival must return with its pass, its
    // levels and its board, although another one was open in between.
    signInAfter(-kMonth);
    EXPECT_TRUE(Pass::GloryPlayer());
    EXPECT_EQ(Festival::FestivalsLevel(), 10);
    EnterFromHome();
    EXPECT_EQ(OnBoard(kSprout), sprouts);
    // The sprouts are on the saved board already. A ball with another one would mean that the
    // purchase was delivered twice.
    EXPECT_EQ(InBallsOf(kFirstChapter, kSprout), 0);
    EXPECT_EQ(TaskModel::CurrentTaskList().size(), 3u);

    const std::string board = Chapters::StorageKey();
    SignOut();
    Preferences::Delete(board);  // as on a new device
    for (const char* visit : {"first", "second"}) {
        SignInAgain();
        EnterFromHome();
        // Without the saved board the server's record of the purchase has to supply the sprout.
        // The second visit must find the same single ball and not a further one.
        EXPECT_EQ(InBallsOf(kFirstChapter, kSprout), 1) << visit;
        SignOut();
    }
}

TEST_F(Glory, ThePassAndLevelsCanBeBought) {
    Begin();
    Press("easterEnterButton");
    Press("MajorFestivalGloryRewardUI/activateButton");
    Wait(1);
    Picture("festival_offers");
    EXPECT_THAT(Texts(), testing::IsSupersetOf(
                             {"解锁荷风节的全部荣耀奖励", "¥68", "荷风节的全部荣耀奖励，并立即提升10级", "¥98"}));
    // Every web request now gets an empty answer, so the payment goes through but its receipt is
    // not confirmed.
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer(); });
    Press("advanced/activateButton");
    Press("ChoicePaymentUI/confirmButton");
    Press("ConfirmUI/yesButton");
    Until("the receipt to be lost", &PurchaseMgr::CanStartPurchase);
    WebRequest::AnswerWith(nullptr);
    // The button for the normal pass is pressed, but the advanced one that was paid for arrives:
    // the level is 10, and just one ticket for a payment was ever requested.
    Press("normal/activateButton");  // brings what has been paid for
    Until("the delivery", Pass::GloryPlayer);
    EXPECT_EQ(CountSent(CmdProto::LoginCmdCreateTicket), 1);
    EXPECT_EQ(Festival::FestivalsLevel(), 10);
    Wait(3.4);
    Picture("festival_celebration");
    WaitForWindow("MajorFestivalGloryRewardUI");

    Press("increaseButton");
    // The reply is held to show that no second offer can be taken while the first is still open.
    HoldReplies(CmdProto::FestivalIncreaseLevel);
    Press("offer1/BuyButton");
    EXPECT_FALSE(CanPress("offer2/BuyButton")) << "the player waits for the first level";
    ReleaseReplies();
    EXPECT_EQ(Festival::FestivalsLevel(), 11);
    WaitForWindow("MajorFestivalsLevelUpUI");
    EXPECT_TRUE(CanPress("offer2/BuyButton"));
    // Level 11 has been reached, so the window that opened again must offer 12 and not repeat the
    // old text.
    EXPECT_THAT(Text("offer1/DesText"), testing::HasSubstr("12")) << "the next level";
    Press("MajorFestivalsLevelUpUI/closeButton");
    EXPECT_EQ(Text("currentLevel"), "11");

    EXPECT_TRUE(IsShown("gloryRedPoint"));
    Press("receiveGloryButton");
    TakePrizes();
    Picture("festival_pass_glory");
    EXPECT_EQ(Pass::GetGloryRedPoint(), 0);
    EXPECT_FALSE(IsShown("gloryRedPoint"));
    EXPECT_TRUE(IsShown("wrapContent/receivedIcon"));
    // The claim above was for the glory rewards alone. The free ones stay open and keep their red
    // point.
    EXPECT_GT(Pass::GetNormalRedPoint(), 0);
    EXPECT_TRUE(IsShown("normalRedPoint"));
    ExpectSameAfterRestart();

    // Data saved by earlier versions can be read, and damaged data is discarded.
    Preferences::SetText(Chapters::StorageKey(),
                         R"({"chapter_index":{"VarName":"","fakeValue":10203,"fakeValueActive":true}})");
    Chapters::LoadGameDataFromLocaCache();
    EXPECT_EQ(Chapters::CurrentChapterIndex(), 10203);
    // The text breaks off in the middle, so reading it fails. The player gets a notice, and the
    // chapter falls back to 10001 instead of keeping the 10203 read before.
    Preferences::SetText(Chapters::StorageKey(), R"({"chapter_index":102)");
    Chapters::LoadGameDataFromLocaCache();
    EXPECT_EQ(Top(), "ConfirmUI");
    EXPECT_EQ(Chapters::CurrentChapterIndex(), 10001);
}

TEST_F(Glory, AnItemDisappearsEvenIfItsScoreIsCountedAfterLeaving) {
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    const std::size_t bouquets = OnBoard(kBouquet);
    HoldReplies(CmdProto::FestivalUpdateScore);
    MapObject& bouquet = Usable(kBouquet);
    ASSERT_TRUE(Tap(bouquet));
    EXPECT_FALSE(bouquet.GivesWay()) << "an item that is being counted cannot be merged";
    Press("backBaseCampButton");
    WaitForHome();
    ReleaseReplies();
    // The first 18 points do not reach level 1 at 20. The second bouquet makes 36, which leaves 16
    // after the level.
    EXPECT_EQ(Festival::Integral(), 18);
    EnterFromHome();
    EXPECT_EQ(OnBoard(kBouquet), bouquets - 1);

    // Leave the map and come back before the server has counted the score.
    HoldReplies(CmdProto::FestivalUpdateScore);
    // Notes the cell and not the object, because the board is loaded again and the old reference
    // must not be used after that.
    const Point cell = Usable(kBouquet).StaticPos();
    ASSERT_TRUE(Tap(Usable(kBouquet)));
    Press("backBaseCampButton");
    WaitForHome();
    EnterFromHome();
    MapObject& tapped = *MapMgr::GetMapGridData(cell)->entity;
    // The bouquet is on the board again but hidden, and nothing may be merged into its place until
    // the server has answered.
    EXPECT_FALSE(tapped.Object().IsActive());
    EXPECT_FALSE(tapped.GivesWay());
    ReleaseReplies();
    EXPECT_EQ(Festival::Integral(), 2 * 18 - 20) << "once";
    // One bouquet is gone from each half of the test. The second must disappear although its reply
    // belongs to an earlier visit to the map.
    EXPECT_EQ(OnBoard(kBouquet), bouquets - 2);
    Press("backBaseCampButton");
    WaitForHome();
    ExpectSameAfterRestart();
}

TEST_F(Glory, SavingTheBoardLosesNoCreature) {
    constexpr int kCreature = 55002;
    Begin();
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    const std::size_t others = MonsterMgr::AllMapMonsterList().size();
    std::vector<MapObject*> creatures;
    for (const Point cell : {Point{3, 3}, Point{4, 3}, Point{5, 3}}) {
        creatures.push_back(MapMgr::AddMapObjectOnGrid(cell, kCreature));
    }
    OwnBoard::Save();
    // After saving, each creature must still be found under its own id, and as the same object.
    for (MapObject* creature : creatures) EXPECT_EQ(MonsterMgr::GetMonster(creature->MonsterOnlyId()), creature);
    for (MapObject* creature : creatures) MapMgr::RemoveMapObjectEntity(*creature);
    // If saving had listed a creature twice, an entry would be left over after the removal.
    EXPECT_EQ(MonsterMgr::AllMapMonsterList().size(), others) << "a removed creature is still listed";
}

TEST_F(Glory, AKillLosesNothingThatTheServerHasBooked) {
    // Runs again after each of the three kills below. Each kill hands over the text that its own
    // run must find: score, bouquets, pillars and butlers.
    if (IsAfterKill()) {
        Press("gloryConfirmButton");  // accepts the festival's invitation
        WaitForMap(kFirstChapter);
        EXPECT_EQ(Format("{0} {1} {2} {3}", Festival::Integral(), OnBoard(kBouquet), OnBoard(kCrystalPillar),
                         OnBoard(MapObject::catButlerID)),
                  NoteBeforeKill());
        return;
    }
    // 800 points pay for exactly 16 levels, since 16 * 20 + 4 * 120 = 800, and leave a score of 0.
    // The 18 points of a bouquet then raise no level, so the score after the kill is simply 18
    // higher.
    Begin({"give 7 800"});
    Press("levelChangeEnterButton");
    WaitForMap(kFirstChapter);
    MapObject& bubble = PutBubble();
    const std::size_t bouquets = OnBoard(kBouquet), pillars = OnBoard(kCrystalPillar);
    // Gives the game time to save the board with the bubble, which the run after a kill starts
    // from.
    Wait(60, 2);
    const int score = Festival::Integral();

    HoldReplies(CmdProto::FestivalUpdateScore);
    ASSERT_TRUE(Tap(Usable(kBouquet)));
    CatchUp();
    const std::string counted = Format("{0} {1} {2} 0", score + 18, bouquets - 1, pillars);
    // Kills once before the reply reaches the client and once after it. Both must lead to the same
    // result, because the server has counted the tap in both cases.
    Kill(counted);
    ReleaseReplies();
    Kill(counted);

    ASSERT_TRUE(Tap(bubble));
    Press("buyBtn");
    CatchUp();
    // Opens the paid bubble, so the pillar is expected on the board and not in a ball.
    ASSERT_TRUE(Tap(bubble));
    Press("shopButton");
    Press("ShopUI/closeButton");
    ShopUIModel::BuyGoods(*ShopUIModel::CommonShopDic().at(kButlerOffer));
    CatchUp();
    // The butler and the pillar came after the last long wait, so the run after this kill cannot
    // count on a board that was saved with them.
    Kill(Format("{0} {1} {2} 1", score + 18, bouquets - 1, pillars + 1));
}

TEST_F(Glory, AFailedScheduleRequestEndsNoFestival) {
    Begin();
    // Tries several failing answers, since none of them says that the festival is over.
    for (const int status : {0, 11, 50}) {
        FailNext(CmdProto::FestivalGetOpenData, status);
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        CatchUp();
        Wait(1);
        EXPECT_FALSE(IsOpen("MonthActivityOverUI")) << status;
        EXPECT_TRUE(IsOpen("MajorFestivalsEntranceUI")) << status;
        // A later request that succeeds must find the festival still open, which also prepares the
        // next round.
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        WaitFor("the festival", Festival::IsActivityOpen);
    }
}

}  // namespace

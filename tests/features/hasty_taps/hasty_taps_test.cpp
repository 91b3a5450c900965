// Players tap twice because a phone is slow or a hand trembles. The second tap must not buy, use up or decide anything
// that has appeared under the finger since the first one.

#include "config/dm_data_id.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_game.h"
#include "features/chapters/solution.h"
#include "features/island/island_game.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/league/league_model.h"
#include "features/league/league_shop_model.h"
#include "features/player/backpack_model.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"
#include "game/hasty_tap.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "ui/dialogs/question.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

namespace {

int Gems() {
    return PlayerModel::Data().CurrentGem();
}
int Gold() {
    return PlayerModel::Data().CurrentGold();
}

// The result is a plain screen point, so a test that stores it goes on tapping the same spot after
// the button has moved or gone. Call it while the object can still be found.
Vec2 PlaceOf(const std::string& name) {
    return Simulated::ScreenPointOf(Game::Find(name)).value();
}

/// Taps a button that has only just appeared, up to three times within a third of a second, as a trembling finger does.
/// Throws if the button is not shown at the first tap.
void Tremble(const std::string& onto) {
    for (int taps = 0; taps < 3; ++taps) {
        // The first tap skips the visibility check, so a missing button fails the test inside
        // PlaceOf instead of passing unnoticed. Later taps look the place up again and are left
        // out once the button is gone, so nothing behind it is hit. PressTrembling differs: it
        // taps a remembered place whatever is there.
        if (taps == 0 || Game::IsShown(onto)) HastyTap(PlaceOf(onto));
    }
}

/// Presses the button, then taps twice more at the same place.
void PressTrembling(const SceneObject& within, const std::string& name) {
    // Gives a window that has just opened time to start accepting taps; the tests that use Tremble
    // expect taps before that to be ignored.
    Game::Wait(0.5);
    // The place is read before the press, because the press may close the window or move the
    // button. The two extra taps are meant for whatever is at that spot afterwards.
    const Vec2 place = Simulated::ScreenPointOf(Game::Find(within, name)).value();
    Game::Press(within, name);
    for (int taps = 0; taps < 2; ++taps) HastyTap(place);
    Game::Wait(0.5);
}
// Searches in the topmost window, so a button of the same name in a window behind it is not
// picked.
void PressTrembling(const std::string& name) {
    PressTrembling(Game::Find(Game::Top()), name);
}

/// Keeps tapping the button while the reply to `cmd` is held back, and again just after the reply has arrived.
void PressImpatiently(const std::string& name, int cmd) {
    constexpr double kSeconds = 3;
    Game::Wait(0.5);
    const Vec2 place = PlaceOf(name);
    // Replies must be held before the press, or the answer could arrive before the impatient taps.
    // In all the button's place gets seven taps: the press and two more from PressTrembling, one
    // after three seconds of waiting, and three once the reply is let through.
    Game::HoldReplies(cmd);
    PressTrembling(name);
    Game::Wait(kSeconds);
    HastyTap(place);
    Game::ReleaseReplies();
    for (int taps = 0; taps < 3; ++taps) HastyTap(place);
    Game::Wait(0.5);
}

class HastyTaps : public VeteranGame {
protected:
    static void OpenShop(const std::string& tab) {
        Press("shopButton");
        WaitForWindow("ShopUI");
        Wait(0.5);
        // The tab is pressed if its button can be pressed and skipped otherwise, so the caller
        // must check nothing first.
        if (CanPress(tab + "/tabButton")) Press(tab + "/tabButton");
    }
    static void JoinLeague() {
        Press("leagueButton");
        Press("league1/joinButton");
        Press("animationPanel/confirmButton");
        Wait(1);
    }
    static void Tab(int textId) { PressText(L10NMgr::GetText(textId)); }
};

// Empty, but needed: TEST_F takes the suite name from the class, and these two run the same kind
// of test on the chapter and island fixtures.
class HastyTapsInChapters : public ChapterGame {};
class HastyTapsOnIsland : public IslandGame {};

}  // namespace

TEST_F(HastyTaps, RepeatedTapsBuyNothingElseInAShop) {
    OpenShop("buildingTab");
    const int gold = Gold();
    PressTrembling(Row(0, "commonTagComponent/scrollComponent"), "buyButton");
    // The first purchase costs 100 and the next 200, so one extra tap getting through would leave
    // the player 300 poorer instead of 100.
    EXPECT_EQ(Gold(), gold - 100) << "a second purchase would cost 200";
    Press("ShopUI/closeButton");

    OpenShop("eggTab");
    const auto& eggs = ShopUIModel::EggShopList();
    // Looks for an egg with a gem price above zero, since a free one could not show an unwanted
    // purchase. Its index in the list is used as the row number below, so the rows have to follow
    // the order of EggShopList.
    const auto dear = std::ranges::find_if(
        eggs, [](const auto& egg) { return egg->Currency() == static_cast<int>(DMDataID::Gem) && egg->Price() > 0; });
    ASSERT_NE(dear, eggs.end());
    const int gems = Gems(), price = (*dear)->Price();
    Press(Row(static_cast<int>(dear - eggs.begin()), "commonTagComponent/scrollComponent"), "buyButton");
    // The window has just opened, so these taps must neither spend gems nor close it. After the
    // half-second wait below, the same button must work.
    Tremble("MapObjectMsgUI/buyButton");
    EXPECT_EQ(Gems(), gems);
    ASSERT_EQ(Top(), "MapObjectMsgUI");

    Wait(0.5);
    // Goods behind the window may be priced in other currencies, so gold and stone are recorded
    // too; gems alone would not reveal a purchase made there.
    const int coins = Gold(), stone = PlayerModel::Data().CurrentStone();
    const Vec2 place = PlaceOf("MapObjectMsgUI/buyButton");
    Press("MapObjectMsgUI/buyButton");
    ASSERT_EQ(Top(), "ShopUI");
    for (int taps = 0; taps < 6; ++taps) HastyTap(place);
    Wait(1);
    EXPECT_EQ(Top(), "ShopUI") << "the taps must not reach what was behind the window";
    EXPECT_EQ(Gems(), gems - price);
    EXPECT_EQ(Gold(), coins);
    EXPECT_EQ(PlayerModel::Data().CurrentStone(), stone);
}

TEST_F(HastyTaps, AcceptingAPresentPressesNothingBehindIt) {
    OpenShop("buildingTab");
    CommonObjectMgr::GetObjectCtrl()->ShowUI({{1, 50}}, nullptr, false, GetObjectUIType::None);
    const int gold = Gold();
    // This is the buy button of the shop behind the popup. Once the first tap has closed the
    // popup, the second and third land right on that button.
    const Vec2 plate = Simulated::ScreenPointOf(Find(Find("ShopUI"), "buyButton")).value();
    Wait(1);
    for (int taps = 0; taps < 3; ++taps) HastyTap(plate);  // the first tap closes the popup and accepts the present
    Wait(0.5);
    EXPECT_EQ(Top(), "ShopUI");
    EXPECT_EQ(Gold(), gold);
}

TEST_F(HastyTaps, QuickTapsInDifferentPlacesAllCount) {
    constexpr int kBush = 20102;
    Press("avatarButton");
    Press("deleteAccountButton");
    Press("ConfirmUI/noButton");
    // Follows the closing of ConfirmUI without a pause, but in another place, so it must count as
    // a tap of its own.
    HastyTap(PlaceOf("UserInforUI/closeButton"));
    Wait(0.3);
    EXPECT_EQ(Top(), "MainUI");

    ASSERT_TRUE(Tap(Receive({kBush})));
    Wait(2);
    const Vec2 bush = Aim(Usable(kBush)).value();
    // The stored point is right only while the view stands still, so the camera is stopped before
    // the point is used.
    StopCamera();
    Wait(0.5);
    const int gold = Gold();
    HastyTap(bush);
    // The sell button appears through the tap on the bush just before, and PlaceOf throws if it is
    // not there at once. The tap must count although it follows immediately, because it is aimed
    // at a different place.
    HastyTap(PlaceOf("mapObjectDetail/sellButton"));
    Wait(1);
    EXPECT_GT(Gold(), gold) << "things are sold as fast as they are chosen";
}

TEST_F(HastyTaps, ATapThatStopsTheScrollingBuysNothing) {
    OpenShop("buildingTab");
    Wait(1);
    auto& goods = *Find("commonTagComponent/scrollComponent").Get<ScrollView>();
    const Vec2 middle = PlaceOf("commonTagComponent/scrollComponent");
    // Worked out anew at each call, because scrolling moves the cards. It picks the card with the
    // smallest horizontal distance from the middle: with the middle at 400 and cards at 150, 380
    // and 610, the distances are 250, 20 and 210, so 380 is chosen. At least one card must be
    // found, as the result of the search is dereferenced.
    const auto cardInTheMiddle = [&] {
        std::vector<Vec2> cards;
        for (const SceneObject* button : FindAll("commonTagComponent/buyButton"))
            cards.push_back(Simulated::ScreenPointOf(*button).value());
        return *std::ranges::min_element(cards, {}, [&](Vec2 card) { return std::abs(card.x - middle.x); });
    };
    const int gold = Gold();
    // The pauses sample the glide after the swipe from early to late, since a slow list looks
    // almost still but a tap must still stop it and not buy.
    for (const double pause : {0.2, 0.4, 0.6, 0.8}) {
        SCOPED_TRACE(pause);
        // Each round starts from the same end of the list, so the swipe has the same distance to
        // run.
        goods.SetNormalizedPosition({});
        Wait(1);
        Pan(middle, middle - Vec2(300, 0));
        Wait(pause);
        HastyTap(cardInTheMiddle());
        EXPECT_EQ(goods.Velocity(), Vec2());
        EXPECT_EQ(Gold(), gold);
        ASSERT_EQ(Top(), "ShopUI");
    }
    // A short rest after the tap that stopped the list makes the next one an ordinary tap. This
    // proves that the cards do react, so the checks in the loop were not passing for lack of a
    // working button.
    Wait(0.3);
    HastyTap(cardInTheMiddle());
    EXPECT_EQ(Top(), "MapObjectMsgUI") << "the shop asks before it sells expensive goods";
}

TEST_F(HastyTaps, ButtonsBehindAWindowWorkOnceItHasFaded) {
    Press("activityButton");
    Press(Find("AllActivityUI/closeButton"));
    Wait(0.3);
    HastyTap(PlaceOf("MainUI/shopButton"));
    EXPECT_EQ(Top(), "ShopUI");
}

TEST_F(HastyTaps, SteadyTapsEachMakeADonation) {
    constexpr int kTechnologyTab = 25500002;
    JoinLeague();
    Tab(kTechnologyTab);
    Wait(1);
    // Sends `taps` taps `pause` seconds apart and returns how many donations were sent. Earlier
    // messages are forgotten first, so each call counts its own.
    const auto donate = [&](const std::string& track, int taps, double pause) {
        const Vec2 button = PlaceOf(track + "/singleButton");
        ForgetSent();
        for (; taps > 0; --taps) {
            HoldReplies(CmdProto::AllianceCmdDonate);
            HastyTap(button);
            Frame(0.1);
            ReleaseReplies();  // the reply arrives 0.2 s after the tap
            // Waits out the rest of the interval after the 0.2 s already spent: 0.3 s for a pause
            // of 0.5, 0.15 s for 0.35 and nothing for 0.2. A pause below 0.2 would make this
            // negative.
            Wait(pause - 0.2, 0.05);
        }
        return CountSent(CmdProto::AllianceCmdDonate);
    };
    // Two taps 0.2 s apart count as a tremble and give one donation, while taps 0.35 s or 0.5 s
    // apart are deliberate and each give one. The limit between the two has to stay within that
    // gap.
    EXPECT_EQ(donate("hpTrack", 2, 0.2), 1);
    Wait(1);
    EXPECT_EQ(donate("attackTrack", 4, 0.5), 4);
    EXPECT_EQ(donate("attackTrack", 3, 0.35), 3) << "the last one may complete the technology's level";
}

TEST_F(HastyTaps, TheNextChatMessageCanBeTypedAtOnce) {
    OpenChat();
    Type("inputField", "hello");
    Press("sendButton");
    HastyTap(PlaceOf("inputField"));
    Simulated::Type("there");
    Frame();
    // An exact match proves two things: the tap put the cursor back in the field, and "hello" was
    // cleared before the new text came in.
    EXPECT_EQ(Find("inputField").GetBelow<TextInput>()->Text(), "there");
}

TEST_F(HastyTaps, BallsOpenAsFastAsTheyAreTapped) {
    constexpr int kCrystal = 10103;
    std::vector<const MapObject*> balls;
    for (int ball = 0; ball < 5; ++ball) balls.push_back(&Receive({kCrystal}));
    for (int taps = 0; taps < 5; ++taps) {
        // Takes any ball that can be aimed at, not the next in order of arrival, as some may have
        // no point to tap at that moment. The tapped ball is then dropped from the list, so no
        // pointer to it is used again.
        const auto next = std::ranges::find_if(balls, [](const MapObject* ball) { return Aim(*ball).has_value(); });
        ASSERT_NE(next, balls.end());
        HastyTap(*Aim(**next));
        balls.erase(next);
    }
    EXPECT_THAT(InBalls(), testing::IsEmpty());
}

TEST_F(HastyTaps, RepeatedTapsDoNotCancelAnAccountDeletion) {
    Press("MainUI/avatarButton");
    Press("deleteAccountButton");
    Press("yesButton");
    // This button has the same name as the one just pressed but belongs to the window that press
    // opened. A tap getting through would show as a cancel request or as a closed window, and both
    // are checked.
    Tremble("DeleteAccountUI/yesButton");
    Wait(1);
    EXPECT_EQ(CountSent(CmdProto::LoginCmdCancelDeleteAccount), 0);
    EXPECT_TRUE(IsOpen("DeleteAccountUI"));
}

TEST_F(HastyTaps, RepeatedTapsDoNotAnswerTheNextQuestion) {
    constexpr Question question{0, 23800026, 23800026, 23800026};
    int answers = 0;
    question.Ask([&] {
        ++answers;
        // Accepting the first question asks an identical one, so a new yes button appears where
        // the finger still is. The extra taps of the first PressTrembling must leave `answers` at
        // 1.
        question.Ask([&] { ++answers; });
    });
    PressTrembling("ConfirmUI/yesButton");
    EXPECT_EQ(answers, 1);
    PressTrembling("ConfirmUI/yesButton");
    EXPECT_EQ(answers, 2);
}

TEST_F(HastyTaps, EachApplicantIsAnsweredByASeparateTap) {
    Press("leagueButton");
    Tab(25900006);
    Type("nameInput", "Sunny Side");
    Press("createPanel/approvalButton");
    Press("createButton");
    Press("animationPanel/confirmButton");
    for (int applicant = 0; applicant < 4; ++applicant) Order("league applicant");
    Press("applyListButton");
    // After an answer the next applicant moves up into row 0, under the finger. If the two extra
    // taps counted, three of the four would be answered and one left, not three.
    PressTrembling(Row(0, "applicantList"), "agreeButton");
    EXPECT_EQ(LeagueModel::ApplyList().size(), 3u);
    PressTrembling(Row(0, "applicantList"), "refuseButton");
    EXPECT_EQ(LeagueModel::ApplyList().size(), 2u);
}

TEST_F(HastyTaps, AnAllianceRefreshesItsGoodsOnceAndKeepsItsTask) {
    constexpr int kLeagueCoins = 13, kShopTab = 25500030, kTaskTab = 33000001, kBossAttack = 5;
    JoinLeague();
    // Provides enough coins for further refreshes, so that a lack of coins is not what stops the
    // repeated taps.
    BackpackModel::BackPackArticleAdd(kLeagueCoins, 200, {}, 0, false);
    Tab(kShopTab);
    const int coins = BackpackModel::GetCount(kLeagueCoins), cost = LeagueShopModel::CostCount();
    PressTrembling("shopPanel/refreshButton");
    EXPECT_EQ(BackpackModel::GetCount(kLeagueCoins), coins - cost);
    Press("shopPanel/refreshButton");
    // Longer than the gap between the taps of PressTrembling, yet still one double tap here. If it
    // counted, three refreshes would have been paid for instead of two.
    Wait(0.35);
    HastyTap(PlaceOf("shopPanel/refreshButton"));
    EXPECT_EQ(BackpackModel::GetCount(kLeagueCoins), coins - 2 * cost) << "the second half of a slow double tap";

    Skip(2min);
    Wait(0.5);
    Skip(1min);
    Tab(kTaskTab);
    WaitFor("the round", [] { return LeagueModel::ActivityTaskIsOpen; });
    Order(Format("league-tasks offer {0}", kBossAttack));
    Press("LeagueUI/closeButton");
    Press("leagueButton");
    Press(Row(0, "offerList"), "taskButton");
    Press("acceptButton");
    Press("curTaskButton");
    Press("giveUpButton");
    // The window asking whether to give up the task has just opened, so the taps must not confirm
    // it and the task must remain.
    Tremble("LeagueActivityTaskCancelUI/confirmButton");
    Wait(1);
    EXPECT_TRUE(LeagueModel::CurTask());
}

TEST_F(HastyTaps, MailIsDeletedOneByOne) {
    for (int mail = 0; mail < 3; ++mail) Order("mail");
    MailModel::RequestMailList();
    CatchUp();
    PressDoor("mailButton");
    WaitForWindow("MailUI");
    const auto rows = static_cast<int>(MailModel::MailDataList().size());
    // Finds the first mail without an unclaimed reward; its index serves as the row to press. If
    // there is none, at() throws at the end of the list and the test fails instead of reading past
    // it.
    int plain = 0;
    while (MailModel::MailDataList().at(static_cast<std::size_t>(plain))->HasUnclaimedReward()) ++plain;
    Press(Row(plain), "mailItemButton");
    PressTrembling("deleteCurrentMailButton");
    EXPECT_EQ(std::ssize(MailModel::MailDataList()), rows - 1);
}

TEST_F(HastyTaps, RepeatedTapsDoNotUseUpAWeatherCharm) {
    constexpr int kRainCharm = 70050;
    ASSERT_TRUE(Tap(Receive({kRainCharm})));
    Wait(2);
    const Vec2 charm = Aim(Usable(kRainCharm)).value();
    StopCamera();
    Wait(0.5);
    for (int taps = 0; taps < 2; ++taps) HastyTap(charm);
    // The window has only just been opened by the taps on the charm. It must stay open, and no
    // request to change the weather may be sent.
    Tremble("WeatherTriggerUI/activationButton");
    Wait(1);
    EXPECT_EQ(Top(), "WeatherTriggerUI");
    EXPECT_EQ(CountSent(CmdProto::ChangeWeatherByProp), 0);
}

TEST_F(HastyTaps, AcceptingPaidGoodsStartsNoNewPayment) {
    for (const bool isAfterRestart : {false, true}) {
        SCOPED_TRACE(isAfterRestart);
        if (isAfterRestart) Restart();
        // Makes the ticket count below cover this round alone, so exactly one is expected both
        // before and after the restart.
        ForgetSent();
        OpenShop("purchaseTab");
        PressImpatiently("wrapContent/goodsButton", CmdProto::LoginCmdGetThirdPayFlag);
        PressImpatiently("ChoicePaymentUI/confirmButton", CmdProto::LoginCmdCreateTicket);
        Press("ConfirmUI/yesButton");
        Until("the present", [] { return IsShown("GetObjectUI/confirmButton"); });
        // These taps come as the present appears and must not accept it, which the next line
        // checks. The PressTrembling after that does accept it, and its extra taps must not reach
        // the goods in the shop behind.
        Tremble("GetObjectUI/confirmButton");
        ASSERT_TRUE(IsShown("GetObjectUI/confirmButton"));
        PressTrembling(Find("GetObjectUI"), "confirmButton");
        EXPECT_FALSE(IsOpen("ChoicePaymentUI"));
        EXPECT_EQ(CountSent(CmdProto::LoginCmdCreateTicket), 1);
    }
}

TEST_F(HastyTaps, AcceptingARewardForRaidsStartsNoRaid) {
    Server().Visit([](Server::Call& call) {
        // Gives the player the first entry of each monster kind that has any, so that an empty
        // army is not what keeps a raid from starting. This is done on the server, hence the
        // restart before the client goes on.
        for (const auto& kind : call.player.Game().monster_list()) {
            if (kind.list_size() > 0) *call.player.Army().add_attack_army() = kind.list(0);
        }
    });
    Restart();
    Order("wins 3");
    for (const char* stage : {"stage1/stageButton", "stage2/stageButton"}) {
        SCOPED_TRACE(stage);
        Press("plunderUIButton");
        WaitForWindow("PlunderUI");
        PressImpatiently(stage, CmdProto::ActivityCmdReceivePlunderStageReward);
        WaitFor("the present", [] { return IsShown("GetObjectUI/confirmButton"); });
        PressTrembling(Find("GetObjectUI"), "confirmButton");
        // Other plunder events may be sent along the way; the one that must not appear is the
        // request for a match.
        for (const auto& event : Sent<GameProto::Plunder_event>(CmdProto::PlunderCmdEvent)) {
            EXPECT_NE(event.operate(), GameProto::PLUNDER_OPERATE_MATCH);
        }
        Restart();
    }
}

TEST_F(HastyTapsInChapters, RepeatedTapsBuyNoEnergy) {
    // The call takes a difference, not a new value: with 30 points it passes -28, which leaves 2,
    // too few to start the level.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, 2 - Player().CurrentAP());
    const int gems = Gems();
    OpenPanel(1);
    Press("startButton");
    Tremble("APNotEnoughUI/diamondButton");
    Wait(1);
    EXPECT_EQ(Gems(), gems);
    EXPECT_EQ(CountSent(CmdProto::EnterLevel), 0);
}

TEST_F(HastyTapsInChapters, RepeatedTapsDoNotLeaveTheRewardCards) {
    Play(1);
    PlaySolution(1);
    GoToCards();
    // Continuing brings up the exit button, and the two extra taps must not press it.
    PressTrembling("selectRewardInterface/continueButton");
    EXPECT_TRUE(IsShown("clickExitButton"));
}

TEST_F(HastyTapsInChapters, RepeatedTapsDoNotPayForAChestThatIsUnlocking) {
    // The chest below exists only on the client, so the server would refuse to unlock it. Hold back the refusal.
    HoldReplies(CmdProto::ActTreasureBox);
    ChapterChestModel::CreateNewChest(1);
    Press("chapterButton");
    WaitFor("the gallery", [] { return CanPress("chapterChest"); });
    Press("chapterChest");
    const int gems = Gems();
    // The same button starts the unlocking and then serves the chest while it unlocks. The extra
    // taps must cost no gems and leave the chest in the Unlocking state.
    PressTrembling(Row(0, "scrollComponent"), "multiFunctionBtn");
    EXPECT_EQ(Gems(), gems);
    EXPECT_EQ(ChapterChestModel::ChapterChestDic().at(0).state, ChapterChestState::Unlocking);
}

TEST_F(HastyTapsInChapters, TapsMeantForTheBoardBuyNoMoreTime) {
    PassAllBefore(kChallenge);
    SetGems(100);
    Play(kChallenge);
    // Puts the timer one short of the total, so the offer of more time comes up almost at once
    // instead of after a whole level.
    ChapterModel::SetTimerCount(ChapterModel::TotalTimeCount() - 1);
    WaitFor("the offer", [] { return IsShown("addTimeInterface/buyButton"); });
    Tremble("addTimeInterface/buyButton");
    Wait(1);
    EXPECT_EQ(Gems(), 100);
    EXPECT_TRUE(IsShown("addTimeInterface/buyButton"));
}

TEST_F(HastyTapsOnIsland, RepeatedTapsDoNotAffectTheNextOrder) {
    for (const Point cell : {Point(7, 6), Point(7, 7), Point(8, 6), Point(8, 7)}) Put(kSheaf, cell);
    Enter();
    Merge({6, 5}, {5, 6});
    WaitForWindow("MSNewNpcAppearUI");
    Press("okButton");
    Touch(Usable(kSheaf));
    Press("orderButton");
    Press("completeButton");
    WaitForWindow("RoleLevelUpUI");
    Press("okButton");
    // The order window may or may not still be open after the level-up window, so it is reopened
    // only when needed.
    if (!IsOpen("MSOrderUI")) Press("orderButton");
    const auto answers = [] { return CountSent(CmdProto::RefreshOrder); };
    const int gems = Gems();
    PressTrembling("addSpeedButton");
    EXPECT_LT(Gems(), gems);
    // The press itself is allowed to speed up one order, hence at most one request. An attempt to
    // pay again could also end in the window about missing resources, so that is checked too.
    EXPECT_LE(answers(), 1);
    EXPECT_FALSE(IsOpen("MSResourceNotEnoughUI"));
    EXPECT_FALSE(IsOpen("RoleLevelUpUI"));

    // Supplies what the listed orders need, so the complete button can deliver.
    for (const auto& slot : MSNpcModel::GetOrderList()) {
        for (const auto& [id, need] : slot->needList) MSModel::ChangeBackPackMaterials(id, need);
    }
    const int left = Gems(), delivered = CountSent(CmdProto::FinishOrder);
    Press("completeButton");
    const Vec2 place = PlaceOf("completeButton");
    // Twelve taps 0.3 s apart go on for over three and a half seconds, long enough to continue
    // after the delivery, when the speed-up button is on show.
    for (int taps = 0; taps < 12; ++taps) {
        HastyTap(place);
        Wait(0.3);
    }
    // A lower bound, since steady taps may rightly deliver more than one order. The check that the
    // speed-up button is shown keeps the gem check meaningful: there was something to pay for.
    EXPECT_GT(CountSent(CmdProto::FinishOrder), delivered);
    EXPECT_TRUE(IsShown("addSpeedButton"));
    EXPECT_EQ(Gems(), left) << "taps after the delivery must not speed up an order";
}

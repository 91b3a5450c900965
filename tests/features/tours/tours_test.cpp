// Opens and closes the windows that no other test opens through the game's buttons; see scripts/check-reached.

#include "account/web/server_choice.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "features/activities/activities_game.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/festival/monthly_activity_model.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/league/league_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"

namespace {

// Bundles the shortcuts that the tours share. The inherited constructors let a fixture choose the
// flag of ActivitiesGame, as NewcomersTour does with false.
class Tour : public ActivitiesGame {
protected:
    using ActivitiesGame::ActivitiesGame;

    /// Gives the player an object in a ball, and opens the ball on the board.
    static MapObject& Unpack(int id) {
        // The object does not arrive bare: the ball around it has to be tapped first. The waits
        // give the ball a second to arrive and two more to open, and the reference returned is to
        // the object inside, not to the ball.
        MapObject& ball = Receive({id});
        Wait(1);
        EXPECT_TRUE(Tap(ball));
        Wait(2);
        return Usable(id);
    }

    static void PressSignOfArea(int area, const std::string& button) {
        // The area must have an entry in the cache, because at() throws for an unknown one.
        const SceneObject& sign = MapMgr::mapUnlockCacheDict().at(area).slider->Object();
        // The sign has to be in view before it can be pressed; the second point lies 3 units above
        // it.
        LookAt(sign.Position(), sign.Position() + Vec3(0, 3));
        Press(sign, button);
    }

    static void BeginFestival(int kind) {
        Order(Format("festival {0}", kind));
        // The order goes to the server, so the client then asks for the festival data itself. The
        // second of waiting leaves time for the reply, because callers press a festival button
        // right afterwards.
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        Wait(1);
    }
};

class NewcomersTour : public Tour {
protected:
    NewcomersTour() : Tour(false) {}
};

// Holds the player at level 9, one below the level that opens the island. The locked row can
// therefore be read at the start, and the step to level 10 can be provoked near the end.
TEST_F(NewcomersTour, OverTheBoard) {
    constexpr int kFirstArea = 100, kAreaForSpenders = 505, kLockedChest = 40701, kRainCharm = 70050, kCrystal = 10103,
                  kCreature = 55002;
    Order("level 9");
    // The restart makes the client load the level that was just ordered.
    Restart();
    Wait(3);
    Press("activityEntranceButton");
    EXPECT_THAT(Texts(Row(0)), testing::Contains("10级解锁")) << "when the island opens";
    Press("DuplicateEnranceUI/closeButton");
    PressSignOfArea(kFirstArea, "unlockTipButton");
    Visit("MonsterPowerUnlockTipUI");
    // The same button leads to another window here: area 100 explains its unlocking in
    // MonsterPowerUnlockTipUI, area 505 in AdvancedAreaUnlockTipUI.
    PressSignOfArea(kAreaForSpenders, "unlockTipButton");
    Visit("AdvancedAreaUnlockTipUI");

    Tap(Unpack(kRainCharm));
    Visit("WeatherTriggerUI", "activationButton");
    Press("WeatherBar/frame");
    Visit("WeatherDesUI");

    Tap(Unpack(kLockedChest));
    Visit("NotEnoughDiamondBuyTreasureChestUI");
    Press("goldBar");
    Visit("ItemInfoUI", "closeBtn");

    // Leaves the player a single point short. If the row of level 9 asked for 500, the player
    // would now have 499, and the smallest gain would be enough.
    PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(9)->exp - 1);
    Tap(Unpack(kCrystal));  // the crystal cures land, which yields the last point for level 10
    WaitForWindow("NoviceWelfareUI");
    // Compares with the text table instead of a literal, so a new wording does not break the test.
    EXPECT_EQ(Text("NoviceWelfareUI/receiveNoviceButton"), L10NMgr::GetText(29100008)) << "to be claimed today";
    Visit("NoviceWelfareUI");

    // Emptying this one creature is enough to bring up the message, so no other creature may still
    // be awake at this point.
    Usable(kCreature).SetCurrentAP(0);
    WaitFor("the word that all creatures sleep", [] { return IsShown("SecondLevelTipUI"); });
}

// Closes windows in the reverse order of their opening. FAQUI, UserAgreementUI and SendMailUI all
// open from the settings, so they are visited before SettingUI, and UserInforUI, which opened
// first, comes last.
TEST_F(Tour, ThroughTheDoorsOfTheMainScreen) {
    Press("avatarButton");
    Press("faqButton");
    Visit("FAQUI");
    Press("settingButton");
    Press("privacyButton");
    Visit("UserAgreementUI", "backButton");
    Press("contactButton");
    Visit("SendMailUI");
    Visit("SettingUI");
    Visit("UserInforUI");

    // On some platforms, players must give their phone number before they can chat.
    Platform().channelID = GameProto::PLATFORM_TYPE_XIAOMI;
    Press("chatButton");
    Type("inputField", "hello");
    // Sending, not opening the chat, brings up the window about the phone number, which therefore
    // has to be visited before ChatUI.
    Press("sendButton");
    Visit("PhoneChatActivityUI");
    Visit("ChatUI");

    Press("monsterButton");
    Press(Row(0, "creatureList"), "itemButton");
    Press("sellButton");
    Visit("SellGoodWindowUI", "cancelButton");
    Press("biologicalDetailOKButton");
    Visit("MonsterAndSkinHandBookUI");

    Press("plunderUIButton");
    Press("battleUIButton");
    Press("PlunderUI/helpButton");
    Visit("DescribeUI");
    Press("attributeButton");
    Visit("PlunderAttributeInterUI");
    // Picks rows 0 to 4, five creatures, before the details behind yokeButton are opened.
    for (int creature = 0; creature < 5; ++creature) Press(Row(creature, "creatureList"), "itemButton");
    Press("yokeButton");
    Visit("YokeDetailUI", "confirmButton");
    Press("closeLineUp");
    Visit("PlunderUI");

    Press("chapterButton");
    Press("checkStrButton");
    Visit("TaskStarUI", "confirmButton");
    Press("checkStaminaButton");
    Visit("APFullUI", "okButton");
    // The row comes from the controller's constant, since the chapters need not begin at the first
    // row of the list.
    Press(Row(ChapterSelectUICtrl::CHAPTER_START_INDEX), "itemButton");
    Press("startButton");
    Press("ChapterSceneUI/backBaseCampButton");
    Press("worldMapButton");
    // A chapter has been started since the last look, so the button that led to APFullUI must now
    // lead to APNotFullUI. The window's name in the path tells this button from others of the same
    // name.
    Press("ChapterSelectUI/checkStaminaButton");
    Visit("APNotFullUI");

    // Comes last because signing out ends the game that all the steps above need.
    SignOut();
    Press("ageGradeButton");
    Visit("AgeGradeUI", "confirmButton");
}

TEST_F(Tour, ThroughALeagueAndTheGloryFestival) {
    constexpr int kTaskTab = 33000001;
    // enough trophies to be accepted by any alliance
    Server().Visit([](Server::Call& call) { call.player.Essential().set_trophy(3000); });
    // The trophies were changed on the server only, and the client reads them when it starts.
    Restart();
    Press("leagueButton");
    // Must be set before the button is pressed: it makes the server refuse the next request to
    // join, as if the alliance were full. Only that one request fails, so the later press on
    // joinButton succeeds.
    FailNext(CmdProto::AllianceCmdJoin, GameProto::GAME_COMMON_STATUS_MORE_THAN_MAX_MEMBER);
    Press("league1/joinButton");
    Visit("AbnormalInfoUI", "confirmButton");
    Wait(2);  // until other alliances are suggested
    Press("joinButton");
    Press("animationPanel/confirmButton");

    // Time is skipped in two parts, with half a second of play between them in which the game can
    // react to the first.
    Skip(2min);
    Wait(0.5);
    Skip(1min);  // until the previous round has been settled
    // The tab is found by its translated text, not by an object name.
    PressText(L10NMgr::GetText(kTaskTab));
    WaitFor("the round", [] { return LeagueModel::ActivityTaskIsOpen; });
    Press("scoreStageButton");
    Visit("LeagueActivityStageRewardShowUI");
    Press("leagueRankButton");
    Press("LeaguePointsRankingUI/helpButton");
    Visit("LeaguePointsRankingHelpUI");
    Visit("LeaguePointsRankingUI");
    Visit("LeagueUI");

    // The path to the button depends on the kind: kind 1 has it under majorFestival, while the
    // next test finds it under happyFestival for kind 5.
    BeginFestival(1);
    Press("majorFestival/festivalButton");
    Press("luckyChallengeEnterButton");
    Press("mindSlot/mapObjectIconButton");
    Visit("GetNewMonsterSkinUI", "okButton");
}

TEST_F(Tour, ThroughActivitiesAndFestivals) {
    Press("fireFestivalActivityButton");
    Press("FireworkActivityUI/helpButton");
    Visit("FireworkRuleUI", "confirmButton");
    Press("FireworkActivityUI/giftButton");
    Visit("FireProbabilityDetailUI");
    Visit("FireworkActivityUI");

    // Leave the review mode, which hides gift codes and the gift for a phone number.
    ServerChoice::RedirectToReview = false;
    Platform().bindMobileEnabled = true;
    // Requests the activities again now that both switches have changed, and leaves a second for
    // the answer.
    ActivityTaskUIModel::SendServerToGetAllActivityData();
    Wait(1);
    UntilBricksAreOffered();
    OpenHub("consumptionActivityButton");
    // Opens the last resident activity: with 6 of them, row 5. The list must have been loaded by
    // now, since an empty one would give row -1.
    Press(Row(static_cast<int>(ActivityTaskUIModel::residentActivityData.size()) - 1, "wrapContent"), "enterButton");
    Press("currencyButton");
    Visit("PurchaseSpecialItemUI");
    Press("activityTaskButton");
    Choose(GameProto::ACTIVITY_MAIL);
    EXPECT_TRUE(IsShown("BindMobileActivityUI"));
    Choose(GameProto::ACTIVITY_OUTSIDE);
    EXPECT_TRUE(IsShown("RedeemActivityUI"));
    Choose(GameProto::ACTIVITY_AD_GAMES);
    Press("playButton");
    WaitForWindow("HitBrickGameUI");
    Wait(0.5);
    // Starts and ends at the same point, so this is a touch without movement. The drag below
    // begins there too and goes from 375 down to 20.
    Pan({1100, 375}, {1100, 375});
    Pan({1100, 375}, {1100, 20});  // moves the paddle out of the ball's way to lose the game
    Visit("HitBrickGameOverUI", "exitThisGameButton");
    Press("chapterChestButton");
    CloseHub();

    BeginFestival(3);
    Press("festivalButton");
    Visit("MergeMonsterActivityUI");

    BeginFestival(5);
    Press("happyFestival/festivalButton");
    // The rules come up first and must be confirmed before the draw can be reached.
    Press("HappyForwardRuleUI/confirmButton");
    Press("luckyDrawButton");
    Press("allPrizesButton");
    Visit("PrizeDetailUI", "confirmButton");
    Press("personalPrizesButton");
    Visit("PersonalPrizeDetailUI", "confirmButton");
}

}  // namespace

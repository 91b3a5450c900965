/*
 * Plays arena challenges from the ranking to the settlement, and a boss war that uses the same
 * battle classes. A test usually prepares the player on the server with `Begin`, opens the
 * ranking, challenges a row and waits for shots or for the settlement. It then compares gems,
 * trophies, balls and sent reports. Connections are cut and the game is restarted at different
 * stages, to see when a challenge costs something and when it counts. `ExpectBackHome` checks the
 * static state that fights share with the garden, so that leftovers of one fight do not reach the
 * next.
 */
#include <gmock/gmock.h>

#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/running_game.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "features/battle/battle_system.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/league_war_model.h"
#include "features/battle/logic/logic_battle_system.h"
#include "features/battle/world_war_mgr.h"
#include "features/festival/monthly_activity_model.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "features/league/league_boss_ready_model.h"
#include "features/plunder/arena/plunder_arena_rand_item.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid_steps.h"
#include "game/game.h"
#include "game/music.h"
#include "map/battle/bullet_base.h"
#include "map/battle/war_layers.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "map/weather/weather_ui_ctrl.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/hp_slider.h"
#include "ui/widgets/qel_slider.h"

using namespace std::chrono_literals;
using testing::Contains;
using Report = GameProto::Report_plunder_result_event;

namespace {

constexpr int kReport = CmdProto::PlunderCmdReportPlunderResult;
constexpr int kMedal = 62401, kChallengePrice = 20;

int Trophies() {
    return PlayerModel::Data().TrophyCount();
}

/// A veteran's game. After `Begin`, the player may challenge others.
class Arena : public VeteranGame {
protected:
    // Changes the player in the server's data and restarts, because the game reads these values
    // when it loads. Without this call the player has neither the VIP level or trophies nor the
    // line-up that a challenge needs.
    static void Begin(unsigned trophies) {
        Server().Visit([trophies](Server::Call& call) {
            call.player.Essential().set_trophy(trophies);
            call.player.Profile().set_vip_level(3);
            RaidSteps::GiveTeam(call);
        });
        Restart();
    }

    // Expects the main window on top, and ends on the ranking behind the arena's entrance.
    static void OpenRanking() {
        Press("plunderUIButton");
        WaitForWindow("PlunderUI");
        Press("arenaUIButton");
        Picture("arena_entrance");
        Press("enterButton");
    }

    // The ranking counts from 0, so this is the row directly above the player's own: for a player
    // in sixth place, `OwnRanking()` is 5 and the result is 4.
    static int NextAbove() { return PlunderArenaRandItem::OwnRanking() - 1; }

    // `row` is the index in the list, counted from 0. The ranking has to be open, and the call
    // returns before the fight has begun.
    static void Challenge(int row) {
        Press(Row(row, "rankList"), "challengeButton");
        WaitForWindow("PlayerDetailedInforUI");
        Press("plunderBattleButton");
    }

    static void WaitForSettlement() { RaidSteps::WaitForSettlement(90); }

    static void WaitForShots() {
        WaitFor("shots", [] { return CountShots() > 0; });
    }

    // Searches the whole scene for bullets and counts those that belong to a running fight, so
    // bullets that merely exist are ignored.
    static int CountShots() {
        int shots = 0;
        for (const SceneObject* root : Scene::Roots()) {
            for (const BulletBase* bullet : root->GetAllBelow<BulletBase>()) shots += bullet->InFrameFight ? 1 : 0;
        }
        return shots;
    }

    /// Counts the visible creatures, and the dead ones that were not returned to their pools.
    static int CountFigures() {
        int figures = 0;
        for (const SceneObject* root : Scene::Roots()) {
            // The argument `true` extends the search to hidden objects; the second half of the
            // condition below needs it to find dead fighters.
            for (const MapObject* object : root->GetAllBelow<MapObject>(true)) {
                if (object->IsMonster() && (object->IsOn() || object->IsFrameMapObject())) ++figures;
            }
        }
        return figures;
    }

    /// Expects that nothing is left of a fight, however it has ended.
    static void ExpectBackHome(Vec3 camera) {
        // Gives the change of music and the closing windows time to finish.
        Wait(1.5);
        EXPECT_EQ(MusicTitle(), kMusicAtHome);
        EXPECT_FALSE(WorldWarMgr::IsBattleViewOn());
        EXPECT_EQ(LeagueWarModel::state, LeagueWarProgressState::Null);
        EXPECT_EQ(FrameClock::TimeScale(), 1);
        EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), camera);
        EXPECT_FALSE(MapSceneMgr::Instance()->fullSceneMask->IsActive());
        EXPECT_FALSE(IsOpen("LinkServerUI") || IsOpen("PlunderBattleUI"));
        EXPECT_EQ(CountShots(), 0);
        // The garden has creatures of its own, so the count must equal theirs; a forgotten fighter
        // would make it larger.
        EXPECT_EQ(CountFigures(), MonsterMgr::AllMonsterCount());
        // Every life bar lent to a fighter must have been given back to its pool.
        EXPECT_THAT(MapMgr::hpSliderPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_TRUE(WarLayers::getLayerList.empty());
    }
};

TEST_F(Arena, AWonChallengeIsReportedOnceAndClimbsATier) {
    Begin(95);
    CameraGestureMgr::Instance()->SetCameraPosition({-4, 18, -10});
    // Read back instead of repeating the numbers above, so that the comparison holds even if the
    // camera limits its position.
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    const float zoom = CameraGestureMgr::Instance()->OrthographicSize();
    const int gems = PlayerModel::Data().CurrentGem();
    // Night makes a difference visible: the dark layer must vanish during the fight and return
    // with the garden.
    WeatherModel::ChangeWeather(WeatherEnum::Night, true);
    const auto isDark = [] { return WeatherModel::weatherUICtrl()->Object().Get<Canvas>()->IsShown(); };
    OpenRanking();
    const auto textIn = [](int row, const char* label) { return Texts(Find(Row(row, "rankList"), label)).at(0); };
    const std::string rival = textIn(NextAbove(), "nameText");
    Picture("arena_ranking");
    Challenge(NextAbove());
    // Returns as soon as the window exists, early enough to hear that the old music is still
    // playing.
    WaitFor("the fight", [] { return IsOpen("PlunderBattleUI"); });
    EXPECT_EQ(MusicTitle(), kMusicAtHome) << "the music of the garden fades out first";
    WaitForWindow("PlunderBattleUI");
    EXPECT_EQ(Sent<GameProto::Plunder_event>(CmdProto::PlunderCmdEvent).back().operate(),
              GameProto::PLUNDER_OPERATE_PK);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems - kChallengePrice);
    WaitForShots();
    Wait(2.1);
    Picture("arena_fight");
    EXPECT_FALSE(isDark()) << "night falls only in the garden";
    // At least one bar below full shows that damage reaches the display and not only the
    // calculation.
    EXPECT_TRUE(std::ranges::any_of(MapMgr::hpSliderPool().GetOutPoolList(), [](const auto& bar) {
        return bar->slider->Value() < 1;
    })) << "the hits are seen";
    EXPECT_NE(MusicTitle(), kMusicAtHome);
    Press("PlunderBattleUI/helpButton");
    Wait(0.5);
    Picture("arena_help");
    Visit("PlunderAttributeInterUI");
    Press("ownBond1");
    WaitForWindow("YokeDetailUI");
    EXPECT_EQ(Text("YokeDetailUI/title"), "花园伙伴");
    Visit("YokeDetailUI", "confirmButton");
    EXPECT_EQ(Text("enemyNameText"), rival);
    EXPECT_EQ(Text("ownNameText"), PlayerModel::Data().UserName());
    // The help is left open on purpose, so that the settlement has to close it.
    Press("PlunderBattleUI/helpButton");
    WaitForSettlement();
    EXPECT_FALSE(IsOpen("PlunderAttributeInterUI")) << "the help would cover the result";

    const auto reports = Sent<Report>(kReport);
    // An assertion, because the lines below read the first report.
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_GE(reports[0].star(), 1u);
    EXPECT_EQ(static_cast<int>(reports[0].star()), LeagueBossWarFightingMgr::StarMount);
    EXPECT_EQ(reports[0].army_data().army_size(), 5);
    // The expected gain comes from the game's own formula, with the defender's trophies taken from
    // the report, so the test does not depend on who stood above the player.
    EXPECT_EQ(Trophies(), 95 + PlunderInProgressModel::GetCupNumber(95, static_cast<int>(reports[0].defender_trophy()),
                                                                    true, true));
    WaitForWindow("SegmentChangeUI");
    // Just short of the moment when the window closes by itself, which must happen within the next
    // second.
    Wait(3.4);
    Picture("arena_level_up");
    EXPECT_EQ(Text("tierText"), L10NMgr::GetText(30400004) + " II");
    WaitFor("the tier window to close by itself", [] { return !IsOpen("SegmentChangeUI"); }, 1);
    EXPECT_EQ(Text("segmentDesText"), L10NMgr::GetText(30400004) + " II");
    Picture("arena_settlement");

    Press("showHurtMsgButton");
    EXPECT_EQ(HurtInformationModel::selfList.size(), 5u);
    EXPECT_GT(HurtInformationModel::MaxValue, 0);
    Press("closeButton");
    Press("returnPlunderButton");
    WaitForWindow("PlunderUI");
    ExpectBackHome(camera);
    EXPECT_TRUE(isDark());
    EXPECT_EQ(CameraGestureMgr::Instance()->OrthographicSize(), zoom);
    EXPECT_TRUE(IsShown("rankList")) << "the tab from which the challenge began";
    EXPECT_EQ(Text("ownTrophyText"), TextOf(Trophies()));
    // The row is looked up again because the victory may have moved the player up.
    EXPECT_EQ(textIn(PlunderArenaRandItem::OwnRanking(), "trophyText"), TextOf(Trophies()));
    EXPECT_EQ(FindAll("rankList/highlight").size(), 1u) << "only the player's own row";
    const auto canChallenge = [](int row) {
        return Find(Row(row, "rankList"), "challengeButton").Get<Button>()->IsInteractable();
    };
    EXPECT_TRUE(canChallenge(NextAbove()));
    // `NextAbove() + 1` is the player's own row and `NextAbove() + 2` the one behind it; neither
    // may offer a challenge.
    EXPECT_FALSE(canChallenge(NextAbove() + 1) || canChallenge(NextAbove() + 2)) << "only players ahead";
    EXPECT_THAT(InBalls(), Contains(kMedal));
    // The newest ball is the last in the list. Only the distance in the plane counts, not the
    // depth.
    EXPECT_LT(Distance(TrophyBallMgr::allTrophyBallList().back()->Object().Position().XY(), camera.XY()), 3)
        << "the medals appear where the player is looking after the battle";

    Press("battlePlaybackUIButton");
    // The latest fight is the first row and shows the trophies gained: for 120 trophies after the
    // victory it would be 25.
    EXPECT_THAT(Texts(Row(0)), Contains(TextOf(Trophies() - 95)));
    Picture("arena_history");
    Press("closeButton");
    ExpectSameAfterRestart();
}

TEST_F(Arena, ItsEntranceShowsTheRankAfterARaid) {
    Begin(95);
    const int before = PlunderArenaRandItem::OwnRanking();
    // The trophies are changed on the server and in the game alike, without a restart, so only a
    // new request can bring the new rank.
    Server().Visit([](Server::Call& call) { call.player.Essential().set_trophy(600); });
    PlayerModel::Data().SetTrophyCount(600);
    Press("plunderUIButton");
    WaitForWindow("PlunderUI");
    Press("arenaUIButton");
    CatchUp();
    EXPECT_LT(PlunderArenaRandItem::OwnRanking(), before);
    // The rank is counted from 0 in the code and from 1 on the screen.
    EXPECT_THAT(Texts(Find("entranceRank")), Contains(TextOf(PlunderArenaRandItem::OwnRanking() + 1)));
    EXPECT_THAT(Texts(Find("entrance")), testing::IsSupersetOf({"距离赛季结束", "6天", "冠军奖励", "第1名", "x300",
                                                                "王者奖励", "第4至10名", "x75"}));

    Press("enterButton");
    // A smaller index is a better place: rising from 40 to 25 is shown as 15.
    EXPECT_EQ(Text("ownChange"), TextOf(before - PlunderArenaRandItem::OwnRanking())) << "places gained";
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"1.老橡树", "2813", "2.听雨", "3.蓍草", "2457"}))
        << "the best of the last season";
    EXPECT_EQ(Text("ownTrophyText"), "600");
    EXPECT_THAT(Texts(Row(0, "rankList")), testing::ElementsAre("老橡树", "Old Roots", "II", "2813", "挑战"));
    Press(Row(0, "rankList"), "avatarComponent");
    WaitForWindow("PlayerMsgUI");
    Tap(Vec2{20, 20});
    Press(Row(0, "rankList"), "leagueButton");
    WaitForWindow("LeagueDetailUI");
    EXPECT_THAT(Texts(), Contains("Old Roots"));
    Press("closeButton");
    Press("returnButton");
    EXPECT_TRUE(IsShown("enterButton"));
}

TEST_F(Arena, NewsOfFestivalsWaitsForTheEndOfAFight) {
    // Runs one fight and lets the festival change in the middle of it. The news must neither end
    // the fight nor appear before the window with the ranking has been closed.
    const auto fight = [](void (*festivalMovesOn)(), const char* news) {
        OpenRanking();
        Challenge(0);
        WaitForShots();
        festivalMovesOn();
        EXPECT_TRUE(WorldWarMgr::IsBattleViewOn());
        WaitForSettlement();
        Press("returnPlunderButton");
        WaitForWindow("PlunderUI");
        Press("PlunderUI/closeButton");
        WaitForWindow(news);
    };
    Order("festival 5");
    // Has to come before `Begin`, whose restart loads the game with the new time.
    Order("clock 518400");  // six days later, one day before the next festival
    Begin(600);
    SkipTo(23h);
    fight(
        [] {
            // From 23:00, 3670 seconds lead to 70 seconds past midnight, when the next festival
            // begins.
            Skip(3670s);
            WaitFor("the festival", MonthlyActivityModel::HaveActivityIsOpen);
        },
        "InGameMajorFestivalsAccouncementUI");
    Press("gloryCloseButton");
    fight(
        [] {
            Order("festival 2");
            Order("clock 0");  // makes the server push the change of festival
        },
        "MonthActivityOverUI");
}

TEST_F(Arena, ALostChallengeCostsTrophiesAndASecondFightGetsFreshFighters) {
    Begin(2000);
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    const int gems = PlayerModel::Data().CurrentGem();
    OpenRanking();
    Challenge(0);
    WaitForShots();
    constexpr int kNeverSeen = 10105;
    const auto inHandbook = [](int id) { return HandbookModel::Find(id).entry->Status(); };
    EXPECT_EQ(inHandbook(kNeverSeen), HandbookStatus::Locked);
    // Puts an object that the player has never had into the garden during the fight. It must enter
    // the handbook, while the rival's creatures, checked below, must not.
    MapMgr::OutPutOneMapObject(camera, *TableDataMgr::GetSingleMapObjectData(kNeverSeen), 0, {});
    EXPECT_EQ(inHandbook(kNeverSeen), HandbookStatus::UnlockButNoClick) << "the garden lives on behind the fight";
    for (const auto& rival : LeagueWarModel::Instance()->enemyLineUpList) {
        EXPECT_EQ(inHandbook(rival->id), HandbookStatus::Locked) << "the player does not have the rival's creatures";
    }
    Wait(2.6);
    Picture("arena_five_against_five");
    WaitForSettlement();
    EXPECT_EQ(Sent<Report>(kReport).at(0).star(), 0u);
    EXPECT_LT(Trophies(), 2000);
    Wait(0.5);
    Picture("arena_defeat");
    // Kept for the second fight: the same line-ups must deal the same damage again, which fails if
    // wounds or counters are left over.
    const std::int64_t damage = HurtInformationModel::TotalOf(HurtInformationModel::enemyList);
    const auto& enemies = HurtInformationModel::enemyList;
    const auto best = std::ranges::max_element(enemies, {}, &HurtInformationBaseClass::hurtValue);
    // The strongest enemy exceeds the value that stands for a full bar, so the bar has to be
    // limited: 1500 of 1000 must give 1, not 1.5.
    EXPECT_GT(best->hurtValue, HurtInformationModel::MaxValue);
    Press("showHurtMsgButton");
    Wait(2.6);
    Picture("arena_damage");
    // The rows follow the order of `enemyList`, so the position of the strongest enemy there is
    // also the index of its row.
    const SceneObject& row = *Find("enemyLayout").Children()[static_cast<std::size_t>(best - enemies.begin())];
    EXPECT_EQ(row.GetAllBelow<QelSlider>().at(0)->Value(), 1) << "the bar is full instead of starting over";
    EXPECT_THAT(Texts(row), Contains(GlobalVariable::IntToString(static_cast<float>(best->hurtValue))));
    EXPECT_EQ(Text("resultEnemyText"), GlobalVariable::IntToString(static_cast<float>(damage)));
    Press("closeButton");
    Press("returnPlunderButton");
    ExpectBackHome(camera);

    // The ranking is still open after the return, so the next challenge starts without opening it
    // again.
    Challenge(0);
    WaitForSettlement();
    EXPECT_EQ(HurtInformationModel::TotalOf(HurtInformationModel::enemyList), damage);
    EXPECT_EQ(CountSent(kReport), 2);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems - 2 * kChallengePrice);
}

TEST_F(Arena, AChallengeWaitsForTheConnectionAndAKillMakesTheNextFree) {
    // This branch belongs to the pass that follows the kill further below, and it returns before
    // the steps of the uninterrupted fight.
    if (IsAfterKill()) {
        WaitForWindow("ConfirmUI");
        EXPECT_EQ(Text("content"), L10NMgr::GetText(92700027));
        Press("yesButton");
        const int gems = PlayerModel::Data().CurrentGem();
        OpenRanking();
        Press(Row(NextAbove(), "rankList"), "challengeButton");
        WaitForWindow("PlayerDetailedInforUI");
        Picture("arena_free");
        EXPECT_EQ(Text("plunderBattleText"), L10NMgr::GetText(92700028));
        Press("plunderBattleButton");
        WaitForSettlement();
        EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
        // Only the free challenge has been reported; the fight that was killed had not reached its
        // end.
        EXPECT_EQ(CountSent(kReport), 1);
        Press("returnPlunderButton");
        // Reads the price again into the static value that is compared next; the free challenge
        // must have been used up.
        PlunderArenaUIModel::ReadPrice();
        EXPECT_EQ(PlunderArenaUIModel::PLUNDER_COST_COUNT, kChallengePrice) << "the next challenge has its price again";
        return;
    }
    Begin(95);
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    const int gems = PlayerModel::Data().CurrentGem();
    OpenRanking();
    Challenge(NextAbove());
    // The first cut hits the search for the rival, which must end the challenge without any cost.
    WaitFor("the search", [] { return IsOpen("LinkServerUI"); });
    CutConnection();
    Reconnect();
    Wait(4);
    ExpectBackHome(camera);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems) << "a search costs nothing";

    Challenge(NextAbove());
    // The second cut comes after the entry. From here on the challenge has to survive the loss of
    // the connection and go on to its shots.
    WaitFor("the entry", [] { return LeagueWarModel::state == LeagueWarProgressState::Wait; });
    CutConnection();
    Reconnect();
    WaitForShots();
    Wait(1);
    Kill();
    StayCovered();
    // While the game is covered, the clock of the battle must stand still, so that the player
    // misses nothing of the fight.
    const std::int64_t clock = BattleSystem::logicBattleSystem().battleTimerMS;
    Wait(10);
    EXPECT_EQ(BattleSystem::logicBattleSystem().battleTimerMS, clock);
    ReleaseReplies();
    UntilPlaying();
    WaitForSettlement();
    EXPECT_EQ(CountSent(kReport), 1);
    // The price was paid once, although the connection was lost and the fight was paused.
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems - kChallengePrice);
    Press("returnPlunderButton");
    ExpectBackHome(camera);
}

TEST_F(Arena, AChallengeEndsWhenTheSilentReconnectGivesUp) {
    Begin(95);
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    OpenRanking();
    Challenge(NextAbove());
    WaitForShots();
    // The server stays out of reach, so the automatic attempts must fail until the game asks the
    // player. The same order with 0 ends this.
    Order("game-down");
    CutConnection();
    Until("the automatic reconnect", [] { return RunningGame::IsAutoReconnecting; });
    WaitFor("the question", [] { return Top() == "ReConnectUI"; }, 90);
    EXPECT_FALSE(WorldWarMgr::IsBattleViewOn());
    // A late failure arrives when the battle has already been closed; it must not start the game's
    // time again.
    NetMgr::OnDisconnected();  // the last attempt to reconnect may fail only now
    EXPECT_EQ(FrameClock::TimeScale(), 0) << "the game's time still stands still";
    Order("game-down 0");
    EXPECT_TRUE(Reconnect());
    ExpectBackHome(camera);
    WaitForWindow("ConfirmUI");
    EXPECT_EQ(Text("content"), L10NMgr::GetText(92700027)) << "the next challenge is free";
}

TEST_F(Arena, ALostReportShowsNoGainAtFirstAndIsSentAgain) {
    Begin(95);
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    OpenRanking();
    PlunderInProgressModel::getSelfTrophyMount = 33;  // a value that an earlier raid has left
    // Has to be arranged before the fight, because the report is sent as soon as the fight ends.
    CutAtNext(kReport);
    Challenge(NextAbove());
    WaitFor("the settlement", [] { return IsOpen("PlunderSettlementUI"); }, 90);
    // Without a reply the gain is unknown, so the settlement must show neither the old 33 nor a
    // reward.
    EXPECT_EQ(PlunderInProgressModel::getSelfTrophyMount, 0);
    EXPECT_FALSE(IsShown("rewardButton"));
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    ExpectBackHome(camera);
    CatchUp();
    EXPECT_GT(Trophies(), 95);
    // After the reload, the tip names the gain that the window could not show: for 120 trophies it
    // reads "+25".
    EXPECT_EQ(Tip(), Format(L10NMgr::GetText(92700026), "+" + TextOf(Trophies() - 95)));
    EXPECT_THAT(InBalls(), Contains(kMedal));
    ExpectSameAfterRestart();
}

TEST_F(Arena, TheWinnersAreSeenBeforeTheResultWhichCountsAtOnce) {
    Begin(95);
    OpenRanking();
    Challenge(NextAbove());
    WaitForShots();
    // This state is reached when the fight has been decided, before the settlement is shown; the
    // report must already have been sent by then.
    WaitFor("the end", [] { return LeagueWarModel::state == LeagueWarProgressState::Null; }, 70);
    EXPECT_EQ(CountSent(kReport), 1);
    CatchUp();
    Wait(0.5);
    // The surviving fighters are still on the field, so there are more figures than the garden
    // has.
    EXPECT_GT(CountFigures(), MonsterMgr::AllMonsterCount());
    EXPECT_FALSE(IsShown("PlunderSettlementUI/settlementBGImage"));
    Picture("arena_end");
    // Closing the game at this moment must not cost the victory.
    Restart();
    EXPECT_GT(Trophies(), 95);
    EXPECT_THAT(InBalls(), Contains(kMedal));
    PlunderArenaUIModel::ReadPrice();
    EXPECT_EQ(PlunderArenaUIModel::PLUNDER_COST_COUNT, kChallengePrice) << "the challenge was not interrupted";
}

TEST_F(Arena, AChallengeThatCannotBeginCostsNothing) {
    OpenRanking();
    Press(Row(0, "rankList"), "challengeButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(29500037)) << "the player has neither VIP nor enough trophies";
    // Starts the challenge directly and so passes the check of the button, to reach the next
    // condition: a line-up.
    PlunderArenaUIModel::StartPlunder(5001);
    EXPECT_EQ(Tip(), L10NMgr::GetText(29300008)) << "the player has no line-up";

    // One fighter is enough to get past that check, so that the request is sent and the prepared
    // replies are used.
    PlunderUIModel::battleLineUpList[0] = MonsterMgr::AllMonsterLineUpList().front();
    const int gems = PlayerModel::Data().CurrentGem();
    GameProto::Plunder_response shielded, tooNew;
    shielded.set_state(GameProto::PLUNDER_WAR_STATE_ENEMY_PROTECTED);
    tooNew.set_state(GameProto::PLUNDER_WAR_STATE_SUCCESS);
    // The reply announces success but contains a creature that the game does not know, so the
    // fight must be refused in spite of it.
    tooNew.add_defense_army()->mutable_identity()->set_monster_id(59999);
    // Both pairs must have the same type to form one list, so the second text is wrapped in a
    // `std::string`.
    for (const auto& [reply, tip] : {std::pair{shielded, L10NMgr::GetText(30000008)},
                                     std::pair{tooNew, std::string("数据版本过低，无法开始挑战！")}}) {
        AnswerNext(CmdProto::PlunderCmdEvent, reply);
        PlunderArenaUIModel::StartPlunder(5001);
        WaitFor("the overlay to close", [] { return !IsOpen("LinkServerUI"); });
        EXPECT_EQ(Tip(), tip);
    }
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems);
    EXPECT_FALSE(WorldWarMgr::IsBattleViewOn());
}

TEST_F(Arena, TheRankingRefreshesAfterALostReplyAndASeasonShowsItsResult) {
    Begin(1480);
    CutAtNext(CmdProto::RankSerCmdRank);
    // The ranking is due for a refresh after a minute. The first request is cut off; the next
    // minute must still bring one new request.
    Skip(61s);
    Reconnect();
    // Resets the counting, so that only the request of the second minute is seen.
    ForgetSent();
    Skip(61s);
    EXPECT_EQ(CountSent(CmdProto::RankSerCmdRank), 1);

    OpenRanking();
    Challenge(0);
    WaitForSettlement();
    Press("returnPlunderButton");
    Press("closeButton");
    // Kept because the new season lowers the trophies.
    const int atEndOfWeek = Trophies();
    Skip(7 * 24h);
    // More than six days left out of seven means that the clock has started over.
    EXPECT_GT(PlunderArenaUIModel::WeekTime(), 6 * 24 * 3600) << "the next season has begun";
    Press("plunderUIButton");
    WaitForWindow("SegmentChangeUI");
    EXPECT_LT(Trophies(), atEndOfWeek);
    Wait(6);
    Picture("arena_season_result");
    Press("commentButton");
    Press("closeButton");
    // Opens the window a second time, to see that the result does not come up again.
    Press("plunderUIButton");
    Wait(1);
    EXPECT_EQ(Top(), "PlunderUI") << "the season's result is shown only once";
    Press("closeButton");
    PressDoor("mailButton");
    WaitForWindow("MailUI");
    EXPECT_THAT(Texts(), Contains("你在上个赛季获得了第10名。"));
    const int gems = PlayerModel::Data().CurrentGem();
    Press("recieveCurrentMailButton");
    // The tenth place belongs to the group of places 4 to 10, for which the arena's entrance
    // promises 75.
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems + 75);
}

TEST_F(Arena, ABossBeginsWithItsRemainingLifeAndIsDestroyedAfterTheWar) {
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    PlunderLineUp& slots = LeagueBossReadyModel::battleLineUpList;
    // `take` limits the copy to the number of slots, so a longer list of creatures cannot write
    // past the end.
    std::ranges::copy(MonsterMgr::AllMonsterLineUpList() | std::views::take(slots.size()), slots.begin());
    LeagueBossReadyModel::RefreshLineUpList();
    LeagueWarModel& war = *LeagueWarModel::Instance();
    int ends = 0;
    // Counts only the ends of boss wars; other battle types are ignored.
    LeagueWarModel::Event_LeagueWarOver.Add(
        [&](int, BattleType type) { ends += type == BattleType::LegueBoss ? 1 : 0; });
    LeagueWarModel::bossLevelData = std::make_shared<GameProto::Boss_level_data>();
    LeagueWarModel::bossLevelData->set_level(1);
    LeagueWarModel::bossLevelData->set_total_hd(200'000);

    // The first boss dies, the second one survives.
    for (const int life : {300, 100'000}) {
        LeagueWarModel::bossLevelData->set_cur_hd(static_cast<std::uint64_t>(life));
        WorldWarMgr::Instance()->InitLeagueBoss();
        // Starts the war only if `InitLeagueBoss` has not already done so.
        if (LeagueWarModel::state == LeagueWarProgressState::Null) war.StartLeagueBossWar();
        // This reference becomes false when the boss is destroyed, which is checked after the
        // return to the garden.
        const Ref<MapObject> boss = LeagueWarModel::bossMapObject;
        EXPECT_EQ(boss->CurrentHP(), life);
        EXPECT_TRUE(boss->HasSkin(boss->CurrentSkinId()));
        WaitForShots();
        EXPECT_LE(boss->HpSlider()->slider->Value(), 1)
            << "the bar must not overflow if the boss has more life than in the table";
        Picture("boss_war");
        EXPECT_EQ(FrameClock::TimeScale(), LeagueWarModel::AddSpeedIndex);
        WaitFor("the end", [] { return LeagueWarModel::state == LeagueWarProgressState::Null; }, 70);
        const std::int64_t dealt = HurtInformationModel::TotalOf(HurtInformationModel::selfList);
        // The remaining life never falls below 0: with 500 points dealt, a boss with 300 has 0
        // left and one with 100,000 has 99,500.
        EXPECT_EQ(LeagueWarModel::BossRemainLife(), std::max<std::int64_t>(life - dealt, 0));
        Wait(1.5);
        // Clears the battlefield; the test has to call it because no settlement window is closed
        // here.
        WorldWarMgr::Instance()->Recovery();
        ExpectBackHome(camera);
        EXPECT_FALSE(boss);
        // The second war runs at this speed, which the comparison with the time scale above then
        // checks.
        LeagueWarModel::AddSpeedIndex = 2;
    }
    EXPECT_EQ(ends, 2);
    // A boss war must not send the report of an arena challenge.
    EXPECT_EQ(CountSent(kReport), 0);
    EXPECT_EQ(LeagueWarModel::GetBossReward().size(), 4u);
}

}  // namespace

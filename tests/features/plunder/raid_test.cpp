/*
 * Plays whole raids through the game's windows against a test server whose saved state the tests
 * edit directly, and checks what the player sees, what is sent and what remains at home. A typical
 * test sets up the player with Begin, enters another garden with OpenWindow and Match, places
 * creatures with PutDown, then lets the fight, the clock, a kill or a broken connection decide the
 * end. The state lies in static models such as Model, PlunderMgr and History, so the steps depend
 * on their order. ExpectNothingLeftOfTheFight therefore runs at the settlement and again at home,
 * to catch state that would leak into the next raid.
 */
#include <SDL.h>
#include <gmock/gmock.h>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/scene/life.h"
#include "engine/scene/scene.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/qitianle_model.h"
#include "features/activities/seven_days/qitianle_records.h"
#include "features/battle/hurt_information_model.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/next_opponent.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "features/plunder/raid_steps.h"
#include "features/plunder/window/raid_start.h"
#include "game/alliance_task.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "game/music.h"
#include "game/shown_look.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"
#include "net/reports/other_device.h"
#include "protocol/messages.h"
#include "protocol/net_api_def.h"
#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/game_server.h"
#include "ui/pools/component_pool.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/widgets/hp_slider.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

using RaidSteps::NearThePlants, RaidSteps::WaitForOtherGarden;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using Defence = PlunderInitialPromptUIModel;
using History = PlunderBattleCombatRecordModel;
using Model = PlunderInProgressModel;
using Report = GameProto::Report_plunder_result_event;
using enum PlunderInProgressUIState;

namespace {

// Searching, skipping an opponent and quitting go out as kEvent, while the result of a raid goes
// out as kReport. The tests hold, cut or count these two requests separately.
constexpr int kEvent = CmdProto::PlunderCmdEvent, kReport = CmdProto::PlunderCmdReportPlunderResult;
// Both prices are in gold. A player without free raids who skips one opponent has paid 50 + 50 =
// 100.
constexpr int kMedal = 62401, kRaidPrice = 50, kSkipPrice = 50;

// Trophies and Gold read the client's model, not the server's save, so a check after a reply also
// shows that the game has applied it.
int Trophies() {
    return PlayerModel::Data().TrophyCount();
}
int Gold() {
    return PlayerModel::Data().CurrentGold();
}

// The helpers are static because the state they work on is static too. This lets the tests call
// them from lambdas that capture nothing.
class Raid : public VeteranGame {
protected:
    // Writes the player into the server's save and restarts, so earlier state of the client is
    // replaced. With `freeRaids` at 0, a search costs kRaidPrice. `creatures` above 5 still gives
    // a team of five, because GiveTeam takes them from a list of five.
    static void Begin(unsigned trophies, std::size_t creatures = 5, unsigned freeRaids = 3) {
        Server().Visit([=](Server::Call& call) {
            call.player.Essential().set_trophy(trophies);
            call.player.Home().mutable_plunder_data()->set_free_count(freeRaids);
            RaidSteps::GiveTeam(call, creatures);
        });
        // Must come last: the values above were changed on the server only, and the game gets to
        // know them when it starts again.
        Restart();
    }

    static void OpenWindow() {
        Press("plunderUIButton");
        WaitFor("the raid window", [] { return IsOpen("PlunderUI"); });
    }

    // Needs the raid window to be open. It returns in the observation phase, with the other garden
    // loaded and the raid already paid for: with three free raids, two are left.
    static void Match() {
        Press("plunderButton");
        WaitForOtherGarden();
    }

    // Restarts while the player is still only looking around, so no creature is out and no result
    // has been reported. The next OpenWindow then leads to TipInforUI, where confirmButton
    // continues the raid and closeBtn gives it up.
    static void BeginOneThatIsCutOff(unsigned trophies) {
        Begin(trophies);
        OpenWindow();
        Match();
        Restart();
    }

    // Chooses all cards first, then puts their creatures down with a single tap near the plants.
    // Name only cards that are not chosen and whose creatures are not out yet: a second tap takes
    // a choice back, and the card of a creature in the garden makes the view follow it. The first
    // creature put down ends the observation phase.
    static void PutDown(std::initializer_list<const char*> cards) {
        for (const char* card : cards) Press(Find(card), "choiceButton");
        Tap(NearThePlants());
    }

    // Counts pairs of plant and creature, so two creatures working on one plant count as two.
    // Entries whose work is not going on are skipped.
    static int CountGatherers() {
        int count = 0;
        for (const auto& [plant, data] : CollectMgr::allCollectData()) {
            for (const auto& [creature, work] : data.allMessage) count += work.IsWorking() ? 1 : 0;
        }
        return count;
    }

    // Compares for equality, so a phase that has already passed is not found any more and the wait
    // fails. The limit of 90 leaves room for the raid's own clock, which starts the battle at
    // second 55 if nobody declares war.
    static void WaitForPhase(PlunderInProgressUIState phase) {
        WaitFor("a phase", [phase] { return Model::PlunderProgressState == phase; }, 90);
    }

    // The close-up after the last blow is recognised by the slowed clock. Use it to act between
    // the decision of the fight and BattleOverPeriod.
    static void WaitForSlowMotion() {
        WaitFor("the close-up", [] { return FrameClock::TimeScale() < 1; });
    }

    // Checks the global state that a fight changes: the speed of the clock, the mask over the
    // scene, the fighting flags, the camera's movement, the pooled health bars and the handlers on
    // creatures. One of these left behind would disturb the home map or the next raid.
    static void ExpectNothingLeftOfTheFight() {
        EXPECT_EQ(FrameClock::TimeScale(), 1);
        EXPECT_FALSE(MapSceneMgr::Instance()->fullSceneMask->IsActive());
        EXPECT_FALSE(PlunderFightingMgr::IsFighting() || PlunderMgr::plunderTimingPause || IsOpen("LinkServerUI"));
        EXPECT_FALSE(CameraGestureMgr::Instance()->isCameraMoving || CameraGestureMgr::Instance()->isCameraScaling);
        EXPECT_THAT(MapMgr::hpSliderPool().GetOutPoolList(), IsEmpty());
        int figures = 0;
        // Walks the whole scene instead of the lists of the managers, because a creature that was
        // forgotten is missing from those lists. Creatures that are switched off do not count as
        // figures, but they must have lost their handlers as well.
        for (const SceneObject* root : Scene::Roots()) {
            for (const MapObject* object : root->GetAllBelow<MapObject>(true)) {
                if (!object->IsMonster()) continue;
                figures += object->IsOn() ? 1 : 0;
                EXPECT_FALSE(object->Event_BeAttacked.HasHandlers() ||
                             object->Event_DeathAnimationFinish.HasHandlers());
            }
        }
        // A raider or defender left standing makes `figures` larger than the manager's count, and
        // a creature of the home that was not shown again makes it smaller.
        EXPECT_EQ(figures, MonsterMgr::AllMonsterCount());
    }

    // The limit of 130 is longer than a raid's whole clock, which ends shortly after second 120,
    // so even a raid that nobody decides gets here in time.
    static void WaitForSettlement() {
        RaidSteps::WaitForSettlement(130);
        ExpectNothingLeftOfTheFight();
    }

    // Waits for the window and the map together, because the window alone does not prove that the
    // home map has finished loading. Only then do the checks of leftovers look at the right scene.
    static void WaitForHome() {
        WaitFor("the raid window at home", [] { return IsOpen("PlunderUI") && !MapMgr::isMapInitializeLoading; });
        EXPECT_EQ(GlobalVariable::GetGameState(), GameState::MainSceneMode);
        ExpectNothingLeftOfTheFight();
    }

    // Call it after WaitForSettlement, which waits until the settlement can be left.
    static void LeaveSettlement() {
        Press("returnPlunderButton");
        WaitForHome();
    }

    /// Opens the raid window, and fights against a new opponent until the victory is shown.
    static void WinWithoutReport() {
        // Stops at BattleOverPeriod, before retreatButton is pressed, so the caller can still
        // decide what happens to the report: hold it, cut the connection or kill the game.
        OpenWindow();
        Match();
        PutDown({"card1", "card2", "card3"});
        Press("declareWarButton");
        WaitFor("the fight", &PlunderFightingMgr::IsFighting);
        // Goes through a copy, because a death may change enemyCampList while the loop runs.
        for (MapObject* defender : std::vector(PlunderMgr::enemyCampList)) defender->DeductionHP(1'000'000);
        WaitForPhase(BattleOverPeriod);
    }

    /// Returns how many won raids the prize pool and the task of the seven-day event's last day have counted.
    static std::string CountedWins(int more = 0) {
        // `more` is added to both numbers, so a test can note the expected text before it wins.
        // With no wins counted yet, CountedWins(1) gives "prize pool 1, seven days 1", and
        // CountedWins() must give the same after the raid. An activity or task that is not found
        // counts as 0.
        int inPool = 0, inTask = 0;
        for (const auto& activity : ActivityTaskUIModel::allActivityData) {
            const GameProto::Activity_base_data& record = activity->Data();
            const bool isPool = record.activity_type() == GameProto::ACTIVITY_PRIZE_POOL;
            // The kind of activity is tested first, because prize_pool_data of another kind would
            // only read as a default message.
            if (isPool && record.prize_pool_data().type() == GameProto::ACTIVITY_PRIZE_POOL_PLUNDER_WIN)
                inPool = static_cast<int>(record.count());
        }
        for (const auto& task : QitianleModel::GetTaskListByDay(7)) {
            if (task.type == Qitianle_TaskType::PlunderWin) inTask = task.curCount;
        }
        return Format("prize pool {0}, seven days {1}", inPool + more, inTask + more);
    }

    /// Counts the stars that the window shows.
    static unsigned CountStars(const std::string& window) {
        // The stars have the same names in the raid's window and in the settlement, so the name of
        // the window must be part of the path, as in "PlunderSettlementUI/star1".
        unsigned stars = 0;
        for (const char* star : {"/star1", "/star2", "/star3"}) stars += IsShown(window + star) ? 1 : 0;
        return stars;
    }

    // Needs at least one raid event among the sent messages, because back() of an empty list is
    // undefined.
    static GameProto::Plunder_operate LastOperate() { return Sent<GameProto::Plunder_event>(kEvent).back().operate(); }
};

// Follows two raids in one session: the first is won with a harvest, the second is given up
// without a fight. The second one shows that score, stars, loot and list of damage of the first do
// not reappear, and the history at the end must hold both.
TEST_F(Raid, AWonRaidIsReportedOnceAndBringsItsHarvestHome) {
    Begin(20);
    // The view and the ball are noted before the player leaves, because the raid replaces the home
    // map. Both must be back in their places after the settlement.
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    const Vec3 ball = Receive({10101}).Object().Position();
    OpenWindow();
    Press("plunderButton");
    Wait(1);
    Picture("raid_0_search");
    WaitForOtherGarden();
    EXPECT_EQ(Defence::PlunderFreeTimes(), 2);
    EXPECT_THAT(Text("winText"), testing::StartsWith("+"));
    EXPECT_THAT(Text("failureText"), testing::StartsWith("-"));
    EXPECT_EQ(Text("selfTrophyMountText"), "20");
    EXPECT_EQ(Text("powerMountText"), "1.5K") << "of the player's own team";
    Press("ownBond1");
    WaitForWindow("YokeDetailUI");
    EXPECT_EQ(Text("YokeDetailUI/title"), "花园伙伴");
    Press("confirmButton");
    // Noted now, because the opponent's panel is gone when the history is compared at the end of
    // the test.
    const std::string loser = Text("opponent/nameText"), trophiesOfLoser = TextOf(Model::OtherPlayerTrophyMount);
    EXPECT_THAT(Texts(Find("opponent")), IsSupersetOf({TextOf(Model::enemyLevel), trophiesOfLoser}));
    Wait(0.5);
    Picture("raid_1_observation");
    EXPECT_NE(MusicTitle(), kMusicAtHome);

    PutDown({"card1", "card2"});
    EXPECT_EQ(Model::PlunderProgressState, SafetyPeriod);
    EXPECT_EQ(PlunderMgr::enterPlayerCampList.size(), 2u);
    EXPECT_TRUE(IsShown("card2/battleImage") && !IsShown("card3/battleImage"));
    // Moves the view far away first, so that following the creature brings it measurably nearer to
    // the middle of the screen.
    CameraGestureMgr::Instance()->MoveCameraInstant({-100, 100});
    const auto fromMiddle = [] {
        return Distance(OnScreen(PlunderMgr::enterPlayerCampList[1]->Object().Position()), GameWindow::Size() / 2);
    };
    const float before = fromMiddle();
    Press(Find("card2"), "choiceButton");
    EXPECT_LT(fromMiddle(), before) << "the view follows the creature whose card was tapped";
    for (int taps = 0; taps < 2; ++taps) Press(Find("card3"), "choiceButton");  // chooses the card, then takes it back
    Tap(NearThePlants() + Vec2(50, 0));
    EXPECT_EQ(PlunderMgr::enterPlayerCampList.size(), 2u) << "no card is chosen any more";
    EXPECT_FALSE(PlunderInProgressUICtrl::Instance()->fllowMapObject) << "the view no longer follows a creature";
    // A function rather than a value, because resizing the window moves the cards and the point
    // must be looked up again.
    const auto card = [] { return Simulated::ScreenPointOf(Find("card3")).value(); };
    GameWindow::Resize(2560, 1440);
    Wait(0.1);
    Pan(card(), card() + Vec2{180, 60});
    EXPECT_EQ(PlunderMgr::enterPlayerCampList.size(), 2u) << "a card that is dropped among the others is not played";
    GameWindow::Resize(1280, 720);
    Wait(0.1);
    // Card 4 is chosen and then card 3 is dragged, which must cancel the choice. If card 4 were
    // still chosen, the later PutDown would take the choice back and bring only card 5, giving 3 +
    // 1 = 4 creatures instead of 5.
    Press(Find("card4"), "choiceButton");
    const Vec2 plants = NearThePlants();
    Pan(card(), plants);
    ASSERT_EQ(PlunderMgr::enterPlayerCampList.size(), 3u);
    EXPECT_LT(Distance(OnScreen(PlunderMgr::enterPlayerCampList[2]->Object().Position()), plants), 50);
    PutDown({"card4", "card5"});
    EXPECT_EQ(PlunderMgr::enterPlayerCampList.size(), 5u) << "dropping a card has cancelled the choice of another one";
    MapObject& plant = *MapMgr::monsterHaverstList().back();
    EXPECT_TRUE(DoubleTap(plant));
    EXPECT_GT(std::ranges::count(PlunderMgr::enterPlayerCampList, &plant, &MapObject::TargetObject), 0)
        << "a double tap sends a creature to the plant";
    // Plants still standing plus harvests already made, so the sum stays right even if creatures
    // have begun to gather. With 10 plants in all and 3 harvests, 7 must remain. A doubled harvest
    // is still one entry and one plant.
    const std::size_t ripe = MapMgr::monsterHaverstList().size() + Model::AllCollectData.size();
    MapObject& harvester = *PlunderMgr::enterPlayerCampList[0];
    // Works on a copy of the table's row, so the raised rate does not change the shared row.
    MonsterAttributesData skills = *TableDataMgr::GetSingleMonsterAttributesData(harvester.Id());
    skills.collectCritRate = 10'001;
    harvester.InitializeCollectData(skills);  // this creature always harvests two at once
    Press("collectObjectFG");
    const auto isDoubled = [] {
        return std::ranges::count(Model::AllCollectData, 2, &PlunderRewardSendData::count) > 0;
    };
    WaitFor("harvests", [&] { return Model::AllCollectData.size() >= 3 && isDoubled(); });
    EXPECT_GT(Model::ScoreFormula(true), 0) << "harvests count for the stars";
    // The list is grouped by rarity and holds a count for each item, so the counts are added up
    // and not the entries. Harvests of 2, 1 and 1 are three entries in AllCollectData, but four
    // pieces of loot here.
    const auto countListedLoot = [] {
        int listed = 0;
        for (const auto& ofRarity : PlunderRewardUI::allRewardData) {
            for (const auto& [id, count] : ofRarity) listed += count;
        }
        return listed;
    };
    int gathered = 0;
    for (const auto& harvest : Model::AllCollectData) gathered += harvest.count;
    EXPECT_EQ(countListedLoot(), gathered) << "the open list of the loot grows with it";
    EXPECT_THAT(Texts(), IsSupersetOf({"战利品", "普通"}));
    Press("rewardOKButton");
    EXPECT_EQ(MapMgr::monsterHaverstList().size(), ripe - Model::AllCollectData.size())
        << "each plant can be harvested once";
    // There must be a creature at work before the pause, or the comparison after it would prove
    // nothing. The 20 seconds would be enough for harvests to end if the raid's clock went on.
    const int gatherers = CountGatherers();
    EXPECT_GT(gatherers, 0);
    Life::AppPaused(true);
    Wait(20);
    Life::AppPaused(false);
    EXPECT_EQ(CountGatherers(), gatherers) << "no harvest ends while the raid's clock stands still";
    Wait(1);
    Picture("raid_2_harvest");
    EXPECT_TRUE(Find("collectIcon").Get<Image>()->GetPicture()) << "the latest harvest";

    Press("PlunderInProgressUI/helpButton");
    Visit("PlunderAttributeInterUI");
    const float zoom = CameraGestureMgr::Instance()->OrthographicSize();
    Press("declareWarButton");
    // The clock must stand still during the intro after the declaration of war, so that the intro
    // costs the player no time.
    const float clock = Model::ProgressTimer;
    Wait(1.2);
    Picture("raid_3_intro");
    EXPECT_EQ(Model::ProgressTimer, clock);
    WaitFor("a hit", [] { return PlunderMgr::playerHurtDic.At(0).second > 0; });
    EXPECT_TRUE(IsShown("card1/bloodVolume"));
    const SceneObject& darkness = PlunderMgr::Instance()->plunderfinghtingMask->Object();
    EXPECT_TRUE(darkness.IsActive());
    Picture("raid_4_fight");
    WaitForSlowMotion();
    Picture("raid_5_close_up");
    WaitForPhase(BattleOverPeriod);
    const std::string timeLeft = Text("otherPhaseTimeText");
    Wait(3);
    Picture("raid_6_won");
    EXPECT_NE(Text("otherPhaseTimeText"), timeLeft) << "the time to harvest is limited";
    EXPECT_EQ(Text("retreatText"), L10NMgr::GetText(29300044)) << "the button now ends the raid instead of giving up";
    EXPECT_FALSE(darkness.IsActive());
    EXPECT_FLOAT_EQ(CameraGestureMgr::Instance()->OrthographicSize(), zoom) << "the close-up is over";
    EXPECT_NE(Text("progressText"), "0%");
    EXPECT_TRUE(IsShown("star1"));
    // Read before the raid is ended. The report may hold more stars than this, because a harvest
    // can still come in before the button is pressed, but never fewer.
    const int stars = Model::StarMount;
    const LeagueActivity_TaskData& allianceTask = BeginAllianceTask(TaskType::PlunderWinCount, 9);
    FailNext(CmdProto::AllianceCmdActTask, GameProto::GAME_COMMON_STATUS_SUCCESS);  // the server does not know the task
    // Two presses in a row must still lead to a single report and a single count in the alliance
    // task, as the checks below show.
    PressTwice("retreatButton");
    WaitForSettlement();
    EXPECT_EQ(allianceTask.CurrentCount(), 1);
    LeagueModel::ResetActivityTasks();
    Picture("raid_7_settlement");

    const auto reports = Sent<Report>(kReport);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_GE(static_cast<int>(reports[0].star()), stars);
    EXPECT_GE(reports[0].collect_list_size(), 3);
    EXPECT_GT(Trophies(), 20);
    EXPECT_GT(HurtInformationModel::TotalOf(HurtInformationModel::selfList), 0);
    // The raid began with 20 trophies, so the rest is the gain. If the player now has 50, the
    // texts must show "+30". Searching for "+30<" with the following bracket keeps the number from
    // matching only the beginning of a longer one.
    const std::string gain = TextOf(Trophies() - 20);
    EXPECT_TRUE(IsShown("resultWinText"));
    EXPECT_FALSE(IsShown("streakResultText")) << "one victory is no streak";
    EXPECT_EQ(CountStars("PlunderSettlementUI"), reports[0].star());
    EXPECT_THAT(Text("streakTrophyMountText"), HasSubstr("+" + gain + "<"));
    EXPECT_EQ(Text("sellTropyText"), "+" + gain);
    EXPECT_EQ(Text("segmentDesText"), "青铜 I");
    EXPECT_TRUE(IsShown("showHurtMsgButton"));
    EXPECT_TRUE(Find("rewardIconImage").Get<Image>()->GetPicture());
    Press("rewardButton");
    WaitForWindow("PlunderRewardUI");
    const int listedLoot = countListedLoot();
    Press("rewardOKButton");
    LeaveSettlement();
    EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), camera);
    EXPECT_EQ(TrophyBallMgr::allTrophyBallList().front()->Object().Position(), ball)
        << "pausing the game during the raid must not clear the saved position";
    EXPECT_THAT(InBalls(), Contains(kMedal));
    EXPECT_THAT(InBalls(), Contains(static_cast<int>(reports[0].collect_list(0).result())));
    // Adds the counts, so a doubled harvest gives two pieces. With 4 harvested pieces and 2 medals
    // the balls must hold 1 + 4 + 2 = 7 items, where the 1 is the item received before the raid.
    std::size_t harvested = 0;
    for (const auto& harvest : reports[0].collect_list()) harvested += harvest.count();
    const auto medals = static_cast<std::size_t>(std::ranges::count(InBalls(), kMedal));
    EXPECT_EQ(InBalls().size(), 1 + harvested + medals) << "all loot has joined the ball from before the raid";
    EXPECT_EQ(static_cast<std::size_t>(listedLoot), harvested + medals);
    EXPECT_GT(Find("plunderDailyStageProgress").Get<QelSlider>()->Value(), 0) << "the day's first victory";
    // The window is already closed at this point. Hiding it again must not clear the map a second
    // time, since that map is now the player's own.
    UIMgr::HideUI("PlunderInProgressUI");
    EXPECT_FALSE(MapMgr::MapGrids().IsEmpty()) << "closing the raid's window once more leaves the home map alone";
    EXPECT_EQ(Find("plunderCancelGroup").Get<AlphaGroup>()->Alpha(), 0) << "the search is over";
    EXPECT_EQ(Text("trophyNumberText"), TextOf(Trophies()));

    const int trophies = Trophies();
    Match();
    EXPECT_EQ(Defence::PlunderFreeTimes(), 1);
    EXPECT_THAT(Text("winText"), HasSubstr(">+2<")) << "the bonus for a second victory in a row";
    const std::string winner = Text("opponent/nameText");
    PutDown({"card1"});
    Wait(0.1);
    EXPECT_EQ(PlunderMgr::enterPlayerCampList.size(), 1u);
    EXPECT_EQ(Text("progressText"), "0%") << "a new raid begins without the score of the last one";
    EXPECT_EQ(CountStars("PlunderInProgressUI"), 0u);
    Press("retreatButton");
    WaitForSettlement();
    EXPECT_EQ(Sent<Report>(kReport).at(1).star(), 0u);
    EXPECT_EQ(CountStars("PlunderSettlementUI"), 0u);
    EXPECT_TRUE(IsShown("resultFailText") && !IsShown("resultWinText"));
    EXPECT_FALSE(IsShown("showHurtMsgButton")) << "nobody has fought";
    EXPECT_FALSE(IsShown("rewardButton")) << "there is no loot, not even that of the last raid";
    // The change is negative here, so a fall from 50 to 42 must appear as "-8" between the
    // brackets of the rich text.
    EXPECT_THAT(Text("streakTrophyMountText"), HasSubstr(">" + TextOf(Trophies() - trophies) + "<"));
    EXPECT_LT(Trophies(), trophies);
    LeaveSettlement();
    Press("battlePlaybackUIButton");
    constexpr int kWon = 30000003, kLost = 30000004;
    EXPECT_THAT(Texts(Row(0)), IsSupersetOf({winner, TextOf(Trophies() - trophies), L10NMgr::GetText(kLost)}));
    // The newest raid comes first, so the victory is in row 1. The element type is given
    // explicitly because the list mixes strings and literals, from which it cannot be deduced.
    EXPECT_THAT(Texts(Row(1)), IsSupersetOf<std::string>(
                                   {loser, trophiesOfLoser, gain, L10NMgr::GetText(kWon), "刚刚", "再次进攻", "4"}))
        << "with the levels of the defenders";
    const auto colorOf = [](int row) { return ColourOf(Find(Row(row), "ButtonAnimation")); };
    EXPECT_NE(colorOf(0), colorOf(1)) << "the button is grey after a victory";
    Picture("raid_history");
    Press(Row(1), "attackAgainButton");
    EXPECT_FALSE(IsOpen("LinkServerUI")) << "there is no revenge for a victory";
    Press("closeButton");
    EXPECT_EQ(MusicTitle(), kMusicAtHome);
    ExpectSameAfterRestart();
}

// Covers two interruptions of a drag: the window loses its focus while a card is held, and the
// battle begins while a creature is held.
TEST_F(Raid, ACreatureThatThePlayerHoldsWhenTheFightBeginsGoesOnFighting) {
    Begin(330);
    OpenWindow();
    Match();
    // Presses and moves without a release, so the card stays in the hand while the focus is lost.
    Simulated::Press(Simulated::ScreenPointOf(Find("card1")).value());
    Frame();
    Simulated::Move(NearThePlants());
    Frame();
    EXPECT_TRUE(PlunderInProgressUICtrl::Instance()->dragItem);
    // SDL's event queue must be running before an event can be pushed. The event then reaches the
    // game in the way a real loss of focus would.
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    SDL_Event focusLost{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
    SDL_PushEvent(&focusLost);
    Wait(0.5);
    EXPECT_EQ(Model::PlunderProgressState, ObservationPeriod) << "the card has returned, so the raid has not begun";

    PutDown({"card1"});
    const MapObject& raider = *PlunderMgr::enterPlayerCampList.at(0);
    Press(Find("card1"), "choiceButton");  // the view follows the creature until it is dragged
    // The creature stays held until Release below. While it is held the view must stand still: a
    // view that follows the creature under the pointer would move it further, and so never come to
    // rest.
    ASSERT_TRUE(Hold(raider, raider.Object().Position() + Vec3(1, 0)));
    EXPECT_TRUE(raider.IsDraged());
    const Vec3 view = CameraGestureMgr::Instance()->CameraPosition();
    Wait(0.5);
    EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), view) << "the view runs away with the creature";
    // Nobody declares war here, as the pointer is busy holding the creature, so the raid's clock
    // has to start the battle.
    WaitForPhase(BattlePeriod);
    // Letting go in the pause between two attacks is the delicate moment: the creature must still
    // have one of the defenders as its target afterwards.
    WaitFor("a pause between two attacks", [&] { return raider.CurrentStatusName() == StatusName::AttackRear; });
    Release();
    EXPECT_THAT(PlunderMgr::enemyCampList, Contains(raider.TargetObject()));
}

// Checks that neither the fight moves the view nor the creatures crowd into one spot, with the
// whole team against a full garden.
TEST_F(Raid, ItsFightersStandApartWhileTheViewStays) {
    Begin(330);
    OpenWindow();
    Match();
    PutDown({"card1", "card2", "card3", "card4", "card5"});
    Press("declareWarButton");
    WaitFor("the fight", &PlunderFightingMgr::IsFighting);
    const auto view = [] { return CameraGestureMgr::Instance()->CameraPosition(); };
    const Vec3 atStart = view();
    EXPECT_LT(Distance(atStart.XY(), PlunderMgr::enterPlayerCampList.front()->Object().Position().XY()), 1);
    Wait(10);
    Picture("raid_crowd");
    EXPECT_EQ(view(), atStart);
    std::vector<Vec2> places;
    for (const auto* squad : {&PlunderFightingMgr::PlayerSquad(), &PlunderFightingMgr::EnemySquad()}) {
        for (const MapObject* creature : *squad) places.push_back(creature->Object().Position().XY());
    }
    // Enough creatures must still be alive, or a large distance between a few survivors would say
    // nothing about crowding.
    ASSERT_GT(places.size(), 7u);
    float closest = 100;
    // Compares each pair once, as `j` stays below `i`: 8 creatures give 28 pairs. The smallest
    // distance must stay above 1.
    for (std::size_t i = 0; i < places.size(); ++i) {
        for (std::size_t j = 0; j < i; ++j) closest = std::min(closest, Distance(places[i], places[j]));
    }
    EXPECT_GT(closest, 1);
}

// Lets the clock alone drive a raid in which no creature is put down. The clock starts again when
// the observation ends, so second 30 belongs to the observation, while 25 and 55 count from the
// beginning of the safe time.
TEST_F(Raid, RunsThroughAllPhasesWithoutTouchesAndReportsOnce) {
    Begin(20);
    OpenWindow();
    Match();
    // The label shows whole seconds, cut off and not rounded: with 30 in all and a clock at 12.4,
    // 17.6 are left and the text must be "17".
    const auto expectClock = [](const char* label, float wholeTime) {
        EXPECT_EQ(Text(label), TextOf(static_cast<int>(wholeTime - Model::ProgressTimer)));
    };
    // Stops one second before the expected change, checks that the phase has not changed and that
    // the countdown is right, then goes half a second past it. For second 30 and a clock at 15, it
    // waits 14 and looks at 29, then waits 1.5 and looks at 30.5.
    const auto expectAt = [&](PlunderInProgressUIState phase, float second) {
        const PlunderInProgressUIState before = Model::PlunderProgressState;
        Wait(second - 1 - Model::ProgressTimer, 0.25);
        EXPECT_EQ(Model::PlunderProgressState, before);
        if (before == ObservationPeriod) {
            expectClock("observationTimeText", Model::OBSERVATION_TIME);
        } else {
            expectClock("otherPhaseTimeText", Model::ALL_TIME);
        }
        Wait(1.5, 0.25);
        EXPECT_EQ(Model::PlunderProgressState, phase);
    };
    Wait(15, 0.25);
    // Paused time must not count: 15 seconds played and 20 paused would be 35, past the end of the
    // observation at 30, yet expectAt must still find the observation at second 29.
    Life::AppPaused(true);  // minimises the game
    Wait(20, 0.25);
    Life::AppPaused(false);
    expectAt(SafetyPeriod, 30);
    // The safe time began about half a second ago and lasts until second 25, so after 12 more
    // seconds the slider stands near the middle.
    Wait(12, 0.25);
    EXPECT_THAT(Find("safeSlider").Get<QelSlider>()->Value(), testing::AllOf(testing::Gt(0.3f), testing::Lt(0.7f)))
        << "half of the safe time is over";
    expectAt(ProbabilityTriggerPeriod, 25);
    Picture("raid_alarm");
    EXPECT_TRUE(IsShown("redLightGroup"));
    expectAt(BattlePeriod, 55);
    EXPECT_FALSE(IsShown("redLightGroup")) << "the alarm is over";
    EXPECT_EQ(Tip(), L10NMgr::GetText(29300031));

    // Holding the reply keeps the raid at the point where it has ended but no settlement is shown,
    // so the button can be checked there.
    HoldReplies(kReport);
    // Brings the clock from about 55.5 to 121.5, just before the end, when nothing may have been
    // reported yet. The next 2 seconds cross the end.
    Wait(66, 0.5);
    EXPECT_EQ(CountSent(kReport), 0);
    expectClock("otherPhaseTimeText", Model::ALL_TIME);
    Wait(2, 0.5);
    EXPECT_FALSE(CanPress("retreatButton")) << "the raid has ended";
    ReleaseReplies();
    WaitForSettlement();
    ASSERT_EQ(CountSent(kReport), 1);
    EXPECT_EQ(Sent<Report>(kReport)[0].star(), 0u);
}

// Several things can end a fight at nearly the same moment, such as deaths on both sides and the
// clock. However they coincide, one report and one settlement must follow, and the raid after it
// must begin normally.
TEST_F(Raid, EndsOnceHoweverTheLastRaidersFall) {
    Begin(2000, 2);
    OpenWindow();
    const auto strike = [](std::size_t raider) { PlunderMgr::playerCampList.at(raider)->DeductionHP(1'000'000); };
    // Each entry names an ending and brings it about once the fight runs. The first does nothing
    // and leaves the two raiders to strong defenders. The victory against the clock must stay
    // last, because the check of the stars after the loop looks at the last raid.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"shot down", [] {}},
        {"the first one's death ends the fight while the last one still fades",
         [&] {
             strike(0);
             // Short enough that the second raider dies while the first death is still being
             // played.
             Wait(0.2);
             EXPECT_TRUE(IsShown("card1/dieImage") && !IsShown("card2/dieImage"));
             strike(1);
         }},
        {"together with the last defender",
         [&] {
             // No time passes between these blows, so both sides lose their last fighters
             // together.
             for (MapObject* defender : std::vector(PlunderMgr::enemyCampList)) defender->DeductionHP(1'000'000);
             strike(0);
             strike(1);
         }},
        {"time over in slow motion",
         [&] {
             for (MapObject* defender : std::vector(PlunderMgr::enemyCampList)) defender->DeductionHP(1'000'000);
             WaitForSlowMotion();
             // Sets the clock to its end while the victory is still shown in slow motion, so that
             // both endings want to finish the raid.
             Model::ProgressTimer = Model::ALL_TIME;
         }},
    };
    for (const auto& [end, bringAbout] : ends) {
        SCOPED_TRACE(end);
        // Forgets the reports of the raid before, so that the count below belongs to this raid
        // alone.
        ForgetSent();
        Match();
        PutDown({"card1", "card2"});
        Press("declareWarButton");
        WaitFor("the fight", &PlunderFightingMgr::IsFighting);
        bringAbout();
        WaitForSettlement();
        ASSERT_EQ(CountSent(kReport), 1);
        Wait(0.5);
        // A change of trophies can lead to another tier, whose window would cover the settlement's
        // button. It does not appear after each raid, so it is closed only if it is open.
        if (IsOpen("SegmentChangeUI")) UIMgr::HideUI("SegmentChangeUI");
        LeaveSettlement();
    }
    EXPECT_EQ(Sent<Report>(kReport)[0].star(), 3u)
        << "the last defender had fallen before the time was over, and nobody of the new team";
    // Raiders that fell are not lost: both still belong to the line-up after four raids.
    EXPECT_EQ(PlunderUIModel::GetCurrentBattleLineUpMount(), 2);
}

// The trophies of the win and the reduction at the season's end must both take effect, one after
// the other: the win at the settlement, the reduction once the player is home.
TEST_F(Raid, AWinBringsTrophiesEvenIfTheSeasonEndsMeanwhile) {
    constexpr unsigned kTrophies = 2000;
    Begin(kTrophies);
    // Moves time forward to the given number of seconds before the season ends. With 500,000
    // seconds left and 20 wanted, it skips 499,980.
    const auto skipToItsLast = [](int seconds) {
        Server().Visit([](Server::Call& call) { call.Saved<ServerSave::Plunder>().set_has_fought(true); });
        Skip(std::chrono::seconds(static_cast<int>(PlunderArenaUIModel::WeekTime()) - seconds));
    };
    // Leaves so little time that the season ends during the raid, which the check of WeekTime
    // after the fight confirms.
    skipToItsLast(20);
    OpenWindow();
    Match();
    PutDown({"card1", "card2", "card3", "card4", "card5"});
    Press("declareWarButton");
    WaitForPhase(BattleOverPeriod);
    EXPECT_GT(PlunderArenaUIModel::WeekTime(), 6 * 24 * 3600) << "the next season has begun";
    Press("retreatButton");
    WaitForSettlement();
    Picture("raid_over_the_season");
    EXPECT_GT(Trophies(), static_cast<int>(kTrophies));
    LeaveSettlement();
    WaitForWindow("SegmentChangeUI");
    EXPECT_LT(Trophies(), static_cast<int>(kTrophies)) << "now the season takes its share";
    Press("commentButton");

    const int before = Trophies();
    // The same change without a raid: 5 seconds are left and the test waits 10, with the raid
    // window open all the time.
    skipToItsLast(5);
    Wait(10);
    EXPECT_LT(Trophies(), before) << "the season also ends while the window is open";
}

// Starts just below the next tier, so that one victory crosses the border. The window of the new
// tier must appear although the player leaves the settlement at once, and must not appear again
// when the raid window is opened anew.
TEST_F(Raid, ANewTierIsCelebratedOnceEvenIfTheSettlementIsLeftAtOnce) {
    Begin(95);
    WinWithoutReport();
    Press("retreatButton");
    WaitForSettlement();
    HastyTap(Simulated::ScreenPointOf(Find("returnPlunderButton")).value());
    WaitForWindow("SegmentChangeUI");
    EXPECT_TRUE(IsOpen("PlunderUI"));
    Press("commentButton");
    Press("PlunderUI/closeButton");
    OpenWindow();
    Wait(1);
    EXPECT_EQ(Top(), "PlunderUI");
    EXPECT_EQ(Text("ownTier"), "II");
}

// Goes through the prices of a raid from search to search: gold is taken only for an opponent that
// is really shown, later skips cost diamonds, and neither broken connections nor hasty taps may be
// paid for.
TEST_F(Raid, ASearchCostsOnlyWhenItFindsSomebody) {
    Begin(20, 5, 0);
    // Two victories in a row, so the next one would be the third and its bonus must be shown.
    // Skipping an opponent later ends this streak.
    Server().Visit([](Server::Call& call) { call.Saved<ServerSave::Plunder>().set_streak(2); });
    const int gold = Gold();
    OpenWindow();
    EXPECT_EQ(Text("plunderButton/normol"), TextOf(kRaidPrice));
    CutAtNext(kEvent);
    Press("plunderButton");
    Reconnect();

    // An answer with a recognisable opponent, 7, meant for the search that is cancelled next. It
    // is held back until a later search is running, and the game must not take it for the reply to
    // that one.
    GameProto::Plunder_response stale;
    stale.set_state(GameProto::PLUNDER_WAR_STATE_SUCCESS);
    stale.set_dest_user_id(7);
    HoldReplies(kEvent);
    AnswerNext(kEvent, stale);
    Press("plunderButton");
    Wait(1);
    // The place is noted while the button is shown, because the second tap lands there after the
    // search has been cancelled.
    const Vec2 cancel = Simulated::ScreenPointOf(Find("plunderCancelButton")).value();
    Press("plunderCancelButton");
    Wait(0.9);
    ForgetSent();
    HastyTap(cancel);
    EXPECT_EQ(CountSent(kEvent), 0) << "a second tap must not start a new search";
    Press("plunderButton");
    Wait(1);
    // Closing the window must cancel a search as the button does. The gold is compared after all
    // three failed attempts: the cut one, the cancelled one and the closed one.
    Press("PlunderUI/closeButton");
    EXPECT_EQ(Top(), "MainUI");
    OpenWindow();
    EXPECT_EQ(Gold(), gold);
    Press("plunderButton");
    Wait(1);
    ReleaseReplies();
    WaitForOtherGarden();
    EXPECT_NE(Model::enemyId, 7) << "the reply to the cancelled search must be ignored";
    EXPECT_EQ(Gold(), gold - kRaidPrice);

    Press("goldBar");
    WaitForWindow("ItemInfoUI");
    Press("closeBtn");

    EXPECT_THAT(Text("winText"), HasSubstr(">+4<")) << "the bonus for a third victory in a row";
    // With a streak at stake, the first press only asks for confirmation, and the raid's clock
    // waits until oKButton is pressed.
    Press("nextPlayerButton");
    Wait(0.5);
    Picture("raid_streak");
    EXPECT_EQ(Text("scoreText"), Text("winText")) << "what is at stake";
    EXPECT_FALSE(Model::StartTiming);
    Press("oKButton");
    EXPECT_TRUE(Model::StartTiming);
    // The game must repeat this search by itself after reconnecting, and it may be paid only once:
    // the gold falls by 50 for the raid and 50 for this skip, 100 in all.
    CutAtNext(kEvent);
    Press("nextPlayerButton");
    Reconnect();
    WaitFor("the opponent of the repeated search", [] { return Model::NextCount == 1; });
    EXPECT_TRUE(Model::StartTiming && !IsOpen("LinkServerUI"));
    EXPECT_EQ(Gold(), gold - kRaidPrice - kSkipPrice);
    const int second = Model::enemyId;
    EXPECT_EQ(Text("opponent/nameText"), Model::enemyPlayerData->name());
    EXPECT_EQ(Text("opponent/enemyTrophyText"), TextOf(Model::OtherPlayerTrophyMount));
    EXPECT_THAT(Text("costMountText"), EndsWith("coin> 50"));
    EXPECT_THAT(Text("winText"), HasSubstr(">+0<")) << "the streak has ended";

    // Makes the next skip the last one that costs gold. Of the 20 quick taps only one may buy an
    // opponent. The price after it is in diamonds, and the remaining taps must not pay it.
    Model::NextCount = 2;
    const int gems = PlayerModel::Data().CurrentGem();
    const Vec2 place = Simulated::ScreenPointOf(Find("nextPlayerButton")).value();
    for (int taps = 0; taps < 20; ++taps) {
        HastyTap(place);
        Wait(0.4);
    }
    EXPECT_NE(Model::enemyId, second);
    EXPECT_EQ(Gold(), gold - kRaidPrice - 2 * kSkipPrice);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems) << "taps meant for a price in gold must not pay with gems";
    EXPECT_TRUE(IsShown("gemBar") && !IsShown("goldBar"));
    EXPECT_THAT(Text("costMountText"), EndsWith("diamond> 10"));
    Press("gemBar");
    WaitForWindow("ShopUI");
    Wait(Model::OBSERVATION_TIME, 0.25);
    Visit("ShopUI");
    // The time already used up with this opponent. After the paid skip the clock must show less,
    // since the new opponent gives the full time again.
    const float observed = Model::ProgressTimer;
    Press("nextPlayerButton");
    WaitFor("the opponent paid with diamonds", [] { return Model::NextCount == 4; });
    EXPECT_LT(Model::ProgressTimer, observed) << "the time to look around begins again";
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems - 10);
    Wait(1);
    EXPECT_THAT(Texts(Find("gemBar")), Contains(TextOf(gems - 10)));
    // One more than the player owns, so with 90 diamonds the price is 91 and the purchase must
    // fail.
    NextOpponent::nextConstGem = PlayerModel::Data().CurrentGem() + 1;
    Press("nextPlayerButton");
    WaitForWindow("CurrencyNotEnoughUI");
    Wait(Model::OBSERVATION_TIME, 0.25);
    Press("closeBtn");
    EXPECT_EQ(Model::PlunderProgressState, ObservationPeriod) << "the raid waits while the player buys diamonds";

    // No creature was put down, so the player may go home without a report and without a defeat.
    Press("returnButton");
    WaitForHome();
    EXPECT_EQ(CountSent(kReport), 0);
    Press("closeButton");
    ExpectSameAfterRestart();
    Restart();
    OpenWindow();
    EXPECT_EQ(Top(), "PlunderUI") << "a raid that was left is not offered again";
    Match();
    EXPECT_THAT(Text("costMountText"), EndsWith("coin> 50")) << "each raid begins with the lower price";
}

// A raid that was cut off is offered again and costs nothing more. Starting another fight would
// replace it, so each way to do that must lead to the offer first. After signing out in the
// middle, the next player must not inherit it.
TEST_F(Raid, CanBeContinuedForFreeButOnlyByItsPlayer) {
    Begin(300);
    OpenWindow();
    Match();
    const int opponent = Model::enemyId;
    // Gives the player a shield for one more hour. Continuing the raid then needs a second
    // confirmation, which goOnWithoutShield answers.
    Server().Visit([](Server::Call& call) {
        call.player.Home().mutable_plunder_data()->set_shield_break_time(static_cast<unsigned>(call.Now() + 3600));
    });
    Restart();
    OpenWindow();
    WaitForWindow("TipInforUI");
    Picture("raid_cut_off");
    const auto goOnWithoutShield = [] {
        Press("TipInforUI/confirmButton");
        Press("ConfirmUI/yesButton");
    };
    // Empties the line-up but keeps it, so it can be put back after the refusal has been checked.
    const PlunderLineUp team = std::exchange(PlunderUIModel::battleLineUpList, {});
    goOnWithoutShield();
    EXPECT_EQ(Tip(), L10NMgr::GetText(29300008)) << "without a team, the raid could only be lost";
    PlunderUIModel::battleLineUpList = team;
    // Adds an attack to the history, so that the list has a row whose button can start another
    // fight.
    History::UpdateAttackList({}, opponent, 0, false, false, -1, {}, 20, {});
    const std::function<void()> otherFights[] = {[] { Press("plunderButton"); },
                                                 [] { PlunderArenaUIModel::PlunderBattleStart(5001); },
                                                 [] {
                                                     Press("battlePlaybackUIButton");
                                                     Press(Row(0), "attackAgainButton");
                                                 }};
    // Answering the last question with no must leave the raid as it was, so that the next attempt
    // meets the same offer again.
    for (const auto& begin : otherFights) {  // each would replace the raid
        begin();
        Press("TipInforUI/confirmButton");
        Press("ConfirmUI/noButton");
    }
    Press("attackAgainButton");
    goOnWithoutShield();
    WaitForOtherGarden();
    EXPECT_EQ(Model::enemyId, opponent);
    // Three free raids minus the first search: continuing has not used up another one.
    EXPECT_EQ(Defence::PlunderFreeTimes(), 2);

    PutDown({"card1", "card2"});
    Press("declareWarButton");
    Wait(1);
    SignOut();
    ExpectNothingLeftOfTheFight();
    SignInAsNewPlayer();
    EXPECT_THAT(PlunderUIModel::abnormalData, IsEmpty()) << "the raid belonged to another player";
    EXPECT_EQ(CountSent(kReport), 0);
}

// Runs once with the last free raid and once without any. Either way no free raid is left after
// the restart, but only the second run has paid 50 gold.
TEST_F(Raid, CountsAsPlayingAfterAnotherDeviceWasUsed) {
    for (const unsigned freeRaids : {1u, 0u}) {
        SCOPED_TRACE(freeRaids);
        Begin(330, 5, freeRaids);
        Order("other-device");
        Restart();
        const int gold = Gold();
        OpenWindow();
        Match();
        EXPECT_FALSE(OtherDevice::IsOnlyLooking());
        Restart();
        EXPECT_EQ(Defence::PlunderFreeTimes(), 0);
        EXPECT_EQ(Gold(), freeRaids > 0 ? gold : gold - kRaidPrice);
        OpenWindow();
        WaitForWindow("TipInforUI");
        // Ends the fight on the server without telling the client, which still shows its offer.
        // Confirming it must then lead to a message and not into a garden.
        Server().Visit([](Server::Call& call) { Server::EndFight(call.Saved<ServerSave::Plunder>()); });
        Press("TipInforUI/confirmButton");
        EXPECT_EQ(Tip(), L10NMgr::GetText(30000008)) << "the raid has ended on the other device";
        Press("closeButton");
    }
}

// The body serves two roles: it plays the game that is killed and, where IsAfterKill holds, the
// game that is started afterwards. The test goes on after Kill, so it can try two moments of the
// same raid. The note passed to Kill tells the started game what to expect.
TEST_F(Raid, IsOfferedAgainAfterAKill) {
    if (IsAfterKill()) {
        OpenWindow();
        WaitForWindow("TipInforUI");
        Press("closeBtn");
        CatchUp();
        const bool hasFought = CountSent(kReport) > 0;
        // Builds the same text as the notes: "left 0" if no result was reported and the balls are
        // empty, or "lost 3" if the raid counts as a defeat but its three harvested pieces have
        // come home.
        EXPECT_EQ(Format("{0} {1}", hasFought ? "lost" : "left", InBalls().size()), NoteBeforeKill());
        return;
    }
    Begin(330);
    OpenWindow();
    Press("plunderButton");
    // The used free raid shows that the server has accepted the search, while the other garden
    // need not be loaded yet. A kill at this moment must leave a raid that can still be given up
    // without a defeat.
    WaitFor("the payment", [] { return Defence::PlunderFreeTimes() == 2; });
    Kill("left 0");
    WaitForOtherGarden();
    PutDown({"card1", "card2"});
    WaitFor("a harvest", [] { return !Model::AllCollectData.empty(); });
    int harvested = 0;
    for (const auto& harvest : Model::AllCollectData) harvested += harvest.count;
    Kill(Format("lost {0}", harvested));
}

// Once the victory is shown, the result must survive the end of the game. The game started after
// the kill has to send the report, with stars and harvest, without offering the raid again.
TEST_F(Raid, AShownVictoryCountsEvenIfTheGameEndsBeforeItsReport) {
    if (IsAfterKill()) {
        CatchUp();
        ASSERT_EQ(CountSent(kReport), 1);
        const Report report = Sent<Report>(kReport)[0];
        EXPECT_GT(report.star(), 0u);
        EXPECT_GT(report.collect_list_size(), 0);
        EXPECT_GT(Trophies(), 330);
        EXPECT_TRUE(History::PlunderHistoryAttackList.at(0)->win_flag());
        OpenWindow();
        EXPECT_EQ(Top(), "PlunderUI") << "there is no raid to continue";
        return;
    }
    Begin(330);
    OpenWindow();
    Match();
    PutDown({"card1", "card2", "card3"});
    // Harvest first, so that the report sent after the kill has loot to carry.
    WaitFor("a harvest", [] { return !Model::AllCollectData.empty(); });
    Press("declareWarButton");
    WaitFor("the fight", &PlunderFightingMgr::IsFighting);
    for (MapObject* defender : std::vector(PlunderMgr::enemyCampList)) defender->DeductionHP(1'000'000);
    WaitForPhase(BattleOverPeriod);
    Wait(0.2);
    Kill();
    EXPECT_EQ(CountSent(kReport), 0) << "the raid goes on";
    // The second kill comes after the game has saved its state on closing, which must not replace
    // the noted victory by an unfinished raid.
    Model::RefreshDataOnDropped();  // as when the player closes the game
    Kill();
}

// Activities count a win on the client's side too, so a repeated report could count it twice and a
// lost one not at all. Both cases are tried: the request never arrives, or only its reply is lost.
TEST_F(Raid, AWinCountsOnceForActivitiesEvenIfItsReplyIsLost) {
    if (IsAfterKill()) {
        CatchUp();
        EXPECT_EQ(CountedWins(), NoteBeforeKill());
        Restart();
        CatchUp();
        EXPECT_EQ(CountedWins(), NoteBeforeKill()) << "after another restart";
        return;
    }
    Begin(330);
    Restart(6 * 24h);  // until the last of the seven days
    for (const bool isAccepted : {false, true}) {
        SCOPED_TRACE(isAccepted ? "the server has accepted the result" : "the server has not received the result");
        // Noted before the raid, so each round expects exactly one more than it started with: from
        // 0, the first round expects 1 and the second 2.
        const std::string expected = CountedWins(1);
        WinWithoutReport();
        if (isAccepted) {
            HoldReplies(kReport);
        } else {
            CutAtNext(kReport);
        }
        Press("retreatButton");
        // The killed game and this one must each come to the same count. The started game checks
        // it against this note, and once more after another restart.
        Kill(expected);
        if (isAccepted) LoseReplies();
        Reconnect();
        CatchUp();
        EXPECT_EQ(CountedWins(), expected);
    }
    ExpectSameAfterRestart();
}

// The report goes out several times because no reply has arrived, and the replies then come late.
// Three sent reports must still add only one win.
TEST_F(Raid, ALateWinCountsOnceEvenIfItsReportIsSentTwice) {
    Begin(330);
    Restart(6 * 24h);  // until the last of the seven days
    const std::string expected = CountedWins(1);
    WinWithoutReport();
    CutAtNext(kReport);
    Press("retreatButton");
    HoldReplies(kReport);
    Reconnect();

    // Coming home sends the report again, because it still has no reply.
    Press("chapterButton");
    Press("ChapterSelectUI/backBaseCampButton");
    WaitFor("the home map", [] { return Top() == "MainUI" && !MapMgr::isMapInitializeLoading; });
    // Set before the held replies are let go, so a report that follows them meets a broken
    // connection again.
    CutAtNext(kReport);
    ReleaseReplies();
    Reconnect();
    CatchUp();
    EXPECT_EQ(CountSent(kReport), 3);
    EXPECT_EQ(CountedWins(), expected);
}

// Breaks the connection at each step of a raid that asks the server something: continuing it,
// searching for the next opponent and learning what is at stake. The player must be able to go on
// after each break.
TEST_F(Raid, LostRepliesLoseNeitherTheRaidNorItsResult) {
    BeginOneThatIsCutOff(330);
    OpenWindow();
    HoldReplies(kEvent);
    Press("confirmButton");
    LoseReplies();
    Reconnect();
    WaitForWindow("TipInforUI");
    Press("confirmButton");
    WaitForOtherGarden();

    const auto waitForSearches = [](int count) {
        WaitFor("the next opponent", [=] { return Model::NextCount == count; });
    };
    // Two searches in a row get no answer in time. They must not count as skips: the first search
    // that succeeds afterwards still brings NextCount to 1.
    HoldReplies(kEvent);
    Press("nextPlayerButton");
    for (int searches = 0; searches < 2; ++searches) {
        Wait(21, 0.25);  // then the game stops waiting, and closes the connection
        Reconnect();
    }
    EXPECT_TRUE(CanPress("nextPlayerButton")) << "the player can go on";
    ReleaseReplies();
    for (const bool hasReply : {false, true}) {  // if true, only the animation of the search is still running
        if (!hasReply) HoldReplies(kEvent);
        Press("nextPlayerButton");
        CatchUp();
        LoseReplies();
        Reconnect();
        waitForSearches(hasReply ? 2 : 1);
        EXPECT_TRUE(Model::StartTiming && !IsOpen("LinkServerUI"));
    }
    Press("nextPlayerButton");
    HoldReplies(kEvent);
    waitForSearches(3);
    // The opponent is shown already, but the trophies at stake come with a reply that is still
    // held. After the reconnect the label must show a number again.
    EXPECT_EQ(Text("winText"), "?");
    LoseReplies();
    Reconnect();
    EXPECT_THAT(Text("winText"), testing::StartsWith("+"));
    PutDown({"card1"});
    Press("retreatButton");
    WaitForSettlement();
    EXPECT_LT(Trophies(), 330) << "the server has counted the fight";
}

TEST_F(Raid, IsOfferedAgainEvenIfTheGuidesLastWordsWereNeverRead) {
    ReopenGuides({TutorialSection::PlunderWin, TutorialSection::PlunderFail});
    BeginOneThatIsCutOff(330);
    OpenWindow();
    WaitForWindow("TipInforUI");
    Press("confirmButton");
    WaitForOtherGarden();
}

// A new fight replaces the one that was cut off, so the old one must not come back afterwards.
TEST_F(Raid, IsNotOfferedAgainOnceAnotherFightHasEnded) {
    BeginOneThatIsCutOff(330);
    ASSERT_TRUE(PlunderUIModel::abnormalPlunderEvent);
    // Starts the fight directly, past the question that would first offer the raid that was cut
    // off.
    PlunderArenaUIModel::StartPlunder(5001);
    RaidSteps::WaitForSettlement(130);
    EXPECT_EQ(CountSent(kReport), 1);
    Press("returnPlunderButton");
    ExpectNothingLeftOfTheFight();
    OpenWindow();
    EXPECT_EQ(Top(), "PlunderUI");
}

// Declining the offer has two outcomes. If no creature was put down, the server is only told that
// the player quits. If the raid had begun, it is reported as a defeat, but what was harvested
// still comes home.
TEST_F(Raid, GivingUpABegunRaidIsALossThatKeepsItsHarvest) {
    BeginOneThatIsCutOff(330);
    OpenWindow();
    Press("closeBtn");
    CatchUp();
    EXPECT_EQ(LastOperate(), GameProto::PLUNDER_OPERATE_QUIT);
    EXPECT_EQ(Trophies(), 330) << "the player had only looked";

    Match();
    PutDown({"card1", "card2"});
    WaitFor("a harvest", [] { return !Model::AllCollectData.empty(); });
    const int harvest = Model::AllCollectData[0].rewardId;
    Model::RefreshDataOnDropped();  // as when the player closes the game
    Restart();
    // Fills the home with as many balls as the limit for raids allows, so the harvest has to
    // arrive even then. The restart makes the game load this state anew.
    for (int balls = 0; balls < GlobalVariable::MAX_TROPHY_BALL_COUNT_FOR_PLUNDER; ++balls) Receive({kMedal});
    Restart();
    OpenWindow();
    Press("closeBtn");
    CatchUp();
    ASSERT_EQ(CountSent(kReport), 1);
    // The report names the whole team of five, although only two creatures were put down.
    EXPECT_EQ(Sent<Report>(kReport)[0].army_data().army_size(), 5);
    EXPECT_LT(Trophies(), 330);
    EXPECT_EQ(Text("trophyNumberText"), TextOf(Trophies()));
    EXPECT_THAT(InBalls(), Contains(harvest));
    EXPECT_EQ(History::PlunderHistoryAttackList.at(0)->trophy_change(), Trophies() - 330);
    Press("closeButton");
    ExpectSameAfterRestart();
}

// Breaks the connection during the intro, during the slow motion and while the report waits for
// its reply. The first two must not disturb the fight, and the last must not cost the player the
// loot.
TEST_F(Raid, GoesOnWithoutAConnectionAndALostReplyLosesNothing) {
    Begin(20);
    OpenWindow();
    Match();
    PutDown({"card1", "card2", "card3"});
    Press(Find("card4"), "choiceButton");
    Press("declareWarButton");
    CutConnection();
    Reconnect();
    WaitFor("the fight", &PlunderFightingMgr::IsFighting);
    // A chosen card stands higher than the others, so its height tells whether the choice is still
    // there. Card 5 was never touched and serves as the measure.
    const auto heightOf = [](const char* card) {
        return Simulated::ScreenPointOf(Find(Find(card), "plunderInProgressItem")).value().y;
    };
    EXPECT_NEAR(heightOf("card4"), heightOf("card5"), 1) << "the declaration of war cancels the choice";
    Tap(NearThePlants());
    EXPECT_FALSE(IsShown("card4/battleImage"));
    PutDown({"card4"});
    const MapObject& reinforcement = *PlunderMgr::enterPlayerCampList.back();
    EXPECT_TRUE(reinforcement.TargetObject() && reinforcement.HpSlider())
        << "a creature that arrives during the fight joins it";
    for (MapObject* defender : std::vector(PlunderMgr::enemyCampList)) defender->DeductionHP(1'000'000);
    WaitForSlowMotion();
    CutConnection();
    Reconnect();
    WaitForPhase(BattleOverPeriod);

    constexpr unsigned kTrophiesForNineMedals = 5500;
    // Raised on the server only, so the client cannot work out the medals by itself. They can
    // arrive only with what the server sends after the lost reply.
    Server().Visit([](Server::Call& call) { call.player.Essential().set_trophy(kTrophiesForNineMedals); });
    HoldReplies(kReport);
    Press("retreatButton");
    CatchUp();
    CutConnection();
    EXPECT_TRUE(Reconnect()) << "only the server knows what was won";
    EXPECT_GT(Trophies(), 5500);
    EXPECT_GE(std::ranges::count(InBalls(), kMedal), 9);
    ExpectNothingLeftOfTheFight();
    ExpectSameAfterRestart();
}

// Follows one player through an absence: raids by bots, the message about them, a darkened cell
// that is cured, a shield and finally the revenge. The raid at the beginning is needed because
// bots leave a player alone who has never raided.
TEST_F(Raid, BotsRaidTheAbsentPlayerWhoIsToldOnceAndTakesRevenge) {
    Begin(330);
    OpenWindow();
    Match();
    PutDown({"card1"});
    Press("retreatButton");
    WaitForSettlement();
    LeaveSettlement();
    Press("closeButton");
    const int trophies = Trophies();

    Restart(13h);
    WaitForWindow("PlunderInitialPromptUI");
    EXPECT_EQ(FindAll("playerTimeText").size(), 3u);
    EXPECT_LT(Trophies(), trophies);
    EXPECT_EQ(Text("torPhyMountText"), TextOf(Trophies() - trophies));
    EXPECT_THAT(Texts(), IsSupersetOf<std::string>(
                             {History::PlunderHistoryDefenceList.at(0)->player_data().name(), "2小时前", "10小时前"}));
    EXPECT_TRUE(IsShown("failImage") && !IsShown("winImage"));
    // The result and the change of trophies in each entry must agree: a positive change belongs to
    // a defence that was won.
    for (const auto& raid : History::PlunderHistoryDefenceList) EXPECT_EQ(raid->win_flag(), raid->trophy_change() > 0);
    Press("confirmButtonClick");
    Wait(0.5);

    ASSERT_EQ(Defence::pointList.size(), 1u);
    MapGrid& darkened = *MapMgr::GetMapGridData(Defence::pointList[0]);
    EXPECT_FALSE(darkened.IsCured());
    ExpectSameAfterRestart();
    Restart();
    EXPECT_FALSE(IsOpen("PlunderInitialPromptUI"));
    // The request to remove the cured cell is cut off. The first reconnect must not restore the
    // cell from the server's old list, and the second shows that the removal was sent again and
    // has arrived.
    CutAtNext(NetAPIDef::eCTS_GAMESER_DEL_DARK_COORD);
    MapMgr::GetMapGridData(Defence::pointList.at(0))->SetStatus(MapGridState::UnlockAndCured);
    Reconnect();
    EXPECT_THAT(Defence::pointList, IsEmpty()) << "the reconnect must not bring the cured cell back";
    CutConnection();
    Reconnect();
    EXPECT_THAT(Defence::pointList, IsEmpty()) << "the server has removed the cell, too";
    CutConnection();
    Order("raided 1");
    Reconnect();
    WaitForWindow("PlunderInitialPromptUI");
    Press("confirmButtonClick");

    EXPECT_GT(Defence::ShieldTimeLeft(), 3000);
    const int raider = static_cast<int>(History::PlunderHistoryDefenceList.at(0)->enemy_id());
    Model::NextCount = 3;  // left over from a raid with several searches
    for (int balls = 0; balls < GlobalVariable::MAX_TROPHY_BALL_COUNT_FOR_PLUNDER; ++balls) Receive({kMedal});
    // Two questions follow each other: the first is about the shield, the second warns that the
    // balls are full. The caller answers the second, so the raid can be declined or begun.
    const auto giveUpTheShield = [] {
        Press("ConfirmUI/yesButton");
        Wait(0.5);
        EXPECT_EQ(Text("ConfirmUI/content"), L10NMgr::GetText(29300047)) << "there is no room for the loot";
    };
    OpenWindow();
    Press("plunderButton");
    giveUpTheShield();
    Press("ConfirmUI/noButton");
    Press("battlePlaybackUIButton");
    Press("defenceRecordButton");
    Press("PlunderUI/closeButton");
    OpenWindow();
    Press("battlePlaybackUIButton");  // shows the list of defences again
    EXPECT_THAT(Texts(Row(0)), Contains("复仇"));
    Press(Row(0), "attackAgainButton");
    giveUpTheShield();
    Press("ConfirmUI/yesButton");
    WaitForOtherGarden();
    EXPECT_EQ(Model::enemyId, raider);
    EXPECT_EQ(Defence::ShieldTimeLeft(), 0);
    // NextCount was set to 3 above, which would make the next opponent cost diamonds. The gold bar
    // shows that a new raid starts counting from the beginning.
    EXPECT_TRUE(IsShown("goldBar")) << "the first searches cost coins";

    PutDown({"card1", "card2"});
    WaitFor("a harvest", [] { return !Model::AllCollectData.empty(); });
    Press("retreatButton");
    WaitForSettlement();
    EXPECT_FALSE(IsShown("rewardButton")) << "the harvest stays behind";
}

TEST_F(Raid, CountsOnlyItsOwnTrophiesEvenIfItLastsANight) {
    Begin(330);
    OpenWindow();
    // The second raid lasts overnight, when bots could attack the player. They never attack before the player's first
    // raid.
    for (const std::chrono::seconds time : {0h, 13h}) {
        Match();
        PutDown({"card1"});
        Skip(time);
        Press("retreatButton");
        WaitForSettlement();
        LeaveSettlement();
    }
    // If trophies taken by bots during the night were mixed into the raid's own change, the state
    // before and after the restart would differ.
    ExpectSameAfterRestart();
}

// The guide's opponent is no real player, so the server has to provide its garden and accept its
// results as for others. The requests are sent directly here, without windows, and the guided
// search is tried through the window at the end.
TEST_F(Raid, TheGuidesOpponentHasAGardenAndAResultButAllowsNoRevenge) {
    Begin(0);
    GameProto::Plunder_event event;
    event.set_operate(GameProto::PLUNDER_OPERATE_REVENGE);
    event.set_enemy_id(RaidStart::TUTORIAL_ID);
    for (const int stars : {0, 1}) {
        // The report is built inside the answer's handler, because it takes the opponent from the
        // model that the line before it has just filled. The rounds report a defeat with 0 stars
        // and then a victory with 1.
        Ask<GameProto::Plunder_response>(kEvent, event, [stars](const auto& answer) {
            EXPECT_GT(answer->grid_size(), 0);
            Model::ParseFromProtobuffData(*answer);
            Ask<GameProto::Report_plunder_result_response>(
                kReport, Model::PlunderCheckDataConvertToProtobuffData(0, stars), &Model::ApplyResultAnswer);
        });
        CatchUp();
    }
    EXPECT_GT(Trophies(), 0);
    Restart();
    const auto& attacks = History::PlunderHistoryAttackList;
    EXPECT_TRUE(attacks.at(0)->ai_flag());
    EXPECT_TRUE(attacks.at(1)->win_flag()) << "the victory has settled the defeat before it";

    ReopenGuides({TutorialSection::PlunderFighting});
    OpenWindow();
    // Without a reply the search ends by running out of time. As the guided search cannot be
    // cancelled, the button must become usable again by itself, or the player would be stuck.
    HoldReplies(kEvent);
    Press("plunderButton");
    Wait(21, 0.25);  // then the game stops waiting, and closes the connection
    ReleaseReplies();
    Reconnect();
    Wait(1);
    EXPECT_TRUE(CanPress("plunderButton")) << "the guided raid has no cancel button";
}

}  // namespace

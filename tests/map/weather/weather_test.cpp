/*
 * Plays the cycle of the weather against a simulated server: a forecast starts a countdown, its
 * end sends a request, and the reply brings the next weather with its bar, window and effects. The
 * first forecast arrives with the login data, later ones as answers to captured requests. Tests
 * move the clock, collect what the game sent, answer it and look at the outcome, so a request has
 * to be provoked before it can be answered. The wind tests also follow floating objects and the
 * wait between their waves.
 */
#include <gmock/gmock.h>

#include "core/text/l10n_mgr.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "frames.h"
#include "game/alliance_task.h"
#include "map/board/map_index.h"
#include "map/board_scene.h"
#include "map/land/player_level.h"
#include "map/weather/leaf_mgr.h"
#include "map/weather/weather_bar.h"
#include "map/weather/weather_des_ui.h"
#include "map/weather/weather_model.h"
#include "map/weather/weather_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

using enum WeatherEnum;
using testing::ElementsAre;

namespace {

// The end time is absolute and counts from this call, so build a reply when it is sent:
// Forecast(Night, 10) made before Skip(11) would arrive expired. Zero seconds gives a weather that
// is over on arrival, and the cast lets numbers outside the enum through.
GameProto::Weather_data_response Forecast(WeatherEnum now, int seconds) {
    GameProto::Weather_data_response reply;
    reply.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    reply.mutable_data()->set_cur_type(static_cast<GameProto::Weather_type>(now));
    reply.mutable_data()->set_end_time(TimerMgr::GetSeconds() + seconds);
    reply.mutable_data()->set_duration_time(seconds);
    return reply;
}

struct Weather : testing::Test, BoardScene {
    // Level and login data are set before the map loads, so the home map comes up with both
    // already known. Tests below level 15 pass their own level.
    void ComeHome(WeatherEnum weather, int seconds, int level = 15) {
        PlayAtLevel(level);
        GameProto::Login_data login;
        *login.mutable_game_data()->mutable_weather_data() = Forecast(weather, seconds).data();
        WeatherModel::LoadGameDataFromServer(login);
        Load(TestMap::Lawn(4, 4));
    }
    // Frames of other commands are left out of the result. Callers use .at(0), which throws if no
    // such request was sent, so a test stops there instead of answering nothing.
    std::vector<MsgData> Asked(int cmd) {
        auto sent = TakeSent();
        std::erase_if(sent, [&](const MsgData& frame) { return frame.cmd != cmd; });
        return sent;
    }
};

struct Wind : Weather {
    Wind() {
        // The list holds plain pointers in the order in which the objects appear, so leaves[2] is
        // the third. It does not own them.
        MapMgr::Event_MapObjectOutPool.Add([this](MapObject& made) { leaves.push_back(&made); });
    }
    // The chapter index is set before the load, and it matches key 1, under which the tests store
    // their wind data.
    static void EnterChapter() {
        MapIndex::CurrentChapterIndex = 1;
        Load(TestMap::Lawn(4, 4), GameState::LevelModel);
        MapMgr::AllEntityTimerRecovery();
    }
    std::vector<MapObject*> leaves;
};

}  // namespace

TEST_F(Weather, StartsAtLevel15AndChangesWhenItsTimeIsOver) {
    std::vector<float> notices;
    WeatherModel::Event_WeatherWillChange.Add([&](WeatherEnum, float seconds) { notices.push_back(seconds); });
    ComeHome(SunnyDay, 100, 14);
    EXPECT_EQ(WeatherModel::LastTime(), 0);
    PlayAtLevel(15);
    // Setting the level is not enough here: the event tells the weather about it, and the 100
    // seconds from the login then count.
    PlayerModel::Data().Event_LevelChanged();
    EXPECT_NEAR(WeatherModel::LastTime(), 100, 1);
    // 100 - 86 leaves 14 seconds, just past the notice at 15. The next 15 seconds run the weather
    // out and cause the request.
    Skip(86);
    EXPECT_THAT(notices, ElementsAre(15));
    Skip(15);
    // The command of a reply is that of its request plus one. The new weather lasts only 10
    // seconds, less than the 15 of the notice, so it is announced at once with 10.
    Answer(Asked(CmdProto::ChangeWeather).at(0), CmdProto::ChangeWeather + 1, Forecast(Night, 10));
    EXPECT_EQ(WeatherModel::weather, Night);
    EXPECT_TRUE(WeatherModel::weatherUICtrl());
    EXPECT_THAT(notices, ElementsAre(15, 10));

    Skip(11);
    // The request is taken before the scene changes and answered afterwards, like a slow reply.
    // Its 50 seconds run on while sunshine is shown away from home, so about 30 are left after
    // Skip(20).
    const MsgData request = Asked(CmdProto::ChangeWeather).at(0);
    Load({".."}, GameState::AnniversaryScene);
    EXPECT_FALSE(WeatherModel::weatherUICtrl()) << "it is not dark here";
    Answer(request, CmdProto::ChangeWeather + 1, Forecast(Windy, 50));
    EXPECT_EQ(WeatherModel::weather, SunnyDay) << "the home map's weather stays at home";
    Skip(20);
    Load({".."});
    EXPECT_EQ(WeatherModel::weather, Windy);
    EXPECT_NEAR(WeatherModel::LastTime(), 29, 1);
}

TEST_F(Weather, TheBarOnTheMainScreenOpensAnExplanationUntilSunshineIsAnnounced) {
    ComeHome(RainyDay, 60);
    UIMgr::ShowUI("MainUI");
    FinishLoad();
    RunSeconds(0.5);  // a tap on something that has only just appeared is ignored
    const WeatherBar& bar = *UIMgr::GetUI("MainUI")->Object().GetBelow<WeatherBar>();
    const int shown = std::stoi(bar.timeText->Text());
    EXPECT_NEAR(shown, 58, 2);
    Simulated::Tap(Simulated::ScreenPointOf(bar.Object()).value());
    RunFrames(3);
    EXPECT_TRUE(UIMgr::IsOpen("WeatherDesUI"));
    Skip(46);  // a change of the weather is announced 15 seconds before
    RunSeconds(1);
    EXPECT_FALSE(UIMgr::IsOpen("WeatherDesUI"));
    // 46 skipped seconds and one played second make 47.
    EXPECT_NEAR(std::stoi(bar.timeText->Text()), shown - 47, 1);

    // Sunshine comes first and rain second, so both hiding and showing are checked. Skip(13)
    // outlasts what is left of the weather before, about 11 seconds in the first round and 8 in
    // the second.
    for (const WeatherEnum next : {SunnyDay, RainyDay}) {
        Skip(13);
        Answer(Asked(CmdProto::ChangeWeather).at(0), CmdProto::ChangeWeather + 1, Forecast(next, 10));
        RunSeconds(2.1);  // until the old weather has faded
        EXPECT_EQ(bar.frame->IsActive(), next == RainyDay);
        EXPECT_EQ(WeatherModel::weatherUICtrl()->rainLayer->Object().IsActiveInTree(), next == RainyDay);
        EXPECT_EQ(WeatherModel::weatherUICtrl()->rainParticles->IsActiveInTree(), next == RainyDay);
    }
}

TEST_F(Weather, TheOpenWindowShowsTheNextWeatherAndClosesWhenTheSunShines) {
    ComeHome(RainyDay, 10);
    const auto& window = *UIMgr::ShowUI<WeatherDesUI>("WeatherDesUI");
    const auto barWidth = [&] { return window.progressBar->Local().width; };
    // Measured while nearly all of the 10 seconds remain, so this is the full width; after 5
    // seconds half of it should be left.
    const float full = barWidth();
    Skip(5);
    EXPECT_NEAR(barWidth(), full / 2, full / 8);
    Skip(6);
    Answer(Asked(CmdProto::ChangeWeather).at(0), CmdProto::ChangeWeather + 1, Forecast(Windy, 10));
    RunFrames(2);
    EXPECT_EQ(window.titleText->Text(), L10NMgr::GetText(32700011));
    Skip(11);
    Answer(Asked(CmdProto::ChangeWeather).at(0), CmdProto::ChangeWeather + 1, Forecast(SunnyDay, 100));
    RunFrames(2);
    EXPECT_FALSE(UIMgr::IsOpen("WeatherDesUI"));
}

TEST_F(Weather, ExpiredSunshineContinuesButOtherWeatherIsReplaced) {
    ComeHome(SunnyDay, 0);
    // Sunshine that is already over gets another 15 seconds without asking the server, while
    // expired rain sends a request at once.
    EXPECT_NEAR(WeatherModel::LastTime(), 15, 1);
    EXPECT_TRUE(Asked(CmdProto::ChangeWeather).empty());
    ComeHome(RainyDay, 0);
    EXPECT_EQ(Asked(CmdProto::ChangeWeather).size(), 1u);
}

TEST_F(Weather, ACharmIsUsedUpAndASecondOneBringsNoSecondCloud) {
    ComeHome(Windy, 100);
    const auto& allianceTask = BeginAllianceTask(TaskType::WeatherChanged, 9, WeatherModel::RAIN_PROPS);
    // In the second round it is already raining: the charm is still used up and counted for the
    // task, but no cloud arrives.
    for (const bool arrives : {true, false}) {
        WeatherModel::Server_UsePropsChangeWeather(Put({2, 1}, WeatherModel::RAIN_PROPS));
        ASSERT_NE(At(2, 1), nullptr) << "its cell stays occupied until the server replies";
        EXPECT_FALSE(At(2, 1)->GivesWay() || At(2, 1)->IsCanBeSelected());
        const MsgData request = Asked(CmdProto::ChangeWeatherByProp).at(0);
        GameProto::Use_item_weather_type_change_event event;
        event.ParseFromString(*request.data);
        EXPECT_EQ(event.object().id(), 70050u);
        EXPECT_EQ(event.object().coord().x(), 2u);
        Answer(request, CmdProto::ChangeWeatherByProp + 1, Forecast(RainyDay, 600));
        EXPECT_EQ(At(2, 1), nullptr);
        EXPECT_EQ(WeatherModel::weatherUICtrl()->rainCloud->IsOn(), arrives);
        RunSeconds(2.1);
        EXPECT_TRUE(WeatherModel::weatherUICtrl()->rainParticles->IsActiveInTree());
        EXPECT_FALSE(WeatherModel::weatherUICtrl()->windParticles->IsActiveInTree());
    }
    EXPECT_EQ(allianceTask.CurrentCount(), 2);
}

TEST_F(Weather, ACharmAnsweredAwayFromHomeIsSettledAtHome) {
    for (const bool works : {true, false}) {
        ComeHome(Windy, 100);
        WeatherModel::Server_UsePropsChangeWeather(Put({2, 1}, WeatherModel::RAIN_PROPS));
        // The board is emptied before the answer comes, so the charm cannot be removed from it
        // then. The map loaded below still contains the charm: success must remove it there, and a
        // refusal must leave it selectable.
        MapMgr::ClearAllMapData();
        auto reply = Forecast(RainyDay, 600);
        if (!works) reply.set_status(GameProto::GAME_COMMON_STATUS_NIL);
        Answer(Asked(CmdProto::ChangeWeatherByProp).at(0), CmdProto::ChangeWeatherByProp + 1, reply);
        Load(TestMap::Lawn(4, 4).With({2, 1}, WeatherModel::RAIN_PROPS));
        ASSERT_EQ(At(2, 1) == nullptr, works);
        if (!works) EXPECT_TRUE(At(2, 1)->IsCanBeSelected());
    }
}

TEST_F(Weather, BeforeLevel15ACharmStillLastsItsFullTime) {
    ComeHome(SunnyDay, 100, 14);
    WeatherModel::Server_UsePropsChangeWeather(Put({2, 1}, WeatherModel::RAIN_PROPS));
    Answer(Asked(CmdProto::ChangeWeatherByProp).at(0), CmdProto::ChangeWeatherByProp + 1, Forecast(RainyDay, 300));
    Load({".."}, GameState::AnniversaryScene);
    // 200 seconds away and 101 at home exceed the charm's 300, so its time also runs elsewhere.
    // Afterwards 60 seconds of sunshine run out without a request.
    Skip(200);
    Load(TestMap::Lawn(4, 4));
    EXPECT_EQ(WeatherModel::weather, RainyDay);
    Skip(101);
    Answer(Asked(CmdProto::ChangeWeather).at(0), CmdProto::ChangeWeather + 1, Forecast(SunnyDay, 60));
    EXPECT_EQ(WeatherModel::weather, SunnyDay);
    Skip(100);
    EXPECT_TRUE(Asked(CmdProto::ChangeWeather).empty()) << "below level 15, only charms change the weather";
}

TEST_F(Weather, ACharmUsedInTheLastSecondOutlastsTheOldWeather) {
    for (const bool works : {false, true}) {
        ComeHome(RainyDay, 2);
        WeatherModel::Server_UsePropsChangeWeather(Put({2, 1}, WeatherModel::RAIN_PROPS));
        const MsgData request = Asked(CmdProto::ChangeWeatherByProp).at(0);
        // The old weather ends after 2 seconds, but no change is requested while the charm's
        // answer is pending. A refusal lets the request follow; success brings 300 new seconds, so
        // none is due.
        Skip(3);
        EXPECT_TRUE(Asked(CmdProto::ChangeWeather).empty());
        auto reply = Forecast(RainyDay, 300);
        if (!works) reply.set_status(GameProto::GAME_COMMON_STATUS_NIL);
        Answer(request, CmdProto::ChangeWeatherByProp + 1, reply);
        Skip(6);
        EXPECT_EQ(Asked(CmdProto::ChangeWeather).size(), works ? 0u : 1u);
    }
}

TEST_F(Wind, AChaptersWaitForTheNextWaveContinuesAfterARestart) {
    LeafMgr::WindGameDataDict()[1] = {1, 2.5f, 4, 3, 100};
    EnterChapter();
    // 100 - 62.5 leaves 37.5 seconds, stored as the whole number 37. Saving and reading the cache
    // stands for the restart.
    Skip(62.5);
    GlobalVariable::SetGameState(GameState::ChooseLevelMode);
    LocalCache::SaveWindOutputData();
    LeafMgr::InitDataFromCache();
    EXPECT_EQ(LeafMgr::WindGameDataDict().at(1).windInterval, 37);

    EnterChapter();
    Skip(37);
    // Leaves follow 4 seconds apart, at about 4, 8 and 12 seconds. The checks at 3.5, 7.5 and 11.5
    // fall just before one is due, and the wave's entry is gone until the third has appeared.
    for (const std::size_t count : {0u, 1u, 2u}) {
        RunSeconds(count == 0 ? 3.5 : 4);
        EXPECT_EQ(leaves.size(), count);
    }
    EXPECT_FALSE(LeafMgr::WindGameDataDict().contains(1));
    RunSeconds(1);
    EXPECT_EQ(leaves.size(), 3u);
    EXPECT_EQ(leaves[2]->Speed(), 2.5f);
    EXPECT_TRUE(LeafMgr::WindGameDataDict().contains(1)) << "the next wave";
    GlobalVariable::SetGameState(GameState::ChooseLevelMode);
    for (const MapObject* leaf : leaves) EXPECT_FALSE(leaf->IsOn());
}

TEST_F(Wind, GoingDirectlyHomeKeepsAChaptersWaitForTheNextWave) {
    ComeHome(SunnyDay, 1000);
    LeafMgr::WindGameDataDict()[1] = {1, 2.5f, 4, 3, 100};
    EnterChapter();
    Skip(62.5);
    // Home is loaded straight from the chapter, without the level selection in between, and the
    // wait must still be stored.
    Load(TestMap::Lawn(4, 4));
    EXPECT_EQ(LeafMgr::WindGameDataDict().at(1).windInterval, 37);
}

TEST_F(Wind, TheWeatherAtHomeDoesNotChangeAChaptersWait) {
    ComeHome(SunnyDay, 1000);
    LeafMgr::WindGameDataDict()[1] = {1, 2.5f, 4, 3, 7};
    // The index names chapter 1 although the home map is shown. Saving by the index alone would
    // replace the chapter's 7 with the wait at home.
    MapIndex::CurrentChapterIndex = 1;
    LeafMgr::WeatherChangeForBasecamp();
    LeafMgr::SaveWindGameData();
    EXPECT_EQ(LeafMgr::WindGameDataDict().at(1).windInterval, 7);
}

TEST_F(Wind, ACharmSoonBringsACloudIntoView) {
    for (const auto& [charm, weather] : {std::pair{WeatherModel::WIND_PROPS, Windy},
                                         {WeatherModel::RAIN_PROPS, RainyDay},
                                         {WeatherModel::NIGHT_PROPS, Night}}) {
        ComeHome(SunnyDay, 1000, 5);
        Load(TestMap::Lawn(35, 35));
        LookAt(MapMgr::GetWorldPosByPoint({10, 10}));
        WeatherModel::Server_UsePropsChangeWeather(Put({2, 1}, charm));
        // Drops whatever was recorded while the map loaded and the charm was placed, so only
        // objects made from the reply onwards count.
        leaves.clear();
        Answer(Asked(CmdProto::ChangeWeatherByProp).at(0), CmdProto::ChangeWeatherByProp + 1, Forecast(weather, 300));
        const Vec2 screen = GameWindow::Size();
        const auto isInView = [&](const MapObject* leaf) {
            return Rect{0, 0, screen.x, screen.y}.Contains(*Simulated::ScreenPointOf(leaf->Object()));
        };
        RunUntil([&] { return std::ranges::any_of(leaves, isInView); });
    }
}

TEST_F(Wind, ALeafPausesWhileHeldAndDisappearsOnTheFarSide) {
    for (const WeatherEnum weather : {SunnyDay, RainyDay, Night}) {
        ComeHome(weather, 1000);
        MapObject& leaf = MapMgr::CreateMapObject(70014);
        // Tells when the object goes out of use, which ends the wait below.
        const UseRef use(&leaf.Object());
        leaf.InitFloatLeaves(5);
        RunSeconds(1);
        leaf.StopLeafMove();
        const Vec3 held = leaf.Object().Position();
        RunSeconds(3);
        EXPECT_EQ(leaf.Object().Position(), held);
        leaf.StartLeafMove();
        RunSeconds(1);
        const Vec3 way = leaf.Object().Position() - held;
        // At speed 5, one second covers a distance of 5. In sunshine only the x part is measured,
        // at night the whole way, and in rain x must not change at all.
        EXPECT_NEAR(weather == SunnyDay ? way.x : Length(way), 5, 0.3f);
        EXPECT_EQ(way.x == 0, weather == RainyDay);
        RunUntil([&] { return !use; });
        EXPECT_FALSE(leaf.IsFloatingLeaves());
    }
}

TEST_F(Weather, AnUnknownWeatherIsShownAsSunshine) {
    // The numbers take the same path as a real forecast at login and must end as SunnyDay instead
    // of being kept.
    for (const int type : {-1, 4, 1'000'000}) {
        ComeHome(static_cast<WeatherEnum>(type), 100);
        EXPECT_EQ(WeatherModel::weather, SunnyDay) << type;
    }
}

/*
 * Plays through the main screen in a running game: which buttons each level unlocks, how they fit
 * the window, and how hints, timed activities, currency bars and the notch behave. The tests
 * change models directly or through `Order`, let game time pass with `Wait` or `Skip`, and then
 * read what the screen shows. `MainScreen` adds the shared steps for changing the level, resizing
 * the window, finding overlapping buttons and scheduling an activity. Several tests lean on one
 * rule: setting the experience to that of table row N lifts a player of level N to N + 1.
 */
#include <gmock/gmock.h>

#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/device/device.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/link_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/main/main_ui_ctrl.h"
#include "features/main/screen_adaptation_util.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "ui/notices/news.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

namespace {

class MainScreen : public Game {
protected:
    static MainUICtrl& Screen() { return *UIMgr::GetUI<MainUICtrl>("MainUI"); }

    // Restarts the game so that it starts with the ordered level. Whatever a test has set up only
    // in memory should therefore be set after this call.
    static void BeLevel(int level) {
        Order(Format("level {0}", level));
        Restart();
        UIMgr::BackwardToUI("MainUI");
    }

    // Waits a little over a second after the change, so that callers measure the layout once it
    // has settled.
    static void Resize(int width, int height, Padding notch) {
        Device::Get().safeInsets = notch;
        GameWindow::Resize(width, height);
        Wait(1.1);
    }

    /// Returns the buttons that overlap each other, the panel of the selected object or the notch.
    static std::vector<std::string> Collisions() {
        const SceneObject& safeArea = Find("safeArea");
        const Rect room = safeArea.GetRectangle()->Local();
        std::vector<SceneObject*> parts{&Find("mapObjectDetail")};
        for (const Button* button : safeArea.GetAllBelow<Button>()) {
            // Buttons inside the detail panel are left out, because they lie on the panel by
            // design and would each be reported as covering it.
            if (!button->Object().IsBelow(*parts.front())) parts.push_back(&button->Object());
        }
        std::vector<std::string> found;
        for (const SceneObject* one : parts) {
            const Rect a = one->GetRectangle()->BoxIn(safeArea);
            // Both corners are measured in the coordinates of the safe area, so one check covers
            // the window's edges and the notch.
            if (!room.Contains({a.x, a.y}) || !room.Contains(a.Max())) found.push_back(one->Name() + " is outside");
            for (const SceneObject* other : parts) {
                const Rect b = other->GetRectangle()->BoxIn(safeArea);
                // The comparisons are strict, so boxes that merely share an edge do not count: one
                // from 0 to 50 and one from 50 to 90 are fine.
                const bool overlap = a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y && b.y < a.Max().y;
                // Comparing the addresses reports each pair once and keeps a part from being
                // compared with itself.
                if (one < other && overlap) found.push_back(one->Name() + " covers " + other->Name());
            }
        }
        return found;
    }

    // Replaces the two timers of an activity model and raises its refresh event, without which the
    // screen would not learn of the new times. Both times count from now, so `endsIn` has to be
    // the larger one.
    template <class Model>
    static void Announce(float startsIn, float endsIn) {
        Model::waitTimer = TimerMgr::OpenOneTimerWithSecond(startsIn);
        Model::overTimer = TimerMgr::OpenOneTimerWithSecond(endsIn);
        Model::Event_RefreshData();
    }
};

TEST_F(MainScreen, LevelsUnlockButtonsThatDoNotOverlap) {
    const std::pair<const char*, int> doors[] = {
        {"shopButton", 1},    {"chapterButton", 1},   {"vipButton", 1},     {"activityButton", 6},
        {"expandButton", 6},  {"chatButton", 6},      {"monsterButton", 6}, {"activityEntranceButton", 6},
        {"leagueButton", 10}, {"plunderUIButton", 10}};
    // The chapter button is visible from level 1, but a press at the start only brings a tip with
    // the number 5. The table above is thus about being shown and not about being usable.
    Press("chapterButton");
    EXPECT_EQ(Tip(), Format(L10NMgr::GetText(22900015), 5));

    for (const int level : {1, 6, 99}) {
        // The game already starts at level 1, so the first round needs no restart.
        if (level > 1) BeLevel(level);
        for (const auto& [door, opensAt] : doors) EXPECT_EQ(IsShown(door), level >= opensAt) << door << " " << level;
        EXPECT_EQ(IsShown("helpTipText"), level < 6);
        EXPECT_EQ(Text("expProgress/barText") == L10NMgr::GetText(31200016), level == 99) << "99 is the last level";
        UIMgr::ShowUI("VIPLevelUpUI");
        EXPECT_EQ(Text("giftText") == L10NMgr::GetText(92300027), level >= 6) << "the gift is in the mail";
        UIMgr::HideUI("VIPLevelUpUI");
        // Fills the last level with activities to get the most crowded screen. Three start after 1
        // second, which the wait in the first `Resize` outlasts, while the firework is still
        // counting down its 900 seconds.
        if (level == 99) {
            Announce<LinkActivityModel>(1, 90'000);
            Announce<YearAttendanceModel>(1, 9000);
            Announce<FireworkActivityModel>(900, 90'000);
            Announce<MarathonActivityModel>(1, 900);
            Press("expandButton");
        }
        // Covers a narrow 4:3 window, a very wide one with a notch of 90 on the left, and a common
        // one near 16:9.
        for (const auto& [width, notch] : {std::pair{1000, 0.0f}, {1750, 90.0f}, {1334, 0.0f}}) {
            Resize(width, 750, {.left = notch});
            EXPECT_THAT(Collisions(), testing::IsEmpty()) << "level " << level << ", width " << width;
            Picture(Format("main-{0}-{1}", level, width));
        }
    }
}

TEST_F(MainScreen, HintsAtOpenChaptersWhileAllCreaturesSleep) {
    // Climbs one level per round, from 1 to 5, which is the number that the tip of the chapter
    // button names.
    for (const int level : {1, 2, 3, 4}) {
        PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(level)->exp);
    }
    // Called directly to make the screen decide about the hint again, as if the player had just
    // come back to it.
    Screen().OnShow();
    EXPECT_FALSE(IsShown("chapterRedDot")) << "creatures are awake";
    for (MapObject* creature : MapMgr::activeMonsterList()) creature->SetCurrentAP(0);
    WaitFor("all to sleep", [] { return MapMgr::activeMonsterList().empty(); });
    // The hint has to appear by itself once the last creature sleeps, since `OnShow` is not called
    // in between.
    EXPECT_TRUE(IsShown("chapterRedDot"));
    Screen().OnShow();
    EXPECT_FALSE(IsShown("chapterRedDot")) << "the hint must not return each time the screen appears";
}

TEST_F(MainScreen, ANewLevelAppearsAtOnceWithItsButtons) {
    PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(1)->exp);
    EXPECT_EQ(Text("MainUI/avatarComponent/level"), "2");
    // Exactly the experience of row 1 was given, so level 2 begins with nothing left over.
    EXPECT_EQ(Text("expProgress/barText"), "0/45");
    EXPECT_FALSE(IsShown("activityButton"));
    // Goes from level 2 to 6 without a frame in between, so the screen must cope with several
    // level-ups at once.
    for (int level = 2; level < 6; ++level)
        PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(level)->exp);
    Wait(0.1);
    EXPECT_TRUE(IsShown("activityButton")) << "level 6 unlocks it";
}

TEST_F(MainScreen, NewsWaitsUntilTheSparksOfACrystalHaveLanded) {
    // Static, so that the callback needs no capture and the flag outlives the test body.
    static bool isTold = false;
    const Point cell = MapMgr::GetAllUnlockAnNoCureList().at(0);
    MapMgr::CreatPurificationPowerLogic(cell, {}, 70101, GameProto::MATERIAL_EXP, GameProto::ECMT_SYNTHESIS_THINGS,
                                        PurificationPowerSourceType::None, 1);
    TellWhenFree([] { isTold = true; });
    ASSERT_TRUE(MapMgr::IsPurifying());
    // The limit of 100 rounds of 0.1 seconds ends the loop after about 10 seconds if the sparks
    // never land. The flag is checked before each wait, while the purification is known to be
    // running.
    for (int frame = 0; MapMgr::IsPurifying() && frame < 100; ++frame) {
        EXPECT_FALSE(isTold);
        Wait(0.1);
    }
    Wait(1);
    EXPECT_TRUE(isTold);
}

TEST_F(MainScreen, TheNewcomersGiftsWaitAtHomeIfLevelTenIsReachedElsewhere) {
    BeLevel(9);
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    // the player reaches level 10 away from the main screen
    PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(9)->exp);
    Wait(1);
    // Reaching the level must not push the gifts over the window that the player is using; they
    // open after `ComeHome`.
    EXPECT_EQ(Top(), "ChapterSelectUI");
    ComeHome();
    WaitForWindow("NoviceWelfareUI");
}

TEST_F(MainScreen, TheNewcomersGiftsAreShownOnceEvenIfTheGameEndsBefore) {
    // The body runs twice. The first run reaches level 10 away from home and ends in `Kill`; the
    // second starts after that and finds the gifts still waiting.
    if (!IsAfterKill()) {
        BeLevel(9);
        Press("chapterButton");
        WaitForWindow("ChapterSelectUI");
        PlayerModel::Data().SetCurrentExp(TableDataMgr::GetSingleRoleExpData(9)->exp);
        // Orders the level as `BeLevel` does, so that the next start has it too and does not
        // depend on the experience set here.
        Order("level 10");
        Kill();
        return;
    }
    Visit("NoviceWelfareUI");
    Restart();
    Wait(3);
    EXPECT_EQ(Top(), "MainUI");
}

TEST_F(MainScreen, TheMenuFoldsAndAllButtonsCanBeHidden) {
    Order("mail");
    BeLevel(6);
    CatchUp();
    EXPECT_TRUE(IsShown("extendRedPoint")) << "the menu hides an unread mail";
    // Calls the handler directly, twice without a frame in between. The menu is expected to be
    // open afterwards, so the second click must not fold it again.
    Screen().expandButton->clicked();
    Screen().expandButton->clicked();  // again, while the buttons are still moving
    Wait(1);
    EXPECT_TRUE(CanPress("mailButton") && CanPress("hideAllButton"));
    EXPECT_FALSE(IsShown("bbsButton"));
    EXPECT_FALSE(IsShown("extendRedPoint")) << "the mail's own button shows the number";

    Pan({600, 400}, {640, 420});
    Release();
    Wait(1);
    EXPECT_FALSE(IsShown("mailButton")) << "a touch of the board closes the menu";
    EXPECT_TRUE(IsShown("extendRedPoint"));

    Press("expandButton");
    Wait(1);
    Press("hideAllButton");
    // The list has to match exactly, so any other button that stayed visible fails the check.
    EXPECT_THAT(Screen().Object().GetAllBelow<Button>(), testing::ElementsAre(Screen().showAllButton.Get()));
    Press("showAllButton");
    // Leaves the buttons hidden on purpose, to show that this choice does not survive signing out
    // and in again.
    Press("hideAllButton");
    SignOut();
    SignInAgain();
    EXPECT_FALSE(IsShown("showAllButton"));
    Press("vipButton");
    Wait(1);
    EXPECT_FALSE(IsShown("mailButton")) << "a window closes the menu, too";
}

TEST_F(MainScreen, ATimedButtonCountsDownOpensAndDisappears) {
    EXPECT_FALSE(IsShown("fireFestivalActivityButton"));
    Announce<FireworkActivityModel>(100, 4000);
    Announce<YearAttendanceModel>(100, 4000);
    Wait(0.5);
    // After half a second 99.5 of the 100 seconds remain, shown as 1 minute 39 seconds.
    EXPECT_EQ(Text("fireFestivalActivityRemainTimeText"), "1分39秒");
    EXPECT_FALSE(CanPress("fireFestivalActivityButton"));
    const auto isGrey = [] { return IsGrey(Find("fireFestivalActivityButtonImage")); };
    EXPECT_TRUE(isGrey());
    Press("yearAttendanceActivityButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(22900016));

    Skip(100s);
    // Once open, the text counts to the end instead: 4000 less 100.5 leaves 3899.5 seconds, which
    // is 1 hour 4 minutes. The two hours skipped next go past that end.
    EXPECT_EQ(Text("fireFestivalActivityRemainTimeText"), "1小时4分");
    EXPECT_TRUE(CanPress("fireFestivalActivityButton"));
    EXPECT_FALSE(isGrey());
    Skip(2h);
    EXPECT_FALSE(IsShown("fireFestivalActivityButton"));

    WeatherModel::Event_WeatherWillChange(WeatherEnum::Windy, 2);
    EXPECT_EQ(Text("weatherTipText"), L10NMgr::GetText(32700002));
    // With the timers gone, the weather tip must still vanish, so its end cannot hang on a timer
    // of `TimerMgr`.
    TimerMgr::ClearAllTimer();  // stops all timers, as a reload does
    Wait(2.5);
    EXPECT_FALSE(IsShown("weatherTip"));
}

TEST_F(MainScreen, ReactsToTapsOnTheBoardOnlyWhileShown) {
    const std::int64_t shown = CountSubscriptions();
    Screen().OnShow();
    // A second `OnShow` without an `OnHide` must not subscribe again, or each tap would be handled
    // twice.
    EXPECT_EQ(CountSubscriptions(), shown);
    Screen().OnHide();
    ClickObjectMgr::Event_ClickObject({}, &Usable(10101));
    EXPECT_FALSE(IsShown("haveObject"));
    Screen().OnShow();
    ClickObjectMgr::Event_ClickObject({}, &Usable(10101));
    EXPECT_TRUE(IsShown("haveObject"));
}

TEST_F(MainScreen, ARefundIsShownAtOnce) {
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, 100);
    const std::string held = Text("gemBar/text");
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -60);
    Wait(0.1);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, 60);
    Wait(0.5);
    EXPECT_EQ(Text("gemBar/text"), held) << "the bar must not stop at an intermediate number";

    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, 90);
    // Follows the gain at once, so the bar gets a new target before it has moved and must end at
    // the sum of both, 50 more than before.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, -40);
    Wait(1.5);
    const PlayerData& player = PlayerModel::Data();
    EXPECT_EQ(Text("MainUI/goldBar/text"), TextOf(player.CurrentGold()));
    EXPECT_NEAR(Find("MainUI/goldBar").GetBelow<QelSlider>()->GetCurrentValue(),
                static_cast<float>(player.CurrentGold()) / static_cast<float>(player.GoldCeiling()), 0.01f);

    // The two reservations overlap and are released in the order they were made. Each release may
    // give back just its own amount, 10 and then 20, for the text to end at the full count.
    Reserved onePrice(DMDataID::Gold, 10);
    Reserved otherPrice(DMDataID::Gold, 20);
    onePrice.Release();
    otherPrice.Release();
    Wait(0.5);
    EXPECT_EQ(Text("MainUI/goldBar/text"), TextOf(player.CurrentGold())) << "two purchases were refused at once";
    // Moves the ceiling to twice the gold, which puts the slider at one half. With 150 gold and a
    // ceiling of 1000 the change is -700, giving 300. The gold stays the same, so the bar has to
    // react to the ceiling alone.
    PlayerModel::ChangePlayerData(PlayerDataType::GoldCeiling, 2 * player.CurrentGold() - player.GoldCeiling());
    Wait(1);
    EXPECT_NEAR(Find("MainUI/goldBar").GetBelow<QelSlider>()->GetCurrentValue(), 0.5f, 0.01f)
        << "the size of the store has changed";
}

TEST_F(MainScreen, KeepsOutOfTheNotch) {
    // Static because the provider is a function without captures that reads it whenever the screen
    // asks.
    static std::string nativeInsets;
    ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = [] { return nativeInsets; };
    auto& adaptation = *Find("safeArea").Get<ScreenAdaptationUtil>();
    // Extra space in the order top, left, bottom, right. The cases below show that a side gets it
    // only if the device reports an inset there.
    adaptation.customPatch = {0, 5, 7, 9};
    // The text lists left, top, right and bottom in window pixels, while the margins are in units
    // of a 1334 by 750 layout. The larger of the two scales applies: 90 * 750 / 1080 is 62.5, plus
    // 5 gives 67.5 on the left. At 667 by 500 the scale is 2, so a bottom of 10 becomes 20 plus 7.
    // Empty text, text that is not a number, and insets that add up to more than the window all
    // give no margins.
    const struct {
        int width, height;
        const char* insets;
        Padding margins;  // left, right, top, bottom
    } cases[] = {
        {2340, 1080, "90,0,0,0", {67.5f, 0, 0, 0}},
        {2340, 1080, "0,0,90,0", {0, 71.5f, 0, 0}},
        {667, 500, "0,15,0,10", {0, 0, 30, 27}},
        {1334, 750, "", {}},
        {1334, 750, "1,2,x,4", {}},
        {1334, 750, "0,700,0,700", {}},
    };
    for (const auto& [width, height, insets, margins] : cases) {
        nativeInsets = insets;
        // Turns the device for each case. The last three share one size, so the orientation is
        // what differs between them.
        auto& turned = Device::Get().orientation;
        turned = turned == ScreenOrientation::LandscapeLeft ? ScreenOrientation::LandscapeRight
                                                            : ScreenOrientation::LandscapeLeft;
        Resize(width, height, {});
        const Padding got = adaptation.Object().GetRectangle()->Insets();
        const std::vector wanted{margins.left, margins.right, margins.top, margins.bottom};
        // The outer parentheses keep the macro from splitting the braced list at its commas.
        EXPECT_THAT((std::vector{got.left, got.right, got.top, got.bottom}),
                    testing::Pointwise(testing::FloatNear(0.01f), wanted))
            << insets;
    }
}

}  // namespace

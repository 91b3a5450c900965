/*
 * Drives the developer tools through simulated input in a running game: a console opened by a
 * swipe, a drawer with objects and switches, and a test chapter. The fixture turns debugging on
 * before it logs in. The last test uses the plain game instead and expects the tools to be absent.
 */
#include <gmock/gmock.h>

#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "features/main/deep_links.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/tilemap/tile_map.h"
#include "map/weather/sky_effect.h"
#include "protocol/messages.h"
#include "tools/console/device_console_ui_ctrl.h"
#include "tools/debug_panel/debug_ui.h"

namespace {
using testing::HasSubstr;

struct DebugBuild : Game {
    DebugBuild() : Game({.logsIn = false}) {}
    void SetUp() override {
        Game::SetUp();
        // `config()` returns a constant reference, hence the cast. The flag has to be set between
        // the setup and the login, so that everything the login starts already sees it.
        const_cast<GameConfig::Config&>(GameConfig::config()).debugEnabled = true;
        LogIn();
    }
    static void SwipeDown(int fingers) {
        // The fingers go down 100 apart within one frame and then move together, y falling from
        // 400 to 300, so that they count as one gesture.
        for (int i = 0; i < fingers; ++i) Simulated::Press({600.f + 100 * static_cast<float>(i), 400}, i);
        Frame();
        for (int i = 0; i < fingers; ++i) Simulated::Move({600.f + 100 * static_cast<float>(i), 300}, i);
        Frame();
        for (int i = 0; i < fingers; ++i) {  // one finger after the other, as a real hand would
            Simulated::Release(i);
            Frame();
        }
        Wait(0.6);
    }
};

TEST_F(DebugBuild, TheConsolePlacesAnObjectAndSavesItsLog) {
    SwipeDown(1);
    EXPECT_FALSE(CanPress("runCommandButton"));
    SwipeDown(2);
    // Counting starts before the wrong input, so the single request expected below also shows that
    // "ten" sent nothing.
    ForgetSent();
    Type("firstParam", "ten");
    Press("runCommandButton");
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(HasSubstr("is no int")));
    Type("firstParam", "10101");
    Press("runCommandButton");
    EXPECT_EQ(CountSent(CmdProto::UpdateObject), 1);
    ExpectAgreement();

    Press("clearLogButton");
    for (int i = 0; i < 30; ++i) Debug::LogWarning("a line");
    Wait(0.3);
    // The 30 lines must share a few row objects instead of each getting its own.
    EXPECT_LE(Find("dynamicRenderer").GetAllBelow<DeviceConsoleDynamicItem>().size(), 16u);
    Press("logRow");
    EXPECT_THAT(Text("logAndStackInfo"), HasSubstr("清楚所有LOG信息"));
    Picture("console");

    const auto& lines = Universal::QelDevceConsole::DeviceConsoleModel::indexLogCacheDict();
    Press("saveButton");
    const auto files = ListFiles(Folders::persistent, "Debug_*.txt");
    // Stops the test if there is no file, because the next line reads the first one.
    ASSERT_EQ(files.size(), 1u);
    // The key of a line in the cache is also the number printed above it in the file.
    EXPECT_THAT(ReadFile(files[0]), HasSubstr("Log编号1\n" + lines.at(1)->condition));
}

TEST_F(DebugBuild, TheDrawerAddsObjectsHidesTheSceneryAndOpensTheTestChapter) {
    Press("drawerButton");
    Type("findField", "55001");
    TextInput::Focused()->Press(EditKey::Enter);
    EXPECT_TRUE(TextInput::Focused()) << "the field keeps its focus for the next word";
    ForgetSent();
    Press("itemList/button");
    EXPECT_FALSE(TextInput::Focused());
    EXPECT_THAT(Text("addText"), HasSubstr("Add Done!!!"));
    EXPECT_EQ(CountSent(CmdProto::UpdateObject), 1);
    Picture("drawer");

    Type("colorInput", "00ff00");
    // The first press hides the wall and the sky, the second brings them back.
    for (const bool isShown : {false, true}) {
        Press("basicEffectToggle");
        EXPECT_EQ(MapMgr::wallMap->Object().IsActive(), isShown);
        EXPECT_EQ(SkyEffect::Instance()->Object().IsActive(), isShown) << "it would hide the plain colour";
    }

    Press("testChapterButton");
    // Waits for both conditions, since the state can change while the map is still loading.
    WaitFor("the test chapter",
            [] { return GlobalVariable::GetGameState() == GameState::TestChapter && !MapMgr::isMapInitializeLoading; });
    Press("TestChapterUI/exitButton");
    UntilPlaying();
    ExpectAgreement();
}

// `Game` itself leaves the debug flag alone. The link to the test chapter must then leave the main
// screen on top.
TEST_F(Game, APlayersBuildHasNoDebugTools) {
    EXPECT_FALSE(DebugUI::Instance());
    DeepLinks::GotoUI("TestChapterUI");
    EXPECT_EQ(Top(), "MainUI");
}
}  // namespace

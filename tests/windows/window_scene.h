#pragma once

#include "config/random_mgr.h"
#include "core/app/game_info.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "features/main/screen_adaptation_util.h"

/// Loads the game's windows and content, without the rest of the game. Each frame takes 0.1 seconds of game time, so
/// that the animations of windows end after a few frames.
struct WindowScene {
    WindowScene() {
        Folders::content = SOURCE_DIR "/content";
        SeedRandom(1);
        RandomMgr::SetSetPrevious(1);  // a fixed seed, because some windows show random loot
        ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
        ClockControl::SetLocalOffset(0);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = [] { return std::string(); };
        ResMgr::Init();
        TableDataEventMgr::BindAllEvent();
        L10NMgr::Init();
        auto& board = SceneObject::Create("gameCamera").Add<Camera>();
        board.SetBackground({0.56f, 0.82f, 0.91f, 1});
        board.SetLayers({"Default"});
        Scene::KeepForever(board.Object());
        Scene::Load("WindowRoot");
        Run(1);
    }
    /// Sets the language for texts that are looked up from now on.
    static void Speak(LanguageTypeEnum language) { L10NMgr::gameLanguageType = language; }
    static void Run(int frames) {
        while (frames-- > 0) RunFrame();
    }
    /// Runs enough frames for the animations of opening and closing panels.
    static void Settle() { Run(8); }
};

/*
 * Gives tests a fixture that loads a tool's scene into a window, with the game's layers and a
 * fixed clock, and lets them run frames and tap buttons.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/app/game_info.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/draw/layers.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "game/game_screen.h"

/// Opens the scene of a tool, as the option `--scene` does.
struct ToolScene : testing::Test, GameScreen {
    static void Open(std::string_view scene) {
        Folders::content = SOURCE_DIR "/content";
        ClockControl::UseFixedStep(0.1, 0);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        // A window that the test opened itself keeps its size.
        if (!GameWindow::IsOpen()) OpenScreenForPictures();
        Scene::Load(scene);
        Frames(3);
    }
    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    static void Press(const Component& button) {
        Simulated::Tap(Simulated::ScreenPointOf(button.Object()).value());
        // Three frames are 0.3 seconds for the button to react.
        Frames(3);
    }
};

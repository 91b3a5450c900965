#pragma once

#include <boost/json.hpp>

#include "core/app/game_info.h"
#include "engine/assets/content_folder.h"
#include "engine/assets/template.h"
#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "ui/windows/ui_mgr.h"

/// The window manager without the rest of the game. Tests add the layouts that they need.
struct WindowKit {
    ContentFolder content;
    SceneObject& root = SceneObject::Create("WindowRoot");
    Camera& camera = SceneObject::Create("uiCamera", &root).Add<Camera>();

    WindowKit() {
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
        ClockControl::UseFixedStep(0.01, 1'748'736'000'000);
        ClockControl::SetLocalOffset(0);
        root.SetLayer("UI", true);
        root.SetOrigin({20000, 0});
        root.Add<UIMgr>().UIRoot = &root;
        camera.Object().SetLocalPosition({0, 0, -10});
        camera.SetHalfHeight(3.75f);
        camera.SetLayers({"UI"});
    }
    static void Run(double seconds) {
        for (int frames = static_cast<int>(seconds * 100 + 0.5); frames > 0; --frames) RunFrame();
    }
    /// Creates an object from a layout, on a canvas as large as the window.
    SceneObject& Place(std::string_view layout) {
        SceneObject& canvas = SceneObject::Create("canvas", &root);
        canvas.SetLayer("UI");
        canvas.Add<Canvas>();
        return Template(std::make_shared<const boost::json::value>(ParseJson(layout))).Create(&canvas);
    }
};

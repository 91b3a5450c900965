#pragma once

#include <boost/json.hpp>

#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/json.h"
#include "engine/ui/canvas.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

/// The game's content with the managers that animations need. A frame lasts a hundredth of a second.
struct MotionScene : WindowScene {
    MotionScene() {
        ClockControl::UseFixedStep(0.01, 1'748'736'000'000);
        SceneObject& managers = SceneObject::Create("managers");
        managers.Add<TimerMgr>();
        managers.Add<AnimMgr>();
        auto& cameras = managers.Add<CameraGestureMgr>();
        cameras.gameCamera = &board;
        cameras.uiCamera = UIMgr::Instance()->UIRoot->GetBelow<Camera>();
        canvas.SetLayer("UI");
        canvas.Add<Canvas>().SetSortingLayer("UI");
        Run(1);
    }
    static void Wait(double seconds) { Run(static_cast<int>(seconds * 100 + 0.5)); }
    /// Creates a widget in the middle of a window.
    SceneObject& Place(std::string_view layout) const {
        return Template(std::make_shared<const boost::json::value>(ParseJson(layout))).Create(&canvas);
    }

    Camera& board = *Scene::FindObject("gameCamera")->Get<Camera>();
    SceneObject& canvas = SceneObject::Create("canvas", UIMgr::Instance()->UIRoot.Get());
};

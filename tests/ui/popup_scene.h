#pragma once

#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

/// The shared popups and tips, without the rest of the main scene.
struct PopupScene {
    /// Creates the missing popups, as the game does once its first assets are loaded.
    static void Load() {
        static SceneObject& manager = ResMgr::Load<Template>("CommonObjects")->Create();
        (void)manager;
        ResMgr::Event_LocalResInitFinish();
    }
    /// Destroys a popup and creates it again, so that it uses the current language.
    template <class Popup>
    static Popup& Renew(Popup* (*find)()) {
        if (Popup* old = find()) old->Object().DestroyNow();
        Load();
        return *find();
    }
};

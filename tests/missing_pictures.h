#pragma once

#include <set>
#include <string>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/log.h"

/// Makes the test fail when the game asks for a picture that does not exist. Without this call, the game only logs a
/// warning.
inline void FailOnMissingPictures() {
    UISpriteAtlasMgr::Event_SpriteMissing.Set([](std::string_view name) {
        static std::set<std::string> named;
        if (named.emplace(name).second) LogError("There is no picture \"" + std::string(name) + "\"");
    });
}

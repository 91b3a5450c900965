#pragma once

#include <set>
#include <string>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/log.h"

/// Turns a missing picture, which is only a warning to the game, into a logged error. That fails the test, as a missing
/// text, sound or template does.
inline void FailOnMissingPictures() {
    UISpriteAtlasMgr::Event_SpriteMissing.Set([](std::string_view name) {
        static std::set<std::string> named;
        if (named.emplace(name).second) LogError("There is no picture \"" + std::string(name) + "\"");
    });
}

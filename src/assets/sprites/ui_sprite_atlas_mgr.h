#pragma once

#include <memory>
#include <string_view>

#include "engine/base/event.h"

class Picture;

/// Finds the game's pictures by name. Pictures from an update replace built-in pictures of the same name.
class UISpriteAtlasMgr {
public:
    /// Raised with the name of a picture that `LoadSprite` can't find.
    static constinit Event<void(std::string_view)> Event_SpriteMissing;

    /// Returns the picture with this name, or null if there is none. If `atlasName` is empty or unknown, searches
    /// everywhere.
    static std::shared_ptr<Picture> LoadSprite(std::string_view spriteName, std::string_view atlasName);
    /// Like `LoadSprite`, but does not log an error if there is no such picture.
    static std::shared_ptr<Picture> FindSprite(std::string_view spriteName, std::string_view atlasName);
    /// Call this after an update, so that all pictures are looked up again. Pictures that are in use stay valid.
    static void ReloadSpriteAtlasIni();
};

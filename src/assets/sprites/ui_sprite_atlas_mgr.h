#pragma once

#include <memory>
#include <string_view>

#include "engine/base/event.h"

class Picture;

/// Finds all pictures of the game by name. Pictures from an update replace those that came with the program. Callers
/// may also name an atlas, which is a collection of pictures. `content/` has no atlases; they can only come with an
/// update. Until then, the name of the picture is enough to find it.
class UISpriteAtlasMgr {
public:
    /// Raised with the name of a picture that `LoadSprite` can't find.
    static constinit Event<void(std::string_view)> Event_SpriteMissing;

    /// Returns the picture with this name, or null if there is none. If `atlasName` is empty, the index tells which
    /// atlas has the picture. A picture that is in no atlas is looked up among the looks of objects and the single
    /// files.
    static std::shared_ptr<Picture> LoadSprite(std::string_view spriteName, std::string_view atlasName);
    /// Like `LoadSprite`, but logs nothing if there is no such picture, because the caller can show another one.
    static std::shared_ptr<Picture> FindSprite(std::string_view spriteName, std::string_view atlasName);
    /// Call this after an update, so that all pictures are looked up again. Pictures that are in use stay valid.
    static void ReloadSpriteAtlasIni();
};

#pragma once

#include <memory>
#include <string_view>

#include "engine/base/event.h"

class Picture;

/// Finds every picture of the game by its name. Pictures that an update has brought take the place of those that came
/// with the program. `content/` has no atlases: those that callers name can only come with an update, and until then a
/// name alone finds its picture.
class UISpriteAtlasMgr {
public:
    static constinit Event<void(std::string_view)> Event_SpriteMissing;  ///< with the name that `LoadSprite` lacks

    /// Without an atlas the index of pictures names it. One that stands in no atlas is the look of an object or a
    /// file of its own. Null when there is no such picture.
    static std::shared_ptr<Picture> LoadSprite(std::string_view spriteName, std::string_view atlasName);
    /// Finds a picture that need not exist, because the caller has another one to show.
    static std::shared_ptr<Picture> FindSprite(std::string_view spriteName, std::string_view atlasName);
    /// After an update: everything is looked up anew. Pictures in use live on.
    static void ReloadSpriteAtlasIni();
};

#pragma once

#include <memory>
#include <string_view>

class Picture;

/// Finds every picture of the game by its name. Pictures that an update has brought take the place of those that came
/// with the program.
class UISpriteAtlasMgr {
public:
    /// Without an atlas the index of pictures names it. One that stands in no atlas is the look of an object or a
    /// file of its own. Null when there is no such picture.
    static std::shared_ptr<Picture> LoadSprite(std::string_view spriteName, std::string_view atlasName);
    /// After an update: everything is looked up anew. Pictures in use live on.
    static void ReloadSpriteAtlasIni();
};

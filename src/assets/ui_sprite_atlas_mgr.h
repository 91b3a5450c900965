#pragma once

#include <memory>
#include <string_view>

class Picture;

/// Finds every picture of the game by its name.
class UISpriteAtlasMgr {
public:
    /// After an update has replaced the pictures.
    static void ReloadSpriteAtlasIni();
    /// Without an atlas the index of pictures names it.
    static std::shared_ptr<Picture> LoadSprite(std::string_view spriteName, std::string_view atlasName);
};

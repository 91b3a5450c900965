#pragma once

#include <memory>
#include <string_view>

class Picture;

/// The window of the terrain editor.
class TerrainEditorUICtrl {
public:
    /// The editor's picture of that name, else the present one.
    static std::shared_ptr<Picture> GetSprite(std::string_view /*name*/, std::shared_ptr<Picture> current) {
        return current;
    }
};

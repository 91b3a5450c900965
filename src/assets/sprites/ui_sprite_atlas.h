#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/text_map.h"
#include "engine/scene/component.h"

class Picture;

/// A collection of pictures that are found by their names.
class UISpriteAtlas : public Component {
public:
    std::vector<std::shared_ptr<Picture>> spriteList;

    /// Makes the pictures available to `Find`, and sets their atlas name.
    void Init(std::string_view atlasName);
    /// Returns null if there is no such picture.
    std::shared_ptr<Picture> Find(std::string_view spriteName) const;
    /// Adds the pictures of a newer version of this atlas. They replace pictures of the same name.
    void Join(const UISpriteAtlas& newer);

private:
    TextMap<std::shared_ptr<Picture>> spriteDict;

    BOOST_DESCRIBE_CLASS(UISpriteAtlas, (Component), (spriteList), (), ())
};

#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/text_map.h"
#include "engine/scene/component.h"

class Picture;

/// A collection of pictures. It is a component of the template that has the atlas's name.
class UISpriteAtlas : public Component {
public:
    std::vector<std::shared_ptr<Picture>> spriteList;

    /// Makes the pictures available by name.
    void Init(std::string_view atlasName);
    /// Returns null if there is no such picture.
    std::shared_ptr<Picture> Find(std::string_view spriteName) const;
    /// Adds the pictures of another version of this atlas, which replace those of the same name.
    void Join(const UISpriteAtlas& newer);

private:
    TextMap<std::shared_ptr<Picture>> spriteDict;

    BOOST_DESCRIBE_CLASS(UISpriteAtlas, (Component), (spriteList), (), ())
};

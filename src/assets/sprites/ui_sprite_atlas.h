#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/text_map.h"
#include "engine/scene/component.h"

class Picture;

/// A collection of pictures, on a template that bears its name.
class UISpriteAtlas : public Component {
public:
    std::vector<std::shared_ptr<Picture>> spriteList;

    /// Makes the pictures known by their names.
    void Init(std::string_view atlasName);
    /// Null when it has no such picture.
    std::shared_ptr<Picture> Find(std::string_view spriteName) const;
    /// Takes over what another version of the collection has, also in place of its own.
    void Join(const UISpriteAtlas& newer);

private:
    TextMap<std::shared_ptr<Picture>> spriteDict;

    BOOST_DESCRIBE_CLASS(UISpriteAtlas, (Component), (spriteList), (), ())
};

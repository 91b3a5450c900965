#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/component.h"

class Image;
class Label;
class Picture;

/// An icon with a line of text, and an optional tick for a material that the player has enough of. Layout
/// "MSOrderRewardItem".
class MSOrderRewardItem : public Component {
public:
    void Init(std::shared_ptr<Picture> icon, std::string_view words, bool isTicked = false);

    Ref<Image> image;
    Ref<Label> text;
    Ref<SceneObject> correctImage;

    BOOST_DESCRIBE_CLASS(MSOrderRewardItem, (Component), (image, text, correctImage), (), ())
};

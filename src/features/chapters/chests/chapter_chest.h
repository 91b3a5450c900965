#pragma once

#include <vector>

#include "engine/scene/component.h"

class Image;

/// A small strip that shows the player's chest slots, in the chapter selection and in the settlement.
class ChapterChest : public Component {
public:
    void Refresh();

    std::vector<Ref<SceneObject>> slots;
    std::vector<Ref<Image>> slotImages;

    BOOST_DESCRIBE_CLASS(ChapterChest, (Component), (slots, slotImages), (), ())
};

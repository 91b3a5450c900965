#pragma once

#include <vector>

#include "engine/scene/component.h"

class Image;

/// The small strip of the player's chest slots, on the choice of chapters and on the settlement.
class ChapterChest : public Component {
public:
    void Refresh();

    std::vector<Ref<SceneObject>> slots;
    std::vector<Ref<Image>> slotImages;

    BOOST_DESCRIBE_CLASS(ChapterChest, (Component), (slots, slotImages), (), ())
};

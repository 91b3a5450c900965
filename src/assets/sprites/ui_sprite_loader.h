#pragma once

#include "engine/scene/component.h"

/// Replaces all pictures on and below its object by their newest versions, when an update has finished.
class UISpriteLoader : public Component {
public:
    bool loadFromLocal = false;  ///< true: do so as soon as the packs on the device are known

    void LoadSprite();
    void Created() override;

private:
    BOOST_DESCRIBE_CLASS(UISpriteLoader, (Component), (loadFromLocal), (), ())
};

#pragma once

#include "engine/scene/component.h"

/// Replaces all pictures on and below its object by their newest versions, when an update has finished.
class UISpriteLoader : public Component {
public:
    bool loadFromLocal = false;  ///< true: use the packs on the device, without waiting for the update

    void LoadSprite();
    void Created() override;

private:
    BOOST_DESCRIBE_CLASS(UISpriteLoader, (Component), (loadFromLocal), (), ())
};

#pragma once

#include "engine/scene/component.h"

/// Shows the newest versions of all pictures on the object and below it, once an update is through.
class UISpriteLoader : public Component {
public:
    bool loadFromLocal = false;  ///< as soon as the device's own packs are known

    void LoadSprite();
    void Created() override;

private:
    BOOST_DESCRIBE_CLASS(UISpriteLoader, (Component), (loadFromLocal), (), ())
};

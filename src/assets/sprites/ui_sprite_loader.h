#pragma once

#include "engine/scene/component.h"

/// After an update, replaces the pictures of its object, and of all objects below, by their newest versions.
class UISpriteLoader : public Component {
public:
    bool loadFromLocal = false;  ///< if true, uses the files on the device without waiting for the update

    void LoadSprite();
    void Created() override;

private:
    BOOST_DESCRIBE_CLASS(UISpriteLoader, (Component), (loadFromLocal), (), ())
};

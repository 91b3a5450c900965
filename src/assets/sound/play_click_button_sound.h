#pragma once

#include "engine/scene/component.h"

/// Plays a sound when the button on its object is pressed, and a second one if the object's name contains "Close" or
/// "close".
class PlayClickButtonSound : public Component {
public:
    void Created() override;

private:
    void Play();

    BOOST_DESCRIBE_CLASS(PlayClickButtonSound, (Component), (), (), ())
};

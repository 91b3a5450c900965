#pragma once

#include "engine/scene/component.h"

/// Plays a sound when the button on its object is clicked. Buttons that close something have a sound of their own.
class PlayClickButtonSound : public Component {
public:
    void Created() override;

private:
    void Play();

    BOOST_DESCRIBE_CLASS(PlayClickButtonSound, (Component), (), (), ())
};

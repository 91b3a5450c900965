#pragma once

#include "engine/scene/component.h"

/// Makes the button on its object heard; one that closes something sounds so.
class PlayClickButtonSound : public Component {
public:
    void Created() override;

private:
    void Play();

    BOOST_DESCRIBE_CLASS(PlayClickButtonSound, (Component), (), (), ())
};

#pragma once

#include "engine/scene/component.h"

/// Shows the score of an event, or the player's experience.
class ScoreAndExpBar : public Component {
public:
    BOOST_DESCRIBE_CLASS(ScoreAndExpBar, (Component), (), (), ())
};

#pragma once

#include "engine/scene/component.h"

/// Happiness points that lie on the home map until the player takes them.
class HappyScoreItem : public Component {
public:
    void Init(int newScore) { score = newScore; }

    int score = 0;

    BOOST_DESCRIBE_CLASS(HappyScoreItem, (Component), (), (), ())
};

#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// Not used at present. Turns its object, to show it from all sides.
class Rotate : public Component {
public:
    Vec3 angle;  ///< degrees

    void FirstStep() override;
    void Step(float seconds) override;

    BOOST_DESCRIBE_CLASS(Rotate, (Component), (angle), (), ())
};

/// Not used at present. Marks objects in test scenes, and does nothing else.
class ceshitrigger : public Component {
public:
    BOOST_DESCRIBE_CLASS(ceshitrigger, (Component), (), (), ())
};

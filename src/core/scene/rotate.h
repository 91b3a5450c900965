#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// Turns its object, to try out how something looks from all sides.
class Rotate : public Component {
public:
    Vec3 angle;  ///< degrees

    void FirstStep() override;
    void Step(float seconds) override;

    BOOST_DESCRIBE_CLASS(Rotate, (Component), (angle), (), ())
};

/// Marks objects in test scenes; it does nothing.
class ceshitrigger : public Component {
public:
    BOOST_DESCRIBE_CLASS(ceshitrigger, (Component), (), (), ())
};

#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// In no layout today. For trying out how something looks from all sides: turns its object.
class Rotate : public Component {
public:
    Vec3 angle;  ///< degrees

    void FirstStep() override;
    void Step(float seconds) override;

    BOOST_DESCRIBE_CLASS(Rotate, (Component), (angle), (), ())
};

/// In no layout today. For marking objects in test scenes; it does nothing.
class ceshitrigger : public Component {
public:
    BOOST_DESCRIBE_CLASS(ceshitrigger, (Component), (), (), ())
};

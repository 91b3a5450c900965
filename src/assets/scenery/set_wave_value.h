#pragma once

#include "engine/scene/component.h"

/// Lets the water of neighbouring cells ripple one after the other.
class SetWaveValue : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(SetWaveValue, (Component), (), (), ())
};

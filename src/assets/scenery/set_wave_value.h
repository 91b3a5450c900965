#pragma once

#include "engine/scene/component.h"

/// Not used at present. Makes water ripple in one cell after another.
class SetWaveValue : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(SetWaveValue, (Component), (), (), ())
};

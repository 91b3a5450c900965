#pragma once

#include "engine/scene/component.h"

/// In no layout today. For water that ripples in one cell after the other.
class SetWaveValue : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(SetWaveValue, (Component), (), (), ())
};

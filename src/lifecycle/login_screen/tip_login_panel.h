#pragma once

#include "engine/scene/component.h"

class Label;

/// A line of text that gently pulses in size and opacity.
class TipLoginPanel : public Component {
public:
    void Step(float seconds) override;
    void TurnedOff() override;

    Ref<Label> tipText;

    BOOST_DESCRIBE_CLASS(TipLoginPanel, (Component), (tipText), (), ())
};

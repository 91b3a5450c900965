#pragma once

#include "engine/scene/component.h"

class Label;

/// A line of text that fades in and out as long as it is shown.
class TipLoginPanel : public Component {
public:
    void Step(float seconds) override;
    void TurnedOff() override;

    Ref<Label> tipText;

    BOOST_DESCRIBE_CLASS(TipLoginPanel, (Component), (tipText), (), ())
};

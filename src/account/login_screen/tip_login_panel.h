#pragma once

#include "engine/scene/component.h"

class Label;

/// A line of text that keeps fading in and out while it is shown.
class TipLoginPanel : public Component {
public:
    void Step(float seconds) override;
    void TurnedOff() override;

    Ref<Label> tipText;

    BOOST_DESCRIBE_CLASS(TipLoginPanel, (Component), (tipText), (), ())
};

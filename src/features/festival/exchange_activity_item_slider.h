#pragma once

#include "engine/scene/component.h"

/// Shows over a visitor how far its task is and how long it stays.
class ExchangeActivityItemSlider : public Component {
public:
    void Refresh(int id, int timerID);

    BOOST_DESCRIBE_CLASS(ExchangeActivityItemSlider, (Component), (), (), ())
};

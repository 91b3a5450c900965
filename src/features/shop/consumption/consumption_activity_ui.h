#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;

/// The hub's page of the market and the roulette.
class ConsumptionActivityUI : public Component {
public:
    void ShowUI() {}  // STUB

    BOOST_DESCRIBE_CLASS(ConsumptionActivityUI, (Component), (), (), ())
};

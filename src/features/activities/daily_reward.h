#pragma once

#include "engine/scene/component.h"

/// The tree beside the home map on which the daily chest grows.
class DailyReward : public Component {
public:
    void CollectDailyReward();

    BOOST_DESCRIBE_CLASS(DailyReward, (Component), (), (), ())
};

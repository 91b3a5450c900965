#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class ActivityTaskData;

/// The roulette inside its card of the resident activities.
class LotteryActivityPanel : public Component {
public:
    void RefreshUI(const std::shared_ptr<ActivityTaskData>&) {}  // STUB
    void Hide() {}  // STUB

    BOOST_DESCRIBE_CLASS(LotteryActivityPanel, (Component), (), (), ())
};

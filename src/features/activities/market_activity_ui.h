#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class ActivityTaskData;

/// The market inside its card of the resident activities.
class MarketActivityUI : public Component {
public:
    Event<void()> Event_MarketActivityUIClose;
    void InitMarketUI(const std::shared_ptr<ActivityTaskData>&) {}  // STUB

    BOOST_DESCRIBE_CLASS(MarketActivityUI, (Component), (), (), ())
};

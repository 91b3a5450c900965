#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
enum class MonthlyActivityType : int;

/// The way to one of the monthly festivals on the main screen.
class MonthMainContrl : public Component {
public:
    MonthlyActivityType type{};
    Ref<Button> activityButton;

    Event<void()> Event_ActivityButtonClick;
    void Event_MonthlyActivityStatueChange(MonthlyActivityType, bool) {}  // STUB
    BOOST_DESCRIBE_CLASS(MonthMainContrl, (Component), (type, activityButton), (), ())
};

#pragma once

#include "engine/scene/component.h"

class CountdownLabel;
class Label;
struct TimeFormData;

/// The countdown below a ball with a special offer.
class MSSpecialItem : public Component {
public:
    void Init(const TimeFormData& timeData);

    Ref<Label> desText;
    Ref<CountdownLabel> timeText;

    BOOST_DESCRIBE_CLASS(MSSpecialItem, (Component), (desText, timeText), (), ())
};

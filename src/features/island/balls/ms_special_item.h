#pragma once

#include "engine/scene/component.h"

struct TimeFormData;

/// The countdown under a ball with a special offer.
class MSSpecialItem : public Component {
public:
    void Init(const TimeFormData& time);

    BOOST_DESCRIBE_CLASS(MSSpecialItem, (Component), (), (), ())
};

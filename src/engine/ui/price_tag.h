#pragma once

#include "engine/scene/component.h"

/// Marks a label that says what a tap on the button around it costs, so that `Glance` can tell when a button begins to
/// cost something.
class PriceTag : public Component {
public:
    /// True if the label names an amount above 0, not "Free".
    bool ShowsPrice() const;

    BOOST_DESCRIBE_CLASS(PriceTag, (Component), (), (), ())
};

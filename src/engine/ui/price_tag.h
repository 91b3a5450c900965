#pragma once

#include "engine/scene/component.h"

/// Marks the label that shows the price on a button. `Glance` uses it to ignore taps that were meant for the button
/// while it was still free. If the currency can change, write its icon into the label's text: then the price counts as
/// new, too.
class PriceTag : public Component {
public:
    /// True if the label shows a number above 0; false for "Free", for example.
    bool ShowsPrice() const;

    BOOST_DESCRIBE_CLASS(PriceTag, (Component), (), (), ())
};

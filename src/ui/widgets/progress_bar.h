#pragma once

#include <cstdint>

#include "engine/scene/component.h"

class Label;

/// Shows "so many of so many" on the `QelSlider` of its object, whatever the numbers are.
class ProgressBar : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// Fills the bar and writes "3/10". More than is needed, and a need of 0, give a full bar.
    void Show(std::int64_t have, std::int64_t need);
    /// Only the fill, from 0 to 1.
    void Fill(float share);

    Ref<Label> barText;

    BOOST_DESCRIBE_CLASS(ProgressBar, (Component), (barText), (), ())
};

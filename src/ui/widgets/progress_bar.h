#pragma once

#include <cstdint>

#include "engine/scene/component.h"

class Label;

/// Shows a progress such as "3/10" on the `QelSlider` of its object.
class ProgressBar : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// Fills the bar and writes "3/10". The bar is full if `have` exceeds `need`, or if `need` is 0.
    void Show(std::int64_t have, std::int64_t need);
    /// Fills the bar and writes "Max". Call this at the last level.
    void ShowHighest();
    /// Only sets how full the bar is, from 0 to 1.
    void Fill(float share);

    Ref<Label> barText;

    BOOST_DESCRIBE_CLASS(ProgressBar, (Component), (barText), (), ())
};

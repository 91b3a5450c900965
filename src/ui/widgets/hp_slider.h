#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Label;
class QelSlider;
class Rectangle;

/// A bar of hit points, divided into equal segments.
class HPSlider : public Component {
public:
    Ref<QelSlider> slider;
    Ref<Label> bloodText;
    Ref<Rectangle> rect;
    std::vector<Ref<Rectangle>> line;  ///< dividers
    std::vector<Vec2> pos;

    void InitializeHpSlider(float currentValue, float totalValue);
    void SetValueWithAniamtion(float currentValue, float totalValue);
    /// Returns the side of the bar for the next damage number: -1 for left and 1 for right, in turn.
    float NextSide() { return side = -side; }
    /// Returns the number of segments for this many hit points, at most ten.
    static int GetLineCount(float totalCount);

    BOOST_DESCRIBE_CLASS(HPSlider, (Component), (slider, bloodText, rect, line, pos), (), ())

private:
    void ShowNumbers(float currentValue, float totalValue);

    float side = 1;
};

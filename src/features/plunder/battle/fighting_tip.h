#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// A number that appears above a creature that was hit, and returns to its pool by itself.
class FightingTip : public Component {
public:
    void StartPLay(std::string_view des);
    /// Removes the number at once.
    void ClearAnimation();

    Ref<Label> text;

private:
    Sequence pop;
    Tween rise;
    float restY = 0;  ///< height of the text while it is not moving

    BOOST_DESCRIBE_CLASS(FightingTip, (Component), (text), (), ())
};

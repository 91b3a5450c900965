#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// Shows the damage above an object that was hit. Returns to its pool after the animation.
class FightingTip : public Component {
public:
    void StartPLay(std::string_view des);
    /// Removes the number at once.
    void ClearAnimation();

    Ref<Label> text;

private:
    Sequence pop;
    Tween rise;
    float restY = 0;  ///< height at which the text starts to rise

    BOOST_DESCRIBE_CLASS(FightingTip, (Component), (text), (), ())
};

#pragma once

#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// A number that pops up over a creature that was hit, and goes back to its pool by itself.
class FightingTip : public Component {
public:
    void StartPLay(std::string_view des);
    /// Ends it at once.
    void ClearAnimation();

    Ref<Label> text;

private:
    Sequence pop;
    Tween rise;
    float restY = 0;  ///< where the text stands between two uses

    BOOST_DESCRIBE_CLASS(FightingTip, (Component), (text), (), ())
};

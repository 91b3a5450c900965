#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

/// A short text that rises from where something happened.
class FirstLevelTip : public Component {
public:
    /// Ends it without its action.
    void ClearAnimation();

    Ref<Label> des;

private:
    Sequence tweenAnimation;

    BOOST_DESCRIBE_CLASS(FirstLevelTip, (Component), (des), (), ())
};

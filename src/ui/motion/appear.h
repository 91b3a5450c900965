#pragma once

#include "engine/scene/component.h"

class UIBase;

/// Lets its panel grow out of the middle at each show of the window, before a mask: "Appear": {}. It starts after the
/// window's `OnShow`; a window that must hear the end of the motion plays its `UIAnimation` itself.
class Appear : public Component {
public:
    /// The panel shrinks away, then the window is hidden: "Button": {"onClick": "Leave"}.
    void Leave();

    void Created() override;

private:
    void Play(UIBase& shown);

    bool mask = true;         ///< darkens what lies behind, and keeps touches from it
    bool maskCloses = false;  ///< a touch beside the panel hides the window
    float seconds = 0.25f;

    BOOST_DESCRIBE_CLASS(Appear, (Component), (mask, maskCloses, seconds, Leave), (), ())
};

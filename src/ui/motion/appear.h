#pragma once

#include "engine/scene/component.h"

class UIBase;

/// Makes its panel grow out of the middle, in front of a mask, whenever the window is shown. In a layout: "Appear": {}.
/// The motion starts after the window's `OnShow`. A window that has to know when the motion ends plays a `UIAnimation`
/// itself.
class Appear : public Component {
public:
    /// Shrinks the panel away, then hides the window. In a layout: "Button": {"onClick": "Leave"}.
    void Leave();

    void Created() override;

private:
    void Play(UIBase& shown);

    bool mask = true;         ///< darkens what lies behind the panel, and blocks touches on it
    bool maskCloses = false;  ///< a touch beside the panel hides the window
    float seconds = 0.25f;

    BOOST_DESCRIBE_CLASS(Appear, (Component), (mask, maskCloses, seconds, Leave), (), ())
};

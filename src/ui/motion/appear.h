#pragma once

#include "engine/scene/component.h"

class UIBase;

/// Makes a panel grow out of the middle whenever its window is shown. In a layout: "Appear": {}. If the window needs to
/// know when the motion ends, use a `UIAnimation` instead.
class Appear : public Component {
public:
    /// Shrinks the panel away, then hides the window. In a layout: "Button": {"onClick": "Leave"}.
    void Leave();

    void Created() override;

private:
    void Play(UIBase& shown);

    bool mask = true;         ///< true to darken everything behind the panel and block touches there
    bool maskCloses = false;  ///< true if a touch outside the panel hides the window; needs `mask`
    float seconds = 0.25f;

    BOOST_DESCRIBE_CLASS(Appear, (Component), (mask, maskCloses, seconds, Leave), (), ())
};

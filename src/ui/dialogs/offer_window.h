#pragma once

#include <string_view>

#include "engine/motion/particles.h"
#include "ui/windows/ui_base.h"

class Image;

/// Base of the windows that offer one item for a price. Their layouts use the template "ShiningItem", an icon with
/// lights behind it.
class OfferWindow : public UIBase {
public:
    Ref<SceneObject> bgLight1, bgLight2, bgLight3;
    Ref<ParticleEmitter> bgLight4;

protected:
    /// Makes the lights behind the icon rotate. Call this once, in `OnCreate`. The icon is drawn just in front of the
    /// window `uiName`, which is usually this one.
    void ShineBehind(Image& icon, std::string_view uiName);

    BOOST_DESCRIBE_CLASS(OfferWindow, (UIBase), (bgLight1, bgLight2, bgLight3, bgLight4), (), ())
};

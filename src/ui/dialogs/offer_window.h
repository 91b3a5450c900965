#pragma once

#include <string_view>

#include "engine/motion/particles.h"
#include "ui/windows/ui_base.h"

class Image;

/// Base of the windows that offer one item for a price. Their layouts contain a "ShiningItem".
class OfferWindow : public UIBase {
public:
    Ref<SceneObject> bgLight1, bgLight2, bgLight3;
    Ref<ParticleEmitter> bgLight4;

protected:
    /// Call this once, from `OnCreate`. Makes the lights behind the icon turn for ever, and draws the icon in front of
    /// the window `uiName`.
    void ShineBehind(Image& icon, std::string_view uiName);

    BOOST_DESCRIBE_CLASS(OfferWindow, (UIBase), (bgLight1, bgLight2, bgLight3, bgLight4), (), ())
};

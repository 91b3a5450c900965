#pragma once

#include <string_view>

#include "engine/motion/particles.h"
#include "ui/windows/ui_base.h"

class Image;

/// Base of the windows that offer one item for a price. Their layouts place a "ShiningItem".
class OfferWindow : public UIBase {
public:
    Ref<SceneObject> bgLight1, bgLight2, bgLight3;
    Ref<ParticleEmitter> bgLight4;

protected:
    /// Once, from `OnCreate`: the lights turn for ever, and the icon stands in front of the window of this name.
    void ShineBehind(Image& icon, std::string_view uiName);

    BOOST_DESCRIBE_CLASS(OfferWindow, (UIBase), (bgLight1, bgLight2, bgLight3, bgLight4), (), ())
};

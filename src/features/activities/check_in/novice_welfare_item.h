#pragma once

#include "engine/scene/component.h"

class Image;

/// A day of the gifts for new players.
class NoviceWelfareItem : public Component {
public:
    Ref<SceneObject> lighting_1, lighting_3;
    Ref<SceneObject> canReceiveImage;
    Ref<SceneObject> receivedBG;
    Ref<Image> receivedIcon;

    BOOST_DESCRIBE_CLASS(NoviceWelfareItem, (Component),
                         (lighting_1, lighting_3, canReceiveImage, receivedBG, receivedIcon), (), ())
};

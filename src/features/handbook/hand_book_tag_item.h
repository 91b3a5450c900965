#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "features/handbook/handbook_model.h"

class Button;
class Image;
class Label;

/// The tab of one handbook category, with the number of new entries that the player has not viewed yet.
class HandBookTagItem : public Component {
public:
    static constexpr Vec2 Tab_Active_Size_For_Other{123, 76}, Tab_InActive_Size_For_Other{123, 76};
    static constinit Event<void(HandBookTypeEnum)> Event_TagButtonClick;

    void Init(HandBookTypeEnum type);
    void Refresh(bool active);

    void Created() override;

    HandBookTypeEnum handBookType = HandBookTypeEnum::Build;
    Ref<Button> button;
    Ref<Image> buttonImage, image;
    Ref<SceneObject> redDot;
    Ref<Label> countText, nameText;

    BOOST_DESCRIBE_CLASS(HandBookTagItem, (Component), (button, buttonImage, image, redDot, countText, nameText), (),
                         ())
};

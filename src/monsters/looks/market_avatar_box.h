#pragma once

#include <vector>

#include "engine/scene/component.h"

class Image;
class SceneObject;

/// The frame of an avatar, richer with each rarity. Layout "MarketAvatarBox".
class MarketAvatarBox : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    void Init();
    void RefreshItemColor(int id);  ///< of a currency or a board object

    Ref<Image> bg_frame, bg_hua, bg_light;
    std::vector<Ref<SceneObject>> framSceneObjectList;  ///< from rarity 4 up

    BOOST_DESCRIBE_CLASS(MarketAvatarBox, (Component), (bg_frame, bg_hua, bg_light, framSceneObjectList), (), ())
};

#pragma once

#include <vector>

#include "engine/scene/component.h"

class Image;
class SceneObject;

/// The frame of an avatar. It has more decorations for higher rarities. Layout "MarketAvatarBox".
class MarketAvatarBox : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    void Init();
    void RefreshItemColor(int id);  ///< shows the rarity of a currency or a board object

    Ref<Image> bg_frame, bg_hua, bg_light;
    std::vector<Ref<SceneObject>> framSceneObjectList;  ///< one decoration for each rarity, beginning with rarity 4

    BOOST_DESCRIBE_CLASS(MarketAvatarBox, (Component), (bg_frame, bg_hua, bg_light, framSceneObjectList), (), ())
};

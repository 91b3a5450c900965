/*
 * Declares an icon that flies in canvas coordinates: `rectTrans` moves it, `image` scales its
 * picture and `group` fades it.
 */
#pragma once

#include "map/fly_icons/ms_tip_fly.h"

class AlphaGroup;
class Image;
class Rectangle;

/// An icon that flies over the windows.
class MSTipFlyUI : public MSTipFly {
public:
    static constexpr float GEM_FLY_MIN_COUNT = 6, GEM_FLY_MAX_COUNT = 129;
    static constexpr float GEM_FLY_MIN_BURST_DISTANCE = 100, GEM_FLY_MAX_BURST_DISTANCE = 300;

    void SetData(std::shared_ptr<MSTipFlyMessage> message, float scale) override;
    void MoveToTagert(float delay) override;

    Ref<Rectangle> rectTrans;
    Ref<AlphaGroup> group;
    Ref<Image> image;

private:
    void Appear() override;

    // The full scale, kept from `SetData` because `MoveToTagert` shrinks the picture and lets it
    // grow back.
    float multiple = 1;

    BOOST_DESCRIBE_CLASS(MSTipFlyUI, (MSTipFly), (rectTrans, group, image), (), ())
};

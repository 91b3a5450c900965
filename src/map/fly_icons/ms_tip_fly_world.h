/*
 * Declares an icon that flies in world coordinates, where the whole object moves and shrinks and
 * the color of `sprite` hides and fades it.
 */
#pragma once

#include "map/fly_icons/ms_tip_fly.h"

class Sprite;

/// An icon that flies over the map.
class MSTipFlyWorld : public MSTipFly {
public:
    void SetData(std::shared_ptr<MSTipFlyMessage> message, float scale) override;
    void MoveToTagert(float delay) override;

    Ref<Sprite> sprite;

private:
    void Appear() override;

    BOOST_DESCRIBE_CLASS(MSTipFlyWorld, (MSTipFly), (sprite), (), ())
};

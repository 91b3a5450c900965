#pragma once

#include <memory>

#include "map/battle/bullet_base.h"

class Skeleton;
struct SkeletonAnimationTime;

/// Starts at a random position around the shooter, and points in the direction of its flight. Its picture must point to
/// the left.
class BulletType_1 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

private:
    void Turn(float degrees);

    float rotation_X = 0;  ///< 0 for flights to the left, 180 to the right, so that the picture stays upright

    BOOST_DESCRIBE_CLASS(BulletType_1, (BulletBase), (), (), ())
};

/// Shows an effect at the target, while the projectile itself flies invisibly.
class BulletType_2 : public BulletBase {
public:
    static constexpr bool kOptionalRefs = true;

    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

    Ref<SceneObject> bulletEffect;  ///< a particle effect
    /// Used if there is no `bulletEffect`: a skeleton. Except in a battle of `BattleSystem`, the hit waits until its
    /// animation "single" has finished.
    Ref<SceneObject> bulletTransform;

private:
    void SetSkeletonBullet();
    void PlaceEffect();

    Ref<Skeleton> skeleton;
    std::shared_ptr<SkeletonAnimationTime> skeletonAnimation;
    float skeletonStartTimer = 0;
    bool skeletonPlayOver = false;
    Vec3 offsetPos;

    BOOST_DESCRIBE_CLASS(BulletType_2, (BulletBase), (bulletEffect, bulletTransform), (), ())
};

/// Starts at a random position around the shooter's body, and never turns.
class BulletType_3 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override { FollowLogicBullet(); }

    BOOST_DESCRIBE_CLASS(BulletType_3, (BulletBase), (), (), ())
};

/// Falls onto the target from above. Its picture must point down.
class BulletType_4 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

private:
    void Turn();

    BOOST_DESCRIBE_CLASS(BulletType_4, (BulletBase), (), (), ())
};

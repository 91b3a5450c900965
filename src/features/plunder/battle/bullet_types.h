#pragma once

#include <memory>

#include "features/plunder/battle/bullet_base.h"

class Skeleton;
struct SkeletonAnimationTime;

/// Sprays from the shooter and points along its flight. Its picture points to the left.
class BulletType_1 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

private:
    void Turn(float degrees);

    float rotation_X = 0;  ///< 180 keeps its picture upright on the way to the right

    BOOST_DESCRIBE_CLASS(BulletType_1, (BulletBase), (), (), ())
};

/// A strike that shows at the target, while the projectile itself flies unseen.
class BulletType_2 : public BulletBase {
public:
    static constexpr bool kOptionalRefs = true;

    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

    Ref<SceneObject> bulletEffect;     ///< particles
    Ref<SceneObject> bulletTransform;  ///< or a skeleton, whose animation "single" plays through before the hit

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

/// Sprays from the shooter's body and never turns.
class BulletType_3 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override { FollowLogicBullet(); }

    BOOST_DESCRIBE_CLASS(BulletType_3, (BulletBase), (), (), ())
};

/// Falls onto the target from above. Its picture points down.
class BulletType_4 : public BulletBase {
public:
    void BulletMove() override;
    void SetBulletData(BulletData shot) override;
    void Frame_MoveToTarget() override;

private:
    void Turn();

    BOOST_DESCRIBE_CLASS(BulletType_4, (BulletBase), (), (), ())
};

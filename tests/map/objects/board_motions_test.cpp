/*
 * Plays board animations on hand-built objects and checks where they end up, how they fade, when
 * they can be touched again and when callbacks arrive. A test starts an animation through AnimMgr,
 * lets the MotionScene advance by seconds or frames, and then reads the nodes. Waits are either
 * slightly longer than a duration, to see the final state, or slightly shorter, to show that the
 * callback is still due. The lists in AnimMgr are static, so the flight test also checks that they
 * are empty again.
 */
#include <gmock/gmock.h>

#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "map/objects/anim_mgr_class.h"
#include "map/objects/map_object.h"
#include "map/objects/parabola_fly_mgr.h"
#include "ui/motion_scene.h"

namespace {

// Members are initialised in order of declaration, so the scene is constructed before MakeObject
// creates the first node, and node can refer to object.
class BoardMotionsTest : public testing::Test {
protected:
    // Builds an object by hand instead of from a table row: a skeleton for the entity and a sprite
    // for the shadow are the two parts that Shade reads.
    static MapObject& MakeObject(Vec3 place = {}) {
        SceneObject& node = SceneObject::Create("object");
        node.SetPosition(place);
        auto& object = node.Add<MapObject>();
        object.entityNode = &SceneObject::Create("entity", &node);
        object.entityNode->Add<Skeleton>();
        object.shadowNode = &SceneObject::Create("Shadow", &node);
        object.shadowNode->Add<Sprite>();
        return object;
    }
    // Each call also checks that the shadow has the same opacity, so a test that asks for the
    // shade covers both.
    static float Shade(const MapObject& object) {
        const float opacity = object.entityNode->Get<Skeleton>()->GetValue("_Color").w;
        EXPECT_EQ(object.shadowNode->Get<Sprite>()->Alpha(), opacity) << "the cloud below a creature fades with it";
        return opacity;
    }

    MotionScene scene;
    MapObject& object = MakeObject();
    SceneObject& node = object.Object();
    int calls = 0;
    std::function<void()> count = [this] { ++calls; };
};

TEST_F(BoardMotionsTest, MovedObjectStandsAtItsDepthAndCanBeTouchedAgain) {
    object.SetStaticPos({3, 4});
    AnimMgr::PlayMoveAnimation(object, {5, 5, 9}, {1, 2, 9}, 0.3f);
    EXPECT_FALSE(object.IsCanBeSelected());
    scene.Wait(0.31);
    // The depth 9 of the target is not kept: z ends at 0.07.
    EXPECT_EQ(node.Position(), Vec3(1, 2, 0.07f));
    EXPECT_TRUE(object.IsCanBeSelected());

    // The tween is killed at once, so touch has to come back by some way that does not depend on
    // its completion.
    AnimMgr::PlayMoveAnimation(object, {}, {1, 2}, 0.3f).Kill();
    EXPECT_FALSE(object.IsCanBeSelected());
    scene.Wait(0.33);
    EXPECT_TRUE(object.IsCanBeSelected()) << "touchable again although the animation was killed";

    AnimMgr::PlayMoveAnimation(object, {}, {1, 2}, 0.3f).Kill();
    // The object is released while the unlocking is still due, which must then leave it alone.
    node.EndUse();
    scene.Wait(0.33);
    EXPECT_FALSE(object.IsCanBeSelected()) << "the object is already used for something else";
}

TEST_F(BoardMotionsTest, NewbornSwellsAndComesToRest) {
    AnimMgr::PlayNewbornAnimation(node);
    float largest = 0;
    // Running single frames lets the peak be sampled; one long wait would show only the final
    // size.
    for (int frame = 0; frame < 115; ++frame) {
        scene.Run(1);
        largest = std::max(largest, node.LocalScale().x);
    }
    EXPECT_FLOAT_EQ(largest, 1.5f);
    EXPECT_EQ(node.LocalScale(), Vec3(1, 1, 1));
}

TEST_F(BoardMotionsTest, ObjectsScatterAroundTheFirstOne) {
    MapObject& other = MakeObject({9, 9});
    MapObject* const objects[] = {&object, &other};
    // An empty list has to be accepted.
    AnimMgr::PlayFloatingGeneralAnimatiom({});
    AnimMgr::PlayFloatingGeneralAnimatiom(objects);
    scene.Wait(0.21);
    // Both distances are measured from the origin, where the first object stood, so the other one
    // has to come over from {9, 9}.
    for (const MapObject* scattered : objects) {
        const float distance = Length(scattered->Object().Position().XY());
        EXPECT_GE(distance, 0.5f);
        EXPECT_LE(distance, 1.5f);
    }
}

TEST_F(BoardMotionsTest, CreaturesFaceTheirWay) {
    AnimMgr::PlayEnterHomeAnimation(object, {3, 1}, count);
    // A negative x scale faces right. The turn happens at once, before time passes.
    EXPECT_EQ(node.LocalScale().x, -1);
    scene.Wait(0.61);
    EXPECT_EQ(node.LocalScale(), Vec3(-1, 0.6f, 0.6f));
    EXPECT_EQ(node.Position(), Vec3(3, 1));
    EXPECT_EQ(Shade(object), 0);
    EXPECT_EQ(calls, 1);

    // The object now stands at x = 3, so the next target {3, 5} gives no direction and the facing
    // must be kept.
    node.SetLocalScale({-1, 1, 1});
    AnimMgr::PlayEnterHomeAnimation(object, {3, 5}, nullptr);
    EXPECT_EQ(node.LocalScale().x, -1) << "straight up";
    scene.Wait(0.61);
    EXPECT_EQ(node.LocalScale(), Vec3(-0.6f, 0.6f, 0.6f));

    AnimMgr::PlayQuitHomeAnimation(object, {3, 1}, {0, 0}, count);
    EXPECT_EQ(Shade(object), 0);
    // The object is fully visible again by 1.9 seconds, but the callback follows only between 1.9
    // and 2.01.
    scene.Wait(1.9);
    EXPECT_EQ(Shade(object), 1);
    EXPECT_EQ(calls, 1);
    scene.Wait(0.11);
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(node.LocalScale(), Vec3(1, 1, 1));
}

TEST_F(BoardMotionsTest, DeathFadesTheCreatureAndThenCallsBackOnce) {
    object.entityNode->SetLocalPosition({0, 2});
    AnimMgr::PlayMonsterDeathAnimation(object, 0.5f, count);
    EXPECT_TRUE(IsTweening(*object.entityNode));
    scene.Wait(0.51);
    EXPECT_EQ(object.entityNode->LocalPosition(), Vec3());
    EXPECT_EQ(Shade(object), 0);
    EXPECT_EQ(calls, 1);
    // Without an entity there is nothing to fade, and the callback must not come: calls stays at
    // 1.
    object.entityNode->DestroyNow();
    AnimMgr::PlayMonsterDeathAnimation(object, 0.5f, count);
    scene.Wait(0.6);
    EXPECT_EQ(calls, 1);
}

TEST_F(BoardMotionsTest, ExchangedObjectsFlyIntoTheTarget) {
    // With no objects to remove, the callback still arrives between 0.55 and 0.57 seconds.
    AnimMgr::PlayExchangeActivityItemAnimation(object, {}, count);
    scene.Wait(0.55);
    EXPECT_EQ(calls, 0);
    scene.Wait(0.02);
    EXPECT_EQ(calls, 1);

    MapObject& given = MakeObject({4, 4});
    MapObject* const removed[] = {&given};
    AnimMgr::PlayExchangeActivityItemAnimation(object, removed, count);
    EXPECT_FALSE(given.IsCanBeSelected());
    scene.Wait(0.57);
    EXPECT_EQ(given.Object().Position(), node.Position());
    EXPECT_EQ(given.Object().LocalScale().x, 0.5f);
}

TEST_F(BoardMotionsTest, FlightsLeaveTheListWhenTheyLand) {
    SceneObject::Create("flights").Add<ParabolaFlyMgr>();
    object.RefreshTableData(10701);
    AnimMgr::PlayTipFlyAnimation_Game(object, nullptr, {}, {1, 1}, [this](MapObject&, MapObject*) { ++calls; });
    // This flight has no callback, so two flights raise calls by one.
    AnimMgr::PlayTipFlyAnimation_NewYear(object, {}, {1, 1});
    scene.Wait(1);
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(AnimMgr::animMgrList(), testing::IsEmpty());

    for (int time = 0; time < 2; ++time) AnimMgr::PlayUpgradeAnimation({&object, &object, &object}, {}, {1, 1}, true);
    EXPECT_EQ(AnimMgr::animMgrList().size(), 1u) << "one at a time";
    // The tween would need 5 seconds. No time passes before the check, so ClearAnimation has to
    // move the node to its end, not just stop it.
    AnimMgr::playingTweenList().push_back(TweenPosition(node, {7, 7}, 5));
    AnimMgr::ClearAnimation();
    EXPECT_THAT(AnimMgr::animMgrList(), testing::IsEmpty());
    EXPECT_EQ(node.Position(), Vec3(7, 7));
}

}  // namespace

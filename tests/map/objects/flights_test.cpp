/*
 * Flies objects over a loaded lawn and checks landing times, callbacks and what returns to the
 * pools. Throw puts an object on a cell, starts its flight and notes the object's cell in landed
 * when the callback comes. The tests then run frames and compare landed with the visibility of the
 * object and its copy and with AnimMgr's list of running flights. The last test does without the
 * fixture and follows thrown items through their own pool.
 */
#include <gmock/gmock.h>

#include "map/board_scene.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "map/objects/anim_mgr_class.h"
#include "map/objects/copy_map_object_properties_model.h"
#include "map/objects/parabola_fly_mgr.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/pools/component_pool.h"

namespace {

constexpr int kPlain = 10701;

class Flights : public testing::Test, public BoardScene {
protected:
    Flights() { Load(TestMap::Lawn(5, 5)); }
    // The flight starts at the origin whatever the cell is, so distance alone sets its length,
    // while landed still tells the objects apart by their cells.
    MapObject& Throw(Point cell, float distance) {
        MapObject& object = Put(cell, kPlain);
        AnimMgr::PlayTipFlyAnimation_Game(object, nullptr, {}, {distance, 0}, [this](MapObject& flown, MapObject*) {
            landed.push_back(flown.StaticPos());
        });
        return object;
    }
    std::vector<Point> landed;
};

TEST_F(Flights, ACopyFliesWhileTheObjectIsHidden) {
    // The depth 9 must not count as distance: 2 units take 0.3 seconds with it.
    for (const auto& [distance, seconds] : {std::pair{2.0f, 0.3f}, {10, 0.6f}, {20, 0.8f}})
        EXPECT_FLOAT_EQ(AnimMgrClass::FlightSeconds({}, {distance, 0, 9}), seconds);

    MapObject& object = Throw({0, 0}, 2);
    Throw({1, 0}, 2);
    // The copy is fetched now because the list is empty after landing. The reference stays usable,
    // since a landed copy is switched off and kept.
    const MapObject& copy = *AnimMgr::animMgrList().front()->copyMapObject;
    EXPECT_FALSE(object.Object().IsActive() || object.IsCanBeSelected());
    float peak = 0;
    // The limit of 12 frames makes a flight that never lands fail instead of looping forever.
    for (int frame = 0; frame < 12 && landed.empty(); ++frame, RunFrame())
        peak = std::max(peak, copy.Object().Position().y);
    // The tolerance is needed because frames sample the curve and can miss its top.
    EXPECT_NEAR(peak, 1.125f, 0.02f);
    EXPECT_THAT(landed, testing::ElementsAre(Point(0, 0), Point(1, 0))) << "both in the same frame";
    EXPECT_TRUE(object.Object().IsActive() && object.IsCanBeSelected());
    EXPECT_FALSE(copy.Object().IsActive());
    EXPECT_THAT(AnimMgr::animMgrList(), testing::IsEmpty());
}

TEST_F(Flights, AnObjectRemovedDuringItsFlightStaysInItsPool) {
    MapObject& object = Throw({0, 0}, 10);
    const MapObject& copy = *AnimMgr::animMgrList().front()->copyMapObject;
    // A flight over 10 units takes 0.6 seconds, so after three frames the object is removed in
    // mid-air.
    BoardScene::Run(3);
    MapMgr::RemoveMapObjectEntity(object);
    EXPECT_FALSE(copy.Object().IsActive());
    // This is longer than the rest of the flight; a landing that was still pending would show the
    // object again and fill landed.
    RunSeconds(1);
    EXPECT_FALSE(object.Object().IsActive());
    EXPECT_THAT(landed, testing::IsEmpty());
    EXPECT_THAT(ParabolaFlyMgr::allParabolaMapObjectList(), testing::IsEmpty());
}

TEST_F(Flights, ASecondUpgradeAnimationEndsTheFirst) {
    const std::vector first{&Put({0, 0}, kPlain), &Put({2, 0}, kPlain), &Put({4, 0}, kPlain)};
    const std::vector second{&Put({0, 2}, kPlain), &Put({2, 2}, kPlain), &Put({4, 2}, kPlain)};
    const auto isShown = testing::Each(testing::Truly([](MapObject* object) { return object->IsOn(); }));
    EXPECT_EQ(AnimMgr::PlayUpgradeAnimation(first, {0, 0}, {2, 0}, true).second, 2);
    EXPECT_FALSE(first[2]->IsOn());
    AnimMgr::PlayUpgradeAnimation(second, {0, 2}, {2, 2}, false);
    EXPECT_EQ(AnimMgr::animMgrList().size(), 1u) << "one at a time";
    // The first objects have to be visible as soon as the second animation starts, without waiting
    // a frame.
    EXPECT_THAT(first, isShown);
    RunSeconds(1);
    EXPECT_THAT(second, isShown);
    EXPECT_THAT(AnimMgr::animMgrList(), testing::IsEmpty());
}

TEST_F(Flights, OnlyCopiesReturnToTheirPoolAndOnlyOnce) {
    MapObject& object = Put({2, 2}, kPlain);
    MapObject& copy = CopyMapObjectPropertiesModel::CopyMapObject(object);
    EXPECT_EQ(copy.GetLayer(), object.GetLayer());
    EXPECT_EQ(copy.Object().Position(), object.Object().Position());
    // An original passed by mistake must stay on the board.
    CopyMapObjectPropertiesModel::RecycleOneMapobject(object);
    EXPECT_TRUE(object.IsOn());
    // If the second call put the copy into the pool again, the next two copies would be the same
    // object.
    for (int time = 0; time < 2; ++time) CopyMapObjectPropertiesModel::RecycleOneMapobject(copy);
    EXPECT_EQ(&CopyMapObjectPropertiesModel::CopyMapObject(object), &copy);
    EXPECT_NE(&CopyMapObjectPropertiesModel::CopyMapObject(object), &copy);
}

TEST(ThrownItem, LandsBesideItsObjectUnlessItIsRecycled) {
    BoardScene scene;
    scene.Load(TestMap::Lawn(4, 4));
    const MapObject& source = scene.Put({1, 1}, kPlain);
    auto& pool = MapMgr::throwItemAnimationPrefab();
    const Ref<ThrowItemAnimationPrefab> item = pool.GetInstance();
    item->Init(8, source);
    scene.RunSeconds(0.4);
    EXPECT_GT(item->Object().Position().y, source.entityNode->Position().y + 0.5f);
    scene.RunSeconds(0.7);
    EXPECT_THAT(pool.GetOutPoolList(), testing::IsEmpty());

    pool.GetInstance()->Init(8, source);
    scene.RunSeconds(0.5);
    // The first throw is cut off after 0.5 seconds. After 0.7 more, 1.2 have passed since it
    // began, enough for it to have ended, but the new throw is still in the air and must stay out
    // of the pool.
    pool.RecycleAllInstance();
    pool.GetInstance()->Init(8, source);
    scene.RunSeconds(0.7);
    EXPECT_EQ(pool.GetOutPoolList().size(), 1u) << "the end of the last throw must not end this one";
}

}  // namespace

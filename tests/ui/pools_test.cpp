/*
 * Checks how pools lend out objects and take them back, from the plain GenericPool through pools
 * of widgets and scene objects to the static front ends built on them. An object counts as in use
 * from the moment it is handed out until it is recycled, and then waits to be handed out again.
 * The tests compare handles to see whether an object was reused, and read the content's error list
 * to see whether a wrong return was logged.
 */
#include <gmock/gmock.h>

#include "assets/scenery/skeleton_animation_time.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/scene/register.h"
#include "features/festival/happiness/happy_score_item.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"
#include "features/island/areas/ms_map_unlock_skeleton.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/pools/pool_mgr.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/window_kit.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class PooledPlant : public Component {
public:
    BOOST_DESCRIBE_CLASS(PooledPlant, (Component), (), (), ())
};

namespace {
class Pools : public testing::Test {
protected:
    // The kit exists before this body runs. The layouts go in first and ResMgr starts last, so
    // they are there from its beginning.
    Pools() {
        kit.content.Add("windows/PooledPlant.json", R"({"PooledPlant": {}})");
        kit.content.Add("windows/MSGuideArrowTip.json", R"({"MSGuideArrowTip": {}, "children": [
            {"name": "arrow", "Sprite": {}}]})");
        kit.content.Add("windows/MSMapUnlockSkeleton.json", R"({"MSMapUnlockSkeleton": {}, "children": [
            {"name": "gemSkeleton", "Skeleton": {"plan": "mark"}}, {"name": "glorySkeleton", "Skeleton": {"plan": "mark"}}]})");
        kit.content.Add(
            "skeletons/mark.skeleton.json",
            R"({"parts": [{"name": "body"}], "animations": {"idle": {"length": 1}, "appear": {"length": 1}}})");
        kit.content.Add("windows/HappyScoreItem.json", R"({"HappyScoreItem": {}, "children": [
            {"name": "receiveButton", "Button": {}}, {"name": "star", "Skeleton": {"plan": "mark"}}]})");
        kit.content.Add("windows/MainUI.json", R"({"UIBase": {}})");
        kit.content.Add("windows/HappyForwardUI.json", R"({"UIBase": {}})");
        ResMgr::Init();
    }
    static std::shared_ptr<Template> Layout() { return ResMgr::Load<Template>("PooledPlant"); }
    WindowKit kit;
};
}  // namespace

// Nothing here calls RegisterClass, so the explicit instantiation is what makes the compiler emit
// its members for the class that the layout names.
template class RegisterClass<PooledPlant>;

TEST_F(Pools, HandOutTheLongestUnusedItemFirst) {
    GenericPool<int> pool;
    std::vector<std::string> heard;
    pool.Event_CreatInstance.Add([&](int&) { heard.emplace_back("new"); });
    pool.Event_OutPool.Add([&](int&) { heard.emplace_back("out"); });
    pool.Event_ReturnPool.Add([&](int&) { heard.emplace_back("back"); });
    const auto first = pool.GetInstance(), second = pool.GetInstance();
    pool.RecycleInstance(second);
    pool.RecycleInstance(first);
    EXPECT_THAT(heard, ElementsAre("new", "out", "new", "out", "back", "back"));
    // second was returned before first, so it has waited longer and comes out next.
    EXPECT_EQ(pool.GetInstance(), second);
    EXPECT_THAT(pool.GetOutPoolList(), ElementsAre(second));
    pool.RecycleAllInstance();
    EXPECT_THAT(pool.GetPoolData(), ElementsAre(first, second));
}

TEST_F(Pools, NeverHandOutTheSameWidgetTwice) {
    ComponentPool<PooledPlant> pool(Layout());
    const Ref<PooledPlant> plant = pool.GetInstance();
    const UseRef use = &plant->Object();
    pool.RecycleInstance(plant);
    EXPECT_FALSE(use) << "handles to the returned widget must be empty";
    EXPECT_THAT(kit.content.errors, IsEmpty());
    // The second return is refused with an error. If the plant were queued twice, the two calls
    // below would both hand it out.
    pool.RecycleInstance(plant);
    EXPECT_THAT(kit.content.errors, ElementsAre(HasSubstr("PooledPlant")));
    kit.content.errors.clear();
    EXPECT_NE(pool.GetInstance(), pool.GetInstance());
}

TEST_F(Pools, UnusedWidgetsAreChildrenOfTheirPool) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetPosition({5, 0});
    parent.SetLocalScale({2, 2, 2});
    ComponentPool<PooledPlant> pool(Layout(), &parent);
    SceneObject& home = *pool.Parent();
    EXPECT_EQ(home.Name(), "PooledPlant");
    EXPECT_EQ(home.Parent(), &parent);
    // The pool's object sits at the world origin although its parent does not. With the parent at
    // x 5 and scale 2, its local x is -2.5, since 5 + 2 * -2.5 = 0.
    EXPECT_EQ(home.Position(), Vec3());
    EXPECT_EQ(home.LocalScale(), Vec3(1, 1, 1));

    const Ref<PooledPlant> plant = pool.GetInstance(), other = pool.GetInstance();
    EXPECT_EQ(plant->Object().Name(), "PooledPlant") << "owners find the pool by this name";
    plant->Object().SetParent(&kit.root, Keep::World);
    pool.RecycleInstance(plant);
    EXPECT_EQ(plant->Object().Parent(), &home);
    EXPECT_FALSE(plant->Object().IsActive());
    // Clear destroys what waits in the pool and leaves what is in use. The check follows a frame
    // later, and the pool can still make new widgets.
    pool.Clear();
    RunFrame();
    EXPECT_FALSE(plant) << "destroyed";
    EXPECT_TRUE(other) << "still in use";
    EXPECT_TRUE(pool.GetInstance());
}

TEST_F(Pools, SceneObjectsReturnToTheirOriginalSize) {
    SceneObjectPool pool(Layout());
    const Ref<SceneObject> effect = pool.GetInstance();
    effect->SetLocalScale({3, 3, 3});
    pool.RecycleInstance(effect);
    // This is effect again, the one object in the pool, with its size put back.
    EXPECT_EQ(pool.GetInstance()->LocalScale(), Vec3(1, 1, 1));
    pool.RecycleAllInstance();
    EXPECT_TRUE(effect->IsActive()) << "returning all objects does not deactivate them";
}

TEST_F(Pools, FrontEndsTakeBackOnlyTheirOwnObjectsOnce) {
    using Plants = FrontEndOfPlantItem<PooledPlant>;
    const Ref<PooledPlant> plant = Plants::GetPlantItem();
    Plants::RecycleOnePlantItem(plant);
    // Unlike ComponentPool, the front end ignores a second return without logging an error.
    Plants::RecycleOnePlantItem(plant);
    EXPECT_EQ(Plants::GetPlantItem(), plant);
    Plants::RecycleAllPlantItem();
    EXPECT_THAT(Plants::PlantItemPool().GetOutPoolList(), IsEmpty());

    const Ref<MSGuideArrowTip> treasure = PoolMgr_MSGuideArrowTip::GetTreasureTip();
    // Both kinds of arrow have the same type, so the type cannot tell where one belongs; the pool
    // has to recognise its own objects.
    PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip(treasure);
    EXPECT_TRUE(treasure->Object().IsActive()) << "this pool must not take back a treasure arrow";
    PoolMgr_MSGuideArrowTip::RecycleAllTreasureTip();
    EXPECT_FALSE(treasure->Object().IsActive());
    EXPECT_THAT(kit.content.errors, IsEmpty());
}

TEST_F(Pools, MarksOfClosedAreasAreSeparateObjects) {
    using Marks = PoolMgr_MSMapUnlockSkeleton;
    const Ref<MSMapUnlockSkeleton> gem = Marks::GetMSMapUnlockGemSkeleton();
    EXPECT_EQ(Marks::GetMSMapUnlockGemSkeleton(), gem);
    EXPECT_EQ(gem->Object().LocalPosition(), Vec3(-16.41f, 13.79f, 0));
    // Returning the mark must also empty the stored handle. Otherwise the last call would give the
    // gem the object that the glory mark has just taken from the pool.
    Marks::RecycleOneMSMapUnlockSkeleton(Marks::mSMapUnlockGemSkeleton);
    const Ref<MSMapUnlockSkeleton> glory = Marks::GetMSMapUnlockGlorySkeleton();
    EXPECT_EQ(glory, gem) << "it is used again";
    EXPECT_NE(Marks::GetMSMapUnlockGemSkeleton(), glory);
}

TEST_F(Pools, SkinsOfACreatureShareTheirAnimationTimes) {
    const auto figure = [](std::string_view name, std::string_view seconds) {
        auto plan = SkeletonPlan::Read(
            Format(R"({"parts": [{"name": "body"}], "animations": {"idle": {"length": {0}}}})", seconds));
        plan->SetName(name);
        return PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(plan);
    };
    const auto plain = figure("50101_5010", "2");
    // Names with the same number before the underscore share one entry, and the first plan fills
    // it: the length stays 2, and 3 is ignored. The chests share a beginning too, but it is a
    // word, and each gets its own entry.
    EXPECT_EQ(figure("50101_5011", "3"), plain);
    EXPECT_EQ(plain->timeDic.at("idle").time, 2);
    EXPECT_NE(figure("chest_red", "1"), figure("chest_blue", "1"));
    EXPECT_EQ(PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(nullptr), nullptr);
    EXPECT_EQ(kit.content.errors.size(), 1u);
}

TEST_F(Pools, CountdownsStopWhenTheyAreReturned) {
    kit.root.Add<TimerMgr>();
    const auto countdown = PoolMgr_TimeFormData::GetTimeFormData();
    countdown->Init(5);
    countdown->StartTiming(nullptr);
    PoolMgr_TimeFormData::RecycleOneTimeFormData(countdown);
    // The first return stops the countdown, and the second passes without an error.
    PoolMgr_TimeFormData::RecycleOneTimeFormData(countdown);
    EXPECT_FALSE(countdown->IsOpen());
    EXPECT_THAT(kit.content.errors, IsEmpty());
}

TEST_F(Pools, TheNumberOfHappinessPointsOnTheMapIsLimited) {
    using Points = PoolMgr_HappyScoreItem;
    const auto onTheMap = [] { return Points::HappyScoreItemPool().GetOutPoolList().size(); };
    const auto drop = [](int times) {
        while (times-- > 0) Points::GetHappyScoreItem(5, {3, 4, 7});
    };
    const Vec3 place = Points::GetHappyScoreItem(5, {3, 4, 7})->Object().Position();
    EXPECT_EQ(place.z, 0);
    EXPECT_GE(place.y, 4.5f);
    drop(50);
    // 1 + 50 points exceed the limit of 50, because surplus points leave by flying to the main
    // window, which is not open yet.
    EXPECT_EQ(onTheMap(), 51u) << "nowhere to fly to";
    UIMgr::ShowUI("MainUI");
    Points::CollectAllHappyScoreItem();
    drop(60);
    // With MainUI open, 60 drops leave exactly 50 in use.
    EXPECT_EQ(onTheMap(), 50u);
    UIMgr::ShowUI("HappyForwardUI");
    Points::RecycleAllHappyScoreItem();
    // While HappyForwardUI is open, a drop puts no point on the map.
    drop(1);
    EXPECT_EQ(onTheMap(), 0u);
}

/*
 * Tests the object tree: order of siblings, search by path and class, changes of parent, precision
 * far from the origin, clones, templates and references to reused objects. The geometric tests
 * move an object between parents with Keep::World and compare world values before and after. The
 * tests of clones fill in a recorder's fields, clone its object and check where the copied
 * references point.
 */
#include <gmock/gmock.h>

#include "engine/scene/frame.h"
#include "engine/scene/recorder.h"
#include "engine/scene/scene.h"

using testing::ElementsAre;

namespace {
// Allows for the rounding errors that build up over many changes of parent.
constexpr float kNear = 1e-4f;
void ExpectNear(Vec3 a, Vec3 b) {
    EXPECT_NEAR(a.x, b.x, kNear);
    EXPECT_NEAR(a.y, b.y, kNear);
    EXPECT_NEAR(a.z, b.z, kNear);
}
std::vector<std::string> Names(std::span<SceneObject* const> objects) {
    std::vector<std::string> names;
    for (const SceneObject* object : objects) names.push_back(object->Name());
    return names;
}
}  // namespace

TEST(SceneObject, CanBeReorderedAmongSiblings) {
    SceneObject& parent = SceneObject::Create("parent");
    for (const char* name : {"a", "b", "c", "d"}) SceneObject::Create(name, &parent);
    // The index is the place after the move: a leaves the front, and b and c close up before it.
    parent.Child("a")->SetSiblingIndex(2);
    EXPECT_THAT(Names(parent.Children()), ElementsAre("b", "c", "a", "d"));
    parent.Child("d")->SetFirstSibling();
    // With d in front the order is d, b, c, a; moving b to the end then gives d, c, a, b.
    parent.Child("b")->SetLastSibling();
    EXPECT_THAT(Names(parent.Children()), ElementsAre("d", "c", "a", "b"));
    EXPECT_EQ(parent.Child("a")->SiblingIndex(), 2);
}

TEST(SceneObject, FindsByPathAndClass) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject::Create("A", &parent);
    SceneObject& second = SceneObject::Create("A", &parent);
    SceneObject& target = SceneObject::Create("B", &second);
    // Two children are called "A" and only the second contains "B", so the search must not give up
    // at the first.
    EXPECT_EQ(parent.Child("A/B"), &target);
    EXPECT_EQ(parent.Child("a/B"), nullptr);
    EXPECT_EQ(Scene::FindObject("parent/A/B"), &target);
    target.Add<EarlyRecorder>();
    // The object has an EarlyRecorder, which is also found by its base class.
    EXPECT_EQ(&parent.GetBelow<Recorder>()->Object(), &target);
    second.SetActive(false);
    EXPECT_EQ(parent.GetBelow<Recorder>(), nullptr);
    EXPECT_EQ(&parent.GetBelow<Recorder>(true)->Object(), &target);
}

TEST(SceneObject, KeepsItsWorldPositionWhenItsParentChanges) {
    struct Parent {
        Vec3 position, angles, scale;
    };
    // The parents include mirrored and turned ones. Their x and y scales have the same size, so
    // the turned object is never skewed, which position, angles and scale could not express.
    const Parent kParents[] = {
        {{1, 2, 3}, {}, {1, 1, 1}},           {{1, 2, 3}, {0, 0, 30}, {2, 2, 2}}, {{-4, 0, 1}, {0, 0, 70}, {-1, 1, 1}},
        {{5, 1, 0}, {0, 180, 20}, {1, 1, 1}}, {{5, 1, 0}, {0, 0, 0}, {3, -3, 1}},
    };
    // The null entry stands for having no parent, which makes 6 by 6 pairs of parents.
    std::vector<SceneObject*> parents{nullptr};
    for (const Parent& values : kParents) {
        SceneObject& parent = SceneObject::Create("parent");
        parent.SetLocalPosition(values.position);
        parent.SetLocalAngles(values.angles);
        parent.SetLocalScale(values.scale);
        parents.push_back(&parent);
    }
    SceneObject& object = SceneObject::Create("object");
    object.SetLocalPosition({7, 8, 9});
    object.SetLocalAngles({0, 0, 40});
    object.SetLocalScale({1, 0.5f, 2});
    // A point away from the object's origin also reveals errors in rotation and scale, which the
    // position alone would hide.
    const Vec3 corner = object.ToWorld({1, 1, 1});
    for (SceneObject* from : parents) {
        for (SceneObject* to : parents) {
            // The object is not reset between the pairs, so errors from earlier moves would add up
            // and show.
            object.SetParent(from, Keep::World);
            object.SetParent(to, Keep::World);
            ExpectNear(object.Position(), {7, 8, 9});
            ExpectNear(object.ToWorld({1, 1, 1}), corner);
            ExpectNear(object.ToLocal(corner), {1, 1, 1});
        }
    }
}

TEST(SceneObject, KeepsLocalValuesOnAnAxisThatItsParentFlattens) {
    SceneObject& flat = SceneObject::Create("flat");
    flat.SetLocalPosition({10, 20, 30});
    flat.SetLocalScale({0, 2, 0});
    SceneObject& object = SceneObject::Create("object");
    object.SetLocalPosition({4, 5, 6});
    object.SetParent(&flat, Keep::World);
    // Only y can be converted: (5 - 20) / 2 = -7.5. A scale of 0 cannot be undone, so x and z keep
    // their local values 4 and 6.
    ExpectNear(object.LocalPosition(), {4, -7.5f, 6});
    ExpectNear(object.LocalScale(), {1, 0.5f, 1});
    object.SetParent(nullptr, Keep::World);
    // On the way back x and z collapse onto the parent's 10 and 30, and y is 20 + 2 * -7.5 = 5.
    // The scale returns to 1 on all axes instead of becoming 0 on the flat ones.
    ExpectNear(object.LocalPosition(), {10, 5, 30});
    ExpectNear(object.LocalScale(), {1, 1, 1});
}

TEST(SceneObject, IsPreciseFarFromTheOrigin) {
    SceneObject& root = SceneObject::Create("windows");
    // Floats near 20000 are about 0.002 apart, so 0.001 would be lost if it were added to the
    // origin. Placement therefore has to leave the origin out, and Position adds it.
    root.SetOrigin({20000, 0, 0});
    SceneObject& object = SceneObject::Create("object", &root);
    object.SetLocalPosition({0.001f, 0, 0});
    EXPECT_FLOAT_EQ(object.Placement().t.x, 0.001f);
    EXPECT_FLOAT_EQ(object.Position().x, 20000.001f);
    SceneObject& other = SceneObject::Create("other");
    object.SetParent(&other, Keep::World);
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 20000.001f);
    other.SetPosition({20001, 0, 0});
    other.SetParent(&root, Keep::World);
    // The move under the root takes its origin off again: 20001 - 20000 = 1.
    EXPECT_FLOAT_EQ(other.LocalPosition().x, 1);
}

// Recorder names this class as a friend. Friendship is not inherited by the classes that TEST_F
// derives, so they reach the private field through this accessor.
class RecorderTest : public testing::Test {
protected:
    static Ref<Recorder>& Previous(Recorder& recorder) { return recorder.previous; }
};

TEST_F(RecorderTest, AClonesReferencesInsideTheTreePointToTheClone) {
    SceneObject& outside = SceneObject::Create("outside");
    SceneObject& original = SceneObject::Create("original", &outside);
    SceneObject& child = SceneObject::Create("child", &original);
    original.SetLocalPosition({1, 2, 3});
    child.SetActive(false);
    Recorder& top = original.Add<Recorder>();
    Recorder& below = child.Add<Recorder>();
    top.friendObject = &child;
    top.friendRecorder = &below;
    // The list mixes a reference to the component itself, one to a component below it and an empty
    // one. The first two must be redirected to the copies, and the last must stay empty.
    top.others = {&top, &below, nullptr};
    top.text = "text";
    top.number = 5;
    top.flag = true;
    top.callback = [] {};
    Previous(top) = &below;
    // This target lies outside the cloned tree, so the copy must keep pointing to the same object.
    below.friendObject = &outside;

    TakeHeard();
    SceneObject& copy = original.Clone();
    // The copy has the original's name. Its child is inactive like the original child, so nothing
    // is heard from it.
    EXPECT_THAT(TakeHeard(), ElementsAre("original:Created", "original:On"));
    EXPECT_EQ(copy.Parent(), &outside);
    EXPECT_EQ(copy.LocalPosition(), Vec3(1, 2, 3));
    Recorder& copied = *copy.Get<Recorder>();
    Recorder& copiedBelow = *copy.Child("child")->Get<Recorder>();
    EXPECT_FALSE(copiedBelow.Object().IsActive());
    EXPECT_EQ(copied.friendObject, &copiedBelow.Object());
    EXPECT_EQ(copied.friendRecorder, &copiedBelow);
    EXPECT_THAT(copied.others, ElementsAre(&copied, &copiedBelow, nullptr));
    EXPECT_EQ(Previous(copied), &copiedBelow);
    EXPECT_EQ(copiedBelow.friendObject, &outside);
    EXPECT_EQ(copied.text, "text");
    EXPECT_EQ(copied.number, 5);
    EXPECT_TRUE(copied.flag);
    // The function is not copied, unlike the plain values above.
    EXPECT_FALSE(copied.callback);
}

TEST_F(RecorderTest, TemplatesAreNotPartOfTheScene) {
    SceneObject& made = SceneObject::CreateTemplate("widget");
    made.Add<Recorder>().number = 1;
    SceneObject::Create("part", &made).Add<Recorder>();
    // Changed after the template was built, so that the clone must show the current value and not
    // the first one.
    made.Get<Recorder>()->number = 2;
    EXPECT_THAT(TakeHeard(), ElementsAre());
    EXPECT_EQ(Scene::Find<Recorder>(true), nullptr);
    EXPECT_EQ(made.GetAllBelow<Recorder>().size(), 2);
    SceneObject& copy = made.Clone();
    EXPECT_EQ(copy.Get<Recorder>()->number, 2);
    EXPECT_EQ(copy.Parent(), nullptr);
    EXPECT_THAT(TakeHeard(), ElementsAre("widget:Created", "part:Created", "widget:On", "part:On"));
}

TEST(UseRef, IsEmptyOnceItsObjectIsReused) {
    SceneObject& pooled = SceneObject::Create("pooled");
    const UseRef handle(&pooled);
    const Ref<SceneObject> plain(&pooled);
    // The object stays alive, as the plain reference shows. Only handles made before this call
    // become empty; one made afterwards is valid.
    pooled.EndUse();
    EXPECT_TRUE(plain);
    EXPECT_FALSE(handle);
    EXPECT_THROW(handle->Name(), EmptyRefError);
    EXPECT_TRUE(UseRef(&pooled));
}

/*
 * Checks the class descriptions that are built from the BOOST_DESCRIBE macros. Two components, one
 * derived from the other, are described and registered here. The tests then find their fields and
 * methods by name, change them through untyped pointers and clone an object that holds them.
 */
#include <gmock/gmock.h>

#include "engine/base/event.h"
#include "engine/scene/register.h"

using testing::ElementsAre;

namespace {
// The values differ from the positions 0 and 1, so confusing the two would be noticed: Pear is
// names()[1] but is set with 5.
enum class Fruit : int { Apple = 1, Pear = 5 };
BOOST_DESCRIBE_ENUM(Fruit, Apple, Pear)

struct Point {
    int x = 0;
    Ref<SceneObject> object;
    BOOST_DESCRIBE_CLASS(Point, (), (x, object), (), ())
};

class Plant : public Component {
public:
    Fruit fruit = Fruit::Apple;
    std::vector<Point> points;
    void Grow(int by) { size += by; }
    void Wither() { size = 0; }
    // Left out of the description, so it is no field and only the methods reach it.
    int size = 1;

    BOOST_DESCRIBE_CLASS(Plant, (Component), (fruit, points, Grow, Wither), (), ())
};

class Tree : public Plant {
public:
    // Becomes the order in the class description.
    static constexpr int kOrder = 7;
    // An empty override is enough to set hasStep.
    void Step(float) override {}
    Ref<Plant> neighbour;
    Event<void()> fell;

private:
    std::string secret;
    // Private members stand in the last list. They are fields too, but with isPublic false.
    BOOST_DESCRIBE_CLASS(Tree, (Plant), (neighbour, fell), (), (secret))
};
}  // namespace

template class RegisterClass<Plant>;
template class RegisterClass<Tree>;

TEST(Fields, InheritedFieldsComeFirst) {
    const ClassInfo& info = ClassOf<Tree>();
    EXPECT_EQ(FindClass("Tree"), &info);
    std::vector<std::string_view> names;
    for (const Field& field : info.fields) names.push_back(field.name);
    EXPECT_THAT(names, ElementsAre("fruit", "points", "neighbour", "fell", "secret"));
    EXPECT_FALSE(info.FindField("secret")->isPublic);
    EXPECT_TRUE(info.hasStep);
    EXPECT_FALSE(info.hasLateStep || info.hasFirstStep || info.hearsPlace);
    EXPECT_EQ(info.order, 7);
}

TEST(Fields, CanBeReadAndChangedByName) {
    SceneObject& object = SceneObject::Create("tree");
    Tree& tree = object.Add<Tree>();
    const ClassInfo& info = tree.Class();
    const Field& fruit = *info.FindField("fruit");
    EXPECT_EQ(fruit.type->names()[1].name, "Pear");
    fruit.type->setEnum(fruit.In(&tree), 5);
    EXPECT_EQ(tree.fruit, Fruit::Pear);

    const Field& points = *info.FindField("points");
    points.type->resize(points.In(&tree), 2);
    ASSERT_EQ(tree.points.size(), 2);
    const ClassInfo& record = points.type->element()->record();
    *static_cast<int*>(record.FindField("x")->In(points.type->at(points.In(&tree), 1))) = 9;
    EXPECT_EQ(tree.points[1].x, 9);

    // The field wants a Plant, and the Tree on the object qualifies as a derived class.
    EXPECT_EQ(info.FindField("neighbour")->type->find(object), &tree);
    // Arguments are passed as text, so "41" is converted to int and added to the initial 1.
    info.FindMethod("Grow")->call(&tree, "41");
    EXPECT_EQ(tree.size, 42);
    info.FindMethod("Wither")->call(&tree, "");
    EXPECT_EQ(tree.size, 0);
}

TEST(Fields, ClonesRedirectReferencesInsideRecords) {
    SceneObject& object = SceneObject::Create("tree");
    Tree& tree = object.Add<Tree>();
    tree.points.push_back({3, &object});
    int fallen = 0;
    tree.fell.Add([&] { ++fallen; });
    SceneObject& copy = object.Clone();
    Tree& copied = *copy.Get<Tree>();
    EXPECT_EQ(copied.points.at(0).x, 3);
    // A reference to the cloned object itself must lead to the copy, even from a record inside a
    // vector.
    EXPECT_EQ(copied.points.at(0).object, &copy);
    // Handlers are not cloned, or the copy's event would call those of the original.
    EXPECT_FALSE(copied.fell.HasHandlers());
}

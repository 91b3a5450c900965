/*
 * Turns small JSON layouts into object trees and checks values, styles, nested layouts, bound
 * references, rectangles and the messages for mistakes. Lamp and Room describe their fields and
 * are registered, so that layouts can name them and fill them in. Each test writes its files,
 * loads a Template and then looks at its Root, which is the shared original, or at a copy from
 * Create. The logged lines are part of the expected result, often down to their exact number, so a
 * new or reworded message can break tests here.
 */
#include "engine/assets/template.h"

#include <gmock/gmock.h>

#include "engine/assets/content_folder.h"
#include "engine/draw/layers.h"
#include "engine/scene/register.h"
#include "engine/ui/method_call.h"
#include "engine/ui/rectangle.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

enum class Mood : int { Calm, Wild };
BOOST_DESCRIBE_ENUM(Mood, Calm, Wild)

struct Pulse {
    float seconds = 1;
    // A reference inside a list element, which has to be bound like one that stands directly in a
    // component.
    Ref<SceneObject> target;
    BOOST_DESCRIBE_CLASS(Pulse, (), (seconds, target), (), ())
};

class Lamp : public Component {
public:
    // Lets a layout write "Lamp": "plain" in place of an object; the value then goes into this
    // field.
    static constexpr const char* kMainField = "text";
    std::string text;
    Color color;
    Mood mood = Mood::Calm;
    // Holds a number, while layouts give the layer's name. With "Default", "Object" and "UI" set,
    // "UI" becomes 2.
    int layer = 0;
    Padding padding;
    std::vector<Pulse> steps;
    std::vector<MethodCall> onClick;
    // Accepts the name of another layout or a whole layout written in place.
    std::shared_ptr<Template> row;
    std::shared_ptr<TextFile> story;
    BOOST_DESCRIBE_CLASS(Lamp, (Component), (text, color, mood, layer, padding, steps, onClick, row, story), (), ())
};

class Room : public Component {
public:
    // A reference that the layout leaves out is bound to an object with the field's name, whatever
    // its case. So door finds "DOOR" and ceilingLamp finds "ceilinglamp", while nowhere has no
    // match and stays empty.
    Ref<SceneObject> door;
    Ref<Lamp> ceilingLamp;
    Ref<Lamp> chosen;
    Ref<Lamp> nowhere;
    std::vector<Ref<Lamp>> lamps;
    int switched = 0;
    bool boundBeforeCreated = false;

    // Records whether both references were already set at this moment, since components may use
    // them as soon as they are created.
    void Created() override { boundBeforeCreated = door && ceilingLamp; }
    void Switch(int lamp) { switched += lamp; }
    // Switch is listed with the fields so that a layout can call it by name. The two result fields
    // are left out of the list.
    BOOST_DESCRIBE_CLASS(Room, (Component), (door, ceilingLamp, chosen, nowhere, lamps, Switch), (), ())
};

class Templates : public testing::Test {
protected:
    ContentFolder content;
};

}  // namespace

template class RegisterClass<Lamp>;
template class RegisterClass<Room>;

TEST_F(Templates, BuildATreeWithValuesAndBoundFields) {
    SortingLayers().Set({"Default", "Object", "UI"});
    // A style can hold settings of the object, such as its scale, next to fields of its
    // components. It may also use colors by the names defined here.
    content.Add("style.json", R"({"colors": {"ink": "#ff0000"},
                                  "styles": {"wild": {"scale": 2, "Lamp": {"mood": "Wild", "color": "ink"}}}})");
    content.Add("texts/story.txt", "Once");
    // The layout contains a comment and trailing commas on purpose, and both must be accepted. The
    // longer raw string mark is needed because "Switch(2)" contains a bracket followed by a quote,
    // which would end a plain raw string.
    content.Add("rooms/Hall.json", R"json({
        // the biggest room
        "Room": {"chosen": "shelf/lamp", "lamps": ["lamp", "shelf/lamp"]},
        "children": [
            {"name": "DOOR", "active": false, "at": [1, 2, 3], "angle": 90},
            {"name": "lamp", "style": "wild", "Lamp": {"text": "first", "color": "#00ff0080", "layer": "UI"}},
            {"name": "shelf", "children": [
                {"name": "lamp", "Lamp": {"enabled": false, "padding": 4, "story": "texts/story",
                                          "steps": {"target": "door", "seconds": 0.5},
                                          "onClick": ["Switch(2)", "Hall:Room.Switch(3)"]}},
                {"name": "ceilinglamp", "Lamp": "plain"}
            ]},
        ],
    })json");
    const auto hall = LoadResource<Template>("Hall");
    ASSERT_TRUE(hall);
    SceneObject& copy = hall->Create();
    // A second copy is made only to show that the message about the missing reference does not
    // come again.
    hall->Create().DestroyNow();
    EXPECT_THAT(content.errors, ElementsAre("Hall: Room finds no objects for nowhere")) << "once, not for every copy";

    const Room& room = *copy.Get<Room>();
    EXPECT_TRUE(room.boundBeforeCreated);
    EXPECT_EQ(room.door, copy.Child("DOOR"));
    EXPECT_EQ(room.door->LocalPosition(), Vec3(1, 2, 3));
    EXPECT_EQ(room.ceilingLamp->text, "plain") << "names are found whatever their case";
    EXPECT_FALSE(room.nowhere);

    const Lamp& lamp = *copy.Child("lamp")->Get<Lamp>();
    EXPECT_EQ(lamp.mood, Mood::Wild);
    // The hex value 80 is 128, hence an alpha of 128 / 255. The style's red "ink" must not replace
    // the green that the lamp sets itself.
    EXPECT_EQ(lamp.color, (Color{0, 1, 0, 128 / 255.0f})) << "own values win over the style's";
    EXPECT_EQ(lamp.layer, 2);
    // One number scales x and y and leaves z at 1.
    EXPECT_EQ(lamp.Object().LocalScale(), Vec3(2, 2, 1));

    const Lamp& shelfLamp = *copy.Child("shelf/lamp")->Get<Lamp>();
    // The list keeps the order of the layout, and "lamp" means the one directly under the root,
    // not the one on the shelf.
    EXPECT_THAT(room.lamps, ElementsAre(Ref(&lamp), Ref(&shelfLamp)));
    EXPECT_EQ(room.chosen, &shelfLamp);
    EXPECT_FALSE(shelfLamp.IsEnabled());
    EXPECT_EQ(shelfLamp.padding, (Padding{4, 4, 4, 4}));
    EXPECT_EQ(shelfLamp.story->text, "Once");
    // The layout gives a single object where a list is expected, which counts as a list of one.
    ASSERT_EQ(shelfLamp.steps.size(), 1u);
    EXPECT_EQ(shelfLamp.steps[0].target, copy.Child("DOOR")) << "references point into the copy";
    RunAll(shelfLamp.onClick);
    // The first call adds 2 and the second 3. The first names no object, and still has to reach
    // the Room on the root.
    EXPECT_EQ(room.switched, 5);
}

TEST_F(Templates, TakeTheRenderLayerOfTheirParent) {
    RenderLayers().Set({"Default", "UI", "UIParticle"});
    content.Add("widgets/Card.json", R"({"children": [{"name": "plain"}, {"name": "sparks", "layer": "UIParticle"}]})");
    SceneObject& window = SceneObject::Create("window");
    // Set before the copy is made, because the new objects take their layer from the parent at
    // that point. "UI" is 1 and "UIParticle" is 2.
    window.SetLayer("UI");
    const SceneObject& card = LoadResource<Template>("Card")->Create(&window);
    EXPECT_EQ(card.Layer(), 1);
    EXPECT_EQ(card.Child("plain")->Layer(), 1);
    EXPECT_EQ(card.Child("sparks")->Layer(), 2);
}

TEST_F(Templates, CanContainAndChangeOtherTemplates) {
    content.Add("widgets/Frame.json", R"({"Lamp": "frame", "children": [
        {"name": "icon", "Lamp": {"text": "coin", "mood": "Wild"}}, {"name": "label", "Lamp": "1"}]})");
    // The gem shows the ways to change a layout that is used: its own fields at the top, "inside"
    // for objects that the layout brings along, and "children" for additional ones.
    content.Add("windows/Bag.json", R"({"Lamp": {"row": {"name": "row", "Lamp": "inline"}}, "children": [
        {"use": "Frame"},
        {"name": "gem", "use": "widgets/Frame", "Lamp": {"mood": "Wild"},
         "inside": {"icon": {"Lamp": "gem"}, "label": {"active": false}}, "children": [{"name": "more"}]}]})");
    const auto bag = LoadResource<Template>("windows/Bag");
    // The first child gives no name of its own and is found under the name of the layout it uses.
    EXPECT_EQ(bag->Root().Child("Frame/icon")->Get<Lamp>()->text, "coin");
    const SceneObject& gem = *bag->Root().Child("gem");
    // Changes are merged field by field. The gem sets only the mood, so the text "frame" from the
    // used layout remains, and its icon likewise keeps the mood "Wild" under a new text.
    EXPECT_EQ(gem.Get<Lamp>()->text, "frame");
    EXPECT_EQ(gem.Get<Lamp>()->mood, Mood::Wild);
    EXPECT_EQ(gem.Child("icon")->Get<Lamp>()->text, "gem");
    EXPECT_EQ(gem.Child("icon")->Get<Lamp>()->mood, Mood::Wild);
    EXPECT_FALSE(gem.Child("label")->IsActive());
    EXPECT_TRUE(gem.Child("more"));
    EXPECT_EQ(bag->Get<Lamp>()->row->Get<Lamp>()->text, "inline");

    // The template's own tree is the pattern for later copies, so a change made here shows in the
    // next one.
    bag->Get<Lamp>()->text = "set later";
    EXPECT_EQ(bag->Create().Get<Lamp>()->text, "set later");
    EXPECT_THAT(content.errors, IsEmpty());
}

TEST_F(Templates, MistakesAreLoggedAndLeftOut) {
    // Nearly every entry is wrong in its own way, with good ones in between. One mistake must not
    // cost the rest: the mood beside the wrong text is still set, and the child "kept" still gets
    // its Lamp.
    content.Add("Bad.json", R"({"name": "Top", "Lamp": {"text": 5, "mood": "Wild", "nonsense": 1}, "Ghost": {},
        "colour": 1, "style": "none", "use": "Missing", "Room": {"door": "none"}, "Step": 1,
        "children": [5, {"name": "kept", "Lamp": {"onClick": "Fly", "color": "#12345"}}]})");
    // The first child uses the layout it stands in, and the second uses a style that refers to
    // itself. Without a check, building either would never end.
    content.Add("Loop.json", R"({"children": [{"use": "Loop"}, {"style": "loop"}]})");
    content.Add("style.json", R"({"styles": {"loop": {"style": "loop"}}})");
    // The text breaks off in its second line, which is the line the message has to name.
    content.Add("Cut.json", "{\n  \"children\": [");
    content.Add("List.json", "[]");
    const auto bad = LoadResource<Template>("Bad");
    EXPECT_EQ(bad->Get<Lamp>()->mood, Mood::Wild);
    EXPECT_TRUE(bad->Root().Child("kept")->Get<Lamp>());
    EXPECT_THAT(content.errors, testing::Contains("Bad.json: Top: Lamp.text: a text is expected"));
    EXPECT_EQ(content.errors.size(), 12u) << testing::PrintToString(content.errors);

    content.errors.clear();
    EXPECT_TRUE(LoadResource<Template>("Loop")->Root().Child(0));
    EXPECT_THAT(content.errors,
                ElementsAre(HasSubstr("the layout contains itself"), HasSubstr("the style contains itself")));
    content.errors.clear();
    EXPECT_FALSE(LoadResource<Template>("Cut"));
    // This is valid JSON, but a layout has to be an object at its top.
    EXPECT_FALSE(LoadResource<Template>("List"));
    EXPECT_FALSE(LoadResource<Template>("../Bad"));
    EXPECT_THAT(content.errors,
                ElementsAre(HasSubstr("Cut.json: line 2"), HasSubstr("List.json"), HasSubstr("\"../Bad\"")));
}

TEST_F(Templates, AreRefusedIfNestedTooDeeplyForTheStack) {
    // Each entry under "inside" adds a child to the object that the entry before it added: o0 gets
    // o1, o1 gets o2 and so on. The file itself stays shallow, while the tree would become about
    // 1000 objects deep.
    std::string chain = R"({"children": [{"name": "o0"}], "inside": {)";
    for (int i = 0; i < 1000; ++i) {
        chain += Format(R"({0}"o{1}": {"children": [{"name": "o{2}"}]})", i > 0 ? "," : "", i, i + 1);
        // Layer0 uses Layer1, which uses Layer2, and so on. The last one names a layout that isn't
        // written, so the expected message depends on the limit being reached before that.
        content.Add(Format("Layer{0}.json", i), Format(R"({"use": "Layer{0}"})", i + 1));
    }
    content.Add("Chain.json", chain + "}}");
    for (const auto& [name, problem] : {std::pair("Chain", "too many objects inside each other"),
                                        std::pair("Layer0", "too many layouts around each other")}) {
        content.errors.clear();
        // Root is called as well as the load, because the objects are built when they are first
        // needed.
        LoadResource<Template>(name)->Root();
        EXPECT_THAT(content.errors, testing::Contains(HasSubstr(problem)));
    }
}

TEST_F(Templates, APlaceholderReplacesMissingAndBrokenAssets) {
    content.Add("widgets/missing.json", R"({"name": "placeholder"})");
    content.Add("widgets/Broken.json", "{");
    // A list under a component's name adds one component for each entry, in order. "Broken"
    // appears twice to show that its error is logged once.
    content.Add("Top.json", R"({"Lamp": [{"row": "Nowhere"}, {"row": "Broken"}, {"row": "Broken"}, {"row": null}]})");
    const SceneObject& root = LoadResource<Template>("Top")->Root();
    for (std::size_t i = 0; i < 3; ++i) {
        EXPECT_EQ(static_cast<Lamp&>(*root.Components()[i]).row->Root().Name(), "placeholder") << i;
    }
    // An explicit null means that no layout is wanted, so it gets neither a placeholder nor a
    // message.
    EXPECT_FALSE(static_cast<Lamp&>(*root.Components()[3]).row);
    EXPECT_THAT(content.errors, testing::UnorderedElementsAre(HasSubstr("Broken.json: line 1"),
                                                              HasSubstr("Lamp.row: there is no asset \"Nowhere\"")));
}

TEST_F(Templates, AcceptShortFormsOfRectangles) {
    // The short form comes first, followed by the values that it must be expanded to.
    struct Case {
        const char* layout;
        Vec2 min, max, pivot, position, delta;
    };
    constexpr Vec2 kMiddle{0.5f, 0.5f};
    // Insets shrink the rectangle and shift it: 10 on all sides gives a delta of -20 each way.
    // [10, 0, 4, 0] is left, right, top, bottom, so the delta is (-10, -4) and the middle moves by
    // (10 - 0) / 2 = 5 and (0 - 4) / 2 = -2. "dock" moves the pivot along with the anchors unless
    // a pivot is given, whereas "anchor" leaves it in the middle. Without a size, a rectangle that
    // isn't stretched is 100 by 100.
    const Case cases[] = {
        {R"("size": [10, 20])", kMiddle, kMiddle, kMiddle, {}, {10, 20}},
        {R"("dock": "top left", "at": [5, -5])", {0, 1}, {0, 1}, {0, 1}, {5, -5}, {100, 100}},
        {R"("anchor": "right", "at": [-9, 0])", {1, 0.5f}, {1, 0.5f}, kMiddle, {-9, 0}, {100, 100}},
        {R"("dock": "wide bottom", "size": [0, 80])", {0, 0}, {1, 0}, {0.5f, 0}, {}, {0, 80}},
        {R"("dock": "fill", "insets": 10)", {0, 0}, {1, 1}, kMiddle, {}, {-20, -20}},
        {R"("anchor": [0, 0, 0.5, 1], "insets": [10, 0, 4, 0])", {0, 0}, {0.5f, 1}, kMiddle, {5, -2}, {-10, -4}},
        {R"("dock": "fill", "pivot": [0, 1])", {0, 0}, {1, 1}, {0, 1}, {}, {0, 0}},
    };
    std::string layout = R"({"dock": "fill", "children": [)";
    // Every case ends in a comma, and the "{}" added below closes the list. That empty object is
    // also the one without any rectangle settings that is checked last.
    for (const Case& entry : cases) layout += "{" + std::string(entry.layout) + "},";
    content.Add("Places.json", layout + "{}]}");
    const SceneObject& root = LoadResource<Template>("Places")->Root();
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        const auto* rectangle = root.Child(i)->Get<Rectangle>();
        ASSERT_TRUE(rectangle);
        // Reads a field by its described name. The cast is right only for fields of type Vec2, as
        // position and sizeDelta are.
        const auto value = [&](const char* name) {
            return *static_cast<const Vec2*>(rectangle->Class().FindField(name)->In(rectangle));
        };
        // Adds the short form to the message of any check that fails in this round.
        SCOPED_TRACE(cases[i].layout);
        EXPECT_EQ(rectangle->AnchorMin(), cases[i].min);
        EXPECT_EQ(rectangle->AnchorMax(), cases[i].max);
        EXPECT_EQ(rectangle->Pivot(), cases[i].pivot);
        EXPECT_EQ(value("position"), cases[i].position);
        EXPECT_EQ(value("sizeDelta"), cases[i].delta);
    }
    EXPECT_TRUE(root.Child(std::size(cases))->Get<Rectangle>()) << "every object in a canvas has a rectangle";
    EXPECT_THAT(content.errors, IsEmpty());
}

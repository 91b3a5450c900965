/*
 * Tests what the renderer puts on the screen and how much work it does for that. Most tests change
 * a few sprites, cameras, groups or materials and then look at single pixels, so the steps within
 * a test build on each other. The renderer keeps what it has built between frames. One test
 * therefore compares the kept state with a completely new drawing after random changes, and others
 * count how many drawables were built and how many draw calls were made.
 */
#include <SDL.h>

#include <random>

#include "engine/base/files.h"
#include "engine/draw/drawing.h"
#include "engine/draw/layers.h"
#include "engine/draw/mesh.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"

namespace {
using Place = std::tuple<int, int, float>;  // layer, order, depth

TEST_F(Drawing, SortsByLayerThenOrderThenDepthThenAge) {
    SortingLayers().Set({"Back", "Front"});
    // In each pair the second place covers the first. The pairs isolate one rule each: the layer
    // beats order and depth, the order beats depth, a negative order is behind 0, and the smaller
    // depth is in front. In the last pair all are equal and age decides.
    const std::vector<std::pair<Place, Place>> behindAndInFront = {
        {{0, 9, -5}, {1, 0, 5}}, {{1, 0, -5}, {1, 1, 5}}, {{0, -1, 0}, {0, 0, 0}},
        {{0, 0, 1}, {0, 0, -1}}, {{0, 0, 0}, {0, 0, 0}},
    };
    // Green is created after red, so it wins when everything else is equal.
    auto &red = AddSprite({}, kRedTint), &green = AddSprite({}, kGreenTint);
    const auto set = [](Sprite& sprite, const Place& place) {
        sprite.SetSorting(std::get<0>(place), std::get<1>(place));
        sprite.Object().SetLocalZ(std::get<2>(place));
    };
    for (const auto& [behind, inFront] : behindAndInFront) {
        set(red, behind), set(green, inFront);
        EXPECT_EQ(Shown({}), kGreen);
        // Swapping equal places changes nothing, and green would still be the younger one.
        if (behind == inFront) continue;
        set(green, behind), set(red, inFront);
        EXPECT_EQ(Shown({}), kRed);
    }
}

TEST_F(Drawing, StopsWhileTheWindowIsMinimised) {
    // Puts the event into SDL's queue, from which the next frame takes it, and returns the number
    // of draw calls in that frame.
    const auto drawCallsAfter = [](SDL_WindowEventID what) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
        SDL_PushEvent(&event);
        RunFrame();
        return Renderer::LastFrame().drawCalls;
    };
    Sprite& sprite = AddSprite({}, kRedTint);
    EXPECT_EQ(drawCallsAfter(SDL_WINDOWEVENT_MINIMIZED), 0);
    // A change made while nothing is drawn must show up once the window is back.
    sprite.SetColor(kGreenTint);
    EXPECT_GT(drawCallsAfter(SDL_WINDOWEVENT_RESTORED), 0);
    EXPECT_EQ(Shown({}), kGreen);
}

TEST_F(Drawing, CamerasDrawTheirLayersOnTopOfEachOther) {
    RenderLayers().Set({"Default", "UI"});
    camera->SetLayers({"Default"});
    auto& above = AddCamera(1, "UI");
    above.SetClear(CameraClear::Depth);
    AddSprite({}, kRedTint).SetSorting(5, 5);
    auto& window = AddSprite({0.3f, 0, 0}, kGreenTint);
    window.Object().SetLayer(1);
    EXPECT_EQ(Shown({0.1f, 0}), kGreen) << "the later camera draws in front, whatever the sorting order";
    EXPECT_EQ(Shown({-0.1f, 0}), kRed) << "the later camera must not clear the rest";

    window.Object().SetLayer(0);
    // Both sprites now belong to the first camera, so the sorting of 5, 5 puts red in front again.
    EXPECT_EQ(Shown({0.1f, 0}), kRed);
    window.Object().SetLayer(1);
    above.SetClear(CameraClear::Color);
    // Clearing the colour as well wipes out the red sprite that the first camera has drawn.
    EXPECT_EQ(Shown({-0.1f, 0}), kBlack);
    above.SetEnabled(false);
    EXPECT_EQ(Shown({0.1f, 0}), kRed);

    window.Object().SetLayer(0);
    // Green would now win by its sorting, so a red pixel can only mean that green is not drawn at
    // all.
    window.SetSorting(9, 9);
    window.Object().SetLocalZ(-9.9f);
    EXPECT_EQ(Shown({0.1f, 0}), kRed) << "the sprite is too close to the camera to be drawn";
    window.Object().SetLocalZ(-9.6f);
    EXPECT_EQ(Shown({0.1f, 0}), kGreen);
}

TEST_F(Drawing, CamerasCanShareTheWindowSideBySide) {
    // Areas are fractions of the window: left, bottom, width and height.
    camera->SetArea({0, 0, 0.5f, 1});
    Camera& right = AddCamera(1, "Default");
    right.SetArea({0.5f, 0, 0.5f, 1});
    right.SetBackground({0, 0, 1, 1});
    AddSprite({}, kRedTint);
    RunFrame();
    const Pixels shown = Renderer::ReadScreen();
    // Both cameras look at the same sprite, so it appears in the middle of each half.
    EXPECT_EQ(shown.At(100, 100), kRed);
    EXPECT_EQ(shown.At(10, 10), kBlack);
    EXPECT_EQ(shown.At(300, 100), kRed);
    EXPECT_EQ(shown.At(210, 10), kBlue);
    // The right half runs from 200 to 400, so 300 is its middle and means x = 0. The upper edge at
    // 200 is y = 1. One unit is 100 pixels, which puts x = 1 at 300 + 100 = 400.
    EXPECT_EQ(right.ScreenToWorld({300, 200}).XY(), (Vec2{0, 1}));
    EXPECT_EQ(right.WorldToScreen({1, 0}).XY(), (Vec2{400, 100}));
}

TEST_F(Drawing, SpritesCanBeTurnedFlippedAndScaled) {
    Pixels half(20, 20, {255, 0, 0, 255});
    // Fills the right half of each row with green, starting at column 10.
    for (int y = 0; y < 20; ++y) std::fill_n(&half.At(10, y), 10, Pixel{0, 255, 0, 255});
    auto& sprite = AddSprite({});
    sprite.SetPicture(std::make_shared<Picture>(half));
    sprite.SetSize({1, 1});
    EXPECT_EQ(Shown({-0.4f, 0}), kRed);
    sprite.SetFlip(true, false);
    EXPECT_EQ(Shown({-0.4f, 0}), kGreen);
    sprite.Object().SetLocalAngles({0, 180, 0});
    // Turning by 180 degrees mirrors the sprite a second time, which cancels the flip. It also
    // shows that the back of a sprite is drawn.
    EXPECT_EQ(Shown({-0.4f, 0}), kRed);
    sprite.Object().SetLocalAngles({0, 60, 0});  // makes the sprite half as wide
    EXPECT_EQ(Shown({-0.2f, 0}), kGreen);
    // The cosine of 60 degrees is 0.5, so the edge moves from 0.5 to 0.25: -0.2 is still inside
    // and -0.3 is not.
    EXPECT_EQ(Shown({-0.3f, 0}), kBlack);
    sprite.SetVisible(false);
    EXPECT_EQ(Shown({-0.2f, 0}), kBlack);
}

/// A group that consists of `parts`, and counts how often the renderer asks for them.
struct Group : DrawGroup {
    // Replaces the whole list with a copy of `parts`. A test can thus change `parts` freely, and
    // the renderer learns of it only when it asks again.
    void ListParts(GroupParts& out) override {
        ++asked;
        out = parts;
    }
    GroupParts parts;
    int asked = 0;
};

TEST_F(Drawing, AGroupIsSortedAsOneAndFadesAndClipsItsParts) {
    auto& root = SceneObject::Create("Canvas");
    root.Add<Rectangle>();
    Group group, other;
    const auto add = [&](Group& to, Vec3 at, Color color) -> Sprite& {
        auto& sprite = AddSprite(at, color, &root);
        sprite.Object().Add<Rectangle>();
        // The position in this list is the drawing order: later parts cover earlier ones.
        to.parts.parts.push_back({&sprite});
        return sprite;
    };
    Sprite &red = add(group, {}, kRedTint), &green = add(group, {0.2f, 0, 0}, kGreenTint);
    // Brings red nearer to the camera than green, which would put it in front if the parts were
    // sorted one by one.
    red.Object().SetLocalZ(-3);
    add(other, {0.2f, 0.1f, 0}, kBlueTint);
    Renderer::Add(group, root);
    Renderer::Add(other, root);
    Renderer::BringToFront(group);
    EXPECT_EQ(Shown({0, 0}), kGreen) << "the order of the group decides, not the depth";
    EXPECT_EQ(Shown({-0.2f, 0}), kRed);
    Renderer::BringToFront(other);
    EXPECT_EQ(Shown({0, 0}), kBlue);
    Renderer::Remove(other);
    EXPECT_EQ(Shown({0, 0}), kGreen);

    // Part 1 is the green sprite. The renderer must be told of the change by GroupChanged, as it
    // does not watch the list.
    group.parts.parts[1].alpha = 0.5f;
    Renderer::GroupChanged(group);
    EXPECT_NEAR(Shown({0, 0}).g, 128, 1);
    EXPECT_EQ(Renderer::LastFrame().builtDrawables, 1) << "only what fades is built again";

    // The area runs from -0.1 to 0.1 on both axes of the root. Parts refer to it by its index in
    // `clips`, so only red is cut and green stays whole.
    group.parts.clips.push_back({&root, {-0.1f, -0.1f, 0.2f, 0.2f}});
    group.parts.parts[0].clip = 0;
    Renderer::GroupChanged(group);
    EXPECT_EQ(Shown({-0.2f, 0}), kBlack);
    EXPECT_EQ(Shown({-0.08f, 0}), kRed);
    // Moves red completely out of the area. It must not be lost for good, since the next move
    // brings it back.
    red.Object().SetLocalPosition({-1, 0, 0});
    EXPECT_EQ(Shown({-1, 0}), kBlack);
    red.Object().SetLocalPosition({-0.3f, 0, 0});
    EXPECT_EQ(Shown({-0.08f, 0}), kRed) << "it comes back into the area";
    EXPECT_EQ(Shown({-0.12f, 0}), kBlack);

    red.SetEnabled(false);
    EXPECT_EQ(Shown({-0.08f, 0}), kBlack);
    // Remembers the count, to prove below that neither enabling nor destroying a part makes the
    // renderer list the group again.
    const int asked = group.asked;
    red.SetEnabled(true);
    EXPECT_EQ(Shown({-0.08f, 0}), kRed);
    green.Object().DestroyNow();
    EXPECT_EQ(Shown({0.2f, 0}), kBlack) << "a destroyed part is skipped until the group is listed again";
    EXPECT_EQ(group.asked, asked);
    Renderer::Remove(group);
    // The red sprite still exists and is enabled, but as part of a removed group it is not drawn.
    EXPECT_EQ(Shown({-0.08f, 0}), kBlack);
}

TEST_F(Drawing, MaterialsColourOnlyTheirOwnSprites) {
    // Each call puts a new sprite at the same place. The youngest one is in front, so the sprites
    // of earlier calls need not be removed.
    const auto shown = [&](Shade shade, std::vector<std::pair<const char*, float>> values) {
        auto& sprite = AddSprite({}, kRedTint * Color{});
        sprite.SetColor({});
        sprite.SetPicture(std::make_shared<Picture>(Pixels(50, 50, {200, 50, 50, 255})));
        sprite.SetMaterial(std::make_shared<Material>(shade));
        for (const auto& [name, value] : values) sprite.SetValue(name, value);
        return Shown({});
    };
    // Grey weighs the channels by 0.299, 0.587 and 0.114: 59.8 + 29.35 + 5.7 is about 95.
    EXPECT_THAT(shown(Shade::Grey, {}), Near({95, 95, 95, 255}));
    EXPECT_THAT(shown(Shade::Recolour, {}), Near({200, 50, 50, 255}));
    EXPECT_THAT(shown(Shade::Recolour, {{"_Hue", 120}}), Near({50, 200, 50, 255}));
    EXPECT_THAT(shown(Shade::Recolour, {{"_Saturation", 0}, {"_Value", 0.5f}}), Near({100, 100, 100, 255}));
    // The largest channel is halved from 200 to 100. The saturation drops from 0.75 to 0.375, so
    // the others become 100 * (1 - 0.375) = 62.5, rounded to 63.
    EXPECT_THAT(shown(Shade::Recolour, {{"_Saturation", 0.5f}, {"_Value", 0.5f}}), Near({100, 63, 63, 255}));
    // The doubled saturation of 1.5 is limited to 1, which leaves 0 in the weaker channels, and
    // 200 * 1.2 = 240.
    EXPECT_THAT(shown(Shade::Recolour, {{"_Saturation", 2}, {"_Value", 1.2f}}), Near({240, 0, 0, 255}));
    EXPECT_THAT(shown(Shade::Shift, {}), Near({200, 50, 50, 255}));
    EXPECT_THAT(shown(Shade::Shift, {{"_Hue", -120}}), Near({50, 50, 200, 255}));
    // Without saturation, the grey halfway between 200 and 50 is left, which is 125. A lightness
    // of 10 goes a tenth of the way to white: 125 + 13 = 138.
    EXPECT_THAT(shown(Shade::Shift, {{"_Saturation", -100}, {"_Lightness", 10}}), Near({138, 138, 138, 255}));

    auto &one = AddSprite({1, 0, 0}), &two = AddSprite({-1, 0, 0});
    const auto shared = std::make_shared<Material>(Shade::Recolour);
    one.SetMaterial(shared), two.SetMaterial(shared);
    // A value set on a sprite applies to that sprite alone and wins over the shared material, even
    // if the material changes later.
    one.SetValue("_Color", Vec4{1, 0, 0, 1});
    EXPECT_EQ(Shown({1, 0}), kRed);
    EXPECT_EQ(Shown({-1, 0}), (Pixel{255, 255, 255, 255}));
    shared->SetValue("_Color", Vec4{0, 1, 0, 1});
    EXPECT_EQ(Shown({-1, 0}), kGreen);
    EXPECT_EQ(one.GetValue("_Color"), (Vec4{1, 0, 0, 1})) << "its own value stays";
    two.SetMaterial(nullptr);
    EXPECT_EQ(Shown({-1, 0}), (Pixel{255, 255, 255, 255}));
}

TEST_F(Drawing, MaterialsAlsoColourTintsAndTexts) {
    Folders::content = SOURCE_DIR "/content";
    // Pure red turns into 0.299 * 255, about 76, in all three channels.
    const auto isGrey = testing::Truly([](Pixel p) { return std::abs(p.r - 76) <= 2 && p.r == p.g && p.g == p.b; });
    const auto grey = std::make_shared<Material>(Shade::Grey);
    AddSprite({-1, 0}, kRedTint).SetMaterial(grey);
    EXPECT_THAT(Shown({-1, 0}), isGrey);

    auto& label = SceneObject::Create("Label").Add<Label>();
    label.SetText("\u2588");  // a character that fills its whole area
    label.SetFontSize(80);
    label.SetColor(kRedTint);
    EXPECT_EQ(Shown({}), kRed);
    label.SetMaterial(grey);
    EXPECT_THAT(Shown({}), isGrey);
    label.SetMaterial(std::make_shared<Material>(Shade::Recolour));
    label.SetValue("_Hue", 120);
    EXPECT_EQ(Shown({}), kGreen);
    EXPECT_EQ(Shown({0, 0.6f}), kBlack) << "it is still a character, not a rectangle";
}

/// After any changes, the picture must be the same as if everything were drawn again.
TEST_F(Drawing, AnyChangesLookLikeAFreshDrawing) {
    SortingLayers().Set({"A", "B", "C"});
    std::mt19937 random(7);
    const auto upTo = [&](int most) { return static_cast<int>(random() % static_cast<unsigned>(most)); };
    const auto place = [&] {
        // With only three depths, many sprites share one, so the order by age matters often.
        return Vec3(upTo(400) / 100.0f - 2, upTo(200) / 100.0f - 1, static_cast<float>(upTo(3)));
    };
    const std::vector materials{std::shared_ptr<Material>(), std::make_shared<Material>(Shade::Grey),
                                std::make_shared<Material>(Shade::Outline)};
    // A reference becomes empty when its sprite is destroyed. The next change that picks it
    // creates a new, younger sprite.
    std::vector<Ref<Sprite>> sprites(60);
    std::vector<Mesh*> meshes;  // their numbers of vertices change during the test
    for (int i = 0; i < 5; ++i) {
        meshes.push_back(&SceneObject::Create("Mesh").Add<Mesh>());
        meshes.back()->SetSorting(upTo(3), upTo(3));
    }
    for (int frame = 0; frame < 150; ++frame) {
        for (int i = upTo(12); i > 0; --i) {
            auto& at = sprites[static_cast<std::size_t>(upTo(60))];
            if (!at) at = &AddSprite(place(), {upTo(9) / 8.0f, upTo(9) / 8.0f, upTo(9) / 8.0f, 1});
            SceneObject& object = at->Object();
            // The numbers 7 and 8 both lead to the default, so moving is the most frequent change.
            switch (upTo(9)) {
                case 0:
                    object.DestroyNow();
                    break;
                case 1:
                    object.SetActive(!object.IsActive());
                    break;
                case 2:
                    at->SetVisible(!at->IsVisible());
                    break;
                case 3:
                    at->SetSorting(upTo(3), upTo(3));
                    break;
                case 4:
                    at->SetColor({1, upTo(9) / 8.0f, 0, 1});
                    break;
                case 5:
                    at->SetMaterial(materials[static_cast<std::size_t>(upTo(3))]);
                    break;
                case 6:
                    // The width can be 0, so a sprite may have no area for a while.
                    at->SetSize({0.1f * upTo(9), 0.3f});
                    break;
                default:
                    object.SetLocalPosition(place());
            }
        }
        Geometry& triangles = meshes[static_cast<std::size_t>(upTo(5))]->Edit();
        triangles.Clear();
        for (int i = upTo(10); i > 0; --i) {
            const Vec3 at = place();
            triangles.AddRectangle({at.x, at.y, 0.2f, 0.1f}, {}, Picture::White(), {0, 0, upTo(9) / 8.0f, 1});
        }
        RunFrame();
        // Comparing only every fifth frame lets changes pile up in the kept state. A new drawing
        // in each frame would repair mistakes before they could grow.
        if (frame % 5 != 0) continue;
        const Pixels kept = Renderer::ReadScreen();
        // Switching the camera off and on discards what was kept, so the next frame builds
        // everything again. `kept` must be read before this.
        camera->SetEnabled(false), camera->SetEnabled(true);
        RunFrame();
        const auto difference = ComparePixels(kept, Renderer::ReadScreen(), 0);
        ASSERT_EQ(difference.differing, 0) << "in frame " << frame << " at " << difference.x << ", " << difference.y;
    }
}

TEST_F(Drawing, RebuildsOnlyChangesAndDrawsABoardInFewCalls) {
    const std::vector materials{std::shared_ptr<Material>(), std::make_shared<Material>(Shade::Grey),
                                std::make_shared<Material>(Shade::Recolour)};
    for (int i = 0; i < 2500; ++i) {
        const int column = i % 50, row = i / 50;
        // Fills a grid of 50 by 50 with seven depths. Neighbours differ in depth, material and
        // hue, which is the hard case for drawing many sprites at once.
        auto& sprite = AddSprite({column / 25.0f - 1, row / 25.0f - 1, i % 7 * 1.0f});
        sprite.SetMaterial(materials[static_cast<std::size_t>(i % 3)]);
        sprite.SetValue("_Hue", static_cast<float>(i));
    }
    RunFrame();
    EXPECT_EQ(Renderer::LastFrame().builtDrawables, 2500);
    // Seven depths and three materials make 21 combinations, so the limit of 16 does not even
    // allow one call for each.
    EXPECT_LE(Renderer::LastFrame().drawCalls, 16);
    RunFrame();
    // Nothing has changed since the last frame, so nothing may be built again.
    EXPECT_EQ(Renderer::LastFrame().builtDrawables, 0);
}
}  // namespace

/*
 * Draws shaders, shadows, recoloured sprites, meshes and lines into an offscreen window and reads
 * pixels back, then steps a particle emitter by hand. The Drawing fixture shows 100 pixels per
 * unit on a black background, and Shown runs a frame before it reads a pixel. The hue test also
 * asks the renderer which programs painted, since a cached picture must look the same as a
 * computed one. The particle tests count particles or measure their bounds and need no picture.
 */
#include <set>

#include "engine/draw/drawing.h"
#include "engine/draw/lines.h"
#include "engine/draw/mesh.h"
#include "engine/draw/picture_drawing.h"
#include "engine/draw/shaders/shaders.h"
#include "engine/motion/particles.h"

namespace {
TEST_F(Drawing, ShadersDrawHolesCropsSweepsAndOutlines) {
    // Draws one grey square, one unit wide, and returns the green value at a point. Untouched grey
    // gives 0.5 * 255, rounded to 128; the black background gives 0. The square is destroyed at
    // once, or it would show through the holes of the next one.
    const auto shown = [&](Shade shade, std::vector<std::pair<const char*, Vec4>> values, Vec2 at) {
        auto& sprite = AddSprite({}, {0.5f, 0.5f, 0.5f, 1});
        sprite.SetSize({1, 1});
        sprite.SetMaterial(std::make_shared<Material>(shade));
        for (const auto& [name, value] : values) sprite.SetValue(name, value);
        const int brightness = Shown(at).g;
        sprite.Object().DestroyNow();
        return brightness;
    };
    using Values = std::vector<std::pair<const char*, Vec4>>;
    // The sliders are half the width and half the height. The hole reaches from -0.1 to 0.3 in x
    // and from -0.1 to 0.1 in y, so 0.25 is inside, while 0.35 and a height of 0.15 are outside.
    const Values box{{"_Center", {0.1f, 0, 0, 0}}, {"_SliderX", {0.2f}}, {"_SliderY", {0.1f}}};
    EXPECT_EQ(shown(Shade::HoleMask, box, {0.25f, 0}), 0);
    EXPECT_EQ(shown(Shade::HoleMask, box, {0.35f, 0}), 128);
    EXPECT_EQ(shown(Shade::HoleMask, box, {0.1f, 0.15f}), 128);
    // One slider alone gives a circle with this radius: (0.2, 0.2) is 0.28 from the centre and
    // inside, (0.25, 0.25) is 0.35 away and outside.
    const Values circle{{"_Slider", {0.3f}}};
    EXPECT_EQ(shown(Shade::HoleMask, circle, {0.2f, 0.2f}), 0);
    EXPECT_EQ(shown(Shade::HoleMask, circle, {0.25f, 0.25f}), 128);
    EXPECT_EQ(shown(Shade::Crop, {}, {0.45f, 0.45f}), 0);
    EXPECT_EQ(shown(Shade::Crop, {}, {0.3f, 0.3f}), 128);
    EXPECT_EQ(shown(Shade::Sweep, {{"_Percent", {0}}}, {}), 128);
    // Halfway, the bright band is over the centre; at 0 and at 1 it does not touch it.
    EXPECT_GT(shown(Shade::Sweep, {{"_Percent", {0.5f}}}, {}), 200);
    EXPECT_EQ(shown(Shade::Sweep, {{"_Percent", {1}}}, {}), 128);
    // The square ends at 0.5, so this point is 1.5 pixels beyond its edge, where only an outline
    // can paint.
    EXPECT_EQ(shown(Shade::Normal, {}, {0.515f, 0}), 0);
    EXPECT_GT(shown(Shade::Outline, {}, {0.515f, 0}), 100);
    EXPECT_EQ(shown(Shade::Outline, {}, {}), 128);
}

TEST_F(Drawing, ShadowsHaveTheShapeOfTheirObjects) {
    Drawable* objects[] = {&AddSprite({-0.5f, 0, 0}, {0.2f, 0.3f, 0, 1})};
    // Half the size of the window, so 50 pixels per unit: the sprite's centre is at pixel 75, and
    // it covers about 63 to 87.
    Picture shapes(Pixels(200, 100)), shadows(Pixels(200, 100));
    DrawSilhouettes(shapes, *camera, objects);
    EXPECT_EQ(shapes.Read().At(75, 50), (Pixel{255, 255, 255, 255}));
    EXPECT_EQ(shapes.Read().At(125, 50).a, 0);
    // The shadow reaches a quarter of the 200 pixels, so 50, to the right and gets weaker on the
    // way. Its darkest alpha is 0.6 * 255 = 153, found at pixel 90, just beside the sprite.
    DrawWaterShadow(shadows, shapes, {.color = {0, 0, 1, 1}, .reach = {0.25f, 0}, .darkest = 0.6f});
    const Pixels result = shadows.Read();
    EXPECT_EQ(result.At(80, 50).b, 255);
    EXPECT_NEAR(result.At(90, 50).a, 153, 3);
    EXPECT_GT(result.At(110, 50).a, 0) << "a quarter of the width further";
    EXPECT_LT(result.At(130, 50).a, result.At(110, 50).a);
    EXPECT_EQ(result.At(50, 50).a, 0);
    EXPECT_EQ(result.At(199, 50).a, 0);
}

/// Runs some frames, and returns the shader programs that painted the last frame.
std::set<ShaderLevel> Programs(int frames) {
    for (int i = 0; i < frames; ++i) RunFrame();
    // A set, so a single element means that all sprites were painted by the same program.
    std::set<ShaderLevel> all;
    Renderer::TellPainted([&](const Drawable&, ShaderLevel program, double) { all.insert(program); });
    return all;
}

TEST_F(Drawing, AConstantHueIsComputedOnlyOnce) {
    using enum ShaderLevel;
    // Enough frames for an unchanged hue to be stored as a picture that the plain program can
    // draw.
    constexpr int kWhile = 40;
    constexpr Pixel kRedGrass{200, 50, 50, 255}, kGreenGrass{50, 200, 50, 255}, kBlueGrass{50, 50, 200, 255};
    std::vector<Sprite*> grass;
    for (const float x : {-1.0f, 0.0f, 1.0f}) grass.push_back(&AddSprite({x, 0, 0}));
    const auto setAll = [&](const std::shared_ptr<Picture>& picture, float hue) {
        for (Sprite* sprite : grass) sprite->SetPicture(picture), sprite->SetValue("_Hue", hue);
    };
    const auto material = std::make_shared<Material>(Shade::Recolour);
    for (Sprite* sprite : grass) sprite->SetMaterial(material);
    // A hue of 120 turns red into green, and -120 turns it into blue. The sprites are the only
    // owners of the picture.
    setAll(std::make_shared<Picture>(Pixels(50, 50, kRedGrass)), 120);
    EXPECT_THAT(Shown({1, 0}), Near(kGreenGrass));
    EXPECT_THAT(Programs(1), testing::ElementsAre(Colours));
    EXPECT_THAT(Programs(kWhile), testing::ElementsAre(Plain));
    EXPECT_THAT(Shown({1, 0}), Near(kGreenGrass));

    grass[0]->SetValue("_Hue", -120);
    grass[1]->SetColor({0.5f, 0.5f, 0.5f, 1});
    grass[2]->SetAlpha(0.5f);
    EXPECT_THAT(Shown({-1, 0}), Near(kBlueGrass)) << "other colours are there at once";
    // Half the brightness and half the alpha over black look the same: (50, 200, 50) becomes (25,
    // 100, 25).
    EXPECT_THAT(Shown({0, 0}), Near({25, 100, 25, 255}));
    EXPECT_THAT(Shown({1, 0}), Near({25, 100, 25, 255}));

    for (Sprite* sprite : grass) sprite->SetColor({});
    for (int i = 0; i < kWhile; ++i) {
        setAll(grass[0]->GetPicture(), static_cast<float>(100 + i));
        ASSERT_THAT(Programs(1), testing::ElementsAre(Colours)) << "changing hues are not worth caching";
    }
    setAll(grass[0]->GetPicture(), 120);
    EXPECT_THAT(Programs(kWhile), testing::ElementsAre(Plain));
    // Releases the red picture, so that the next one can take its place. A result stored for that
    // place would then be wrong: it would show green, while blue turned by 120 is red.
    setAll(nullptr, 120);
    setAll(std::make_shared<Picture>(Pixels(50, 50, kBlueGrass)), 120);
    EXPECT_THAT(Shown({}), Near(kRedGrass)) << "another picture on the same place of the page";
    EXPECT_THAT(Programs(kWhile), testing::ElementsAre(Plain));
    EXPECT_THAT(Shown({}), Near(kRedGrass));
}

TEST_F(Drawing, DrawsMeshesAndLines) {
    auto& mesh = SceneObject::Create("Mesh").Add<Mesh>();
    mesh.Edit().AddRectangle({0, 0, 0.5f, 0.5f}, {}, Picture::White(), kRedTint);
    // Mirrors the rectangle to the left of the origin. It must still be drawn, although its
    // triangles now turn the other way.
    mesh.Object().SetLocalScale({-1, 1, 1});
    EXPECT_EQ(Shown({-0.25f, 0.25f}), kRed);
    // moves one corner onto the opposite one, which flattens both triangles of the rectangle
    mesh.Edit().vertices[0].position = {0.5f, 0.5f};
    EXPECT_EQ(Shown({-0.1f, 0.2f}), kBlack);
    // The three corners that did not move still span the whole rectangle.
    EXPECT_EQ(mesh.LocalBounds(), (Rect{0, 0, 0.5f, 0.5f}));

    auto& lines = SceneObject::Create("Lines").Add<LineSegments>();
    lines.SetColor(kGreenTint);
    lines.Add({-1, -0.5f}, {1, -0.5f});
    lines.Add({1, -0.5f}, {1, 0.5f});
    // The line is at -0.5. A point 4 pixels away is painted and one 6 pixels away is not, so half
    // its width lies between.
    EXPECT_EQ(Shown({0.5f, -0.46f}), kGreen);
    EXPECT_EQ(Shown({0.5f, -0.44f}), kBlack);
    EXPECT_EQ(Shown({0.96f, 0.3f}), kGreen);
    EXPECT_EQ(SceneObject::Create("Parent").BoundsOfAll(), Rect());
    lines.Object().SetActive(false);
    EXPECT_TRUE(camera->Sees(lines.WorldBounds())) << "an inactive object has bounds, too";
    // The camera sees x from -2 to 2. The lines start at -1, so they now begin at about 2.2,
    // outside the view.
    lines.Object().SetPosition({3.2f, 0, 0});
    EXPECT_FALSE(camera->Sees(lines.WorldBounds()));
}

class Particles : public testing::Test {
protected:
    ParticleEmitter& emitter = SceneObject::Create("Emitter").Add<ParticleEmitter>();
};

TEST_F(Particles, FollowRateBurstsAndLoops) {
    emitter.duration = 1;
    emitter.lifetime = {0.5f, 0.5f};
    emitter.rate = 10;
    emitter.bursts = {{0.2f, 7}};
    // The steps end at 0.1, 0.25, 0.6 and 0.75 seconds, with a particle every 0.1 seconds from 0
    // on. At 0.25 there are 3 of them and the 7 of the burst. At 0.6 those from 0 and 0.1 are
    // gone, which leaves 4 and 7. At 0.75 the burst is gone as well, and 5 remain.
    for (const auto& [step, count] :
         std::vector<std::pair<float, int>>{{0.1f, 1}, {0.15f, 10}, {0.35f, 11}, {0.15f, 5}}) {
        emitter.Advance(step);
        EXPECT_EQ(emitter.ParticleCount(), count);
    }
    emitter.Advance(100);
    EXPECT_TRUE(emitter.IsPlaying()) << "it goes round";
    EXPECT_GT(emitter.ParticleCount(), 0);
    emitter.looping = false;
    emitter.Advance(1);
    EXPECT_FALSE(emitter.IsPlaying());
    // The emitter has stopped, but its last particles live for up to half a second more.
    EXPECT_TRUE(emitter.IsAlive());
    emitter.Advance(0.5f);
    EXPECT_FALSE(emitter.IsAlive());
}

TEST_F(Particles, FlyOnWhenTheEmitterMovesAway) {
    emitter.rate = 0;
    emitter.bursts = {{0, 1}};
    emitter.direction = {90, 90};
    // One particle flies straight up at 2 units per second. After two steps of 0.5 seconds it is
    // at a height of 2.
    emitter.speed = {2, 2};
    emitter.lifetime = {5, 5};
    emitter.Advance(0.5f);
    emitter.Object().SetPosition({10, 0, 0});
    emitter.Advance(0.5f);
    Geometry shape;
    emitter.Build(shape, emitter.Object().Placement());
    const Rect box = shape.Bounds();
    EXPECT_NEAR(box.Center().x, 0, 1e-4f);
    EXPECT_NEAR(box.Center().y, 2, 1e-4f);
    // The particle stays at 0 in the world, which is -10 as seen from the emitter at 10.
    EXPECT_NEAR(emitter.LocalBounds().Center().x, -10, 1e-4f);
    emitter.Object().SetActive(false);
    emitter.Object().SetActive(true);
    EXPECT_EQ(emitter.ParticleCount(), 0);
    EXPECT_TRUE(emitter.IsPlaying()) << "each activation starts it again";
    emitter.playsByItself = false;
    emitter.Object().SetActive(false);
    emitter.Object().SetActive(true);
    EXPECT_FALSE(emitter.IsPlaying());
}
}  // namespace

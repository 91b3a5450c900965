/*
 * Tests outlines, the polygons that say which part of a picture is painted and which part hides
 * things behind it. One test runs FindOutline on pictures drawn from simple shapes and checks each
 * pixel. The others go through the renderer: one with a few sprites and known colours, one with
 * random scenes. Each random scene is drawn with outlines, then again without them, and both
 * results must match, so skipping hidden parts may save work but never change the screen. Outlines
 * belong to areas of the texture pages, so they are removed and added per picture between the two
 * drawings.
 */
#include "engine/draw/triangles/outline.h"

#include <functional>
#include <random>

#include "drawing.h"
#include "engine/draw/layers.h"
#include "engine/motion/particles.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"

namespace {
using Shape = std::function<float(float, float)>;  ///< the opacity at a point whose coordinates run from -1 to 1

// Samples the shape at the middle of each pixel, so the borders -1 and 1 are never hit exactly.
// With a width of 4, the columns get x = -0.75, -0.25, 0.25 and 0.75. Row 0 gets the lowest y.
Pixels Draw(int width, int height, const Shape& shape) {
    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const float strength = shape((static_cast<float>(x) + 0.5f) / static_cast<float>(width) * 2 - 1,
                                         (static_cast<float>(y) + 0.5f) / static_cast<float>(height) * 2 - 1);
            // The strength must be limited before the cast, since some shapes return far more than
            // 1 or less than 0. The cast cuts off the fraction: 0.5 becomes 127.
            pixels.At(x, y) = {255, 255, 255, static_cast<std::uint8_t>(Clamp01(strength) * 255)};
        }
    }
    return pixels;
}

// Touches the middle of all four sides and covers half of the picture. That is why its test case
// allows 0.7 painted and demands 0.35 hidden.
float Rhombus(float x, float y) {
    return std::abs(x) + std::abs(y) < 1 ? 1.0f : 0.0f;
}
// On a picture that is not square, this becomes an ellipse, because both coordinates run from -1
// to 1. The hole in the middle is fully transparent.
float Ring(float x, float y) {
    const float far = std::hypot(x, y);
    return far < 0.95f && far > 0.6f ? 1.0f : 0.0f;
}

/// True if the point lies in the convex polygon. The corners may be in clockwise or counterclockwise order.
bool IsInside(std::span<const Vec2> corners, Vec2 point) {
    // Counts on which side of each edge the point lies. Inside a convex polygon it is on the same
    // side of all of them. A point exactly on an edge counts as right. Without corners both counts
    // stay 0 and the result is true, so callers must check for an empty polygon first.
    int left = 0, right = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // The remainder closes the polygon by joining the last corner to the first. For the edge
        // from (0, 0) to (1, 0) and the point (0.5, 0.5), the product is 1 * 0.5 - 0 * 0.5 > 0,
        // which is left.
        const Vec2 along = corners[(i + 1) % corners.size()] - corners[i], to = point - corners[i];
        (along.x * to.y - along.y * to.x > 0 ? left : right) += 1;
    }
    return left == 0 || right == 0;
}
}  // namespace

TEST(Outline, ContainsAllVisiblePixelsAndHidesOnlyBelowOpaqueOnes) {
    const struct {
        const char* what;
        int width, height;
        Shape shape;
        /// fractions of the picture: at most `mostPainted` is painted, at least `leastHidden` hides things behind the
        /// picture
        float mostPainted, leastHidden;
    } cases[] = {
        {"a cell's ground", 172, 86, Rhombus, 0.7f, 0.35f},
        {"an opaque rectangle", 100, 60, [](float, float) { return 1; }, 1, 0.9f},
        {"a ring hides nothing", 120, 120, Ring, 0.95f, 0},
        {"a half-transparent rectangle", 90, 90, [](float, float) { return 0.5f; }, 1, 0},
        {"a small thing in a corner", 200, 200, [](float x, float y) { return x < -0.7f && y > 0.6f ? 1 : 0; }, 0.1f,
         0},
        {"a fully transparent picture", 64, 64, [](float, float) { return 0; }, 1, 0},
    };
    for (const auto& [what, width, height, shape, mostPainted, leastHidden] : cases) {
        SCOPED_TRACE(what);
        const Pixels pixels = Draw(width, height, shape);
        const Outline outline = FindOutline(pixels);
        // Both polygons share one list: first the corners around the painted part, then those of
        // the opaque part.
        const std::span<const Vec2> around{outline.corners.data(), outline.around};
        const std::span<const Vec2> opaque{&outline.corners[outline.around], outline.opaque};
        int painted = 0, hidden = 0;
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                const Vec2 place{(static_cast<float>(x) + 0.5f) / static_cast<float>(width),
                                 (static_cast<float>(y) + 0.5f) / static_cast<float>(height)};
                // Without the check for emptiness, a picture with no opaque polygon would seem to
                // hide everything, as IsInside accepts any point if there are no corners.
                const bool isPainted = IsInside(around, place), hides = !opaque.empty() && IsInside(opaque, place);
                painted += isPainted, hidden += hides;
                // Both checks work in one direction only. The painted polygon may include
                // transparent pixels, and opaque pixels may lie outside the hiding polygon, but
                // the reverse would make the screen wrong.
                ASSERT_TRUE(isPainted || pixels.At(x, y).a == 0) << x << ", " << y;
                ASSERT_TRUE(!hides || pixels.At(x, y).a == 255) << x << ", " << y;
            }
        }
        const auto total = static_cast<float>(width * height);
        // Keeps the polygons from being correct but useless, such as a whole rectangle around a
        // small thing. The thing in the corner covers 0.15 * 0.2 = 3% of its picture, and at most
        // 10% may be painted.
        EXPECT_LE(static_cast<float>(painted) / total, mostPainted);
        EXPECT_GE(static_cast<float>(hidden) / total, leastHidden);
    }
}

TEST_F(Drawing, SkipsObjectsBelowAnOpaqueOneUntilItFades) {
    // Adds up the shares that the renderer reports for one drawable, recognised by its address.
    // The result is 0 if the drawable is never reported.
    const auto painted = [](const Drawable& who) {
        double sum = 0;
        Renderer::TellPainted(
            [&](const Drawable& painter, ShaderLevel, double share) { sum += &painter == &who ? share : 0; });
        return sum;
    };
    RenderLayers().Set({"Default", "UI"});
    // The smaller depth is nearer to the camera, so the green sprite covers the red one
    // completely.
    Sprite &below = AddSprite({0, 0, 0}, kRedTint), &above = AddSprite({0, 0, -1}, kGreenTint);
    EXPECT_EQ(Shown({}), kGreen);
    EXPECT_LT(painted(below), 0.001);
    EXPECT_GT(painted(above), 0.02);

    above.SetAlpha(0.5f);
    // Half of the green over red leaves 255 / 2 of the red, which is only possible if the lower
    // sprite is drawn again.
    EXPECT_NEAR(Shown({}).r, 128, 1) << "what fades shows what lies below it at once";
    EXPECT_GT(painted(below), 0.02);
    above.SetAlpha(1);
    EXPECT_EQ(Shown({}), kGreen);
    above.Object().SetLocalPosition({0.3f, 0, -1});
    EXPECT_EQ(Shown({-0.2f, 0}), kRed) << "the sprite hides only what is below its new position";
    EXPECT_EQ(Shown({0.3f, 0}), kGreen);

    Camera& second = AddCamera(1, "UI");
    // Clearing only the depth keeps what the first camera has drawn.
    second.SetClear(CameraClear::Depth);
    Sprite& window = AddSprite({0, 0, 5}, kBlueTint);
    window.Object().SetLayer(1);
    EXPECT_EQ(Shown({}), kBlue) << "a later camera covers the earlier ones, however far its things are";
    EXPECT_LT(painted(below), 0.01);
    window.SetAlpha(0);
    EXPECT_EQ(Shown({-0.2f, 0}), kRed);
    EXPECT_EQ(painted(window), 0) << "an invisible sprite is not painted";
}

namespace {
// All random choices come from one generator with a fixed seed, so a failing seed gives the same
// choices in the next run.
class Dice {
public:
    explicit Dice(unsigned seed) : random(seed) {}
    // The result is below `most`, which must be greater than 0.
    int UpTo(int most) { return static_cast<int>(random() % static_cast<unsigned>(most)); }
    // Goes in steps of a thousandth of the range and never reaches `high`: Between(0, 1.2f) ends
    // just below 1.2.
    float Between(float low, float high) { return low + (high - low) * static_cast<float>(UpTo(1000)) / 1000; }
    // Returns a reference to the element, so that the caller can replace it in the list. The list
    // must not be empty.
    template <class List>
    auto& Any(List& list) {
        return list[static_cast<std::size_t>(UpTo(static_cast<int>(std::size(list))))];
    }

private:
    std::mt19937 random;
};

/// Random overlapping objects of every kind that can show a picture.
class Clutter : Dice {
public:
    explicit Clutter(unsigned seed) : Dice(seed) {
        // The pictures must exist before the first Add, which picks from them.
        for (auto& picture : pictures) picture = NewPicture();
        for (const Shade shade : {Shade::Normal, Shade::Grey, Shade::Recolour, Shade::Shift, Shade::Outline,
                                  Shade::Crop, Shade::Water, Shade::Sweep}) {
            materials.push_back(std::make_shared<Material>(shade));
            materials.back()->SetValue("_Hue", 40);
            materials.back()->SetValue("_Percent", 0.4f);
        }
    }

    void Add(SceneObject& parent) {
        SceneObject& object = SceneObject::Create("thing", &parent);
        // The layer decides which camera shows the object, so things on the third canvas must take
        // over its layer 1.
        object.SetLayer(parent.Layer());
        if (parent.Get<Canvas>()) {
            object.Add<Rectangle>().SetSize({Between(5, 250), Between(5, 150)});
            things.push_back(&object.Add<Image>());
        } else if (UpTo(8) == 0) {
            auto& sparks = object.Add<ParticleEmitter>();
            // With a rate of 0, only the burst of 1 to 3 particles is left.
            sparks.rate = 0;
            sparks.bursts = {{0, 1 + UpTo(3)}};
            sparks.size = {0.2f, 0.8f};
            sparks.area = {0.3f, 0.3f};
            sparks.picture = Any(pictures);
            things.push_back(&sparks);
        } else {
            things.push_back(&object.Add<Sprite>());
        }
        // Applies each kind of change once. This is also how sprites and images get their first
        // picture, in case 5.
        for (int what = 0; what < kChanges; ++what) Change(*things.back(), what);
    }

    void Change() {
        for (int i = 0; i < 20; ++i) Change(*Any(things), UpTo(kChanges));
        // A reference to the place in the list. It must keep the old picture until the loop has
        // compared all sprites with it.
        auto& old = Any(pictures);
        const auto fresh = NewPicture();
        for (Drawable* thing : things) {
            if (auto* sprite = dynamic_cast<Sprite*>(thing); sprite && sprite->GetPicture() == old) {
                sprite->SetPicture(fresh);
            }
        }
        // This frees the old picture's area on the texture page for the next one, unless an image or emitter still
        // shows the old picture.
        old = fresh;
    }

    /// Removes the outlines of `pictures`. Without outlines, pictures are drawn as whole rectangles that hide nothing.
    void ForgetOutlines() const {
        for (const auto& picture : pictures) Outlines::Remove(picture->Area());
    }
    // Undoes ForgetOutlines by searching the pictures' pixels again. Without it, later rounds
    // would compare two drawings that both lack these outlines.
    void FindOutlines() const {
        for (const auto& picture : pictures) Outlines::Add(picture->Area(), picture->Read());
    }

private:
    // Must match the switch in Change: the cases 0 to 6 and the default.
    static constexpr int kChanges = 8;

    std::shared_ptr<Picture> NewPicture() {
        static constexpr Vec2 kSizes[] = {{64, 64}, {172, 86}, {200, 34}, {33, 150}, {90, 90}, {300, 200}, {20, 20}};
        static const Shape kShapes[] = {
            Rhombus,
            Ring,
            [](float, float) { return 1; },
            [](float x, float y) { return 1.8f * (1 - std::hypot(x, y)); },                       // a glow
            [](float x, float y) { return std::abs(y) < 0.06f || std::abs(x) < 0.04f ? 1 : 0; },  // thin lines
            [](float x, float y) { return 6 * (1 - std::max(std::abs(x), std::abs(y))); },        // a soft rim
            [](float x, float y) { return x + 0.7f * y > 0.2f ? 1 : 0; },
        };
        const Vec2 size = Any(kSizes);
        Pixels pixels = Draw(static_cast<int>(size.x), static_cast<int>(size.y), Any(kShapes));
        for (int y = 0; y < pixels.height; ++y) {
            for (int x = 0; x < pixels.width; ++x) {
                // Red grows to the right and green upwards, so a part that shows the wrong place
                // of its picture has the wrong colour.
                pixels.At(x, y).r = static_cast<std::uint8_t>(255 * x / pixels.width);
                pixels.At(x, y).g = static_cast<std::uint8_t>(255 * y / pixels.height);
            }
        }
        // Any two of these borders add up to at most 17, so they fit even the picture of 20 by 20.
        return std::make_shared<Picture>(std::move(pixels), PictureInfo{.border = {9, 7, 8, 6}});
    }

    // For an emitter both casts give null, so the cases 5, 6 and the default leave it as it is.
    void Change(Drawable& thing, int what) {
        SceneObject& object = thing.Object();
        auto* sprite = dynamic_cast<Sprite*>(&thing);
        auto* image = dynamic_cast<Image*>(&thing);
        // Images sit on canvases with a scale of 0.01, so a factor of 100 spreads them as far as
        // the sprites: 2 * 100 * 0.01 = 2.
        const float unit = image ? 100 : 1;
        // Three of five are opaque, as things that fade hide nothing.
        constexpr float kAlphas[] = {1, 1, 1, 0.5f, 0};
        switch (what) {
            case 0:
                object.SetLocalPosition({Between(-2, 2) * unit, Between(-1, 1) * unit, static_cast<float>(UpTo(3))});
                break;
            case 1:
                object.SetLocalAngles({0, UpTo(5) == 0 ? 180.0f : 0, UpTo(2) == 0 ? 0 : Between(0, 360)});
                break;
            case 2:
                // A negative scale mirrors the thing and reverses the order of its corners, and a
                // width of 0 leaves no area at all.
                object.SetLocalScale({UpTo(20) == 0 ? 0 : Between(-1.5f, 1.5f), Between(-1.5f, 1.5f), 1});
                break;
            case 3:
                thing.SetColor({1, Between(0, 1), 1, Any(kAlphas)});
                break;
            case 4:
                thing.SetMaterial(UpTo(2) == 0 ? nullptr : Any(materials));
                break;
            case 5:
                if (sprite) sprite->SetPicture(Any(pictures));
                if (image) image->SetPicture(Any(pictures));
                break;
            case 6:
                if (sprite) sprite->SetFlip(UpTo(2) == 0, UpTo(2) == 0);
                if (image) image->SetShape(static_cast<ImageShape>(UpTo(3)));
                break;
            default:
                if (sprite) sprite->SetSorting(0, UpTo(3));
                if (image) image->SetFillAmount(Between(0, 1.2f)), image->SetFillStart(static_cast<Edge>(UpTo(4)));
        }
    }

    std::array<std::shared_ptr<Picture>, 7> pictures;
    std::vector<std::shared_ptr<Material>> materials;
    // These point to parts of scene objects, so they must not be used after the scene's root is
    // destroyed.
    std::vector<Drawable*> things;
};

/// Adds three canvases: a faded one, a turned one, and one that another camera shows. The last two clip their parts.
std::vector<SceneObject*> AddCanvases(SceneObject& root) {
    std::vector<SceneObject*> canvases;
    for (int i = 0; i < 3; ++i) {
        SceneObject& canvas = SceneObject::Create("canvas", &root);
        // Turns the size of 300 by 150 into 3 by 1.5 units of the world.
        canvas.SetLocalScale({0.01f, 0.01f, 1});
        canvas.SetLocalAngles({0, 0, i == 1 ? 20.0f : 0});
        canvas.SetLayer(i == 2 ? 1 : 0);
        canvas.Add<Rectangle>().SetSize({300, 150});
        canvas.Add<Canvas>().SetKind(CanvasKind::World);
        if (i == 0) canvas.Add<AlphaGroup>().SetAlpha(0.6f);
        if (i > 0) canvas.Add<ScrollView>();
        canvases.push_back(&canvas);
    }
    return canvases;
}
}  // namespace

TEST_F(Drawing, SkippingHiddenPartsDoesNotChangeThePicture) {
    RenderLayers().Set({"Default", "UI"});
    Camera& second = AddCamera(1, "UI");
    second.SetClear(CameraClear::Depth);
    FrameClock::SetTimeScale(0);  // stops water and particles
    // Switching the cameras off and on makes the renderer build everything again instead of
    // keeping parts of the last frame.
    const auto drawAnew = [&] {
        for (Camera* each : {camera, &second}) each->SetEnabled(false), each->SetEnabled(true);
        RunFrame();
        return Renderer::ReadScreen();
    };
    for (unsigned seed = 0; seed < 6; ++seed) {
        Clutter clutter(seed);
        SceneObject& root = SceneObject::Create("scene");
        const auto canvases = AddCanvases(root);
        // Even numbers go straight into the scene, and odd ones to the canvases in turn: 1, 3 and
        // 5 give the canvases 0, 1 and 2. That makes 30 things in the scene and 10 on each canvas.
        for (std::size_t i = 0; i < 60; ++i) clutter.Add(i % 2 == 0 ? root : *canvases[i / 2 % 3]);
        for (const float zoom : {1.0f, 0.4f, 2.5f, 6.0f}) {
            camera->SetHalfHeight(zoom), second.SetHalfHeight(zoom);
            clutter.Change();
            RunFrame();
            // Must be read before the outlines are removed, as this is the picture drawn with
            // them.
            const Pixels shown = Renderer::ReadScreen();
            clutter.ForgetOutlines();
            const auto difference = ComparePixels(shown, drawAnew(), 10);
            // a few pixels may differ, because an edge can run exactly through their middle
            EXPECT_LE(difference.differing, 5)
                << "seed " << seed << ", zoom " << zoom << ": " << difference.x << ", " << difference.y;
            clutter.FindOutlines();
            // Only the drawing matters here: the next round starts from a state built with
            // outlines.
            drawAnew();
        }
        root.DestroyNow();
    }
}

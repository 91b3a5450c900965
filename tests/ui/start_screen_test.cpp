/*
 * Checks a typewriter text and a drifting splash screen by placing them in a MotionScene and
 * reading them after timed waits, and checks the typewriter's shuffle on plain lists without a
 * scene.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "ui/animations/splash_screen_animation.h"
#include "ui/effects/typewriter_effect.h"
#include "ui/motion_scene.h"

namespace {

TEST(Typewriter, ShowsEveryLetterOnce) {
    MotionScene scene;
    auto& effect = *scene.Place(R"({"TypewriterEffect": {}, "children": [{"name": "myText", "Label": ""}]})")
                        .Get<TypewriterEffect>();
    effect.StartEffect();
    EXPECT_EQ(effect.myText->Text(), "");
    scene.Wait(0.12);
    // The second start must discard the progress of the first. 0.24 s suffice for the whole text,
    // as the end of the test shows, so without a restart the colour tag would be gone at the next
    // check.
    effect.StartEffect();
    scene.Wait(0.12);
    EXPECT_THAT(effect.myText->Text(), testing::HasSubstr("<color=")) << "from the beginning";
    scene.Wait(0.12);
    EXPECT_EQ(effect.myText->Text(), L10NMgr::GetText(26700001));
    EXPECT_NE(effect.myText->Text(), "");
}

TEST(Typewriter, ShufflingMovesEveryCharacter) {
    for (int size = 0; size < 20; ++size) {
        std::vector<int> order(size);
        std::iota(order.begin(), order.end(), 0);
        TypewriterEffect::washCardFun(order);
        // A list of one has nowhere to move its element, so sizes 0 and 1 are exempt. The sum
        // finds lost values: for size 4 it must stay 0+1+2+3 = 4*3/2 = 6.
        for (int i = 0; i < size && size > 1; ++i) EXPECT_NE(order[i], i);
        EXPECT_EQ(std::accumulate(order.begin(), order.end(), 0), size * (size - 1) / 2);
    }
}

TEST(SplashScreen, KeepsDrifting) {
    MotionScene scene;
    SceneObject& screen = scene.Place(R"({"size": [100, 900], "SplashScreenAnimation_Festival": {
        "canvas": "canvas", "flyingObjectsFar": ["one", "two"], "flyingObjectsNear": ["three"]},
        "children": [{"name": "canvas", "size": [100, 700]}, {"name": "one"}, {"name": "two"}, {"name": "three"}]})");
    scene.Run(2);
    EXPECT_EQ(screen.LocalPosition().y, 100);
    for (int time = 0; time < 3; ++time) {
        const Vec3 before = screen.Child("one")->LocalPosition();
        scene.Wait(3.3);
        EXPECT_NE(screen.Child("one")->LocalPosition(), before);
        // Far objects keep within 10 units of their origin and near ones within 15; the extra 0.1
        // allows for rounding.
        EXPECT_LE(Length(screen.Child("one")->LocalPosition().XY()), 10.1f);
        EXPECT_LE(Length(screen.Child("three")->LocalPosition().XY()), 15.1f);
    }
}

}  // namespace

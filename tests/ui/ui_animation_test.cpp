/*
 * Plays the appear and hide animations of a panel inside a full-size window and reads scale,
 * alpha, position and active state after fixed times. Hiding ends with the panel inactive, and
 * appearing also puts a mask behind it in the parent window. The handle that PlayUIAnimation
 * returns takes callbacks, an ease and a scale range after the animation has been started.
 */
#include "ui/motion/ui_animation.h"

#include <gtest/gtest.h>

#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/window_kit.h"

using enum UIAnimationEnum;
using enum UIAnimationDirEnum;

class PanelAnimation : public testing::Test {
protected:
    float Height() const { return panel.GetRectangle()->AnchoredPosition().y; }
    float Scale() const { return panel.LocalScale().x; }

    WindowKit kit;
    SceneObject& window = kit.Place(R"({"dock": "fill", "children": [{"name": "panel", "size": [400, 300]}]})");
    // Must stay below window, because members are initialised in the order of their declaration
    // and the panel is looked up in that window.
    SceneObject& panel = *window.Child("panel");
};

TEST_F(PanelAnimation, GrowsAndFadesInFrontOfItsMask) {
    TransformExpansion::PlayUIAnimation(panel, Appear);
    const AlphaGroup& group = *panel.Get<AlphaGroup>();
    // No frame has run yet: the start values are applied by the call itself, so the panel never
    // flashes at full size.
    EXPECT_FLOAT_EQ(Scale(), 0.1f);
    EXPECT_FLOAT_EQ(group.Alpha(), 0);
    kit.Run(0.1);
    EXPECT_GT(Scale(), 0.4f);
    EXPECT_LT(Scale(), 1);
    EXPECT_GT(group.Alpha(), 0);
    kit.Run(0.25);
    EXPECT_FLOAT_EQ(Scale(), 1);
    EXPECT_FLOAT_EQ(group.Alpha(), 1);
    const SceneObject& mask = *window.Child("Mask");
    EXPECT_EQ(mask.SiblingIndex(), 0) << "behind the panel";
    EXPECT_TRUE(mask.IsActive());
    EXPECT_FLOAT_EQ(mask.Get<Image>()->Alpha(), 0.86f);
    EXPECT_EQ(mask.GetRectangle()->Size(), (Vec2{1334, 750}));
}

TEST_F(PanelAnimation, LeavesAndThenCallsBack) {
    TransformExpansion::PlayUIAnimation(panel, Appear);
    kit.Run(0.3);
    bool wasActive = false;
    float progress = 0;
    TransformExpansion::PlayUIAnimation(panel, Hide).OnUpdate([&](float done) { progress = done; }).OnComplete([&] {
        // The callback runs before the panel is deactivated, so it can still see or change an
        // active panel. The progress given to OnUpdate does not reach 1 before the end.
        wasActive = panel.IsActive();
    });
    EXPECT_FALSE(window.Child("Mask")->IsActive()) << "the mask disappears immediately";
    kit.Run(0.3);
    EXPECT_TRUE(wasActive);
    EXPECT_FALSE(panel.IsActive());
    EXPECT_FLOAT_EQ(Scale(), 0.2f);
    EXPECT_GT(progress, 0.9f);
    EXPECT_LT(progress, 0.99f);
}

TEST_F(PanelAnimation, CanStartAnotherAnimationInItsCallback) {
    TransformExpansion::PlayUIAnimation(panel, Hide).OnComplete([&] {
        // The new animation starts while the old one is finishing. The old one must not deactivate
        // the panel after this call, or it would vanish while it appears.
        TransformExpansion::PlayUIAnimation(panel, Appear);
    });
    kit.Run(0.6);
    EXPECT_TRUE(panel.IsActive());
    EXPECT_FLOAT_EQ(Scale(), 1);
}

TEST_F(PanelAnimation, ASecondHideIsIgnored) {
    TransformExpansion::PlayUIAnimation(panel, Hide);
    int ends = 0;
    TransformExpansion::PlayUIAnimation(panel, Hide).OnComplete([&] { ++ends; });
    kit.Run(0.3);
    EXPECT_EQ(ends, 1) << "the callback is added to the running animation";
    panel.SetActive(true);
    // The panel was activated by hand and not by Appear, so it still counts as hidden and this
    // call does nothing.
    TransformExpansion::PlayUIAnimation(panel, Hide);
    kit.Run(0.3);
    EXPECT_TRUE(panel.IsActive());
}

TEST_F(PanelAnimation, SlidesFromEverySide) {
    // Each row holds a side, the start when appearing and the end when hiding. The window measures
    // 1334 by 750. Up and Right use that size plus 100, as in 750 + 100 = 850. Down and Left start
    // at -750 + 100 = -650 and -1334 + 100 = -1234, but leave as far as -850 and -1434.
    const std::tuple<UIAnimationDirEnum, Vec2, Vec2> sides[] = {{Up, {0, 850}, {0, 850}},
                                                                {Down, {0, -650}, {0, -850}},
                                                                {Left, {-1234, 0}, {-1434, 0}},
                                                                {Right, {1434, 0}, {1434, 0}}};
    for (const auto& [side, start, end] : sides) {
        // A linear ease makes the early position predictable: 0.02 s of 0.5 s is 4 percent, and 4
        // percent of the longest way, 1434, is about 57, just below the limit of 60.
        TransformExpansion::PlayUIAnimation(panel, Appear, side, 0.5f).SetEase(Ease::Linear);
        kit.Run(0.02);
        EXPECT_LT(Distance(panel.GetRectangle()->AnchoredPosition(), start), 60);
        EXPECT_FLOAT_EQ(Scale(), 1);
        kit.Run(0.6);
        EXPECT_EQ(panel.GetRectangle()->AnchoredPosition(), Vec2());
        TransformExpansion::PlayUIAnimation(panel, Hide, side);
        kit.Run(0.3);
        EXPECT_EQ(panel.GetRectangle()->AnchoredPosition(), end);
    }
}

TEST_F(PanelAnimation, RunsWhileTheGameIsPaused) {
    // Scaled time stands still at 0, so the animation can only finish if it counts unscaled time.
    FrameClock::SetTimeScale(0);
    RunFrame();
    TransformExpansion::PlayUIAnimation(panel, Appear);
    kit.Run(0.4);
    EXPECT_FLOAT_EQ(Scale(), 1);
}

TEST_F(PanelAnimation, EndsImmediatelyIfItsTimeIsZero) {
    TransformExpansion::PlayUIAnimation(panel, Hide, Center, 0, true);
    // Checked without running a frame, so the hide must be complete when the call returns.
    EXPECT_FALSE(panel.IsActive());
}

TEST_F(PanelAnimation, KeepsItsSizeWhenAskedToOnlyFade) {
    // A scale range from 1 to 1 leaves only the fade visible. The panel is gone after 0.3 s
    // although the play was given 0.5 s.
    TransformExpansion::PlayUIAnimation(panel, Hide, Center, 0.5f).SetScaleIntervalValue(1, 1);
    kit.Run(0.2);
    EXPECT_FLOAT_EQ(Scale(), 1);
    EXPECT_FLOAT_EQ(panel.Get<AlphaGroup>()->Alpha(), 0);
    kit.Run(0.1);
    EXPECT_FALSE(panel.IsActive()) << "after the time of the scale, not of the play";
}

#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "ui/currency_bars/fly_in_bar.h"

/// Shows the score of a chapter. In the festival, the window that contains the bar sets its texts. On all other maps,
/// they do not change.
class ScoreAndExpBar : public FlyInBar {
public:
    /// Positions of `scoreValueText` in the festival: while there is a next level, and when the highest level is
    /// reached.
    static constexpr Vec2 SCOREVALUE_INITPOS{-99, 0}, SCOREVALUE_MAXPOS{-72, 0};

    Event<void()> Event_Refresh;  ///< raised when the score must be shown again

    void RefreshValueWithoutAnimation() override;
    void RefreshValueWithAnimation() override;
    using FlyInBar::PlayFlyInAnimationFromMap;
    void PlayFlyInAnimationFromMap(std::string_view name, Vec3 position, int changeCount);
    void Response_ChapterScoreChanged(int oldScore, int newScore, int count);
    void Response_ChapterScoreChanged(int newScore);
    void Response_ChapterScoreChanged();
    void FirstStep() override;

    Ref<Label> scoreValueText, scoreTitleText;

private:
    Label& Number() override;

    BOOST_DESCRIBE_CLASS(ScoreAndExpBar, (FlyInBar), (scoreValueText, scoreTitleText), (), ())
};

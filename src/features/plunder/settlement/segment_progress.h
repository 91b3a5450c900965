#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class AlphaGroup;
class Image;
class Label;

/// One animation of the bar. All numbers are trophies above the lower limit of a rank.
struct SegmentSliderAnimation {
    int startValue = 0, endValue = 0;
    int basevalue = 0;  ///< the number that fills the bar
    friend bool operator==(const SegmentSliderAnimation&, const SegmentSliderAnimation&) = default;
};

/// The part of the settlement that shows the player's tier. Its bar moves from the trophies before the fight to the
/// current ones.
class SegmentProgress : public Component {
public:
    /// Splits the way from the old to the new number of trophies into animations, one for each row of `RankData`.
    static std::vector<SegmentSliderAnimation> StartPlayTropyChangeAnimation(int oldTropy, int newTropy);

    /// Shows the state before the fight, and how many trophies the player has won or lost since.
    void InitSegment(int oldTropy);
    /// Shows the tier and the bar for this number of trophies.
    void InitScore(int score);
    /// Lets the trophy fly from this image to the badge. Then the bar moves, and `SegmentChangeUI` opens if the tier
    /// has changed.
    void AddTropySucceedFly(const Image& trophy);

    void TurnedOff() override;

    Ref<Image> segmentImage, sliderImage;
    Ref<SceneObject> segmentImagePostion;
    Ref<Label> segmentLevelText, segmentDesText, sellTropyText, sliderText;
    Ref<AlphaGroup> segmentDelImage;  ///< an arrow that appears if trophies are lost

private:
    void ShowBar(int value, int base);
    void TipFlyCallback();
    void PlayLoss();
    Task PlaySAnimation(int oldTropy, int newTropy);
    static void ShowSegmentChangeUI(int oldTropy);

    BOOST_DESCRIBE_CLASS(SegmentProgress, (Component),
                         (segmentImage, sliderImage, segmentImagePostion, segmentLevelText, segmentDesText,
                          sellTropyText, sliderText, segmentDelImage),
                         (), ())
};

#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class AlphaGroup;
class Image;
class Label;

/// One step in the animation of the trophy bar. The values are trophies above the lower limit of a rank. In the top
/// rank, they are the player's total trophies.
struct SegmentSliderAnimation {
    int startValue = 0, endValue = 0;
    int basevalue = 0;  ///< the value at which the bar is full
    friend bool operator==(const SegmentSliderAnimation&, const SegmentSliderAnimation&) = default;
};

/// The part of `PlunderSettlementUI` that shows the player's tier and the change in trophies.
class SegmentProgress : public Component {
public:
    /// Returns the animations of the bar, one for each rank on the way from the old to the new number of trophies. The
    /// top rank has none, so the result is empty if the player starts there.
    static std::vector<SegmentSliderAnimation> StartPlayTropyChangeAnimation(int oldTropy, int newTropy);

    /// Shows the tier before the fight, and the number of trophies won or lost since then.
    void InitSegment(int oldTropy);
    /// Shows the tier and the bar for this number of trophies.
    void InitScore(int score);
    /// Lets a trophy fly from the image `trophy` to the tier's badge. Then moves the bar, and opens `SegmentChangeUI`
    /// if the tier has changed.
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

#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class AlphaGroup;
class Image;
class Label;

/// One run of the bar, in trophies counted from the bottom of its segment.
struct SegmentSliderAnimation {
    int startValue = 0, endValue = 0;
    int basevalue = 0;  ///< a full bar
    friend bool operator==(const SegmentSliderAnimation&, const SegmentSliderAnimation&) = default;
};

/// The part of the settlement that shows the player's tier, and a bar that runs from the trophies before the fight to
/// the present ones.
class SegmentProgress : public Component {
public:
    /// The runs from one count to the other, one for each row of `RankData` on the way.
    static std::vector<SegmentSliderAnimation> StartPlayTropyChangeAnimation(int oldTropy, int newTropy);

    /// Begins with the trophies before the fight, and says how many have come or gone since.
    void InitSegment(int oldTropy);
    /// Tier and bar of this many trophies.
    void InitScore(int score);
    /// The trophy flies from this image into the badge; then the bar runs and a new tier is celebrated.
    void AddTropySucceedFly(const Image& trophy);

    void TurnedOff() override;

    Ref<Image> segmentImage, sliderImage;
    Ref<SceneObject> segmentImagePostion;
    Ref<Label> segmentLevelText, segmentDesText, sellTropyText, sliderText;
    Ref<AlphaGroup> segmentDelImage;  ///< rises when trophies are lost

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

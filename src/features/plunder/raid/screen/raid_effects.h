#pragma once

#include <memory>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Image;
class Label;
class MapObject;
class Picture;
class TipFly;

/// The animations on the screen of a raid: stars and harvested items that fly in, and warnings that a fight is near. A
/// base class of `PlunderInProgressUICtrl`.
class RaidEffects {
public:
    /// `share` is the score, where 1 means three stars.
    void Event_UpdateScore(float share, int starsBefore);
    void PlayCrownFlyInAnimationFromMap(std::size_t star, float delay);
    void PlayStarAnimation(Image& star, float delay);
    /// Lets harvested items fly from the board to `collectIcon`.
    static void PlayFlyInAnimationFromMap(const MapObject& from, int producedId, int count);
    void PlayRedLight();
    void StopRedLight();
    void PlayPlunderTipAnimation();

    std::vector<Ref<Image>> progressStarBar;
    Ref<Label> progressText;
    Curve useCurve;  ///< easing curve with which a new star shrinks to its final size
    Ref<AlphaGroup> redLightGroup, plunderTipGroup;
    Ref<Image> redImage;
    Ref<SceneObject> collectObject;
    Ref<Image> collectIcon;  ///< the latest harvested item

    BOOST_DESCRIBE_CLASS(RaidEffects, (),
                         (progressStarBar, progressText, useCurve, redLightGroup, plunderTipGroup, redImage,
                          collectObject, collectIcon),
                         (), ())

protected:
    void LoadCrownSprites();
    /// Resets the stars, the score and the warnings for a new raid.
    void InitAnimation();

private:
    void PlayLiuGuangAnimator(Image& star);
    void CallBack(const TipFly& icon);

    std::vector<std::shared_ptr<Picture>> liuGuangSpriteList;  ///< frames of a gleam that runs across a star
    Tween redLightTweener;
    Sequence tipAnimation;
    int shownPercent = 0;
};

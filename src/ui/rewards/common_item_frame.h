#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Image;

/// The frame behind an item's icon. Its colours and ornaments tell how rare the item is; the rarest ones shine.
class CommonItemFrame : public Component {
public:
    /// Creatures have frames of their own shape.
    void RefreshUI(int id, bool monsterAvatar, bool playAnimation);
    /// In the colours of the handbook, where every rarity may shine.
    void RefreshHandBookItemUI(int id, bool monsterAvatar, bool playAnimation);
    void RefreshFrameDeraction(bool deraction_1, bool deraction_2, bool deraction_3, bool deraction_4);

    /// From their beginning; they go on, though unseen, when the frame is dressed anew.
    void StreamerAnimation();
    void IlluminateAnimation();
    /// Lets a frame that is already dressed shine, if it is rare enough, or not.
    void SetAnimationStatus(bool show);
    void ChangeMaterial(bool toGray);

    Ref<Image> background, frame;
    Ref<SceneObject> frameDeration_1, frameDeration_2, frameDeration_3, frameDeration_4;
    Ref<Image> groundDeration, innerGlow;
    Ref<Image> streamerImage;  ///< runs through its parent, which cuts it off
    Ref<Image> illuminateImage;

    struct Look;

private:
    void Dress(const Look* look, bool monsterAvatar, bool shines);
    /// In the light of this look; none, or one without a light, is dark.
    void Shine(const Look* look);
    SceneObject& StreamerHolder() const;

    float streamerTime = 0.25f;
    float streamerLenght = 145;
    float illuminateTime = 1;
    int rarity = 0;
    bool gray = false;
    Sequence activateSequence, activateSequence2, illuminateSequence;

    BOOST_DESCRIBE_CLASS(CommonItemFrame, (Component),
                         (background, frame, frameDeration_1, frameDeration_2, frameDeration_3, frameDeration_4,
                          groundDeration, innerGlow, streamerImage, illuminateImage, streamerTime, streamerLenght,
                          illuminateTime),
                         (), ())
};

#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Image;

/// The frame behind an item's icon. Its colours and ornaments tell how rare the item is; the rarest ones shine.
class CommonItemFrame : public Component {
public:
    /// `monsterAvatar` chooses the frame for creatures, which has a shape of its own.
    void RefreshUI(int id, bool monsterAvatar, bool playAnimation);
    /// Like `RefreshUI`, but with the colours of the handbook, where items of every rarity may shine.
    void RefreshHandBookItemUI(int id, bool monsterAvatar, bool playAnimation);
    void RefreshFrameDeraction(bool deraction_1, bool deraction_2, bool deraction_3, bool deraction_4);

    /// The next two functions restart the animations of the shine.
    void StreamerAnimation();
    void IlluminateAnimation();
    /// Switches the shine on or off. It only appears if the item is rare enough.
    void SetAnimationStatus(bool show);
    void ChangeMaterial(bool toGray);

    Ref<Image> background, frame;
    Ref<SceneObject> frameDeration_1, frameDeration_2, frameDeration_3, frameDeration_4;
    Ref<Image> groundDeration, innerGlow;
    Ref<Image> streamerImage;  ///< a light that crosses the frame; its parent clips it
    Ref<Image> illuminateImage;

    struct Look;

private:
    void Dress(const Look* look, bool monsterAvatar, bool shines);
    /// Shows the shine in the colour of `look`, or hides it if `look` is null or has no such colour.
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

#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/component.h"

class Image;
class Picture;

/// Shows a list of pictures one after another, once. Calls `whenOver` as soon as the last picture is shown.
class FrameAnimation : public Component {
public:
    using Sprites = std::vector<std::shared_ptr<Picture>>;

    /// The image takes the size of each picture, or only of the first one if `PlayFrameAnimationKeepSize` was called
    /// before. `newFrames` is the length of the whole animation, in frames of the game.
    void PlayFrameAnimation(Image& image, const Sprites& sprites, int newFrames, std::function<void()> whenOver);
    void PlayFrameAnimationKeepSize(Image& image, const Sprites& sprites, int newFrames,
                                    std::function<void()> whenOver);
    void ResetMembers();
    bool IsPlaying() const { return isPlaying; }

    void Step(float seconds) override;

private:
    void Start(Image& image, const Sprites& sprites, int newFrames, std::function<void()> whenOver);
    void Show(std::size_t index, bool keepsSize);
    void EndIfOver();

    std::function<void()> Event_AnimationOver;
    Sprites spriteList;
    Ref<Image> animImage;
    float timer = 0, perSpriteTime = 0;
    std::size_t currentIndex = 0;
    bool isPlaying = false;
    /// Set by `PlayFrameAnimationKeepSize` and never reset. A later `PlayFrameAnimation` then keeps the size of its
    /// first picture.
    bool keepSize = false;

    BOOST_DESCRIBE_CLASS(FrameAnimation, (Component), (), (), ())
};

/// Plays a list of pictures on any image. Adds a `FrameAnimation` to the image if it has none.
class ImageExpansion {
public:
    static void PlayImageFrameAnimation(Image& image, const FrameAnimation::Sprites& sprites, int frames,
                                        std::function<void()> whenOver);
    static void PlayImageFrameAnimationKeepSize(Image& image, const FrameAnimation::Sprites& sprites, int frames,
                                                std::function<void()> whenOver);
};

#include "ui/motion/frame_animation.h"

#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<FrameAnimation>;

void FrameAnimation::PlayFrameAnimation(Image& image, const Sprites& sprites, int newFrames,
                                        std::function<void()> whenOver) {
    Start(image, sprites, newFrames, std::move(whenOver));
    Show(0, false);
    EndIfOver();
}

void FrameAnimation::PlayFrameAnimationKeepSize(Image& image, const Sprites& sprites, int newFrames,
                                                std::function<void()> whenOver) {
    Start(image, sprites, newFrames, std::move(whenOver));
    keepSize = true;
    Show(0, true);
    EndIfOver();
}

void FrameAnimation::Start(Image& image, const Sprites& sprites, int newFrames, std::function<void()> whenOver) {
    ResetMembers();
    Event_AnimationOver = std::move(whenOver);
    animImage = &image;
    spriteList = sprites;
    const float seconds = static_cast<float>(newFrames) / static_cast<float>(FrameClock::TargetFrameRate());
    perSpriteTime = seconds / static_cast<float>(sprites.size());
    isPlaying = true;
}

void FrameAnimation::ResetMembers() {
    timer = 0;
    spriteList.clear();
    isPlaying = false;
    currentIndex = 0;
}

void FrameAnimation::Show(std::size_t index, bool keepsSize) {
    if (index >= spriteList.size()) return;
    animImage->SetPicture(spriteList[index]);
    if (!keepsSize) animImage->SetNativeSize();
}

void FrameAnimation::Step(float seconds) {
    if (!isPlaying) return;
    timer += seconds;
    if (timer <= perSpriteTime) return;
    timer = 0;
    Show(++currentIndex, keepSize);
    EndIfOver();
}

void FrameAnimation::EndIfOver() {
    if (currentIndex + 1 < spriteList.size()) return;
    ResetMembers();
    // copied, because the action may start another animation and replace itself
    const auto action = Event_AnimationOver;
    if (action) action();
}

void ImageExpansion::PlayImageFrameAnimation(Image& image, const FrameAnimation::Sprites& sprites, int frames,
                                             std::function<void()> whenOver) {
    image.Object().GetOrAdd<FrameAnimation>().PlayFrameAnimation(image, sprites, frames, std::move(whenOver));
}

void ImageExpansion::PlayImageFrameAnimationKeepSize(Image& image, const FrameAnimation::Sprites& sprites, int frames,
                                                     std::function<void()> whenOver) {
    image.Object().GetOrAdd<FrameAnimation>().PlayFrameAnimationKeepSize(image, sprites, frames, std::move(whenOver));
}

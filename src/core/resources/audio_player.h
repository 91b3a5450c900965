#pragma once

#include <memory>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class SoundClip;
class SoundSource;

/// Base class of all players of sounds, with their mute flag.
class BasePlayer : public Component {
public:
    virtual bool Mute() const { return mute; }
    virtual void SetMute(bool muted) { mute = muted; }

protected:
    bool mute = false;

    BOOST_DESCRIBE_CLASS(BasePlayer, (Component), (), (), ())
};

/// Plays through `audioSource`, which is created if the scene does not set it.
class SinglePlayer : public BasePlayer {
public:
    static constexpr bool kOptionalRefs = true;

    bool initMute = false;  ///< if true, a newly created source starts muted
    Ref<SoundSource> audioSource;

    void SetMute(bool muted) override;
    float Volume() const { return volume; }
    void SetVolume(float newVolume);
    virtual void Stop();
    void Created() override;

protected:
    float volume = 1;

    BOOST_DESCRIBE_CLASS(SinglePlayer, (BasePlayer), (initMute, audioSource), (), ())
};

/// Background music, which fades out and in when it changes.
class BGMPlayer : public SinglePlayer {
public:
    static constexpr float BGM_FADE_OUT_TIME = 0.5f, BGM_FADE_IN_TIME = 0.5f;

    /// Plays music. With `fade` the new music repeats, and the previous music fades out first; without it the new music
    /// plays once. Does nothing if this music is already set.
    void Play(const std::shared_ptr<SoundClip>& clip, bool fade);
    void SetLoop(bool loop);

private:
    Tween fadeOut;

    BOOST_DESCRIBE_CLASS(BGMPlayer, (SinglePlayer), (), (), ())
};

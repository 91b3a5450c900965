#pragma once

#include <memory>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class SoundClip;
class SoundSource;

/// Base of everything that plays sounds: a mute flag.
class BasePlayer : public Component {
public:
    virtual bool Mute() const { return mute; }
    virtual void SetMute(bool muted) { mute = muted; }

protected:
    bool mute = false;

    BOOST_DESCRIBE_CLASS(BasePlayer, (Component), (), (), ())
};

/// Plays through one sound source: that of the scene, or else one of its own.
class SinglePlayer : public BasePlayer {
public:
    static constexpr bool kOptionalRefs = true;

    bool initMute = false;  ///< a source of its own starts muted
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

/// Background music, which changes by fading.
class BGMPlayer : public SinglePlayer {
public:
    static constexpr float BGM_FADE_OUT_TIME = 0.5f, BGM_FADE_IN_TIME = 0.5f;

    /// Fading music repeats, the other plays once. Music that is already in the player stays as it is.
    void Play(const std::shared_ptr<SoundClip>& clip, bool fade);
    void SetLoop(bool loop);

private:
    Tween fadeOut;

    BOOST_DESCRIBE_CLASS(BGMPlayer, (SinglePlayer), (), (), ())
};

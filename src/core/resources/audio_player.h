#pragma once

#include <memory>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class SoundClip;
class SoundSource;

/// Base class of all sound players, with their mute flag.
class BasePlayer : public Component {
public:
    virtual bool Mute() const { return mute; }
    virtual void SetMute(bool muted) { mute = muted; }

protected:
    bool mute = false;

    BOOST_DESCRIBE_CLASS(BasePlayer, (Component), (), (), ())
};

/// A sound player with one source. `audioSource` is created if the scene does not set it.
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

    /// Changes the music. With `fade`, the old music fades out first and the new music repeats; without it, the new
    /// music starts at once and plays only once. Does nothing if the last music was the same `clip`, even if it has
    /// ended.
    void Play(const std::shared_ptr<SoundClip>& clip, bool fade);
    void SetLoop(bool loop);

private:
    Tween fadeOut;

    BOOST_DESCRIBE_CLASS(BGMPlayer, (SinglePlayer), (), (), ())
};

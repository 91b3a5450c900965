#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/component.h"

class SoundClip;

/// Plays one clip at a time, and any number of short clips over it. The sound ignores the time scale, and goes on while
/// its object is inactive. At most 32 sounds can be heard at the same time, counting all sources.
class SoundSource : public Component {
public:
    const std::shared_ptr<SoundClip>& Clip() const { return clip; }
    /// Replaces the clip and stops the old one. Does nothing if `clip` is the current clip.
    void SetClip(std::shared_ptr<SoundClip> clip);
    /// Plays the clip from its start; does nothing without a clip.
    void Play();
    /// Plays a clip once, without stopping the other sounds of this source.
    void PlayOnce(const std::shared_ptr<SoundClip>& clip, float volume = 1);
    /// Stops all sounds of this source, including those of `PlayOnce`.
    void Stop();
    /// Returns true while any sound of this source is playing, even without sound hardware.
    bool IsPlaying() const;

    bool Loops() const { return loop; }
    void SetLoop(bool loop);
    float Volume() const { return volume; }
    void SetVolume(float volume);
    bool IsMuted() const { return muted; }
    void SetMuted(bool muted);

    void TurnedOn() override;
    void Destroyed() override;

    static constexpr const char* kMainField = "clip";

private:
    std::shared_ptr<SoundClip> clip;
    float volume = 1;
    bool loop = false, muted = false;
    bool playsAtStart = false;  ///< true if the clip starts each time `TurnedOn` is called

    BOOST_DESCRIBE_CLASS(SoundSource, (Component), (clip, volume, loop, muted, playsAtStart), (), ())
};

std::int64_t CountPlayingSounds();

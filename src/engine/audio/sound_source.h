#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/component.h"

class SoundClip;

/// Plays one clip, and any number of short ones over it. Sound takes no notice of the time scale and goes on while its
/// object is inactive. 32 sounds are heard at a time; more are silent.
class SoundSource : public Component {
public:
    const std::shared_ptr<SoundClip>& Clip() const { return clip; }
    /// Stops what plays when it is another clip.
    void SetClip(std::shared_ptr<SoundClip> clip);
    /// From the start. Without a clip nothing happens.
    void Play();
    /// The clip once, over whatever plays here.
    void PlayOnce(const std::shared_ptr<SoundClip>& clip, float volume = 1);
    /// Everything, the clips over it included.
    void Stop();
    /// Whatever started here and has not ended. Follows the clock of the frames, with and without sound hardware.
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
    bool playsAtStart = false;  ///< each time that its object is activated

    BOOST_DESCRIBE_CLASS(SoundSource, (Component), (clip, volume, loop, muted, playsAtStart), (), ())
};

/// Sounds that have started and not ended.
std::int64_t CountPlayingSounds();

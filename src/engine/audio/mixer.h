#pragma once

#include <cstdint>
#include <memory>

class SoundClip;
class SoundSource;

/// Plays all sounds. The frame clock decides when a sound ends, so tests and computers without sound hardware behave
/// the same. The device only makes the sounds audible.
class Mixer {
public:
    /// Opens the sound device at the first call. Without sound hardware, opens a silent one.
    static void Open();

    static void Start(SoundSource& source, const std::shared_ptr<SoundClip>& clip, bool once, float volume);
    /// Call after changing the source's volume, mute or loop.
    static void Refresh(const SoundSource& source);
    /// Stops the source's clip and, if `withOnes`, also the sounds that `PlayOnce` started.
    static void Stop(const SoundSource& source, bool withOnes);
    static bool IsPlaying(const SoundSource& source);
    static std::int64_t Count();

    /// Mutes all sounds, whatever the volumes of their sources. Muted sounds continue silently.
    static void SetSilent(bool silent);

    /// Starts sounds whose samples have been decoded, and removes those that have ended. Called once a frame.
    static void Step();
};

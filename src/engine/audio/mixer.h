#pragma once

#include <cstdint>
#include <memory>

class SoundClip;
class SoundSource;

/// The sounds that play now. When each one ends is decided by the clock of the frames, so that it is the same in tests
/// and without sound hardware; the device only makes it heard.
class Mixer {
public:
    /// Opens the sound device once; without hardware a silent one.
    static void Open();

    static void Start(SoundSource& source, const std::shared_ptr<SoundClip>& clip, bool once, float volume);
    /// Volume, mute or loop of the source have changed.
    static void Refresh(const SoundSource& source);
    /// Stops the source's clip, and on request the ones that play once over it.
    static void Stop(const SoundSource& source, bool withOnes);
    static bool IsPlaying(const SoundSource& source);
    static std::int64_t Count();

    /// Sounds go on, and nobody hears them, whatever their sources say.
    static void SetSilent(bool silent);

    /// Once a frame.
    static void Step();
};

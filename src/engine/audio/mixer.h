#pragma once

#include <cstdint>
#include <memory>
#include <shared_mutex>

class SoundClip;
class SoundSource;

/// Plays all sounds. The frame clock decides when a sound ends, so tests and computers without sound hardware behave
/// the same. The device only makes the sounds audible.
class Mixer {
public:
    /// Opens the sound device at the first call. Without sound hardware, opens a silent one.
    static void Open();
    /// Call when the device was unplugged or the sound server has ended. `Step` then opens the next device, or a silent
    /// one until there is a device again.
    static void DeviceLost();
    /// Keep this locked as shared while you decode sounds, which is impossible while the device is being replaced.
    static std::shared_mutex& DeviceLock();

    static void Start(SoundSource& source, const std::shared_ptr<SoundClip>& clip, bool once, float volume);
    /// Call after switching the source's loop on or off.
    static void LoopChanged(const SoundSource& source);
    /// Stops the source's clip and, if `withOnes`, also the sounds that `PlayOnce` started.
    static void Stop(const SoundSource& source, bool withOnes);
    static bool IsPlaying(const SoundSource& source);
    static std::int64_t Count();

    /// Mutes all sounds, whatever the volumes of their sources. Muted sounds continue silently.
    static void SetSilent(bool silent);

    /// Starts sounds whose samples have been decoded, follows the volumes of the sources, and removes sounds that have
    /// ended. Called once a frame.
    static void Step();
};

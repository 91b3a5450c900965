#pragma once

#include <vector>

#include "core/resources/audio_player.h"

/// Several sound sources that are muted together.
class MultiPlayer : public BasePlayer {
public:
    bool initMute = false;
    int poolCount = 3;  ///< number of sources to create if `audioSources` is empty
    std::vector<Ref<SoundSource>> audioSources;

    void SetMute(bool muted) override;
    void Created() override;

    BOOST_DESCRIBE_CLASS(MultiPlayer, (BasePlayer), (initMute, poolCount, audioSources), (), ())
};

/// Plays a looping sound for each running job, such as a harvest, as long as there are free sound sources.
class MultiSoundPlayer : public MultiPlayer {
public:
    void PlayLoop(const std::shared_ptr<SoundClip>& clip);
    /// Call this when a job ends. Stops one of the sounds, unless the other jobs still need all of them.
    void StopOne();
    /// Stops all sounds. The jobs still count in `PlayCount`, so call `StopOne` when they end.
    void StopAll();
    /// Plays the clip once on each free source.
    void PlayOnce(const std::shared_ptr<SoundClip>& clip);

    int PlayCount() const { return playCount; }

private:
    int playCount = 0;

    BOOST_DESCRIBE_CLASS(MultiSoundPlayer, (MultiPlayer), (), (), ())
};

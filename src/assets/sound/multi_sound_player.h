#pragma once

#include <vector>

#include "core/resources/audio_player.h"

/// Several sound sources that are muted together.
class MultiPlayer : public BasePlayer {
public:
    bool initMute = false;
    int poolCount = 3;  ///< how many sources it makes when the scene brings none
    std::vector<Ref<SoundSource>> audioSources;

    void SetMute(bool muted) override;
    void Created() override;

    BOOST_DESCRIBE_CLASS(MultiPlayer, (BasePlayer), (initMute, poolCount, audioSources), (), ())
};

/// Sounds that go on as long as somebody works. With more workers than sources the last ones are only counted.
class MultiSoundPlayer : public MultiPlayer {
public:
    void PlayLoop(const std::shared_ptr<SoundClip>& clip);
    /// One worker less; a sound ends once there are fewer workers than sources.
    void StopOne();
    /// Silence; the workers still count.
    void StopAll();
    /// Plays once on each source that is free.
    void PlayOnce(const std::shared_ptr<SoundClip>& clip);

    int PlayCount() const { return playCount; }

private:
    int playCount = 0;

    BOOST_DESCRIBE_CLASS(MultiSoundPlayer, (MultiPlayer), (), (), ())
};

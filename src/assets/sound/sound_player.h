#pragma once

#include "core/resources/audio_player.h"

/// Plays sound effects, which can overlap.
class SoundPlayer : public SinglePlayer {
public:
    void PlayOnce(const std::shared_ptr<SoundClip>& newClip);
    /// Plays the clip `count` times in a row, or until stopped if `count` is -1.
    void PlayLoop(const std::shared_ptr<SoundClip>& newClip, int count);
    void Stop() override;
    void Step(float seconds) override;

private:
    std::shared_ptr<SoundClip> clip;
    int loopCount = 0, loopCounter = 0;
    bool isLooping = false;

    BOOST_DESCRIBE_CLASS(SoundPlayer, (SinglePlayer), (), (), ())
};

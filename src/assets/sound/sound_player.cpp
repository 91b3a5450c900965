/*
 * Plays clips through the audio source and counts repeats itself: `Step` starts the next one once
 * the source is silent, while a count of -1 is left to the source's own loop.
 */
#include "assets/sound/sound_player.h"

#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/scene/register.h"

template class RegisterClass<SoundPlayer>;

void SoundPlayer::PlayOnce(const std::shared_ptr<SoundClip>& newClip) {
    audioSource->PlayOnce(newClip);
}

void SoundPlayer::PlayLoop(const std::shared_ptr<SoundClip>& newClip, int count) {
    audioSource->Stop();
    audioSource->SetLoop(count == -1);
    clip = newClip;
    loopCount = count;
    // The first play starts below, so a count of 3 leaves two to `Step`.
    loopCounter = 1;
    isLooping = count != -1;
    if (isLooping) return PlayOnce(clip);
    audioSource->SetClip(clip);
    audioSource->Play();
}

void SoundPlayer::Stop() {
    SinglePlayer::Stop();
    isLooping = false;
}

void SoundPlayer::Step(float) {
    if (!isLooping) return;
    if (loopCounter >= loopCount) {
        isLooping = false;
    } else if (!audioSource->IsPlaying()) {
        PlayOnce(clip);
        ++loopCounter;
    }
}

/*
 * Creates a group of sound sources and shares them among looping jobs. PlayLoop and StopOne keep a
 * count of jobs that may exceed the number of sources, so each PlayLoop needs its StopOne.
 */
#include "assets/sound/multi_sound_player.h"

#include <algorithm>

#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/scene/register.h"

template class RegisterClass<MultiPlayer>;
template class RegisterClass<MultiSoundPlayer>;

static bool IsPlaying(const Ref<SoundSource>& source) {
    return source->IsPlaying();
}

void MultiPlayer::Created() {
    // Sources assigned beforehand are kept as they are, and initMute isn't applied to them.
    if (!audioSources.empty()) return;
    for (int i = 0; i < poolCount; ++i) {
        audioSources.push_back(&Object().Add<SoundSource>());
        audioSources.back()->SetMuted(initMute);
    }
}

void MultiPlayer::SetMute(bool muted) {
    BasePlayer::SetMute(muted);
    for (const auto& source : audioSources) source->SetMuted(muted);
}

void MultiSoundPlayer::PlayLoop(const std::shared_ptr<SoundClip>& clip) {
    // Counted even if no source is free, because StopOne will also be called for the silent job.
    ++playCount;
    const auto free = std::ranges::find_if_not(audioSources, &IsPlaying);
    if (free == audioSources.end()) return;
    (*free)->SetLoop(true);
    (*free)->SetClip(clip);
    (*free)->Play();
}

void MultiSoundPlayer::StopOne() {
    // With 3 sources and 5 jobs, the first two calls leave 4 and 3 jobs, which still need every
    // source; the third leaves 2 and stops one.
    if (--playCount >= poolCount) return;
    const auto playing = std::ranges::find_if(audioSources, &IsPlaying);
    if (playing != audioSources.end()) (*playing)->Stop();
}

void MultiSoundPlayer::StopAll() {
    for (const auto& source : audioSources) source->Stop();
}

void MultiSoundPlayer::PlayOnce(const std::shared_ptr<SoundClip>& clip) {
    for (const auto& source : audioSources) {
        if (!source->IsPlaying()) source->PlayOnce(clip);
    }
}

/*
 * Plays sounds through one `SoundSource` per player. `Created` adds the source if none is set, and
 * the other methods rely on it having run. `BGMPlayer` changes its music in a chain: fade out,
 * swap the clip, fade in.
 */
#include "core/resources/audio_player.h"

#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"

template class RegisterClass<SinglePlayer>;
template class RegisterClass<BGMPlayer>;

void SinglePlayer::Created() {
    if (audioSource) return;
    audioSource = &Object().Add<SoundSource>();
    if (initMute) audioSource->SetMuted(true);
}

void SinglePlayer::SetMute(bool muted) {
    BasePlayer::SetMute(muted);
    audioSource->SetMuted(muted);
}

void SinglePlayer::SetVolume(float newVolume) {
    volume = newVolume;
    audioSource->SetVolume(volume);
}

void SinglePlayer::Stop() {
    audioSource->Stop();
}

void BGMPlayer::SetLoop(bool loop) {
    audioSource->SetLoop(loop);
}

static void Start(SoundSource& source, const std::shared_ptr<SoundClip>& clip) {
    source.SetClip(clip);
    source.Play();
}

void BGMPlayer::Play(const std::shared_ptr<SoundClip>& clip, bool fade) {
    SoundSource& source = *audioSource;
    fadeOut.Complete();  // finish an earlier fade, or its music would start after this one
    // Completing the fade has already put its clip into the source, so this compares with the
    // music requested last.
    if (source.Clip() == clip) return;
    source.SetLoop(fade);
    if (!fade || !source.IsPlaying()) return Start(source, clip);
    fadeOut = TweenVolume(source, 0, BGM_FADE_OUT_TIME).OnComplete([player = Ref(&source), clip] {
        // The source may be destroyed before the fade ends, so the callback holds a `Ref` and
        // checks it.
        if (!player) return;
        Start(*player, clip);
        TweenVolume(*player, 1, BGM_FADE_IN_TIME);
    });
}

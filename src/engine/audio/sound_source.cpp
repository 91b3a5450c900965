/*
 * Keeps a source's settings and leaves the playing to `Mixer`, which finds its sounds by the
 * source's address and reads its volume and mute state each frame.
 */
#include "engine/audio/sound_source.h"

#include "engine/audio/mixer.h"
#include "engine/audio/sound_clip.h"
#include "engine/scene/register.h"

template class RegisterClass<SoundSource>;

void SoundSource::SetClip(std::shared_ptr<SoundClip> newClip) {
    if (clip == newClip) return;
    // `false` spares the sounds that `PlayOnce` started.
    Mixer::Stop(*this, false);
    clip = std::move(newClip);
}

void SoundSource::Play() {
    Mixer::Stop(*this, false);
    if (clip) Mixer::Start(*this, clip, false, 1);
}

void SoundSource::PlayOnce(const std::shared_ptr<SoundClip>& once, float onceVolume) {
    if (once) Mixer::Start(*this, once, true, onceVolume);
}

void SoundSource::Stop() {
    Mixer::Stop(*this, true);
}
bool SoundSource::IsPlaying() const {
    return Mixer::IsPlaying(*this);
}

void SoundSource::SetLoop(bool now) {
    loop = now;
    // Comes after the assignment, because the mixer reads the new value through `Loops`.
    Mixer::LoopChanged(*this);
}
void SoundSource::SetVolume(float now) {
    // The mixer follows gradually: going from 1 to 0 takes about 0.3 seconds.
    volume = now;
}
void SoundSource::SetMuted(bool now) {
    muted = now;
}

void SoundSource::TurnedOn() {
    if (playsAtStart) Play();
}
void SoundSource::Destroyed() {
    Stop();
}

std::int64_t CountPlayingSounds() {
    return Mixer::Count();
}

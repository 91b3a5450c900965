/*
 * Opens a sound file once as music to check it and measure its length, and decodes it to samples
 * when asked. The compressed bytes are shared with the decoding task, which may outlive the clip.
 * Loading, decoding and freeing hold the device lock as shared, so that the mixer cannot replace
 * the device meanwhile.
 */
#include "engine/audio/sound_clip.h"

#include <SDL_mixer.h>

#include <stdexcept>

#include "engine/audio/mixer.h"
#include "engine/base/log.h"

namespace {

/// Clips shorter than this, in seconds, keep their decoded samples, so that they are heard without delay.
constexpr float kShort = 10;

// Does not copy the bytes: `file` must outlive the stream.
SDL_RWops* Stream(const std::string& file) {
    return SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
}

const AssetReader clips{typeid(SoundClip), ".ogg .wav .mp3 .flac",
                        [](std::string_view, std::string_view, std::string bytes) {
                            return AssetPtr(std::make_shared<SoundClip>(std::move(bytes)));
                        }};

}  // namespace

SoundClip::SoundClip(std::string bytes) : file(std::make_shared<const std::string>(std::move(bytes))) {
    Mixer::Open();
    const std::shared_lock lock(Mixer::DeviceLock());
    Mix_Music* music = file->empty() ? nullptr : Mix_LoadMUS_RW(Stream(*file), 1);
    if (!music) throw std::runtime_error(std::string("not a sound: ") + Mix_GetError());
    // SDL_mixer returns -1 if it cannot tell the duration, which becomes 0 here.
    length = static_cast<float>(std::max(0.0, Mix_MusicDuration(music)));
    Mix_FreeMusic(music);
}

Pending<SoundClip::Samples> SoundClip::Decode() {
    if (kept) return kept;
    auto decoded = Pending<Samples>::Start([file = file, name = Name()] {
        const std::shared_lock lock(Mixer::DeviceLock());
        Mix_Chunk* samples = Mix_LoadWAV_RW(Stream(*file), 1);
        if (!samples) LogError(name + ": the sound is damaged: " + Mix_GetError());
        // After a failure the result is null, which `Voice::Hear` skips.
        return Samples(samples, [](Mix_Chunk* samples) {
            if (!samples) return;
            const std::shared_lock lock(Mixer::DeviceLock());
            Mix_FreeChunk(samples);
        });
    });
    if (length <= kShort) kept = decoded;
    return decoded;
}

#include "engine/audio/mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <mutex>
#include <vector>

#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/math.h"
#include "engine/scene/frame.h"

namespace {

constexpr int kVoices = 32;
constexpr int kSilent = -1;
constexpr float kSecondsToSilence = 0.3f;  ///< how long a sound takes to fade out when its source is muted

struct Voice {
    Ref<SoundSource> source;
    std::shared_ptr<SoundClip> clip;
    Pending<SoundClip::Samples> samples;
    SoundClip::Samples heard;  ///< the samples that the device plays, kept alive until it has finished
    double startedAt = 0;
    float volume = 1;
    float now = 0;  ///< the volume at which the device plays the sound
    bool once = false;
    bool loop = false;
    bool isEndless = false;  ///< true if the device was told to repeat the sound
    int channel = kSilent;

    bool IsPlaying() const { return loop || FrameClock::RealTime() < startedAt + clip->Length(); }
    /// Returns true while the device plays this sound. Also compares the samples, because the channel may already play
    /// another sound.
    bool IsHeard() const {
        return channel != kSilent && Mix_Playing(channel) != 0 && Mix_GetChunk(channel) == heard.get();
    }

    /// Starts the sound on the device if its samples are decoded and it is not playing yet. A sound that has ended
    /// starts again only if `loop` is on.
    void Hear() {
        if (IsHeard() || !samples.IsDone() || !samples.Result()) return;
        if (heard && !loop) return;
        heard = samples.Result();
        isEndless = loop;
        channel = Mix_PlayChannel(-1, heard.get(), loop ? -1 : 0);
        AdjustVolume(1);
    }
    void Silence() {
        if (IsHeard()) Mix_HaltChannel(channel);
        channel = kSilent;
    }
    /// Brings the volume by at most `step` closer to that of the source, because sudden silence sounds like a fault.
    void AdjustVolume(float step) {
        if (!source || !IsHeard()) return;
        const float target = source->IsMuted() ? 0 : Clamp01(source->Volume() * volume);
        now = Clamp(target, now - step, now + step);
        Mix_Volume(channel, static_cast<int>(std::lround(now * MIX_MAX_VOLUME)));
    }
};

std::vector<Voice>& Voices() {
    static auto* voices = new std::vector<Voice>;
    return *voices;
}

/// True from the loss of the device until another one has replaced it.
bool isDeviceLost = false;
/// An attempt to replace the device delays the game by several frames, and some devices open but fail at once.
constexpr double kSecondsBetweenAttempts = 10;
double lastAttempt = -kSecondsBetweenAttempts;  ///< as `FrameClock::RealTime`

void CloseSystem() {
    // If sound could not be initialised, SDL would end the input system in its place.
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// Opens the sound device. If there is none, opens a silent one and returns false.
bool OpenDevice() {
    const auto open = [] {
        // The format is fixed, because decoded clips must also fit the device that replaces this one.
        return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
               Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    };
    const bool isReal = open();
    if (!isReal) {
        LogInfo(std::string("No sound: ") + SDL_GetError());
        CloseSystem();
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        open();
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    }
    Mix_AllocateChannels(kVoices);
    return isReal;
}

/// Lets music that plays only once begin again. `Hear` restarts the loops by itself, and short sounds are over.
void RestartPieces() {
    for (Voice& voice : Voices()) {
        if (voice.once || voice.loop || !voice.IsPlaying()) continue;
        voice.heard = nullptr;
        voice.startedAt = FrameClock::RealTime();
    }
}

void ReplaceDevice() {
    const std::unique_lock lock(Mixer::DeviceLock(), std::try_to_lock);
    if (!lock) return;  // try again in the next frame: the game would stand still while many sounds are decoded
    for (Voice& voice : Voices()) voice.channel = kSilent;  // the next device uses the same numbers for other sounds
    Mix_CloseAudio();
    CloseSystem();
    isDeviceLost = !OpenDevice();
    lastAttempt = FrameClock::RealTime();
    if (!isDeviceLost) RestartPieces();
}

/// Makes SDL detect the processor's features before there are other threads. Detection is not thread-safe: SDL could
/// miss SSE2, and then fail to read sounds.
[[maybe_unused]] const bool knowsProcessor = SDL_HasSSE2();

const FrameSystem sounds{Phase::Motion, &Mixer::Step};

}  // namespace

void Mixer::Open() {
    static std::once_flag opened;
    std::call_once(opened, [] {
        // Tests and scripts, which run with a fixed clock, need no sound.
        if (ClockControl::IsFixed()) SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        OpenDevice();
    });
}

void Mixer::DeviceLost() {
    isDeviceLost = true;
}

std::shared_mutex& Mixer::DeviceLock() {
    static auto* lock = new std::shared_mutex;
    return *lock;
}

void Mixer::Start(SoundSource& source, const std::shared_ptr<SoundClip>& clip, bool once, float volume) {
    Voices().push_back({.source = &source,
                        .clip = clip,
                        .samples = clip->Decode(),
                        .heard = nullptr,
                        .startedAt = FrameClock::RealTime(),
                        .volume = volume,
                        .once = once,
                        .loop = !once && source.Loops()});
    Voices().back().Hear();
}

void Mixer::LoopChanged(const SoundSource& source) {
    for (Voice& voice : Voices()) {
        if (voice.source != &source) continue;
        if (voice.once || !voice.IsPlaying() || voice.loop == source.Loops()) continue;
        // If looping was switched off, move `startedAt` to the current repetition, so that the sound ends with it.
        if (voice.loop) {
            const float length = std::max(0.01f, voice.clip->Length());
            voice.startedAt += std::floor((FrameClock::RealTime() - voice.startedAt) / length) * length;
        }
        voice.loop = source.Loops();
    }
}

void Mixer::Stop(const SoundSource& source, bool withOnes) {
    std::erase_if(Voices(), [&](Voice& voice) {
        const bool stops = voice.source == &source && (withOnes || !voice.once);
        if (stops) voice.Silence();
        return stops;
    });
}

bool Mixer::IsPlaying(const SoundSource& source) {
    return std::any_of(Voices().begin(), Voices().end(),
                       [&](const Voice& voice) { return voice.source == &source && voice.IsPlaying(); });
}

std::int64_t Mixer::Count() {
    return std::count_if(Voices().begin(), Voices().end(), [](const Voice& voice) { return voice.IsPlaying(); });
}

void Mixer::SetSilent(bool silent) {
    Mix_MasterVolume(silent ? 0 : MIX_MAX_VOLUME);
}

void Mixer::Step() {
    if (isDeviceLost && FrameClock::RealTime() >= lastAttempt + kSecondsBetweenAttempts) ReplaceDevice();
    std::erase_if(Voices(), [step = FrameClock::UnscaledSeconds() / kSecondsToSilence](Voice& voice) {
        voice.AdjustVolume(step);
        if (voice.IsPlaying()) {
            voice.Hear();
            return false;
        }
        // Let the device finish the sound, which it started a little late because the samples had to be decoded first.
        if (voice.IsHeard() && !voice.isEndless) return false;
        voice.Silence();
        return true;
    });
}

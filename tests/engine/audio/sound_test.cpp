/*
 * Plays silent clips through a sound source and checks what the source, the mixer and SDL report
 * while frames run. A fixed step of half a second replaces the real clock, so a clip of 2 s lasts
 * four frames and no test waits for it in real time. The device tests imitate lost devices by
 * pushing SDL events and choose by SDL_AUDIODRIVER whether a new one can be opened.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/mixer.h"
#include "engine/audio/silent_wave.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/clock.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

namespace {

class Sound : public testing::Test {
protected:
    Sound() {
        ClockControl::UseFixedStep(0.5, 0);  // first, because with the real clock, a clip opens the sound card
        clip = std::make_shared<SoundClip>(SilentWave(2));
    }
    static void Run(int frames) {
        for (int i = 0; i < frames; ++i) RunFrame();
    }
    static void LoseDevice() {
        // The event only reports a loss. It takes effect in the frame that is run after it,
        // because the queue is read there.
        SDL_Event event{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = kDevice}};
        SDL_PushEvent(&event);
        Run(1);
    }
    static constexpr SDL_AudioDeviceID kDevice = 2;  // SDL's number for the first device that a program opens
    // Has no initialiser here, because that would run before the constructor's body and so before
    // the clock is switched.
    std::shared_ptr<SoundClip> clip;
    SceneObject& object = SceneObject::Create("radio");
    SoundSource& source = object.Add<SoundSource>();
};

}  // namespace

TEST_F(Sound, EndsByTheUnscaledFrameClock) {
    EXPECT_FLOAT_EQ(clip->Length(), 2);
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "there is nothing to play";
    source.SetClip(clip);
    source.Play();
    FrameClock::SetTimeScale(0);
    object.SetActive(false);
    // Three frames are 1.5 s of the clip's 2 s, and two more make 2.5 s. Neither the time scale of
    // 0 nor the inactive object holds the sound up.
    Run(3);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(CountPlayingSounds(), 1);
    Run(2);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(CountPlayingSounds(), 0);
}

TEST_F(Sound, LoopsUntilTheLoopIsSwitchedOff) {
    source.SetClip(clip);
    source.SetLoop(true);
    source.Play();
    // Nine frames are 4.5 s, so the third round has begun and lasts until 6 s. The checks after
    // the loop is switched off fall at 5.5 s and 6.5 s.
    Run(9);
    EXPECT_TRUE(source.IsPlaying());
    source.SetLoop(false);
    Run(2);
    EXPECT_TRUE(source.IsPlaying()) << "the round is played to its end";
    Run(2);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, PlaysOverlappingSoundsUntilTheSourceStops) {
    for (int i = 0; i < 40; ++i) source.PlayOnce(clip, 0.5f);
    EXPECT_EQ(CountPlayingSounds(), 40) << "more than can be heard is no error";
    Run(1);
    // Sounds of PlayOnce do not depend on the source's own clip, so they go on without it.
    source.SetClip(nullptr);
    EXPECT_TRUE(source.IsPlaying());
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
    source.PlayOnce(clip);
    object.DestroyNow();
    EXPECT_EQ(CountPlayingSounds(), 0);
}

TEST_F(Sound, FollowsTheVolumeOfItsSource) {
    source.SetClip(clip);
    source.SetLoop(true);
    source.Play();
    // Until the clip is decoded, its sound may have no channel, and the volume of channel 0 would
    // say nothing about it.
    clip->Decode().Wait();
    Run(1);
    source.SetMuted(true);
    Run(1);
    // A volume of -1 only asks for the present value and changes nothing.
    EXPECT_EQ(Mix_Volume(0, -1), 0);
    source.SetVolume(0.5f);
    source.SetMuted(false);
    Run(1);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
}

TEST_F(Sound, IsNotHeardWhileTheWindowIsMinimised) {
    // SDL's queue takes no events before this subsystem runs.
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    source.SetClip(clip);
    source.SetLoop(true);
    source.Play();
    const auto volumeAfter = [](SDL_WindowEventID what) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
        SDL_PushEvent(&event);
        Run(1);
        return Mix_MasterVolume(-1);
    };
    EXPECT_EQ(volumeAfter(SDL_WINDOWEVENT_MINIMIZED), 0);
    EXPECT_TRUE(source.IsPlaying()) << "the music must keep its position";
    EXPECT_EQ(volumeAfter(SDL_WINDOWEVENT_RESTORED), MIX_MAX_VOLUME);
}

TEST_F(Sound, FindsAnotherDeviceWhenItsOwnIsLost) {
    source.SetClip(clip);
    source.SetLoop(true);
    source.Play();
    const auto piece = std::make_shared<SoundClip>(SilentWave(60));
    SoundSource& player = object.Add<SoundSource>();
    player.SetClip(piece);
    player.Play();
    // Stop the clock until both are heard, because the device is not replaced while sounds are decoded.
    ClockControl::UseFixedStep(0, 0);
    while (Mix_Playing(-1) < 2) Run(1);
    // The clock must move again, because the wait for a new device is measured in frame time.
    ClockControl::UseFixedStep(0.5, 0);
    SDL_setenv("SDL_AUDIODRIVER", "unplugged", 1);
    LoseDevice();
    const auto samples = std::make_shared<SoundClip>(SilentWave(1))->Decode();
    samples.Wait();
    EXPECT_TRUE(samples.Result()) << "clips that are decoded meanwhile must be heard later";

    SDL_PauseAudioDevice(kDevice, 1);  // a device that replaces this one will not be paused
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    // With the frame in LoseDevice, 22 frames or 11 s have passed since the loss, so the piece of
    // 60 s is not over yet.
    Run(21);
    EXPECT_EQ(SDL_GetAudioDeviceStatus(kDevice), SDL_AUDIO_PLAYING);
    EXPECT_EQ(Mix_Playing(-1), 2) << "the music goes on, even if it plays only once";
}

TEST_F(Sound, DoesNotReplaceAFailingDeviceInEachFrame) {
    LoseDevice();
    SDL_PauseAudioDevice(kDevice, 1);  // a device that replaces this one will not be paused
    // This loss comes one frame after the first, and the paused status shows that the device was
    // kept. After 20 more frames, or 10 s, it has been replaced.
    LoseDevice();
    EXPECT_EQ(SDL_GetAudioDeviceStatus(kDevice), SDL_AUDIO_PAUSED);
    Run(20);
    EXPECT_EQ(SDL_GetAudioDeviceStatus(kDevice), SDL_AUDIO_PLAYING);
}

TEST_F(Sound, KeepsWaitingInputWhileNoDeviceCanBeOpened) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    SDL_setenv("SDL_AUDIODRIVER", "unplugged", 1);
    SDL_Event touch{.type = SDL_FINGERDOWN};
    SDL_PushEvent(&touch);
    Mixer::DeviceLost();
    // Steps the mixer alone, because a whole frame would read the event queue too.
    Mixer::Step();
    EXPECT_TRUE(SDL_HasEvent(SDL_FINGERDOWN));
}

TEST_F(Sound, SamplesAreDecodedAndDamagedFilesRefused) {
    const auto samples = clip->Decode();
    while (!samples.IsDone()) std::this_thread::yield();
    EXPECT_TRUE(samples.Result());
    EXPECT_THROW(SoundClip("no sound"), std::exception);
    EXPECT_THROW(SoundClip(""), std::exception);
    // The first 30 bytes end inside the format chunk, so the file has no samples.
    EXPECT_THROW(SoundClip(SilentWave(1).substr(0, 30)), std::exception);
}

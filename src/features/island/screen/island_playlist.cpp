/*
 * Plays island tracks in a shuffled order with a pause between them. `PlayMSBGM` shuffles the
 * titles and sets a timer; when it fires, `MSStartPlayBG` plays the first title and sets the timer
 * for the next call. Both use `MSBGTimer`, so one step is pending at a time, and `MSStopBG` breaks
 * the chain by clearing it.
 */
#include "assets/sound/island_playlist.h"

#include <algorithm>
#include <array>

#include "assets/sound/sound_mgr.h"
#include "config/rows/row_values.h"
#include "core/resources/audio_player.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "storage/player_profile.h"

constinit std::vector<std::string> IslandPlaylist::MSBGStrPlayList;
std::string IslandPlaylist::MSBGEndStr;
constinit OwnedTimer IslandPlaylist::MSBGTimer;

namespace {
constexpr std::array kTitles{"Davidiv_Bgm1", "Davidiv_Bgm2", "Davidiv_Bgm3", "Davidiv_Bgm4",
                             "Davidiv_Bgm5", "Davidiv_Bgm6", "Davidiv_Bgm7"};
constexpr float kPause = 5;
}  // namespace

void IslandPlaylist::PlayMSBGM() {
    // Ends an earlier chain first, so that a repeated call does not leave two of them running.
    MSStopBG();
    MSRandMSArray();
    if (PlayerProfile::LoadMusicMuteBoolValue()) return;
    SoundMgr::SetMusicMute(true);
    MSBGTimer = TimerMgr::OpenOneTimerWithSecond(kPause, [] {
        // Stop the home map's music only now: if the player leaves before, it must go on.
        if (const auto player = SoundMgr::Music()) player->Stop();
        SoundMgr::SetMusicMute(false);
        SoundMgr::PlayWeatherBGM(WeatherEnum::SunnyDay);  // the home map's weather is not heard on the island
        MSStartPlayBG();
    });
}

void IslandPlaylist::MSStopBG() {
    MSBGTimer = {};
    // Lifts the mute that `PlayMSBGM` sets during its pause, but leaves the music silent if the
    // player has muted it.
    if (!PlayerProfile::LoadMusicMuteBoolValue()) SoundMgr::SetMusicMute(false);
}

void IslandPlaylist::MSRandMSArray() {
    // Titles are drawn without replacement, so each occurs once. With seven left the index runs
    // from 0 to 6, then from 0 to 5, and so on.
    std::vector<std::string> left(kTitles.begin(), kTitles.end());
    MSBGStrPlayList.clear();
    while (!left.empty()) {
        const int index = RandomInt(0, static_cast<int>(left.size()));
        Debug::Log(index);
        MSBGStrPlayList.push_back(left[index]);
        left.erase(left.begin() + index);
    }
    // If the last order ended with `Davidiv_Bgm3` and the new one starts with it, the title moves
    // to the back: 3, 1, 5 becomes 1, 5, 3.
    if (MSBGStrPlayList.front() == MSBGEndStr) std::ranges::rotate(MSBGStrPlayList, MSBGStrPlayList.begin() + 1);
    MSBGEndStr = MSBGStrPlayList.back();
}

void IslandPlaylist::MSStartPlayBG() {
    if (MSBGStrPlayList.size() < 2) return PlayMSBGM();
    const auto clip = SoundMgr::GetClip(MSBGStrPlayList.front());
    MSBGStrPlayList.erase(MSBGStrPlayList.begin());
    if (const auto player = SoundMgr::Music()) {
        player->Play(clip, true);
        // `Play` does nothing if it played the same clip last, so start the clip here
        if (!player->audioSource->IsPlaying()) player->audioSource->Play();
        player->SetLoop(false);
    }
    // The delay covers the clip and the silence after it: a clip of 90 seconds is followed by the
    // next call after 95.
    MSBGTimer = TimerMgr::OpenOneTimerWithSecond((clip ? clip->Length() : 0) + kPause, &MSStartPlayBG);
}

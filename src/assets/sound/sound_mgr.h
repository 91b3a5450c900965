#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "assets/sound/island_playlist.h"
#include "assets/sound/named_sounds.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class BGMPlayer;
class MultiSoundPlayer;
class SoundClip;
class SoundPlayer;
enum class WeatherEnum : int;

/// All sounds and music of the game, with a function for each use. Without this component in the scene, nothing is
/// played.
class SoundMgr : public Component, public NamedSounds, public IslandPlaylist {
public:
    // --- switches
    static bool MusicMute() { return musicMute; }
    static void SetMusicMute(bool muted);
    static bool SoundMute() { return soundMute; }
    static void SetSoundMute(bool muted);
    /// Stops all sounds except the music and the weather.
    static void StopAllSound();

    // --- music
    static void PlayLoginAndBaseCampBGM();
    static void PlayChapterSelectBGM();
    static void PlayHasEnemyChapterBGM();
    static void PlayPlunderBGM();
    static void PlayLeaguebossBGM();
    static void PlayEventChapterAnimation();
    static void PlayCutscenesAnimation();  ///< plays once
    /// Plays the sound of the weather, and lowers the music. Sunny weather has no sound, and brings back the full
    /// music.
    static void PlayWeatherBGM(WeatherEnum weather);
    static void PlayBGMVolumeChange(bool isVolumeDown);
    static constinit Event<WeatherEnum()> Event_GetWeather;  ///< asks for the present weather; sunny without an answer

    // --- sounds
    /// Plays a sound once. Does nothing if `soundLimitDict` allows no further play at the moment.
    static void PlaySound(std::string_view name);
    /// Plays an attack sound once, without the limits of `PlaySound`.
    static void PlayAttack(std::string_view name);
    /// Plays the sound for a new arena rank, which consists of a segment and a level within it. `type & 15` is 1 for a
    /// lower level, 2 for a lower segment, 4 for a higher level, and 8 for a higher segment.
    static void PlayPlunderRankChange(int type);
    static void PlayMonthActivation();  ///< also lowers the music; `PlayBGMVolumeChange(false)` restores it
    static void PauseHFLotteryBG();
    static void StopHFSelectReward() { PauseHFLotteryBG(); }

    // --- sounds of working creatures
    static void PlayCollect();
    static void StopCollect();
    static void PlayBuild();
    static void StopBuild();

    /// Returns null and logs an error if there is no such clip.
    static std::shared_ptr<SoundClip> GetClip(std::string_view clipName);
    static BGMPlayer* Music();

    void Created() override;
    void Step(float seconds) override;

    Ref<BGMPlayer> bgmPlayer, bgmWeather;
    Ref<SoundPlayer> soundPlayer;
    Ref<MultiSoundPlayer> collectSoundPlayer, buildSoundPlayer;

private:
    /// Limits a sound to `baseCount` plays within `baseTime` seconds, counted from the first play.
    struct SoundLimitValue {
        int baseCount;
        float baseTime;
        double endTime = 0;
        int count = 0;
    };
    bool IsTooMuch(std::string_view name);
    static void PlayMusic(std::string_view clipName);
    void FadeInWeather(const std::shared_ptr<SoundClip>& clip);

    double mTime = 0;  ///< a `float` would stop growing after six days, and all limited sounds would fall silent
    std::map<std::string, SoundLimitValue, std::less<>> soundLimitDict{
        {"sfx_monster_appear", {3, 1}}, {"sfx_build", {3, 1}},       {"sfx_collect", {3, 1}},
        {"sfx_stage_page", {1, 0.15f}}, {"sfx_get_coin", {1, 0.1f}}, {"sfx_get_crystal", {1, 0.1f}},
        {"sfx_unseal_tree", {1, 0.2f}}};

    static constinit Ref<SoundMgr> instance;
    static constinit bool musicMute, soundMute;

    BOOST_DESCRIBE_CLASS(SoundMgr, (Component),
                         (bgmPlayer, bgmWeather, soundPlayer, collectSoundPlayer, buildSoundPlayer), (), ())
};

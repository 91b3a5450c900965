#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "assets/sound/island_playlist.h"
#include "assets/sound/named_sounds.h"
#include "engine/scene/component.h"

class BGMPlayer;
class MultiSoundPlayer;
class SoundClip;
class SoundPlayer;
enum class WeatherEnum : int;

/// Every sound and all music of the game, by what it is for. Without its component in the scene nothing is heard.
class SoundMgr : public Component, public NamedSounds, public IslandPlaylist {
public:
    // --- switches
    static bool MusicMute() { return musicMute; }
    static void SetMusicMute(bool muted);
    static bool SoundMute() { return soundMute; }
    static void SetSoundMute(bool muted);
    /// Ends everything but the music.
    static void StopAllSound();

    // --- music
    static void PlayLoginAndBaseCampBGM();
    static void PlayChapterSelectBGM();
    static void PlayHasEnemyChapterBGM();
    static void PlayPlunderBGM();
    static void PlayLeaguebossBGM();
    static void PlayEventChapterAnimation();
    static void PlayCutscenesAnimation();  ///< once
    /// What the weather sounds like, below quieter music.
    static void PlayWeatherBGM(WeatherEnum weather);
    static void PlayBGMVolumeChange(bool isVolumeDown);

    // --- sounds
    /// Once. Of some sounds only a few are heard when many come at the same time.
    static void PlaySound(std::string_view name);
    /// A creature's or a bullet's own sound, however many there are.
    static void PlayAttack(std::string_view name);
    /// The low bits say how the rank has changed: 1 and 2 down, 4 and 8 up, by a step or by a tier.
    static void PlayPlunderRankChange(int type);
    static void PlayMonthActivation();  ///< above quieter music
    static void PauseHFLotteryBG();
    static void StopHFSelectReward() { PauseHFLotteryBG(); }

    // --- sounds that go on while somebody works
    static void PlayCollect();
    static void StopCollect();
    static void PlayBuild();
    static void StopBuild();

    /// None, and an error in the log, when there is no such clip.
    static std::shared_ptr<SoundClip> GetClip(std::string_view clipName);
    static BGMPlayer* Music();

    void Created() override;
    void Step(float seconds) override;

    Ref<BGMPlayer> bgmPlayer, bgmWeather;
    Ref<SoundPlayer> soundPlayer;
    Ref<MultiSoundPlayer> collectSoundPlayer, buildSoundPlayer;

private:
    /// How many plays are allowed in a stretch of time, which begins with the first of them.
    struct SoundLimitValue {
        int baseCount;
        float baseTime;
        float endTime = 0;
        int count = 0;
    };
    bool IsTooMuch(std::string_view name);
    static void PlayMusic(std::string_view clipName);

    float mTime = 0;
    std::map<std::string, SoundLimitValue, std::less<>> soundLimitDict{
        {"sfx_monster_appear", {3, 1}}, {"sfx_build", {3, 1}}, {"sfx_collect", {3, 1}}, {"sfx_stage_page", {1, 0.05f}}};

    static constinit Ref<SoundMgr> instance;
    static constinit bool musicMute, soundMute;

    BOOST_DESCRIBE_CLASS(SoundMgr, (Component),
                         (bgmPlayer, bgmWeather, soundPlayer, collectSoundPlayer, buildSoundPlayer), (), ())
};

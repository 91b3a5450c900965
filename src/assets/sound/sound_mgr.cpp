/*
 * Plays the game's music, weather sounds and effects through players that belong to one component.
 * The static functions reach it through the instance that Created sets, and do nothing audible
 * before that. One-shot sounds pass IsTooMuch, whose counts Step clears as time goes on, while the
 * loops for collecting and building have players of their own. Music and weather use separate
 * players, so that the weather can be heard over quieter music.
 */
#include "assets/sound/sound_mgr.h"

#include "assets/sound/multi_sound_player.h"
#include "assets/sound/sound_player.h"
#include "config/rows/row_values.h"
#include "core/resources/res_mgr.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"

template class RegisterClass<SoundMgr>;

constinit Ref<SoundMgr> SoundMgr::instance;
constinit bool SoundMgr::musicMute = true;  // muted until the player's settings are loaded
constinit bool SoundMgr::soundMute = true;

constinit Event<WeatherEnum()> SoundMgr::Event_GetWeather;

namespace {
// Without an answer to the event, the weather counts as sunny.
WeatherEnum PresentWeather() {
    return SoundMgr::Event_GetWeather().value_or(WeatherEnum::SunnyDay);
}
float MusicVolumeIn(WeatherEnum weather) {
    return weather == WeatherEnum::SunnyDay ? 1 : 0.5f;
}
}  // namespace

void NamedSound::operator()() const {
    SoundMgr::PlaySound(clip);
}

void SoundMgr::Created() {
    instance = this;
}

void SoundMgr::Step(float seconds) {
    mTime += seconds;
    for (auto& [name, limit] : soundLimitDict) {
        // The window has passed, so the name may be played again.
        if (limit.endTime < mTime) limit.count = 0;
    }
}

// --- switches

void SoundMgr::SetMusicMute(bool muted) {
    musicMute = muted;
    if (!instance) return;
    instance->bgmPlayer->SetMute(muted);
    instance->bgmWeather->SetMute(muted);
    // Unmuting above also opened the weather player; this call closes it again on a sunny day.
    // When muting, it returns at once.
    PlayWeatherBGM(PresentWeather());
}

void SoundMgr::SetSoundMute(bool muted) {
    soundMute = muted;
    if (!instance) return;
    instance->soundPlayer->SetMute(muted);
    instance->collectSoundPlayer->SetMute(muted);
    instance->buildSoundPlayer->SetMute(muted);
}

void SoundMgr::StopAllSound() {
    if (!instance) return;
    instance->soundPlayer->Stop();
    instance->collectSoundPlayer->StopAll();
    instance->buildSoundPlayer->StopAll();
}

// --- music

BGMPlayer* SoundMgr::Music() {
    return instance ? instance->bgmPlayer.Get() : nullptr;
}

void SoundMgr::PlayMusic(std::string_view clipName) {
    if (instance) instance->bgmPlayer->Play(GetClip(clipName), true);
}

void SoundMgr::PlayLoginAndBaseCampBGM() {
    PlayMusic("sfx_bgm");
}
void SoundMgr::PlayChapterSelectBGM() {
    PlayMusic("sfx_bgm" + std::to_string(RandomInt(1, 4)));
}
void SoundMgr::PlayHasEnemyChapterBGM() {
    PlayMusic("sfx_bgm" + std::to_string(RandomInt(4, 6)));
}
void SoundMgr::PlayPlunderBGM() {
    PlayMusic("sfx_bgm6");
}
void SoundMgr::PlayLeaguebossBGM() {
    PlayMusic("sfx_bgm_Boss");
}
void SoundMgr::PlayEventChapterAnimation() {
    PlayMusic("sfx_bgm_event" + std::to_string(RandomInt(1, 3)));
}
void SoundMgr::PlayCutscenesAnimation() {
    if (instance) instance->bgmPlayer->Play(GetClip("sfx_comic_bgm"), false);
}

void SoundMgr::PlayWeatherBGM(WeatherEnum weather) {
    constexpr std::string_view kClips[] = {"", "sfx_weather_rain", "sfx_weather_wind", "sfx_weather_night"};
    if (musicMute || !instance || weather < WeatherEnum::SunnyDay || weather > WeatherEnum::Night) return;
    const bool isSunny = weather == WeatherEnum::SunnyDay;
    // Has to come before SetMute below, because FadeInWeather uses the old mute state to recognise
    // a leftover clip.
    if (!isSunny) instance->FadeInWeather(GetClip(kClips[static_cast<int>(weather)]));
    instance->bgmWeather->SetMute(isSunny);
    instance->bgmPlayer->SetVolume(MusicVolumeIn(weather));
}

void SoundMgr::FadeInWeather(const std::shared_ptr<SoundClip>& clip) {
    SoundSource& source = *bgmWeather->audioSource;
    if (bgmWeather->Mute() && source.Clip() != clip) bgmWeather->Stop();  // or the last weather would be heard again
    const bool isQuiet = !source.IsPlaying();
    // Only a source that was silent starts from 0. One that is already playing keeps its volume,
    // so repeated calls cause no dip.
    if (isQuiet) source.SetVolume(0);
    bgmWeather->Play(clip, true);
    if (isQuiet) TweenVolume(source, 1, BGMPlayer::BGM_FADE_IN_TIME);
}

void SoundMgr::PlayBGMVolumeChange(bool isVolumeDown) {
    // Turning the volume up again returns to the level for the present weather, 1 or 0.5, and not
    // to the level before.
    if (instance) instance->bgmPlayer->SetVolume(isVolumeDown ? 0.2f : MusicVolumeIn(PresentWeather()));
}

// --- sounds

std::shared_ptr<SoundClip> SoundMgr::GetClip(std::string_view clipName) {
    auto clip = ResMgr::Load<SoundClip>(clipName);
    // Only logged: callers still receive null and pass it on to their player.
    if (!clip) Debug::LogError("SoundMgr can't load clip:" + std::string(clipName));
    return clip;
}

bool SoundMgr::IsTooMuch(std::string_view name) {
    // By default, equal sounds that begin together are played as one, because together they would be a roar.
    constexpr SoundLimitValue kUsual{1, 0.05f};
    // An entry that already exists keeps its own limits; the usual ones apply to new names only.
    SoundLimitValue& limit = soundLimitDict.try_emplace(std::string(name), kUsual).first->second;
    if (limit.count >= limit.baseCount) return true;
    // Only the first sound opens the window. With the usual limit, a sound at 2.00 sets the end to
    // 2.05; an equal one at 2.03 is refused and doesn't extend it.
    if (limit.count++ == 0) limit.endTime = mTime + limit.baseTime;
    return false;
}

void SoundMgr::PlaySound(std::string_view name) {
    if (instance && !instance->IsTooMuch(name)) PlayAttack(name);
}

// Skips the limit, so equal sounds may overlap.
void SoundMgr::PlayAttack(std::string_view name) {
    if (instance) instance->soundPlayer->PlayOnce(GetClip(name));
}

void SoundMgr::PlayPlunderRankChange(int type) {
    constexpr std::pair<int, std::string_view> kChanges[] = {
        {1, "sfx_rank_down1"}, {2, "sfx_rank_down2"}, {4, "sfx_rank_up1"}, {8, "sfx_rank_up2"}};
    for (const auto& [change, clip] : kChanges) {
        // Only the lowest four bits count, and they must equal one value exactly: 20 gives 4 and
        // plays "sfx_rank_up1", while 3 plays nothing.
        if ((type & 15) == change) PlaySound(clip);
    }
}

void SoundMgr::PlayMonthActivation() {
    PlaySound("sfx_system_fanli");
    // Relative to the current volume, so a second call lowers it further: 1 becomes 0.2, then
    // 0.04.
    if (instance) instance->bgmPlayer->SetVolume(instance->bgmPlayer->Volume() * 0.2f);
}

void SoundMgr::PauseHFLotteryBG() {
    // Acts on the player that all named sounds share, not on one clip.
    if (instance) instance->soundPlayer->Stop();
}

void SoundMgr::PlayCollect() {
    // Every call needs a StopCollect later, even if no source was free, because the player counts
    // jobs.
    if (instance) instance->collectSoundPlayer->PlayLoop(GetClip("sfx_collect"));
}
void SoundMgr::StopCollect() {
    if (instance) instance->collectSoundPlayer->StopOne();
}
void SoundMgr::PlayBuild() {
    if (instance) instance->buildSoundPlayer->PlayLoop(GetClip("sfx_build"));
}
void SoundMgr::StopBuild() {
    if (instance) instance->buildSoundPlayer->StopOne();
}

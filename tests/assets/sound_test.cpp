/*
 * Plays sounds and music through the sound manager and checks which sources are playing, how loud
 * they are and when they stop. The fixture loads the manager from its template and fixes the
 * length of a frame, so durations are counted in frames and do not depend on the machine. Mute
 * flags, weather and clips are reached through static calls, while the tests look at the players
 * inside the manager for the result.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <regex>

#include "assets/sound/multi_sound_player.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sound/sound_player.h"
#include "config/rows/row_values.h"
#include "core/resources/res_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/audio/sound_clip.h"
#include "engine/audio/sound_source.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "map/weather/weather_model.h"
#include "storage/player_profile.h"

namespace {

/// The sounds of the main scene. A frame lasts a tenth of a second.
class Sounds : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";
        ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
        SceneObject::Create("managers").Add<TimerMgr>();
        mgr = ResMgr::Load<Template>("Sounds")->Create().Get<SoundMgr>();
        SoundMgr::SetMusicMute(false);
        SoundMgr::SetSoundMute(false);
    }
    static void Run(double seconds) {
        // Adding a half rounds to the nearest frame; otherwise a product just below a whole number
        // would lose one.
        for (int frames = static_cast<int>(seconds * 10 + 0.5); frames > 0; --frames) RunFrame();
    }
    // Returns an empty text both when nothing plays and when the music is muted, so the tests
    // treat the two alike.
    std::string Title() const {
        const SoundSource& source = *mgr->bgmPlayer->audioSource;
        return source.IsPlaying() && !mgr->bgmPlayer->Mute() ? source.Clip()->Name() : "";
    }
    SoundMgr* mgr = nullptr;
};

}  // namespace

TEST_F(Sounds, EveryNamedSoundHasAClip) {
    std::string code;
    for (const char* file :
         {"assets/sound/named_sounds.h", "assets/sound/sound_mgr.cpp", "features/island/screen/island_playlist.cpp"}) {
        code += ReadFile(std::string(SOURCE_DIR "/src/") + file);
    }
    // Finds quoted sound names in the source code. The raw string needs its own delimiter because
    // the pattern itself contains a bracket followed by a quote.
    const std::regex name(R"re("((sfx|Lunpan|Rongyao|Chong|Davidiv|Qiandao|Pifucangku)_\w+)")re");
    int count = 0;
    for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found, ++count) {
        const std::string clip = (*found)[1];
        if (clip != "sfx_bgm_event") {
            EXPECT_TRUE(HasResource(clip, typeid(SoundClip))) << clip;
        }
    }
    // Guards the loop above: if the pattern no longer matched the sources, no clip would be
    // checked and the test would still pass.
    EXPECT_GT(count, 90);
    for (int i = 0; i < 20; ++i) {
        SoundMgr::PlayEventChapterAnimation();
        SoundMgr::PlayChapterSelectBGM();
        SoundMgr::PlayHasEnemyChapterBGM();
    }
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

// Each kind of sound has its own limit. Four appearances give three sounds, two page turns add one
// and nine merges add one, so the totals are 3, 4 and 5. When they have ended, the same sound can
// be played again.
TEST_F(Sounds, TooManyAtOnceAreLeftOut) {
    mgr->Step(30 * 86'400);  // the limits must still end when the game has run for a month
    for (int i = 0; i < 4; ++i) SoundMgr::PlayEnemyAppear();
    EXPECT_EQ(CountPlayingSounds(), 3);
    for (int i = 0; i < 2; ++i) SoundMgr::PlayStagePage();
    EXPECT_EQ(CountPlayingSounds(), 4);
    for (int i = 0; i < 9; ++i) SoundMgr::PlayMerge();
    EXPECT_EQ(CountPlayingSounds(), 5) << "a large merge is no roar";
    Run(1.2);
    ASSERT_EQ(CountPlayingSounds(), 0);
    SoundMgr::PlayEnemyAppear();
    EXPECT_EQ(CountPlayingSounds(), 1);
    SoundMgr::PlayPlunderRankChange(3);
    EXPECT_EQ(CountPlayingSounds(), 1) << "no such change of rank";
    SoundMgr::PlayPlunderRankChange(17);
    EXPECT_EQ(CountPlayingSounds(), 2);
    SoundMgr::StopAllSound();
    EXPECT_EQ(CountPlayingSounds(), 0);
}

TEST_F(Sounds, TheWeatherIsHeardBelowTheMusic) {
    SoundMgr::PlayLoginAndBaseCampBGM();
    EXPECT_EQ(Title(), "sfx_bgm");
    // Setting the weather alone starts no sound. The rain begins when the music is switched on
    // again, and it halves the volume of the music.
    WeatherModel::weather = WeatherEnum::RainyDay;
    SoundMgr::SetMusicMute(true);
    EXPECT_EQ(Title(), "");
    EXPECT_FALSE(mgr->bgmWeather->audioSource->IsPlaying());
    SoundMgr::SetMusicMute(false);
    EXPECT_EQ(mgr->bgmWeather->audioSource->Clip()->Name(), "sfx_weather_rain");
    EXPECT_EQ(mgr->bgmPlayer->Volume(), 0.5f);
    // The end of a ceremony must bring back the volume that fits the weather, 0.5, and not the
    // full one.
    SoundMgr::PlayBGMVolumeChange(true);
    SoundMgr::PlayBGMVolumeChange(false);
    EXPECT_EQ(mgr->bgmPlayer->Volume(), 0.5f) << "it rains on after a ceremony";
    SoundMgr::PlayWeatherBGM(WeatherEnum::SunnyDay);
    EXPECT_TRUE(mgr->bgmWeather->Mute());
    EXPECT_EQ(mgr->bgmPlayer->Volume(), 1);
    SoundMgr::PlayWeatherBGM(WeatherEnum::RainyDay);
    EXPECT_FALSE(mgr->bgmWeather->Mute()) << "the second rain can be heard, too";
    SoundMgr::PlayMonthActivation();
    EXPECT_FLOAT_EQ(mgr->bgmPlayer->Volume(), 0.1f);
}

TEST_F(Sounds, WorkersShareThreeSources) {
    MultiSoundPlayer& player = *mgr->collectSoundPlayer;
    const auto playing = [&] {
        return std::ranges::count_if(player.audioSources, [](auto& s) { return s->IsPlaying(); });
    };
    for (int i = 0; i < 4; ++i) SoundMgr::PlayCollect();
    // The fourth start finds no free source but is still counted. The first stop therefore lowers
    // the count from 4 to 3 and silences nothing; only the second one stops a source.
    EXPECT_EQ(playing(), 3);
    SoundMgr::StopCollect();
    EXPECT_EQ(playing(), 3) << "four were started, but only three play at once";
    SoundMgr::StopCollect();
    EXPECT_EQ(playing(), 2);
    Run(20);
    EXPECT_EQ(playing(), 2) << "the sounds loop until they are stopped";
    player.StopAll();
    // StopAll silences the sources but keeps the count, here four starts less two stops.
    EXPECT_EQ(player.PlayCount(), 2);
    SoundMgr::SetSoundMute(true);
    EXPECT_TRUE(mgr->soundPlayer->Mute() && player.Mute() && mgr->buildSoundPlayer->Mute());
}

TEST_F(Sounds, ACountedLoopPlaysThisManyTimes) {
    const auto clip = SoundMgr::GetClip("sfx_get_coin");
    for (const int count : {3, 1, 0}) {
        mgr->soundPlayer->PlayLoop(clip, count);
        int frames = 0;
        // The limit of 200 frames ends the loop if the sound never stops. A count of 0 is expected
        // to play once, like 1.
        for (; CountPlayingSounds() > 0 && frames < 200; ++frames) RunFrame();
        EXPECT_NEAR(frames * 0.1, std::max(count, 1) * clip->Length(), 0.35) << count;
    }
}

TEST_F(Sounds, TheIslandPlaysAllItsTitlesBeforeRepeatingOne) {
    // A folder for this process alone, because the test saves the player's music setting further
    // below. It is removed at the end.
    Folders::persistent = testing::TempDir() + "island" + std::to_string(getpid());
    std::vector<std::string> heard;
    std::string before;
    SoundMgr::PlayLoginAndBaseCampBGM();
    WeatherModel::weather = WeatherEnum::RainyDay;
    SoundMgr::PlayMSBGM();
    Run(4.8);
    EXPECT_EQ(Title(), "") << "it begins with a silence";
    // Stops after 14 titles, or after 20,000 frames, which are 2,000 seconds of game time.
    for (int i = 0; i < 20'000 && heard.size() < 14; ++i) {
        RunFrame();
        const std::string title = Title();
        if (!title.empty() && title != before) heard.push_back(title);
        // also stores the empty title of a silence, so that a title that plays twice in a row counts twice
        before = title;
    }
    ASSERT_EQ(heard.size(), 14u);
    EXPECT_TRUE(heard.front().starts_with("Davidiv")) << "the music of the home map does not return";
    EXPECT_TRUE(mgr->bgmWeather->Mute()) << "it only rains at home";
    // Titles 0 to 5 and 6 to 11 form the two complete rounds. A set drops repeats, so six entries
    // mean six different titles.
    for (int round = 0; round < 2; ++round) {
        const std::set<std::string> titles(heard.begin() + round * 6, heard.begin() + round * 6 + 6);
        EXPECT_EQ(titles.size(), 6u) << "six different ones in each round";
    }
    SoundMgr::MSStopBG();
    const std::string last = Title();
    // For two minutes the current title may play to its end, but no other may follow.
    for (int frame = 0; frame < 1200; ++frame) {
        RunFrame();
        ASSERT_THAT(Title(), testing::AnyOf(last, "")) << "the visit has ended";
    }
    SoundMgr::PlayLoginAndBaseCampBGM();
    Run(1);
    EXPECT_EQ(Title(), "sfx_bgm");
    EXPECT_TRUE(mgr->bgmPlayer->audioSource->Loops()) << "the home map has only one title";
    PlayerProfile::SaveMusicMuteBoolValue(true);
    SoundMgr::SetMusicMute(true);
    // Starting the island's music must not lift the mute.
    SoundMgr::PlayMSBGM();
    Run(10);
    EXPECT_TRUE(SoundMgr::MusicMute()) << "the player has switched it off";
    std::filesystem::remove_all(Folders::persistent);
}

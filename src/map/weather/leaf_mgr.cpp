/*
 * Plans waves of drifting objects for the current map. `nextWaveTimer` waits for a wave; the task
 * `runningWave` then creates its objects one by one and afterwards draws the next wave, which
 * starts the timer again. `WindGameDataDict` keeps a wave drawn this way until it begins, so a
 * chapter can continue its wait after the player has been elsewhere. Before a change of map or
 * game state stops the timer and the task, the time left is written to that table.
 */
#include "map/weather/leaf_mgr.h"

#include "account/web/server_choice.h"
#include "config/random_mgr.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

template class RegisterClass<LeafMgr>;

constinit Ref<LeafMgr> LeafMgr::instance;

namespace {

constexpr std::string_view kTable = "wind_output_data";

// `GetNewWindGameData` reads entries 0 and 1 of each list, so the shortest list decides: sizes 2,
// 2, 1 and 2 give false.
bool HasRanges(const WindTableData& table) {
    return std::min({table.windOutputSpeed.size(), table.windOutputInterval.size(), table.windOutputCount.size(),
                     table.windInterval.size()}) >= 2;
}

/// Returns a position just outside the screen, on the side from which this weather's objects come.
Vec3 BesideScreen(WeatherEnum weather) {
    constexpr float kMargin = 1, kMarginForScatter = 3;
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const Vec3 middle = camera.CameraPosition();
    const float width = camera.CameraOrthoHalfWidth(), height = camera.CameraOrthoHalfHeight();
    if (weather == WeatherEnum::RainyDay) {
        // Keeps to the middle two thirds of the screen: with a half width of 9, x is at most 6
        // from the middle.
        return {middle.x + RandomFloat(-width, width) * 2 / 3, middle.y + height + kMargin};
    }
    const Vec3 scatter(Point(RandomInt(-3, 3), RandomInt(-3, 3)));
    const float y = weather == WeatherEnum::Night ? middle.y + height : middle.y;
    // The margin equals the largest scatter, so no object starts in view. With the middle at 0 and
    // a half width of 9, x is -12 before the scatter and at most -9, the left edge, after it.
    return Vec3(middle.x - width - kMarginForScatter, y, -5) + scatter;
}

}  // namespace

void LeafMgr::Created() {
    instance = this;
    MapMgr::Event_MapInitialzeLoadFinish.Add({this, [] { MapMgrInitializeLoadFinishHandler(); }});
    GlobalVariable::Event_GameStateChange.Add({this, [](GameState state) { GameStateChanged(state); }});
}

// --- saved waves

OrderedMap<int, WindGameData>& LeafMgr::WindGameDataDict() {
    // Created on first use and never destroyed, so code that runs while the program exits can
    // still use it.
    static auto* waves = new OrderedMap<int, WindGameData>;
    return *waves;
}

void LeafMgr::InitDataFromCache() {
    // The stored table replaces what is in memory. If an index occurred twice, the later row would
    // win.
    WindGameDataDict().clear();
    const ResultTable table = LocalCache::LoadTable(kTable);
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        const auto number = [&](std::string_view column) { return static_cast<int>(table.Integer(row, column)); };
        WindGameDataDict()[number("index")] = {number("index"), static_cast<float>(table.Real(row, "speed")),
                                               number("item_output_interval"), number("output_count"),
                                               number("wind_interval")};
    }
}

void CacheWriters::SaveWindOutputData() {
    // Must come first, or the table would get the wait as it was last saved instead of the time
    // now left.
    LeafMgr::SaveWindGameData();
    LocalCache::UpdateTable(kTable, [](Command& write) {
        for (const auto& [index, wave] : LeafMgr::WindGameDataDict()) {
            write(index, 0, TextOf(wave.speed), wave.itemOutputInterval, wave.outputCount, wave.windInterval);
        }
    });
}

void LeafMgr::SaveWindGameData() {
    if (!instance || !TimerMgr::IsTimerOpen(instance->nextWaveTimer)) return;
    // Uses the chapter to which the timer belongs, because `CurrentChapterIndex` may already be
    // that of the next map. A wave that is already running has no entry, so nothing is saved for
    // it.
    if (const auto saved = WindGameDataDict().find(instance->chapterIndex); saved != WindGameDataDict().end()) {
        saved->second.windInterval = TimerMgr::GetRemainTimeToInt(instance->nextWaveTimer);
    }
}

void LeafMgr::RemoveWindGameData() {
    WindGameDataDict().erase(MapIndex::CurrentChapterIndex);
}

// --- the current map

std::optional<WindGameData> LeafMgr::GetNewWindGameData() {
    const auto table = MapKind::Current().Wind();
    if (!table || !HasRanges(*table)) {
        Debug::LogWarningFormat("Chapter {0} has no wind", MapIndex::CurrentChapterIndex);
        return {};
    }
    return WindGameData{
        .chapterIndex = MapIndex::CurrentChapterIndex,
        .speed = RandomFloat(table->windOutputSpeed[0], table->windOutputSpeed[1]),
        .itemOutputInterval = RandomInt(table->windOutputInterval[0], table->windOutputInterval[1]),
        // pass the maximum - 1, because `RandomRange` can return its second argument + 1
        .outputCount = RandomMgr::RandomRange(table->windOutputCount[0], table->windOutputCount[1] - 1,
                                              GameProto::RANDOM_ACTION_WIND_PRODUCT, GameProto::RANDOM_RESULT_EXIST),
        .windInterval = RandomInt(table->windInterval[0], table->windInterval[1])};
}

/// Prepares for a new map or weather: saves the time left until the next wave, then stops all waves.
void LeafMgr::BeginMap() {
    // Has to precede the next two steps: `StopWaves` closes the timer that is read here, and the
    // new `chapterIndex` would put the time under the wrong chapter. If chapter 5 has 40 seconds
    // left when chapter 6 loads, the 40 go to the entry of chapter 5.
    SaveWindGameData();
    StopWaves();
    chapterIndex = MapIndex::CurrentChapterIndex;
    isPaused = false;
}

void LeafMgr::MapMgrInitializeLoadFinishHandler() {
    if (!instance) return;
    if (IsIn(GameState::MainSceneMode)) return WeatherChangeForBasecamp();
    LeafMgr& self = *instance;
    self.BeginMap();
    if (!MapKind::Current().Wind()) return;
    if (WindGameDataDict().contains(self.chapterIndex)) {
        // Passes a copy, because `Schedule` may go straight on to `NextWaveTimerFinish`, which
        // erases the entry. A reference into the table would then point to nothing.
        self.Schedule(WindGameData(WindGameDataDict().at(self.chapterIndex)));
    } else if (const auto wave = self.GetNewWindGameData()) {
        // A chapter without a saved wave gets one at once, without waiting for `windInterval`.
        self.StartWave(*wave);
    }
}

// Unlike a chapter, the home map always draws a new wave here, even if one is saved, and waits for
// it.
void LeafMgr::WeatherChangeForBasecamp() {
    if (!instance) return;
    instance->BeginMap();
    // Do not use `CurrentChapterIndex`, which may still be the chapter that the player has just left.
    instance->chapterIndex = GlobalVariable::ChapterIndexForBaseCamp;
    if (const auto wave = instance->GetNewWindGameData()) instance->Schedule(*wave);
}

void LeafMgr::StartWaveAtHome() {
    if (!instance || !IsIn(GameState::MainSceneMode)) return;
    instance->StopWaves();
    if (const auto wave = instance->GetNewWindGameData()) instance->StartWave(*wave);
}

void LeafMgr::GameStateChanged(GameState) {
    // Reads the timer, so it must run before `StopWaves`.
    SaveWindGameData();
    if (instance) instance->StopWaves();
}

// Only keeps objects from being created; the task goes on counting. In a wave with an object every
// 10 seconds, a pause that covers two of these moments costs the wave two objects.
void LeafMgr::Pause() {
    if (instance) instance->isPaused = true;
}

void LeafMgr::Resume() {
    if (instance) instance->isPaused = false;
}

// --- waves

void LeafMgr::Schedule(const WindGameData& wave) {
    // Also covers a saved wave whose time had run out when it was stored.
    if (wave.windInterval < 1) return NextWaveTimerFinish(wave);
    // The timer keeps its own copy of the wave, because the caller's object may be gone when it
    // fires.
    nextWaveTimer = TimerMgr::OpenOneTimerWithSecond(
        static_cast<float>(wave.windInterval), {this, [self = Ref(this), wave] { self->NextWaveTimerFinish(wave); }});
}

void LeafMgr::StartNextWaveTimer() {
    const auto wave = GetNewWindGameData();
    if (!wave) return;
    // Stored before the timer starts, because `SaveWindGameData` can only update an entry that
    // exists. With an interval of 0 no timer starts; the entry then waits until the chapter is
    // loaded again, and `Schedule` begins it at once.
    WindGameDataDict()[chapterIndex] = *wave;
    if (wave->windInterval > 0) Schedule(*wave);
}

void LeafMgr::NextWaveTimerFinish(const WindGameData& wave) {
    // From here on the wave counts as used. If the chapter is loaded again while it runs, a new
    // wave is drawn instead.
    WindGameDataDict().erase(chapterIndex);
    StartWave(wave);
}

void LeafMgr::StartWave(const WindGameData& wave) {
    // Only one wave runs at a time; a new one replaces the old.
    runningWave.Stop();
    runningWave = StartTask(*this, GenetateItem(wave));
}

void LeafMgr::StopWaves() {
    runningWave.Stop();
    nextWaveTimer = {};
}

// Takes the wave by value, because the task outlives the call that started it and the caller's
// variable.
Task LeafMgr::GenetateItem(WindGameData wave) {
    bool hasProduced = false;
    for (int i = 0; i < wave.outputCount; ++i) {
        // The wait comes first: 3 objects at an interval of 4 seconds appear after 4, 8 and 12
        // seconds.
        co_await WaitSeconds(static_cast<float>(wave.itemOutputInterval));
        // A skipped turn still uses up one of `outputCount`.
        if (isPaused || MapMgr::isMapInitializeLoading || MapMgr::MapGrids().Width() == 0) continue;
        const auto table = MapKind::Current().Wind();
        const bool isHiddenFromReview = ServerChoice::RedirectToReview && IsIn(GameState::MainSceneMode) &&
                                        WeatherModel::weather != WeatherEnum::SunnyDay;
        if (!table || !table->windItems || isHiddenFromReview) co_return;
        if (const auto row = table->windItems->GetRandOutputResult(GameProto::RANDOM_ACTION_WIND_PRODUCT)) {
            MapMgr::CreateMapObject(row->id, -1).InitFloatLeaves(wave.speed);
        }
        // Set even if the draw gave no object. Only a wave whose turns were all skipped, or which
        // had none, ends without planning the next.
        hasProduced = true;
    }
    if (!hasProduced) co_return;
    Debug::Log("A wave of the wind is over");
    StartNextWaveTimer();
}

Vec3 LeafMgr::GetCreatePos() {
    // The home map is so large that rain, wind and night would end before objects from its edge came into view.
    if (IsIn(GameState::MainSceneMode) && WeatherModel::weather != WeatherEnum::SunnyDay) {
        return BesideScreen(WeatherModel::weather);
    }
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    if (WeatherModel::weather == WeatherEnum::RainyDay) return camera.ReturnMinUpPos();
    const Vec3 scatter(Point(RandomInt(-3, 3), RandomInt(-3, 3)));
    if (WeatherModel::weather == WeatherEnum::Night) return camera.ReturnLeftUpPos() + scatter;
    // Starts at the height of the camera. The scatter of at most 3 stays within the distance at
    // which `FloatingLeaf::TargetPosY` would send the object straight back to the middle.
    return Vec3(camera.ViewRange().x, camera.CameraPosition().y, -5) + scatter;
}

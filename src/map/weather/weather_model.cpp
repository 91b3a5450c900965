/*
 * Keeps the current weather and decides when it changes. On the home map a server reply is stored
 * in `serverWeatherData`, `ChangeWeather` shows it, and `StartTimers` sets one timer for its end
 * and one for the notice before it. When the weather ends, `Server_ChangeWeather` asks for the
 * next one, and the cycle starts again. In a chapter the level's row gives a fixed weather without
 * timers. A change of the game state first clears the layer and the end timer, then sets up the
 * new map. Used props are remembered until the server answers, because the player may leave the
 * home map meanwhile.
 */
#include "map/weather/weather_model.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/const_values.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/weather/leaf_mgr.h"
#include "map/weather/weather_ui_ctrl.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

constinit Event<void(WeatherEnum, float)> WeatherModel::Event_WeatherWillChange;
constinit WeatherEnum WeatherModel::weather = WeatherEnum::SunnyDay;
constinit WeatherServerData WeatherModel::serverWeatherData;

namespace {

constexpr int kFirstLevelWithWeather = 15;
constexpr float kSecondsToRetry = 5;

// Seconds between the notice and the change. 15 applies until the table of constants supplies a
// value.
constinit int weatherNoticeTime = 15;
// True while the request for a player's first weather is under way. `MainSceneHandle` shows
// nothing during that time, because `serverWeatherData` does not hold the player's weather yet.
constinit bool awaitsFirstWeather = false;
// `lastTimer` runs until the weather ends, but also carries the retries of `Server_ChangeWeather`.
// `LastTime` reads whichever was set last.
constinit OwnedTimer lastTimer, noticeTimer;
constinit Ref<WeatherUICtrl> layerInUse;

ComponentPool<WeatherUICtrl>& weatherUICtrlPool() {
    static auto* pool =
        new ComponentPool<WeatherUICtrl>(ResMgr::Load<Template>("WeatherUI"), CommonObjectMgr::PoolParent());
    return *pool;
}

/// Converts a weather type from the server. Unknown types become sunshine.
WeatherEnum KnownWeather(int type) {
    const auto weather = static_cast<WeatherEnum>(type);
    // This range check relies on the enum having no gaps between `SunnyDay` and `Night`.
    if (weather >= WeatherEnum::SunnyDay && weather <= WeatherEnum::Night) return weather;
    Debug::LogWarning(Format("The weather {0} is unknown", type));
    return WeatherEnum::SunnyDay;
}

/// Calculates the seconds left. Sunshine that has already ended lasts another 15 seconds.
void CountTimeLeft(WeatherServerData& data) {
    // Subtract before converting to `float`. Near 1,700,000,000 a `float` moves in steps of 128,
    // so converted timestamps would lose whole seconds.
    const auto left = static_cast<float>(data.endTimeStamp - TimerMgr::GetSeconds());
    // With 40 seconds left the result is 40. With 0 left it is 15 for sunshine and 0 for any other
    // weather, which makes `MainSceneHandle` ask the server at once.
    data.endTime = left >= 1 ? left : data.curType == WeatherEnum::SunnyDay ? 15 : 0;
}

/// True if the home map has weather: from player level `kFirstLevelWithWeather` on, or while the weather of a prop
/// lasts.
bool HasWeather(const WeatherServerData& data) {
    const bool isCalled = data.curType != WeatherEnum::SunnyDay && data.endTimeStamp > TimerMgr::GetSeconds();
    return isCalled || PlayerModel::Data().Level() >= kFirstLevelWithWeather;
}

/// A weather prop that was used on the home map, but is still on its cell.
struct UsedProp {
    int id = 0;
    Point cell;
    // True once the server has agreed. The prop then only waits to be removed from the board.
    bool isUsedUp = false;
};
// The entries are shared with the reply handlers, so a handler can still use its entry after a new
// login has cleared this list.
std::vector<std::shared_ptr<UsedProp>>& UsedProps() {
    static std::vector<std::shared_ptr<UsedProp>> props;
    return props;
}

void ShowAsUsed(const UsedProp& prop) {
    const MapGrid* cell = MapMgr::GetMapGridData(prop.cell);
    MapObject* object = cell ? cell->Entity() : nullptr;
    // The cell may be empty or hold another object by now, so only an object with the prop's id is
    // touched.
    if (!object || object->Id() != prop.id) return;
    if (prop.isUsedUp) return MapMgr::RemoveMapObjectEntity(*object);
    object->SetAwaitsAnswer(true);
}

// Closes the use of a prop after the server's answer. If the server agreed while the player was
// elsewhere, the entry stays in the list and `ShowUsedProps` removes the prop later. If it
// refused, the entry is dropped wherever the player is.
void EndUse(const std::shared_ptr<UsedProp>& prop, bool isUsedUp) {
    prop->isUsedUp = isUsedUp;
    const bool isAtHome = MapMgr::IsHomeInPlay();
    if (isUsedUp && !isAtHome) return;  // the prop is removed when the player returns to the home map
    std::erase(UsedProps(), prop);
    if (!isAtHome) return;
    ShowAsUsed(*prop);
    MapObject* object = isUsedUp ? nullptr : MapMgr::GetMapGridData(prop->cell)->Entity();
    if (object) object->SetAwaitsAnswer(false);
}

// Runs when a map has finished loading. Props without an answer are marked as waiting again and
// stay in the list; used-up props leave the board first and the list second, since the list is the
// only record of what to remove.
void ShowUsedProps() {
    if (!IsIn(GameState::MainSceneMode)) return;
    for (const auto& prop : UsedProps()) ShowAsUsed(*prop);
    std::erase_if(UsedProps(), [](const auto& prop) { return prop->isUsedUp; });
}

/// Returns null if the request has failed or the reply contains no weather.
const GameProto::Weather_data* WeatherIn(const Reply& response, bool isSucceed) {
    if (!isSucceed || !response) return nullptr;
    const auto& reply = response.As<GameProto::Weather_data_response>();
    // The result points into the reply, so read it before the reply goes away.
    if (reply.has_data()) return &reply.data();
    Debug::LogWarning("The server's answer holds no weather");
    return nullptr;
}

}  // namespace

void WeatherModel::Initialize() {
    PlayerModel::Data().Event_LevelChanged.Add(&Event_LevelChangedHandler);
    GlobalVariable::Event_GameStateChange.Add(&Event_GameStateChange);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&ShowUsedProps);
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    serverWeatherData = {};
}

void WeatherModel::LoadGameDataFromServer(const GameProto::Login_data& serverData) {
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::WeatherForecastsCd))
        weatherNoticeTime = row->value;
    awaitsFirstWeather = false;
    UsedProps().clear();  // no longer needed: the map in the server's new data shows which props are left
    // A player without stored weather gets one generated by the server. Both ways only store the
    // data; `MainSceneHandle` shows it.
    if (!serverData.game_data().has_weather_data()) return Server_CreateWeatherData();
    Server_ParseServerData(serverData.game_data().weather_data());
}

// --- changes of the map and the player's level

void WeatherModel::Event_GameStateChange(GameState current) {
    // Go back to sunshine without a timer or a layer before looking at the new map. A chapter
    // without weather sets nothing afterwards, so anything left here would stay.
    lastTimer = {};
    RecycleWeatherUI();
    // Stop the sound of the old weather, or it would continue on the next map.
    if (std::exchange(weather, WeatherEnum::SunnyDay) != WeatherEnum::SunnyDay) SoundMgr::PlayWeatherBGM(weather);
    if (current == GameState::LevelModel) ChapterSceneHandle();
    if (current == GameState::MainSceneMode) MainSceneHandle();
}

void WeatherModel::Event_LevelChangedHandler() {
    // The test is for equality because weather starts at this level. On later levels it already
    // runs, and another call would restart its timers and its layer.
    if (IsIn(GameState::MainSceneMode) && PlayerModel::Data().Level() == kFirstLevelWithWeather) MainSceneHandle();
}

void WeatherModel::MainSceneHandle() {
    // This is the way back to weather that is already known, for example after a chapter. Time has
    // passed since the data was stored, so the seconds are counted anew. If the weather has ended
    // meanwhile, the server is asked and `TakeNewWeather` shows the answer.
    if (!HasWeather(serverWeatherData) || awaitsFirstWeather) return;
    weather = serverWeatherData.curType;
    lastTimer = {};
    CountTimeLeft(serverWeatherData);
    if (serverWeatherData.endTime < 1) return Server_ChangeWeather();
    StartTimers();
    ChangeWeather(weather, true);
}

void WeatherModel::ChapterSceneHandle() {
    const auto level = TableDataMgr::GetSingleLevelData(MapIndex::CurrentChapterIndex);
    // Type 0 means no weather: `weather` stays sunshine and `weatherUICtrl` returns null.
    if (level && level->weatherType != 0) ChangeWeather(KnownWeather(level->weatherType), false);
}

// --- time

void WeatherModel::StartTimers() {
    lastTimer = {};
    // Needs `endTime` from `CountTimeLeft`. Below the first level with weather, the sunshine that
    // follows a prop's weather gets no timer here, so no further weather is requested.
    if (serverWeatherData.endTime <= 0 || !HasWeather(serverWeatherData)) return;
    const std::int64_t seconds = Saturated(serverWeatherData.endTime);
    lastTimer = OpenOneTimerUntil(TimerMgr::GetSeconds() + seconds, &Server_ChangeWeather);
    NoticeTimer(serverWeatherData.endTime);
}

void WeatherModel::NoticeTimer(float remianTime) {
    noticeTimer = {};
    const auto lead = static_cast<float>(weatherNoticeTime);
    // With a lead of 15 and 600 seconds left, the notice comes after 585 seconds and reports 15.
    // With only 10 seconds left it comes at once and reports 10.
    if (remianTime <= lead) return Event_WeatherWillChange(serverWeatherData.nextType, remianTime);
    noticeTimer = OpenOneTimerUntil(TimerMgr::GetSeconds() + std::int64_t{Saturated(remianTime - lead)},
                                    [lead] { Event_WeatherWillChange(serverWeatherData.nextType, lead); });
}

float WeatherModel::LastTime() {
    return static_cast<float>(SecondsLeftOn(lastTimer));
}

// --- server

void WeatherModel::Server_ParseServerData(const GameProto::Weather_data& data) {
    serverWeatherData = {.curType = KnownWeather(data.cur_type()),
                         .endTimeStamp = data.end_time(),
                         .endTotalTime = data.duration_time(),
                         .nextType = KnownWeather(data.next_type())};
    CountTimeLeft(serverWeatherData);
}

bool WeatherModel::TakeNewWeather(const Reply& response, bool isSucceed, bool keepsRain) {
    const GameProto::Weather_data* data = WeatherIn(response, isSucceed);
    if (!data) return false;
    Server_ParseServerData(*data);
    // the new weather is shown when the player returns to the home map
    if (!IsIn(GameState::MainSceneMode)) return true;
    const WeatherEnum next = serverWeatherData.curType;
    // `weather` still holds the old weather while the arguments are evaluated, so this compares
    // old with new: the cloud is skipped only when rain follows rain. Start the timers afterwards,
    // because `NoticeTimer` may raise its event at once and listeners should find the new weather.
    ChangeWeather(next, keepsRain && weather == WeatherEnum::RainyDay && next == WeatherEnum::RainyDay);
    StartTimers();
    return true;
}

void WeatherModel::Server_CreateWeatherData() {
    awaitsFirstWeather = true;
    Ask<GameProto::Weather_data_response>(CmdProto::GenerateWeatherData, [](const auto& answer) {
        // Clear the flag after a failure too, or `MainSceneHandle` would stay blocked.
        awaitsFirstWeather = false;
        if (const auto* data = WeatherIn(answer.reply, answer.isSucceed)) Server_ParseServerData(*data);
    });
}

void WeatherModel::Server_ChangeWeather() {
    // Wait for the reply about a prop that was just used. Otherwise the new request would end the prop's weather at
    // once.
    if (std::ranges::any_of(UsedProps(), [](const auto& prop) { return !prop->isUsedUp; })) {
        // Used-up entries do not count, because their answer has already come. If the awaited
        // reply brings a new weather on the home map, `StartTimers` replaces this retry with the
        // timer of that weather.
        lastTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsToRetry, &Server_ChangeWeather);
        return;
    }
    Ask(CmdProto::ChangeWeather, [](const auto& answer) {
        // retry later, because no other timer repeats the request
        if (answer.IsLost() && IsIn(GameState::MainSceneMode)) {
            // Away from the home map no retry is needed, because `MainSceneHandle` checks the time
            // again on return.
            lastTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsToRetry, &Server_ChangeWeather);
        }
        if (!TakeNewWeather(answer.reply, answer.isSucceed, false)) return;
        // Read the stored type and not `weather`, which does not follow the reply while the player
        // is on another map.
        if (serverWeatherData.curType == WeatherEnum::SunnyDay) return;
        TDGAModel::UserRightEvent(SelfEvent::Weather_TriggerTimes, "天气ID",
                                  static_cast<int>(serverWeatherData.curType));
    });
}

void WeatherModel::Server_UsePropsChangeWeather(MapObject& mapObject) {
    const int id = mapObject.Id();
    GameProto::Use_item_weather_type_change_event event;
    *event.mutable_object() = DataConvert::GetCoordData(id, mapObject.StaticPos());
    // Copy the id and the cell: the object may be gone from the board before the reply arrives, so
    // the handler holds this entry and not `mapObject`.
    const auto prop = UsedProps().emplace_back(std::make_shared<UsedProp>(id, mapObject.StaticPos()));
    ShowAsUsed(*prop);
    Ask(CmdProto::ChangeWeatherByProp, event, [prop](const auto& answer) {
        // Call this for a refusal as well, or the entry would make `Server_ChangeWeather` wait
        // forever.
        EndUse(prop, answer.isSucceed);
        // The player has paid for the weather, so its first objects come at once.
        if (TakeNewWeather(answer.reply, answer.isSucceed, true)) LeafMgr::StartWaveAtHome();
        if (answer) BoardEvents::weatherChosen(prop->id);
    });
}

void WeatherModel::Server_DebugChangeWeather(WeatherEnum weatherEnum) {
    constexpr int kSeconds = 600;
    // Here the client dictates the whole weather, including its end 600 seconds from now and its
    // successor.
    GameProto::Debug_weather_type_change_event event;
    GameProto::Weather_data& data = *event.mutable_data();
    data.set_cur_type(static_cast<GameProto::Weather_type>(weatherEnum));
    data.set_end_time(TimerMgr::GetSeconds() + kSeconds);
    data.set_duration_time(kSeconds);
    data.set_next_type(
        static_cast<GameProto::Weather_type>(weatherEnum == WeatherEnum::SunnyDay ? RandomInt(1, 4) : 0));
    NetMgr::Send(CmdProto::DebugWeatherChange, event,
                 [](int, const Reply& response, bool isSucceed) { TakeNewWeather(response, isSucceed, false); });
}

// --- what the player sees

void WeatherModel::ChangeWeather(WeatherEnum weatherEnum, bool keep) {
    // Set this first: `StartChangeWeather` reads the weather from here and not from a parameter.
    weather = weatherEnum;
    if (IsIn(GameState::MainSceneMode)) LeafMgr::WeatherChangeForBasecamp();
    StartChangeWeather(keep);
}

void WeatherModel::StartChangeWeather(bool keep) {
    // Give back the old layer first, so that at most one is in use.
    RecycleWeatherUI();
    layerInUse = weatherUICtrlPool().GetInstance();
    // put the weather below the root of the windows, so that the windows' camera draws it
    layerInUse->Object().SetParent(CommonObjectMgr::UIRoot(), Keep::Local);
    layerInUse->ShowUI(weather, keep);
}

void WeatherModel::RecycleWeatherUI() {
    // The reference becomes null in the same step, so a second call does nothing.
    if (layerInUse) weatherUICtrlPool().RecycleInstance(std::exchange(layerInUse, nullptr));
}

WeatherUICtrl* WeatherModel::weatherUICtrl() {
    return layerInUse.Get();
}

std::shared_ptr<Picture> WeatherModel::GetWeatherSprite() {
    const std::string_view name = weather == WeatherEnum::RainyDay ? "rain"
                                  : weather == WeatherEnum::Windy  ? "wind"
                                  : weather == WeatherEnum::Night  ? "night"
                                                                   : "";
    return name.empty() ? nullptr : UISpriteAtlasMgr::LoadSprite(name, "BaseCamp");
}

RowPtr<WeatherData> WeatherModel::GetOutTableData(int compareValue, WeatherEnum weatherEnum) {
    // `static`, because an unknown weather returns the row of the previous call
    static RowPtr<WeatherData> weatherOutputTableData;
    if (weatherEnum >= WeatherEnum::SunnyDay && weatherEnum <= WeatherEnum::Night) {
        weatherOutputTableData = TableDataMgr::GetSingleWeatherData(static_cast<int>(weatherEnum));
    }
    const auto& row = weatherOutputTableData;
    // All bits of `compareValue` must be set. A row with scenario 1 fits 1 but not 3, since 1 & 3
    // is 1; a row with scenario 3 fits 1, 2 and 3.
    return row && (row->outputScenario & compareValue) == compareValue ? row : nullptr;
}

std::optional<WindTableData> WeatherModel::GetWindTableData(int compareValue, WeatherEnum weatherEnum) {
    const auto row = GetOutTableData(compareValue, weatherEnum);
    // The row belongs to a weather and not to a chapter, hence the index 0.
    return row ? std::optional(WindTableData::Of(*row, 0)) : std::nullopt;
}

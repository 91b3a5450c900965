#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "config/row.h"
#include "config/rows/row_values.h"
#include "engine/base/event.h"

class MapObject;
class Picture;
class WeatherUICtrl;
enum class GameState : int;
struct OutputData;
struct WeatherData;

namespace GameProto {
class Login_data;
class Weather_data;
}  // namespace GameProto

/// The weather as the server has last told it.
struct WeatherServerData {
    WeatherEnum curType = WeatherEnum::RainyDay;
    float endTime = 200;  ///< seconds that were left then
    std::int64_t endTimeStamp = 0;
    std::int64_t endTotalTime = 1000;
    WeatherEnum nextType = WeatherEnum::SunnyDay;
};

/// What the wind carries over a map, and how often; the lists are ranges.
struct WindTableData {
    int chapterIndex = 0;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;
    RowList<int> windOutputInterval, windOutputCount, windInterval;

    /// From a row of a weather, a chapter or a festival level.
    template <class Row>
    static WindTableData Of(const Row& row, int chapterIndex) {
        return {chapterIndex,           row.windItems,       row.windOutputSpeed,
                row.windOutputInterval, row.windOutputCount, row.windInterval};
    }
};

/// The weather. The server decides it for the home map; a chapter has a fixed one.
class WeatherModel {
public:
    static constexpr int WIND_PROPS = 70049, RAIN_PROPS = 70050, NIGHT_PROPS = 70051;  ///< objects that change it

    /// The next weather, and in how many seconds it comes.
    static constinit Event<void(WeatherEnum, float)> Event_WeatherWillChange;
    static constinit WeatherEnum weather;  ///< now
    static constinit WeatherServerData serverWeatherData;

    /// Once, when the application starts.
    static void Initialize();
    static void LoadGameDataFromServer(const GameProto::Login_data& serverData);

    static float LastTime();                             ///< whole seconds left; 0 when the weather has no end
    static std::shared_ptr<Picture> GetWeatherSprite();  ///< none for sunshine
    /// None unless the weather serves all these maps: bit 1 the home map, 2 chapters.
    static RowPtr<WeatherData> GetOutTableData(int compareValue, WeatherEnum weatherEnum);
    static std::optional<WindTableData> GetWindTableData(int compareValue, WeatherEnum weatherEnum);

    /// Uses the object up.
    static void Server_UsePropsChangeWeather(MapObject& mapObject);
    static void Server_DebugChangeWeather(WeatherEnum weatherEnum);

    /// Shows a weather. One that is kept was there before, so its clouds don't arrive again.
    static void ChangeWeather(WeatherEnum weatherEnum, bool keep);
    static void StartChangeWeather(bool keep);
    static void RecycleWeatherUI();
    static WeatherUICtrl* weatherUICtrl();  ///< null while no weather is shown

    static void Event_GameStateChange(GameState current);
    static void Event_LevelChangedHandler();

private:
    static void Server_CreateWeatherData();
    static void Server_ChangeWeather();
    static void Server_ParseServerData(const GameProto::Weather_data& data);
    static bool TakeNewWeather(const class Reply& response, bool isSucceed, bool keepsRain);
    static void MainSceneHandle();
    static void ChapterSceneHandle();
    static void StartTimers();
    static void NoticeTimer(float remianTime);
};

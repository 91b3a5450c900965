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

/// The weather as last received from the server.
struct WeatherServerData {
    WeatherEnum curType = WeatherEnum::RainyDay;
    float endTime = 200;  ///< seconds left when last calculated; see `WeatherModel::LastTime` for the current value
    std::int64_t endTimeStamp = 0;
    std::int64_t endTotalTime = 1000;
    WeatherEnum nextType = WeatherEnum::SunnyDay;
};

/// The objects that the wind carries over a map, and how often. Each `RowList` contains a minimum and a maximum.
struct WindTableData {
    int chapterIndex = 0;
    std::shared_ptr<OutputData> windItems;
    RowList<float> windOutputSpeed;
    RowList<int> windOutputInterval, windOutputCount, windInterval;

    /// Copies the values from the row of a weather, a chapter or a festival level.
    template <class Row>
    static WindTableData Of(const Row& row, int chapterIndex) {
        return {chapterIndex,           row.windItems,       row.windOutputSpeed,
                row.windOutputInterval, row.windOutputCount, row.windInterval};
    }
    /// Returns the wind of a chapter or a festival level, or nullopt if it carries no objects.
    template <class Row>
    static std::optional<WindTableData> In(const RowPtr<Row>& row) {
        const auto* loot = row ? row->windItems.get() : nullptr;
        if (!loot || (loot->rateLootList.empty() && (!loot->defaultLoot || loot->defaultLoot->itemIndex == 0))) {
            return {};
        }
        return Of(*row, row->id);
    }
};

/// The weather. On the home map the server decides it; each chapter has a fixed one.
class WeatherModel {
public:
    /// ids of the objects that change the weather
    static constexpr int WIND_PROPS = 70049, RAIN_PROPS = 70050, NIGHT_PROPS = 70051;

    /// Raised shortly before the weather changes, with the next weather and the seconds until then.
    static constinit Event<void(WeatherEnum, float)> Event_WeatherWillChange;
    static constinit WeatherEnum weather;
    static constinit WeatherServerData serverWeatherData;

    /// Call this once when the application starts.
    static void Initialize();
    static void LoadGameDataFromServer(const GameProto::Login_data& serverData);

    static float LastTime();                             ///< whole seconds left, or 0 if the weather does not end
    static std::shared_ptr<Picture> GetWeatherSprite();  ///< null for sunshine
    /// Returns the row of a weather. Returns null unless objects drift in this weather on all maps given by
    /// `compareValue`: 1 is the home map, 2 the chapters, 3 both.
    static RowPtr<WeatherData> GetOutTableData(int compareValue, WeatherEnum weatherEnum);
    static std::optional<WindTableData> GetWindTableData(int compareValue, WeatherEnum weatherEnum);

    /// Asks the server to change the weather with a weather prop. Removes the prop from the board only if the server
    /// agrees.
    static void Server_UsePropsChangeWeather(MapObject& mapObject);
    static void Server_DebugChangeWeather(WeatherEnum weatherEnum);

    /// Shows a weather. If `keep` is true, skips the animation of the rain cloud.
    static void ChangeWeather(WeatherEnum weatherEnum, bool keep);
    static void StartChangeWeather(bool keep);
    static void RecycleWeatherUI();
    static WeatherUICtrl* weatherUICtrl();  ///< null if the map has no weather; sunshine counts as a weather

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

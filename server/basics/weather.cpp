#include "protocol/messages.h"
#include "server/feature.h"

// The home map's weather.

namespace Server {
namespace {

GameProto::Weather_data_response Weather(Call& call) {
    GameProto::Weather_data_response reply;
    *reply.mutable_data() = call.player.Game().weather_data();
    return reply;
}

/// Begins this weather and chooses the next one. Long sunshine alternates with short spells of other weather.
void BeginWeather(Call& call, GameProto::Weather_type type) {
    constexpr int kSunshineSeconds = 1200, kSpellSeconds = 300;
    const bool isSunny = type == GameProto::WEATHER_TYPE_SUNNY;
    GameProto::Weather_data& weather = *call.player.Game().mutable_weather_data();
    weather.set_cur_type(type);
    weather.set_duration_time(isSunny ? kSunshineSeconds : kSpellSeconds);
    weather.set_end_time(call.Now() + weather.duration_time());
    const auto anySpell = static_cast<GameProto::Weather_type>(call.world.Random(1, 3));
    weather.set_next_type(isSunny ? anySpell : GameProto::WEATHER_TYPE_SUNNY);
}

/// Begins the weather that was announced as the next one. For a new player, this is sunshine.
GameProto::Weather_data_response BeginNextWeather(Call& call) {
    // After a lost answer, the client asks again within this many seconds, and gets the weather that has just begun.
    // Don't compare the end with the date instead: after the date was set back, the old weather would not end.
    constexpr int kLongestRepeat = 150;
    const GameProto::Weather_data& weather = call.player.Game().weather_data();
    const std::int64_t age = call.Now() - weather.end_time() + weather.duration_time();
    const bool isRepeated = age >= 0 && age < kLongestRepeat;
    if (!isRepeated) BeginWeather(call, weather.next_type());
    return Weather(call);
}

/// Begins the given weather at the player's request. If this weather is already under way, the remaining time is added.
void CallWeather(Call& call, GameProto::Weather_type type) {
    GameProto::Weather_data& weather = *call.player.Game().mutable_weather_data();
    const std::int64_t rest = std::clamp<std::int64_t>(weather.end_time() - call.Now(), 0, weather.duration_time());
    const std::int64_t left = weather.cur_type() == type ? rest : 0;
    BeginWeather(call, type);
    weather.set_duration_time(weather.duration_time() + left);
    weather.set_end_time(weather.end_time() + left);
}

GameProto::Weather_data_response UseWeatherProp(Call& call,
                                                const GameProto::Use_item_weather_type_change_event& event) {
    constexpr std::pair<unsigned, GameProto::Weather_type> kProps[] = {{70049, GameProto::WEATHER_TYPE_WINDY},
                                                                       {70050, GameProto::WEATHER_TYPE_RAINY},
                                                                       {70051, GameProto::WEATHER_TYPE_NIGHT}};
    for (const auto& [id, weather] : kProps) {
        if (id != event.object().id()) continue;
        Board(call.player.Camp()).Clear(event.object().coord());
        CallWeather(call, weather);
    }
    return Weather(call);
}

GameProto::Weather_data_response ForceWeather(Call& call, const GameProto::Debug_weather_type_change_event& event) {
    *call.player.Game().mutable_weather_data() = event.data();
    return Weather(call);
}

void RegisterWeather(Registry& on) {
    on.Command(CmdProto::GenerateWeatherData, BeginNextWeather);
    on.Command(CmdProto::ChangeWeather, BeginNextWeather);
    on.Command(CmdProto::ChangeWeatherByProp, UseWeatherProp);
    on.Command(CmdProto::DebugWeatherChange, ForceWeather);
}
const Feature weatherPart(Feature::kBasics, RegisterWeather);

}  // namespace
}  // namespace Server

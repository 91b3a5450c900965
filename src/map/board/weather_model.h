#pragma once

enum class WeatherEnum : int;

/// The weather over the home map.
class WeatherModel {
public:
    /// Once, when the application starts.
    static void Initialize();

    static constinit WeatherEnum weather;  ///< now
};

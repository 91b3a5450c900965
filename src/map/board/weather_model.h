#pragma once

/// The weather over the home map.
class WeatherModel {
public:
    /// Once, when the application starts.
    static void Initialize();
};

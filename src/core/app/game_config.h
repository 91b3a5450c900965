/*
 * Offers the build properties through static getters, which all read one shared, constant record.
 * The first getter called triggers the load, so no setup call is needed.
 */
#pragma once

#include <boost/describe/class.hpp>
#include <string>

/// Properties of this build, read from the text resource "config" on first use.
class GameConfig {
public:
    struct Config {
        std::string buildTimestamp;
        std::string talkingDataAppKey, talkingDataChannelID;  ///< for the analytics service
        bool debugEnabled = false;
        bool isPublish = false;  ///< built for the app stores
        bool internationalVersion = false;
        bool testFlight = false;
        bool videoDev = false;  ///< for recording promotional videos
        bool isLiveShow = false;

        std::string ToString() const;

        // Lists the members for reflection by name. Add each new field here too, or code that
        // walks this description will not see it.
        BOOST_DESCRIBE_CLASS(Config, (),
                             (buildTimestamp, talkingDataAppKey, talkingDataChannelID, debugEnabled, isPublish,
                              internationalVersion, testFlight, videoDev, isLiveShow),
                             (), ())
    };
    static const Config& config();

    static const std::string& BuildTimestamp() { return config().buildTimestamp; }
    static const std::string& TalkingDataAppKey() { return config().talkingDataAppKey; }
    static const std::string& TalkingDataChannelID() { return config().talkingDataChannelID; }
    static bool DebugEnabled() { return config().debugEnabled; }
    static bool IsPublish() { return config().isPublish; }
    static bool InternationalVersion() { return config().internationalVersion; }
    static bool IsTestFlight() { return config().testFlight; }
    static bool VideoDev() { return config().videoDev; }
    static bool IsLiveShow() { return config().isLiveShow; }
    // One matching flag is enough: a build with `isPublish` and `testFlight` both true is still a
    // sandbox. If the config can't be read, `isPublish` stays false, so this returns true.
    static bool IsSandbox() { return !IsPublish() || DebugEnabled() || IsTestFlight() || VideoDev(); }
    static bool IsAndroid() { return true; }
};

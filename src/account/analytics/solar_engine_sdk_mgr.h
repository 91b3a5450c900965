#pragma once

#include <map>
#include <string>
#include <string_view>

/// The second attribution service, which tells how players found the game. This build does not include its library, so
/// nothing is reported, and its callbacks only write to the log.
class SolarEngineSDKMgr {
public:
    struct Distinct {
        std::string distinct_id;
        int distinct_id_type = 0;
    };

    /// Called when the game starts, even if the player has not accepted the privacy policy yet.
    static void PreInitSdk();
    static void InitSdk();
    /// Returns the key from the build settings. The key must never appear in a log.
    static std::string_view appKey();

    static void ReportEvent(std::string_view /*eventName*/) {}
    static void ReportEvent(std::string_view /*eventName*/, std::string_view /*key*/, std::string_view /*value*/) {}
    static void ReportPurchaseEvent(std::string_view /*eventName*/, std::string_view /*key*/, double /*value*/,
                                    std::string_view /*userId*/, std::string_view /*name*/) {}
    static void GetDistinctId() {}

    // --- callbacks of the library
    static void onInitCallback(int code);
    static void attributionCallback(int code, const std::map<std::string, std::string>& attribution);
    static void GetDistinctCallBack(const Distinct& distinct);
};

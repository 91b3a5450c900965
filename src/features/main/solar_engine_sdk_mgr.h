#pragma once

#include <map>
#include <string>
#include <string_view>

/// The second attribution service. This build does not have its library, so nothing is reported, and what the library
/// would answer is only logged.
class SolarEngineSDKMgr {
public:
    struct Distinct {
        std::string distinct_id;
        int distinct_id_type = 0;
    };

    /// Before the player has agreed to anything.
    static void PreInitSdk();
    static void InitSdk();
    /// A setting of the build, which no log may show.
    static std::string_view appKey();

    static void ReportEvent(std::string_view /*eventName*/) {}
    static void ReportEvent(std::string_view /*eventName*/, std::string_view /*key*/, std::string_view /*value*/) {}
    static void ReportPurchaseEvent(std::string_view /*eventName*/, std::string_view /*key*/, double /*value*/,
                                    std::string_view /*userId*/, std::string_view /*name*/) {}
    static void GetDistinctId() {}

    // --- for the library to call
    static void onInitCallback(int code);
    static void attributionCallback(int code, const std::map<std::string, std::string>& attribution);
    static void GetDistinctCallBack(const Distinct& distinct);
};

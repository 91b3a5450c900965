#pragma once

#include <string_view>

/// The second attribution service.
class SolarEngineSDKMgr {
public:
    /// Before the player has agreed to anything.
    static void PreInitSdk();

    static void InitSdk();
    static void ReportEvent(std::string_view eventName);
    static void ReportEvent(std::string_view eventName, std::string_view key, std::string_view value);
    static void ReportPurchaseEvent(std::string_view eventName, std::string_view key, double value,
                                    std::string_view userId, std::string_view name);
};

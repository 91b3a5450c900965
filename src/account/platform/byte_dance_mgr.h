/*
 * Declares static functions that report events to an attribution service, so that callers need no
 * object for it.
 */
#pragma once

#include <string_view>

/// An attribution service. This build lacks its library, so calls do nothing.
class ByteDanceMgr {
public:
    static void InitSdk(std::string_view userId);
    static void RegisterEvent(std::string_view key);
    static void StayTimeEvent(std::string_view key);
    static void PurchaseEvent(std::string_view key);
    static void AddictionEvent(std::string_view key);
    // Takes a single key and value, where the similar function of ByteDanceIOS takes a whole map.
    static void RegisterWithOptionalDataEvent(std::string_view key, std::string_view actionvalue);
    static void EnableDelayUpload();
    static void StartSendingEvents();
    static void EnableIdfa(bool enable);
    static void GetClickId();
    static bool IsEditor();
};

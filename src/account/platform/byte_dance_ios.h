/*
 * Lists the calls of an attribution service as static functions, so no object has to be made or
 * passed around. The caller hands over ids, event names and parameters, and gets strings and flags
 * back by value. Text arguments are views that are read only during the call.
 */
#pragma once

#include <map>
#include <string>
#include <string_view>

/// An attribution service on iOS. Not used at present: the functions only write to the log, or do nothing.
class ByteDanceIOS {
public:
    static void Init(std::string_view userId);
    static void ByteDanceTrackEssentialEventWithNameRegister(std::string_view key);
    static void ByteDanceTrackEssentialEventWithNameStayTime(std::string_view key);
    static void ByteDanceTrackEssentialEventWithNamePurchase(std::string_view key);
    static void ByteDanceTrackEssentialEventWithNameGameAddiction(std::string_view key);
    // Takes the name of the event from `key`, while the functions above have their kind of event
    // in their own names.
    static void TrackEssentialEventWithName(std::string_view key, std::string_view extraParameters);
    static void RegisterWithOptionalData(const std::map<std::string, std::string>& data);
    static void DidFinishLaunchingWithOptions(std::string_view name, std::string_view value);
    static void EnableIdfa(bool enable);
    static void EnableDelayUpload();
    static void StartSendingEvents();
    static std::string AnalyzeDeeplinkClickidWithOpenUrl(std::string_view url);
    static std::string GetClickId();
    static std::string GetExtraParams();
    static std::string GetIpv4();
    static std::string GetWebviewUA();
    static bool GetIdfaStatus();
};

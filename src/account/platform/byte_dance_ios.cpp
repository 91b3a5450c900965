/*
 * Answers the calls of an attribution service without sending anything. Init and the event
 * functions write their first argument to the log, the setup functions have empty bodies, and the
 * getters return empty strings or false. No state is kept between calls, so they need no order.
 */
#include "account/platform/byte_dance_ios.h"

#include "engine/base/debug.h"

void ByteDanceIOS::Init(std::string_view userId) {
    // The view is copied into a string because a string literal and a string_view cannot be joined
    // with +.
    Debug::Log("注册 并上报冷启动事件 userid:" + std::string(userId));
}

void ByteDanceIOS::ByteDanceTrackEssentialEventWithNameRegister(std::string_view key) {
    Debug::Log("注册行为上报 Register:" + std::string(key));
}

void ByteDanceIOS::ByteDanceTrackEssentialEventWithNameStayTime(std::string_view key) {
    Debug::Log("停留时长行为上报 StayTime:" + std::string(key));
}

void ByteDanceIOS::ByteDanceTrackEssentialEventWithNamePurchase(std::string_view key) {
    Debug::Log("付费行为上报 Purchase:" + std::string(key));
}

void ByteDanceIOS::ByteDanceTrackEssentialEventWithNameGameAddiction(std::string_view key) {
    Debug::Log("关键行为上报 Addiction:" + std::string(key));
}

// Only the name of the event reaches the log; the extra parameters are dropped.
void ByteDanceIOS::TrackEssentialEventWithName(std::string_view key, std::string_view) {
    Debug::Log("自定义上报 EventName:" + std::string(key));
}

void ByteDanceIOS::RegisterWithOptionalData(const std::map<std::string, std::string>&) {}

void ByteDanceIOS::DidFinishLaunchingWithOptions(std::string_view, std::string_view) {}

void ByteDanceIOS::EnableIdfa(bool) {}

void ByteDanceIOS::EnableDelayUpload() {}

void ByteDanceIOS::StartSendingEvents() {}

// The address is not read, so the result is the same empty string for each one.
std::string ByteDanceIOS::AnalyzeDeeplinkClickidWithOpenUrl(std::string_view) {
    return {};
}

std::string ByteDanceIOS::GetClickId() {
    return {};
}

std::string ByteDanceIOS::GetExtraParams() {
    return {};
}

std::string ByteDanceIOS::GetIpv4() {
    return {};
}

std::string ByteDanceIOS::GetWebviewUA() {
    return {};
}

// Stays false even after EnableIdfa(true), which stores nothing.
bool ByteDanceIOS::GetIdfaStatus() {
    return false;
}

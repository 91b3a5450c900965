#include "account/zorv_game_call_native.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/device.h"

bool ZorvGameCallNative::ShowNativeQuitDialog() {
    return false;
}

void ZorvGameCallNative::AddLocalNotication(std::string_view content, int time) {
    LogInfo(Format("notification in {0} s: {1}", time, content));
}

std::string ZorvGameCallNative::GetCountryShortName() {
    return Device::Get().country;
}

void ZorvGameCallNative::EventPurchase(std::string_view, std::string_view, std::string_view, float, bool) {}

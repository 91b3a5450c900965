/*
 * Keeps one shared description of the device, and passes requests on to SDL, the preferences and
 * the window. The description is filled by the first call of `Device::Get`: the user's language
 * comes first and device.json second, so the file wins. The persistent folder must be set before
 * that call, because the file is read only once.
 */
#include "engine/device/device.h"

#include <SDL.h>

#include <algorithm>
#include <filesystem>
#include <random>
#include <thread>

#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/draw/window.h"
#include "engine/input/devices.h"

namespace {

std::function<bool(const std::string&)>& Browser() {
    static std::function<bool(const std::string&)> open = [](const std::string& address) {
        return SDL_OpenURL(address.c_str()) == 0;
    };
    return open;
}

void ReadUsersLanguage(Device& device) {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    // Language and country fall back separately: a first locale "de" without a country gives "de"
    // and "US".
    device.language = locales && locales->language ? locales->language : "en";
    device.country = locales && locales->country ? locales->country : "US";
    SDL_free(locales);
}

Device ReadSettings() {
    Device device;
    ReadUsersLanguage(device);
    if (Folders::persistent.empty() || !std::filesystem::exists(Folders::persistent + "/device.json")) return device;
    try {
        ReadJson(&device, describe_detail::TypeOf<Device>(), ReadFile(Folders::persistent + "/device.json"));
    } catch (const std::exception& error) {
        LogError("device.json: " + std::string(error.what()));
    }
    return device;
}

std::string NewId() {
    std::random_device random;
    std::string id;
    // The lowest four bits pick one of 16 digits, so the 32 digits hold 128 random bits.
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() & 15];
    return id;
}

}  // namespace

Device& Device::Get() {
    static Device device = ReadSettings();
    return device;
}

Rect Device::SafeArea() {
    const Padding insets = Get().safeInsets;
    // A window of 2000 x 1000 with insets of 80 left, 40 right, 20 bottom and 0 top gives {80, 20,
    // 1880, 980}.
    return {insets.left, insets.bottom, static_cast<float>(GameWindow::Width()) - insets.left - insets.right,
            static_cast<float>(GameWindow::Height()) - insets.top - insets.bottom};
}

std::string Device::UniqueId() {
    static constexpr std::string_view kKey = "DeviceUniqueId";
    if (!Preferences::Has(kKey)) {
        // Saved at once, because a crash before the next save would otherwise give the device a
        // new id.
        Preferences::SetText(kKey, NewId());
        Preferences::Save();
    }
    return Preferences::GetText(kKey);
}

int Device::ProcessorCount() {
    // `hardware_concurrency` returns 0 if the number is unknown.
    return std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
}

void Device::KeepAwake(bool awake) {
    if (awake) {
        SDL_DisableScreenSaver();
    } else {
        SDL_EnableScreenSaver();
    }
}

void Device::Quit() {
    SystemEvents::Quit();
}

bool Device::OpenAddress(std::string_view address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) {
        LogWarning("Only web addresses are opened: " + std::string(address));
        return false;
    }
    return Browser()(std::string(address));
}

void Device::OpenAddressesWith(std::function<bool(const std::string&)> browser) {
    Browser() = std::move(browser);
}

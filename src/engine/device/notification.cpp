#include <SDL.h>
#include <libnotify/notify.h>

#include <mutex>
#include <string_view>
#include <thread>

#include "engine/device/device.h"

namespace {

/// Passes a notification to the desktop's service, and waits until the service has answered. This takes up to 25 s for
/// each question if the service hangs.
void Show(const std::string& title, const std::string& text) {
    static constinit std::mutex oneAtATime;  // libnotify may only be used by one thread at a time
    const std::lock_guard lock(oneAtATime);
    // Keep the service's signals from the main thread, on which SDL may handle those of GLib.
    GMainContext* signals = g_main_context_new();
    g_main_context_push_thread_default(signals);
    if (notify_init(title.c_str())) {
        char* body = g_markup_escape_text(text.c_str(), -1);
        NotifyNotification* notification = notify_notification_new(title.c_str(), body, nullptr);
        notify_notification_show(notification, nullptr);
        g_object_unref(notification);
        g_free(body);
        notify_uninit();  // closes the connection, because the service may have been restarted by the next time
    }
    g_main_context_pop_thread_default(signals);
    g_main_context_unref(signals);
}

std::function<void(const std::string&)>& Desktop() {
    static std::function<void(const std::string&)> desktop = [](const std::string& text) {
        const char* driver = SDL_GetCurrentVideoDriver();
        if (!driver || driver == std::string_view("offscreen")) return;
        // not on one of the workers, because the program waits for them when it ends
        std::thread(&Show, std::string(SDL_GetHint(SDL_HINT_APP_NAME)), text).detach();
    };
    return desktop;
}

}  // namespace

void Device::Notify(const std::string& text) {
    Desktop()(text);
}

void Device::NotifyWith(std::function<void(const std::string&)> desktop) {
    Desktop() = std::move(desktop);
}

#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

struct FAQData;

/// The announcements of the game's makers. They are shown once when the game starts, and can be opened again from the
/// login screen and the main screen's menu.
class AnnouncementModel {
public:
    static constexpr std::string_view WEB_SERVICE_ANNOUNCEMENT = "announcement?packId={0}";

    /// Fetches the announcements unless they are already here. The callback always runs, even after a failure.
    static void Init(std::function<void()> initCallback);
    static bool HasAnnouncement();
    static std::vector<FAQData>& announcementDataList();
    static constinit bool Initialized;  ///< true once an answer has been read successfully

    static constinit bool FirstTimeRequest;

    /// Holds the callback that was passed to `Init`.
    static constinit Event<void()> Event_InitCallback;
};

#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

struct FAQData;

/// The announcements that players see before the game.
class AnnouncementModel {
public:
    static constexpr std::string_view WEB_SERVICE_ANNOUNCEMENT = "announcement?packId={0}";

    /// Fetches them once; the action runs when they are there, or cannot be had.
    static void Init(std::function<void()> initCallback);
    static bool HasAnnouncement();
    static std::vector<FAQData>& announcementDataList();
    static constinit bool Initialized;  ///< an answer was read

    static constinit bool FirstTimeRequest;

    static constinit Event<void()> Event_InitCallback;  ///< what waits for the answer
};

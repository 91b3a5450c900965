#pragma once

#include <functional>

/// The announcements that players see before the game.
class AnnouncementModel {
public:
    /// Fetches them once; the action runs when they are there, or cannot be had.
    static void Init(std::function<void()> initCallback);
    static bool HasAnnouncement();

    static constinit bool FirstTimeRequest;
};

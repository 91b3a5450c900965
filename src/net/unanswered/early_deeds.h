#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

/// Remembers what the player does while a feature's data is loading, so that the feature can count these deeds
/// afterwards. They survive a restart of the game.
class EarlyDeeds {
public:
    /// Something that the player has done. Equal deeds of the same minute are stored as one, with the sum of their
    /// counts.
    struct Deed {
        int kind = 0, id = 0, count = 0;
        /// server time of the latest deed; `Keep` stores the current time, so set it only if your own counting needs it
        int second = 0;
    };

    explicit EarlyDeeds(std::string_view deedsName);

    /// Call when the feature's data is requested. From then on, `Keep` stores all deeds until `Count` is called.
    void Await() const;
    /// Keeps the deed for later, or returns false if the caller must count it now. If `addsUp` is false, equal deeds
    /// are stored separately.
    bool Keep(const Deed& deed, bool addsUp = true) const;
    /// Call when the data has arrived. Passes the kept deeds to `count`, but drops those from before `since` (server
    /// time in seconds). `count` is stored, because `HeldReports` may release more deeds later.
    void Count(std::int64_t since, const std::function<void(const Deed&)>& count) const;
    /// Drops this feature's deeds, for example because the activity is over.
    void Forget() const;
    /// Drops the deeds of all features. Call when the player has continued on another device.
    static void DropAll();

private:
    bool AreAwaited() const;
    void Hold(const Deed& deed, bool addsUp) const;  ///< keeps the deed until the reports in `HeldReports` are sent

    std::string_view name;
};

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

    EarlyDeeds(std::string_view deedsName, std::function<void(const Deed&)> countDeed);

    /// Call when the feature's data is requested. From then on, all deeds are kept until `CountKept` is called.
    void Await() const;
    /// Counts the deed now, or keeps it for later. If `addsUp` is false, equal deeds are stored separately.
    void Count(const Deed& deed, bool addsUp = true) const;
    /// Like `Count`, but returns false instead of counting the deed now.
    bool Keep(const Deed& deed, bool addsUp = true) const;
    /// Call when the data has arrived, or will not come. Counts the kept deeds, but drops those from before `since`
    /// (server time in seconds).
    void CountKept(std::int64_t since = 0) const;
    /// Drops this feature's deeds, for example because the activity is over.
    void Forget() const;
    /// Drops the deeds of all features. Call when the player has continued on another device.
    static void DropAll();

private:
    bool AreAwaited() const;
    void Hold(const Deed& deed, bool addsUp) const;  ///< keeps the deed until the reports in `HeldReports` are sent

    std::string_view name;
    std::function<void(const Deed&)> count;
};

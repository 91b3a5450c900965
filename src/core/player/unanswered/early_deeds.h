#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

/// Keeps what the player does before a feature's data has arrived. Each deed is counted exactly once when the data is
/// there, even if the game has been restarted meanwhile.
class EarlyDeeds {
public:
    /// Equal deeds of the same minute are added up in `count`, unless `Keep` is called with `addsUp` = false.
    struct Deed {
        int kind = 0, id = 0, count = 0;
        int second = 0;  ///< server second of the latest deed, set by `Keep`
    };

    explicit EarlyDeeds(std::string_view deedsName);

    /// Call when the feature's data is requested. All deeds are kept until the data arrives, even if the request has to
    /// be repeated.
    void Await() const;
    /// Keeps the deed, or returns false if it can be counted now.
    bool Keep(const Deed& deed, bool addsUp = true) const;
    /// Call when the data has arrived. Passes all deeds since this server second to `count`, and drops older ones.
    void Count(std::int64_t since, const std::function<void(const Deed&)>& count) const;
    /// Drops this feature's deeds. Call when nothing is going to count them.
    void Forget() const;
    /// Drops the deeds of all features. Call when the player has continued on another device.
    static void DropAll();

private:
    bool AreAwaited() const;
    void Hold(const Deed& deed, bool addsUp) const;  ///< keeps the deed until the reports that are held back are sent

    std::string_view name;
};

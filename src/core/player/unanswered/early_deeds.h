#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

/// What the player does while a feature's data is on its way. It counts once the data has come: exactly once, also if
/// the game ends before.
class EarlyDeeds {
public:
    /// Equal ones of one minute are added up by their `count`, unless each counts by itself.
    struct Deed {
        int kind = 0, id = 0, count = 0;
        int second = 0;  ///< of the server, when it was done last; `Keep` tells it
    };

    explicit EarlyDeeds(std::string_view deedsName);

    /// The data has been asked for. An answer that is lost is asked for again, and until then all waits.
    void Await() const;
    /// False if this deed can be counted now; else it is kept.
    bool Keep(const Deed& deed, bool addsUp = true) const;
    /// The data is there: gives out what has been done at or after this server second, and forgets the rest.
    void Count(std::int64_t since, const std::function<void(const Deed&)>& count) const;
    /// Forgets the deeds, because there is nothing that would count them.
    void Forget() const;
    /// The garden has gone on elsewhere, without them.
    static void DropAll();

private:
    bool AreAwaited() const;
    void Hold(const Deed& deed, bool addsUp) const;  ///< until the journal reports what it holds back

    std::string_view name;
};

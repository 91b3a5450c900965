#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <utility>

#include "net/unanswered/unanswered.h"

/// Like `Unanswered`, but for counters that the server adds up from reports. Changes that the server has missed are
/// sent again. For the progress of tasks, use `CountedProgress`.
class UnansweredCounts {
public:
    using Counter = std::pair<int, int>;  ///< two numbers by which the feature identifies the counter

    explicit UnansweredCounts(std::string_view countsName, void (*askServer)() = nullptr);

    /// Saves the change that the next report contains, and returns the handler to pass to that report. `before` is the
    /// counter's value without this change.
    template <class Handler>
    auto Until(Counter counter, int before, int change, Handler handler) const {
        Begin(counter, before, change);
        return [*this, counter, change, handler = std::move(handler)](const auto& answer) {
            End(counter, change, UnansweredRecords::LeavesOpen(answer), answer.isSucceed);
            handler(answer);
        };
    }

    /// Call when the server's values have arrived. `present` returns the server's value of a counter, or nullopt if the
    /// counter no longer exists. `sendAgain` reports the changes that the server has missed.
    void Settle(const std::function<std::optional<int>(Counter)>& present,
                const std::function<void(Counter, int missing)>& sendAgain) const;

    /// Drops the unanswered changes of all features. Call when the player has continued on another device.
    static void DropAll();

private:
    void Begin(Counter counter, int before, int change) const;
    void End(Counter counter, int change, bool isLost, bool isBooked) const;

    std::string_view name;
    void (*ask)();
};

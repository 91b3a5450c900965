#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <utility>

/// As `Unanswered`, for what the garden counts and the server adds up from requests, like the progress of a task. A
/// counter has one record, however many of its reports are open, and what the server turns out to lack is sent again in
/// one piece.
class UnansweredCounts {
public:
    using Counter = std::pair<int, int>;  ///< by which numbers the feature knows it

    explicit UnansweredCounts(std::string_view countsName, void (*askServer)() = nullptr);

    /// Keeps the change and gives back the handler, both for the report that leaves next. `before` is what the server
    /// had when none was open.
    template <class Handler>
    auto Until(Counter counter, int before, int change, Handler handler) const {
        Begin(counter, before, change);
        return [*this, counter, change, handler = std::move(handler)](const auto& answer) {
            const bool isUnreadable = !answer && !answer.reply;
            End(counter, change, answer.IsLost() || isUnreadable, answer.isSucceed);
            handler(answer);
        };
    }

    /// Once the server has told its counts: `present` gives that of a counter, none if it has gone.
    void Settle(const std::function<std::optional<int>(Counter)>& present,
                const std::function<void(Counter, int missing)>& sendAgain) const;

    /// What they counted has been dropped.
    static void DropAll();

private:
    void Begin(Counter counter, int before, int change) const;
    void End(Counter counter, int change, bool isLost, bool isBooked) const;

    std::string_view name;
    void (*ask)();
};

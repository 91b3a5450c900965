#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/json.h"

/// Stores the records of `Unanswered`, `UnansweredCounts` and `EarlyDeeds` in the player's cache database, with one row
/// for each record.
class UnansweredRecords {
public:
    struct Row {
        int number = 0;
        std::string record;
    };

    /// Saves a record in a new row, or replaces the row with this number. Returns the row's number.
    static int Keep(std::string_view name, const std::string& record, int number = 0);
    /// Like `Keep`, but writes the row at the end of the frame, after everything else has been saved.
    static int KeepSoon(std::string_view name, const std::string& record, int number = 0);
    /// Call when the row's request is sent. `Unsettled` ignores the row while the reply may still arrive.
    static void Await(int number);
    /// Call when the reply has arrived. Deletes the row at the end of the frame, after the changes made by the reply
    /// have been saved.
    static void Drop(int number);
    /// Call when saving a board in the preferences. Saves which replies were already applied to the board, so that none
    /// is applied twice after a restart.
    static void SetAnswered();
    /// Call if the reply is lost. After the next reconnect, `askServer` is called to request the server's state, unless
    /// the game is loaded again. `askServer` may be null.
    static void Lose(int number, void (*askServer)());
    /// Returns the unanswered rows whose reply can no longer arrive, the oldest first.
    static std::vector<Row> Unsettled(std::string_view name);
    /// Runs `settle` and deletes the row in one transaction. If `settle` throws, the row is deleted as well.
    static void Settle(int number, const std::function<void()>& settle);
    static void Delete(int number);

    /// True if the answer does not tell whether the server has carried out the request.
    static bool LeavesOpen(const auto& answer) { return answer.IsLost() || (!answer && !answer.reply); }
};

/// Saves a `Record` of each request until its reply arrives. If the reply is lost, `SettleEach` later passes the record
/// to the feature, which then finds out whether the server has carried out the request.
///
/// After a lost reply, `askServer` requests the server's state as soon as the game has reconnected. It is not needed
/// for requests whose loss reloads the game (`Books` in `reply_table.cpp`).
template <class Record>
class Unanswered {
public:
    constexpr explicit Unanswered(std::string_view recordName, void (*askServer)() = nullptr)
        : name(recordName), ask(askServer) {}

    /// Saves the record of the next request, and returns the handler to pass to that request.
    template <class Handler>
    auto Until(const Record& record, Handler handler) const {
        return Await(Keep(record), std::move(handler));
    }
    /// Like `Until`, for a record that `Keep` has just saved.
    template <class Handler>
    auto Await(int number, Handler handler) const {
        UnansweredRecords::Await(number);
        return [unanswered = *this, number, handler = std::move(handler)](const auto& answer) {
            unanswered.End(number, answer);
            handler(answer);
        };
    }
    /// Sends the request, and saves a record of it. `make` creates the record just before the request is really sent,
    /// which may be later or never. If you change anything on this device before the reply, use `Until`, which saves
    /// the record at once.
    bool Send(auto&& request, int cmd, const auto& message, auto make, auto handler) const {
        static_assert(
            std::is_lvalue_reference_v<decltype(request)> || !requires { typename decltype(handler)::Price; },
            "A temporary request lets a second tap pay again: wrap the handler in `Awaited`");
        const auto number = std::make_shared<int>(0);
        const auto answered = [unanswered = *this, number, handler = std::move(handler)](const auto& answer) {
            if (*number != 0) unanswered.End(*number, answer);
            handler(answer);
        };
        return request.Send(cmd, message, answered, [unanswered = *this, number, make = std::move(make)] {
            *number = unanswered.Keep(make());
            UnansweredRecords::Await(*number);
        });
    }

    /// Saves a record and returns its number. Pass the number again to replace the record.
    int Keep(const Record& record, int number = 0) const {
        return UnansweredRecords::Keep(name, ToJson(record), number);
    }

    bool HasUnsettled() const { return !UnansweredRecords::Unsettled(name).empty(); }
    /// Call when the server's state has arrived. Passes each record whose reply was lost to `settle`, the oldest first,
    /// and deletes it.
    template <class Settle>
    void SettleEach(Settle settle) const {
        for (const auto& row : UnansweredRecords::Unsettled(name))
            UnansweredRecords::Settle(row.number, [&] { settle(FromJson<Record>(row.record)); });
    }

private:
    void End(int number, const auto& answer) const {
        if (UnansweredRecords::LeavesOpen(answer)) {
            UnansweredRecords::Lose(number, ask);
        } else {
            UnansweredRecords::Drop(number);
        }
    }

    std::string_view name;
    void (*ask)();
};

/// The price of a request whose reply may be lost.
struct UnansweredPrice {
    int currency = 0, amount = 0;

    /// Call during a load, before `IsPaid`. `spentGems` is the number of gems that the server has ever taken from the
    /// player.
    static void BeginLoad(int spentGems);
    /// Creates the price, and saves how much of this currency the player has, for `IsPaid`.
    static UnansweredPrice Of(int currency, int amount);
    /// True if the server has taken the price. Call during a load, and only once for each price. If the player has
    /// continued on another device, only prices in gems can be checked, and all others count as paid.
    bool IsPaid() const;
};
BOOST_DESCRIBE_STRUCT(UnansweredPrice, (), (currency, amount))

/// Finds out which requests the server has carried out although their replies were lost. Works for requests that all
/// add to one number, such as a score. Call `Include` for the requests in the order in which they were sent.
class BookedGains {
public:
    explicit BookedGains(int presentNumber) : present(presentNumber) {}

    /// Returns true if the server has carried out a request that adds `gain` to the number. `before` is the number
    /// before that request.
    bool Include(int gain, int before) {
        if (!unexplained) unexplained = present - before;
        if (*unexplained < gain) return false;
        *unexplained -= gain;
        return true;
    }

private:
    int present;
    std::optional<int> unexplained;
};

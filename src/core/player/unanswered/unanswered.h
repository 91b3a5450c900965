#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/json.h"

/// Stores the records of all `Unanswered` objects in the player's cache database, one row for each.
class UnansweredRecords {
public:
    struct Row {
        int number = 0;
        std::string record;
    };

    /// Saves a record in a new row, or replaces the row with this number. Returns the row's number.
    static int Keep(std::string_view name, const std::string& record, int number = 0);
    /// Like `Keep`, but saves at the end of the frame, after the changes that the record describes.
    static int KeepSoon(std::string_view name, const std::string& record, int number = 0);
    /// Call when the row's request is sent. `Unsettled` then leaves the row out until `Lose` is called.
    static void Await(int number);
    /// Deletes the row at the end of the frame, after the changes that came with the answer have been saved.
    static void Drop(int number);
    /// Call when a board is saved in the preferences. Stores with it which answers the board already contains, so that
    /// none is applied twice.
    static void SetAnswered();
    /// Call when the row's request can no longer get a reply. `askServer` runs after a silent reconnect and requests
    /// the server's state.
    static void Lose(int number, void (*askServer)());
    /// Returns the rows that no longer wait for a reply, the oldest first.
    static std::vector<Row> Unsettled(std::string_view name);
    /// Runs `settle` and deletes the row in one transaction. If `settle` throws, the row is deleted as well.
    static void Settle(int number, const std::function<void()>& settle);
    static void Delete(int number);
};

/// Remembers requests that the server may have booked although no reply has arrived, because the connection was lost or
/// the game was closed. The feature describes each request in a `Record`, which is saved before the request is sent and
/// deleted after the reply.
///
/// When the server's state has arrived, the feature settles the remaining records: the state shows whether a request
/// was booked, and the feature grants, repeats or forgets it. After a silent reconnect, `askServer` requests that
/// state. Requests that the reply table marks as `Books` need no `askServer`, since their loss reloads the game anyway.
template <class Record>
class Unanswered {
public:
    constexpr explicit Unanswered(std::string_view recordName, void (*askServer)() = nullptr)
        : name(recordName), ask(askServer) {}

    /// Saves the record of the next request, and returns the handler for that request.
    template <class Handler>
    auto Until(const Record& record, Handler handler) const {
        return Await(Keep(record), std::move(handler));
    }
    /// Like `Until`, for a record that `Keep` has just saved. `Keep` may still replace the record until the reply
    /// arrives.
    template <class Handler>
    auto Await(int number, Handler handler) const {
        UnansweredRecords::Await(number);
        return [unanswered = *this, number, handler = std::move(handler)](const auto& answer) {
            unanswered.End(number, answer);
            handler(answer);
        };
    }
    /// Sends a request that changes nothing on this device before its reply. `make` creates the record when the request
    /// is actually sent, which may be later or never.
    bool Send(auto&& request, int cmd, const auto& message, auto make, auto handler) const {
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
    /// Passes each remaining record to `settle` and deletes it, the oldest first. A request that is sent again needs a
    /// new record.
    template <class Settle>
    void SettleEach(Settle settle) const {
        for (const auto& row : UnansweredRecords::Unsettled(name))
            UnansweredRecords::Settle(row.number, [&] { settle(FromJson<Record>(row.record)); });
    }

private:
    void End(int number, const auto& answer) const {
        const bool isUnreadable = !answer && !answer.reply;
        if (answer.IsLost() || isUnreadable) {
            UnansweredRecords::Lose(number, ask);
        } else {
            UnansweredRecords::Drop(number);
        }
    }

    std::string_view name;
    void (*ask)();
};

/// The price of an unanswered request. In the request's record this member must be named `price`. The next load brings
/// the player's current amounts, which show whether the server has taken the price.
struct UnansweredPrice {
    int currency = 0, amount = 0;

    /// `spentGems` is the number of gems that the server has ever taken from the player.
    static void BeginLoad(int spentGems);
    /// Creates the price. From now on the player's amount of this currency is saved, so that no other change is
    /// mistaken for the price.
    static UnansweredPrice Of(int currency, int amount);
    /// True if the server has taken the price. Call once for each price, during the load. If the player has continued
    /// on another device, the amounts prove nothing: then gems are judged by the number ever spent, and prices in other
    /// currencies count as paid.
    bool IsPaid() const;
};
BOOST_DESCRIBE_STRUCT(UnansweredPrice, (), (currency, amount))

/// Finds out which requests the server has booked, if each of them raises a number such as a score. Call `Include` for
/// the requests in the order in which they were sent.
class BookedGains {
public:
    explicit BookedGains(int presentNumber) : present(presentNumber) {}

    /// Returns true if the request was booked. `before` is the value of the number before this request.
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

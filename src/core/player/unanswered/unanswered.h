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

/// The store of all `Unanswered`: one row for each record, in the player's cache database.
class UnansweredRecords {
public:
    struct Row {
        int number = 0;
        std::string record;
    };

    /// A new row, or the new form of the one with this number.
    static int Keep(std::string_view name, const std::string& record, int number = 0);
    /// The same at the end of the frame, after what the record tells of was saved.
    static int KeepSoon(std::string_view name, const std::string& record, int number = 0);
    /// The row's request leaves now; until the row is dropped or lost, nobody settles it.
    static void Await(int number);
    /// The row goes at the end of the frame, after what the answer has changed was saved.
    static void Drop(int number);
    /// For who saves a board in the preferences: with it they tell which answers it holds, so that none counts twice.
    static void SetAnswered();
    /// No answer can come any more. After a silent reconnect the server is asked for its state.
    static void Lose(int number, void (*askServer)());
    /// The rows that wait for no answer, the oldest first.
    static std::vector<Row> Unsettled(std::string_view name);
    /// What is done about a row and its end are kept together. One that raises an error does not come back.
    static void Settle(int number, const std::function<void()>& settle);
    static void Delete(int number);
};

/// Remembers what the server may have booked although nobody has heard its answer: the line has broken since, or the
/// game was killed. Each request of one kind has a described record, which is on the disk before the request leaves and
/// goes with its answer.
///
/// Once the server has told its state, the feature settles what is left: it sees from that state whether the request
/// was booked, and grants, repeats or forgets it. With `askServer` a silent reconnect asks for that state; after a lost
/// request that `Books`, the game is loaded anew anyway.
template <class Record>
class Unanswered {
public:
    constexpr explicit Unanswered(std::string_view recordName, void (*askServer)() = nullptr)
        : name(recordName), ask(askServer) {}

    /// Keeps the record and gives back the handler, both for the request that leaves next.
    template <class Handler>
    auto Until(const Record& record, Handler handler) const {
        return Await(Keep(record), std::move(handler));
    }
    /// For a record that has just been kept, and may change until the answer comes.
    template <class Handler>
    auto Await(int number, Handler handler) const {
        UnansweredRecords::Await(number);
        return [unanswered = *this, number, handler = std::move(handler)](const auto& answer) {
            unanswered.End(number, answer);
            handler(answer);
        };
    }
    /// Sends a request that changes nothing here before its answer. `make` gives the record when it leaves, which may
    /// be later; if it never does, there is none.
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

    /// With the number that it had before, the record takes the place of its last form.
    int Keep(const Record& record, int number = 0) const {
        return UnansweredRecords::Keep(name, ToJson(record), number);
    }

    bool HasUnsettled() const { return !UnansweredRecords::Unsettled(name).empty(); }
    /// Gives each record to `settle` for the last time, the oldest first. What is sent again is a new one.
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

/// What an unanswered request costs; in its record the member is named `price`. The next load brings the purse, and by
/// that one sees whether the server took it.
struct UnansweredPrice {
    int currency = 0, amount = 0;

    /// `spentGems` are all that the server has ever taken from the player.
    static void BeginLoad(int spentGems);
    /// From now on the purse is kept, too: whatever else changes it must not pass for the price.
    static UnansweredPrice Of(int currency, int amount);
    /// To be asked once, while the load is running. Once another device has played, the purse tells nothing: for gems
    /// all that were ever spent still do, and else the player is believed.
    bool IsPaid() const;
};
BOOST_DESCRIBE_STRUCT(UnansweredPrice, (), (currency, amount))

/// For requests that raise a number, like a score: tells by it which of them the server has booked, if asked in the
/// order in which they were sent.
class BookedGains {
public:
    explicit BookedGains(int presentNumber) : present(presentNumber) {}

    /// `before` is the number that this request has met.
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

#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <map>
#include <string>

/// Describes what the player has, as texts that can be compared. The key names a thing ("gold"), the value is its state
/// ("250").
using Facts = std::map<std::string, std::string>;

/// Adds a feature's facts to every comparison after a restart or a lost connection. Define one beside the feature's
/// tests, in a file whose name ends in "facts.cpp":
///     static const Kept bag{Kept::Bag, [](Facts& facts) {
///         for (const int id : {9, 10}) facts[Format("bag {0}", id)] = TextOf(BackpackModel::GetCount(id));
///     }};
/// The function is called on every map.
struct Kept {
    /// Says what can change the fact. `Recall` uses this to tell a loss from a normal change.
    enum Kind : int {
        Booked,   ///< changed by requests, which take effect completely or not at all
        Fetched,  ///< like `Booked`, but absent while its value is unknown; otherwise present, even if it is 0
        Played,   ///< changed by the player's moves; compared on every map
        OnMap,    ///< changed by moves on the current map; not compared on another map
        Cured,    ///< like `OnMap`, but not compared while land is being cured or an area opens
        Counted,  ///< a count that only rises, until the player claims its reward
        Bag,      ///< changed by requests, and by coins that the player taps on a map
        Energy,   ///< changed by requests, and grows with time; not compared after a request to start a chapter
        Payment,  ///< changed by purchases with real money
        Loose,    ///< changed by other players or by time; ignored by `Recall`
        kKinds
    };
    using Reader = void (*)(Facts&);
    Kept(Kind kind, Reader read);
};

/// Everything that the player is shown at one moment.
struct Shown {
    /// `GameState` and chapter, as numbers; empty if the game did not get past the login after a restart
    std::string map;
    std::array<Facts, Kept::kKinds> kinds;
    int reports = 0;  ///< sum of the last report numbers of all maps; each report raises it
    Facts prices;     ///< prices of requests that wait for a reply, by currency ("gold")

    static Shown Now();
    Facts All() const;

    BOOST_DESCRIBE_CLASS(Shown, (), (map, kinds, reports, prices), (), ())
};

/// Makes `found` comparable with `before`: removes facts that a login may add, such as new mail or an activity that has
/// begun, and copies the land from `before` where its state is unknown.
void ForgetNews(Shown& found, const Shown& before);
/// Makes energy that has grown back by a point count as unchanged. `ForgetNews` does this, too.
void ForgetGrownEnergy(Shown& found, const Shown& before);

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects);

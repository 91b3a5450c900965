#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <map>
#include <string>

/// Things that a player would miss if they changed. The key says where something is, the value what it is.
using Facts = std::map<std::string, std::string>;

/// Adds a feature's facts to every comparison after a restart or a lost connection. Define one beside the feature's
/// tests, in a file whose name ends in "facts.cpp":
///     static const Kept bag{Kept::Bag, [](Facts& facts) {
///         for (const auto& [id, count] : BackpackModel::Items()) facts[Format("bag {0}", id)] = TextOf(count);
///     }};
/// The journeys of all features and random play call the reader, on whichever map the player is.
struct Kept {
    /// What can change the fact. This decides how a comparison judges a change.
    enum Kind : int {
        Booked,   ///< requests; after a lost reply, a request must have had its full effect or none
        Fetched,  ///< like `Booked`, but unknown until it is loaded; from then on there is a fact even for 0
        Played,   ///< moves; they are reported, so they stay even if a request at the same time is lost
        OnMap,    ///< moves; compared only if the player is on the same map
        Cured,    ///< like `OnMap`, but not compared while powers in flight or an opening area will change it
        Counted,  ///< moves raise this number by a request each, and only a claim lowers it
        Bag,      ///< requests, and coins that the player taps on a map
        Energy,   ///< requests; starting a chapter costs no more if the request is repeated
        Payment,  ///< payments with real money, which no request announces
        Loose,    ///< changed by other players or by time; a kill may restore its old value
        kKinds
    };
    using Reader = void (*)(Facts&);
    Kept(Kind kind, Reader read);
};

/// Everything that the player is shown at one moment.
struct Shown {
    std::string map;  ///< empty if nothing was shown
    std::array<Facts, Kept::kKinds> kinds;
    int reports = 0;  ///< number of reports sent so far, as the journals count them
    Facts prices;     ///< amounts reserved for requests without a reply, by the names of the purse's facts

    static Shown Now();
    Facts All() const;

    BOOST_DESCRIBE_CLASS(Shown, (), (map, kinds, reports, prices), (), ())
};

/// Removes what a load may bring although the player was not shown it before: an activity that has begun, new mail, the
/// progress of a task.
void ForgetNews(Shown& found, const Shown& before);

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects);

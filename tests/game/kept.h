#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <map>
#include <string>

/// What a player would miss if it changed, each under a name that says where it is.
using Facts = std::map<std::string, std::string>;

/// A feature's line in every comparison after a restart or a lost connection, from a file beside its tests whose name
/// ends in "facts.cpp":
///     static const Kept bag{Kept::Bag, [](Facts& facts) {
///         for (const auto& [id, count] : BackpackModel::Items()) facts[Format("bag {0}", id)] = TextOf(count);
///     }};
/// It is read in the journeys of all features and while the random hand plays, on whatever map the player is.
struct Kept {
    /// What changes it, and so what a comparison makes of a change.
    enum Kind : int {
        Booked,   ///< requests. All that one of them books is there, or nothing of it
        Fetched,  ///< the same, but only a load may bring it. What the game knows of has a fact even while it is 0
        Played,   ///< moves, which have their reports, whatever becomes of a request at the same time
        OnMap,    ///< the same, and it is compared with the same map only
        Cured,    ///< the same, but not while powers in the air or an area that opens will change it
        Counted,  ///< a number that moves raise, each with a request of its own, and that only a claim lowers
        Bag,      ///< requests; coins that are tapped on a map go there
        Energy,   ///< requests; a chapter whose start is asked for again costs no more
        Payment,  ///< money, of which no request tells
        Loose,    ///< other players, or time; or a kill may bring back what it was
        kKinds
    };
    using Reader = void (*)(Facts&);
    Kept(Kind kind, Reader read);
};

/// All that a player is shown at one moment.
struct Shown {
    std::string map;  ///< empty: nothing was shown
    std::array<Facts, Kept::kKinds> kinds;
    int reports = 0;  ///< that have left so far, numbered by the journals
    Facts prices;     ///< what the purse lacks already for requests without an answer, under the names of its facts

    static Shown Now();
    Facts All() const;

    BOOST_DESCRIBE_CLASS(Shown, (), (map, kinds, reports, prices), (), ())
};

/// Takes out what a load may bring to a player who was not shown it: an activity that has begun, mail that has come,
/// the progress of a task.
void ForgetNews(Shown& found, const Shown& before);

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects);

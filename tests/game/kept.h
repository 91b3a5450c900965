#pragma once

#include <map>
#include <string>

/// What a player would miss if it changed, each under a name that says where it is.
using Facts = std::map<std::string, std::string>;

/// A feature's line in every comparison after a restart or a lost connection, from a file beside its tests whose name
/// ends in "facts.cpp":
///     static const Kept bag{[](Facts& facts) {
///         for (const auto& [id, count] : BackpackModel::Items()) facts[Format("bag {0}", id)] = TextOf(count);
///     }};
/// It is read in the journeys of all features and while the random hand plays, on whatever map the player is.
struct Kept {
    using Reader = void (*)(Facts&);
    enum Of { Player, Map };  ///< what stands on the present map is compared only with the same map
    explicit Kept(Reader read, Of owner = Player);

    static Facts Read(Of owner);
    static Facts ReadAll();
};

/// All that a player is shown at one moment.
struct Shown {
    std::string map;
    Facts ofPlayer, ofMap;

    static Shown Now();
    Facts All() const;
};

/// Takes out what a load may bring to a player who had none: an activity that has begun, the line-ups at home, another
/// limited package, a league that has let him in, the first articles of its shop, which are drawn, and mail that came
/// after the list.
void ForgetNews(Facts& found, const Facts& before);

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects);

#pragma once

#include <map>
#include <string>

/// What a player would miss if it changed, each under a name that says where it is.
using Facts = std::map<std::string, std::string>;

/// A feature's line in `Game::ExpectSameAfterRestart`, from a file beside its tests whose name ends in "facts.cpp":
///     static const Kept bag{[](Facts& facts) {
///         for (const auto& [id, count] : BackpackModel::Items()) facts[Format("bag {0}", id)] = TextOf(count);
///     }};
/// It runs in the journeys of all features, at home, before the restart and after it.
struct Kept {
    using Reader = void (*)(Facts&);
    explicit Kept(Reader read);

    static Facts ReadAll();
};

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects);

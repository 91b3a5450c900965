#include "game/kept.h"

#include <gtest/gtest.h>

namespace {

std::vector<Kept::Reader>& Readers() {
    static std::vector<Kept::Reader> readers;
    return readers;
}

}  // namespace

Kept::Kept(Reader read) {
    Readers().push_back(read);
}

Facts Kept::ReadAll() {
    Facts facts;
    for (const Reader read : Readers()) read(facts);
    return facts;
}

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects) {
    Facts places = actual;
    places.insert(expected.begin(), expected.end());
    const auto at = [](const Facts& facts, const std::string& place) {
        return facts.contains(place) ? facts.at(place) : "nothing";
    };
    std::string differences;
    for (const auto& [place, any] : places) {
        if (at(actual, place) == at(expected, place)) continue;
        differences += Format("\n{0}: {1}; {2}: {3}", place, at(actual, place), whoExpects, at(expected, place));
    }
    EXPECT_TRUE(differences.empty()) << differences;
}

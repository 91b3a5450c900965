/*
 * Turns what the player has into texts and compares such snapshots. Constructing a `Kept`
 * registers a reader, and `Shown::Now` runs the registered readers, each of which fills the map of
 * its kind. `ForgetNews` then adapts a later snapshot to an earlier one, and `ExpectSameFacts`
 * reports what still differs.
 */
#include "game/kept.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <vector>

#include "config/dm_data_id.h"
#include "core/app/global_variable.h"
#include "core/player/unanswered/reserved.h"
#include "game/board_rules.h"
#include "map/board/map_index.h"
#include "net/net_mgr.h"

// The list is created on first use, because static `Kept` objects in different files are
// constructed in no fixed order.
static std::vector<std::pair<Kept::Kind, Kept::Reader>>& Readers() {
    static std::vector<std::pair<Kept::Kind, Kept::Reader>> readers;
    return readers;
}

Kept::Kept(Kind kind, Reader read) {
    Readers().emplace_back(kind, read);
}

Shown Shown::Now() {
    const GameState state = GlobalVariable::GetGameState();
    const int chapter = state == GameState::LevelModel ? MapIndex::CurrentChapterIndex : 0;
    Shown shown{Format("{0} {1}", static_cast<int>(state), chapter), {}};
    const bool isLandAtRest = !ArePowersInTheAir() && !IsAreaOpening();
    for (const auto& [kind, read] : Readers()) {
        // Skipped land leaves its map empty, which `ForgetNews` takes as unknown, not as lost.
        if (kind != Kept::Cured || isLandAtRest) read(shown.kinds[kind]);
    }
    for (const MapMode map : {MapMode::Normol, MapMode::Anniversary, MapMode::MountainsSeas})
        shown.reports += NetMgr::LastNumber(map);
    const std::pair<const char*, DMDataID> purse[] = {
        {"gold", DMDataID::Gold}, {"stone", DMDataID::Stone}, {"diamonds", DMDataID::Gem}};
    for (const auto& [name, currency] : purse) {
        if (const int price = Reserved::Of(currency); price > 0) shown.prices[name] = TextOf(price);
    }
    return shown;
}

Facts Shown::All() const {
    Facts all;
    // `insert` keeps existing entries, so if two kinds share a key, the earlier kind's fact stays.
    for (const Facts& facts : kinds) all.insert(facts.begin(), facts.end());
    return all;
}

void ForgetGrownEnergy(Shown& found, const Shown& before) {
    for (auto& [place, fact] : found.kinds[Kept::Energy]) {
        const auto was = before.kinds[Kept::Energy].find(place);
        if (was == before.kinds[Kept::Energy].end()) continue;
        // With "5" before, "6" becomes "5" again, but "7" stays and shows up as a difference.
        if (std::atoi(fact.c_str()) == std::atoi(was->second.c_str()) + 1) fact = was->second;
    }
}

void ForgetNews(Shown& found, const Shown& before) {
    ForgetGrownEnergy(found, before);
    const Facts& land = before.kinds[Kept::Cured];
    if (land.empty() || found.kinds[Kept::Cured].empty()) found.kinds[Kept::Cured] = land;
    // An empty text means that the value is unknown at the moment, so it counts as unchanged.
    for (auto& [place, fact] : found.kinds[Kept::Cured]) {
        const auto was = land.find(place);
        if (was != land.end() && (fact.empty() || was->second.empty())) fact = was->second;
    }
    const Facts &shown = before.kinds[Kept::OnMap], &now = found.kinds[Kept::OnMap];
    // This fact is compared only if both snapshots have it: otherwise it is dropped from `found`
    // or copied into it.
    if (!shown.contains(kNeedOfLand)) {
        found.kinds[Kept::OnMap].erase(kNeedOfLand);
    } else if (!now.contains(kNeedOfLand)) {
        found.kinds[Kept::OnMap][kNeedOfLand] = shown.at(kNeedOfLand);
    }
    // Only additions are dropped. A fact that `found` lacks stays absent, so its loss can still be
    // noticed.
    for (const Kept::Kind kind : {Kept::Fetched, Kept::Counted, Kept::Loose}) {
        std::erase_if(found.kinds[kind], [&](const auto& fact) { return !before.kinds[kind].contains(fact.first); });
    }
}

void ExpectSameFacts(const Facts& actual, const Facts& expected, const std::string& whoExpects) {
    // Holds the keys of both sides, so that a fact missing on either one is compared as "nothing".
    Facts places = actual;
    places.insert(expected.begin(), expected.end());
    const auto at = [](const Facts& facts, const std::string& place) {
        return facts.contains(place) ? facts.at(place) : "nothing";
    };
    std::string differences;
    for (const auto& [place, any] : places) {
        const std::string found = at(actual, place), before = at(expected, place);
        if (found == before) continue;
        differences += Format("\n{0}: {1}; {2}: {3}", place, found, whoExpects, before);
        differences += DifferentFields(found, before);
    }
    EXPECT_TRUE(differences.empty()) << differences;
}

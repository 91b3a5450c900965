#include "game/kept.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string_view>
#include <vector>

#include "core/app/global_variable.h"
#include "features/chapters/chapter_model.h"

namespace {

std::vector<std::pair<Kept::Reader, Kept::Of>>& Readers() {
    static std::vector<std::pair<Kept::Reader, Kept::Of>> readers;
    return readers;
}

}  // namespace

Kept::Kept(Reader read, Of owner) {
    Readers().emplace_back(read, owner);
}

Facts Kept::Read(Of owner) {
    Facts facts;
    for (const auto& [read, itsOwner] : Readers()) {
        if (itsOwner == owner) read(facts);
    }
    return facts;
}

Facts Kept::ReadAll() {
    Facts facts = Read(Player);
    facts.merge(Read(Map));
    return facts;
}

Shown Shown::Now() {
    const GameState state = GlobalVariable::GetGameState();
    const int chapter = state == GameState::LevelModel ? ChapterModel::CurrentChapterIndex : 0;
    return {Format("{0} {1}", static_cast<int>(state), chapter), Kept::Read(Kept::Player), Kept::Read(Kept::Map)};
}

Facts Shown::All() const {
    Facts all = ofPlayer;
    all.insert(ofMap.begin(), ofMap.end());
    return all;
}

void ForgetNews(Facts& found, const Facts& before) {
    for (const std::string_view news :
         {"limited package", "league", "calendar", "firework", "festival", "happiness", "line-up"}) {
        const auto isNews = [&](const auto& fact) { return fact.first.starts_with(news); };
        if (std::ranges::none_of(before, isNews)) std::erase_if(found, isNews);
    }
    if (!before.contains("league shop")) found.erase("league shop");
    std::erase_if(found,
                  [&](const auto& fact) { return fact.first.starts_with("mail") && !before.contains(fact.first); });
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

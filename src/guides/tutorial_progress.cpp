/*
 * Converts guide progress between a map of steps and the JSON text that is stored. One table pairs
 * each guide with its name, and both directions use it: `ToText` looks up a name for each step in
 * the map, while `FromText` goes through the table and picks the members it knows.
 */
#include "guides/tutorial_progress.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/base/json.h"
#include "engine/base/parts.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"

namespace {

// `SECTION(Save)` becomes `{TutorialSection::Save, "Save"}`. Renaming an enumerator therefore also
// changes its key in the stored progress, and steps saved under the old key are no longer found.
#define SECTION(name)                \
    NamedSection {                   \
        TutorialSection::name, #name \
    }
// Keep the entries in ascending order of their enum values, as `AllTutorialSections` promises.
constexpr NamedSection kSections[] = {
    SECTION(Save),
    SECTION(RescueAncientGod),
    SECTION(APNotEnough),
    SECTION(Evilforest),
    SECTION(UnlockingPlunder),
    SECTION(PlunderFighting),
    SECTION(PlunderWin),
    SECTION(PlunderFail),
    SECTION(PurificationHouse),
    SECTION(CoinBlowUP),
    SECTION(StoneBlowUP),
    SECTION(Anniversary),
    SECTION(AnniversarySkip),
    SECTION(MSEntranceGuide),
    SECTION(MSMergeNpcGuide),
    SECTION(MSCropGuide),
    SECTION(MSCollectCropGuide),
    SECTION(MSNpcOrderGuide),
    SECTION(MSWorkerGuide),
    SECTION(MSCollectTipGuide),
    SECTION(MSCollectTipFinishGuide),
    SECTION(MSOpenTreasureChestGuide),
    SECTION(MSMiracleSeatGuide),
    SECTION(MSShopUnLockGuide),
    SECTION(MSGetWorkerGuide),
    SECTION(MSMiracleGuide),
    SECTION(MSSecondaryMiracleGuide),
    SECTION(MSBigRuinGuide),
    SECTION(MSBigRuinRepairGuide),
    SECTION(MSGetOnceCollectChest),
    SECTION(NewMandatory_Merge),
    SECTION(NewMandatory_UnLockForest),
    SECTION(NewMandatory_MoveMap),
    SECTION(NewMandatory_MergeNotPurified),
    SECTION(NewMandatory_MergeFlame),
    SECTION(NewMandatory_DoubleCollect),
    SECTION(NewMandatory_ClickCrystal),
    SECTION(NewMandatory_FiveNerge),
};
#undef SECTION

int WholeNumber(const boost::json::value& value) {
    // Accepts both `"12"` and `12`. A string is taken as it is, because serializing it would add
    // quotes.
    const std::string text = value.is_string() ? std::string(value.get_string()) : boost::json::serialize(value);
    const auto number = ReadNumber<int>(text);
    if (!number) throw BadJson("no whole number: " + text);
    return *number;
}

}  // namespace

std::span<const NamedSection> AllTutorialSections() {
    return kSections;
}

// Returns an empty name for a guide that is not in the table.
std::string_view NameOf(TutorialSection section) {
    const auto* found = std::ranges::find(kSections, section, &NamedSection::section);
    return found == std::end(kSections) ? "" : found->name;
}

std::string TutorialGameData::ToText() const {
    boost::json::object members;
    // The version is written as a string but the steps as numbers; `WholeNumber` reads either
    // form.
    members[GuideProgress::KEY_VERSION] = std::to_string(versionNumber);
    for (const auto& [section, step] : gameDataDic) members[NameOf(section)] = step;
    return boost::json::serialize(members);
}

TutorialGameData TutorialGameData::FromText(std::string_view text) {
    TutorialGameData data;
    if (text.empty()) return data;
    const boost::json::value document = ParseJson(text);
    const boost::json::object& members = document.as_object();
    // `at` throws if the version is missing, so only an empty text may lack one.
    data.versionNumber = WholeNumber(members.at(GuideProgress::KEY_VERSION));
    // Names that are not in the table are ignored, and guides absent from the text get no entry.
    // `{"VERSION":"3","Save":20}` gives version 3 and a single step.
    for (const auto& [section, name] : kSections) {
        const auto* step = members.if_contains(name);
        if (!step) continue;
        data.gameDataDic[section] = WholeNumber(*step);
        GuideProgress::TutorialLog("初始化引导数据" + std::string(name) + "*" +
                                   std::to_string(data.gameDataDic[section]));
    }
    return data;
}

/*
 * Looks up texts by id and language. The loaded table is merged with built-in texts into
 * `textData`; `GetText` finds the row there, then the column of the game's language.
 * `UseInPlaceOfChinese` only has an effect before `Init`, which copies its choice. `GetText`
 * returns references into `textData`, so `ReInit` makes them invalid and then raises
 * `Event_TextsReplaced`, on which listeners can fetch their texts again.
 */
#include "core/text/l10n_mgr.h"

#include <array>

#include "config/rows/player_rows.h"
#include "core/app/global_variable.h"
#include "core/resources/res_mgr.h"
#include "core/text/text_data_set.h"
#include "engine/base/describe.h"
#include "engine/text/font.h"

constinit LanguageTypeEnum L10NMgr::gameLanguageType = LanguageTypeEnum::English;
constinit LanguageTypeEnum L10NMgr::savedLanguageType = LanguageTypeEnum::English;
constinit bool L10NMgr::initialized = false;
constinit Event<void()> L10NMgr::Event_TextsReplaced;

namespace {
using enum LanguageTypeEnum;

struct Column {
    LanguageTypeEnum language;
    RowText TextTableData::* text;
};
using TextRow = TextTableData;
// Links each language to its column in a row. Languages without an entry here, such as Greek, get
// empty texts from `GetText` and never appear in the valid list.
constexpr std::array<Column, 20> kColumns{{
    {Chinese, &TextRow::CN},  {English, &TextRow::EN},  {HongKong, &TextRow::TC},    {Spanish, &TextRow::ES},
    {German, &TextRow::DE},   {French, &TextRow::FR},   {Japan, &TextRow::JA},       {Russia, &TextRow::RU},
    {Italiano, &TextRow::IT}, {Korea, &TextRow::KO},    {Arabic, &TextRow::AR},      {Portugal, &TextRow::PT},
    {Dutch, &TextRow::NL},    {Thailand, &TextRow::TH}, {Polski, &TextRow::PL},      {Vietnamese, &TextRow::VT},
    {Malay, &TextRow::ML},    {Turkey, &TextRow::TR},   {Philippines, &TextRow::PH}, {Indonesia, &TextRow::ID},
}};

/// Id of a text that exists in all supported languages, and in no others.
constexpr int kLanguageProbe = 10010101;

// The language that `Init` will make the game's language.
constinit LanguageTypeEnum usedLanguage = Chinese;
constinit std::vector<LanguageTypeEnum> validLanguageList, allLanguageList;
constinit std::shared_ptr<const TextDataSet> textData;

std::shared_ptr<const TextDataSet> AddBuiltIn(std::shared_ptr<TextDataSet> texts) {
    for (const AssetPtr& more : LoadFolder("texts", typeid(TextDataSet))) {
        // Adds only ids that are still absent, so rows already in `texts` take precedence over the
        // built-in ones.
        texts->AddMissing(static_cast<const TextDataSet&>(*more));
    }
    return texts;
}

/// Loads the text table. Texts that are missing there come from the built-in folder "texts".
std::shared_ptr<const TextDataSet> LoadTexts() {
    const auto texts = std::make_shared<TextDataSet>();  // a new table: the loaded one is shared and must not change
    if (const auto table = ResMgr::Load<TextDataSet>("TextDataSet")) texts->AddMissing(*table);
    return AddBuiltIn(texts);
}
}  // namespace

void L10NMgr::UseInPlaceOfChinese(std::string_view language) {
    // The built-in texts are enough to check which languages exist. `Init` later replaces this set
    // with the full one.
    textData = AddBuiltIn(std::make_shared<TextDataSet>());
    FindValidLanguages();
    std::string offered;
    for (const LanguageTypeEnum each : validLanguageList) {
        const std::string_view name = boost::describe::enum_to_string(each, "");
        if (name == language) {
            usedLanguage = each;
            return;
        }
        // Collects the names passed over, so that the exception can list every available language.
        offered.append(offered.empty() ? "" : ", ").append(name);
    }
    throw std::invalid_argument("There are texts in " + offered + ", but not in " + std::string(language));
}

void L10NMgr::Init() {
    if (initialized) return;
    textData = LoadTexts();
    gameLanguageType = usedLanguage;
    // Stays Chinese even if `UseInPlaceOfChinese` has chosen another language for the run.
    savedLanguageType = Chinese;
    // This appends, so the `initialized` check above also prevents a second entry.
    allLanguageList.push_back(Chinese);
    GlobalVariable::font = LoadResource<Font>("Font/PingFang Bold");
    FindValidLanguages();
    initialized = true;
}

void L10NMgr::ReInit() {
    ResMgr::UnloadAssetPack("textdataset");
    // Replaces the old set, after its pack is unloaded. Listeners are called last, when both the
    // new texts and the new language list are in place.
    textData = LoadTexts();
    FindValidLanguages();
    Event_TextsReplaced();
}

void L10NMgr::FindValidLanguages() {
    validLanguageList.clear();
    const TextTableData* row = textData ? textData->GetDataByID(kLanguageProbe) : nullptr;
    // Without texts or the probe row, the list stays empty.
    if (!row) return;
    for (const Column& column : kColumns) {
        // A language counts as supported if its column of the probe row is filled.
        if (!(row->*column.text).empty()) validLanguageList.push_back(column.language);
    }
}

const std::string& L10NMgr::GetText(int id) {
    // Static, because the function returns a reference, which must outlive the call.
    static const std::string none;
    const TextTableData* row = textData ? textData->GetDataByID(id) : nullptr;
    if (!row) return none;
    const auto column = std::find_if(kColumns.begin(), kColumns.end(),
                                     [](const Column& column) { return column.language == gameLanguageType; });
    return column == kColumns.end() ? none : row->*column->text;
}

const std::vector<LanguageTypeEnum>& L10NMgr::ValidLanguageList() {
    return validLanguageList;
}

const std::vector<LanguageTypeEnum>& L10NMgr::AllLanguageList() {
    return allLanguageList;
}

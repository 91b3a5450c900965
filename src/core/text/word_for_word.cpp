/*
 * Finds a Chinese text's id in a table and asks `L10NMgr` for that id's text, with the Chinese
 * itself as the fallback.
 */
#include "core/text/word_for_word.h"

#include <functional>
#include <map>

#include "config/rows/player_rows.h"
#include "core/text/l10n_mgr.h"
#include "core/text/language_type.h"
#include "core/text/text_data_set.h"

namespace {
using Ids = std::map<std::string, int, std::less<>>;

Ids ReadIds() {
    Ids ids;
    const auto rows = LoadResource<TextDataSet>("texts/word_for_word");
    if (!rows) return ids;
    // If two rows have the same Chinese text, `emplace` keeps the id of the first.
    for (const TextTableData& row : rows->GetAllData()) ids.emplace(row.CN, row.id);
    return ids;
}
}  // namespace

std::string InGameLanguage(std::string_view chinese) {
    if (L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese) return std::string(chinese);
    // Read once, at the first call in a language other than Chinese, and kept from then on.
    static const Ids ids = ReadIds();
    const auto found = ids.find(chinese);
    std::string text = found == ids.end() ? "" : L10NMgr::GetText(found->second);
    return text.empty() ? std::string(chinese) : text;
}

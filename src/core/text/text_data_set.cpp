/*
 * Stores text rows and finds them by id. `dataDic` is an index of pointers into `dataList`, built
 * when first needed. Any change to the list can move or destroy rows, so `SetData` and
 * `AddMissing` clear the index afterwards, and the next lookup builds it again. Pointers returned
 * by `GetDataByID` become invalid in the same way.
 */
#include "core/text/text_data_set.h"

#include <algorithm>
#include <iterator>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/rows/player_rows.h"
#include "engine/base/debug.h"

namespace {
/// Reads a file of texts, which is a JSON array of rows.
AssetPtr ReadTexts(std::string_view, std::string_view, std::string bytes) {
    const RecordFormat& format = FormatOf<TextTableData>();
    JsonReader json(bytes);
    std::vector<TextTableData> rows;
    json.ReadArray([&] {
        const AnyRecord row = format.Read(json);
        if (!row) json.Fail("a text");
        // `row` owns the record as an untyped object. The cast relies on `format` being that of
        // `TextTableData`.
        rows.push_back(std::move(*static_cast<TextTableData*>(row.get())));
    });
    return std::make_shared<TextDataSet>(std::move(rows));
}
const AssetReader reader{typeid(TextDataSet), ".json", &ReadTexts};
}  // namespace

// The constructors and destructor are defined here, where `TextTableData` is complete, as the
// vector of rows requires.
TextDataSet::TextDataSet() = default;
TextDataSet::TextDataSet(std::vector<TextTableData> rows) : dataList(std::move(rows)) {}
TextDataSet::~TextDataSet() = default;

const TextTableData* TextDataSet::GetDataByID(int id) const {
    ComplainWhenEmpty();
    if (dataDic.empty()) FillIndex();
    const auto found = dataDic.find(id);
    if (found != dataDic.end()) return found->second;
    // An unknown id is logged at each lookup, and the caller gets null.
    Debug::LogErrorFormat("{0}中数据表中不包含此ID{1}", "TextTableData", id);
    return nullptr;
}

const std::vector<TextTableData>& TextDataSet::GetAllData() const {
    ComplainWhenEmpty();
    return dataList;
}

void TextDataSet::SetData(std::vector<TextTableData> rows) {
    dataList = std::move(rows);
    dataDic.clear();
}

// Rows that are already present win over those of `other`. If this set holds id 1 and `other`
// holds 1 and 2, only 2 is copied.
void TextDataSet::AddMissing(const TextDataSet& other) {
    if (dataDic.empty()) FillIndex();
    std::vector<TextTableData> missing;
    std::copy_if(other.dataList.begin(), other.dataList.end(), std::back_inserter(missing),
                 [this](const TextTableData& row) { return !dataDic.contains(row.id); });
    dataList.insert(dataList.end(), std::make_move_iterator(missing.begin()), std::make_move_iterator(missing.end()));
    // The insertion may have moved the rows, and the index lacks the new ones.
    dataDic.clear();
}

void TextDataSet::FillIndex() const {
    dataDic.reserve(dataList.size());
    for (const TextTableData& row : dataList) {
        // The first row with an id wins. Later duplicates are logged and can't be found by id, but
        // stay in `dataList`.
        if (!dataDic.try_emplace(row.id, &row).second) {
            Debug::LogErrorFormat("{0}表中Id{1}重复", "TextTableData", row.id);
        }
    }
}

void TextDataSet::ComplainWhenEmpty() const {
    if (dataList.empty()) Debug::LogError("TextTableData未导入Asset");
}

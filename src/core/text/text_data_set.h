#pragma once

#include <unordered_map>
#include <vector>

#include "engine/assets/asset.h"

struct TextTableData;

/// The text table: a row for each text id, with a column for each language.
class TextDataSet : public Asset {
public:
    TextDataSet();
    explicit TextDataSet(std::vector<TextTableData> rows);
    ~TextDataSet() override;

    /// Returns null and logs an error if there is no such text. If two rows have the same id, the first one counts.
    const TextTableData* GetDataByID(int id) const;
    const std::vector<TextTableData>& GetAllData() const;
    void SetData(std::vector<TextTableData> rows);
    /// Adds the rows of `other` whose ids this table lacks.
    void AddMissing(const TextDataSet& other);

private:
    void FillIndex() const;
    void ComplainWhenEmpty() const;

    std::vector<TextTableData> dataList;
    mutable std::unordered_map<int, const TextTableData*> dataDic;  // filled at the first lookup
};

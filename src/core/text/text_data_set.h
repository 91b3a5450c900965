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

    /// Null and an error line when there is no such text. Of two rows with one id the first counts.
    const TextTableData* GetDataByID(int id) const;
    const std::vector<TextTableData>& GetAllData() const;
    void SetData(std::vector<TextTableData> rows);
    /// Takes the rows whose ids this table lacks.
    void AddMissing(const TextDataSet& other);

private:
    void FillIndex() const;
    void ComplainWhenEmpty() const;

    std::vector<TextTableData> dataList;
    mutable std::unordered_map<int, const TextTableData*> dataDic;  // filled at the first lookup
};

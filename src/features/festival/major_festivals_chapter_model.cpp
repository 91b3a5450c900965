#include "features/festival/major_festivals_chapter_model.h"

constinit int MajorFestivalsChapterModel::CurrentChapterIndex = 0;

MajorFestivalsChapterInfo& MajorFestivalsChapterModel::CurrentChapterInfo() {
    static auto* info = new MajorFestivalsChapterInfo;
    return *info;
}

RowPtr<EventLevelData> MajorFestivalsChapterModel::CurrentLevelData() {
    return {};  // STUB
}

RowPtr<EventLevelData> MajorFestivalsChapterModel::NextLevelData() {
    return {};  // STUB
}

bool MajorFestivalsChapterModel::IsCache() {
    return CurrentChapterInfo().cache_type == 1;  // STUB
}

const std::vector<int>& MajorFestivalsChapterModel::ServerRecordTask() {
    static const std::vector<int> none;
    return none;  // STUB
}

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

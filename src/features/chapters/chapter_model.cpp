#include "features/chapters/chapter_model.h"

int ChapterModel::ChapterTotalStartCount() {
    return 0;
}
void ChapterModel::AddChapterScore(int) {}

#include "features/chapters/chapter_model.h"

int ChapterModel::ChapterTotalStartCount() {
    return 0;
}
void ChapterModel::AddChapterScore(int) {}

constinit Event<void(int, int)> ChapterModel::Event_ChapterTimeChange;

int ChapterModel::TotalTimeCount() {
    return 0;
}
int ChapterModel::TimerCount() {
    return 0;
}
void ChapterModel::SetTimerCount(int) {}

ChapterState ChapterModel::ChapterStatus() {
    return ChapterState::None;
}

#include "features/chapters/chapter_model.h"

#include "config/chapter_rows.h"
#include "config/table_data_mgr.h"

void ChapterModel::LoadDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Chapter_data>&) {}  // STUB
bool ChapterModel::PriorityLoadChapter() {
    return false;  // STUB
}
void ChapterModel::ChapterBeforeTheGameStartsToContinue() {}  // STUB

static constinit ChapterState status = ChapterState::None;

int ChapterModel::ChapterTotalStartCount() {
    return 0;  // STUB
}
void ChapterModel::AddChapterScore(int) {}  // STUB

constinit Event<void(int, int)> ChapterModel::Event_ChapterTimeChange;

int ChapterModel::TotalTimeCount() {
    return 0;  // STUB
}
int ChapterModel::TimerCount() {
    return 0;  // STUB
}
void ChapterModel::SetTimerCount(int) {}  // STUB

ChapterState ChapterModel::ChapterStatus() {
    return status;
}

void ChapterModel::SetChapterStatus(ChapterState state) {
    status = state;
    Event_ChapterStateChangeNotice(state);
}
constinit Event<void(ChapterState)> ChapterModel::Event_ChapterStateChangeNotice;
constinit int ChapterModel::CurrentChapterIndex = 0;

LocalChapterInfo& ChapterModel::CurrentChapterInfo() {
    static auto* info = new LocalChapterInfo;
    return *info;
}

RowPtr<LevelData> ChapterModel::CurrentLevelData() {
    return TableDataMgr::GetSingleLevelData(CurrentChapterIndex);
}

void ChapterModel::CheckGameSucceed() {}  // STUB

int ChapterModel::RemainingDiamondAcquisitions() {
    return 0;  // STUB
}

constinit Event<void(ChapterEventType)> ChapterModel::Event_ChapterEventNotice;

bool ChapterModel::IsChallengeChaper() {
    return false;  // STUB
}

bool ChapterModel::IsCache() {
    return CurrentChapterInfo().has_cache > 0;
}

#include "features/chapters/chapter_chest_model.h"

#include <algorithm>

#include "core/time/timer_mgr.h"

void ChapterChestModel::InitDataFromServer(const GameProto::Level_treasure_box_info&) {}  // STUB

int ChapterChestData::TimeLeft() const {
    return std::max(timeStamp - TimerMgr::GetSeconds(), 0);
}

std::map<int, ChapterChestData>& ChapterChestModel::ChapterChestDic() {
    static std::map<int, ChapterChestData> chests;
    return chests;
}

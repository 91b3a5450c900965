// The part of `GlobalVariable` that gives the rewards of activities.

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

/// Splits rewards into single ones: 3 gems become 3 lines with 1 gem each. Does not split counts above 1000.
static void SplitLines(std::vector<ShowObjectData>& lines) {
    constexpr int kMostLines = 1000;
    // `given` is fixed before lines are appended, so the loop does not visit the new ones.
    for (std::size_t i = 0, given = lines.size(); i < given; ++i) {
        // Both values are read before `insert`, which may move the lines in memory. A count of
        // 1000 gives 999 more and is split; 1001 gives 1000 and stays whole, as do counts of 1 and
        // below.
        const int id = lines[i].id, more = lines[i].count - 1;
        if (more < 1 || more >= kMostLines) continue;
        lines[i].count = 1;
        lines.insert(lines.end(), static_cast<std::size_t>(more), ShowObjectData(id, 1));
    }
}

// Books the materials, sends the ball home if there is one, and then shows everything in one list.
// `split` changes only the display, because the counts are booked before the lines are split.
void GlobalVariable::AddServerGameCommonReward(const GameProto::Game_common_reward_response& response, bool split) {
    const GameProto::Reward_data& reward = response.reward();
    std::vector<ShowObjectData> lines;
    for (const auto& material : reward.material()) {
        ComUtil::ChangeDirectModificationData(static_cast<int>(material.data_type()), material.count());
        lines.emplace_back(static_cast<int>(material.data_type()), material.count());
    }
    if (reward.has_floating()) {
        const auto& ball = reward.floating();
        const auto contents = DataConvert::GetShowDataFromTrophyBall(ball);
        // The contents are only listed for display here; the ball itself goes home with its record
        // below.
        lines.insert(lines.end(), contents.begin(), contents.end());
        const auto record = DataConvert::ToMapObjectGameData(ball, 0, 0);
        record->id = DataConvert::CalculateTrophyBallID(ball);
        TrophyBallMgr::SendHome(record);
    }
    if (split) SplitLines(lines);
    ComUtil::ShowObtained(std::move(lines));
}

// Tests the rules of alliances.

#include <set>

#include "server/features/league/league.h"
#include "server/world/leagues.pb.h"
#include "small_world.h"

using namespace Server;

namespace {

class Alliances : public SmallWorld {
protected:
    Alliances() { ClockControl::SetDate(kWeekStart * 1000); }

    ServerSave::SharedLeague& JoinOneOfLevel(unsigned level) {
        ServerSave::SharedLeague& league = *Leagues(*world).front();
        league.mutable_base()->set_level(level);
        league.mutable_data()->clear_level_data();
        for (auto& technology : *league.mutable_data()->mutable_black_tech()->mutable_list())
            technology.set_level(level);
        JoinLeague(*world, Me(), league);
        return league;
    }
    void GoTo(std::int64_t time) {
        ClockControl::SetDate(static_cast<double>(time) * 1000);
        League::CatchUpAll(*world);
    }
    static constexpr std::int64_t kWeekStart = StartOfDay(kNoon) + kWeek;  ///< the bosses return at this time
};

TEST_F(Alliances, ACompletedTaskCountsAtMidnightIfItsMemberIsStillThere) {
    constexpr unsigned kFourMerges = 5, kSprout = 10101;
    const struct {
        unsigned merges;
        bool hasLeft, isCounted;
    } cases[] = {{4, false, true}, {3, false, false}, {4, true, false}};
    std::int64_t day = kWeekStart;
    for (const auto& [merges, hasLeft, isCounted] : cases) {
        GoTo((day += kDay) + 12 * kHour);
        ServerSave::SharedLeague& league = JoinOneOfLevel(3);
        auto& record = *league.mutable_data()->mutable_task_data()->add_member_data();
        record.set_user_id(Me().Id());
        record.set_task_id(kFourMerges);
        record.set_process(merges);
        if (hasLeft) LeaveLeague(*world, Me());
        Me().Mail().clear_common_list();
        GoTo(day + kDay);
        GameProto::Alliance_task_event late;
        late.set_type(GameProto::ACT_TASK_TYPE_FINISH);
        late.set_task_id(kFourMerges);
        GameProto::Alliance_task_response reply;
        reply.ParseFromString(Send(CmdProto::AllianceCmdActTask, late));
        EXPECT_NE(reply.status(), GameProto::GAME_COMMON_STATUS_SUCCESS) << "must not be paid twice";
        int sprouts = 0;
        for (const auto& mail : Me().Mail().common_list().list())
            sprouts += static_cast<int>(std::ranges::count(mail.reward_list(), kSprout, &GameProto::Common_item::id));
        EXPECT_EQ(sprouts, isCounted ? 1 : 0) << merges << (hasLeft ? ", has left" : "");
    }
}

}  // namespace

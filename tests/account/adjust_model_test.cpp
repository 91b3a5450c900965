/*
 * Checks which attribution events are sent for milestones, player levels and purchases. The
 * fixture subscribes to the model's event and collects the results in `sent`, which the tests
 * compare with expected names or tokens. The purchase test sets the platform and the end of the
 * new-player period before each purchase.
 */
#include "account/analytics/adjust_model.h"

#include <gmock/gmock.h>

#include "core/app/running_game.h"
#include "core/build_settings.h"
#include "core/time/timer_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

struct Attribution : testing::Test {
    Attribution() {
        AdjustModel::Event_Track.Add([this](const AttributionEvent& event) { sent.push_back(event); });
    }
    std::vector<AttributionEvent> sent;
};

TEST_F(Attribution, SendsEachMilestoneOnceAndLevelsFrom2To30) {
    for (int i = 0; i < 2; ++i) AdjustModel::SendAdjustEventNoRepeat(AdjustModel::Adjust_Event_Mland_3_Unlock);
    // Levels 2 and 30 are the edges of the range, 1 and 31 lie just outside, so two of the four
    // calls send.
    for (const int level : {1, 2, 30, 31}) AdjustModel::Adjust_PlayerLevel_Up_Event_Send(level);

    std::vector<std::string_view> names;
    for (const AttributionEvent& event : sent) {
        const auto& tokens = AdjustModel::EventNames;
        // The position of a token is also the index of its name, so both tables must keep the same
        // order.
        names.push_back(AdjustModel::EventCNNames.at(std::ranges::find(tokens, event.token) - tokens.begin()));
    }
    EXPECT_THAT(names, ElementsAre("Mland_3_Unlock", "Player_Level_2", "Player_Level_30"));
}

TEST_F(Attribution, ReportsPurchasesOfNewPlayersTwiceInTwoStores) {
    const int now = TimerMgr::GetSeconds();
    const std::string_view ordinary = AdjustModel::Adjust_Event_Purchase_Succeed;
    const struct {
        int platform, newUntil;
        std::size_t events;
        std::string_view lastToken;
    } cases[] = {{29, now + 60, 2, BuildSettings::newUserToken29},
                 {49, now + 60, 2, BuildSettings::newUserToken49},
                 {29, now - 60, 1, ordinary},
                 {29, -1, 1, ordinary},
                 {1, now + 60, 1, ordinary}};
    for (const auto& [platform, newUntil, events, lastToken] : cases) {
        sent.clear();
        RunningGame::FinalPlatformType = static_cast<GameProto::Platform_type>(platform);
        PlayerProfile::SaveNewUserEndTime(newUntil);
        AdjustModel::SendPurchaseEvent(6.5f, "77", "12", "3");
        // Stops here on a wrong count, because `back()` of an empty list is undefined.
        ASSERT_EQ(sent.size(), events) << platform << " " << newUntil - now;
        EXPECT_EQ(sent.back().token, lastToken);
        EXPECT_EQ(sent.back().revenue, 6.5f);
        // The price 6.5 is passed on as "6_5", while `revenue` stays a number.
        EXPECT_THAT(sent.back().callbackParameters, ElementsAre(Pair("ticketId", "77"), Pair("uid", "12"),
                                                                Pair("price", "6_5"), Pair("productId", "3")));
    }
}

}  // namespace

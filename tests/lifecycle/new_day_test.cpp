/*
 * Takes one running game through three nights and checks what each new day brings: refilled item
 * limits, lottery tickets and free raids, one more mail and, later, the easter eggs. Each night
 * first uses up the allowances, then passes midnight with a different kind of connection trouble,
 * and only then compares with the amounts noted on the first day. The counts of mails and days
 * carry over from night to night, so the order of the nights matters.
 */
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/player/backpack_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "protocol/messages.h"

namespace {

using Lottery = MajorFestivalsLotteryModel;

constexpr int kMaterial = 9, kChip = 10, kTree = 20101;

class ANewDay : public VeteranGame {
protected:
    /// Lets the player find 1000 of an item on the board, and returns how many of them the daily limit allowed.
    static int Find(int id) {
        // Counting the difference leaves out what the backpack already held. With 20 still
        // allowed, asking for 1000 returns 20, and asking again on the same day returns 0.
        const int before = BackpackModel::GetCount(id);
        BackpackModel::BackPackArticleAdd(id, 1000, {}, kTree, true);
        return BackpackModel::GetCount(id) - before;
    }
};

TEST_F(ANewDay, ResetsDailyLimitsWhileTheGameStaysOpen) {
    Order("festival 1");
    MonthlyActivityModel::RequestMajorDestivalsBaseData();
    WaitFor("the festival", MajorFestivalsModel::IsActivityOpen);
    // buys a month card, for which the player gets a mail each day
    Order(Format("buy {0} 201", static_cast<int>(RechargeProto::RECHARGE_TYPE_NORMAL)));
    CatchUp();
    // Noted before the loop sets both to 0, so the test needs no fixed numbers for a full
    // allowance.
    const int freeRaids = PlunderInitialPromptUIModel::PlunderFreeTimes(), freeTickets = Lottery::RemainMount();
    int mails = MailModel::MailCount();
    ASSERT_EQ(Find(kMaterial), 20);
    ASSERT_EQ(Find(kChip), 20);

    const struct {
        const char* what;
        void (*sleep)();
    } nights[] = {
        {"with a stable connection", [] { SkipTo(1s); }},
        {"with a connection that breaks at the first question",
         [] {
             CutAtNext(CmdProto::GetExtendData);
             SkipTo(1s);
             Reconnect();
         }},
        {"during a silent reconnect",
         [] {
             // Stops two seconds before midnight, so the four seconds below carry the covered game
             // about two seconds into the new day.
             SkipTo(24h - 2s);
             StayCovered();
             Wait(4);
             ReleaseReplies();
             UntilPlaying();
         }},
    };
    int day = 0;
    for (const auto& [what, sleep] : nights) {
        SCOPED_TRACE(what);
        // The limit was used up before the loop or by the previous night's checks, so the 20 found
        // after sleeping can only come from the new day.
        EXPECT_EQ(Find(kMaterial), 0);
        Lottery::SetRemainMount(0);
        PlunderInitialPromptUIModel::SetPlunderFreeTimes(0);
        sleep();
        Wait(0.5);
        EXPECT_EQ(Find(kMaterial), 20);
        EXPECT_EQ(Find(kChip), 20);
        EXPECT_EQ(Lottery::RemainMount(), freeTickets);
        const auto refilled = [&] { return PlunderInitialPromptUIModel::PlunderFreeTimes() == freeRaids; };
        WaitFor("the free raids, which come once all reports have arrived", refilled, 15);
        EXPECT_EQ(MailModel::MailCount(), ++mails);
        const MailData& gift = *MailModel::MailDataList().front();
        EXPECT_THAT(gift.title + gift.content,
                    testing::HasSubstr(L10NMgr::GetText(TableDataMgr::GetSinglePurchaseData(201)->productName)));
        // The counter becomes 1, 2 and 3, so the eggs are expected to be absent after the first
        // night and present after the other two.
        EXPECT_EQ(EasterEggsModel::HaveEaseterEggs, ++day >= 2) << "the easter eggs begin on the third day";
    }
    ExpectSameAfterRestart();
}

}  // namespace

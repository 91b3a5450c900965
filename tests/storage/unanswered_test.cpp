/*
 * Checks how requests without an answer are remembered in the player's database and settled later.
 * `Until` keeps a gift and returns the function that takes its answer; `SettleEach` hands out
 * those whose fate is unknown and drops them. The tests compare what is handed out with what the
 * table `unanswered` holds at each stage.
 */
#include "core/player/unanswered.h"

#include "account/login/reload_after_reconnect.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "engine/scene/frame.h"
#include "net/request.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Gift {
    int id = 0;
};
// Code that walks the described members sees just those in this list, so a new field has to be
// added here as well.
BOOST_DESCRIBE_STRUCT(Gift, (), (id))

constinit int questions = 0;
constexpr Unanswered<Gift> kGifts("Gift", [] { ++questions; });

class UnansweredTest : public StorageTest {
protected:
    UnansweredTest() { LocalCache::Init(kPlayer); }

    static std::vector<int> Settle() {
        std::vector<int> ids;
        kGifts.SettleEach([&](const Gift& gift) { ids.push_back(gift.id); });
        return ids;
    }
};

Answer<> Read(bool isSucceed) {
    return {2, Reply(std::make_shared<GameProto::Game_common_response>()), isSucceed};
}

}  // namespace

TEST_F(UnansweredTest, WhatGetsNoAnswerIsSettledOnce) {
    int heard = 0;
    const auto send = [&](int id) { return kGifts.Until({id}, [&heard](const auto&) { ++heard; }); };
    PlayerRecord<Gift>("Gift").Save({8});  // as an earlier version has kept it
    kGifts.Keep({1});                      // of a run that was killed
    const auto agreed = send(2), refused = send(3), lost = send(4), unreadable = send(5), late = send(6),
               again = send(4);
    // Seven rows are gift 1 and the six sent ones. Gift 8 lies in the older record and is not
    // counted.
    EXPECT_THAT(Query("SELECT count(*) FROM unanswered"), ElementsAre("7")) << "kept before they leave";
    agreed(Read(true));
    refused(Read(false));
    unreadable(Answer<>{.msgID = 2});
    lost(Answer<>());
    again(Answer<>());
    EXPECT_EQ(heard, 5);

    // Gifts 2 and 3 had a readable answer, even though 3 was refused, and 6 is still waiting. The
    // others come in the order in which they were kept, not answered: 4 precedes 5 although its
    // answer came later. The older record follows last.
    EXPECT_THAT(Settle(), ElementsAre(1, 4, 5, 4, 8));
    EXPECT_THAT(Settle(), IsEmpty());
    late(Read(true));
    EXPECT_THAT(Settle(), IsEmpty()) << "a settlement leaves it to its answer";
    RunFrame();
    EXPECT_THAT(Query("SELECT * FROM unanswered"), IsEmpty());

    EXPECT_EQ(questions, 0);
    AskWhatWasLost();
    EXPECT_EQ(questions, 1) << "after a silent reconnect";
}

TEST_F(UnansweredTest, IsDroppedOnlyTogetherWithWhatItsSettlementHasKept) {
    const auto keepBalls = [] { LocalCache::UpdateTable("batter_ball", [](Command& write) { write(1, "ball"); }); };
    kGifts.Keep({1});
    // `Query` has its own connection, so it shows what a kill at this moment would leave: the gift
    // still kept and the ball not yet written. Both changes must become visible together
    // afterwards.
    kGifts.SettleEach([&](const Gift&) {
        keepBalls();
        EXPECT_THAT(Query("SELECT name FROM unanswered"), ElementsAre("Gift")) << "a kill finds all as it was";
        EXPECT_THAT(Query("SELECT * FROM batter_ball"), IsEmpty());
    });
    EXPECT_THAT(Query("SELECT * FROM batter_ball"), ElementsAre("1|ball"));

    kGifts.Keep({1});
    kGifts.Keep({2});
    std::vector<int> settled;
    kGifts.SettleEach([&](const Gift& gift) {
        // One failing gift must not hold up the next, and it is dropped all the same.
        if (gift.id == 1) throw std::runtime_error("unknown gift");
        settled.push_back(gift.id);
    });
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("unknown gift")));
    EXPECT_THAT(settled, ElementsAre(2));
    EXPECT_THAT(Settle(), IsEmpty()) << "it would raise its error at each login";
}

TEST_F(UnansweredTest, ThePurseTellsWhichPricesWerePaid) {
    constexpr int kGems = static_cast<int>(PlayerDataType::CurrentGem);
    const auto setGems = [](int count) {
        PlayerModel::Data().SetCurrentGem(count);
        RunFrame();
    };
    // The load is compared with 110, the last balance before it. With 10 booked it brings 100, and
    // the missing 10 cover the first price but not the second. With 30 booked it brings 80, which
    // covers 10 and 20. Measured from the initial 100, neither case would come out like this.
    for (const auto& [booked, isFirstPaid, isSecondPaid] :
         {std::tuple(0, false, false), {10, true, false}, {30, true, true}}) {
        setGems(100);
        const auto first = UnansweredPrice::Of(kGems, 10), second = UnansweredPrice::Of(kGems, 20);
        const auto answer = kGifts.Until({1}, [](const auto&) {});
        setGems(150);  // the player goes on: he earns some
        setGems(110);  // and buys something else
        answer(Answer<>());
        PlayerModel::Data().SetCurrentGem(110 - booked);  // the load
        EXPECT_EQ(first.IsPaid(), isFirstPaid) << booked;
        EXPECT_EQ(second.IsPaid(), isSecondPaid) << booked;
        // Removes this round's gift, so that the next round starts with nothing kept.
        Settle();
    }
}

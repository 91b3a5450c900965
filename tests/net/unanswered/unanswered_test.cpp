/*
 * Checks the records that outlive a request whose reply never came. Until() saves a record before
 * the request is sent and returns a handler: a reply that can be read removes the record, while a
 * loss or an unreadable reply leaves it for SettleEach(). UnansweredCounts does the same for
 * counters and sends only the part that the server lacks. A deletion reaches the player's database
 * in RunFrame() or at the end of a settlement, so the tests query the database to see what a kill
 * would leave behind.
 */
#include "net/unanswered/unanswered.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "engine/device/preferences.h"
#include "engine/scene/frame.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "net/unanswered/unanswered_counts.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "storage/storage_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Gift {
    int id = 0;
    UnansweredPrice price;
};
BOOST_DESCRIBE_STRUCT(Gift, (), (id, price))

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

TEST_F(UnansweredTest, RequestsWithoutAReplyAreSettledOnce) {
    int heard = 0;
    const auto send = [&](int id) { return kGifts.Until({id}, [&heard](const auto&) { ++heard; }); };
    kGifts.Keep({1});  // a record that a killed run has left
    // Each declarator is complete before the next begins, so the records are stored in this order.
    // With the one from the killed run they make seven.
    const auto agreed = send(2), refused = send(3), lost = send(4), unreadable = send(5), late = send(6),
               again = send(4);
    EXPECT_THAT(Query("SELECT count(*) FROM unanswered"), ElementsAre("7"))
        << "records are saved before the requests are sent";
    agreed(Read(true));
    refused(Read(false));
    unreadable(Answer<>{.msgID = 2});
    lost(Answer<>());
    again(Answer<>());
    EXPECT_EQ(heard, 5);

    // The order is that of the records, not of the losses: 5 failed before 4 did. Record 6 is
    // absent, as its request still waits.
    EXPECT_THAT(Settle(), ElementsAre(1, 4, 5, 4));
    EXPECT_THAT(Settle(), IsEmpty());
    late(Read(true));
    EXPECT_THAT(Settle(), IsEmpty()) << "a request that is still waiting for its reply is not settled";
    RunFrame();
    EXPECT_THAT(Query("SELECT * FROM unanswered"), IsEmpty());

    EXPECT_EQ(questions, 0);
    AskWhatWasLost();
    EXPECT_EQ(questions, 1) << "after a silent reconnect";
}

TEST_F(UnansweredTest, ARecordIsDeletedTogetherWithTheSaveOfItsSettlement) {
    const auto keepBalls = [] { LocalCache::UpdateTable("batter_ball", [](Command& write) { write(1, "ball"); }); };
    kGifts.Keep({1});
    // During the settlement neither the new row nor the deletion may be in the database yet; both
    // must appear together, or a kill in between would settle the gift twice or lose it.
    kGifts.SettleEach([&](const Gift&) {
        keepBalls();
        EXPECT_THAT(Query("SELECT name FROM unanswered"), ElementsAre("Gift"))
            << "a kill at this point must change nothing";
        EXPECT_THAT(Query("SELECT * FROM batter_ball"), IsEmpty());
    });
    EXPECT_THAT(Query("SELECT * FROM batter_ball"), ElementsAre("1|ball"));

    kGifts.Keep({1});
    kGifts.Keep({2});
    std::vector<int> settled;
    kGifts.SettleEach([&](const Gift& gift) {
        // The failure must not stop the next gift, and the record of gift 1 is deleted all the
        // same.
        if (gift.id == 1) throw std::runtime_error("unknown gift");
        settled.push_back(gift.id);
    });
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("unknown gift")));
    EXPECT_THAT(settled, ElementsAre(2));
    EXPECT_THAT(Settle(), IsEmpty()) << "the record would fail again at each login";
}

TEST_F(UnansweredTest, TheCurrentAmountShowsWhichPricesWerePaid) {
    constexpr int kGems = static_cast<int>(PlayerDataType::CurrentGem);
    const auto setGems = [](int count) {
        PlayerModel::Data().SetCurrentGem(count);
        RunFrame();
    };
    const auto buy = [](int id, int price) {
        return kGifts.Until({id, UnansweredPrice::Of(kGems, price)}, [](const auto&) {});
    };
    const std::pair<int, std::vector<int>> cases[] = {{0, {}}, {10, {1}}, {30, {1, 2}}};
    for (const auto& [booked, expected] : cases) {
        SCOPED_TRACE(booked);
        setGems(100);
        const auto first = buy(1, 10), second = buy(2, 20);
        setGems(150);  // the player continues, and earns some gems
        setGems(110);  // then the player buys something else
        first(Answer<>());
        second(Answer<>());
        // The prices are judged by the fall from 110, the amount last held before the loss, and
        // not from 100: if the server took 10, it reports 100, so the first gift (10) is paid and
        // the second (20) is not. At 80 both are.
        PlayerModel::Data().SetCurrentGem(110 - booked);  // the amount that the server sends at the next login
        std::vector<int> paid;
        kGifts.SettleEach([&](const Gift& gift) {
            if (gift.price.IsPaid()) paid.push_back(gift.id);
        });
        EXPECT_EQ(paid, expected);
    }
}

TEST_F(UnansweredTest, ASignOutKeepsOnlyUnansweredRecordsAndOnlyForTheirPlayer) {
    PlayerModel::Data().SetCurrentGem(100);
    const Gift gift{1, UnansweredPrice::Of(static_cast<int>(PlayerDataType::CurrentGem), 10)};
    const auto answered = kGifts.Until({2}, [](const auto&) {});
    kGifts.Until(gift, [](const auto&) {})(Answer<>());
    answered(Read(true));
    LogIn(0);  // signs out in the same frame in which the answer arrived
    RunFrame();
    // Gift 2 is gone although its reply came in the frame of the sign-out; the record of gift 1
    // stays, with its price.
    EXPECT_THAT(Query("SELECT record FROM unanswered WHERE name = 'Gift'"), ElementsAre(ToJson(gift)));

    LogIn(kPlayer + 1);
    LocalCache::Init(kPlayer + 1);
    LocalCache::LoadTable("unanswered");  // creates the table
    PlayerModel::Data().SetCurrentGem(0);
    RunFrame();
    EXPECT_THAT(Query("SELECT * FROM unanswered", "124.db"), IsEmpty());
}

TEST_F(UnansweredTest, OnlyTheMissingPartOfACounterIsSentAgain) {
    const UnansweredCounts kSteps("Steps");
    std::vector<int> sent;
    const auto count = [&](int task, int before, int change) {
        return kSteps.Until({task, 0}, before, change, [](const auto&) {});
    };
    const auto settle = [&](std::map<int, int> servers) {
        sent.clear();
        kSteps.Settle(
            [&](const auto& counter) {
                const auto task = servers.find(counter.first);
                // No value means that the server does not know the counter, as with counter 2
                // here; its record is dropped and nothing is sent.
                return task == servers.end() ? std::nullopt : std::optional(task->second);
            },
            [&](const auto& counter, int missing) {
                sent.push_back(missing);
                count(counter.first, servers.at(counter.first), missing)(Read(true));
            });
        RunFrame();
        return sent;
    };
    // In the last two cases, another device has changed the counter.
    const struct {
        int server;
        std::vector<int> missing;
    } cases[] = {{5, {3}}, {6, {2}}, {8, {}}, {9, {}}, {2, {3}}};
    for (const auto& [server, missing] : cases) {
        SCOPED_TRACE(server);
        // Starting at 4, the changes 1, 1 and 2 aim at 8. Only the first is confirmed, so 3 are
        // open: a server at 5 lacks 3, at 6 it lacks 2 and at 8 nothing. At 2 it would lack 6, but
        // no more than the open 3 are sent.
        const auto booked = count(1, 4, 1), first = count(1, 4, 1), second = count(1, 4, 2), gone = count(2, 7, 1);
        EXPECT_THAT(Query("SELECT count(*) FROM unanswered"), ElementsAre("2")) << "one for each counter";
        booked(Read(true));
        for (const auto& lost : {first, second, gone}) lost(Answer<>());
        // This request still waits during the settlement, which must leave it alone.
        const auto late = count(1, 4, 1);
        EXPECT_EQ(settle({{1, server}}), missing);
        late(Read(true));
        EXPECT_THAT(settle({{1, 0}}), IsEmpty());
        EXPECT_THAT(Query("SELECT * FROM unanswered"), IsEmpty());
    }
}

TEST_F(UnansweredTest, ADecreaseIsSentAgainEvenIfTheServerHasTheIncrease) {
    const UnansweredCounts kBushes("Bushes");
    const std::pair<int, std::vector<int>> cases[] = {{4, {1}}, {6, {-1}}, {5, {}}};
    for (const auto& [server, missing] : cases) {
        SCOPED_TRACE(server);
        const auto count = [&](int change) { return kBushes.Until({1, 0}, 4, change, [](const auto&) {}); };
        // From 4, +2 and -1 aim at 5: a server at 4 has neither change and needs +1, one at 6 has
        // only the rise and needs -1, and one at 5 needs nothing.
        const auto rise = count(2), fall = count(-1);
        rise(Answer<>());
        fall(Answer<>());
        std::vector<int> sent;
        kBushes.Settle([&](const auto&) { return server; }, [&](const auto&, int change) { sent.push_back(change); });
        EXPECT_EQ(sent, missing);
        EXPECT_THAT(Query("SELECT * FROM unanswered"), IsEmpty());
    }
}

TEST_F(UnansweredTest, AnsweredRecordsAreNotSettledAfterAKill) {
    LocalCache::LoadTable("unanswered");  // creates the table
    SQLite::Database(Folders::persistent + "/123.db", SQLite::OPEN_READWRITE)
        .exec(R"(INSERT INTO unanswered VALUES (5, 'Gift', '{"id": 1}'), (6, 'Gift', '{"id": 2}'))");
    // request 6 was answered, but the game was killed before it deleted the record
    Preferences::SetText("AnsweredRows123", R"({"numbers": [6]})");
    EXPECT_THAT(Settle(), ElementsAre(1));
    RunFrame();
    EXPECT_THAT(Query("SELECT * FROM unanswered"), IsEmpty());
    EXPECT_FALSE(Preferences::Has("AnsweredRows123"));
    // The table is empty, but the numbers go on after 6; a number used twice could be taken for
    // one that is already answered.
    EXPECT_EQ(kGifts.Keep({3}), 7);
}

/*
 * Checks how the state of the player changes through PlayerModel and PlayerData, and which events
 * and logged failures come with each change. The fixture swaps the config tables for small ones
 * with round numbers and moves the clock by hand. Tests that need a logged-in player call Load
 * first, which feeds in an answer as the server would send it. They then change one value at a
 * time and compare the amount, the events and the failures.
 */
#include <gmock/gmock.h>

#include "config/tables.h"
#include "core/app/global_variable.h"
#include "core/player/account_data.h"
#include "core/player/player_base_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/timer_mgr.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "lifecycle/login/login_ui_model.h"
#include "protocol/messages.h"
#include "storage/result_table.h"

using testing::ElementsAre;

namespace {
/// A player of level 1 and VIP level 0, who regains an action point every 10 seconds up to 20. A frame lasts a second.
class Player : public testing::Test {
protected:
    void SetUp() override {
        Folders::content = SOURCE_DIR "/content";  // contains the words that are forbidden in names
        ClockControl::UseFixedStep(1, 0);
        // Action points return through timers, which need this component in the scene to run.
        SceneObject::Create("managers").Add<TimerMgr>();
        UseTableTexts({
            {"RoleExpDataTable", R"([{"id": 1, "exp": 10}, {"id": 2, "exp": 20}, {"id": 3, "exp": 30}])"},
            {"VIPDataTable", R"([{"id": 0, "exp": 100, "apLimit": 20, "apRecoverTime": 10},
                                 {"id": 1, "exp": 200, "apLimit": 25, "apRecoverTime": 5, "resourcesLimit": 500}])"},
            {"TaskDataTable", R"([{"id": 1001}])"},
            {"LevelDataTable", R"([{"id": 0}])"},
            {"ConstValueTable", R"([{"id": 101, "value": 8}, {"id": 1301, "value": 60}, {"id": 1605, "value": 5}])"},
        });
        // Leaves some past behind the present moment, so that tests can use times such as 25
        // seconds ago.
        RunSeconds(1000);
    }

    // By default the player has all 20 points that VIP level 0 allows, and a next time of 0 means
    // that no point is due.
    void Load(int ap = 20, int nextAp = 0) {
        GameProto::Player_data player;
        player.set_name("Lin");
        // This is 100 * 65536 + 100, which stands for avatar 100 and frame 100.
        player.set_icon(6553700);
        GameProto::Essential_data essential;
        essential.set_level(1);
        essential.set_coin(900);
        essential.set_stone(50);
        GameProto::AP_data points;
        points.set_ap(static_cast<std::uint32_t>(ap));
        points.set_next_ap_time(static_cast<std::uint64_t>(nextAp));
        // The two 1000s are the ceilings of gold and stone. Lowering the gold ceiling by 400
        // therefore gives 600, and the 500 of VIP level 1 raises both to 1500.
        PlayerModel::LoadGameDataFromServer(1000, 1000, player, essential, points, 0);
    }
    // The frame itself lasts one second, so the jump covers the others. All the time passes within
    // a single frame, and timers have to catch up on several periods at once.
    static void RunSeconds(int count) { ClockControl::Jump(count - 1), RunFrame(); }

    /// Returns a list that collects the values with which the event is raised.
    std::vector<int>& Heard(Event<void(int)>& event) {
        // The list lives on the heap because the handler keeps a reference to it, which must stay
        // valid when the outer vector grows.
        auto& values = heard.emplace_back(std::make_unique<std::vector<int>>());
        event.Add([&values = *values](int value) { values.push_back(value); });
        return *values;
    }

    PlayerData& data = PlayerModel::Data();

private:
    std::vector<std::unique_ptr<std::vector<int>>> heard;
};
}  // namespace

TEST_F(Player, GainsSeveralLevelsAtOnceAndCollectsExperienceAtTheTop) {
    Load();
    std::vector<int> levels;
    // Reading the level inside the handler shows that it is already raised when the event arrives,
    // once for each level gained.
    data.Event_LevelChanged.Add([&] { levels.push_back(data.Level()); });
    // Level 1 takes 10 of the 35 points and level 2 takes 20, which leaves 5 at level 3. There is
    // no row for level 4, so later points just add up, although level 3 lists 30.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentExp, 35);
    EXPECT_THAT(levels, ElementsAre(2, 3));
    EXPECT_EQ(data.CurrentExp(), 5);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentExp, 100);
    EXPECT_EQ(data.CurrentExp(), 105);
    EXPECT_EQ(levels.size(), 2u);
}

TEST_F(Player, AVipLevelRaisesLimitsAndActionPoints) {
    Load();
    std::vector<std::string> order;
    data.Event_StoneCeilingChanged.Add([&](int value) { order.push_back("stone " + std::to_string(value)); });
    data.Event_GoldCeilingChanged.Add([&](int value) { order.push_back("gold " + std::to_string(value)); });
    auto& scores = Heard(data.Event_VIPScoreChange);
    auto& levels = Heard(data.Event_VIPLevelChange);
    // VIP level 0 takes 100 of the 130 points, so level 1 starts with 30. The score event is
    // raised with the full sum first and with the rest afterwards.
    data.SetVipScore(130);
    EXPECT_THAT(order, ElementsAre("stone 1500", "gold 1500"));
    EXPECT_THAT(scores, ElementsAre(130, 30));
    EXPECT_THAT(levels, ElementsAre(1));
    EXPECT_EQ(data.APCeiling(), 25);
    EXPECT_TRUE(TimerMgr::IsTimerOpen(data.ApTimer())) << "the limit has risen above 20 points";
    RunSeconds(5);
    EXPECT_EQ(data.CurrentAP(), 21) << "points return faster";

    // Drops what was logged so far, so that only the next call is counted. Setting the score it
    // already has raises no event but logs one failure.
    TakeLoggedFailures();
    data.SetVipScore(30);
    EXPECT_EQ(scores.size(), 2u);
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
}

TEST_F(Player, RegainsActionPointsWhileAwayAndWhilePlaying) {
    // The point was due 25 seconds ago, and two whole periods of 10 seconds have passed since, so
    // 3 + 1 + 2 = 6. The 5 seconds left over count towards the next point, which is why it arrives
    // after 5 more.
    Load(3, TimerMgr::GetSeconds() - 25);
    EXPECT_EQ(data.CurrentAP(), 6) << "one point when it was due, and two for the periods since then";
    RunSeconds(5);
    EXPECT_EQ(data.CurrentAP(), 7);
    RunSeconds(10);
    EXPECT_EQ(data.CurrentAP(), 8);

    // Pausing stops the timers but not the time. Of the 26 seconds until the check, two periods
    // are complete, so 8 points become 10.
    TimerMgr::Pause();
    RunSeconds(25);
    TimerMgr::Resume();
    RunSeconds(1);
    EXPECT_EQ(data.CurrentAP(), 10) << "the server has counted on while the connection was lost";

    // The old timer is remembered because the next Load starts another one. If both ran, points
    // would return twice as fast.
    const int timer = data.ApTimer();
    Load(19, TimerMgr::GetSeconds() + 4);
    EXPECT_FALSE(TimerMgr::IsTimerOpen(timer)) << "a new login must not leave a second timer running";
    RunSeconds(4);
    EXPECT_EQ(data.CurrentAP(), 20);
    RunSeconds(30);
    EXPECT_EQ(data.CurrentAP(), 20);

    // With a next time of 0, no timer runs even though 19 is below the limit. Spending a point
    // starts it, and a full period passes before the point is back.
    Load(19, 0);
    RunSeconds(30);
    EXPECT_EQ(data.CurrentAP(), 19) << "no point is regained before points are spent";
    data.SetCurrentAP(18);
    RunSeconds(10);
    EXPECT_EQ(data.CurrentAP(), 19);
}

TEST_F(Player, OnlyGoldAndActionPointsStayWithinTheirLimits) {
    // The change is added to the amount, and the result is the amount afterwards. The last two
    // fields count the raised events and the logged failures.
    struct Case {
        PlayerDataType type;
        int change, result, events, errors;
    };
    using enum PlayerDataType;
    // One case adds this to an amount of 1, which does not fit into an int. The result has to stay
    // at the largest value instead of wrapping round.
    constexpr int kMost = std::numeric_limits<int>::max();
    // The cases build on each other, so their order matters. Gold starts at 900: adding 200 stops
    // at 1000, and taking 1001 is refused as a whole. Lowering the ceiling to 600 leaves the 1000
    // untouched, and so does a gain of 50 above that ceiling. Stone and gems may fall below zero,
    // with a failure logged, whereas action points refuse to.
    const Case cases[] = {
        {CurrentGold, 200, 1000, 1, 1},
        {CurrentGold, -1001, 1000, 0, 1},
        {GoldCeiling, -400, 600, 1, 0},
        {CurrentGold, 50, 1000, 1, 1},  // a gain never lowers the amount
        {GoldCeiling, 400, 1000, 1, 0},
        {CurrentGold, -1000, 0, 1, 0},
        {CurrentStone, -80, -30, 1, 1},
        {CurrentGem, 7, 7, 1, 0},
        {CurrentGem, -9, -2, 1, 1},
        {GoldCeiling, 10, 1010, 1, 0},
        {TaskStar, 3, 3, 1, 0},
        {TaskStar, -3, 3, 0, 0},
        {CurrentPhysicalStrength, -21, 20, 0, 1},
        {PhysicalStrengthCeiling, -1, 20, 0, 1},
        {LingShi, -101, -1, 1, 0},
        {LingShi, 2, 1, 1, 0},
        {LingShi, kMost, kMost, 1, 0},
    };
    // Pairs the getter of an amount with the event that reports it. Action points and their
    // ceiling share one event.
    struct Amount {
        int (PlayerData::*get)() const;
        Event<void(int)>* changed;
    };
    const std::map<PlayerDataType, Amount> amounts = {
        {CurrentGold, {&PlayerData::CurrentGold, &data.Event_GoldChange}},
        {CurrentStone, {&PlayerData::CurrentStone, &data.Event_StoneChange}},
        {CurrentGem, {&PlayerData::CurrentGem, &data.Event_DiamondChange}},
        {GoldCeiling, {&PlayerData::GoldCeiling, &data.Event_GoldCeilingChanged}},
        {TaskStar, {&PlayerData::TaskStar, &data.Event_TaskStarCountChanged}},
        {CurrentPhysicalStrength, {&PlayerData::CurrentAP, &data.Event_ActionPowerChanged}},
        {PhysicalStrengthCeiling, {&PlayerData::APCeiling, &data.Event_ActionPowerChanged}},
        {LingShi, {&PlayerData::LingShi, &data.Event_LingShiCountChanged}},
    };
    Load();
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << static_cast<int>(c.type) << " by " << c.change);
        const Amount& amount = amounts.at(c.type);
        int events = 0;
        const auto count = amount.changed->Add([&](int) { ++events; });
        // Clears the failures of earlier steps, so that the count below belongs to this case
        // alone.
        TakeLoggedFailures();
        PlayerModel::ChangePlayerData(c.type, c.change);
        EXPECT_EQ((data.*amount.get)(), c.result);
        EXPECT_EQ(events, c.events);
        EXPECT_EQ(TakeLoggedFailures().size(), static_cast<std::size_t>(c.errors));
        // The handler refers to a counter that ends with this turn of the loop, and several cases
        // use the same event.
        amount.changed->Remove(count);
    }
}

TEST_F(Player, APendingPriceKeepsItsRoomInTheStore) {
    Load();
    // Room is what the store can still take in, here 1000 - 900 = 100 for gold and 1000 - 50 = 950
    // for stone.
    const auto room = [&] {
        return std::pair(data.GoldCeiling() - data.CurrentGold(), data.StoneCeiling() - data.CurrentStone());
    };
    const auto before = room();
    {
        // Reserving takes the price out of the amount at once. The room must not grow by that, so
        // with 700 gold left the ceiling has to read 800 until the price is returned at the end of
        // this block.
        const Reserved gold(DMDataID::Gold, 200), stone(DMDataID::Stone, 20);
        EXPECT_EQ(data.CurrentGold(), 700);
        EXPECT_EQ(room(), before) << "a refused price is returned to the store";
    }
    EXPECT_EQ(room(), before);
    EXPECT_EQ(data.CurrentGold(), 900);
}

TEST_F(Player, ARefusedPriceIsAddedBackToTheShownAmount) {
    Load();
    int shown = 0;
    data.Event_GoldChange.Add([&](int) { shown = data.CurrentGold(); });
    // The price leaves 700, and the gain makes it 710. Release adds the 200 to that amount instead
    // of restoring the 900 from before, and it raises the event so that the display follows.
    Reserved price(DMDataID::Gold, 200);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, 10);
    EXPECT_EQ(shown, 710);
    price.Release();
    EXPECT_EQ(shown, 910);
}

TEST_F(Player, RaisesCurrencyEventsBeforeTheChangeAndAmountEventsAfterIt) {
    Load();
    std::vector<int> asked;
    // This event carries the requested change, even 0, and the gold is still 900 when it comes.
    // The amount event carries what was really gained: 100 of the 200, as the ceiling is 1000, and
    // nothing for a change of 0.
    const auto asking = PlayerModel::Event_CurrencyChange.Add([&](PlayerDataType, int count) {
        asked.push_back(count);
        EXPECT_EQ(data.CurrentGold(), 900);
    });
    auto& gold = Heard(data.Event_GoldChange);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, 0);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, 200);
    EXPECT_THAT(asked, ElementsAre(0, 200));
    EXPECT_THAT(gold, ElementsAre(100));
    EXPECT_EQ(TakeLoggedFailures().size(), 1u) << "more than the limit is logged";

    // The handler insists on 900 gold, which no longer holds, so it has to go before further
    // changes.
    PlayerModel::Event_CurrencyChange.Remove(asking);
    std::vector<int> trophies;
    data.Event_TrophyCountChanged.Add([&] { trophies.push_back(data.TrophyCount()); });
    PlayerModel::ChangePlayerData(PlayerDataType::TrophyMount, 3);
    // Trophies drop to 3 - 5 = -2 first and are then set to 0, and listeners hear of both steps.
    PlayerModel::ChangePlayerData(PlayerDataType::TrophyMount, -5);
    EXPECT_THAT(trophies, ElementsAre(3, -2, 0));
}

TEST_F(Player, ExperienceCountsOnlyOnTheHomeMap) {
    Load();
    for (const auto& [state, exp] :
         {std::pair(GameState::LevelModel, 0), {GameState::PlunderMode, 0}, {GameState::MainSceneMode, 5}}) {
        // The same 5 points are offered in each state and count only in the last one. They are
        // fewer than the 10 that level 1 needs, so the level does not interfere.
        GlobalVariable::SetGameState(state);
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_EXP, GameProto::AFFECT_MATERIAL_TYPE_NULL, 5);
        EXPECT_EQ(data.CurrentExp(), exp);
    }
}

TEST_F(Player, FirstNewNameIsFree) {
    Load();
    data.SetCurrentGem(100);
    // The loaded name is "Lin" already, so this neither counts as a change nor uses up the free
    // one.
    PlayerModel::ModifyName("Lin", true);
    EXPECT_EQ(data.ChangeNameCount(), 0) << "the name has not changed";
    PlayerModel::ModifyName("Mei", true);
    EXPECT_EQ(data.CurrentGem(), 100);
    // The second real change costs 60 gems, so 100 become 40. The last call passes false and sets
    // the name without a price and without counting.
    PlayerModel::ModifyName("Lan", true);
    EXPECT_EQ(data.CurrentGem(), 40);
    PlayerModel::ModifyName("Hua", false);
    EXPECT_EQ(data.CurrentGem(), 40);
    EXPECT_EQ(data.ChangeNameCount(), 2);
    EXPECT_EQ(data.UserName(), "Hua");
}

TEST_F(Player, IdFollowsTheAccount) {
    EXPECT_EQ(data.UserID(), 0);
    const auto account = std::make_shared<AccountData>();
    account->userID = 7;
    LoginUIModel::SetUserAccount(account);
    EXPECT_EQ(data.UserID(), 7);
    // The id is written into the shared account object, so both the player and the holder of the
    // account see 8. Once the account is taken away, setting an id has no effect on the player,
    // who reads 0.
    LoginUIModel::SetUserID(8);
    EXPECT_EQ(data.UserID(), 8);
    EXPECT_EQ(account->userID, 8);
    LoginUIModel::SetUserAccount(nullptr);
    LoginUIModel::SetUserID(9);
    EXPECT_EQ(data.UserID(), 0);
}

TEST_F(Player, AvatarAndFrameAreStoredInOneNumber) {
    Load();
    EXPECT_EQ(data.AvatarID(), 100);
    EXPECT_EQ(data.AvatarBoxID(), 100);
    // Returns false because Load has already set both to 100. The next pair is stored as 3 * 65536
    // + 7 = 196615.
    EXPECT_FALSE(PlayerModel::ChangeAvatarOrAvatarFrame(100, 100));
    EXPECT_TRUE(PlayerModel::ChangeAvatarOrAvatarFrame(3, 7));
    EXPECT_EQ(data.AvatarAndAvatarBox(), 196615);
    EXPECT_EQ(GlobalVariable::DeserializeAvtarAndAvatarFrame(196615), (AvatarAndFrame{3, 7}));
}

TEST_F(Player, IsRestoredFromTheLocalDatabase) {
    // Of several rows the last one counts. The number of action points is given as text and must
    // still be read as 4. Its time stamp lies one second back, so one point is added, while the
    // next is not due for the 5 seconds of VIP level 1.
    const ResultTable table({"name", "level", "vip_level", "currentGold", "currentAP", "timeStamp"},
                            {{std::string("old"), std::int64_t(9), {}, {}, {}, {}},
                             {std::string("Lin"), std::int64_t(2), std::int64_t(1), std::int64_t(70), std::string("4"),
                              std::int64_t(TimerMgr::GetSeconds() - 1)}});
    data.InitializeCacheData(table);
    EXPECT_EQ(data.UserName(), "Lin");
    EXPECT_EQ(data.Level(), 2);
    EXPECT_EQ(data.CurrentGold(), 70);
    EXPECT_EQ(data.CurrentAP(), 5);
    EXPECT_EQ(data.APCeiling(), 25);
}

TEST_F(Player, OthersAreInactiveAfterThirtyDays) {
    // Thirty days in seconds: 30 * 86400.
    constexpr int kMonth = 2'592'000;
    // Without this step, going back a month would lead to a time below zero, and 0 already means
    // that no offline time is known.
    RunSeconds(kMonth);
    const auto awaySince = [](int serverSecond) {
        const GameProto::Player_data player;
        GameProto::Essential_data essential;
        essential.set_offline_time(static_cast<std::uint64_t>(serverSecond));
        return PlayerBaseData(7, &player, essential).IsInactive();
    };
    // Exactly thirty days count as inactive, and one second less does not.
    EXPECT_TRUE(awaySince(TimerMgr::GetSeconds() - kMonth));
    EXPECT_FALSE(awaySince(TimerMgr::GetSeconds() - kMonth + 1));
    EXPECT_FALSE(awaySince(0));
    EXPECT_FALSE(PlayerBaseData(7, nullptr, {}).IsInactive());
}

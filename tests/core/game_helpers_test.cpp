/*
 * Checks the helpers that many features share: name and chat input, display texts, raid ranks,
 * drawing layers, rewards and prices. Config rows come from small JSON texts given to
 * `UseTableTexts`, while display texts and blocked words come from the shipped content folder. The
 * reward tests change the one global player, so their amounts build on what that player already
 * owns. Errors that a test provokes are fetched with `TakeLoggedFailures`, which also empties the
 * list for the next check.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "config/tables.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/text/text_color_mgr.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/layers.h"
#include "engine/draw/mesh.h"
#include "engine/motion/particles.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"

using testing::ElementsAre;

namespace {
void UseContent() {
    // `SOURCE_DIR` has to be a string literal from the build, since it is joined with the folder
    // name at compile time.
    Folders::content = SOURCE_DIR "/content";
    L10NMgr::Init();
}
}  // namespace

TEST(GameState, EveryChangeIsLoggedAndRaisesTheEvent) {
    std::vector<std::string> lines;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { lines.emplace_back(text); });
    std::vector<GameState> told;
    GlobalVariable::Event_GameStateChange.Add([&](GameState state) { told.push_back(state); });
    // This sets the state that is already active. It is logged and announced like a real change,
    // so listeners must cope with equal old and new states.
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    GlobalVariable::SetGameState(GameState::LevelModel);
    SetLogCallback(nullptr);
    EXPECT_THAT(told, ElementsAre(GameState::MainSceneMode, GameState::LevelModel));
    EXPECT_THAT(lines, ElementsAre(testing::HasSubstr("GameState变化 MainSceneMode -> MainSceneMode"),
                                   testing::HasSubstr("GameState变化 MainSceneMode -> LevelModel")));
}

TEST(Input, RefusesCharactersThatNamesMayNotContain) {
    // After 49 letters a name still takes a `b` but not a 龙, while chat takes a 龙 even after 98
    // letters. A refused character comes back as U'\0'.
    const std::string almostFull(49, 'a');
    EXPECT_EQ(GlobalVariable::OnValidateInput(almostFull, 49, 'b'), U'b');
    EXPECT_EQ(GlobalVariable::OnValidateInput(almostFull, 49, U'龙'), U'\0');
    EXPECT_EQ(GlobalVariable::OnChatValidateInput(almostFull + almostFull, 98, U'龙'), U'龙');
    for (const char32_t c : std::u32string_view(U"'\"@;\\<>|{}%&")) {
        EXPECT_EQ(GlobalVariable::OnValidateInput("", 0, c), U'\0');
        EXPECT_EQ(GlobalVariable::OnChatValidateInput("", 0, c), U'\0');
    }
    // Full-width digits and accented letters do not count, so a check for letters and digits of
    // all Unicode would be too generous here.
    EXPECT_FALSE(GlobalVariable::IsNumberOrLetter(U'５'));
    EXPECT_FALSE(GlobalVariable::IsNumberOrLetter(U'é'));
}

TEST(Input, FindsBlockedWordsBehindPunctuation) {
    // Without a readable word list nothing is blocked, and one failure is logged. The failed
    // attempt is not remembered: once the folder is right, the next check finds the words.
    Folders::content = "nowhere";
    EXPECT_EQ(GlobalVariable::CheckWordBlock("GameMaster"), "");
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    UseContent();
    // Case, spaces and punctuation are ignored, so this is compared as "iamagamemaster". The
    // result is the word as the list spells it, not as the player typed it. "Game of masters"
    // passes because the letters of "of" remain in between.
    EXPECT_EQ(GlobalVariable::CheckWordBlock("I am a g_a.m e&MASTER!"), "GameMaster");
    EXPECT_EQ(GlobalVariable::CheckWordBlock("官 方·客服 1"), "官方客服");
    EXPECT_EQ(GlobalVariable::CheckWordBlock("Game of masters"), "");
    EXPECT_EQ(GlobalVariable::CheckWordBlock(""), "");
}

TEST(DisplayTexts, FormatTimesAndNumbers) {
    UseContent();
    using G = GlobalVariable;
    // Expected texts are built from the same ids as the real ones, so a change of wording in the
    // content does not break the test.
    const auto text = [](int id, auto... values) { return Format(L10NMgr::GetText(id), values...); };
    EXPECT_EQ(G::GetTimeStr(59.9f), "00:59");
    EXPECT_EQ(G::GetTimeStr(3600), "01:00:00");
    EXPECT_EQ(G::GetTimeStr(86400), text(29500020, 1));
    EXPECT_EQ(G::GetShieldTimeStr(999 * 3600), "999:00:00");
    EXPECT_EQ(G::GetShieldTimeStr(999 * 3600 - 60), "998:59:00");
    // 90061 seconds are 1 day, 1 hour, 1 minute and 1 second; only the two largest units are
    // shown.
    EXPECT_EQ(G::GetMajorTimeStr(90061), text(31200048, 1, 1));
    EXPECT_EQ(G::GetMajorTimeStr(59), text(31200051, 59));
    EXPECT_EQ(G::GetMSUITimeStr(3661), text(33300003, 1, 1));
    EXPECT_EQ(G::GetPlunderTimeStr(599), text(29700002));
    EXPECT_EQ(G::GetPlunderTimeStr(600), text(29700003, 10));
    // One decimal is shown, and whole values such as 1000 have none. 99,999 is rounded up to
    // 100.0K, but 999,999 stays at 999.9K, since rounding would give 1000.0K. 3e9 keeps its ".0",
    // unlike 2e9, which still fits into a 32-bit int.
    const std::pair<float, const char*> numbers[] = {
        {999, "999"},        {1000, "1K"},        {1500, "1.5K"}, {99'999, "100.0K"}, {999'949, "999.9K"},
        {999'999, "999.9K"}, {2'500'000, "2.5M"}, {3e9f, "3.0B"}, {2e9f, "2B"},       {1e12f, "999B+"}};
    for (const auto& [number, shown] : numbers) EXPECT_EQ(G::IntToString(number), shown);
}

TEST(RaidRanks, TiersHaveFiveLevels) {
    UseContent();
    UseTableTexts({{"RankDataTable", R"([{"id": 1, "needScore": 100}, {"id": 2, "needScore": 200},
                                         {"id": 5, "needScore": 500}, {"id": 6, "needScore": 600},
                                         {"id": 36, "needScore": 9000}])"},
                   {"RankRewardDataTable", R"([{"id": 1, "rankID": 2, "range": [1, 1]},
                                               {"id": 2, "rankID": 1, "range": [1, 1]},
                                               {"id": 3, "rankID": 1, "range": [2, 10]},
                                               {"id": 4, "rankID": 1, "range": [5001, 9999]}])"}});
    const std::pair<int, const char*> levels[] = {{0, "I"}, {100, "I"}, {599, "V"}, {600, "I"}, {9000, "I"}};
    for (const auto& [score, level] : levels) EXPECT_EQ(GlobalVariable::GetPlunderGrade(score).level, level);
    // The -1 shows whether the call writes to `current`; a score of 99 is below the first rank and
    // leaves it alone.
    int current = -1, target = -1;
    GlobalVariable::GetPlunderNextGrade(99, 1, current, target);
    EXPECT_EQ(current, -1);
    // A score of 250 reaches rank 2, and one step further is rank 3. Its level is known although
    // the table has no row 3.
    EXPECT_EQ(GlobalVariable::GetPlunderNextGrade(250, 1, current, target).level, "III");
    EXPECT_EQ(std::pair(current, target), std::pair(2, 3));
    // Rank 36 plus one step would be 37, but the target is limited to the number of rows, which is
    // 5 here.
    GlobalVariable::GetPlunderNextGrade(9000, 1, current, target);
    EXPECT_EQ(target, 5) << "there are no more ranks than rows";

    Folders::content = SOURCE_DIR "/content";
    L10NMgr::Init();
    EXPECT_EQ(GlobalVariable::GetRankingString({2, 10}).title, L10NMgr::GetText(29500008));
    EXPECT_EQ(GlobalVariable::GetRankingString({2, 10}).places, Format(L10NMgr::GetText(29500017), "2~10"));
    // The last range is open: a text replaces its upper end, 9999.
    EXPECT_EQ(GlobalVariable::GetRankingString({5001, 9999}).places,
              Format(L10NMgr::GetText(29500017), "5001~" + L10NMgr::GetText(29500019)));
    EXPECT_EQ(GlobalVariable::GetRankingString({77, 78}).title, "");
}

TEST(RarityColor, IsBlackForUnknownRarities) {
    EXPECT_EQ(GlobalVariable::RarityToColor(0), GlobalVariable::RarityToColor(1));
    EXPECT_EQ(GlobalVariable::RarityToColor(7), HexColor(0xd800cb));
    // Drops earlier failures, so that the list below holds just the one for rarity 8.
    TakeLoggedFailures();
    EXPECT_EQ(GlobalVariable::RarityToColor(8), (Color{0, 0, 0, 1}));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("Rarity:8 has no correspond color")));
}

TEST(LineUpPower, AddsThePowerOfAllFighters) {
    // Creature 10003 gets no row here and adds nothing, like the empty slot below: 100 + 200 + 0 =
    // 300.
    UseTableTexts({{"AllianceScienceDataTable", R"([{"id": 1}])"},
                   {"MonsterAttributesDataTable",
                    R"([{"id": 10001, "fightingValue": 100}, {"id": 10002, "fightingValue": 200}])"}});
    std::vector<PlunderLineUpData> creatures(3);
    for (std::size_t i = 0; i < creatures.size(); ++i) {
        const auto row = boost::make_local_shared<MapObjectData>();
        row->id = 10001 + static_cast<int>(i);
        creatures[i].objectData = row;
    }
    const PlunderLineUpData* slots[] = {&creatures[0], nullptr, &creatures[1], &creatures[2]};
    EXPECT_EQ(GlobalVariable::GetOwnerLineupCombat(slots), 300);
    google::protobuf::RepeatedPtrField<GameProto::Monster_data> others;
    others.Add()->mutable_identity()->set_monster_id(10002);
    // An entry without an identity counts as 0.
    others.Add();
    EXPECT_EQ(GlobalVariable::GetOtherLineupCombat(others, nullptr), 200);
}

TEST(CreatureLayers, MoveAllPartsToAnotherLayerAndBack) {
    SortingLayers().Set({"Default", "ObjectEffect", "Floating", "MapEffect", "UI"});
    SceneObject& creature = SceneObject::Create("creature");
    auto& effect = SceneObject::Create("effect", &creature).Add<ParticleEmitter>();
    auto& body = SceneObject::Create("body", &creature).Add<Mesh>();
    auto& wings = SceneObject::Create("wings", &creature).Add<Mesh>();
    effect.SetSorting(SortingLayers().Number("Floating"), 12);
    body.SetSorting(SortingLayers().Number("ObjectEffect"), 10);
    wings.SetSorting(SortingLayers().Number("MapEffect"), 11);
    // Has to be taken before the change. It also records which parts it belongs to, as
    // `SetLayerData` is not given the creature.
    const LayerSaveData before = GlobalVariable::GetLayerData(creature);

    GlobalVariable::ChageSkeletonLayer(creature, "UI", 100);
    EXPECT_EQ(SortingLayers().Name(body.SortingLayer()), "UI");
    EXPECT_EQ(body.SortingOrder(), 100);
    // The wings' order is 1 above the body's, and their layer is two above the body's, each layer
    // counting 2. This gives 105, so they stay in front although all parts now share one layer.
    EXPECT_EQ(wings.SortingOrder(), 100 + 1 + 2 * 2);
    // This gives 103, between body and wings, just as the effect's old layer lay between theirs.
    EXPECT_EQ(effect.SortingOrder(), 100 + 2 + 2 * 1 - 1) << "effects are not part of the creature's order";

    GlobalVariable::SetLayerData(before);
    EXPECT_EQ(SortingLayers().Name(effect.SortingLayer()), "Floating");
    EXPECT_EQ(effect.SortingOrder(), 12);
    EXPECT_EQ(wings.SortingOrder(), 11);
}

TEST(MiracleItems, AreRecognisedByTheirId) {
    EXPECT_TRUE(GlobalVariable::IsMiracleItem(30309));
    EXPECT_FALSE(GlobalVariable::IsMiracleItem(30409));
}

namespace {
class Rewards : public testing::Test {
protected:
    void SetUp() override {
        UseTableTexts(
            {{"RoleExpDataTable", R"([{"id": 1, "exp": 10}])"}, {"MonsterSkinPieceDataTable", R"([{"id": 1301}])"}});
        // Ids in this list are treated as skin pieces, so 1301 needs no row among the map objects.
        SkinPiecesModel::skinPiecesIdList = {1301};
        data.SetGoldCeiling(1000);
    }
    PlayerData& data = PlayerModel::Data();
};
}  // namespace

TEST_F(Rewards, AmountsAreCreditedImmediately) {
    // Currencies and pieces go straight to the player and leave no trophies. The amount 0 for
    // 20102 is refused with a logged failure. Of the two currencies granted, the result names the
    // later one, id 3.
    const auto granted = ComUtil::AddPlayerData({{1, 100}, {1301, 1}, {3, 5}, {20102, 0}});
    EXPECT_EQ(data.CurrentGold(), 100);
    EXPECT_EQ(data.CurrentGem(), 5);
    EXPECT_TRUE(granted.trophies.empty());
    ASSERT_TRUE(granted.currency);
    EXPECT_EQ(granted.currency->id, 3);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("添加战利品时发现添加物体数量为负值")));
    EXPECT_FALSE(ComUtil::AddPlayerData({}).currency);
}

TEST_F(Rewards, SomeCurrenciesCannotPayAPrice) {
    data.SetCurrentGold(5);
    EXPECT_TRUE(ComUtil::JugeDirectModificationEnough(1, 5));
    EXPECT_FALSE(ComUtil::JugeDirectModificationEnough(1, 6));
    // These two ids are refused even at a price of 0, so the answer does not depend on the amount
    // owned.
    EXPECT_FALSE(ComUtil::JugeDirectModificationEnough(16, 0));
    EXPECT_FALSE(ComUtil::JugeDirectModificationEnough(20101, 0));
    EXPECT_FALSE(ComUtil::JugeDirectModificationListEnough({}));
    EXPECT_FALSE(ComUtil::JugeDirectModificationListEnough({{20101, 99}, {1, 10}}));
    // In a list, 20101 and 18 are passed over and the gold decides. An empty list, however, counts
    // as not payable.
    EXPECT_TRUE(ComUtil::JugeDirectModificationListEnough({{20101, 99}, {1, 5}, {18, 7}}));
}

TEST_F(Rewards, FestivalTicketsExistOnlyDuringTheFestival) {
    // While the festival is closed, these tickets are dropped without being counted.
    ComUtil::ChangeDirectModificationData(DMDataID::ActivityTicket, 3);
    EXPECT_EQ(MajorFestivalsLotteryModel::TicketMount(), 0);
    EXPECT_FALSE(ComUtil::JugeDirectModificationEnough(8, 0));
    EXPECT_TRUE(ComUtil::JugeDirectModificationListEnough({{8, 1}}))
        << "a price list skips tickets while the festival is closed";
}

TEST_F(Rewards, EveryCurrencyHasACountAndAnIcon) {
    using enum DMDataID;
    // Runs over the whole enum, so a new currency without an entry fails here with its id. Numbers
    // that belong to no currency are skipped.
    for (int id = 1; id < static_cast<int>(End); ++id) {
        if (!IsDMDataID(id)) continue;
        const auto currency = static_cast<DMDataID>(id);
        const bool isOnlyShown =
            currency == BigSceneActivityScore || currency == ExchangeActivityScore || currency == QitianleActivePoint;
        EXPECT_EQ(FindCurrency(currency).count == nullptr, isOnlyShown) << id;
        EXPECT_EQ(FindCurrency(currency).icon.empty(), currency == Exp || currency == BigSceneActivityScore) << id;
    }
}

TEST_F(Rewards, PricesAreRedWhileThePlayerCannotPayThem) {
    const Color paper{0.2f, 0.3f, 0.4f, 1};
    Label& price = SceneObject::Create("price").Add<Label>();
    price.SetColor(paper);
    // This also ties the label to the currency: later changes of the amount recolour it without
    // another call. The colour it had before is remembered and returns once the price can be paid.
    TextColorMgr::RefreshText(price, DMDataID::Gem, 30);
    EXPECT_EQ(price.Text(), "30");
    EXPECT_EQ(price.GetColor(), ComUtil::InsufficientSuppliesColor);
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, 30);
    EXPECT_EQ(price.GetColor(), paper);
    price.Object().SetActive(false);
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, -1);
    EXPECT_EQ(price.GetColor(), paper) << "hidden ones wait";
    // The label now follows gold instead of gems, and a price of 0 can be paid.
    TextColorMgr::RefreshText(price, DMDataID::Gold, 0);
    EXPECT_EQ(price.GetColor(), paper);
    price.Object().DestroyNow();
    // The destroyed label must no longer be reached by this change. There is nothing left to
    // compare, so the check is that the call returns normally.
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, 1);
}

TEST(ItemLooks, HaveNamesAndRarities) {
    UseTableTexts({{"VariableDataTable", R"([{"id": 3, "name": 10000003, "quality": 4}])"},
                   {"MapObjectDataTable", R"([{"id": 20101, "rarity": 2, "name": 5}, {"id": 90001, "rarity": 6}])"},
                   {"MonsterSkinPieceDataTable", R"([{"id": 1301, "quality": 3}])"},
                   {"MonsterSkinDataTable", R"([{"id": 9001, "monsterType": 900}])"}});
    SkinPiecesModel::skinPiecesIdList = {1301, 1302};
    // Each id is found in another table. 1302 is a listed piece without a row and 77 is unknown,
    // so both get the default 5. Skin 9001 takes the rarity of its creature's first object: 900 *
    // 100 + 1 = 90001, which has 6.
    const std::pair<int, int> rarities[] = {{3, 4}, {20101, 2}, {1301, 3}, {1302, 5}, {9001, 6}, {77, 5}};
    for (const auto& [id, rarity] : rarities) EXPECT_EQ(ComUtil::GetRarityID(id), rarity) << id;
    EXPECT_EQ(ComUtil::GetNameForId(1302), "未知碎片");
    TakeLoggedFailures();  // clears the expected error about the missing English text
    EXPECT_EQ(ComUtil::GetNameForId(4), "");
    // Here 8 shares the colour of 1, whereas `RarityToColor` logs a failure for it and returns
    // black.
    EXPECT_EQ(ComUtil::GetRarityColor(1), ComUtil::GetRarityColor(8));
    EXPECT_EQ(ComUtil::GetStringAdd(7, "/", 12, "x"), "7/12x");
}

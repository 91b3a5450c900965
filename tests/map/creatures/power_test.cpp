/*
 * Tests the powers that fly to land and cure it. A power adds its value to the count of the cell
 * where it lands; what a cell does not need flies on to other land, and what no land can take
 * becomes experience. The tests launch powers with `Aim` or `NewPower`, run frames until
 * `AllLanded` holds and then read the messages through `Heard`. That order matters, because counts
 * are reported after the last landing. The central rule is that no point gets lost or is counted
 * twice on this way.
 */
#include "engine/text/label.h"
#include "map/creatures/creature_scene.h"
#include "map/creatures/purify_progressbar.h"
#include "protocol/messages.h"
#include "ui/widgets/hp_slider.h"
#include "ui/widgets/qel_slider.h"

using testing::ElementsAre;

namespace {
constexpr int kSmallPower = 70101;  // worth 1 point; larger powers are worth 5, 25 and 125
using Source = PurificationPowerSourceType;

// Powers start on cell (0, 0), which is open land on every map of these tests.
MapObject& NewPower() {
    return MapMgr::AddMapObjectOnPosition(Point(0, 0), kSmallPower);
}
// `value` decides how much the power brings, whatever the object's id is worth.
void Aim(int x, int value, Source source = Source::None) {
    NewPower().PurificationPowerMoveTo(BoardScene::Cell(x, 0), value, source);
}
// Both conditions are needed: automatic powers also have a list of changes still to be applied,
// and a test that stopped before it is empty would read counts that are too low.
bool AllLanded() {
    return MapMgr::PurificationCount() == 0 && MapMgr::purification_Automatic_GridCureValueChangeList().empty();
}
// Leaves out `but`, for a power that has landed but is still listed. With null, every power
// counts.
std::vector<int> ValuesInFlight(const MapObject* but = nullptr) {
    std::vector<int> values;
    for (const MapObject* power : MapMgr::purificationList()) {
        if (power != but) values.push_back(power->PurificationPowerValue());
    }
    return values;
}

/// Reads the client's reports. `cells` maps the x of a cell to its `cure_count`, or to -1 if the cell is cured.
/// `spareExp` is the experience for powers that found no land to cure.
struct Heard {
    std::map<int, int> cells;
    int spareExp = 0;

    // Goes through the reports in the order of sending, so a later count replaces an earlier one
    // for the same cell, while experience adds up. The x of a cell is enough as a key because the
    // maps have one row.
    explicit Heard(const std::vector<MsgData>& sent) {
        for (const auto& report : Only<GameProto::Update_terrain_event>(CmdProto::UpdateTerrainState, sent)) {
            for (const auto& change : report.list()) {
                // The type is a set of flags, so the bit is tested instead of comparing the whole
                // value.
                const bool isCured = change.type() & GameProto::UPDATE_TERRAIN_TYPE_STATE;
                cells[change.coord().x()] = isCured ? -1 : static_cast<int>(change.cure_count());
            }
        }
        for (const auto& report : Only<GameProto::Update_material_event>(CmdProto::UpdateMaterial, sent)) {
            for (const auto& change : report.list()) {
                if (change.act_type() == GameProto::ECMT_CLICK_THE_BALL_OF_LIFE) spareExp += change.count();
            }
        }
    }
};
}  // namespace

TEST(Power, CountsAreReportedTogetherOnceTheLastPowerHasLanded) {
    CreatureScene scene;
    scene.Load({".3.........4"});
    // The powers for the near cell land first and bring 5 + 1 = 6 of its 20 points. The one for
    // cell 11 is still flying and holds the report back.
    Aim(1, 5), Aim(1, 1), Aim(11, 7);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.Cell(1, 0).CurPurificationValue() == 6; }));
    ASSERT_EQ(PurifyProgressbar::DisplayInfoDict().size(), 1u);
    EXPECT_EQ(PurifyProgressbar::DisplayInfoDict().begin()->second->progressText->Text(), "6/20");
    EXPECT_THAT(Heard(scene.TakeSent()).cells, testing::IsEmpty());

    ASSERT_TRUE(scene.RunUntil(AllLanded));
    EXPECT_EQ(Heard(scene.TakeSent()).cells, (std::map<int, int>{{1, 6}, {11, 7}}));
    scene.RunSeconds(1.1);
    EXPECT_TRUE(PurifyProgressbar::DisplayInfoDict().empty());
}

TEST(Power, TheSurplusOfACellFliesOnInTheLargestPiecesFirst) {
    CreatureScene scene;
    scene.Load({".1..5"});
    MapObject& power = NewPower();
    // The cell needs 3 of the 40 points. The remaining 37 are split into 25 + 5 + 5 + 1 + 1, and
    // all of these pieces reach the next land at x = 4.
    power.PurificationPowerMoveTo(scene.Cell(1, 0), 3 + 37, Source::None);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.Cell(1, 0).IsCured(); }));
    EXPECT_THAT(ValuesInFlight(&power), ElementsAre(25, 5, 5, 1, 1));
    EXPECT_EQ(PurifyProgressbar::DisplayInfoDict().at({1, 0})->progressText->Text(), "3/3");
    ASSERT_TRUE(scene.RunUntil(AllLanded));
    EXPECT_EQ(Heard(scene.TakeSent()).cells, (std::map<int, int>{{1, -1}, {4, 37}}));
}

TEST(Power, IsNeverLostHoweverManyPowersFly) {
    CreatureScene scene;
    for (const Source source : {Source::None, Source::Automatic}) {
        // The land takes 109 points in all. Four powers bring 100 and cannot cure everything,
        // while 12 bring 300 and 60 bring 1500, so that much is left over.
        for (const int powers : {4, 12, 60}) {
            SCOPED_TRACE(powers);
            scene.Load({".123.2.4.3"});  // curing the cells takes 3 + 8 + 20 + 8 + 50 + 20 points
            scene.TakeSent();
            // Aims at the first three cells in turn. The others can get points only from the
            // surplus.
            for (int i = 0; i < powers; ++i) Aim(1 + i % 3, 25, source);
            ASSERT_TRUE(scene.RunUntil(AllLanded));

            const Heard heard(scene.TakeSent());
            int used = 0;
            for (const auto& [x, need] : std::map<int, int>{{1, 3}, {2, 8}, {3, 20}, {5, 8}, {7, 50}, {9, 20}}) {
                const MapGrid& cell = scene.Cell(x, 0);
                used += cell.IsCured() ? need : cell.CurPurificationValue();
                // A cell that received nothing must not be in the reports, which counts as 0 here.
                EXPECT_EQ(heard.cells.contains(x) ? heard.cells.at(x) : 0,
                          cell.IsCured() ? -1 : cell.CurPurificationValue());
            }
            // The sum must match to the point. With 12 powers and all land cured, 109 points are
            // used and 191 become experience.
            EXPECT_EQ(used + heard.spareExp, powers * 25);
        }
    }
}

TEST(Power, BecomesExperienceIfNoLandCanBeCured) {
    CreatureScene scene;
    TestMap map{".1"};
    // This level puts the one piece of land out of the player's reach, so both powers must turn
    // into 5 + 25 experience.
    map.At({1, 0}).purificationLevel = 99;
    scene.Load(map);
    Aim(1, 5), Aim(1, 25);
    ASSERT_TRUE(scene.RunUntil(AllLanded));
    const Heard heard(scene.TakeSent());
    EXPECT_EQ(heard.spareExp, 30);
    EXPECT_TRUE(heard.cells.empty());
    EXPECT_EQ(scene.Cell(1, 0).CurPurificationValue(), 0);
}

TEST(Power, HurtsAnEnemyAndPassesTheRestOnToLand) {
    CreatureScene scene;
    scene.Load({"...4"}, GameState::TestChapter);
    MapObject& shade = MapMgr::AddMapObjectOnPosition(Point(1, 0), kShade);  // 40 hit points
    shade.MapObejctTimeout(true);
    shade.DeductionHP(4);
    NewPower().PurificationPowerAttackMonster(shade, 11, Source::None);
    ASSERT_TRUE(shade.HpSlider());
    // The slider shows 36 of 40 while the power is still flying, because damage is done on
    // landing. After that, 36 - 11 = 25 points are left.
    EXPECT_FLOAT_EQ(shade.HpSlider()->slider->GetCurrentValue(), 36 / 40.f);
    ASSERT_TRUE(scene.RunUntil(AllLanded));
    EXPECT_EQ(shade.CurrentHP(), 25);
    EXPECT_FALSE(shade.HpSlider());

    // The enemy has 25 points left, so 5 of the 30 go on to the cell at x = 3.
    NewPower().PurificationPowerAttackMonster(shade, 30, Source::None);
    ASSERT_TRUE(scene.RunUntil([] { return AllLanded() && MapMgr::zombieList().empty(); }));
    EXPECT_EQ(scene.Cell(3, 0).CurPurificationValue(), 5);
}

TEST(Power, AWaitingCountDoesNotOverwriteANewerOne) {
    CreatureScene scene;
    scene.Load({".3............................3"});
    // The second power has a long way to go and keeps the report waiting. Meanwhile the count of
    // cell 1 rises from 1 to 2, and the report must then contain the 2.
    Aim(1, 1), Aim(30, 1);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.Cell(1, 0).CurPurificationValue() == 1; }));
    Aim(1, 1, Source::Automatic);
    ASSERT_TRUE(scene.RunUntil(AllLanded));
    EXPECT_EQ(Heard(scene.TakeSent()).cells, (std::map<int, int>{{1, 2}, {30, 1}}));
}

TEST(Power, EndsWithItsMap) {
    CreatureScene scene;
    scene.Load({".3"});
    Aim(1, 5), Aim(1, 5, Source::Automatic);
    scene.Run(3);
    // The new map looks the same as the old one, so a power that survived the change would have a
    // cell to land on. Four seconds give it time to do so, and the count must still be 0.
    scene.Load({".3"});
    EXPECT_TRUE(AllLanded());
    scene.RunSeconds(4);
    EXPECT_EQ(scene.Cell(1, 0).CurPurificationValue(), 0);
}

/*
 * Drives the sorting and filtering parts of the line-up screens by pressing their buttons, then
 * tests how an outpost reports a changed crew to the server. The UI test places the parts on the
 * current window; the sort panels write into settings that the test owns, while callbacks count
 * changes or record roles. The outpost test seeds two seats, cuts the connection at the request
 * and compares what was sent with what the outpost still holds.
 */
#include <string>
#include <vector>

#include "config/rows/row_values.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "creature_game.h"
#include "engine/assets/template.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/anniversary/monster_filter.h"
#include "features/anniversary/outpost.h"
#include "features/creatures/line_up/battle_sort_ui.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "features/creatures/line_up/sort_choices.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {
using testing::ElementsAre;

class LineUpParts : public CreatureGame {
protected:
    // Clones the layout under the window that is open now, so a window must be shown first. The
    // returned part sits in that window's object tree, and the test merely borrows it.
    template <class Part>
    static Part& Place(const std::string& layout, Vec2 place) {
        SceneObject& part = ResMgr::Load<Template>(layout)->Root().Clone(&UIMgr::CurrentUI()->Object());
        part.GetRectangle()->SetAnchoredPosition(place);
        return *part.Get<Part>();
    }
};

TEST_F(LineUpParts, TheSortPanelAndTheRoleFilterReportEachChoice) {
    UIMgr::ShowUI("DescribeUI");
    int changes = 0;
    auto& sort = Place<BattleSortUI>("BattleSort", {200, 200});
    IntoBattleSort settings, othersSettings;
    // The panel goes on using this object after the call, because the later presses change it. The
    // other panel gets an object of its own, so a mix-up of the two would show.
    sort.FoldUp(settings);
    auto& other = Place<BattleSortUI>("BattleSort", {200, -200});
    other.FoldUp(othersSettings);  // as if another line-up had been open in front of this one
    other.Object().SetActive(false);
    sort.Event_SortRuleChange.Add([&changes] { ++changes; });
    Press("sortButton");
    Press("sortYokeButton");
    Press(Row(3), "button");
    Picture("line_up_sort");
    Press("backButton");
    // The value is the row less one: row 3 gives 2, and row 0 gives -1 further down, which means
    // no filter.
    EXPECT_EQ(settings.selectYoke, 2);
    EXPECT_EQ(Text("sortYokeButtonText"), "晨曦卫队");
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(IsShown("sortButtonHasGreenText")) << "a filter is active";

    // Opens a list, picks a row and reads the ticks before going back. Rows 0 to 2 are looked at,
    // so a greater row would fail the comparison.
    const auto choose = [](const char* opener, const std::string& choices, int row) {
        Press(opener);
        Press(Row(row, choices), "button");
        std::vector<int> ticked;
        for (int i = 0; i < 3; ++i) {
            if (Row(i, choices).GetBelow<SortButton>()->rightImage->Object().IsActive()) ticked.push_back(i);
        }
        EXPECT_THAT(ticked, ElementsAre(row)) << choices;
        Press(Find(choices), "backButton");
    };
    choose("sortRuleButton", "battleSortRuleUI", 2);
    EXPECT_EQ(settings.sortRule, IntoBattleSortEnum::Rarity);
    EXPECT_EQ(Text("sortRuleButtonText"), L10NMgr::GetText(35001002));
    choose("sortYokeButton", "battleSortYokeUI", 0);
    EXPECT_EQ(settings.selectYoke, -1);
    EXPECT_FALSE(IsShown("sortButtonHasGreenText"));
    // One change for the first yoke, one for the rule and one for the reset.
    EXPECT_EQ(changes, 3);

    std::vector<MonsterType> roles;
    auto& filter = Place<MonsterFilter>("MonsterFilter", {-400, 200});
    filter.OnFilterTypeChanged.Add([&roles](MonsterType role) { roles.push_back(role); });
    filter.Init(MonsterType::None);
    EXPECT_FALSE(CanPress("tagBuilderButton"));
    Press("filterButton");
    EXPECT_FALSE(sort.panel->IsActive());  // closed, because the last press was outside the sort panel
    Press("tagBuilderButton");
    Picture("line_up_filter");
    // The tags stay unfolded after a choice, so the second role needs no new press on the filter
    // button.
    Press("tagHarvesterButton");
    EXPECT_THAT(roles, ElementsAre(MonsterType::Builder, MonsterType::Harvester));
    EXPECT_EQ(Text("filterButtonText"), Text("tagHarvesterButton"));
    Press("filterButton");
    Wait(0.3);
    EXPECT_FALSE(CanPress("tagBuilderButton")) << "the second press folds the tags";
}

TEST_F(LineUpParts, AnOutpostSendsOnlyChangedSeatsAndChangesNothingWithoutAReply) {
    Outpost& outpost = Outpost::Of(MapMgr::CreateMapObject(MapObject::OBJECT_ID_OUTPOST));
    const auto& records = MonsterMgr::AllMonsterLineUpList();
    const Outpost::Seats before{records[0], records[1]};
    outpost.lineUpList = before;
    outpost.stationedList = {records[0]->monsterOnlyId, records[1]->monsterOnlyId};
    int callbacks = 0;
    // The same two monsters in another order are no change: the callback has run by the time the
    // call returns, and the single request counted below shows that nothing was sent for the swap.
    outpost.UpdateLineUpData({records[1], records[0]}, [&callbacks] { ++callbacks; });
    EXPECT_EQ(callbacks, 1);

    const int coming = records[2]->monsterOnlyId;
    CutAtNext(CmdProto::AnniversaryCmdReplaceMonster);
    outpost.UpdateLineUpData({records[2], records[0], nullptr, records[3]}, [&callbacks] { ++callbacks; });
    Wait(1);
    const auto sent = Sent<GameProto::Anniversary_replace_monster_event>(CmdProto::AnniversaryCmdReplaceMonster);
    ASSERT_EQ(sent.size(), 1u);
    // Seats count from 0. records[0] keeps seat 0 although the new list names it second, and
    // records[2] takes seat 1 from records[1]. In the added list, 0 marks a seat without a
    // newcomer.
    EXPECT_THAT(sent[0].remove_index(), ElementsAre(1));
    std::vector<int> added;
    for (const auto& identity : sent[0].add_monster_list()) added.push_back(static_cast<int>(identity.only_id()));
    EXPECT_THAT(added, ElementsAre(0, coming, 0));  // only three entries, because the fourth seat is locked
    // The caller is called back even without a reply, but the seats stay as seeded.
    EXPECT_EQ(callbacks, 2);
    EXPECT_EQ(outpost.lineUpList, before);
}
}  // namespace

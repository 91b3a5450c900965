/*
 * Checks that an evolution takes its price once and gives one result, even when the connection
 * fails, the button is pressed twice or the activity ends. A test picks a recipe in the window,
 * presses "EnvloveButton" and then compares the creatures, the material and the balls. The result
 * arrives in a ball, so it is looked for with InBalls and not among the creatures on the map.
 * Faults are arranged before the press, because they act on the next request or its reply.
 */
#include <algorithm>

#include "creature_game.h"
#include "engine/ui/button.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/player/backpack_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {
class Evolution : public CreatureGame {
protected:
    // The window is opened first, since the recipes are read from the tab it has selected. Their
    // order is that of the rows, so the position found is the row to press. The target must be in
    // that tab.
    static void Choose(int target) {
        UIMgr::ShowUI("EvolutionUI");
        const auto& recipes = EvolutionModel::CurrentSelectTagList();
        const auto chosen =
            std::ranges::find(recipes, target, [](const auto& recipe) { return recipe.evolveData->target; });
        Press(Row(static_cast<int>(chosen - recipes.begin())), "selectButton");
    }
    /// Chooses the recipe that takes the creatures 50402, 50102 and 50202, and ten pieces of material.
    static void ChooseTurtle() { Choose(50503); }
    /// Opens the first recipe of the activity.
    static void OpenOfferedRecipe() {
        Press("activityButton");
        Press("activityTaskButton");
        const auto& list = ActivityTaskUIModel::untimedActivityData;
        // Finds the activity by its type and not by a fixed row, as its place depends on what else
        // is running.
        const auto offer = std::ranges::find(list, GameProto::ACTIVITY_EVOLVE_MONSTER,
                                             [](const auto& each) { return each->Data().activity_type(); });
        Press(Row(static_cast<int>(offer - list.begin()), "activityList"), "choiceButton");
        Wait(1);
        Picture("evolution_activity");
        Press(Row(0, "recipeList"), "envolveButton");
    }
    static int Material() { return BackpackModel::GetCount(EvolutionModel::kMaterial); }
};

TEST_F(Evolution, TakesItsPriceAndLeavesExactlyOneResult) {
    const int material = Material();
    ChooseTurtle();
    Picture("evolution");
    EXPECT_TRUE(IsShown("tabEqua/tip") && IsShown("readyDot"));
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"大龟灯", "2级", "1/1", "200/10"}));
    // The connection breaks at the request itself. After the reconnection nothing may have been
    // taken, neither material nor creatures.
    CutAtNext(CmdProto::EvolveMonster);
    Press("EnvloveButton");
    Wait(1);
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_EQ(Material(), material);
    EXPECT_EQ(All(50402).size(), 1u);

    ChooseTurtle();
    // The second press must not start another evolution: the checks below allow for one price and
    // one result.
    PressTwice("EnvloveButton");
    WaitForWindow("EvolutionGetRewardUI");
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"大龟灯", "3级"}));
    Press("okButton");
    EXPECT_EQ(Material(), material - 10);
    EXPECT_EQ(Text("matCountText"), TextOf(Material()));
    // Three of the six creatures were used up. The new one is still in its ball and does not count
    // yet.
    EXPECT_EQ(MonsterMgr::AllMonsterCount(), 3);
    EXPECT_EQ(std::ranges::count(InBalls(), 50503), 1);
    EXPECT_FALSE(Find("EnvloveButton").Get<Button>()->IsInteractable());
    EXPECT_FALSE(IsShown("tabEqua/tip") || IsShown("readyDot")) << "no creatures are left for another one";
    ExpectSameAfterRestart();
}

TEST_F(Evolution, GivesTheBookedResultEvenIfTheReplyIsLost) {
    ChooseTurtle();
    // The request gets through and just the answer is withheld, unlike in the test above. The
    // result must therefore be there after the reconnection, and exactly once.
    HoldReplies(CmdProto::EvolveMonster);
    Press("EnvloveButton");
    Wait(3);
    Picture("evolution_waits");
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the game waits";
    // With the 3 seconds above this makes 21, enough for the game to give up on the silent
    // connection.
    Wait(18);
    EXPECT_TRUE(Reconnect()) << "the game ends a connection that does not answer";
    EXPECT_EQ(std::ranges::count(InBalls(), 50503), 1);
    // Each creature has one entry in the line-up list, so the entries of the creatures used up
    // must be gone as well.
    EXPECT_EQ(std::ssize(MonsterMgr::AllMonsterLineUpList()), MonsterMgr::AllMonsterCount());
    ExpectSameAfterRestart();
}

TEST_F(Evolution, ShowsTheCountsOfARecipeThatLacksCreatures) {
    constexpr int kTakesTwo50202 = 50803;
    Choose(kTakesTwo50202);
    // The player has one 50202 and the recipe takes two. The count that falls short is drawn in
    // the warning colour.
    EXPECT_THAT(Texts(Find("EvolutionUI")), testing::Contains("<color=badOnDark>1</color>/<color=#f2f3e4>2</color>"));
    EXPECT_EQ(Text("matCountText"), TextOf(Material()));
    Press("materialTipButton");
    EXPECT_EQ(Top(), "DescribeUI");
}

TEST_F(Evolution, SparesStationedAndNamedCreatures) {
    // Makes three of 50102: one gets stationed, one gets a name, and the third is the one the
    // recipe may use.
    Give({50102, 50102});
    MapObject &stationed = *All(50102).at(0), &named = *All(50102).at(1);
    stationed.SetPlacement(MapObject::PLACEMENT_ANNIVERSARY);
    named.SetMonsterName("Bob");
    ChooseTurtle();
    Press("EnvloveButton");
    WaitForWindow("EvolutionGetRewardUI");
    // Compares the objects themselves, as a count of two would not show which one was taken.
    EXPECT_THAT(All(50102), testing::UnorderedElementsAre(&stationed, &named));
}

TEST_F(Evolution, CountsTheUsesOfAnActivitysRecipe) {
    Order("open evolution");
    // The restart lets the game load the activity that was just opened on the server.
    Restart();
    OpenOfferedRecipe();
    Press("EnvloveButton");
    WaitForWindow("EvolutionGetRewardUI");
    Press("okButton");
    Wait(1);
    // One of three uses is spent. The match starts inside the colour tag, so it does not depend on
    // the colour.
    EXPECT_THAT(Texts(Row(0, "recipeList")), testing::Contains(testing::HasSubstr(">1</color>/3")));
    EXPECT_EQ(std::ranges::count(InBalls(), 50802), 1);
    ExpectSameAfterRestart();
}

TEST_F(Evolution, ARecipeWhoseActivityHasEndedOnlyClosesItsWindow) {
    const int material = Material();
    Order("open evolution");
    Restart();
    OpenOfferedRecipe();
    // Closes the activity while its recipe is already on the screen, so the game still offers what
    // the server will refuse.
    Order("close evolution");
    Press("EnvloveButton");
    WaitForWindow("AllActivityUI");
    Wait(1);
    EXPECT_FALSE(IsShown("recipeList")) << "the list is up to date";
    // The refusal must not cost the player the connection.
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
    EXPECT_EQ(Material(), material);
    ExpectSameAfterRestart();
}

TEST_F(Evolution, TheGuideUsesUpNothingAndLeadsToTheWindow) {
    UIMgr::ShowUI("EvolutionGuideUI");
    // The guide has a button of the same name, but it only plays the scene: the last check makes
    // sure that no request was sent.
    Press("EnvloveButton");
    Wait(4);
    Picture("evolution_guide");
    Press("closeButton");
    Wait(5);
    EXPECT_EQ(Top(), "EvolutionUI");
    EXPECT_FALSE(IsOpen("EvolutionGuideUI"));
    EXPECT_FALSE(Text("rewardNameText").empty()) << "the first recipe is shown";
    EXPECT_EQ(CountSent(CmdProto::EvolveMonster), 0);
}
}  // namespace

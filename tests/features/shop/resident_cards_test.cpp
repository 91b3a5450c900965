/*
 * Fills the static activity list by hand, shows the consumption page, and checks that a card opens
 * at the page's own position and that the whole row is back in place once it is closed. The list
 * does not belong to the page, so it is cleared before the page is created. The page is shown
 * twice, once for the empty view and once after three records were added.
 */
#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/shop/consumption/consumption_activity_ui.h"
#include "game/game.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

class ResidentCards : public Game {};

TEST_F(ResidentCards, UnfoldOverTheirNeighboursAndGoBackToTheirPlaces) {
    auto& activities = ActivityTaskUIModel::residentActivityData;
    activities.clear();
    SceneObject& page = ResMgr::Load<Template>("ConsumptionActivityUI")->Create(&UIMgr::CurrentUI()->Object());
    page.Get<ConsumptionActivityUI>()->ShowUI();
    EXPECT_TRUE(IsShown("emptyView"));

    for (const char* name : {"one", "two", "three"}) {
        GameProto::Activity_base_data& record = activities.emplace_back(std::make_shared<ActivityTaskData>())->Data();
        record.set_activity_type(GameProto::ACTIVITY_SHARE);
        record.set_name_cn(name);
    }
    page.Get<ConsumptionActivityUI>()->ShowUI();
    Wait(0.5);
    Picture("cards_folded");
    const auto cards = page.GetAllBelow<ConsumptionActivityItem>();
    ASSERT_EQ(cards.size(), 3u);
    // Reads the x of the cards in the fixed order of the pointers in cards, so that two results
    // can be compared element by element.
    const auto places = [&] {
        std::vector<float> all;
        for (const auto* card : cards) all.push_back(card->Object().Position().x);
        return all;
    };
    const auto atRest = places();
    for (ConsumptionActivityItem* card : cards) {
        Press(card->Object(), "choiceButton");
        Wait(1);
        Picture("cards_unfolded");
        ASSERT_TRUE(card->IsExpand());
        EXPECT_NEAR(card->activityPanel->Position().x, page.Position().x, 0.1);
        Press(card->Object(), "enterButton");
        Wait(1);
        EXPECT_FALSE(card->IsExpand());
        // All three cards are compared, because the neighbours move as well when one card unfolds.
        EXPECT_THAT(places(), testing::Pointwise(testing::FloatNear(0.02f), atRest));
    }
}

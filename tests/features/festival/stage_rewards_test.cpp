/*
 * Builds a reward bar from a small JSON layout and checks where its two rewards stand and what
 * they show. No festival is running, so the results depend on the list given to the view and on
 * its defaults.
 */
#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "engine/base/json.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "features/festival/lottery/stage_reward_sub_view.h"
#include "ui/popup_scene.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/qel_slider.h"
#include "windows/window_scene.h"

TEST(StageRewards, ArePlacedAtTheirStage) {
    WindowScene scene;
    PopupScene::Load();
    const auto layout = std::make_shared<const boost::json::value>(ParseJson(R"({
        "StageRewardSubView": {"rewardItemList": ["first", "second"], "textPosition": "fillArea", "vfxPosition": "fillArea"},
        "children": [{"name": "fillArea", "size": [400, 20]}, {"name": "currentProgressText", "Label": ""},
            {"name": "currentProgress", "use": "ProgressBar"},
            {"name": "first", "use": "StageRewardItem"}, {"name": "second", "use": "StageRewardItem"}]})"));
    auto& view = *Template(layout).Create(CommonObjectMgr::UIRoot()).Get<StageRewardSubView>();
    // The list is read in threes, and each triple begins with its stage: here 50 and 200.
    view.Initialize(std::vector{50, 1, 300, 200, 3, 20});
    const auto height = [&](std::size_t i) {
        return view.rewardItemList[i]->Object().GetRectangle()->AnchoredPosition().y;
    };
    // The bar is 400 long and ends at stage 200, so one point is worth 2 units: stage 50 stands at
    // 100 and stage 200 at 400.
    EXPECT_FLOAT_EQ(height(0), -200 + 32 + 100);
    EXPECT_FLOAT_EQ(height(1), -200 + 32 + 400);
    EXPECT_EQ(view.rewardItemList[1]->needCount->Text(), "200");
    EXPECT_FALSE(view.rewardItemList[0]->received->IsActive()) << "no festival is open";
    EXPECT_FLOAT_EQ(view.currentProgress->GetCurrentValue(), 0.04f);
}

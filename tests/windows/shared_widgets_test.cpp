/*
 * Shows widgets that get their data from the player, from events or directly from the caller. The
 * first test fills four rows of one page and saves a picture; the second follows the number in a
 * stone bar while a price is reserved and released. Both create the timers, the popup scene and a
 * page with a canvas before they place a widget, and then run the scene so that the widgets can
 * react.
 */
#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/log.h"
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "features/festival/lottery/stage_reward_item.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/popup_scene.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/widgets/red_dot_component.h"
#include "windows/window_scene.h"

namespace {
SceneObject& MakeRow(SceneObject& page, Vec2 place) {
    SceneObject& row = SceneObject::Create("row", &page);
    row.SetLayer("UI");
    row.Add<Rectangle>().SetSize({1100, 120});
    row.GetRectangle()->SetAnchoredPosition(place);
    auto& layout = row.Add<AutoLayout>();
    layout.SetSpacing({24, 0});
    layout.SetAlignment({0.5f, 0.5f});
    return row;
}

// Creates the layout below the parent and returns its component T. The result of Get is
// dereferenced at once, so the created object itself must have a T. Callers that need just the
// object ask for Component.
template <class T>
T& Place(SceneObject& parent, std::string_view layout) {
    return *ResMgr::Load<Template>(layout)->Create(&parent).Get<T>();
}
}  // namespace

/// Saves the picture "widgets.png", which shows the widgets that several features share.
TEST(SharedWidgets, AreShownOnOnePage) {
    GameWindow::Open({.offscreen = true});
    WindowScene scene;
    SceneObject::Create("timers").Add<TimerMgr>();
    PopupScene::Load();
    SceneObject& page = SceneObject::Create("page", CommonObjectMgr::UIRoot());
    page.SetLayer("UI");
    page.Add<Canvas>();

    // One item of each rarity. The skin piece 5741 is unknown in this test, so it counts as rarity 5.
    constexpr int kItems[] = {10101, 10103, 10105, 10106, 5741, 51902, 20611};
    // The rows lie 130 apart and are 120 high, which leaves a gap of 10 between them.
    SceneObject &frames = MakeRow(page, {0, 170}), &handbook = MakeRow(page, {0, 40}),
                &stages = MakeRow(page, {0, -90}), &bars = MakeRow(page, {0, -220});
    for (const int item : kItems) {
        Place<CommonItemFrame>(frames, "ItemFrame").RefreshUI(item, false, true);
        Place<CommonItemFrame>(handbook, "ItemFrame").RefreshHandBookItemUI(item, true, false);
        auto& stage = Place<StageRewardItem>(stages, "StageRewardItem");
        // The remainder gives varied values below 997: item 10101 gives 101010 % 997 = 313.
        stage.SetData({1, item * 10 % 997, item, 1});
        // Even ids count as received, here 10106 and 51902, so the picture shows both states.
        stage.SetReceived(item % 2 == 0);
    }
    PlayerModel::Data().SetStoneCeiling(2000);
    PlayerModel::Data().SetCurrentStone(1250);
    Place<Component>(bars, "StoneBar");
    SceneObject& button = Place<Component>(bars, "BrightButton").Object();
    // Static, because the dot is not removed in this test and may still refer to the event when
    // the body has ended.
    static RedDotComponent::CountEvent count;
    Place<RedDotComponent>(button, "RedDot").RegisterEvent(12, count);
    PoolMgr_NoticeTipItem::AddOneNotice("恭喜<color=#FFD247>小满</color>获得皮肤<color=#FFD247>桃花苔团</color>！");
    scene.Run(40);
    WriteFile(PICTURE_DIR "/widgets.png", EncodePng(Renderer::ReadScreen()));
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

TEST(SharedWidgets, ABarShowsTheFullAmountWhenAReservedPriceIsReleased) {
    GameWindow::Open({.offscreen = true});
    WindowScene scene;
    SceneObject::Create("timers").Add<TimerMgr>();
    PopupScene::Load();
    SceneObject& page = SceneObject::Create("page", CommonObjectMgr::UIRoot());
    page.Add<Canvas>();
    PlayerModel::Data().SetStoneCeiling(2000);
    PlayerModel::Data().SetCurrentStone(1250);
    // Holds back 200 of the 1250 stones before the bar exists, so the first number must be 1050.
    Reserved price(DMDataID::Stone, 200);
    const auto& bar = Place<StoneBar>(page, "StoneBar");
    scene.Run(2);
    EXPECT_EQ(bar.text->Text(), "1050");
    // Ends the reservation without spending anything; the stored amount was 1250 all the time.
    price.Release();
    // Runs far longer than above, which leaves time for a number that changes gradually.
    scene.Run(60);
    EXPECT_EQ(bar.text->Text(), "1250");
}

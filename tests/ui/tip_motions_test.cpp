/*
 * Plays the short notices of the game through AnimMgr and follows each one from its first frame
 * until it is gone. Tips come from the pools of CommonObjectMgr, so the tests look at both the
 * tips in use and the ones that have been returned. Most checks depend on exact waits: one just
 * before a change is due and one just after it. The last test follows a task card and the star
 * that flies from it.
 */
#include <gmock/gmock.h>

#include "config/rows/chapter_rows.h"
#include "core/player/player_model.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_item.h"
#include "ui/motion_scene.h"
#include "ui/notices/fighting_tip.h"
#include "ui/notices/first_level_tip.h"
#include "ui/notices/secondlevel_tip_ui.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/popup_scene.h"
#include "ui/widgets/qel_slider.h"

namespace {

// PopupScene::Load runs before each test and the scene runs on a little, so the pools and the
// shared tips exist when a test asks for them.
class Tips : public testing::Test {
protected:
    Tips() {
        PopupScene::Load();
        scene.Run(2);
    }
    static std::vector<Ref<FirstLevelTip>> Rising() { return CommonObjectMgr::FirstLevelTipPool()->GetOutPoolList(); }

    MotionScene scene;
};

TEST_F(Tips, GainsOfOneFrameShowAsOneNumber) {
    AnimMgr::PlayMajorfestivalsScoreFirstLevelTip(4, {9, 9});
    // The three gains arrive before the scene runs again and are added up: 5 + 7 + 1 = 13. The
    // score of 4 is of another kind and keeps its own tip. Each gain passes its own value as x, so
    // the expected x of 1 is the place given with the last gain.
    for (const int gain : {5, 7, 1}) AnimMgr::PlayExpFirstLevelTip(gain, {static_cast<float>(gain), 2});
    scene.Run(1);
    ASSERT_EQ(Rising().size(), 2u);
    EXPECT_EQ(Rising()[0]->des->Text(), "+13");
    EXPECT_EQ(Rising()[1]->des->Text(), "+4");
    const float first = Rising()[0]->des->Object().Position().x, second = Rising()[1]->des->Object().Position().x;
    EXPECT_NEAR(first, 1, 1e-3f);
    EXPECT_GT(second, first + 0.6f) << "numbers at the same place must not cover each other";
    scene.Wait(1.72);
    EXPECT_THAT(Rising(), testing::IsEmpty());
}

TEST_F(Tips, AClearedTipDoesNotHideTheNextOne) {
    SceneObject& canvas = SceneObject::Create("canvas");
    auto& tip = canvas.Add<SecondlevelTipUI>();
    tip.text = &SceneObject::Create("text", &canvas).Add<Label>();
    tip.Show("first");
    MotionScene::Wait(2);
    tip.Clear();
    EXPECT_FALSE(canvas.IsActive());
    // A text stays for about 3 s. At the next check 4 s have passed since the first text, so an
    // ending left over from it would have hidden the canvas by then. The third text is tested in
    // the same way, but without a Clear before it.
    tip.Show("second");
    MotionScene::Wait(2);
    EXPECT_TRUE(canvas.IsActive());
    tip.Show("third");
    MotionScene::Wait(2.9);
    EXPECT_TRUE(canvas.IsActive()) << "a new text starts over";
    MotionScene::Wait(0.3);
    EXPECT_FALSE(canvas.IsActive());
}

TEST_F(Tips, ClearedTipDoesNotCallBack) {
    int calls = 0;
    for (int time = 0; time < 2; ++time) AnimMgr::PlayFirstLevelTipFromUI("text", {}, [&] { ++calls; });
    scene.Wait(0.5);
    // Two equal tips are rising and only one is cleared. The other runs to its end and makes the
    // single call, yet both must be back in the pool.
    Rising()[0]->ClearAnimation();
    scene.Wait(1.3);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(CommonObjectMgr::FirstLevelTipPool()->GetPoolData().size(), 2u);
}

TEST_F(Tips, PriceShowsTheCurrency) {
    AnimMgr::PlayCurrencyDecreaseAnimation(PlayerDataType::CurrentGem, {}, 100);
    // The label is read without running the scene, so the text and the font size must be set by
    // the call itself.
    const Label& label = *Rising()[0]->des;
    EXPECT_EQ(label.Text(), "<size=35><sprite name=icon_diamond></size> -100");
    EXPECT_EQ(label.FontSize(), 30);
}

TEST_F(Tips, NewMessageTakesThePlaceOfTheOldOne) {
    const ThirdLevelTipUI& toast = *CommonObjectMgr::ThirdLevelTip();
    const SecondlevelTipUI& banner = *CommonObjectMgr::SecondLevelTip();
    for (const char* text : {"first", "second"}) {
        AnimMgr::PlayThirdLevelTip(text);
        AnimMgr::PlaySecondLevelTip(text);
        scene.Run(1);
        // In the second round the first message is already at full size, so a small scale and a
        // low alpha prove that the animation began again instead of only changing the text.
        EXPECT_LT(toast.canvasGroup->Object().LocalScale().x, 0.3f) << "it pops anew";
        EXPECT_LT(banner.text->Alpha(), 0.3f);
        scene.Wait(1.5);
    }
    EXPECT_EQ(toast.text->Text(), "second");
    EXPECT_EQ(banner.text->Text(), "second");
    // Both notices must run on unscaled time. About 1.9 s after the second message the toast has
    // gone while the banner still shows; about 3.1 s after it the banner has gone too.
    FrameClock::SetTimeScale(0);
    scene.Wait(0.4);
    EXPECT_FALSE(toast.Object().IsActive()) << "it must not stay over a window that stops the time";
    EXPECT_TRUE(banner.Object().IsActive());
    scene.Wait(1.2);
    EXPECT_FALSE(banner.Object().IsActive());
}

TEST_F(Tips, BattleNumbersReturnToThePoolOnce) {
    const auto& pool = *CommonObjectMgr::FightingTipPool();
    const auto hit = [](bool higher) { AnimMgr::PlayFightingTipAnimation("31", AnimMgr::Restraint_Color, {}, higher); };
    hit(true);
    hit(false);
    const Ref<FightingTip> first = AnimMgr::fightingTipList().front();
    const float height = first->text->Object().GetRectangle()->AnchoredPosition().y;
    scene.Wait(0.5);
    AnimMgr::RecycleAllFightingTipList();
    EXPECT_EQ(pool.GetPoolData().size(), 2u);
    // The recycled tips would have ended during this wait. An animation that was still running
    // could return its tip a second time, and the pool would then hold more than two.
    scene.Wait(1);
    // Uses the same height flag as the first hit, because the start height of the reused tip is
    // compared with the one stored above.
    hit(true);
    EXPECT_EQ(AnimMgr::fightingTipList().front(), first);
    EXPECT_EQ(first->text->Object().GetRectangle()->AnchoredPosition().y, height) << "not where the last one ended";
    scene.Wait(1.21);
    EXPECT_EQ(pool.GetPoolData().size(), 2u);
    EXPECT_THAT(AnimMgr::fightingTipList(), testing::IsEmpty());
    EXPECT_EQ(CountTweens(), 0);
}

TEST_F(Tips, TaskCardTurnsToTheNextTask) {
    TaskItem& card = *scene.Place(R"({"use": "TaskItem"})").Get<TaskItem>();
    Image& star = *scene.Place(R"({"at": [300, 200], "Image": "score_icon"})").Get<Image>();
    for (const int taskId : {1500, 1001}) {  // one task without a help text, and one with
        const auto task = std::make_shared<TaskGameData>(taskId);
        const int helpText = task->TableData()->helpText;
        int calls = 0;
        // The delay of 0.5 s holds back the star: none is out at 0.49 s and one is at 0.52 s. The
        // callback is due between 1.13 and 1.17 s for a task without help text, and between 1.35
        // and 1.39 s for one with it.
        AnimMgr::PlayRefreshTaskAnimation(card, task, 0.5f, star, [&] { ++calls; });
        scene.Wait(0.49);
        EXPECT_THAT(TipFlyMgr::TipFlyPool().GetOutPoolList(), testing::IsEmpty())
            << "the star must fly together with the card";
        scene.Wait(0.03);
        EXPECT_EQ(TipFlyMgr::TipFlyPool().GetOutPoolList().size(), 1u);
        scene.Wait(helpText ? 0.83 : 0.61);
        EXPECT_EQ(calls, 0);
        scene.Wait(0.04);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(card.Data(), task);
        EXPECT_EQ(card.topRect->AnchoredPosition(), (Vec2{0, -185}));
        EXPECT_EQ(card.helpButton->Object().IsActive(), helpText != 0);
        EXPECT_FLOAT_EQ(card.top->Alpha(), 1);
        // Lets the star land and return to its pool, since the next round expects that pool to
        // have nothing out.
        scene.Wait(2);
    }
}

}  // namespace

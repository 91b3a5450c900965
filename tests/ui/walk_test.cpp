/*
 * Plays short scripts of waits, clicks, drags and keys against the real windows and checks what is
 * open afterwards. Play runs one frame for each step of a script until it ends. Windows that are
 * put in the list of CommonObjectMgr wait until a reward has been confirmed and then open one
 * after another. UIMgr does not report the reward window as the current one, so an empty Top does
 * not mean an empty screen.
 */
#include <gmock/gmock.h>

#include "account/web/announcement_model.h"
#include "account/web/faq_item.h"
#include "account/web/in_game_announcement_ui_ctrl.h"
#include "config/rows/map_rows.h"
#include "core/time/timer_mgr.h"
#include "engine/app/script.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/removal/destroy_good_window_ui.h"
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/popup_scene.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Uses the real windows as a player does: every touch and key passes through the input devices and the hit tests.
class WindowWalk : public testing::Test {
protected:
    // The two cameras are found by name in the loaded scene and must be there, since the results
    // are used without a check.
    WindowWalk() {
        SceneObject& managers = SceneObject::Create("managers");
        managers.Add<TimerMgr>();
        auto& cameras = managers.Add<CameraGestureMgr>();
        cameras.gameCamera = Scene::FindObject("gameCamera")->Get<Camera>();
        cameras.uiCamera = Scene::FindObject("WindowRoot/uiCamera")->Get<Camera>();
        PopupScene::Load();
    }
    // Returns nothing because the ASSERT macros need a void function. A failed one leaves only
    // Play, and the calling test goes on.
    static void Play(std::string_view lines) {
        Script script;
        ASSERT_TRUE(script.Parse(lines, "walk"));
        while (script.Advance()) RunFrame();
        ASSERT_FALSE(script.HasFailed()) << lines;
    }
    // Gives the place as whole pixels separated by a space, the form in which the click and drag
    // commands of a script take it.
    static std::string PlaceOf(const SceneObject& object) {
        const Vec2 point = Simulated::ScreenPointOf(object).value();
        return Format("{0} {1}", static_cast<int>(point.x), static_cast<int>(point.y));
    }
    static std::string Top() { return UIMgr::CurrentUI() ? UIMgr::CurrentUI()->Name() : ""; }
    static void Reward(std::vector<ShowObjectData> items) {
        CommonObjectMgr::GetObjectCtrl()->ShowUI(std::move(items), nullptr, false, GetObjectUIType::None);
    }

    WindowScene scene;
};

}  // namespace

TEST_F(WindowWalk, ARewardAndWaitingWindowsFollowAQuestion) {
    std::vector<bool> answers;
    auto& question = *UIMgr::ShowUI<ConfirmUI>(UIDef::ConfirmUI);
    // The answer starts the reward and queues DescribeUI at once. The order on screen must still
    // be reward first, queued window second.
    question.SetCallback([&](bool yes) {
        answers.push_back(yes);
        Reward({{1, 50}, {5011, 1}});
        CommonObjectMgr::AddUIToList(UIDef::DescribeUI);
    });
    // The first Escape opens the quit question above ConfirmUI and the second closes it again.
    // Neither may count as an answer to the question below.
    Play("wait 0.5\n key Escape\n until QuitGameUI 1\n wait 0.5");
    Play("click 20 20");
    EXPECT_EQ(Top(), "QuitGameUI") << "a touch beside it closes nothing";
    Play("key Escape\n gone QuitGameUI 1\n wait 0.5");
    EXPECT_THAT(answers, IsEmpty());

    Play(R"(click yesButton
            gone ConfirmUI 1
            until GetObjectUI 1
            wait 0.5)");
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_EQ(Top(), "") << "the windows wait for the reward";
    // Item 5011 brings up GetNewMonsterSkinUI after the reward is confirmed; DescribeUI has to
    // wait for that window as well. The final line checks that no mask is left behind to block
    // touches.
    Play(R"(click confirmButton
            until GetNewMonsterSkinUI 1
            gone DescribeUI 0
            wait 0.5
            click okButton
            until DescribeUI 1
            wait 0.5
            click closeButton
            gone DescribeUI 1
            gone Mask 0)");
    EXPECT_EQ(Top(), "");
}

TEST_F(WindowWalk, TheSelectedAnnouncementStaysSelectedWhileTheListScrolls) {
    AnnouncementModel::Initialized = true;
    // 40 entries are far more than the list has rows, so scrolling must reuse rows for other
    // entries.
    for (int i = 0; i < 40; ++i) {
        AnnouncementModel::announcementDataList().push_back({Format("title {0}", i), Format("text {0}", i), "", ""});
    }
    auto& news = *UIMgr::ShowUI<InGameAnnouncementUICtrl>(UIDef::InGameAnnouncementUI);
    QelWrapContent& list = *news.announcementWrapContent;
    Play("wait 0.5");
    const auto colourOf = [](QelWrapContentItem* row) { return row->Object().Get<FAQItem>()->titleText->GetColor(); };
    // The first entry is selected when the window opens, so its title shows the colour of a
    // selected row.
    const Color chosen = colourOf(list.GetItem(0));
    // Collects the entry numbers of the rows that have the selected colour now. Entries without a
    // row cannot appear in the result.
    const auto marked = [&] {
        std::vector<int> indices;
        for (QelWrapContentItem* row : list.ItemList()) {
            if (colourOf(row) == chosen) indices.push_back(row->Index());
        }
        return indices;
    };
    // Both places are stored as text before any scrolling, because the rows move and later show
    // other entries. The way from row 4 to row 0 is four rows long.
    const std::string low = PlaceOf(list.GetItem(4)->Object()), high = PlaceOf(list.GetItem(0)->Object());
    Play("click " + PlaceOf(list.GetItem(2)->Object()));
    EXPECT_THAT(marked(), ElementsAre(2));

    Play(Format("drag {0} {1} 1\n wait 2", low, high));
    const int dragged = list.ItemList().front()->Index();
    EXPECT_GE(dragged, 3);
    // The same way in 0.3 s instead of 1 s: the release is fast enough for the list to keep
    // moving, which the check after the next wait confirms.
    Play(Format("drag {0} {1} 0.3", low, high));
    const int flicked = list.ItemList().front()->Index();
    EXPECT_GT(flicked, dragged);
    Play("wait 2");
    EXPECT_GT(list.ItemList().front()->Index(), flicked) << "it glides on";
    EXPECT_EQ(news.announcementContentText->Text(), "text 2") << "a drag is no choice";
    EXPECT_THAT(marked(), IsEmpty()) << "its row shows another title now";
    EXPECT_LE(list.Object().GetAllBelow<FAQItem>(true).size(), 10u);

    Play("click closeButton\n gone InGameAnnouncementUI 1");
    // Opening the window again returns to the first entry. The references taken above are still
    // used, so the same window must be shown and not a new one.
    UIMgr::ShowUI(UIDef::InGameAnnouncementUI);
    EXPECT_EQ(news.announcementContentText->Text(), "text 0");
    EXPECT_THAT(marked(), ElementsAre(0));
}

TEST_F(WindowWalk, ASecondTapOnAClosingPanelDoesNothing) {
    using Chest = NotEnoughDiamondBuyTreasureChestUI;
    auto row = boost::make_local_shared<TapEventData>();
    row->id = row->showReward = 10103;
    int bought = 0, sold = 0;
    for (int time = 1; time <= 2; ++time) {
        const auto& window =
            *UIMgr::ShowUI<Chest>(UIDef::NotEnoughDiamondBuyTreasureChestUI, RowPtr<TapEventData>(row));
        // The handlers are added in each round, so those of the first round must be gone by the
        // second. Otherwise one purchase would count twice and bought would be 3 instead of 2.
        Chest::Event_BuyTreasure.Add([&] { ++bought; });
        Chest::Event_OnDelButtonClick.Add([&] { ++sold; });
        // Small fixed steps make sure that the panel is still closing, and therefore still active,
        // when the second button is touched.
        ClockControl::UseFixedStep(0.01, WallClock::Utc());
        Play("wait 0.5\n click buyTreasureButton");
        ASSERT_TRUE(window.Object().IsActive());
        Play("click sellButton\n gone NotEnoughDiamondBuyTreasureChestUI 1");
        EXPECT_EQ(bought, time);
        EXPECT_EQ(sold, 0);
    }
}

TEST_F(WindowWalk, TheDestroyWindowNeverDestroysAReusedObject) {
    auto& object = SceneObject::Create("crystal").Add<MapObject>();
    object.RefreshTableData(10103);
    auto* question = UIMgr::ShowUI<DestroyGoodWindowUI>(UIDef::DestroyGoodWindowUI, Ref<MapObject>(&object));
    // The object goes out of use while the question about it is open. Confirming must then only
    // close the window, since the same object may by now stand for something else.
    object.Object().EndUse();
    question->OnOkButtonClick();
    EXPECT_FALSE(UIMgr::IsOpen(UIDef::DestroyGoodWindowUI));
    UIMgr::ShowUI(UIDef::DestroyGoodWindowUI, Ref<MapObject>(&object));
    object.Object().EndUse();
    Play("gone DestroyGoodWindowUI 1\n wait 1");  // the window closes by itself
    // A removal would show in the scale, so it must still be 1 after the extra second.
    EXPECT_EQ(object.Object().LocalScale().x, 1);
}

// A window that cannot be shown: no version of the game has a layout for it.
constexpr std::string_view kClosed = UIDef::GetMonsterSkinUI;

TEST_F(WindowWalk, WaitingWindowsThatCannotBeShownAreSkipped) {
    // The queue mixes windows that can open with three that cannot: one without a layout, one
    // given a parameter of the wrong type and one with an unknown name. Each failure must pass the
    // turn to the next entry, or CurrencyNotEnoughUI at the end would never appear.
    CommonObjectMgr::AddUIToList(kClosed);
    CommonObjectMgr::AddUIToList(UIDef::DescribeUI);
    CommonObjectMgr::AddUIToList(UIDef::ItemInfoUI, std::string("no currency"));
    CommonObjectMgr::AddUIToList("MisspeltUI");
    CommonObjectMgr::AddUIToList(UIDef::CurrencyNotEnoughUI, 3);
    // Comes after the queue has been filled and still goes first; closing it starts the queue.
    Reward({{1, 50}});
    Play(R"(wait 0.5
            click confirmButton
            until DescribeUI 1
            wait 0.5
            click closeButton
            until CurrencyNotEnoughUI 1
            gone ItemInfoUI 0
            wait 0.5
            click closeBtn
            gone Mask 0)");
    EXPECT_EQ(Top(), "");
    const auto errors = TakeLoggedFailures();
    EXPECT_THAT(errors, testing::Contains(testing::HasSubstr("wrong type for ItemInfoUI")));
    EXPECT_THAT(errors, testing::Contains(testing::HasSubstr("要创建的UI不存在: MisspeltUI")));
}

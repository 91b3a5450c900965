/*
 * Tests the shared reward popup, the windows that wait behind it, flying icons, floating tips and
 * item frames in a running window scene. A test shows something, lets frames pass with scene.Run
 * or Settle, and closes popups by tapping their buttons through Press. The reward popup is a
 * single object: a reward shown while another is open waits, and closing the current one brings up
 * the next. Windows listed with AddUIToList open after the last reward. Because the popup is
 * reused, several tests check that buttons and actions of one reward do not carry over to the
 * next.
 */
#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/scene/screen_widgets.h"
#include "core/time/timer.h"
#include "core/time/timer_mgr.h"
#include "engine/draw/picture.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/creatures/skins/get_new_monster_skin_ui_ctrl.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/notices/first_level_tip.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/popup_scene.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/common_object_message.h"
#include "ui/rewards/get_object_item.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using testing::ElementsAre;

namespace {

class Popups : public testing::Test {
protected:
    // The scene member is built before this body, so the two cameras can be found by name. The
    // popups are loaded last, when the managers exist.
    Popups() {
        SceneObject& managers = SceneObject::Create("managers");
        managers.Add<TimerMgr>();
        auto& cameras = managers.Add<CameraGestureMgr>();
        cameras.gameCamera = Scene::FindObject("gameCamera")->Get<Camera>();
        cameras.uiCamera = Scene::FindObject("WindowRoot/uiCamera")->Get<Camera>();
        PopupScene::Load();
    }
    // Returns the shared popup even if these items still have to wait behind another reward. Being
    // static, it can be called from closing actions that capture nothing.
    static GetObjectUICtrl& Reward(std::vector<ShowObjectData> items, GetObjectUIType type = GetObjectUIType::None) {
        return *CommonObjectMgr::GetObjectCtrl()->ShowUI(std::move(items), nullptr, false, type);
    }
    // Taps the screen where the button is instead of calling its handler, so the tap has to reach
    // the button. A button without a point on the screen fails the ASSERT, which leaves this
    // function but not the test.
    void Press(const Ref<Button>& button) {
        const auto point = Simulated::ScreenPointOf(button->Object());
        ASSERT_TRUE(point);
        Simulated::Tap(*point);
        scene.Run(3);
    }
    static bool IsShown(const Ref<Button>& button) { return button->Object().IsActiveInTree(); }

    WindowScene scene;
};

}  // namespace

TEST_F(Popups, WindowsWaitForTheRewardAndForEachOther) {
    CommonObjectMgr::AddUIToList("VIPLevelUpUI");
    CommonObjectMgr::AddUIToList("VIPLevelUpUI");
    // One removal is enough for a window added twice; otherwise it would open before DescribeUI.
    CommonObjectMgr::RemoveUIToList("VIPLevelUpUI");
    CommonObjectMgr::AddUIToList("DescribeUI");
    CommonObjectMgr::AddUIToList("CurrencyNotEnoughUI", 3);
    CommonObjectMgr::AddUIToList("DescribeUI");
    GetObjectUICtrl& popup = Reward({{1, 5}});
    scene.Settle();
    EXPECT_EQ(UIMgr::CurrentUI(), nullptr);
    Press(popup.confirmButton);
    EXPECT_TRUE(UIMgr::IsOpen("DescribeUI"));
    // Another window that opens and closes must not move the list on while DescribeUI is open.
    UIMgr::ShowUI("DescriptionWindowUI");
    UIMgr::HideUI("DescriptionWindowUI");
    EXPECT_FALSE(UIMgr::IsOpen("CurrencyNotEnoughUI")) << "not its turn";
    UIMgr::HideUI("DescribeUI");
    EXPECT_TRUE(UIMgr::IsOpen("CurrencyNotEnoughUI"));
    // DescribeUI was added a second time and would come next if the list were not cleared.
    CommonObjectMgr::ClearTip();
    UIMgr::HideUI("CurrencyNotEnoughUI");
    EXPECT_FALSE(UIMgr::IsOpen("DescribeUI")) << "the list was cleared";
}

TEST_F(Popups, NewSkinsArePresentedAfterTheReward) {
    GetObjectUICtrl& popup = Reward({{1, 5}, {5011, 1}, {5031, 1}, {2, 5}});
    EXPECT_NE(popup.itemList[3]->Data().id, 5031) << "the last one moves among the others";
    for (std::size_t i = 0; i < 4; ++i) EXPECT_TRUE(popup.itemList[i]->image->GetPicture()) << i;
    scene.Settle();
    // The skin is found by its id, because the popup arranges the items in an order of its own.
    for (const auto& item : popup.itemList) {
        if (item->Data().id == 5031) EXPECT_EQ(item->skeleton->PlayingOn(0), "idle_ss") << "the skin's own grade";
    }
    Press(popup.confirmButton);
    const auto* window = UIMgr::GetUI<GetNewMonsterSkinUICtrl>("GetNewMonsterSkinUI");
    ASSERT_TRUE(window);
    EXPECT_EQ(window->nameText->Text(), L10NMgr::GetText(92010110));
}

TEST_F(Popups, EachRewardPresentsItsOwnSkin) {
    const GetObjectUICtrl& popup = Reward({{5011, 1}});
    // The first reward is still open, so this one waits, and the loop closes one after the other.
    Reward({{5031, 1}});
    for (int reward = 0; reward < 2; ++reward) {
        scene.Settle();
        Press(popup.confirmButton);
    }
    const auto* window = UIMgr::GetUI<GetNewMonsterSkinUICtrl>("GetNewMonsterSkinUI");
    ASSERT_TRUE(window);
    // Copied, because the same window shows the second skin later.
    const std::string first = window->nameText->Text();
    UIMgr::HideUI("GetNewMonsterSkinUI");
    EXPECT_TRUE(UIMgr::IsOpen("GetNewMonsterSkinUI"));
    EXPECT_NE(window->nameText->Text(), first);
}

TEST_F(Popups, EverythingClaimedTogetherIsShown) {
    const auto shown = [] {
        std::map<int, int> counts;
        for (const auto* slot : CommonObjectMgr::GetObjectCtrl()->Object().GetAllBelow<GetObjectItem>(false))
            counts[slot->Data().id] += slot->Data().count;
        return counts;
    };
    const auto claim = [](int levels, int kinds) {
        // Kind k is step k % 6 of chain k / 6: kind 7 gives 10201 + 1. Five chains of six steps
        // allow at most 30 kinds.
        constexpr int kFirstOfChain[] = {10101, 10201, 10401, 20101, 20201}, kSteps = 6;
        std::vector<ShowObjectData> lines;
        for (int level = 0; level < levels; ++level) {
            const int kind = level % kinds;
            lines.emplace_back(kFirstOfChain[kind / kSteps] + kind % kSteps, 2);
        }
        return lines;
    };
    // 33 lines of 11 kinds are three lines for each id with 2 pieces a line, so 6. That is more
    // lines than the 20 slots of a page, so the full sums appear only if lines of one id are put
    // together.
    GetObjectUICtrl& popup = Reward(claim(33, 11));
    EXPECT_EQ(shown().size(), 11);
    for (const auto& [id, count] : shown()) EXPECT_EQ(count, 6) << id;
    popup.Clear();

    int closed = 0;
    // 25 different objects take two pages, of 20 and 5. The closing action belongs to the whole
    // reward and runs after the second page.
    popup.ShowUI(claim(25, 25), [&] { ++closed; }, false, GetObjectUIType::None);
    EXPECT_EQ(shown().size(), 20);
    scene.Settle();
    Press(popup.confirmButton);
    EXPECT_EQ(shown().size(), 5) << "the remaining rewards";
    EXPECT_EQ(closed, 0);
    scene.Settle();
    Press(popup.confirmButton);
    EXPECT_FALSE(popup.Object().IsActive());
    EXPECT_EQ(closed, 1);
}

TEST_F(Popups, TipsOfPlacesInViewAreWhollyInView) {
    const Rect view = CameraGestureMgr::Instance()->gameCamera->View();
    const auto newest = [] { return CommonObjectMgr::FirstLevelTipPool()->GetOutPoolList().back()->des; };
    // Plays a tip and returns the left and right end of its text. The preferred width counts 100
    // to a world unit, so half of it is the width / 200: 300 gives 1.5.
    const auto edges = [&](std::string_view content, Vec2 place) {
        AnimMgr::PlayFirstLevelTipFromMap(content, Vec3(place));
        const float middle = newest()->Object().Position().x, half = newest()->PreferredWidth() / 200;
        return std::pair(middle - half, middle + half);
    };
    const auto end = [&] { return newest()->Object().Position().y + 0.8f; };
    for (const float beyondEdge : {0.0f, 0.5f}) {  // the player can still tap an object of which half is in view
        EXPECT_LE(edges("一句比较长的话", view.Max() + Vec2{beyondEdge, beyondEdge}).second, view.Max().x + 0.001f);
        EXPECT_LT(end(), view.Max().y) << "where the text has risen to";
    }
    // The tip +7 is moved inwards from the edge, and +8 at the same place must end to the left of
    // where +7 begins. A place 5 units outside the view is not moved in, so +9 stays out of sight.
    const Vec2 edge{view.Max().x, view.Center().y};
    const float first = edges("+7", edge).first;
    EXPECT_LT(edges("+8", edge).second, first) << "numbers at the same place must not cover each other";
    EXPECT_GT(edges("+9", edge + Vec2{5, 0}).first, edge.x) << "nobody sees what the number is about";
}

TEST_F(Popups, ManyItemsAreShownCloserTogether) {
    // All lines name the same object, yet the eleventh narrows the cells from 100 to 60, so lines
    // are counted here and not kinds.
    GetObjectUICtrl& popup = Reward(std::vector<ShowObjectData>(10, {1, 5}));
    EXPECT_EQ(popup.layOut->CellSize(), Vec2(100, 100));
    // Without Clear, the next reward would wait behind this one.
    popup.Clear();
    Reward(std::vector<ShowObjectData>(11, {1, 5}));
    EXPECT_EQ(popup.layOut->CellSize(), Vec2(60, 100));
    popup.Clear();
    Reward(std::vector<ShowObjectData>(99, {"icon_stone", "石料"}));
    EXPECT_TRUE(popup.itemList.back()->Object().IsActive());
    EXPECT_EQ(popup.itemList.back()->count->Text(), "石料");
}

TEST_F(Popups, RatingCanBeDeclinedOnlyAfterAWhile) {
    GetObjectUICtrl& popup = Reward({{3, 5}}, GetObjectUIType::Comment);
    // Moves Timer on by hand before each frame. The close button comes after a delay: it is hidden
    // at 20 frames and there at 35.
    const auto wait = [&](int frames) {
        while (frames-- > 0) Timer::Update(), scene.Run(1);
    };
    wait(20);
    EXPECT_FALSE(IsShown(popup.confirmButton));
    EXPECT_TRUE(IsShown(popup.guideComentButton));
    EXPECT_FALSE(IsShown(popup.closeButton));
    wait(15);
    Press(popup.closeButton);
    EXPECT_FALSE(popup.Object().IsActive());
    Reward({{1, 5}});
    EXPECT_TRUE(IsShown(popup.confirmButton));
    EXPECT_FALSE(IsShown(popup.guideComentButton) || IsShown(popup.closeButton))
        << "the next reward asks for no rating";
}

TEST_F(Popups, SeveralRewardsAreShownOneByOneBeforeWaitingWindows) {
    std::string heard;
    const auto show = [&](char name, int count) {
        GetObjectUICtrl* popup = CommonObjectMgr::GetObjectCtrl()->ShowUI(
            {{1, count}}, [&heard, name] { heard += name; }, false, GetObjectUIType::None);
        // This belongs to the reward shown just before, even if that one still waits, and runs
        // after its closing action: first the letter, then the space.
        RewardPopup::AfterClosing(popup, [&heard] { heard += ' '; });
        return popup;
    };
    CommonObjectMgr::AddUIToList("DescribeUI");
    const GetObjectUICtrl& popup = *show('a', 10);
    show('b', 20);
    show('c', 30);
    const std::pair<int, std::string> turns[] = {{10, ""}, {20, "a "}, {30, "a b "}};
    for (const auto& [count, before] : turns) {
        scene.Settle();
        EXPECT_EQ(popup.itemList[0]->Data().count, count);
        EXPECT_EQ(heard, before);
        EXPECT_FALSE(UIMgr::IsOpen("DescribeUI")) << "the window would lie below the next reward";
        Press(popup.confirmButton);
    }
    EXPECT_EQ(heard, "a b c ");
    EXPECT_TRUE(UIMgr::IsOpen("DescribeUI"));
}

TEST_F(Popups, ARewardWaitsForOneShownByAClosingAction) {
    GetObjectUICtrl& popup = *CommonObjectMgr::GetObjectCtrl();
    std::string heard;
    const auto shown = [&] { return popup.itemList[0]->Data().count; };
    // The closing action shows 20 while 30 already waits. 20 goes first, and the follow-up of 10
    // is put off until 20 is closed too. It runs before 30 fills the slots, so it still reads 20.
    popup.ShowUI({{1, 10}}, [] { Reward({{1, 20}}); }, false, GetObjectUIType::None);
    RewardPopup::AfterClosing(&popup, [&] { heard = "after " + std::to_string(shown()); });
    Reward({{1, 30}});
    scene.Settle();
    Press(popup.confirmButton);
    EXPECT_EQ(shown(), 20);
    EXPECT_EQ(heard, "");
    scene.Settle();
    Press(popup.confirmButton);
    EXPECT_EQ(heard, "after 20");
    EXPECT_EQ(shown(), 30);
    scene.Settle();
    Press(popup.confirmButton);
    EXPECT_FALSE(popup.Object().IsActive());
}

TEST_F(Popups, ClearingClosesThemWithoutTheirActions) {
    int closed = 0;
    GetObjectUICtrl& popup =
        *CommonObjectMgr::GetObjectCtrl()->ShowUI({{1, 5}}, [&] { ++closed; }, false, GetObjectUIType::None);
    popup.Event_OnGetObjectUIHide.Add([&] { ++closed; });
    RewardPopup::AfterClosing(&popup, [&] { closed += 10; });
    CommonObjectMgr::HideRewardUI()->ShowUI({{1, 5}}, nullptr, false);
    CommonObjectMgr::ClearTip();
    EXPECT_FALSE(popup.Object().IsActive());
    EXPECT_FALSE(CommonObjectMgr::HideRewardUI()->Object().IsActive());
    EXPECT_EQ(closed, 0);
    Reward({{1, 5}});
    scene.Settle();
    // Closing the new reward fires just the event, whose subscription outlasts the clearing, and
    // that makes 1. A leftover closing action would make 2, a leftover AfterClosing 11.
    Press(popup.confirmButton);
    EXPECT_EQ(closed, 1) << "no action of the cleared reward may follow the next one";
}

TEST_F(Popups, HiddenRewardsAreRevealedTogether) {
    HideRewardUICtrl& popup = *CommonObjectMgr::HideRewardUI()->ShowUI({{1, 5}, {2, 5}}, nullptr, false);
    const auto shown = [&] {
        return std::ranges::count_if(popup.itemList, [](const auto& slot) { return slot->Object().IsActive(); });
    };
    EXPECT_EQ(shown(), 0);
    scene.Run(20);
    EXPECT_EQ(shown(), 2);
}

TEST_F(Popups, TheStoneBarCountsUpWhenTheIconArrives) {
    PlayerData& player = PlayerModel::Data();
    player.SetStoneCeiling(1000);
    player.SetCurrentStone(100);
    SceneObject& hud = SceneObject::Create("hud", CommonObjectMgr::UIRoot());
    hud.Add<Canvas>();
    auto& bar = *ResMgr::Load<Template>("StoneBar")->Create(&hud).Get<StoneBar>();
    scene.Run(2);
    EXPECT_EQ(bar.text->Text(), "100");

    // A gain shows when its icon arrives: the bar stays at 100 until the icon brings the missing
    // 200. The loss further down needs no icon, and leaves the slider at 50 / 1000 = 0.05.
    player.SetCurrentStone(300);
    scene.Run(8);
    EXPECT_EQ(bar.text->Text(), "100") << "the bar waits for the icon";
    bar.PlayFlyInAnimationFromUIElement(*bar.icon->Get<Image>(), 200);
    EXPECT_EQ(TipFlyMgr::TipFlyPool().GetOutPoolList().size(), 1u);
    scene.Run(10);
    EXPECT_EQ(bar.text->Text(), "300");
    EXPECT_THAT(TipFlyMgr::TipFlyPool().GetOutPoolList(), testing::IsEmpty());
    player.SetCurrentStone(50);
    scene.Run(10);
    EXPECT_EQ(bar.text->Text(), "50");
    EXPECT_NEAR(bar.slider->Value(), 0.05f, 1e-6f);
}

TEST_F(Popups, IconsFromTheSamePlaceStartOneAfterTheOther) {
    TipFlyMgr::Instance().delayTime = 0.35f;
    int arrived = 0;
    const auto launch = [&](Vec3 from) {
        AnimMgr::PlayTipFlyAnimation({.startPos = Vec3(20000, 0) + from,
                                      .iconName = "1",
                                      .endPos = {20001, 3},
                                      .time = 1,
                                      .callback = [&](TipFly&) { ++arrived; }});
    };
    launch({});
    launch({0.5f, 0});
    launch({3, 0});
    launch({0, 0.5f});
    // A copy, because the pool's own list is empty once the icons have arrived.
    const auto icons = TipFlyMgr::TipFlyPool().GetOutPoolList();
    const auto flying = [&] {
        std::vector<bool> seen;
        for (const auto& icon : icons) seen.push_back(icon->Object().IsActive());
        return seen;
    };
    scene.Run(1);
    EXPECT_THAT(flying(), ElementsAre(true, false, true, false));
    // Icons from nearby places start 0.35 seconds apart. With frames of a tenth of a second, five
    // frames make 0.5: the second icon started at 0.35, and the fourth follows at 0.7. The third
    // begins 3 units away, so it did not have to wait.
    scene.Run(4);
    EXPECT_THAT(flying(), ElementsAre(true, true, true, false));
    scene.Run(20);
    EXPECT_EQ(arrived, 4);

    launch({});
    AnimMgr::PlayTipFlyGemAnimation({.startPos = {20000, 0}, .endPos = {20001, 3}, .count = 50});
    // Clearing takes the icons back without running their callbacks, so the count stays at 4.
    TipFlyMgr::ClearAllTipFly();
    scene.Run(20);
    EXPECT_EQ(arrived, 4);
    EXPECT_THAT(TipFlyMgr::TipFlyPool().GetOutPoolList(), testing::IsEmpty());
}

TEST_F(Popups, FramesShowTheRarity) {
    auto& frame = *ResMgr::Load<Template>("ItemFrame")->Create(CommonObjectMgr::UIRoot()).Get<CommonItemFrame>();
    const auto isOn = [](const auto& part) { return part->Object().IsActive(); };
    const auto shines = [&] {
        return frame.streamerImage->Object().Parent()->IsActive() && isOn(frame.illuminateImage);
    };
    struct Case {
        int id, decoration;
        bool ground, shines;
    };
    // The objects have the rarities 1, 4, 5, 6 and 7. Object 999 does not exist, so it gets the frame of rarity 5.
    for (const auto& [id, decoration, ground, shining] : std::initializer_list<Case>{{1, 0, false, false},
                                                                                     {3, 1, true, false},
                                                                                     {999, 2, true, false},
                                                                                     {51902, 3, true, true},
                                                                                     {20611, 4, true, true}}) {
        frame.RefreshUI(id, false, true);
        // Adds up the numbers of the active parts, so 0 means no decoration. From rarity 4 on, the
        // expected number is the rarity less 3: 7 gives 4.
        int shown = 0;
        for (const auto& [part, number] : {std::pair{frame.frameDeration_1, 1},
                                           {frame.frameDeration_2, 2},
                                           {frame.frameDeration_3, 3},
                                           {frame.frameDeration_4, 4}}) {
            if (part->IsActive()) shown += number;
        }
        EXPECT_EQ(shown, decoration) << id << " of rarity " << CommonObjectMessage(id).Rarity();
        EXPECT_EQ(isOn(frame.groundDeration), ground) << id;
        EXPECT_EQ(shines(), shining) << id;
    }
    // The last argument holds the light back even for rarity 7, until SetAnimationStatus turns it
    // on.
    frame.RefreshUI(20611, false, false);
    EXPECT_FALSE(shines());
    frame.SetAnimationStatus(true);
    EXPECT_TRUE(shines());
    EXPECT_EQ(frame.illuminateImage->Alpha(), 0) << "the light pulses, from its beginning";
    frame.ChangeMaterial(true);
    EXPECT_TRUE(frame.frame->GetMaterial());
    frame.ChangeMaterial(false);
    EXPECT_FALSE(frame.frame->GetMaterial());
}

TEST_F(Popups, ItemsOfAllKindsHaveTexts) {
    // The list is static and has to name 5741 before the lookup, which then treats it as a skin
    // piece.
    SkinPiecesModel::skinPiecesIdList = {5741};
    struct Case {
        int id;
        const char* name;
        int rarity;
    };
    for (const auto& [id, name, rarity] : {Case{2, "石料", 1}, {5741, "桃花苔团碎片", 3}, {10103, "晨光晶簇", 2}}) {
        const auto message = CommonObjectMessage::GetCommonObjectMessage(id);
        EXPECT_EQ(message.Name(), name);
        EXPECT_EQ(message.Rarity(), rarity);
    }
    EXPECT_EQ(CommonObjectMessage(2).Sprite()->Name(), "icon_stone");
}

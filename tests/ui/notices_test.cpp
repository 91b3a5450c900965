/*
 * Drives small notice widgets and motions frame by frame and looks at what they show in between.
 * The widgets come from a pool, from a shared popup window or from Place, which builds a single
 * one from its layout. An expectation right after a call sees the state before the next frame,
 * while scene.Run lets timers and tweens go on, so the frame counts decide what each check can
 * see.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/json.h"
#include "engine/draw/picture.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "net/requests/callback.h"
#include "protocol/messages.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/motion/frame_animation.h"
#include "ui/motion/self_motion.h"
#include "ui/notices/notice_tip_item.h"
#include "ui/pools/pool_mgr.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/popup_scene.h"
#include "ui/widgets/red_dot_component.h"
#include "ui/widgets/rich_text_curve.h"
#include "ui/widgets/rich_text_label.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using testing::ElementsAre;

namespace {

class Notices : public testing::Test {
protected:
    // The scene member is constructed before this body runs, so the managers and popups are
    // created in an existing scene.
    Notices() {
        SceneObject::Create("managers").Add<TimerMgr>();
        PopupScene::Load();
    }
    /// Creates a widget from its layout, without the window to which it belongs.
    template <class T>
    static T& Place(std::string_view layout) {
        // Each T has its own static canvas: the three badges of a test share one, and an Image
        // gets another.
        static SceneObject& canvas = SceneObject::Create("canvas", CommonObjectMgr::UIRoot());
        canvas.GetOrAdd<Canvas>();
        return *ResMgr::Load<Template>(layout)->Create(&canvas).Get<T>();
    }
    // Reads the pool's list of items in use, so notices still waiting their turn are left out.
    static std::vector<std::string> Running() {
        std::vector<std::string> texts;
        for (const auto& notice : PoolMgr_NoticeTipItem::NoticeTipItemPool().GetOutPoolList()) {
            texts.push_back(notice->desText->Text());
        }
        return texts;
    }
    WindowScene scene;
};

}  // namespace

TEST_F(Notices, RunOneAfterTheOther) {
    const auto push = [](auto fill) {
        auto notice = std::make_shared<GameProto::Full_server_notification_data>();
        fill(*notice);
        PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack(0, Reply(notice), true);
    };
    push([](auto& notice) { notice.mutable_administrator()->set_message("{0} 维护"); });
    push([](auto& notice) {
        notice.set_nickname("小满");
        notice.mutable_glory_lottery()->set_skin_id(5011);
    });
    push([](auto& notice) { notice.mutable_glory_lottery()->set_skin_id(1); });
    PoolMgr_NoticeTipItem::GetOneNoticeMsgCallBack(0, Reply(), true);
    EXPECT_THAT(Running(), ElementsAre("{0} 维护"));
    // The next notice is due after 8 + 0.5 seconds. With frames of a tenth of a second, 84 frames
    // stop at 8.4 and three more reach 8.7, so the checks lie on either side of the change.
    scene.Run(84);
    EXPECT_THAT(Running(), ElementsAre("{0} 维护"))
        << "a notice takes 8 seconds, and the next one follows after half a second";
    scene.Run(3);
    EXPECT_THAT(Running(), ElementsAre(testing::HasSubstr("桃花苔团")));
    PoolMgr_NoticeTipItem::AddOneNotice("waits");
    PoolMgr_NoticeTipItem::RecycleAllNoticeTipItem();
    scene.Run(100);
    EXPECT_THAT(Running(), testing::IsEmpty());
}

TEST_F(Notices, ABadgeShowsTheSumOfItsSlaves) {
    RedDotComponent::CountEvent own, first, second;
    auto &master = Place<RedDotComponent>("RedDot"), &one = Place<RedDotComponent>("RedDot"),
         &two = Place<RedDotComponent>("RedDot");
    // The master counts its own event as well: 0 + 1 + 4 makes 5, then own(2) makes 7.
    master.RegisterMaster("activities", 0, own);
    one.RegisterSlave("activities", 1, first);
    two.RegisterSlave("activities", 4, second);
    EXPECT_EQ(master.tipCountText->Text(), "5");
    own(2);
    EXPECT_EQ(master.tipCountText->Text(), "7");
    own(0), first(0);
    EXPECT_FALSE(one.Object().IsActive());
    EXPECT_TRUE(master.Object().IsActive()) << "something is left in the other";
    EXPECT_EQ(master.tipCountText->Text(), "4");
    second(0);
    EXPECT_FALSE(master.Object().IsActive());

    scene.Run(6);
    two.RegisterMultiEvent({{"mail", 2}, {"friends", 0}});
    two.MultiEventHandler("friends", 3);
    EXPECT_EQ(two.tipCountText->Text(), "5");
    EXPECT_EQ(two.tipBgImage->Object().LocalScale().x, 0) << "it pops up";
    scene.Run(6);
    EXPECT_FLOAT_EQ(two.tipBgImage->Object().LocalScale().x, 1);
    // Killing the tweens stops the pop at scale 0. The second round shows that the badge can start
    // over after its tween has gone.
    for (int pops = 0; pops < 2; ++pops) {
        two.ShowRedDotText(0), two.ShowRedDotText(5);
        EXPECT_EQ(two.tipBgImage->Object().LocalScale().x, 0);
        KillAllTweens();  // as when the game is loaded again
    }
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
    // Both calls are logged as failures: an event name that was not registered, and a second
    // master for the same key.
    two.MultiEventHandler("chat", 1);
    one.RegisterMaster("activities", 9);
    EXPECT_EQ(TakeLoggedFailures().size(), 2u);
}

TEST_F(Notices, CurvedTitlesFollowTheirCurve) {
    auto& window = *UIMgr::ShowUI("InGameMajorFestivalsAccouncementUI");
    auto& curve = *window.Object().GetBelow<RichTextCurve>(true);
    window.Object().SetActive(true);  // the window hides itself without a festival, so show it again
    for (SceneObject* at = &curve.Object(); at != &window.Object(); at = at->Parent()) at->SetActive(true);
    curve.CurveScale = 1;
    // The height goes from 0 at the start of the text to 10 at its end. So the first glyph rises
    // by less than 4, and the last, at index 2 after the space, by more than 6.
    curve.VertexCurve = {{{0, 0, 0, 10}, {1, 10, 10}}};
    curve.m_TextComponent->SetText("花 花");
    // A copy, because the refresh changes the glyphs of the label.
    const auto before = curve.m_TextComponent->Glyphs();
    curve.RefreshWrapText();
    scene.Run(2);
    const auto& after = curve.m_TextComponent->Glyphs();
    // Corners 0 and 2 lie opposite each other, so their mean is the centre, which turning the
    // glyph does not shift.
    const auto middle = [](const TextGlyph& glyph) { return (glyph.corners[0].y + glyph.corners[2].y) / 2; };
    EXPECT_LT(middle(after[0]) - middle(before[0]), 4);
    EXPECT_GT(middle(after[2]) - middle(before[2]), 6);
    EXPECT_GT(after[0].corners[3].y, after[0].corners[0].y) << "turned along the slope";
    curve.m_TextComponent->SetText("");
    curve.RefreshWrapText();
    scene.Run(2);
}

TEST_F(Notices, RisingLabelsDisappearByThemselves) {
    const Ref<RichTextGameLabel> early = PoolMgr_RichTextGameLabel::GetRichTextGameLabel();
    early->Init("+5", {1, 2});
    scene.Run(10);
    PoolMgr_RichTextGameLabel::RecycleAllRichTextGameLabel();
    const Ref<RichTextGameLabel> again = PoolMgr_RichTextGameLabel::GetRichTextGameLabel();
    EXPECT_EQ(again, early);
    again->Init("+7", {1, 2});
    // These frames end 20 after the first Init but 10 after the second. A label lasts between 10
    // and 16 frames, so time left over from the first use would have hidden it by now.
    scene.Run(10);
    EXPECT_TRUE(again->Object().IsActive()) << "a reused label starts its time again";
    scene.Run(6);
    EXPECT_FALSE(again->Object().IsActive());
}

TEST_F(Notices, FlipbooksReportTheirEnd) {
    auto& image = Place<Image>("CloseButton");
    const FrameAnimation::Sprites sprites{ComUtil::GetSprite("1"), ComUtil::GetSprite("2"), ComUtil::GetSprite("3")};
    int ended = 0;
    ImageExpansion::PlayImageFrameAnimation(image, sprites, 18, [&] { ++ended; });
    EXPECT_EQ(image.GetPicture(), sprites[0]);
    scene.Run(2);
    EXPECT_EQ(image.GetPicture(), sprites[1]);
    EXPECT_EQ(ended, 0);
    scene.Run(2);
    EXPECT_EQ(image.GetPicture(), sprites[2]);
    EXPECT_EQ(ended, 1);
    // With no picture to advance to, the end is reported during the call itself.
    ImageExpansion::PlayImageFrameAnimationKeepSize(image, {sprites[1]}, 5, [&] { ++ended; });
    EXPECT_EQ(ended, 2) << "a single picture, too";
}

TEST_F(Notices, FlyingNodesArriveOnce) {
    SceneObject& node = SceneObject::Create("node");
    int arrived = 0;
    node.Add<FlyAnimationComponent>().InitData({3, 4}, [&] { ++arrived; });
    scene.Run(100);
    EXPECT_EQ(arrived, 1);
    EXPECT_LT(Distance(node.Position(), {3, 4}), 0.2f);
}

TEST_F(Notices, ACircularMotionPlacesItsTargetByTheAngle) {
    SceneObject& node = SceneObject::Create("node");
    auto& circle = SceneObject::Create("circle").Add<CircularMotion>();
    circle.target = &node;
    circle.center = &circle.Object();
    // 450 degrees is one full turn plus 90, which puts the target straight above the centre, at
    // the component's own radius of 30.
    circle.UpdatePosition(450);
    EXPECT_NEAR(node.Position().x, 0, 1e-3f);
    EXPECT_NEAR(node.Position().y, 30, 1e-3f);
}

TEST_F(Notices, ActionsOfTheTipWindowRunOnce) {
    std::string heard;
    const auto note = [&](char what) { return [&heard, what] { heard += what; }; };
    auto& window = *UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI");
    TipInfoUICtrl::showCancel = false;
    // SetDetail gives its first action to the confirm button. SetPlunderWinningDetail has them the
    // other way round: confirming runs the second, d, and closing runs the first, e.
    window.SetDetail("", "", note('a'), note('b'));
    EXPECT_FALSE(window.closeBtn->Object().IsActive());
    window.OnConfirmButtonClick();
    UIMgr::ShowUI("TipInforUI");
    window.SetPlunderWinningDetail("", "", note('c'), note('d'));
    EXPECT_TRUE(window.closeBtn->Object().IsActive());
    window.OnConfirmButtonClick();
    UIMgr::ShowUI("TipInforUI");
    window.SetPlunderWinningDetail("", "", note('e'), note('f'));
    window.OnCloseButtonClick();
    UIMgr::ShowUI("TipInforUI");
    window.SetDetail("", "", note('x'));
    // Hiding the window drops its actions, so confirming after it reopens adds no x.
    UIMgr::HideUI("TipInforUI");
    UIMgr::ShowUI("TipInforUI");
    window.OnConfirmButtonClick();
    EXPECT_EQ(heard, "ade");
}

/*
 * Starts AnimMgr animations on small layouts placed in a MotionScene, lets the clock run and
 * checks what they leave behind: positions, scales, texts, active flags, running tweens and the
 * moment of the callback. The fixture offers one node with a label and two images as targets,
 * while the tests for cards, items, badges of avatars and wheels place objects of their own.
 * Animations move on only while the scene runs, so a test starts one, waits, and then compares.
 * Times are counted in frames of 0.01 s.
 */
#include <gmock/gmock.h>

#include "config/rows/chapter_rows.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_in/novice_welfare_item.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_item.h"
#include "features/handbook/cards/handbook_id_item.h"
#include "features/main/profile/avatar_item.h"
#include "ui/animations/timeline.h"
#include "ui/motion_scene.h"

namespace {

constexpr Vec3 kWhole{1, 1, 1};

class WidgetMotionsTest : public testing::Test {
protected:
    /// Returns the seconds until the animation calls back.
    template <class F>
    double SecondsOf(F play) {
        // The callback given to play writes to this local by reference, so it has to come while
        // the loop below is running or during play itself.
        bool isOver = false;
        int frames = 0;
        play([&isOver] { isOver = true; });
        // The limit keeps an animation that never calls back from hanging the test. It then
        // reports 1000 / 100 = 10 s, more than any time expected here, so the comparison fails. A
        // callback made inside play gives 0, one made in the first frame gives 0.01.
        for (; !isOver && frames < 1000; ++frames) scene.Run(1);
        return frames / 100.0;
    }
    // The node is placed without a position of its own, so the hop test reads this as the distance
    // from rest.
    float Height() const { return node.GetRectangle()->AnchoredPosition().y; }

    // Members are initialised in the order of their declaration: the scene must exist before node
    // is placed in it, and node before its children are looked up.
    MotionScene scene;
    SceneObject& node = scene.Place(R"({"size": [100, 100], "AlphaGroup": {}, "Image": {}, "children": [
        {"name": "label", "size": [100, 40], "Label": ""}, {"name": "image", "size": [40, 40], "Image": {}},
        {"name": "other", "size": [40, 40], "Image": {}}]})");
    Label& label = *node.Child("label")->Get<Label>();
    Image& image = *node.Child("image")->Get<Image>();
    SceneObject& other = *node.Child("other");
};

TEST_F(WidgetMotionsTest, SomeAnimationsDoNotStartOnMovingTargets) {
    // The target is the x that the node already has. It therefore counts as moving for one second
    // but stays in place, and any change seen later must come from an animation that should have
    // been refused.
    TweenPosition(node, Axis::X, node.Position().x, 1);
    const Vec3 place = node.LocalPosition();
    EXPECT_FALSE(AnimMgr::PlayShakeAnimation(node, 1, 20, 20));
    EXPECT_FALSE(AnimMgr::PlayFloatingAnimation(node, 50, 10, 1));
    EXPECT_FALSE(AnimMgr::PlayRotateAnimation(node, {0, 0, -359}, 10, -1, RotateMode::LocalAxisAdd));
    EXPECT_FALSE(AnimMgr::PlayTaskStarAnimation(node, 2, 1));
    // This call has no result to check, so the scale below tells whether it started. The wait of
    // 0.5 s ends while the tween of one second is still running.
    AnimMgr::PlayNewbornAnimation(node);
    scene.Wait(0.5);
    EXPECT_EQ(node.LocalPosition(), place);
    EXPECT_EQ(node.LocalScale(), kWhole);
}

TEST_F(WidgetMotionsTest, BreathingContinuesUntilTheTargetDisappears) {
    AnimMgr::PlayBreathAnimation(node, 1, 1.2f, 0.5f);
    // With 0.5 s for each way, 1.5 s covers three ways: up to 1.2, back to 1 and up again. The
    // check thus falls on a peak of the second breath.
    scene.Wait(1.5);
    EXPECT_NEAR(node.LocalScale().x, 1.2f, 1e-3f);
    AnimMgr::PlayDisappearAnimation(node, 0.3f);
    scene.Wait(0.31);
    EXPECT_EQ(node.LocalScale(), Vec3());
    // Breathing repeats without end, so a target without tweens proves that disappearing also
    // stopped the breath. Otherwise it would scale the node up again.
    EXPECT_FALSE(IsTweening(node));
}

TEST_F(WidgetMotionsTest, NumbersCountUp) {
    // Equal numbers leave nothing to count, so the callback comes in the first frame instead of
    // after 0.3 s. The tolerance is far below one frame and admits no second one.
    EXPECT_NEAR(SecondsOf([&](auto over) { AnimMgr::PlayNumberAnimation(label, 5, 5, 0.3f, over); }), 0.01, 1e-6);
    EXPECT_EQ(label.Text(), "5");
    // Float arguments are shown as a percentage with two decimals: 0.5f ends as 50.00%.
    // ShownNumber gives the 50 of the text, not the fraction 0.5.
    AnimMgr::PlayNumberAnimation(label, 0.0f, 0.5f, 0.3f);
    scene.Wait(0.31);
    EXPECT_EQ(label.Text(), "50.00%");
    EXPECT_EQ(AnimMgr::ShownNumber(label), 50);
}

/// Callers rely on these times: a screen starts its next step when the animation of the previous step ends.
TEST_F(WidgetMotionsTest, CallBackOnTime) {
    AlphaGroup& group = *node.Get<AlphaGroup>();
    // An object without components has nothing to colour. The first case asks for one second but
    // must call back after a single frame, so that a caller waiting for the callback is not held
    // up.
    SceneObject& empty = scene.Place("{}");
    Image* const images[] = {&image};
    using Over = std::function<void()>;
    // Each pair holds the expected seconds and a function that starts the animation with the
    // callback it is given. The actions run later, inside the loop, so the objects they capture by
    // reference must outlive it.
    const std::pair<double, std::function<void(Over)>> cases[] = {
        {0.01, [&](Over over) { AnimMgr::PlayColorAnimation(empty, {}, 1, over); }},
        {0.3, [&](Over over) { AnimMgr::PlayColorAnimation(node, {}, 0.3f, over); }},
        {6.1, [&](Over over) { AnimMgr::PlayMainUIButtonAnim(node, over, RotateMode::Fast, 1.2f); }},
        {0.22, [&](Over over) { AnimMgr::PlayChapterSceneTipAnimation(node, &other, over); }},
        {0.735, [&](Over over) { AnimMgr::PlayChapterSceneTipAnimation2(label.Object(), over); }},
        {0.48, [&](Over over) { AnimMgr::PlayChapterStartCountdown(label, over); }},
        {0.25, [&](Over over) { AnimMgr::PlayChapterOverBackGroundAnimation(node, over); }},
        {0.7, [&](Over over) { AnimMgr::PlayerChapterOverTitleAnimation(image, label, images, over); }},
        {0.185, [&](Over over) { AnimMgr::PlayerChapterOverContinueButton(node, over); }},
        {0.685, [&](Over over) { AnimMgr::PlayAnnouncementAnimation(node, over, 0.5f); }},
        {1.8, [&](Over over) { AnimMgr::PlayTaskTipAnimation(group, label, over); }},
        {1.7, [&](Over over) { AnimMgr::FirstLevelTipAnimation(label, true, over); }},
        {3.0, [&](Over over) { AnimMgr::SecondLevelTipAnimation(label, over); }},
        {1.8, [&](Over over) { AnimMgr::ThirdLevelTipAnimation(group, over); }},
        {0.8, [&](Over over) { AnimMgr::PlayNoviceBackAnimation({}, *node.GetRectangle(), over); }},
    };
    // Lambdas have no name to print, so a failure is reported by its place in the list, counted
    // from 0.
    int number = 0;
    for (const auto& [seconds, play] : cases) {
        // The margin is one frame plus a little for rounding. It is needed because some times lie
        // between two frames: 0.735 s may be reported as 0.73 or 0.74.
        EXPECT_NEAR(SecondsOf(play), seconds, 0.011) << "case " << number;
        // Most cases share node, label and image. Tweens left over from one case would make the
        // target count as moving and could disturb the next.
        KillAllTweens();
        ++number;
    }
}

TEST_F(WidgetMotionsTest, BadgesHopAgainAndAgain) {
    AnimMgr::PlayCanReceiveTipAnimation(*node.GetRectangle());
    // One round takes 1.6 + 0.63 = 2.23 s. The second pass looks at 2.23 + 1.6 = 3.83 s and must
    // find the badge at the same height, which shows that the hop repeats with this period.
    for (int time = 0; time < 2; ++time) {
        scene.Wait(1.6);
        EXPECT_NEAR(Height(), 40, 2);
        scene.Wait(0.63);
    }
    EXPECT_NEAR(Height(), 0, 1);
    EXPECT_NEAR(node.LocalScale().y, 1, 0.1f);
}

TEST_F(WidgetMotionsTest, HourglassShowsOneIconAtATime) {
    AnimMgr::PlayHourglassAnimation(image.Object(), other);
    for (const bool isFirst : {true, false, true, false}) {
        // The extra 0.02 s puts each check just behind a change of icons. It adds up to only 0.08
        // s over four rounds, far less than the 1.25 s that an icon stays.
        scene.Wait(1.25 + 0.02);
        EXPECT_EQ(image.Object().IsActive(), !isFirst);
        EXPECT_EQ(other.IsActive(), isFirst);
    }
}

TEST_F(WidgetMotionsTest, ChapterCardTurnsOverAndShowsItsStars) {
    for (const bool isChallenge : {false, true}) {
        // Each pass needs a new card, since unlocking turns the card over for good.
        ChapterItem& card = *scene.Place(R"({"use": "ChapterItem"})").Get<ChapterItem>();
        auto row = boost::make_local_shared<LevelData>();
        row->challengeLevel = isChallenge;
        row->taskList = {7, 8, 9};
        row->name = 12120001;
        card.SetTableData(row);
        card.SetCacheData({.index = 1});  // locked, since the player has not won any chapter
        const double seconds = SecondsOf([&](auto over) { AnimMgr::PlayUnlockChapterAnimation(card, over); });
        // A challenge card takes 0.2 + 1.12 = 1.32 s, an ordinary one 0.2 + 1.468 = 1.668 s. The
        // two also differ in what they show at the end: a slider or the stars.
        EXPECT_NEAR(seconds, 0.2 + (isChallenge ? 1.12 : 1.468), 0.03);
        EXPECT_FALSE(card.lockedLogo->IsEnabled());
        EXPECT_TRUE(card.nameText->IsOn());
        EXPECT_EQ(card.starSceneObject->IsActive(), !isChallenge);
        EXPECT_EQ(card.sliderSceneObject->IsActive(), isChallenge);
        EXPECT_EQ(card.starImages[1]->Object().LocalScale(), kWhole);
        EXPECT_EQ(card.itemButton->Object().LocalScale(), kWhole);
    }
}

TEST_F(WidgetMotionsTest, RevealedCardLiesFaceUpWhereItWas) {
    Handbook_IdItem& card = *scene
                                 .Place(R"({"at": [200, -80], "Handbook_IdItem": {"shadows": ["shadow"]}, "children": [
        {"name": "shadow"}, {"name": "canClickContent"}, {"name": "unlockContent", "active": false},
        {"name": "newUnlockVFX", "active": false}, {"name": "unlockTip", "AlphaGroup": {}}, {"name": "unlockIcon"}]})")
                                 .Get<Handbook_IdItem>();
    // The card leaves its place during the animation, so its position is noted beforehand. The
    // last checks compare all three coordinates with it, depth included.
    const Vec3 home = card.Object().LocalPosition();
    other.SetActive(false);
    AnimMgr::PlayHandbookIdItemUnlockAnim(card, node, other, image);
    // No frame has run yet: the shadows must vanish within the call itself, not with the first
    // step of the animation.
    EXPECT_FALSE(card.shadows[0]->IsActive());
    scene.Wait(0.53);
    // At this moment the card lies at (0, 20) instead of its home at (200, -80), and the object
    // passed as other is still hidden. It appears only by the end.
    EXPECT_EQ(card.Object().LocalPosition().XY(), (Vec2{0, 20}));
    EXPECT_FALSE(other.IsActive());
    scene.Wait(2.6);
    EXPECT_EQ(card.Object().LocalPosition(), home);
    EXPECT_EQ(card.Object().LocalScale(), kWhole);
    EXPECT_TRUE(card.unlockContent->IsActive());
    EXPECT_FALSE(card.canClickContent->IsActive());
    EXPECT_TRUE(card.shadows[0]->IsActive());
    EXPECT_TRUE(other.IsActive());
    // A tween still alive here could move the card away from home after all the checks above have
    // passed.
    EXPECT_FALSE(IsTweening(card.Object()));
}

TEST_F(WidgetMotionsTest, StampsOneItemAfterTheOther) {
    std::vector<Ref<NoviceWelfareItem>> items;
    for (int i = 0; i < 3; ++i) {
        items.emplace_back(scene
                               .Place(R"({"NoviceWelfareItem": {}, "children": [
            {"name": "lighting_1"}, {"name": "lighting_3"}, {"name": "canReceiveImage"},
            {"name": "receivedBG", "active": false}, {"name": "receivedIcon", "active": false, "Image": {}}]})")
                               .Get<NoviceWelfareItem>());
    }
    bool isOver = false;
    AnimMgr::PlayNoviceWalfareAnimation(items, image, [&] { isOver = true; });
    for (std::size_t i = 0; i < items.size(); ++i) {
        EXPECT_FALSE(isOver);
        scene.Wait(0.24);
        // Each item takes 0.25 s, and 0.01 s before its end the next one must be untouched. The
        // test of i comes first because the last item has no successor, and items[3] would lie
        // outside the vector.
        EXPECT_FALSE(i < 2 && items[i + 1]->receivedBG->IsActive());
        scene.Wait(0.01);
        EXPECT_TRUE(items[i]->receivedIcon->Object().IsActive());
        EXPECT_FALSE(items[i]->canReceiveImage->IsActive());
        EXPECT_EQ(items[i]->receivedBG->LocalScale(), kWhole);
    }
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(image.Object().IsActive()) << "the stamp is hidden again";
}

TEST_F(WidgetMotionsTest, ScoreRollsOnThreeWheels) {
    SceneObject& panel = scene.Place(R"({"children": [
        {"size": [20, 30], "Label": ""}, {"size": [20, 30], "Label": ""}, {"size": [20, 30], "Label": ""},
        {"size": [20, 30], "Label": ""}, {"size": [20, 30], "Label": ""}, {"size": [20, 30], "Label": ""}]})");
    std::array<RewardMotions::Wheel, 3> wheels;
    for (int i = 0; i < 3; ++i) {
        // Wheel i takes the children 2i and 2i + 1, so wheel 2 gets the labels 4 and 5. The cast
        // selects a child by its place rather than by its name.
        wheels[i] = {panel.Child(std::size_t(2 * i))->Get<Label>(), panel.Child(std::size_t(2 * i + 1))->Get<Label>()};
    }
    const auto shown = [&] {
        std::string text;
        for (const auto& wheel : wheels) text += wheel.first->Text();
        return text;
    };
    AnimMgr::PlaySlotMachineAnimation(95, 103, wheels);
    // The start value stands there before any frame has run, filled up with zeros to one digit for
    // each wheel.
    EXPECT_EQ(shown(), "095");
    scene.Wait(0.57);
    EXPECT_EQ(shown(), "103");
    EXPECT_EQ(wheels[2].first->Object().GetRectangle()->AnchoredPosition(), Vec2());
    // After rolling, the second label waits one label height, 30, below the first, and the first
    // is back at its origin. The next roll can start from the same arrangement.
    EXPECT_EQ(wheels[2].second->Object().GetRectangle()->AnchoredPosition(), (Vec2{0, -30}));
    const int tweens = CountTweens();
    AnimMgr::PlaySlotMachineAnimation(7, 7, wheels);
    EXPECT_EQ(shown(), "007");
    // Equal scores only set the text. The number of tweens is compared with the count taken before
    // the call, so tweens that were already there do not matter.
    EXPECT_EQ(CountTweens(), tweens);
}

TEST_F(WidgetMotionsTest, UnlockingAnAvatarHidesItsLock) {
    AvatarItem& avatar = *scene
                              .Place(R"({"AvatarItem": {}, "children": [
        {"name": "selectedBg", "Image": {}}, {"name": "iconLocked", "Image": {}}, {"name": "iconUnlocked", "Image": {}}]})")
                              .Get<AvatarItem>();
    // 0.925 s lies between two frames, hence the margin of slightly more than one frame.
    EXPECT_NEAR(SecondsOf([&](auto over) { AnimMgr::PlayAvatarUnlockAnimation(avatar, over); }), 0.925, 0.011);
    EXPECT_EQ(avatar.iconLocked->Alpha(), 0);
    EXPECT_EQ(avatar.iconUnlocked->Alpha(), 0);
    EXPECT_EQ(avatar.selectedBg->Alpha(), 0);
}

}  // namespace

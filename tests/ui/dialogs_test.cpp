/*
 * Tests the confirm dialog through real taps: when its answer arrives, which callback gets it, and
 * how its buttons look. Ask opens the dialog, sets the callback and lets the scene settle, then
 * Press taps a button and runs three frames. The tests keep using the same dialog reference after
 * it has closed and opened again, so they rely on the window being reused.
 */
#include <gmock/gmock.h>

#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

namespace {

class Dialogs : public testing::Test {
protected:
    /// Presses a button by a touch, as players do.
    void Press(const Ref<Button>& button) {
        Simulated::Tap(*Simulated::ScreenPointOf(button->Object()));
        scene.Run(3);
    }
    ConfirmUI& Ask(std::function<void(bool)> callback) {
        auto& dialog = *UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
        dialog.SetCallback(std::move(callback));
        scene.Settle();
        return dialog;
    }
    WindowScene scene;
};

}  // namespace

TEST_F(Dialogs, TheAnswerArrivesAfterTheQuestionHasClosed) {
    std::vector<std::string> heard;
    const auto note = [&](const std::string& which, bool yes) {
        // The word "open" is added if the dialog still shows when the answer arrives, so "first
        // yes" alone proves that it had closed.
        heard.push_back(which + (yes ? " yes" : " no") + (UIMgr::IsOpen("ConfirmUI") ? " open" : ""));
    };
    ConfirmUI& dialog = Ask([&](bool yes) {
        // Note first, then ask: the new question opens the same window and would add "open" to
        // this answer.
        note("first", yes);
        Ask([&](bool again) { note("second", again); });
    });
    Press(dialog.yesButton);
    ASSERT_TRUE(UIMgr::IsOpen("ConfirmUI")) << "the follow-up question";
    scene.Settle();
    Press(dialog.noButton);
    EXPECT_THAT(heard, testing::ElementsAre("first yes", "second no"));
    EXPECT_FALSE(UIMgr::IsOpen("ConfirmUI"));
}

TEST_F(Dialogs, AQuestionShownWhileTheLastOneHidesGetsItsOwnAnswer) {
    std::string heard;
    ConfirmUI& dialog = Ask([&](bool) { heard += "first "; });
    bool follows = true;
    const auto follow = UIMgr::Event_UIHide.Add([&](UIBase&) {
        // The exchange lets this happen only once. Otherwise hiding the second question would open
        // another one.
        if (std::exchange(follows, false))
            UIMgr::ShowUI<ConfirmUI>("ConfirmUI")->SetCallback([&](bool) { heard += "second "; });
    });
    Press(dialog.yesButton);
    EXPECT_EQ(heard, "first ");
    scene.Settle();
    Press(dialog.yesButton);
    EXPECT_EQ(heard, "first second ");
    // The handler refers to local variables of this test, so it must not outlive them.
    UIMgr::Event_UIHide.Remove(follow);
}

TEST_F(Dialogs, ASingleButtonIsCentred) {
    int answers = 0;
    ConfirmUI& dialog = Ask([&](bool) { ++answers; });
    const Rectangle& button = *dialog.yesButton->Object().GetRectangle();
    // These are the values of the usual layout with two buttons, kept for comparison after each
    // change.
    const float place = button.AnchoredPosition().x, width = button.Width();
    dialog.SetNoButtonVisible(false, ConfirmUI::YesButtonSize::Middle);
    EXPECT_EQ(button.Width(), width) << "it keeps the size of a notice, which must fit beside the other button";
    dialog.SetNoButtonVisible(false, ConfirmUI::YesButtonSize::Large);
    dialog.SetAutoHideAfterPressButton(false);
    EXPECT_FALSE(dialog.noButton->Object().IsActive());
    EXPECT_EQ(button.AnchoredPosition().x, 0);
    EXPECT_EQ(button.Width(), 260);
    Press(dialog.yesButton);
    Press(dialog.yesButton);
    EXPECT_EQ(answers, 2) << "it stays open";
    dialog.Hide();
    // A new question must undo the single button. It has no callback, and pressing No must still
    // close it.
    Ask(nullptr);
    EXPECT_TRUE(dialog.noButton->Object().IsActive());
    EXPECT_EQ(button.AnchoredPosition().x, place);
    Press(dialog.noButton);
    EXPECT_FALSE(UIMgr::IsOpen("ConfirmUI"));
}

TEST_F(Dialogs, OnlyTheQuestionThatRecommendsNoHighlightsIt) {
    ConfirmUI& dialog = Ask(nullptr);
    const auto faces = [&] {
        return std::pair(dialog.yesButton->Object().Get<Image>()->GetPicture(),
                         dialog.noButton->Object().Get<Image>()->GetPicture());
    };
    const auto usual = faces();
    // If both buttons had the same picture, the swap below would prove nothing.
    ASSERT_NE(usual.first, usual.second);
    dialog.RecommendNo();
    EXPECT_EQ(faces(), std::pair(usual.second, usual.first));
    Press(dialog.noButton);
    Ask(nullptr);
    EXPECT_EQ(faces(), usual);
}

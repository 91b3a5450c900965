/*
 * Drives the notice windows the way a player does: a message is handed to a window, frames run
 * where needed, and the labels and callbacks are then checked. The network error window queues its
 * messages, while the single-message dialog and the announcement list show theirs at once. The
 * signed-in account and the announcements are static state that the tests set before they read a
 * window.
 */
#include <gmock/gmock.h>

#include "account/notices/inform_ui.h"
#include "account/notices/net_error_ui_ctrl.h"
#include "account/web/announcement_model.h"
#include "account/web/faq_data.h"
#include "account/web/faq_item.h"
#include "account/web/in_game_announcement_ui_ctrl.h"
#include "core/player/account_data.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "lifecycle/login/login_ui_model.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

TEST(NetErrorUI, ShowsOneMessageAfterAnother) {
    WindowScene scene;
    auto& window = *UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI");
    std::string confirmed;
    // Thirteen messages, a to m, arrive before a frame runs. Eleven are kept, so l and m are never
    // confirmed, and the text from SetDetail follows k.
    for (char name = 'a'; name < 'a' + 13; ++name) {
        window.SetDrageFullTipDetail(std::string(1, name), "", [&confirmed, name] { confirmed += name; });
    }
    scene.Run(3);
    EXPECT_EQ(window.titleText->Text(), "a");
    window.SetDetail("first after the player has read one", "", nullptr);
    for (int i = 0; i < 11; ++i) {
        EXPECT_TRUE(UIMgr::IsOpen("NetErrorUI"));
        window.OnConfirmButtonClick();
        scene.Run(1);
    }
    EXPECT_EQ(confirmed, "abcdefghijk") << "at most eleven messages wait";
    EXPECT_EQ(window.titleText->Text(), "first after the player has read one");
    window.OnConfirmButtonClick();
    EXPECT_FALSE(UIMgr::IsOpen("NetErrorUI"));

    UIMgr::ShowUI("NetErrorUI");
    window.SetDrageFullTipDetail("old", "", [&confirmed] { confirmed = "old"; });
    scene.Run(1);
    // Hiding the window drops the message that nobody confirmed. Otherwise "old" would still stand
    // in front of "new" when the window opens again.
    UIMgr::HideAllUI();
    UIMgr::ShowUI("NetErrorUI");
    window.SetDrageFullTipDetail("new", "", [&confirmed] { confirmed = "new"; });
    scene.Run(1);
    EXPECT_EQ(window.titleText->Text(), "new");
    window.OnConfirmButtonClick();
    EXPECT_EQ(confirmed, "new");

    LoginUIModel::SetUserAccount(std::make_shared<AccountData>(AccountData{.userID = 7}));
    UIMgr::ShowUI("NetErrorUI");
    window.SetDetail("网络", "断了", nullptr);
    scene.Run(1);
    EXPECT_EQ(window.titleText->Text(), "网络(7)");
    // The text begins with a time of 23 characters, like 2000-01-01 00:00:00.000, so the message
    // starts at index 23.
    EXPECT_EQ(window.conentText->Text().substr(23), "\n断了");
}

TEST(InformUI, ShowsTimeAndUserId) {
    WindowScene scene;
    auto& dialog = *UIMgr::ShowUI<InformUI>("InformUI");
    dialog.SetDetail("网络", "断了");
    EXPECT_EQ(dialog.title->Text(), "网络");
    EXPECT_THAT(dialog.describe->Text(), testing::MatchesRegex("....-..-.. ..:..:..[.]...\n断了"));
    // A default account has the ID 0, which is appended too. Without an account the title stays
    // plain.
    LoginUIModel::SetUserAccount(std::make_shared<AccountData>());
    dialog.SetDetail("网络", "断了");
    EXPECT_EQ(dialog.title->Text(), "网络(0)");
}

TEST(InformUI, RunsItsActionOnceAndOnlyForTheButton) {
    WindowScene scene;
    int closed = 0;
    auto& dialog = *UIMgr::ShowUI<InformUI>("InformUI");
    dialog.SetDetail("", "", [&] { ++closed; });
    UIMgr::ShowUI("ConfirmUI");
    dialog.CloseButtonOnClick();
    EXPECT_TRUE(UIMgr::IsOpen("InformUI")) << "another window is above it";
    UIMgr::HideUI("ConfirmUI");
    dialog.CloseButtonOnClick();
    EXPECT_FALSE(UIMgr::IsOpen("InformUI"));
    EXPECT_EQ(closed, 1);
    UIMgr::ShowUI<InformUI>("InformUI")->SetDetail("", "", [&] { ++closed; });
    // Hiding the dialog without its button clears the static callback and does not call it, so the
    // count stays 1 and no old action is left for the next dialog.
    UIMgr::HideUI("InformUI");
    EXPECT_FALSE(InformUI::Event_Closed);
    EXPECT_EQ(closed, 1);
}

TEST(Announcements, AreReadOneByOne) {
    WindowScene scene;
    AnnouncementModel::Initialized = true;
    AnnouncementModel::announcementDataList() = {{"一", "甲", "One", "A"}, {"二", "乙", "Two", "B"}};
    auto& window = *UIMgr::ShowUI<InGameAnnouncementUICtrl>("InGameAnnouncementUI");
    EXPECT_EQ(window.announcementContentText->Text(), "甲");
    scene.Speak(LanguageTypeEnum::English);
    scene.Settle();
    const auto title = [&](int index) -> Label& {
        return *dynamic_cast<FAQItem&>(*window.announcementWrapContent->GetItem(index)).titleText;
    };
    // Both colours are read before the tap, because the check afterwards is that the two titles
    // have swapped them.
    const Color chosen = title(0).GetColor(), other = title(1).GetColor();
    EXPECT_NE(chosen, other);
    Simulated::Tap(*Simulated::ScreenPointOf(window.announcementWrapContent->GetItem(1)->Object()));
    scene.Run(3);
    EXPECT_EQ(window.announcementContentText->Text(), "B");
    EXPECT_EQ(title(1).GetColor(), chosen);
    EXPECT_EQ(title(0).GetColor(), other);
}

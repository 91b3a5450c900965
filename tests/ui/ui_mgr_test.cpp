/*
 * Shows, hides and reorders windows through UIMgr and checks which of their event functions are
 * called, and in what order. Every window here is the same RecorderUI under a different name; it
 * writes its calls to the shared list heard, and the tests empty that list with TakeHeard between
 * steps. Open windows form a chain through PreviousUI and NextUI, with CurrentUI at its top. Later
 * tests turn to errors, the back key and the drawing order of the canvases.
 */
#include "ui/windows/ui_mgr.h"

#include <gmock/gmock.h>

#include "core/app/running_game.h"
#include "core/resources/res_mgr.h"
#include "engine/input/simulate.h"
#include "engine/scene/register.h"
#include "ui/window_kit.h"
#include "ui/windows/ui_def.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the whole file, because the windows are created from layouts and a test has no chance
// to hand them a list of its own.
std::vector<std::string> heard;
// Returns the entries and leaves the list empty, so each expectation covers only what happened
// since the last call.
std::vector<std::string> TakeHeard() {
    return std::exchange(heard, {});
}

/// Records the calls of its event functions, such as `OnShow`, in `heard`.
class RecorderUI : public UIBase {
public:
    void OnCreate() override { Hear("Create"); }
    void OnShow() override { Hear("Show"); }
    // Accepts only an int: std::any_cast throws for a parameter of another type.
    void OnShow(const std::any& param) override { Hear("Show " + std::to_string(std::any_cast<int>(param))); }
    void OnHide() override { Hear("Hide"); }
    void OnBecameTopCauseByOtherUIClose() override { Hear("Top"); }
    void OnSetActiveTrue() override { Hear("Back"); }

private:
    void Hear(const std::string& what) const { heard.push_back(Name() + " " + what); }
    BOOST_DESCRIBE_CLASS(RecorderUI, (UIBase), (), (), ())
};

class Windows : public testing::Test {
protected:
    Windows() {
        // Only these names get a layout. Others, such as NoUI, serve as windows that cannot be
        // created.
        for (const char* name :
             {"MainUI", "ShopUI", "MailUI", "QuitGameUI", "NetErrorUI", "AutoReconnectUI", "ConfirmUI"}) {
            kit.content.Add(std::string(name) + ".json", R"({"Canvas": {}, "RecorderUI": {}})");
        }
        ResMgr::Init();
    }
    // Leaves MainUI at the bottom, ShopUI in the middle and MailUI on top, and drops the events of
    // opening them.
    static void ShowAll() {
        for (const char* name : {"MainUI", "ShopUI", "MailUI"}) UIMgr::ShowUI(name);
        TakeHeard();
    }
    WindowKit kit;
};

}  // namespace

// Lets the layouts name RecorderUI. An explicit instantiation has to stand in the namespace of its
// template, so it cannot move into the unnamed namespace above.
template class RegisterClass<RecorderUI>;

TEST_F(Windows, RaiseTheirEventsInOrder) {
    // The listeners write to the same list as the windows, which shows the order between the two:
    // a window's own function runs first, then the event for everyone else.
    UIMgr::Event_UICreated.Add([](UIBase& ui) { heard.push_back("created " + ui.Name()); });
    UIMgr::Event_UIShow.Add([](UIBase& ui) { heard.push_back("shown " + ui.Name()); });
    UIMgr::Event_UIHide.Add([](UIBase& ui) { heard.push_back("hidden " + ui.Name()); });
    UIMgr::Event_UIBecameTopCauseByOtherUIClose.Add([](UIBase& ui) { heard.push_back("closed " + ui.Name()); });

    UIBase* main = UIMgr::ShowUI("MainUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("MainUI Create", "created MainUI", "MainUI Show", "shown MainUI"));
    EXPECT_EQ(UIMgr::ShowUI("MainUI"), main) << "on top already";
    EXPECT_THAT(TakeHeard(), IsEmpty());
    UIMgr::ShowUI("ShopUI", 5);
    EXPECT_THAT(TakeHeard(), ElementsAre("ShopUI Create", "created ShopUI", "ShopUI Show 5", "shown ShopUI"));
    UIMgr::HideUI("ShopUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("ShopUI Hide", "hidden ShopUI", "MainUI Top", "closed ShopUI"));
    UIMgr::ShowUI("ShopUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("ShopUI Show", "shown ShopUI")) << "made only once";
}

TEST_F(Windows, MoveToTheTopWhenTheyAreShownAgain) {
    ShowAll();
    // Takes MainUI from the bottom to the top without creating it again. The order is then ShopUI,
    // MailUI, MainUI, so closing MainUI must leave MailUI on top with ShopUI below it.
    UIMgr::ShowUI("MainUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("MainUI Show"));
    EXPECT_EQ(UIMgr::CurrentUI()->Name(), "MainUI");
    UIMgr::HideUI("MainUI");
    EXPECT_FALSE(UIMgr::IsOpen("MainUI"));
    EXPECT_EQ(UIMgr::CurrentUI()->Name(), "MailUI");
    EXPECT_EQ(UIMgr::CurrentUI()->PreviousUI(), UIMgr::GetUI("ShopUI"));
    EXPECT_FALSE(UIMgr::CurrentUI()->NextUI());
}

TEST_F(Windows, StayInOrderWhenOneInTheMiddleCloses) {
    ShowAll();
    UIMgr::HideUI("ShopUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("ShopUI Hide", "MailUI Top"));
    // The two neighbours of the closed window must be joined to each other in both directions.
    EXPECT_EQ(UIMgr::GetUI("MainUI")->NextUI(), UIMgr::GetUI("MailUI"));
    EXPECT_EQ(UIMgr::GetUI("MailUI")->PreviousUI(), UIMgr::GetUI("MainUI"));
    UIMgr::HideUI("ShopUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("ShopUI Hide", "MailUI Top")) << "closed already, but told again";
}

TEST_F(Windows, ForgetTheirNeighboursWhenShownAlone) {
    ShowAll();
    for (const char* name : {"ShopUI", "MailUI", "MainUI"}) UIMgr::HideUI(name);
    // When all three were open, ShopUI was the next one above MainUI. Now MainUI opens above
    // ShopUI; if it kept the old link, each would have the other as its next window and the chain
    // would be a ring.
    UIMgr::ShowUI("ShopUI");
    UIMgr::ShowUI("MainUI");
    UIMgr::HideUI("ShopUI");
    EXPECT_FALSE(UIMgr::GetUI("MainUI")->NextUI()) << "a search for the windows above would never end";
}

TEST_F(Windows, GoBackToAnEarlierOne) {
    ShowAll();
    // Closes from the top downwards, and each window that comes to the top on the way is told so,
    // even ShopUI, which is closed right after.
    UIMgr::BackwardToUI("MainUI");
    EXPECT_THAT(TakeHeard(), ElementsAre("MailUI Hide", "ShopUI Top", "ShopUI Hide", "MainUI Top"));
    // ShopUI exists but is closed, and for going back that counts the same as a window that was
    // never created: an error is logged and nothing moves.
    UIMgr::BackwardToUI("ShopUI");
    UIMgr::BackwardToUI("NoUI");
    UIMgr::HideUI("NoUI");
    EXPECT_THAT(kit.content.errors,
                ElementsAre(testing::HasSubstr("回退目标不存在: ShopUI"), testing::HasSubstr("回退目标不存在: NoUI"),
                            testing::HasSubstr("试图Hide不在实例字典中的UI: NoUI最上层的UI: MainUI")));
    UIMgr::HideAllUI();
    TakeHeard();
    // With other windows open, hiding a closed one still raises its events, as
    // StayInOrderWhenOneInTheMiddleCloses shows. With none open it raises nothing.
    UIMgr::HideUI("MainUI");
    EXPECT_THAT(heard, IsEmpty()) << "nothing is open";
}

TEST_F(Windows, ForTheConnectionStayOpenWhenTheGameGoesBack) {
    for (const char* name : {"MainUI", "ShopUI", "NetErrorUI", "MailUI"}) UIMgr::ShowUI(name);
    UIMgr::BackwardToUI("MainUI");
    // NetErrorUI was opened between ShopUI and MailUI. Both of them close, and it is passed over,
    // so it ends on top of MainUI, the target.
    EXPECT_EQ(UIMgr::CurrentUI()->Name(), "NetErrorUI");
    EXPECT_FALSE(UIMgr::IsOpen("ShopUI") || UIMgr::IsOpen("MailUI"));
}

TEST_F(Windows, ForTheConnectionAreDrawnInFrontOfAllThatAreOpen) {
    // Reading the order also opens the window, so the sequence of these calls matters: each window
    // is placed in relation to those opened before it.
    const auto order = [](const char* name) { return UIMgr::ShowUI(name)->Object().Get<Canvas>()->SortingOrder(); };
    const int question = order("ConfirmUI"), loss = order("NetErrorUI");
    EXPECT_GT(loss, question);
    EXPECT_GT(order("QuitGameUI"), loss);
    UIMgr::HideAllUI();
    // With nothing else open there is nothing to rise above, so the window gets the plain depth of
    // its name.
    EXPECT_EQ(order("NetErrorUI"), UIDef::GetDepth("NetErrorUI"));
    constexpr int kRewardPopups = 4000;
    EXPECT_GT(order("AutoReconnectUI"), kRewardPopups);
    UIMgr::HideUI("AutoReconnectUI");

    order("ConfirmUI");
    RunningGame::IsAutoReconnecting = true;
    // MailUI has a lower depth than ConfirmUI and would normally open behind it. During the
    // reconnect it is raised above the open question; once the flag is cleared, ShopUI gets its
    // plain depth again.
    EXPECT_GT(order("MailUI"), question) << "only windows that open during a silent reconnect can be used";
    RunningGame::IsAutoReconnecting = false;
    EXPECT_EQ(order("ShopUI"), UIDef::GetDepth("ShopUI"));
}

TEST_F(Windows, WithoutALayoutCannotBeShown) {
    EXPECT_EQ(UIMgr::ShowUI("NoUI"), nullptr);
    EXPECT_THAT(kit.content.errors, testing::Contains(testing::HasSubstr("要创建的UI不存在: NoUI")));
    EXPECT_EQ(UIMgr::CurrentUI(), nullptr);
}

TEST_F(Windows, CanBeDeactivatedWithoutClosing) {
    ShowAll();
    UIMgr::SetActive("MainUI", false, false);
    EXPECT_TRUE(UIMgr::IsOpen("MainUI"));
    EXPECT_FALSE(UIMgr::GetUI("MainUI")->Object().IsActive());
    // Deactivating was not heard as Hide. The two activations differ only in the last argument:
    // with true the window hears Back, with false it hears Show.
    UIMgr::SetActive("MainUI", true, true);
    UIMgr::SetActive("MainUI", true, false);
    EXPECT_THAT(TakeHeard(), ElementsAre("MainUI Back", "MainUI Show"));
}

TEST_F(Windows, TheBackKeyOpensAndClosesTheQuitQuestion) {
    // Runs a frame after the press and another after the release, so that the second call is seen
    // as a new press and not as a key still held down.
    const auto press = [] {
        Simulated::PressKey(Key::Back);
        RunFrame();
        Simulated::ReleaseKey(Key::Back);
        RunFrame();
    };
    press();
    EXPECT_TRUE(UIMgr::IsOpen("QuitGameUI"));
    press();
    EXPECT_FALSE(UIMgr::IsOpen("QuitGameUI"));
}

TEST_F(Windows, CoverEachOtherByTheirDepth) {
    // Names are matched exactly, including case: mainui, the empty name and names without an entry
    // get depth 0. The depth then becomes the sorting order of the canvas, 1029 for ShopUI.
    const std::pair<std::string_view, int> depths[] = {{"MainUI", 1000},    {"ShopUI", 1029},    {"TipInforUI", 5900},
                                                       {"ConfirmUI", 6001}, {"MSUI", 0},         {"", 0},
                                                       {"mainui", 0},       {"QuitGameUI", 6003}};
    for (const auto& [name, depth] : depths) EXPECT_EQ(UIDef::GetDepth(name), depth) << name;
    const Canvas& canvas = *UIMgr::ShowUI("ShopUI")->Object().Get<Canvas>();
    EXPECT_EQ(canvas.SortingOrder(), 1029);
    EXPECT_EQ(SortingLayers().Name(canvas.SortingLayer()), "UI");
    EXPECT_EQ(canvas.GetCamera(), &kit.camera);
}

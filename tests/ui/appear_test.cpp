/*
 * Checks how a panel with Appear grows in, fades out and closes its window, and what happens when
 * hiding or showing cuts into that. The fixture adds a small ShopUI layout to the test content,
 * and each test shows it through UIMgr and moves time on with the kit.
 */
#include "ui/motion/appear.h"

#include <gtest/gtest.h>

#include "core/resources/res_mgr.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/glance.h"
#include "ui/window_kit.h"

namespace {

/// Records whether its panel is already active in `OnShow`.
class FilledUI : public UIBase {
public:
    void OnShow() override { isPanelActive = Object().Child("panel")->IsActiveInTree(); }
    bool isPanelActive = false;

private:
    BOOST_DESCRIBE_CLASS(FilledUI, (UIBase), (), (), ())
};

}  // namespace

// The layout names FilledUI as a component, so the class has to be registered before the layout is
// built.
template class RegisterClass<FilledUI>;

class PanelThatAppears : public testing::Test {
protected:
    PanelThatAppears() {
        kit.content.Add("ShopUI.json", R"({"Canvas": {}, "FilledUI": {}, "children": [
            {"name": "panel", "size": [400, 300], "Image": {}, "Appear": {}}]})");
        ResMgr::Init();
    }
    WindowKit kit;
};

TEST_F(PanelThatAppears, CanBeShownAgainAfterLeaving) {
    // The second round fails if leaving has left behind a wrong scale, an inactive panel or a
    // layer that blocks taps.
    for (int show = 1; show <= 2; ++show) {
        const auto* window = UIMgr::ShowUI<FilledUI>("ShopUI");
        ASSERT_TRUE(window);
        EXPECT_TRUE(window->isPanelActive) << "show " << show;
        const SceneObject& panel = *window->Object().Child("panel");
        // No frame has run yet, so the small starting scale must be set during ShowUI itself.
        EXPECT_FLOAT_EQ(panel.LocalScale().x, 0.1f);
        kit.Run(0.3);
        EXPECT_FLOAT_EQ(panel.LocalScale().x, 1);
        panel.Get<Appear>()->Leave();
        kit.Run(0.3);
        EXPECT_FALSE(UIMgr::IsOpen("ShopUI"));
        kit.Run(0.05);
        EXPECT_TRUE(Glance::WasPossibleAt(GameWindow::Size() / 2))
            << "the board behind the panel accepts taps once it has faded";
    }
}

TEST_F(PanelThatAppears, HidesItsWindowOnlyOnce) {
    int hidden = 0;
    UIBase& window = *UIMgr::ShowUI("ShopUI");
    window.Event_Hide.Add([&] { ++hidden; });
    kit.Run(0.3);
    window.Object().Child("panel")->Get<Appear>()->Leave();
    kit.Run(0.1);
    // This comes 0.1 seconds into leaving, so two ways of hiding meet and only one may raise the
    // event.
    UIMgr::HideAllUI();
    kit.Run(0.3);
    EXPECT_EQ(hidden, 1);
}

TEST_F(PanelThatAppears, ReturnsIfItsWindowIsShownAgainWhileLeaving) {
    const SceneObject& panel = *UIMgr::ShowUI("ShopUI")->Object().Child("panel");
    // The window is shown again at the start of leaving, in its middle and near its end.
    for (const double pause : {0.0, 0.1, 0.2}) {
        SCOPED_TRACE(pause);
        kit.Run(0.5);
        panel.Get<Appear>()->Leave();
        kit.Run(pause);
        UIMgr::ShowUI("ShopUI");
        kit.Run(0.5);
        EXPECT_TRUE(UIMgr::IsOpen("ShopUI"));
        EXPECT_FLOAT_EQ(panel.LocalScale().x, 1);
        EXPECT_TRUE(panel.Get<AlphaGroup>()->BlocksTouches());
    }
}

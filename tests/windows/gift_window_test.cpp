/*
 * Builds a gift dialog from a JSON layout, draws it offscreen and closes it with a simulated tap.
 * A tap on the price button runs through Buy to Hide, and the end of the countdown is connected to
 * the same Hide. The test passes only if the window is closed afterwards and no failure was logged
 * on the way.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

// This is the first example in docs/widgets.md.

class GiftUICtrl : public UIBase {
public:
    void OnCreate() override {
        buyButton->clicked.Add(this, &GiftUICtrl::Buy);
        timeLeft->ended.Add(this, &GiftUICtrl::Hide);
    }
    void OnShow() override {
        UIBase::OnShow();
        rewards->Show({{1, 500}, {55001, 2}});  // 500 coins and two eggs
        timeLeft->RunFor(3600);
        buyButton->Show(DMDataID::Gem, 30);
    }
    void Buy() { Hide(); }

    Ref<RewardRow> rewards;
    Ref<CountdownLabel> timeLeft;
    Ref<PriceButton> buyButton;
    // This class never assigns the three fields, so they must be filled from outside. A field
    // missing from this list is invisible to reflection.
    BOOST_DESCRIBE_CLASS(GiftUICtrl, (UIBase), (rewards, timeLeft, buyButton), (), ())
};
template class RegisterClass<GiftUICtrl>;

TEST(GiftWindow, WorksAsInTheGuideToWidgets) {
    GameWindow::Open({.offscreen = true});
    WindowScene scene;
    SceneObject::Create("timers").Add<TimerMgr>();
    const auto layout = ParseJson(ReadFile(SOURCE_DIR "/tests/windows/gift_window.json"));
    auto& window = *Template(std::make_shared<const boost::json::value>(layout))
                        .Create(UIMgr::Instance()->UIRoot.Get())
                        .Get<GiftUICtrl>();
    // The name comes first, because the next line passes it to SetOrderLayer.
    window.SetName(UIDef::TaskUI);
    UIDef::SetOrderLayer(window, window.Name());
    window.OnCreate();
    window.Show();
    scene.Settle();
    WriteFile(PICTURE_DIR "/gift_window.png", EncodePng(Renderer::ReadScreen()));
    // Fits 59:50 to 59:59, so the hour must have begun to run, but Settle may take some seconds of
    // it.
    EXPECT_THAT(window.timeLeft->Object().Get<Label>()->Text(), testing::HasSubstr("59:5"));
    Simulated::Tap(*Simulated::ScreenPointOf(window.buyButton->Object()));
    scene.Settle();
    EXPECT_FALSE(UIMgr::IsOpen(window.Name()));
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

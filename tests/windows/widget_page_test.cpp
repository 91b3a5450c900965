/*
 * Checks widgets on one page by feeding them data, tapping them and running the scene step by
 * step. The fixture builds the page from JSON, binds the number list to its scrolling content,
 * shows the page and selects the first tab, so the tests begin with a settled page. They then
 * watch the events of the widgets and what players would see: texts, marks, pictures and active
 * objects.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <numeric>

#include "config/rows/loot_rows.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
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
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/rewards/reward_row.h"
#include "ui/rewards/stage_bar.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/qel_slider.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

using testing::ElementsAre;

// A row of the number list. Rows are reused for other values while the list scrolls, so Show must
// overwrite everything that depends on the value.
class NumberRow : public Component {
public:
    void Show(int value) { number->SetText(TextOf(value)); }
    Ref<Label> number;
    Ref<Button> take;
    BOOST_DESCRIBE_CLASS(NumberRow, (Component), (number, take), (), ())
};

class WidgetPage : public UIBase {
public:
    Ref<SceneObject> panel, other;
    Ref<Label> title, plainPrice;
    Ref<Button> closeButton;
    Ref<TabBar> tabs;
    Ref<QelWrapContent> list;
    Ref<RewardRow> rewards;
    Ref<StageBar> stages;
    Ref<CountdownLabel> timeLeft;
    Ref<ProgressBar> progress;
    Ref<PriceButton> cheap, dear;
    // Not in the description below, unlike the other fields; the fixture connects it to the list
    // with Bind.
    ListOf<NumberRow, int> numbers;
    BOOST_DESCRIBE_CLASS(WidgetPage, (UIBase),
                         (panel, other, title, plainPrice, closeButton, tabs, list, rewards, stages, timeLeft, progress,
                          cheap, dear),
                         (), ())
};

namespace {
// WindowScene is a base class, so the scene exists before the constructor body creates objects in
// it. Each test gets a new fixture and with it a new page.
struct Widgets : testing::Test, WindowScene {
    WidgetPage* page = nullptr;

    Widgets() {
        SceneObject::Create("timers").Add<TimerMgr>();
        const auto layout = ParseJson(ReadFile(SOURCE_DIR "/tests/windows/widget_page.json"));
        page = Template(std::make_shared<const boost::json::value>(layout))
                   .Create(UIMgr::Instance()->UIRoot.Get())
                   .Get<WidgetPage>();
        page->SetName(UIDef::TaskUI);
        UIDef::SetOrderLayer(*page, page->Name());
        // Must come before the first numbers.Show, which needs a list to fill.
        page->numbers.Bind(*page->list);
        page->Show();
        page->tabs->Select(0);
        Settle();
    }
    // Settles first, so that the point is taken when nothing moves any more, and then runs three
    // steps for the tap to take effect. The object must have a point on the screen, because the
    // result is dereferenced unchecked.
    static void Tap(const SceneObject& object) {
        Settle();
        Simulated::Tap(*Simulated::ScreenPointOf(object));
        WindowScene::Run(3);
    }
    // The index counts the data, not the visible rows. Only an index that has a row at the moment
    // may be used, so scroll there first.
    NumberRow& RowAt(int index) const { return *page->list->GetItem(index)->Object().Get<NumberRow>(); }
    const std::string& TimeText() const { return page->timeLeft->Object().Get<Label>()->Text(); }
};

TEST_F(Widgets, AreShownOnOnePage) {
    GameWindow::Open({.offscreen = true});
    // Exactly enough for the cheap button at 100, and one too few for the dear one at 101.
    PlayerModel::Data().SetCurrentGem(100);
    page->numbers.Show({1, 2, 3, 4, 5, 6, 7});
    page->numbers.Select(1);
    page->tabs->SetDot(1, true);
    page->rewards->Show(std::vector<Article>{{1, 120000}, {2, 30}, {3, 5}, {51902, 1}, {20611, 0}});
    // A value of 45 lies between the stages at 30 and 60: the first is claimed, the second is
    // reached and open, the last two are out of reach.
    page->stages->Show(45, {{10, {1, 50}, true}, {30, {2, 20}}, {60, {3, 5}}, {200, {20611, 1}}});
    // This is 2 days, 7 hours, 33 minutes and 20 seconds, so the wording has to cope with more
    // than a day.
    page->timeLeft->RunFor(200'000);
    page->progress->Show(3, 10);
    page->cheap->Show(DMDataID::Gem, 100);
    page->dear->Show(DMDataID::Gem, 101);
    ComUtil::SetCurrencyCount(DMDataID::Gem, 900, *page->plainPrice);
    Settle();
    WriteFile(PICTURE_DIR "/widget_page.png", EncodePng(Renderer::ReadScreen()));
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

TEST_F(Widgets, ADialogReopensInTheNewLanguage) {
    const std::string chinese = page->title->Text();
    Tap(page->closeButton->Object());
    Settle();
    EXPECT_FALSE(UIMgr::IsOpen(page->Name()));
    // The language changes while the dialog is closed, so the new text can only come from
    // reopening it.
    Speak(LanguageTypeEnum::English);
    page->Show();
    // No step has run since Show, so the panel must still be at the small start of its opening
    // motion.
    EXPECT_LT(page->panel->LocalScale().x, 1);
    EXPECT_THAT(page->title->Text(), testing::AllOf(testing::Ne(chinese), testing::Ne("")));

    // A text set by code must survive reopening; looking up texts again must not replace it.
    page->title->SetText("from code");
    page->Hide();
    page->Show();
    EXPECT_EQ(page->title->Text(), "from code");
}

TEST_F(Widgets, ExactlyOneTabStaysSelected) {
    std::vector<int> heard;
    // Added after the fixture has selected tab 0, so that first selection is not heard.
    page->tabs->selected.Add([&](int index) { heard.push_back(index); });
    page->tabs->mayOpen = [](int index) { return index != 2; };
    for (const int touched : {0, 1, 1, 2}) {
        Tap(page->tabs->Tab(touched));
        // Tab 2 may not open, so a touch on it leaves tab 1 selected: touches 0, 1, 1, 2 give 0,
        // 1, 1, 1.
        const int chosen = std::min(touched, 1);
        for (const int tab : {0, 1, 2}) EXPECT_EQ(page->tabs->Tab(tab).Get<Toggle>()->IsChecked(), tab == chosen);
    }
    // One event for four touches: tab 0 was selected already, the second touch on tab 1 changes
    // nothing, and tab 2 is refused.
    EXPECT_THAT(heard, ElementsAre(1));
    EXPECT_TRUE(page->other->IsActive());
    EXPECT_FALSE(page->list->Object().IsActive());
}

TEST_F(Widgets, RecycledRowsReactWithTheirCurrentData) {
    std::vector<int> chosen, taken, hundred(100);
    // Row i holds 1000 + i, so a value tells which row it came from.
    std::iota(hundred.begin(), hundred.end(), 1000);
    page->numbers.selected.Add([&](int value) { chosen.push_back(value); });
    page->numbers.OnClick(&NumberRow::take, [&](const int& value) {
        // Empties the list before the value is read. The value is a reference, so it must stay
        // readable although its row has lost its data.
        page->numbers.Show({});
        taken.push_back(value);
    });
    page->numbers.Show(hundred);
    Tap(RowAt(1).Object());
    EXPECT_TRUE(RowAt(1).Object().Child("selectedMark")->IsActive());

    page->numbers.ScrollTo(50);
    // The selected value 1001 is far out of view, so a mark here would be left over from the
    // earlier use of a row.
    for (const auto* row : page->list->ItemList()) EXPECT_FALSE(row->Object().Child("selectedMark")->IsActive());
    EXPECT_EQ(RowAt(51).number->Text(), "1051");
    EXPECT_FALSE(page->list->Object().Child("emptyTip")->IsActive());
    Tap(RowAt(51).take->Object());
    // The tap on the button inside row 51 must not select that row as well.
    EXPECT_THAT(chosen, ElementsAre(1001));
    EXPECT_THAT(taken, ElementsAre(1051));
    EXPECT_EQ(page->numbers.Selected(), nullptr);
    EXPECT_TRUE(page->list->Object().Child("emptyTip")->IsActive());
}

TEST_F(Widgets, APriceFollowsThePlayersMoney) {
    const Image& face = *page->dear->Object().Get<Image>();
    // Taken before a price is set, as the look of a button that can be paid.
    const auto bright = face.GetPicture();
    page->dear->Show(DMDataID::Gem, 10);
    // Relies on the player having fewer than 10 gems at the start.
    EXPECT_FALSE(page->dear->CanPay());
    EXPECT_NE(face.GetPicture(), bright);
    // Exactly the price is enough. The button is not shown again, so it has to notice the change
    // by itself within one step.
    PlayerModel::Data().SetCurrentGem(10);
    WindowScene::Run(1);
    EXPECT_EQ(face.GetPicture(), bright);
}

TEST_F(Widgets, ACountdownUpdatesOnceASecondAndEndsOnce) {
    int writings = 0, ends = 0;
    page->timeLeft->SetWording([&](int seconds) {
        ++writings;
        return TextOf(seconds);
    });
    page->timeLeft->ended.Add([&] { ++ends; });
    page->timeLeft->RunFor(2.95f);
    // Seconds are rounded down, so 2.95 reads 2.
    EXPECT_EQ(TimeText(), "2");
    WindowScene::Run(25);
    EXPECT_EQ(ends, 0);
    WindowScene::Run(20);
    EXPECT_EQ(TimeText(), "0");
    // The texts 2, 1 and 0 are written once each, although 45 steps have run.
    EXPECT_EQ(writings, 3);
    EXPECT_EQ(ends, 1);
}

TEST_F(Widgets, OnlyReachedStagesCanBeClaimedAndTheBarStaysInRange) {
    std::vector<int> claimed;
    page->stages->claimed.Add([&](int index) { claimed.push_back(index); });
    page->stages->Show(45, {{10, {1, 50}, true}, {30, {2, 20}}, {60, {3, 5}}, {200, {3, 9}}});
    const QelSlider& bar = *page->stages->stageProgress->Object().Get<QelSlider>();
    // Stages are evenly spaced on the bar. Two are passed, and 45 is halfway from 30 to 60, so the
    // value is (2 + 0.5) / 4 = 0.625.
    EXPECT_FLOAT_EQ(bar.Value(), 2.5f / 4);
    for (const ItemCell* cell : page->stages->Object().GetAllBelow<ItemCell>()) {
        // Raises the event directly on all cells. Stage 0 is claimed already and stages 2 and 3
        // are not reached, so only index 1 may be heard.
        cell->cellButton->clicked();
    }
    EXPECT_THAT(claimed, ElementsAre(1));

    // Negative progress and two stages at the same value 0 leave no distance to divide by; the bar
    // must still be at 0.
    page->stages->Show(-5, {{0, {1, 1}}, {0, {1, 1}}});
    EXPECT_EQ(bar.Value(), 0);
    // 25 of 10 would be 2.5, so the bar has to stop at 1.
    page->stages->stageProgress->Show(25, 10);
    EXPECT_EQ(bar.Value(), 1);
}
}  // namespace

template class RegisterClass<NumberRow>;
template class RegisterClass<WidgetPage>;

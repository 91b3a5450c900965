/*
 * Finds the widgets that belong to the screen the player is on. The game state picks a row of a
 * constant table, and the row points to the static handles of that screen's widgets. The getters
 * copy the handle they find, or return an empty one if the screen has no such widget, so callers
 * must check the result.
 */
#include "core/scene/screen_widgets.h"

#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "ui/windows/ui_mgr.h"

using Widgets = ScreenWidgets;

// Constant initialization gives these handles their empty state before any dynamic initializer
// runs, so other static objects can use them early.
constinit Ref<GoldBar> Widgets::goldBarInPlunderUI, Widgets::goldBarInMainUI, Widgets::goldBarInChapterSelectUI,
    Widgets::goldBarInChapterSceneUI, Widgets::goldBarInMajorFestivalsSceneUI;
constinit Ref<StoneBar> Widgets::stoneBarInMainUI, Widgets::stoneBarInChapterSelectUI,
    Widgets::stoneBarInChapterSceneUI, Widgets::stoneBarInMajorFestivalsSceneUI;
constinit Ref<GemBar> Widgets::gemBarInMainUI, Widgets::gemBarInChapterSelectUI, Widgets::gemBarInPlunderUI,
    Widgets::gemBarInChapterSceneUI, Widgets::gemBarInMajorFestivalsSceneUI, Widgets::gemBarInAnniversaryUI,
    Widgets::gemBarInMountainsSeasUI, Widgets::gemBarYearAttendUI, Widgets::fireWorkUI;
constinit Ref<ScoreAndExpBar> Widgets::scoreBarInChapter, Widgets::scoreBarInMajorFestivals, Widgets::expBarInMain,
    Widgets::lotteryInEventTemplate;
constinit Ref<TaskComponent> Widgets::taskComponentInMainUI, Widgets::taskComponentInChapterSceneUI,
    Widgets::taskComponentInMajorFestivalsSceneUI;
constinit Ref<AnniversaryCurrencyBar> Widgets::anniversaryCurrencyBar;
constinit Ref<MSCurrencyBar> Widgets::mountainsSeasCurrencyBar;
constinit Ref<CountdownSceneObject> Widgets::chapterSceneCountDown;

namespace {
/// Pointers to the widgets of one screen.
struct Screen {
    // These point to the handles, not to the widgets. The table can therefore be constant, and a
    // lookup sees whatever the handle holds at that moment. Null means that the screen has no such
    // widget.
    const Ref<GemBar>* gem = nullptr;
    const Ref<GoldBar>* gold = nullptr;
    const Ref<StoneBar>* stone = nullptr;
    const Ref<ScoreAndExpBar>* score = nullptr;
    const Ref<TaskComponent>* task = nullptr;
};

// Shared by two rows of the table, so that a test chapter uses the same widgets as a real one.
constexpr Screen kChapter{&Widgets::gemBarInChapterSceneUI, &Widgets::goldBarInChapterSceneUI,
                          &Widgets::stoneBarInChapterSceneUI, &Widgets::scoreBarInChapter,
                          &Widgets::taskComponentInChapterSceneUI};
// The numeric value of the game state is the index, so the rows must keep the order of the enum.
// There are nine rows, for the values 0 to 8. A new state needs its row at the matching place,
// since the lookup does not check the range.
constexpr Screen kScreens[] = {
    {},  // login
    {&Widgets::gemBarInMainUI, &Widgets::goldBarInMainUI, &Widgets::stoneBarInMainUI, &Widgets::expBarInMain,
     &Widgets::taskComponentInMainUI},
    {.gem = &Widgets::gemBarInPlunderUI},
    kChapter,
    {.gem = &Widgets::gemBarInChapterSelectUI,
     .gold = &Widgets::goldBarInChapterSelectUI,
     .stone = &Widgets::stoneBarInChapterSelectUI},
    {&Widgets::gemBarInMajorFestivalsSceneUI, &Widgets::goldBarInMajorFestivalsSceneUI,
     &Widgets::stoneBarInMajorFestivalsSceneUI, &Widgets::scoreBarInMajorFestivals,
     &Widgets::taskComponentInMajorFestivalsSceneUI},
    kChapter,  // a test chapter
    {.gem = &Widgets::gemBarInAnniversaryUI},
    {.gem = &Widgets::gemBarInMountainsSeasUI},
};

// `kind` selects a column of the table, and the widget type follows from it. For example, index 2
// with the stone column finds null, because that row names only a gem bar, and the result is an
// empty handle.
template <class Widget>
Ref<Widget> Active(const Ref<Widget>* Screen::* kind) {
    const auto* widget = kScreens[static_cast<int>(GlobalVariable::GetGameState())].*kind;
    return widget ? *widget : Ref<Widget>();
}
}  // namespace

Ref<GemBar> ScreenWidgets::ActiveGemBar() {
    // The attendance window has its own gem bar but no game state of its own, so the table cannot
    // tell it apart from the main screen.
    const bool attends = IsIn(GameState::MainSceneMode) && UIMgr::IsOpen("YearAttendanceUI");
    return attends ? gemBarYearAttendUI : Active(&Screen::gem);
}
Ref<GoldBar> ScreenWidgets::ActiveGoldBar() {
    return Active(&Screen::gold);
}
Ref<StoneBar> ScreenWidgets::ActiveStoneBar() {
    return Active(&Screen::stone);
}
Ref<ScoreAndExpBar> ScreenWidgets::ActiveScoreAndExpBar() {
    return Active(&Screen::score);
}
Ref<TaskComponent> ScreenWidgets::ActiveTaskComponent() {
    return Active(&Screen::task);
}

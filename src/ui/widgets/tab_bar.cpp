/*
 * Keeps a row of toggles and their pages in step with one chosen index. A tap arrives in Touched,
 * which may refuse it or pass it on to Select, the method that windows call directly. Both restore
 * the check marks through ShowChosen, and isSwitching keeps the changes made there from being
 * taken for taps.
 */
#include "ui/widgets/tab_bar.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"

template class RegisterClass<TabBar>;

void MarkTab(Image& tab, bool isChosen) {
    tab.SetPicture(UISpriteAtlasMgr::LoadSprite(isChosen ? "tab_button_active" : "tab_button_inactive", ""));
}

/// Finds the tabs when they are first needed, because a window may select one before the bar has ever been shown.
const std::vector<Ref<Toggle>>& TabBar::Tabs() {
    if (!tabs.empty()) return tabs;
    for (const SceneObject* child : Object().Children()) {
        Toggle* tab = child->Get<Toggle>();
        if (!tab) continue;
        // The index is the number of toggles found so far, so children without a toggle do not
        // count: toggle, picture, toggle get the indices 0 and 1.
        tab->changed.Add({this, [this, index = static_cast<int>(tabs.size())](bool) { Touched(index); }});
        tabs.emplace_back(tab);
    }
    return tabs;
}

SceneObject& TabBar::Tab(int index) {
    // An index outside the tabs throws std::out_of_range; a negative one becomes a huge number in
    // the cast and throws too.
    return Tabs().at(static_cast<std::size_t>(index))->Object();
}

void TabBar::SetDot(int index, bool isShown) {
    if (SceneObject* dot = Tab(index).Child("tabDot")) dot->SetActive(isShown);
}

void TabBar::Select(int index) {
    if (index < 0 || index >= Count()) return;
    chosen = index;
    ShowChosen();
    // There may be fewer pages than tabs. With two pages, choosing tab 2 hides both and shows
    // none.
    for (int page = 0; page < std::ssize(pages); ++page) {
        if (page != chosen) pages[static_cast<std::size_t>(page)]->SetActive(false);
    }
    if (chosen < std::ssize(pages)) pages[static_cast<std::size_t>(chosen)]->SetActive(true);
    selected(index);
}

void TabBar::Touched(int index) {
    if (isSwitching) return;
    if (index == chosen) {
        ShowChosen();
        return touchedAgain(index);
    }
    // The tap has already changed the toggle, so a refusal must put the marks back on the tab that
    // is still chosen.
    if (mayOpen && !mayOpen(index)) return ShowChosen();
    Select(index);
}

void TabBar::ShowChosen() {
    isSwitching = true;
    for (int index = 0; index < Count(); ++index) tabs[static_cast<std::size_t>(index)]->SetChecked(index == chosen);
    isSwitching = false;
}

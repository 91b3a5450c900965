/*
 * Runs a fold-out panel for a line-up's settings: the sort button opens and closes it, and three
 * buttons inside it lead to the choice lists. FoldUp must run before anything is shown or clicked,
 * because it stores the pointer to the settings that the other methods dereference and hands it to
 * the lists. A click in a list is passed on at once as Event_SortRuleChange, while the panel's own
 * texts follow when the list closes.
 */
#include "features/creatures/line_up/battle_sort_ui.h"

#include <array>

#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/creatures/line_up/battle_sort_choices.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "features/creatures/line_up/sort_choices.h"
#include "map/creatures/looks/creature_display.h"

template class RegisterClass<BattleSortUI>;

std::string BattleSortUI::GetRuleEnumText(int rule) {
    // Ordered by IntoBattleSortEnum and not by id: rule 0, Power, shows 35001004, and rule 1,
    // Level, shows 35001001.
    constexpr std::array kTexts = {35001004, 35001001, 35001002, 35001005, 35001006, 35001007, 35001008};
    const auto place = static_cast<std::size_t>(rule);
    return place < kTexts.size() ? L10NMgr::GetText(kTexts[place]) : "";
}

void BattleSortUI::Created() {
    sortButton->clicked.Add(this, &BattleSortUI::OnSortButtonClick);
    Wire(*sortRuleButton, *battleSortRuleUI);
    Wire(*sortTypeButton, *battleSortTypeUI);
    Wire(*sortYokeButton, *battleSortYokeUI);
}

void BattleSortUI::Wire(Button& button, BattleSortChoices& choices) {
    button.clicked.Add(this, [this, opened = Ref<BattleSortChoices>(&choices)] {
        opened->ShowUI();
        panel->SetActive(false);
        RefreshSortButton();
    });
    choices.Event_ClosePanel.Add(this, [this] {
        panel->SetActive(true);
        Refresh();
        RefreshSortButton();
    });
    // Only passes the event on; the panel is hidden behind the open list at this time, so its
    // texts can wait.
    choices.Event_SortChange.Add(this, [this] { Event_SortRuleChange(); });
}

void BattleSortUI::Step(float) {
    // The panel is inactive while it is folded up or a list has taken its place, so presses
    // outside the box have no effect then.
    if (panel->IsActive() && WasPressedOutsideSortBox()) panel->SetActive(false);
}

void BattleSortUI::FoldUp(IntoBattleSort& settings) {
    sort = &settings;
    panel->SetActive(false);
    for (const auto& choices : {battleSortRuleUI, battleSortTypeUI, battleSortYokeUI}) {
        // All lists share the one settings object, so switching to another line-up means replacing
        // the pointer in each of them.
        choices->sort = sort;
        SetShown(*choices, false);
    }
    RefreshSortButton();
}

void BattleSortUI::OnSortButtonClick() {
    panel->SetActive(!panel->IsActive());
    // The state is read again after the flip, so this runs only on opening.
    if (panel->IsActive()) ShowUI();
}

void BattleSortUI::ShowUI() {
    // Called with the settings already in use, just to hide the lists and update the sort button.
    // It hides the panel too, so the panel must be activated after this call.
    FoldUp(*sort);
    panel->SetActive(true);
    Refresh();
}

void BattleSortUI::Refresh() {
    sortRuleButtonText->SetText(GetRuleEnumText(static_cast<int>(sort->sortRule)));
    sortTypeButtonText->SetText(RoleText(sort->selectType));
    sortYokeButtonText->SetText(sort->selectYoke < 0 ? InGameLanguage("全部") : BondName(sort->selectYoke));
}

void BattleSortUI::RefreshSortButton() {
    // Only the role and bond filters count here. A changed sort rule alone leaves the plain text
    // on the button.
    const bool isPlain = sort->ShowChoiceText();
    SetShown(*sortButtonText, isPlain);
    SetShown(*sortButtonHasText, !isPlain);
    SetShown(*sortButtonHasGreenText, !isPlain);
}

/*
 * Fills the choice lists for a line-up's sort rule, role and bond. Each Created binds one function
 * that draws a row and one that handles a click; the click writes to sort, redraws the rows and
 * then fires Event_SortChange. The functions dereference sort when they run, so it must be set
 * before a list is shown, though not yet when Created runs.
 */
#include "features/creatures/line_up/battle_sort_choices.h"

#include <vector>

#include "core/app/global_variable.h"
#include "core/text/word_for_word.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/creatures/line_up/battle_sort_ui.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "features/creatures/line_up/sort_choices.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<BattleSortTypeItem>;
template class RegisterClass<BattleSortChoices>;
template class RegisterClass<BattleSortRuleUI>;
template class RegisterClass<BattleSortTypeUI>;
template class RegisterClass<BattleSortYokeUI>;

void BattleSortRuleUI::Created() {
    SortChoices::Created();
    selectRuleList.Bind(*apContent, [this](BattleSortRuleItem& entry, int rule) {
        entry.buttonText->SetText(BattleSortUI::GetRuleEnumText(rule));
        entry.Init(IntoBattleSortEnum{rule} == sort->sortRule);
    });
    selectRuleList.OnClick(&SortButton::button, [this](int rule) {
        sort->sortRule = IntoBattleSortEnum{rule};
        // The list stays open after a choice, so it is redrawn to move the mark from the old row
        // to the new one.
        Refresh();
        // Fired last, so that listeners find the new rule in the settings.
        Event_SortChange();
    });
}

void BattleSortTypeUI::Created() {
    SortChoices::Created();
    selectTypeList.Bind(*apContent, [this](BattleSortTypeItem& entry, int type) {
        entry.buttonText->SetText(RoleText(type));
        entry.typeImage->SetPicture(GlobalVariable::MonsterTypeSprite(type));
        entry.Init(type == sort->selectType);
    });
    selectTypeList.OnClick(&SortButton::button, [this](int type) {
        // Only one role can be chosen, so a click replaces the former one; 0 lifts the filter.
        sort->selectType = type;
        Refresh();
        Event_SortChange();
    });
}

void BattleSortYokeUI::Created() {
    SortChoices::Created();
    selectYokeList.Bind(*apContent, [this](BattleSortYokeItem& entry, int yokeId) {
        // -1 is no bond and gets a fixed text here; 0 and the bonds get theirs from BondName.
        entry.buttonText->SetText(yokeId < 0 ? InGameLanguage("所有") : BondName(yokeId));
        entry.Init(yokeId == sort->selectYoke, yokeId);
    });
    selectYokeList.OnClick(&SortButton::button, [this](int yokeId) {
        sort->selectYoke = yokeId;
        Refresh();
        Event_SortChange();
    });
}

void BattleSortYokeUI::Refresh() {
    std::vector<int> keys = LaunchedBonds();
    // Two special choices come ahead of the bonds: with bonds {3, 7} the rows are -1, 0, 3, 7.
    // Without -1 the player could not lift a bond filter again.
    keys.insert(keys.begin(), {-1, 0});
    selectYokeList.Show(std::move(keys));
}

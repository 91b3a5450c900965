/*
 * Connects the handbook's choice lists to one shared settings object, which Settings fetches for
 * each use. A click changes a setting, starts a new sort through the model and redraws the marks
 * on the buttons. Rule and merge hold one value each, while rarity, type, level and yoke hold
 * lists in which Switch turns values on and off. Lists with fixed buttons pair them with Values by
 * position; level and yoke fill their rows from keys.
 */
#include "features/creatures/handbook/monster_sort_choices.h"

#include <algorithm>

#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/line_up/sort_choices.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<MonsterSortRuleUI>;
template class RegisterClass<MonsterSortMergeUI>;
template class RegisterClass<MonsterSortRaityUI>;
template class RegisterClass<MonsterSortMonsterTypeUI>;
template class RegisterClass<MonsterSortLevelUI>;
template class RegisterClass<MonsterSortYokeUI>;

namespace {
MonsterHandBookSort& Settings() {
    return MonsterIllustrationMsgModel::sort();
}

/// Adds the value to a filter, or removes it if the filter already contains it. The last value cannot be removed.
void Switch(std::vector<int>& chosen, int value) {
    if (!IsListed(chosen, value)) {
        chosen.push_back(value);
    } else if (chosen.size() > 1) {
        // With {2, 3} chosen, a click on 3 leaves {2}; a further click on 2 gets the tip below and
        // changes nothing.
        std::erase(chosen, value);
    } else {
        // Returns before the new sort, since the filter is unchanged.
        return AnimMgr::PlayThirdLevelTip("只剩最后一个条件了");
    }
    MonsterIllustrationMsgModel::StartNewSort();
}
}  // namespace

void FixedSortChoices::Created() {
    SortChoices::Created();
    for (std::size_t i = 0; SortButton * choice : Object().GetAllBelow<SortButton>(true)) {
        // The value is captured once, when the handler is added, so i moves on by one for each
        // button. If the layout has more buttons than Values has entries, at() throws.
        choice->Event_ButtonClick.Add(this, [this, value = Values().at(i++)](SortButton&) {
            Choose(value);
            Refresh();
        });
    }
}

void FixedSortChoices::Refresh() {
    // Must visit the buttons in the same order as Created, or the marks would appear on buttons
    // with other values.
    for (std::size_t i = 0; SortButton * choice : Object().GetAllBelow<SortButton>(true))
        choice->Init(IsChosen(Values().at(i++)));
}

bool MonsterSortRuleUI::IsChosen(int value) const {
    return Settings().sortRule == MonsterllustrationItemSortEnum{value};
}
void MonsterSortRuleUI::Choose(int value) {
    Settings().sortRule = MonsterllustrationItemSortEnum{value};
    // Picking a rule also closes the list, unlike the other settings. The rule is stored first, so
    // that code which runs on closing already reads the new one.
    OnCloseButtonClick();
    MonsterIllustrationMsgModel::StartNewSort();
}

bool MonsterSortMergeUI::IsChosen(int value) const {
    return Settings().selectMerge == value;
}
void MonsterSortMergeUI::Choose(int value) {
    // Replaces the former value; the click handler in the base class then redraws all buttons,
    // which takes the mark off the old one.
    Settings().selectMerge = value;
    MonsterIllustrationMsgModel::StartNewSort();
}

bool MonsterSortRaityUI::IsChosen(int value) const {
    return IsListed(Settings().selectRaityList, value);
}
void MonsterSortRaityUI::Choose(int value) {
    // Passes the stored list itself and not a copy, so Switch changes the setting in place.
    Switch(Settings().selectRaityList, value);
}

bool MonsterSortMonsterTypeUI::IsChosen(int value) const {
    return IsListed(Settings().selectTypeList, value);
}
void MonsterSortMonsterTypeUI::Choose(int value) {
    Switch(Settings().selectTypeList, value);
}

void MonsterSortLevelUI::Created() {
    SortChoices::Created();
    selectLevelList.Bind(*apContent, [](SortButton& row, int level) {
        row.buttonText->SetText(Format(InGameLanguage("{0}级"), level));
        row.Init(IsListed(Settings().selectLevelList, level));
    });
    selectLevelList.OnClick(&SortButton::button, [this](int level) {
        Switch(Settings().selectLevelList, level);
        // Needed even if Switch refused the change or only removed a value: the rows take their
        // marks from the setting when they are drawn.
        Refresh();
    });
}

void MonsterSortYokeUI::Created() {
    SortChoices::Created();
    selectYokeList.Bind(*apContent, [](SortYokeButton& row, int key) {
        row.buttonText->SetText(BondName(key));
        row.Init(IsListed(Settings().selectYokeList, key), key);
    });
    selectYokeList.OnClick(&SortButton::button, [this](int key) {
        Switch(Settings().selectYokeList, key);
        Refresh();
    });
}

void MonsterSortYokeUI::Refresh() {
    std::vector<int> keys = LaunchedBonds();
    // Puts the extra key 0 ahead of the launched bonds: with bonds {3, 7} the rows are 0, 3, 7.
    keys.insert(keys.begin(), 0);
    selectYokeList.Show(std::move(keys));
}

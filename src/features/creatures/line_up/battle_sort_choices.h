/*
 * Declares choice lists that write straight into settings they don't own. The panel gives each
 * list the same settings through sort, and the list reports a click back through Event_SortChange,
 * so a list needs to know nothing about the panel.
 */
#pragma once

#include "engine/base/event.h"
#include "features/creatures/line_up/sort_choices.h"
#include "ui/lists/list_of.h"

class Image;
class QelWrapContent;
struct IntoBattleSort;

using BattleSortRuleItem = SortButton;
using BattleSortYokeItem = SortYokeButton;

/// A choice with the icon of a role.
class BattleSortTypeItem : public SortButton {
public:
    Ref<Image> typeImage;

    BOOST_DESCRIBE_CLASS(BattleSortTypeItem, (SortButton), (typeImage), (), ())
};

/// Base class of the lists below.
class BattleSortChoices : public SortChoices {
public:
    // Not owned, so the settings must live for as long as a list can be shown or clicked.
    IntoBattleSort* sort = nullptr;  ///< where the selected choice is stored; set by the panel
    // Fires after each click on a row, even if that value was already chosen.
    Event<void()> Event_SortChange;
    Ref<QelWrapContent> apContent;

    BOOST_DESCRIBE_CLASS(BattleSortChoices, (SortChoices), (apContent), (), ())
};

class BattleSortRuleUI : public BattleSortChoices {
public:
    void Created() override;

private:
    // These are the values of IntoBattleSortEnum. A new rule needs an entry here and a text in
    // GetRuleEnumText.
    void Refresh() override { selectRuleList.Show({0, 1, 2, 3, 4, 5, 6}); }

    ListOf<BattleSortRuleItem, int> selectRuleList;

    BOOST_DESCRIBE_CLASS(BattleSortRuleUI, (BattleSortChoices), (), (), ())
};

class BattleSortTypeUI : public BattleSortChoices {
public:
    void Created() override;

private:
    // 0 stands for all roles; the filter casts the others to MonsterType.
    void Refresh() override { selectTypeList.Show({0, 1, 2, 3, 4, 5}); }

    ListOf<BattleSortTypeItem, int> selectTypeList;

    BOOST_DESCRIBE_CLASS(BattleSortTypeUI, (BattleSortChoices), (), (), ())
};

class BattleSortYokeUI : public BattleSortChoices {
public:
    void Created() override;

private:
    void Refresh() override;

    ListOf<BattleSortYokeItem, int> selectYokeList;

    BOOST_DESCRIBE_CLASS(BattleSortYokeUI, (BattleSortChoices), (), (), ())
};

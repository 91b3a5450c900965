/*
 * Declares two kinds of list: four whose buttons exist in the layout, and two that fill apContent
 * with rows made from keys. For the first kind, FixedSortChoices handles clicks and drawing, and
 * the derived classes only supply the values and say how the setting is read and written.
 */
#pragma once

#include <vector>

#include "features/creatures/line_up/sort_choices.h"
#include "ui/lists/list_of.h"

class QelWrapContent;

// The lists of choices for the handbook's six sort and filter settings. Each choice is applied at once.

/// Base class of the lists whose buttons are fixed in the layout.
class FixedSortChoices : public SortChoices {
public:
    void Created() override;

protected:
    /// Returns the value of each button, in the order of the layout.
    virtual std::vector<int> Values() const = 0;
    // Must answer from the stored setting, since Refresh asks this for each button after a click.
    virtual bool IsChosen(int value) const = 0;
    // Stores the choice and starts the sort. The click handler calls Refresh afterwards, so
    // overrides needn't redraw.
    virtual void Choose(int value) = 0;
    void Refresh() override;

    BOOST_DESCRIBE_CLASS(FixedSortChoices, (SortChoices), (), (), ())
};

class MonsterSortRuleUI : public FixedSortChoices {
    // These numbers are cast to MonsterllustrationItemSortEnum, so they must stay in step with it.
    std::vector<int> Values() const override { return {0, 1, 2, 3}; }
    bool IsChosen(int value) const override;
    void Choose(int value) override;

    BOOST_DESCRIBE_CLASS(MonsterSortRuleUI, (FixedSortChoices), (), (), ())
};

class MonsterSortMergeUI : public FixedSortChoices {
    // Counts from 1; the panel subtracts 1 to find the text.
    std::vector<int> Values() const override { return {1, 2, 3}; }
    bool IsChosen(int value) const override;
    void Choose(int value) override;

    BOOST_DESCRIBE_CLASS(MonsterSortMergeUI, (FixedSortChoices), (), (), ())
};

class MonsterSortRaityUI : public FixedSortChoices {
    // Runs from high to low like the buttons: the first one stands for 6, which the panel shows as
    // SS, and the last for 2, shown as C.
    std::vector<int> Values() const override { return {6, 5, 4, 3, 2}; }
    bool IsChosen(int value) const override;
    void Choose(int value) override;

    BOOST_DESCRIBE_CLASS(MonsterSortRaityUI, (FixedSortChoices), (), (), ())
};

class MonsterSortMonsterTypeUI : public FixedSortChoices {
    // Follows the buttons and not the numbers: the first button is role 4 and the last is role 1.
    // Sorting these values would give the buttons wrong roles.
    std::vector<int> Values() const override { return {4, 5, 2, 3, 1}; }
    bool IsChosen(int value) const override;
    void Choose(int value) override;

    BOOST_DESCRIBE_CLASS(MonsterSortMonsterTypeUI, (FixedSortChoices), (), (), ())
};

class MonsterSortLevelUI : public SortChoices {
public:
    void Created() override;

    Ref<QelWrapContent> apContent;

private:
    // The levels are fixed and leave out 6. A stored level that isn't listed here has no row with
    // which the player could remove it.
    void Refresh() override { selectLevelList.Show({2, 3, 4, 5, 7, 8, 9, 10}); }

    ListOf<SortButton, int> selectLevelList;

    BOOST_DESCRIBE_CLASS(MonsterSortLevelUI, (SortChoices), (apContent), (), ())
};

class MonsterSortYokeUI : public SortChoices {
public:
    void Created() override;

    Ref<QelWrapContent> apContent;

private:
    void Refresh() override;

    ListOf<SortYokeButton, int> selectYokeList;

    BOOST_DESCRIBE_CLASS(MonsterSortYokeUI, (SortChoices), (apContent), (), ())
};

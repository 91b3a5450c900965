/*
 * Declares a panel that gives way to one of six choice lists and returns when that list closes.
 * ShowUI begins a visit with all lists hidden, and Step ends it when the player presses outside
 * the box.
 */
#pragma once

#include "engine/scene/component.h"

class Button;
enum class SelfEvent : int;
class Label;
class SceneObject;
class SortChoices;

/// The panel in which the player sorts and filters the handbook's list.
class MonsterSortUI : public Component {
public:
    void Created() override;
    void Step(float seconds) override;
    void ShowUI();
    // Only rewrites the button texts from the stored settings; it neither sorts nor shows or hides
    // anything.
    void Refresh();
    void Event_ClosePanelHandler();

    // Hidden while a list is open. The component's own object stays active meanwhile, so it is not
    // the same as this one.
    Ref<SceneObject> panel;
    Ref<Button> sortButton, upAnDownSortButton, mergeSortButton, typeSortButton, sortChoiceLevelButton, sortRaityButton,
        sortYokeButton;
    Ref<Label> sortButtonText, upAnDownSortButtonText, mergeSortButtonText, typeSortButtonText,
        sortChoiceLevelButtonText, sortRaityButtonText, sortYokeButtonText;
    // Created dereferences each of these to wire it to its button, so all six must be set by then.
    Ref<SortChoices> monsterSortRuleUI, monsterSortMergeUI, monsterSortRaityUI, monsterSortMonsterTypeUI,
        monsterSortLevelUI, monsterSortYokeUI;

private:
    void Wire(Button& button, SortChoices& choices, SelfEvent event);
    void TurnAround();

    BOOST_DESCRIBE_CLASS(MonsterSortUI, (Component),
                         (panel, sortButton, upAnDownSortButton, mergeSortButton, typeSortButton, sortChoiceLevelButton,
                          sortRaityButton, sortYokeButton, sortButtonText, upAnDownSortButtonText, mergeSortButtonText,
                          typeSortButtonText, sortChoiceLevelButtonText, sortRaityButtonText, sortYokeButtonText,
                          monsterSortRuleUI, monsterSortMergeUI, monsterSortRaityUI, monsterSortMonsterTypeUI,
                          monsterSortLevelUI, monsterSortYokeUI),
                         (), ())
};

#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class BattleSortChoices;
class Button;
class Label;
class SceneObject;
struct IntoBattleSort;

/// Lets the player sort and filter the candidates for a line-up. Layout "BattleSort".
class BattleSortUI : public Component {
public:
    /// Returns the name of a sort rule; empty for an unknown rule.
    static std::string GetRuleEnumText(int rule);

    void Created() override;
    void Step(float seconds) override;
    void ShowUI();
    /// Hides the panel and its lists, and shows on the button whether a filter is set. Call this when the line-up is
    /// opened, with the line-up's own settings.
    void FoldUp(IntoBattleSort& settings);
    void Refresh();
    void RefreshSortButton();

    Event<void()> Event_SortRuleChange;
    Ref<SceneObject> panel;
    Ref<Button> sortButton, sortRuleButton, sortTypeButton, sortYokeButton;
    Ref<Label> sortButtonText, sortButtonHasText, sortButtonHasGreenText;
    Ref<Label> sortRuleButtonText, sortTypeButtonText, sortYokeButtonText;
    Ref<BattleSortChoices> battleSortRuleUI, battleSortTypeUI, battleSortYokeUI;

private:
    void OnSortButtonClick();
    void Wire(Button& button, BattleSortChoices& choices);

    IntoBattleSort* sort = nullptr;  ///< the line-up's settings, which this panel shows and changes

    BOOST_DESCRIBE_CLASS(BattleSortUI, (Component),
                         (panel, sortButton, sortRuleButton, sortTypeButton, sortYokeButton, sortButtonText,
                          sortButtonHasText, sortButtonHasGreenText, sortRuleButtonText, sortTypeButtonText,
                          sortYokeButtonText, battleSortRuleUI, battleSortTypeUI, battleSortYokeUI),
                         (), ())
};

#pragma once

#include <vector>

#include "features/plunder/window/line_up_item.h"
#include "ui/lists/list_of.h"

class BattleSortUI;
class YokeDetailItem;
struct YokeBonusGameData;

/// The panel of the raid window where the player edits a line-up. `PlunderUIModel::uiState` selects the line-up, and
/// every change applies at once. When the player leaves the panel in any way, both line-ups are sent.
class PlunderLineUpUICtrl : public BindableComponent {
public:
    /// True while the guide to the first raid is running.
    static bool IsGuided();

    void Init();
    void Open();
    /// Ends the editing and sends both line-ups. Call this also when the whole raid window is closed.
    void EndEditing();

    void Event_ClickItem(PlunderLineUpData& creature);
    void Event_CancelLineUp(PlunderLineItem& slot);
    void Event_SortRuleChangeHandler();
    void OnCloseButtonClick();
    void OnConserveButtonClick();
    void OnHelpButtonClick();
    void OnAttributeButtonClick();

    void RefreshYoke();
    void RefreshLineUpPanel();
    void RefreshCombat();

    Ref<SceneObject> plunderMainUI;
    Ref<Button> closeButton, conserveButton, helpButton, attributeButton;
    Ref<Label> lineUpTitleText, contentSizeText, powerMountText, powerAdditionMountText;
    std::vector<Ref<PlunderLineItem>> fiveLineUpButton;
    Ref<BattleSortUI> battleSortUI;
    Ref<QelWrapContent> creatureList, activatedYokeScroll, inactivatedYokeScroll;

private:
    void RebuildList();

    ListOf<PlunderLineUpItem, PlunderLineUpData*> candidates;
    ListOf<YokeDetailItem, const YokeBonusGameData*> activatedYokeDataList, inactivatedYokeDataList;

    BOOST_DESCRIBE_CLASS(PlunderLineUpUICtrl, (BindableComponent),
                         (plunderMainUI, closeButton, conserveButton, helpButton, attributeButton, lineUpTitleText,
                          contentSizeText, powerMountText, powerAdditionMountText, fiveLineUpButton, battleSortUI,
                          creatureList, activatedYokeScroll, inactivatedYokeScroll),
                         (), ())
};

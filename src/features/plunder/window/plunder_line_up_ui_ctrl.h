#pragma once

#include <vector>

#include "features/plunder/window/line_up_item.h"
#include "ui/lists/list_of.h"

class BattleSortUI;
class YokeDetailItem;
struct YokeBonusGameData;

/// The panel of the raid window in which the player fills the line-up that `PlunderUIModel::uiState` names. It changes
/// the line-up in place; however it is left, both line-ups are sent.
class PlunderLineUpUICtrl : public BindableComponent {
public:
    /// The guide to the first raid is running.
    static bool IsGuided();

    void Init();
    void Open();
    /// Keeps the line-up as it is, also when the raid window is closed around it.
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

#pragma once

#include <vector>

#include "features/creatures/line_up/line_up_item.h"
#include "ui/lists/list_of.h"

class BattleSortUI;
class YokeDetailItem;
struct YokeBonusGameData;

/// A creature in the list for the raids' attack or defence line-up.
class PlunderLineUpItem : public LineUpItem {
public:
    void RefreshMask() override;
    void OnItemButtonClick() override;

    BOOST_DESCRIBE_CLASS(PlunderLineUpItem, (LineUpItem), (), (), ())
};

/// The panel where the player edits the attack or defence line-up, depending on `PlunderUIModel::uiState`.
class PlunderLineUpUICtrl : public BindableComponent {
public:
    /// True while the guide to the first raid is running.
    static bool IsGuided();

    void Init();
    void Open();
    /// Sends both line-ups to the server. Call this when the panel or the whole raid window closes.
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

#pragma once

#include <vector>

#include "engine/scene/pooled_ref.h"
#include "features/creatures/handbook/monster_handbook_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Button;
class FiveMergeMonsterUI;
class Label;
class MapObject;
class MonsterBiologicalDetail;
class MonsterRenamePanel;
class MonsterSkinUICtrl;
class MonsterSortUI;
class QelWrapContent;
class SceneObject;

/// The window with the player's creatures and their skins. Open it with a creature's unique id to show only that
/// creature.
class MonsterHandbookUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void Step(float seconds) override;
    void RefreshWrap();

    Ref<SceneObject> listPart, creaturePage;
    Ref<QelWrapContent> creatureList;
    Ref<Label> title, totalText, totalValue;
    Ref<Button> helpButton, creatureTabButton, skinTabButton, sortButton, fiveMergeButton, skinPiecesButton;
    Ref<SceneObject> sortButtonText, sortButtonHasText, sortButtonHasGreenText;
    Ref<MonsterSortUI> monsterSortUI;
    Ref<MonsterSkinUICtrl> skinPage;
    Ref<MonsterBiologicalDetail> detail;
    Ref<FiveMergeMonsterUI> fiveMergeMonsterUI;
    Ref<MonsterRenamePanel> renamePanel;

private:
    void WireDetail();
    void Gather();
    void ShowTitle();
    void ScrollToMerge();
    void ShowTab(bool skins);
    void ShowDetail(MapObject& creature);
    void Merge(const std::vector<MapObject*>& group);
    void ToggleSortPanel();
    void EnterSkinPieces();

    ListOf<MonsterHandbookItem, PooledRef<MapObject>> cards;
    PooledRef<MapObject> currentOperateObj;
    bool onlyChangeName = false;  ///< true if the window was opened for a single creature
    bool isOutdated = false;      ///< true if a creature has left the board since the list was made

    BOOST_DESCRIBE_CLASS(MonsterHandbookUICtrl, (UIBase),
                         (listPart, creaturePage, creatureList, title, totalText, totalValue, helpButton,
                          creatureTabButton, skinTabButton, sortButton, fiveMergeButton, skinPiecesButton,
                          sortButtonText, sortButtonHasText, sortButtonHasGreenText, monsterSortUI, skinPage, detail,
                          fiveMergeMonsterUI, renamePanel),
                         (), ())
};

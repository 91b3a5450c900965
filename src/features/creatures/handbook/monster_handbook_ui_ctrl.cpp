/*
 * Runs the window with the player's creatures on one tab and their skins on the other. `Gather`
 * rebuilds the model, whose sort event leads back to `RefreshWrap`, which hands the filtered list
 * to the cards; `ShowTab` switches pages and fills the visible one. Removed creatures set
 * `isOutdated`, and `Step` rebuilds the list later. Opened with a creature's id, the window hides
 * the list and shows just the detail panel. `currentOperateObj` links that panel with the rename
 * panel.
 */
#include "features/creatures/handbook/monster_handbook_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/parts.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/handbook/five_merge_monster_ui.h"
#include "features/creatures/handbook/monster_biological_detail.h"
#include "features/creatures/handbook/monster_five_merge_model.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_handbook_item.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/handbook/monster_rename_panel.h"
#include "features/creatures/handbook/monster_sort_ui.h"
#include "features/creatures/skins/monster_skin_ui_ctrl.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MonsterHandbookUICtrl>;

namespace {
using Model = MonsterIllustrationMsgModel;
constexpr int kCreaturesTitle = 23500001, kSkinsTitle = 34901001, kTotalPower = 23500002;
constexpr int kTooManyTitle = 23500054, kTooManyExplained = 23500055, kOpensAtLevel = 33200015;

int SkinPiecesLevel() {
    return ConstValueMgr::ValueOf(ConstValues::SkinPieceUnlockUserLevel);
}

// Falls back to 0 if the row is missing or its value is not a number. `ShowTitle` then treats the
// home map as full, since any count is at least 0.
int CreatureLimit() {
    constexpr int kRow = 301;
    const auto row = TableDataMgr::GetSingleClientValueData(kRow);
    return row ? ReadNumber<int>(row->value).value_or(0) : 0;
}

void ExplainLimit() {
    Explain(kTooManyTitle, kTooManyExplained);
}

void ShowTabState(const Button& tab, bool isSelected) {
    tab.Object().Get<Image>()->SetPicture(
        PictureNamed(isSelected ? "monster_skin_11" : "monster_skin_10", AtlasDef::HandBookUI));
}
}  // namespace

void MonsterHandbookUICtrl::OnCreate() {
    cards.Bind(*creatureList, [](MonsterHandbookItem& card, const auto& creature) { card.Init(creature); });
    // Subscribe when a row is created and not when it is bound. A row that is bound again would
    // otherwise collect a second handler and react twice to one tap.
    cards.rowCreated.Add([this](MonsterHandbookItem& card) {
        card.Event_OnItemButtonClick.Add(this, &MonsterHandbookUICtrl::ShowDetail);
        card.Event_OnMergeButtonClick.Add(this, &MonsterHandbookUICtrl::Merge);
    });
    helpButton->clicked.Add(&ExplainLimit);
    sortButton->clicked.Add(this, &MonsterHandbookUICtrl::ToggleSortPanel);
    skinPiecesButton->clicked.Add(this, &MonsterHandbookUICtrl::EnterSkinPieces);
    creatureTabButton->clicked.Add(this, [this] { ShowTab(false); });
    skinTabButton->clicked.Add(this, [this] {
        ShowTab(true);
        TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_ClickMyMonsterMsgSkinButton, "点击我的生物界面的皮肤按钮", "");
    });
    fiveMergeButton->clicked.Add(this, [this] {
        MonsterFiveMergeModel::GetAllCanMergeMonsterData();  // a creature may have got a name since the list was opened
        fiveMergeMonsterUI->Init();
        TDGAModel::UserRightEvent(SelfEvent::MonsterFiveMerge_ClickButton, "点击一键五合按钮", "");
    });
    WireDetail();

    // `Gather` raises this event through `InitData`, so the cards are refreshed there without a
    // direct call.
    Model::Event_SortChange.Add(this, [this] {
        RefreshWrap();
        // Scroll after the player has changed the sort settings, but not after a sale, which raises this event too.
        if (monsterSortUI->Object().IsActive()) ScrollToMerge();
    });
    // Just mark the list here. If several creatures leave between two steps, `Step` then rebuilds
    // it a single time.
    MonsterMgr::Event_RemoveMonster.Add(this, [this](MapObject&) { isOutdated = true; });
    MonsterSkinModel::Event_ChangeSkin.Add(this, [this] {
        RefreshWrap();
        if (skinPage->IsOn()) skinPage->Init();
    });
}

void MonsterHandbookUICtrl::WireDetail() {
    detail->Event_OnChangeNameButtonClick.Add(this, [this] {
        if (currentOperateObj) renamePanel->Show(*currentOperateObj);
    });
    // The list is hidden when the window was opened for a single creature, so closing the detail
    // panel has to close the window too.
    detail->Event_OnBiologicalDetailOKButtonClick.Add(this, [this] {
        currentOperateObj = {};
        if (onlyChangeName) Hide();
    });
    // The name appears on the detail panel and on the card, so redraw both.
    renamePanel->Event_Renamed.Add(this, [this] {
        if (currentOperateObj) detail->InitName(*currentOperateObj);
        RefreshWrap();
    });
}

void MonsterHandbookUICtrl::OnShow() {
    UIBase::OnShow();
    onlyChangeName = false;
    listPart->SetActive(true);
    // Hide the page first. Otherwise, `Gather` would fill the list, and `ShowTab` would fill it again.
    creaturePage->SetActive(false);
    TransformExpansion::PlayUIAnimation(*listPart, UIAnimationEnum::Appear);
    Gather();
    ShowTab(false);
    // Start at the top, because `ScrollToMerge` does not move the list if no creature can merge.
    cards.ScrollTo(0);
    ScrollToMerge();
    SetGrey(*skinPiecesButton->Object().Get<Image>(), PlayerModel::Data().Level() < SkinPiecesLevel());
}

void MonsterHandbookUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold an `int`; `std::any_cast` throws `std::bad_any_cast` for another
    // type.
    MapObject* creature = MonsterMgr::GetMonster(std::any_cast<int>(param1));
    // If the creature is gone, show the whole list: an empty window could not be closed.
    if (!creature) return OnShow();
    onlyChangeName = true;
    listPart->SetActive(false);
    ShowDetail(*creature);
}

void MonsterHandbookUICtrl::OnHide() {
    UIBase::OnHide();
    // Neither `OnShow` hides these panels, so one that stayed on here would still be on at the
    // next opening.
    SetShown(*detail, false);
    SetShown(*renamePanel, false);
    SetShown(*fiveMergeMonsterUI, false);
}

void MonsterHandbookUICtrl::Step(float) {
    // Wait while the list is hidden or the five-merge panel is on, because `Gather` clears and
    // rebuilds the five-merge offer too. `isOutdated` stays set, so the rebuild is put off and not
    // lost.
    if (!isOutdated || !listPart->IsActive() || fiveMergeMonsterUI->IsOn()) return;
    Gather();
}

// --- the list

void MonsterHandbookUICtrl::Gather() {
    isOutdated = false;
    Model::InitData();
    totalText->SetText(L10NMgr::GetText(kTotalPower) + ":");
    totalValue->SetText(Format("x{0}", Model::allDragonPower));
    ShowTitle();
    MonsterFiveMergeModel::GetAllCanMergeMonsterData();
    SetShown(*fiveMergeButton, MonsterFiveMergeModel::CheckShowFiveMergeButton());
}

/// Shows the title of the current tab. The creature tab's title includes the number of all creatures. If the home map
/// is full, it includes the number there and the limit instead.
void MonsterHandbookUICtrl::ShowTitle() {
    if (!creaturePage->IsActive()) return title->SetText(L10NMgr::GetText(kSkinsTitle));
    const int atHome = MonsterMgr::AllMonsterCount(), limit = CreatureLimit();
    // A count equal to the limit is already full: with a limit of 80, 80 creatures show "80/80"
    // and the help button, while 79 show the total of both maps.
    const bool isFull = atHome >= limit;
    const std::string number =
        isFull ? Format("<color=#FFB3A8FF>{0}/{1}</color>", atHome, limit) : TextOf(Model::total);
    title->SetText(Format("{0} ({1})", L10NMgr::GetText(kCreaturesTitle), number));
    SetShown(*helpButton, isFull);
}

void MonsterHandbookUICtrl::RefreshWrap() {
    // The events can arrive while the skin tab is open. Nothing is lost by returning, because
    // `ShowTab` calls this again when the creature tab opens.
    if (!creaturePage->IsActiveInTree()) return;
    const Model::Creatures& creatures = Model::currentOperatingMonsterList();
    cards.Show({creatures.begin(), creatures.end()});
    const bool isPlain = Model::sort().ShowChoiceText();
    sortButtonText->SetActive(isPlain);
    sortButtonHasText->SetActive(!isPlain);
    sortButtonHasGreenText->SetActive(!isPlain);
}

void MonsterHandbookUICtrl::ScrollToMerge() {
    if (!creaturePage->IsActiveInTree()) return;
    if (const int first = Model::GetOneMonsterCanMergeIndex(); first >= 0) cards.ScrollTo(first);
}

// The pages are switched before `ShowTitle` and `RefreshWrap` run, because both look at whether
// `creaturePage` is active.
void MonsterHandbookUICtrl::ShowTab(bool skins) {
    SetShown(*monsterSortUI, false);
    creaturePage->SetActive(!skins);
    SetShown(*skinPage, skins);
    ShowTabState(*creatureTabButton, !skins);
    ShowTabState(*skinTabButton, skins);
    ShowTitle();
    if (skins) return skinPage->Init();
    RefreshWrap();
}

// --- the player's actions

void MonsterHandbookUICtrl::ShowDetail(MapObject& creature) {
    SetShown(*monsterSortUI, false);
    currentOperateObj = &creature;
    detail->Init(creature);
}

void MonsterHandbookUICtrl::Merge(const std::vector<MapObject*>& group) {
    CallAway(group);
    Model::StartMergeMonster(group);
    Hide();
    // Close the collection handbook too, which may lie below: the merge takes place on the board.
    if (UIMgr::IsOpen("BaseCampHandBookUI")) UIMgr::HideUI("BaseCampHandBookUI");
}

void MonsterHandbookUICtrl::ToggleSortPanel() {
    if (monsterSortUI->Object().IsActive()) {
        SetShown(*monsterSortUI, false);
        TDGAModel::UserRightEvent(SelfEvent::Sort_CloseMonsterSortUI, "关闭筛选和排序界面", "");
    } else {
        monsterSortUI->ShowUI();
        TDGAModel::UserRightEvent(SelfEvent::Sort_OpenMonsterSortUI, "打开筛选和排序界面", "");
    }
}

// `OnShow` greys the button by the same comparison, but a tap is still answered, with the level
// needed. A player exactly at that level gets in.
void MonsterHandbookUICtrl::EnterSkinPieces() {
    if (PlayerModel::Data().Level() < SkinPiecesLevel()) {
        return ShowToast(kOpensAtLevel, SkinPiecesLevel());
    }
    UIMgr::ShowUI("SkinPiecesEnranceUI");
    Hide();
}

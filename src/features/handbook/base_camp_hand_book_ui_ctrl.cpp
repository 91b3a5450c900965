/*
 * Runs the handbook window: tabs choose a category, the list shows its chains, and a label shows
 * the progress. Tab clicks and both ways of opening the window lead to `ShowCategory`, which
 * stores the category in `type`, marks the tab and fills the list. Events from the model, the
 * entries and other windows then keep the open window current. `OnCreate` must run first, as it
 * sets `Instance`, which the entries use to start the flying points.
 */
#include "features/handbook/base_camp_hand_book_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/handbook/base_camp_chain_score_dialog.h"
#include "features/handbook/base_camp_hand_book_item.h"
#include "features/handbook/base_camp_hand_book_sub_item.h"
#include "features/handbook/hand_book_tag_item.h"
#include "features/handbook/handbook_nodes.h"
#include "features/handbook/rewards/hand_book_reward_ui_ctrl.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/lists/copies.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<BaseCampHandBookUICtrl>;

constinit Ref<BaseCampHandBookUICtrl> BaseCampHandBookUICtrl::Instance;

/// Returns the category of an object, or the first category if it has none.
static HandBookTypeEnum CategoryOf(int objectId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(objectId);
    // The object's row may be missing, or may name a category that the handbook has no group for;
    // both cases fall back to `Resource`.
    const bool hasOne = row && HandbookModel::GroupDataDic().contains(row->illustration);
    return hasOne ? static_cast<HandBookTypeEnum>(row->illustration) : HandBookTypeEnum::Resource;
}

void BaseCampHandBookUICtrl::OnCreate() {
    using enum HandBookTypeEnum;
    constexpr HandBookTypeEnum kCategories[] = {Resource, Miracle, Build, Chest, Monster, Other, Secret};
    Instance = this;
    // Binds the list, which has to happen before `ShowCategory` fills it.
    baseCampComponent->Init();
    handBookRewardButton->clicked.Add(&HandBookRewardUICtrl::Enter);
    for (HandBookTagItem* tab : ShowCopies(*tagItem, std::size(kCategories))) {
        // The size of `tagList` serves as the index of the next category, so `Init` must come
        // before `emplace_back`: the first tab sees size 0 and gets `Resource`, the seventh sees 6
        // and gets `Secret`.
        tab->Init(kCategories[tagList.size()]);
        tagList.emplace_back(tab);
    }
    chainScoreDialog->Hide();
    HandBookTagItem::Event_TagButtonClick.Add(this, &BaseCampHandBookUICtrl::Event_TagButtonClickHander);
    BaseCampHandBookSubItem::Event_AddMonsterPowerAnimation.Add(
        this, &BaseCampHandBookUICtrl::Event_AddMonsterPowerAnimationHandler);
    HandbookModel::Event_CanClickCountChanged.Add(this, [this] {
        // A hidden window can skip this, because `OnShow` draws the tabs and the list again.
        if (!IsOn()) return;
        RefreshUI(type);
        baseCampComponent->Refresh();
    });
    UIMgr::Event_UIHide.Add(this, &BaseCampHandBookUICtrl::EventHideUI);
}

void BaseCampHandBookUICtrl::OnShow() {
    UIBase::OnShow();
    // Without a parameter, the window opens as if the player had clicked the tab of the object
    // that the model names as first newly unlocked.
    Event_TagButtonClickHander(CategoryOf(HandbookModel::GetNewFirstUnlockHandbook()));
    RefreshScore();
}

void BaseCampHandBookUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly an `int`; `any_cast` throws for any other type.
    const int objectId = std::any_cast<int>(param1);
    const HandBookTypeEnum category = CategoryOf(objectId);
    ShowCategory(category, HandbookModel::GetTagertPostion(category, objectId));
    RefreshScore();
}

void BaseCampHandBookUICtrl::Event_TagButtonClickHander(HandBookTypeEnum category) {
    ShowCategory(category, HandbookModel::GetTagertPostion(category));
}

void BaseCampHandBookUICtrl::ShowCategory(HandBookTypeEnum category, int choiceIndex) {
    // Stored for the handler of `Event_CanClickCountChanged`, which redraws the tabs without being
    // told a category.
    type = category;
    RefreshUI(type);
    baseCampComponent->RefreshContent(type, choiceIndex);
}

void BaseCampHandBookUICtrl::RefreshUI(HandBookTypeEnum active) {
    // Refreshes every tab, not just the chosen one, so that the former tab loses its mark.
    for (const Ref<HandBookTagItem>& tab : tagList) tab->Refresh(tab->handBookType == active);
}

void BaseCampHandBookUICtrl::RefreshScore() {
    HandBookRewardUICtrl::ShowClaimable(*mtyRedTip, *handBookRewardButtonRedDotText);
    const auto [viewed, all] = HandbookModel::GetCompleteness();
    handBookProgressText->SetText(Format("{0}/{1}", viewed, all));
}

void BaseCampHandBookUICtrl::EventHideUI(UIBase& hidden) {
    // Claiming rewards in that window can change what is left to claim, so the red dot is updated
    // once it closes.
    if (hidden.Name() == "HandbookRewardUI") RefreshScore();
}

void BaseCampHandBookUICtrl::Event_AddMonsterPowerAnimationHandler(const Handbook_IdData& entry, float oldBonus,
                                                                   float newBonus) {
    chainScoreDialog->PlayFor(entry, oldBonus, newBonus);
    // Runs for every viewed entry, even if `PlayFor` shows no banner, because the progress has
    // changed either way.
    RefreshScore();
}

void BaseCampHandBookUICtrl::PlayFlyInAnimationFromUIElement_Lingshi(const Image& uiElement, int changeCount) {
    const Vec3 goal = flyTransform->Position();
    // Captures the goal by value, so the arrival needs neither this window nor its nodes, which
    // may be gone by then.
    const auto arrive = [goal](MSTipFlyMessage&) {
        SoundMgr::PlayGetResource();
        VFXMgr::PlayGetResourceVFX(goal, SortingLayerDef::UI_EFFECT);
    };
    MSTipFlyMgr::PlayRealFlyAnimations("new_handbook_icon", changeCount, uiElement.Object().Position(), goal,
                                       MSTipFlyType::UIToUI, arrive);
}

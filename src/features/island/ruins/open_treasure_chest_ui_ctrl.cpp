/*
 * Fills a window with the picture and possible contents of one chest, and opens that chest when
 * the button is pressed. `OnShow` takes the chest from its parameter and keeps it until the button
 * handler takes it out again, so one showing leads to at most one opening. The handler closes the
 * window whatever the outcome, and `OnHide` gives back the arrow that `OnShow` may have placed.
 */
#include "features/island/ruins/open_treasure_chest_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "storage/player_profile.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<OpenTreasureChestUICtrl>;

void OpenTreasureChestUICtrl::OnCreate() {
    openButton->clicked.Add(this, &OpenTreasureChestUICtrl::OnOpenButtonClick);
    rewardList.Bind(*rewardQelWrapContent, [](ItemCell& cell, const Article& article) { cell.Show(article.id); });
}

void OpenTreasureChestUICtrl::OnShow(const std::any& param1) {
    constexpr int kLastGuidedLevel = 4;
    UIBase::OnShow(param1);
    // `any_cast` throws if the parameter holds another type, even a plain `MapObject*`. The chest
    // must still exist here, since its id is read at once.
    mapObject = std::any_cast<Ref<MapObject>>(param1);
    const int id = mapObject->Id();
    iconImage->SetPicture(ComUtil::GetSprite(TextOf(id)));
    rewardList.Show(MSModel::GetPossibleTreasure(id));

    // This test must come before `CompleteGuide`, because it fails once the section is complete.
    // Glory level 4 still gets the arrow; at level 5 the section is completed without one.
    if (!GuideProgress::IsTutorialComplete(TutorialSection::MSOpenTreasureChestGuide) &&
        MSGloryModel::GloryLevel() <= kLastGuidedLevel)
        PoolMgr_MSGuideArrowTip::GetTreasureTip()->PointAtButton(openButton->Object());
    island::CompleteGuide(TutorialSection::MSOpenTreasureChestGuide);
    if (island::IsFirstTime(PlayerProfile::LoadMS_ClickTreasure, PlayerProfile::SaveMS_ClickTreasure))
        TDGAModel::UserDefineEvent(SelfEvent::MS_ClickTreasure, "首次点击宝箱");
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenTreasureCount, "宝箱开启统计", id);
}

void OpenTreasureChestUICtrl::OnHide() {
    PoolMgr_MSGuideArrowTip::RecycleAllTreasureTip();
    UIBase::OnHide();
}

void OpenTreasureChestUICtrl::OnOpenButtonClick() {
    // Emptying the field first means that a second press finds no chest and opens nothing.
    MapObject* chest = std::exchange(mapObject, nullptr).Get();
    const bool hasRoom = MapMgr::GetEmptyPlotCount() >= 1;
    // The order matters: the chest is tested for null before `IslandPiece::Of` dereferences it.
    // The result is kept so that the report below need not read the chest after it has been
    // opened.
    const bool opens =
        hasRoom && chest && IslandPiece::Of(*chest).IsTreasureChest() && !IslandPiece::Of(*chest).HasStore();
    if (!hasRoom) island::SayBoardIsFull();
    if (opens) MSModel::OpenTreasureChest(*chest);
    if (island::IsFirstTime(PlayerProfile::LoadMS_OpenTreasure, PlayerProfile::SaveMS_OpenTreasure))
        TDGAModel::UserRightEvent(SelfEvent::MS_OpenTreasure, "首次打开宝箱（ID）后的操作", opens ? "Open" : "Close");
    Hide();
}

/*
 * Joins the chapter's six panels into one component, so that its owner deals with a single set of
 * events. `Created` wires the panels: a panel that hides raises `Event_HideInterface`, while
 * choices to leave, reset or buy either go out as events or lead on to another panel. The methods
 * that open a panel raise `Event_ShowInterface` first and then fill the panel with `InitData`.
 * `addTimeType` keeps the kind of time offer shown last, which decides what comes back after the
 * shop.
 */
#include "features/chapters/scene/chapter_scene_tip_interface.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "features/chapters/chapter_model.h"
#include "features/shop/shop_ui_ctrl.h"

template class RegisterClass<ChapterSceneTipInterface>;

void ChapterSceneTipInterface::Created() {
    for (Event<void()>* closed : {&addTimeInterface->Event_HideUI, &exitInterface->Event_HideInterface,
                                  &challengeAskExitInterface->Event_HideUI, &resetInterface->Event_HideInterface,
                                  &checkTaskInterface_Chall->Event_HideUI, &checkTaskInterface_Gener->Event_HideUI}) {
        closed->Add([this] { Event_HideInterface(); });
    }
    // The shop request carries the offer to show again afterwards: a panel opened by the clock
    // click returns as `AddTime`, one opened by a failed challenge as `ChallengeFailure`. Inside
    // this lambda `AddTime` means the enumerator, because `using enum` hides the method of the
    // same name.
    addTimeInterface->Event_AddDiamond.Add([this] {
        using enum ChapterSceneHideShopType;
        Event_ShowShop(ShopTag::PaidGoodsShop,
                       addTimeType == ChapterSceneAddTimeType::ClickButton ? AddTime : ChallengeFailure);
    });
    exitInterface->Event_BackBaseCamp.Add([this] { Event_BackBaseCamp(); });
    exitInterface->Event_BackChapterSelect.Add([this] { Event_BackChapterSelect(); });
    // `Event_ShowInterface` is not raised again here, since `ShowBackBaseCampInterface` raised it
    // when it opened the exit panel.
    exitInterface->Event_ResetChapter.Add([this] { resetInterface->InitData(); });
    resetInterface->Event_BackChapterSelect.Add([this] { Event_BackChapterSelect(); });
    challengeAskExitInterface->Event_AddTimeButtonClick.Add(this, &ChapterSceneTipInterface::ChallengeFaileAddTime);
    challengeAskExitInterface->Event_ExitButtonClick.Add(this, &ChapterSceneTipInterface::ShowBackBaseCampInterface);
    challengeAskExitInterface->Event_AddItemButtonClick.Add(
        [this] { Event_ShowShop(ShopTag::LevelShop, ChapterSceneHideShopType::None); });
}

// `Initialze` and `IsAnyPanelShown` rely on this list, so a new panel must be added here as well
// as to the wiring in `Created`.
std::array<ChapterPanel*, 6> ChapterSceneTipInterface::Panels() const {
    return {addTimeInterface.Get(),          exitInterface.Get(),
            challengeAskExitInterface.Get(), resetInterface.Get(),
            checkTaskInterface_Chall.Get(),  checkTaskInterface_Gener.Get()};
}

void ChapterSceneTipInterface::Initialze() {
    for (ChapterPanel* panel : Panels()) panel->Hide();
}

bool ChapterSceneTipInterface::IsAnyPanelShown() const {
    return std::ranges::any_of(Panels(), &ChapterPanel::IsShown);
}

void ChapterSceneTipInterface::ShowCheckTaskView() {
    Event_ShowInterface();
    (ChapterModel::IsChallengeChaper() ? checkTaskInterface_Chall : checkTaskInterface_Gener)->InitData();
}

void ChapterSceneTipInterface::ShowTimePanel(ChapterSceneAddTimeType type) {
    Event_ShowInterface();
    // Stored for the `Event_AddDiamond` handler, which runs later, when the player goes from this
    // panel to the shop.
    addTimeType = type;
    addTimeInterface->InitData(type);
}

void ChapterSceneTipInterface::AddTime() {
    ShowTimePanel(ChapterSceneAddTimeType::ClickButton);
}

void ChapterSceneTipInterface::ChallengeFaileAddTime() {
    ShowTimePanel(ChapterSceneAddTimeType::ChallengeFaile);
}

void ChapterSceneTipInterface::ShowChallengeAskExitInterface() {
    Event_ShowInterface();
    challengeAskExitInterface->InitData();
}

void ChapterSceneTipInterface::ShowBackBaseCampInterface() {
    Event_ShowInterface();
    exitInterface->InitData();
}

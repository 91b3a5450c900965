/*
 * Shows the player's earned stars against the total in one localized text. The text is rebuilt at
 * each showing, so it has the current numbers, while the shine behind the icon is set up at
 * creation.
 */
#include "features/tasks/task_star_ui_ctrl.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<TaskStarUICtrl>;

void TaskStarUICtrl::OnCreate() {
    ShineBehind(*iconTrans, "TaskStarUI");
}

void TaskStarUICtrl::OnShow() {
    constexpr int kEarnedOfAll = 27300002;
    UIBase::OnShow();
    describeText->SetText(
        Format(L10NMgr::GetText(kEarnedOfAll), PlayerModel::Data().TaskStar(), PlayerModel::TotalTaskStar()));
}

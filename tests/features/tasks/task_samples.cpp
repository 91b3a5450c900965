/*
 * Opens the task window and the star window with seven stars. The task cards are filled directly
 * with tasks made here, so they do not depend on the player's own tasks.
 */
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_item.h"
#include "features/tasks/task_ui_ctrl.h"
#include "windows/window_sample.h"

namespace {
void GiveStars() {
    PlayerModel::InitializeTableData();
    PlayerModel::Data().SetTaskStar(7);
}

/// Shows a task that cannot be skipped, one that can, and the last one of a chain.
void OpenTasks() {
    GiveStars();
    PlayerModel::Data().SetCurrentGem(20);
    const auto& cards = UIMgr::ShowUI<TaskUICtrl>("TaskUI")->taskItemList;
    // All cards are switched on first, including those that the window left hidden.
    for (const auto& card : cards) card->Object().SetActive(true);
    cards[0]->SetData(std::make_shared<TaskGameData>(1001));
    // Not completed, with a count of 3 and 10102 as the reward.
    cards[1]->SetData(std::make_shared<TaskGameData>(2500, false, 3, 10102));
    cards[2]->SetData(std::make_shared<TaskGameData>(3528, true));
}

void OpenStars() {
    GiveStars();
    UIMgr::ShowUI("TaskStarUI");
}

const WindowSample tasks{"TaskUI", &OpenTasks};
const WindowSample stars{"TaskStarUI", &OpenStars};
}  // namespace

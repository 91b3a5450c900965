/*
 * Shows the brick-breaker's page as open or closed, depending on whether the game is complete.
 * While it is open, the texts come from the service's entry for the game and from the player's
 * next level. `InitIfMade` lets other code refresh the page without checking whether it exists.
 */
#include "features/hit_brick/hit_brick_activity_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HitBrickActivityUI>;

namespace {
constexpr int kProgress = 32600003;
}

void HitBrickActivityUI::Created() {
    made = this;
    playButton->clicked.Add([] { UIMgr::ShowUI("HitBrickGameUI"); });
}

void HitBrickActivityUI::InitIfMade() {
    if (made) made->Init();
}

void HitBrickActivityUI::Init() {
    const bool isComplete = HitBrickGameModel::IsCompleteHitBrickGame;
    hitBrickOpening->SetActive(!isComplete);
    hitBrickClosed->SetActive(isComplete);
    if (isComplete) return;
    // Without an entry the label keeps its text, but the level below is still shown.
    if (const auto* game = HitBrickActivityUIModel::BlockGame()) gameContentText->SetText(game->describe());
    // Each level has its own reward, so the progress to the next reward is always 0 of 1.
    scoreProgressText->SetText(Format(L10NMgr::GetText(kProgress), 0, 1));
    scoreLevelText->SetText(std::to_string(HitBrickGameModel::NextLevel()));
}

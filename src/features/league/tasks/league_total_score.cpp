/*
 * Shows the alliance's total score as a slider with reward chests along it. Each refresh works out
 * the chests' states from the scores and reward stage in LeagueModel. A chest keeps its stage and
 * state until a click passes them to OnChestClick, where a locked chest opens the stage dialog and
 * a waiting one can claim the reward. Initialize must run first, because it connects the clicks
 * and the score event.
 */
#include "features/league/tasks/league_total_score.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/hex_color.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/league/league_model.h"
#include "features/league/league_view.h"
#include "features/league/tasks/league_task_dialogs.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<LeagueActivityTaskLeageStageRewardItem>;
template class RegisterClass<LeagueActivityTaskPanel_LeagueTotalScoreComponent>;

using TotalScore = LeagueActivityTaskPanel_LeagueTotalScoreComponent;

namespace {

float ShareOfLastStage(int points) {
    return LeagueView::Share(points, LeagueModel::ActivityTaskLeagueStageRewardTabledataMax()->achievePoint);
}

// Stages below the next reward stage are already received, whatever the score. With next stage 2,
// stage 1 is RECEIVE, while stages 2 and 3 can both be WAIT_RECEIVE if the score reaches them.
PlunderRewardState StateOf(int stage, const LeagueGroupRewardData& row) {
    if (stage < LeagueModel::ActivityTaskLeagueRewardStage) return PlunderRewardState::RECEIVE;
    return LeagueModel::LeagueTotalScore >= row.achievePoint ? PlunderRewardState::WAIT_RECEIVE
                                                             : PlunderRewardState::lOCK;
}

void OnChestClick(int stage, PlunderRewardState state) {
    constexpr int kCameTooLate = 33000084, kHasNotHelped = 33000085;
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_Click_LeagueScoreBox_OpenRewardMessage, "宝箱图标对应积分", stage);
    if (state == PlunderRewardState::lOCK) {
        return LeagueActivityStageRewardShowUICtrl::Open(LeagueActivityStageRewardShowUIType::LeagueScore, stage);
    }
    if (state != PlunderRewardState::WAIT_RECEIVE) return;
    // Late joining is tested first, so such a player gets that message even with a score of 0.
    if (LeagueModel::CanNotGetCurActivityReward) return ShowToast(kCameTooLate);
    if (LeagueModel::ActivityTaskScore <= 0) return ShowToast(kHasNotHelped);
    LeagueModel::RequestReceiveLeagueStageReward();
}

}  // namespace

void LeagueActivityTaskLeageStageRewardItem::Initialize() {
    // Reads the fields at the time of the click, so one listener serves every later refresh.
    chestButton->clicked.Add({this, [this] { Event_Click(stage, state); }});
}

void LeagueActivityTaskLeageStageRewardItem::RefreshUI(PlunderRewardState newState, int newStage) {
    constexpr float kBarWidth = 588;
    state = newState;
    stage = newStage;
    const int points = TableDataMgr::GetSingleLeagueGroupRewardData(stage)->achievePoint;
    stageText->SetText(TextOf(points));
    // Uses the same scale as the slider, so the chest stands where the bar reaches its points: a
    // share of 0.25 gives x = 147.
    Object().GetRectangle()->SetAnchoredPosition({ShareOfLastStage(points) * kBarWidth, 0});
    chestButton->SetInteractable(state != PlunderRewardState::RECEIVE);
    GlobalVariable::ChangeALLTextMaterial(itemImage->Object(), state == PlunderRewardState::RECEIVE);

    const bool isReached = state == PlunderRewardState::WAIT_RECEIVE;
    Rectangle& glowPlace = *glowImage->Object().GetRectangle();
    // The old animation may have moved or scaled the glow, so it is stopped before both are reset.
    // Otherwise repeated refreshes could leave several running.
    glow.Kill();
    glowPlace.SetAnchoredPosition({0, -35});
    glowImage->Object().SetLocalScale({1, 1, 1});
    glowImage->SetColor(isReached ? HexColor(0x914477) : Color{0, 0, 0, 0});
    glowImage->Object().SetActive(isReached);
    if (isReached) glow = AnimMgr::PlayCanReceiveTipAnimation(glowPlace);
}

void TotalScore::Initialize() {
    LeagueModel::Event_ActivityLeagueTotalScoreChanged.Add(this, &TotalScore::RefreshUI);
    totalIconButton->clicked.Add(this, &TotalScore::ShowTotalScoreTip);
    for (const auto& chest : chests) {
        chest->Initialize();
        chest->Event_Click.Add(&OnChestClick);
    }
}

void TotalScore::ShowUI() {
    // Puts the slider in place at once. RefreshUI then sets the same value, so only later score
    // changes move it.
    totalSlider->SetValueWithOutAnimation(ShareOfLastStage(LeagueModel::LeagueTotalScore));
    RefreshUI();
}

void TotalScore::RefreshUI() {
    totalSlider->SetValue(ShareOfLastStage(LeagueModel::LeagueTotalScore));
    totalText->SetText(TextOf(LeagueModel::LeagueTotalScore));
    const auto rows = TableDataMgr::GetAllLeagueGroupRewardDatas();
    // Row 0 is stage 1, so the rows must be in stage order. The smaller size keeps the index
    // inside both lists, and a chest without a row is left as it was.
    for (std::size_t i = 0; i < std::min(rows.size(), chests.size()); ++i) {
        const int stage = static_cast<int>(i) + 1;
        chests[i]->RefreshUI(StateOf(stage, *rows[i]), stage);
    }
}

void TotalScore::ShowTotalScoreTip() {
    constexpr int kTotal = 33000080, kTextSize = 22;
    AnimMgr::PlayFirstLevelTipFromUI(LeagueView::Text(kTotal, LeagueModel::LeagueTotalScore),
                                     totalIconButton->Object().Position(), kTextSize, HexColor(0xFFFFFF), nullptr);
    TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_LeagueTotalScoreMessage, "");
}

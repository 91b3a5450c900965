/*
 * Chooses between the open and the closed panel of the wheel's window and keeps that choice up to
 * date. `Init` makes the choice whenever the window is shown and when the model reports new data.
 * Data that arrives during a draw is only noted in `hasMissedData`, and `Step` asks the server
 * again once the open panel is free. The closed panel shows a waiting text and the coins, and
 * moves its parts into place.
 */
#include "features/creatures/skin_pieces/skin_pieces_lottery_ui_ctrl.h"

#include <utility>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_form_data.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "features/creatures/skin_pieces/skin_pieces_lottery_open_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/creatures/skin_pieces/wheel_parts.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/motion/ui_animation.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<SkinPiecesLotteryCloseUICtrl>;
template class RegisterClass<SkinPiecesLotteryUICtrl>;

static std::string RestingText() {
    constexpr int kResting = 35230001, kOpensIn = 35230002;
    // Only the Waiting state leads to a countdown. Any other state gets the plain text, even
    // Opening, which can reach this panel if `lotteryOpen` is false.
    if (SkinPiecesModel::lotteryState != SkinPiecesLotteryActvityState::Waiting) return L10NMgr::GetText(kResting);
    return Format(L10NMgr::GetText(kOpensIn), GlobalVariable::GetMSUITimeStr(SkinPiecesModel::timeForm().RemainTime()));
}

void SkinPiecesLotteryCloseUICtrl::Init() {
    constexpr float kStep = 0.15f;
    coinText->SetText(TextOf(SkinPiecesModel::lotteryCoinCount));
    CountDownToChange(*waitText, &RestingText);
    frontPart->SetLocalScale({0.8f, 0.8f, 1});
    // Grows from 0.8 to 1.1 and settles at 1, which takes two steps of 0.15 seconds.
    Sequence::Start().Append(TweenScale(*frontPart, 1.1f, kStep)).Append(TweenScale(*frontPart, 1, kStep));

    // Moves a part through `heights` one after another, 0.15 seconds each, while x stays as in
    // `start`. The last height is the resting place: the bottom part goes from -414 past its goal
    // to -214, then back to -264. Setting `start` each time lets the move repeat whenever `Init`
    // runs.
    const auto bounce = [](const SceneObject& part, Vec2 start, std::initializer_list<float> heights) {
        part.GetRectangle()->SetAnchoredPosition(start);
        Sequence way = Sequence::Start();
        for (const float y : heights) way.Append(TweenAnchored(*part.GetRectangle(), Axis::Y, y, kStep));
    };
    bounce(*bottomPart, {0, -414}, {-214, -264});
    bounce(closeButton->Object(), {387.5f, 139}, {-51, -16, -26});
}

void SkinPiecesLotteryUICtrl::OnCreate() {
    openPanel->Event_CloseButtonClick.Add(this, &UIBase::Hide);
    openPanel->Event_RulerButtonClick.Add(this, [this] { rulePanel->Show(); });
    closedPanel->closeButton->clicked.Add(this, &UIBase::Hide);
    SkinPiecesModel::Event_RefreshCallBack.Add(this, [this] {
        hasMissedData = openPanel->IsBusy();
        // A hidden window can skip the refresh, because `OnShow` calls `Init` anyway. During a
        // draw `Init` would clear the open panel's `playingAnimation` while the wheel still spins.
        if (IsOn() && !hasMissedData) Init();
    });
}

/// If new data arrived during a draw, requests the player's pieces and coins after the draw, because the earlier
/// numbers may lack its result. The reply also refreshes the window.
void SkinPiecesLotteryUICtrl::Step(float) {
    // `IsBusy` is tested first, so the flag survives until the draw is over. The exchange then
    // clears it, which keeps the following frames from sending the same request again.
    if (!openPanel->IsBusy() && std::exchange(hasMissedData, false)) SkinPiecesModel::Server_GetSkinPiecesData(true);
}

void SkinPiecesLotteryUICtrl::OnShow() {
    UIBase::OnShow();
    // The rules may still be open from the last visit.
    SetShown(*rulePanel, false);
    TransformExpansion::PlayUIAnimation(*stage, UIAnimationEnum::Appear, UIAnimationDirEnum::Center, 0.01f)
        .SetMaskAlphaIntervalValue(0.1f, 0.97f);
    Init();
}

void SkinPiecesLotteryUICtrl::Init() {
    // Both conditions must hold, so the closed panel also covers the case that the period has
    // begun but `lotteryOpen` is false.
    const bool isOpen =
        SkinPiecesModel::lotteryOpen && SkinPiecesModel::lotteryState == SkinPiecesLotteryActvityState::Opening;
    SetShown(*openPanel, isOpen);
    SetShown(*closedPanel, !isOpen);
    TDGAModel::UserRightEvent(SelfEvent::LuckyLottery_EnterCount, "幸运转轮(轮盘进入统计)",
                              isOpen ? "进入轮盘界面" : "进入准备界面");
    if (isOpen) return openPanel->Init();
    closedPanel->Init();
}

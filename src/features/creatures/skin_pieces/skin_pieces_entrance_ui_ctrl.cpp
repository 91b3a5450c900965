/*
 * Shows the window with the entrances to the skin piece store and the lucky wheel, and a third one
 * that isn't open yet. The controller hands three values to a list, and each item draws itself by
 * its value and opens the matching window when tapped. The window is first drawn with the data at
 * hand; then it requests new data, and `Event_RefreshCallBack` draws it again.
 */
#include "features/creatures/skin_pieces/skin_pieces_entrance_ui_ctrl.h"

#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/creatures/skin_pieces/wheel_parts.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SkinPiecesEntranceItem>;
template class RegisterClass<SkinPiecesEntranceUICtrl>;

namespace {
using Door = SkinPiecesEntranceEnum;
constexpr int kStore = 35210001, kWheel = 35210002;
}  // namespace

void SkinPiecesEntranceItem::Created() {
    button->clicked.Add(this, [this] { Enter(); });
}

void SkinPiecesEntranceItem::Show(Door door) {
    value = door;
    buttonImage->SetPicture(PictureNamed(Format("skin_piece_entrance_{0}", static_cast<int>(door))));
    // Sets the visibility of all three texts for every door, because an item can be shown again
    // with a different value.
    SetShown(*titleText, door != Door::Wait);
    SetShown(*enterText, door != Door::Wait);
    SetShown(*waitText, door == Door::Wait);
    // `Wait` gets the wheel's title here too, but its title label is hidden.
    titleText->SetText(L10NMgr::GetText(door == Door::SkinPieces ? kStore : kWheel));
    enterText->SetText(InGameLanguage("点击进入"));
    waitText->SetText(InGameLanguage("敬请期待..."));
    CountdownLabel& countdown = *enterText->Object().Get<CountdownLabel>();
    // Comes before the early return: an item that showed the wheel earlier would otherwise keep
    // counting down and overwrite its new text.
    countdown.Stop();
    if (door != Door::SkinLottery) return;
    // The text comes from a function, so it can follow a change of state while the countdown runs.
    // The prefix for the closing time appears only while the wheel is open; before that the time
    // stands alone.
    CountDownToChange(countdown, [] {
        const bool isOpen = SkinPiecesModel::lotteryState == SkinPiecesLotteryActvityState::Opening;
        return (isOpen ? InGameLanguage("结束倒计时:") : "") + WheelTimeText();
    });
}

void SkinPiecesEntranceItem::Enter() const {
    // This door has no window, so a tap only shows a short tip.
    if (value == Door::Wait) return AnimMgr::PlayThirdLevelTip("敬请期待");
    if (value == Door::SkinPieces) UIMgr::ShowUI("SkinPiecesUI");
    if (value == Door::SkinLottery) UIMgr::ShowUI("SkinPiecesLotteryUI");
}

void SkinPiecesEntranceUICtrl::OnCreate() {
    doors.Bind(*doorList);
    // The handler is added at creation, not at each showing, so it can also run while the window
    // is closed. `RefreshUI` therefore checks `IsOn()`.
    SkinPiecesModel::Event_RefreshCallBack.Add(this, &SkinPiecesEntranceUICtrl::RefreshUI);
}

void SkinPiecesEntranceUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
    SkinPiecesModel::Server_GetSkinPiecesData(true);
}

void SkinPiecesEntranceUICtrl::RefreshUI() {
    if (IsOn()) doors.Show({Door::SkinPieces, Door::SkinLottery, Door::Wait});
}

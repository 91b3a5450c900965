/*
 * Shows a window with a row for each raid in the model's bothPlunderDic and the sum of their
 * trophy changes. OnShow clears the model's request for the window, adds up the changes while it
 * fills the rows, and takes the image, sign and colour from the sum. It then sends the request to
 * reset the plunder flag. The confirm button and a press on the close image share one path, which
 * hides the window after its closing animation.
 */
#include "features/plunder/history/plunder_initial_prompt_ui_ctrl.h"

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/text/hex_color.h"
#include "core/text/price_outline.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/player/avatars/avatar_component.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/motion/ui_animation.h"
#include "ui/widgets/event_trigger_listener.h"

template class RegisterClass<PlunderInitialPromptItem>;
template class RegisterClass<PlunderInitialPromptUICtrl>;

void PlunderInitialPromptItem::SetData(Record record) {
    // A null record leaves the row and its stored data as they were.
    if (!record) return;
    data = std::move(record);
    const GameProto::Player_data& player = data->player_data();
    // Becomes negative if the start time is ahead of the local clock: at second 100, a raid
    // stamped 105 gives -5, which is shown as 0.
    const double age = TimerMgr::GetSeconds() - static_cast<double>(data->start_time());
    playerNameText->SetText(TextFilter::FilterBlockWords(player.name(), true));
    Debug::LogFormat("请求玩家Icon:{0}", player.icon());
    playerTimeText->SetText(GlobalVariable::GetPlunderTimeStr(static_cast<float>(std::max(age, 0.0))));
    avatarComponent->ShowAvatar(player.icon(), player.url_icon());
}

void PlunderInitialPromptUICtrl::OnCreate() {
    confirmButtonClick->clicked.Add(this, &PlunderInitialPromptUICtrl::OnConfirmButtonClick);
    EventTriggerListener::Get(closeImage->Object()).onDown = {this, &PlunderInitialPromptUICtrl::CloseImageDown};
}

void PlunderInitialPromptUICtrl::OnShow() {
    constexpr Color kLoss = HexColor(0xFE5E5E), kGain = HexColor(0xF2F3E4);
    UIBase::OnShow();
    PlunderInitialPromptUIModel::showPlunderInitialPromptUI = false;
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskEnable(false);

    const auto& raids = PlunderInitialPromptUIModel::bothPlunderDic;
    const auto rows = ShowCopies(*Predef, raids.size());
    std::int64_t sum = 0;
    for (std::size_t i = 0; i < raids.size(); ++i) {
        rows[i]->SetData(raids[i]);
        sum += raids[i]->trophy_change();
    }
    // Changes of +12 and -20 add up to -8 and show the fail image with "-8". A sum of 0 counts as
    // a win and reads "+0".
    failImage->Object().SetActive(sum < 0);
    winImage->Object().SetActive(sum >= 0);
    torPhyMountText->SetText(Format(sum < 0 ? "{0}" : "+{0}", sum));
    ColourPrice(*torPhyMountText, sum >= 0, kGain, kLoss);
    Ask(CmdProto::ResetPlunderFlag, nullptr);
}

void PlunderInitialPromptUICtrl::OnConfirmButtonClick() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).SetMaskEnable(false).OnComplete([this] {
        Hide();
    });
}

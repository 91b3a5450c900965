#pragma once

#include <vector>

#include "features/social/player_msg_data.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class Toggle;

/// Reports another player for one of six reasons. The parameter is that player's `PlayerMsgData`.
class ReportPanelUI : public UIBase {
public:
    void OnCreate() override;
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;

    Ref<Label> playerText;
    Ref<Button> okButton;
    std::vector<Ref<Toggle>> bothToggleList;  ///< in the order of `Report_type`

private:
    void KeepOnly(const Toggle& chosen);
    void Report();

    PlayerMsgData chatData;
    Request<> report;

    BOOST_DESCRIBE_CLASS(ReportPanelUI, (UIBase), (playerText, okButton, bothToggleList), (), ())
};

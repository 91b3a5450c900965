#pragma once

#include <optional>

#include "engine/ui/pointer_events.h"
#include "features/social/player_msg_data.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

namespace GameProto {
class Get_more_info_response;
}

/// The bubble beside another player's avatar, which leads to his profile or to a report. Its parameter is a
/// `PlayerMsgData`.
class PlayerMsgUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void Close();

    Ref<SceneObject> msgMask, playerMsgImage;
    Ref<Label> playerMsgText;
    Ref<Button> moreInfoButton, reportButton;

private:
    void AskForProfile();
    void Report();

    std::optional<PlayerMsgData> currentPlayer;
    Request<GameProto::Get_more_info_response> msgGet;

    BOOST_DESCRIBE_CLASS(PlayerMsgUI, (UIBase), (msgMask, playerMsgImage, playerMsgText, moreInfoButton, reportButton),
                         (), ())
};

/// Closes the bubble at a touch beside it.
class PlayerMsgMask : public Component, public PointerHandler {
public:
    unsigned PointerUses() const override { return TakesPress; }
    void PointerDown(const PointerEvent&) override { ui->Close(); }

    Ref<PlayerMsgUI> ui;

    BOOST_DESCRIBE_CLASS(PlayerMsgMask, (Component), (ui), (), ())
};

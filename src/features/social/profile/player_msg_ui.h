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

/// The popup beside another player's avatar, with buttons for viewing the player's profile and for reporting the
/// player. `OnShow` takes a `PlayerMsgData`.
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

/// Closes the popup when the player touches the screen outside it.
class PlayerMsgMask : public Component, public PointerHandler {
public:
    unsigned PointerUses() const override { return TakesPress; }
    void PointerDown(const PointerEvent&) override { ui->Close(); }

    Ref<PlayerMsgUI> ui;

    BOOST_DESCRIBE_CLASS(PlayerMsgMask, (Component), (ui), (), ())
};

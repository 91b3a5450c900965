#pragma once

#include <array>

#include "engine/scene/component.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class Button;
class Label;
class Rectangle;
struct LeaguePlayerData;

/// The menu beside a member's avatar, with the actions that the player's role allows. A touch elsewhere closes it.
class PlayerShortcutPanel : public Component {
public:
    static constexpr float Button_Height = 79;

    void Initialize();
    void ShowUI(const LeaguePlayerData& member, const SceneObject& avatar);
    void Hide();
    void Step(float seconds) override;

    /// Raised with the member's id.
    Event<void(int)> Event_OnInheritLeaderButtonClick, Event_OnAppointLeaderButtonClick,
        Event_OnAppointViceLeaderButtonClick, Event_OnRemoveViceLeaderButtonClick;
    Ref<Rectangle> shortcutSheet;
    /// Marks the lowest position of the menu's bottom edge. Must have the same anchors as this panel.
    Ref<Rectangle> memberListRangeYMin;
    Ref<Label> memberName;
    Ref<Button> moreInfoButton, inheritButton, appointLeaderButton, appointViceButton, removeViceButton, kickButton;

private:
    std::array<Button*, 6> Buttons() const;
    void OfferActions(const LeaguePlayerData& member);
    void ShowMoreInfo();

    int memberId = 0;
    Request<GameProto::Get_more_info_response> moreInfo;

    BOOST_DESCRIBE_CLASS(PlayerShortcutPanel, (Component),
                         (shortcutSheet, memberListRangeYMin, memberName, moreInfoButton, inheritButton,
                          appointLeaderButton, appointViceButton, removeViceButton, kickButton),
                         (), ())
};

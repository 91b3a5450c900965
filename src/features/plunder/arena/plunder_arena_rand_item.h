#pragma once

#include "core/scene/bindable_component.h"
#include "core/text/hex_color.h"
#include "features/social/leaderboard_model.h"

class AvatarComponent;
class Button;
class Image;
class Label;
class ShowRandLevelMsg;
class TierBadge;

/// Shows how many ranks a player has risen or fallen.
class RankChangeMarker : public Component {
public:
    /// `isOwn` selects brighter colours for the player's own row.
    void Show(int change, bool isOwn);

    Ref<Image> changeImage;
    Ref<Label> changeText;
    Vec2 arrowPlace, equalPlace;

    BOOST_DESCRIBE_CLASS(RankChangeMarker, (Component), (changeImage, changeText, arrowPlace, equalPlace), (), ())
};

/// One player's row in the arena's ranking. The challenge button opens the profile of this row's player, where the
/// challenge can be started. It is enabled if this player ranks higher than the user, or if the user is not ranked.
class PlunderArenaRandItem : public BindableComponent {
public:
    static constexpr Color WHITE_COLOR = HexColor(0xf2f3e4), BROWN_COLOR = HexColor(0x7A5522),
                           PURPLE_COLOR = HexColor(0x914477);

    /// Returns the player's own entry, which also exists if the player is not ranked. Null until it has been loaded.
    static const LeaderboardData* OwnEntry();
    static int OwnRanking();  ///< the player's index in the ranking; -1 if not ranked

    /// Shows the player. Call this after setting `data` and `randIndex`.
    void Init();
    void Created() override;

    Event<void(const LeaderboardData&)> Event_AllianceIconButtonClick;
    LeaderboardData data;
    int randIndex = 0;  ///< position in the ranking, starting at 1

    Ref<SceneObject> highlight;
    Ref<ShowRandLevelMsg> rankBadge;
    Ref<RankChangeMarker> rankChange;
    Ref<AvatarComponent> avatarComponent;
    Ref<Label> nameText, leagueNameText, trophyText;
    Ref<Image> vipImage, leagueImage;
    Ref<Button> leagueButton, challengeButton;
    Ref<TierBadge> tierBadge;

private:
    bool IsOwn() const;
    void ShowPlayer();
    void ShowLeague();
    void OnAvatarButtonClick();
    void OnChallengeButtonClick();
    static void RequestDetails(std::uint32_t userId, int rank);

    BOOST_DESCRIBE_CLASS(PlunderArenaRandItem, (BindableComponent),
                         (highlight, rankBadge, rankChange, avatarComponent, nameText, leagueNameText, trophyText,
                          vipImage, leagueImage, leagueButton, challengeButton, tierBadge),
                         (), ())
};

/// Enables or disables a button. Disabled buttons are grey.
void SetUsable(Button& button, bool usable);

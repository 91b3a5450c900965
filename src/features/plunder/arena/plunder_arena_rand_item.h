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

/// Shows by how many places a player has risen or fallen.
class RankChangeMarker : public Component {
public:
    /// The player's own change has brighter colours.
    void Show(int change, bool isOwn);

    Ref<Image> changeImage;
    Ref<Label> changeText;
    Vec2 arrowPlace, equalPlace;

    BOOST_DESCRIBE_CLASS(RankChangeMarker, (Component), (changeImage, changeText, arrowPlace, equalPlace), (), ())
};

/// One player of the arena's ranking, whom the player can look at and, if he ranks higher, challenge.
class PlunderArenaRandItem : public BindableComponent {
public:
    static constexpr Color WHITE_COLOR = HexColor(0xf2f3e4), BROWN_COLOR = HexColor(0x7A5522),
                           PURPLE_COLOR = HexColor(0x914477);

    /// The player's own entry; null when there is none.
    static const LeaderboardData* OwnEntry();
    static int OwnRanking();  ///< from 0; -1: not ranked

    /// After `data` and `randIndex` have been set.
    void Init();
    void Created() override;

    Event<void(const LeaderboardData&)> Event_AllianceIconButtonClick;
    LeaderboardData data;
    int randIndex = 0;  ///< from 1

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

/// Greys a button that cannot be pressed.
void SetUsable(Button& button, bool usable);

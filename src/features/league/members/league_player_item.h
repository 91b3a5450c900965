#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "features/league/members/league_membership.h"

class AvatarComponent;
class Button;
class Image;
class Label;
class TierBadge;
struct LeagueBaseData;
struct LeaguePlayerData;

/// A row that shows a member of an alliance.
class LeaguePlayerItem : public Component {
public:
    /// If `leagueBaseData` is null, the member belongs to the player's own alliance.
    void Show(const LeaguePlayerData& data, const LeagueBaseData* leagueBaseData = nullptr);

    Ref<SceneObject> ownMark;
    Ref<AvatarComponent> avatar;
    Ref<TierBadge> tierBadge;
    Ref<Image> vipImage, leagueImage;
    Ref<Label> nameText, postText, levelText, trophyText, donateText, onlineText, offlineText;

    BOOST_DESCRIBE_CLASS(LeaguePlayerItem, (Component),
                         (ownMark, avatar, tierBadge, vipImage, leagueImage, nameText, postText, levelText, trophyText,
                          donateText, onlineText, offlineText),
                         (), ())
};

/// The column headers of a member list. Tapping one sorts by that column: largest first, or longest offline first.
/// Tapping it again reverses the order.
class LeagueSortColumns : public Component {
public:
    using SortTag = LeagueMembership::SortTag;

    void Initialize();
    void Show(SortTag tag, Color sortedColor, Color otherColor);

    Event<void(SortTag)> Event_Sort;
    // The buttons and arrows of the columns, in this order: level, trophies, contribution, last online.
    std::vector<Ref<Button>> buttons;
    std::vector<Ref<Image>> arrows;

private:
    SortTag shownTag = SortTag::None;

    BOOST_DESCRIBE_CLASS(LeagueSortColumns, (Component), (buttons, arrows), (), ())
};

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

/// A member as a row of a list.
class LeaguePlayerItem : public Component {
public:
    /// Without a league, of the player's own.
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

/// The heads of a list of members; a tap sorts by the column, from the largest at first.
class LeagueSortColumns : public Component {
public:
    using SortTag = LeagueMembership::SortTag;

    void Initialize();
    void Show(SortTag tag, Color sortedColor, Color otherColor);

    Event<void(SortTag)> Event_Sort;
    // Level, trophies, contribution, last online.
    std::vector<Ref<Button>> buttons;
    std::vector<Ref<Image>> arrows;

private:
    SortTag shownTag = SortTag::None;

    BOOST_DESCRIBE_CLASS(LeagueSortColumns, (Component), (buttons, arrows), (), ())
};

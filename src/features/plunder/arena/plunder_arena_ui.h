#pragma once

#include "features/plunder/arena/plunder_arena_rand_item.h"
#include "ui/lists/list_of.h"

class CountdownLabel;
class RewardRow;

namespace GameProto {
class Plunder_rank_reward;
class Rank_info;
}  // namespace GameProto

/// The rewards for a range of ranks at the end of the season.
class PlunderArenaRewardItem : public BindableComponent {
public:
    /// `number` is the position of `rewardData` in the list, starting at 1.
    void Init(const GameProto::Plunder_rank_reward& rewardData, int number);

    Ref<ShowRandLevelMsg> rankBadge;
    Ref<Label> bandNameText, bandRangeText;
    Ref<RewardRow> rewards;

    BOOST_DESCRIBE_CLASS(PlunderArenaRewardItem, (BindableComponent), (rankBadge, bandNameText, bandRangeText, rewards),
                         (), ())
};

/// One of the three best players of the last season.
class ArenaPodiumPlace : public Component {
public:
    void Show(const GameProto::Rank_info& player, int place);

    Ref<Label> nameText, trophyText;
    Ref<TierBadge> tierBadge;

    BOOST_DESCRIBE_CLASS(ArenaPodiumPlace, (Component), (nameText, trophyText, tierBadge), (), ())
};

/// The arena tab of the raid window. It starts with an entrance that shows the season's rewards and leads to the
/// ranking.
class PlunderArenaUI : public BindableComponent {
public:
    /// Shows the entrance. Call this whenever the player opens the tab.
    void Init();
    void Created() override;

    Ref<SceneObject> entrance, ranking;
    Ref<Label> countdownCaption;
    Ref<CountdownLabel> countdown;
    Ref<Button> enterButton, returnButton;
    Ref<QelWrapContent> rewardList, rankList;
    Ref<ShowRandLevelMsg> entranceRank, ownRank;
    Ref<RankChangeMarker> ownChange;
    Ref<TierBadge> ownRankTier;
    Ref<Label> ownTrophyText;
    Ref<ArenaPodiumPlace> podiumPlace;  ///< the first place; the others are copies of it

private:
    void ShowView(bool isRanking);
    void ShowSeason();
    void ShowRanking();
    void ShowPodium();
    void OnEnterButtonClick();
    void OnAllianceIconButtonClick(const LeaderboardData& row);

    /// In both lists, the `int` is the position of the entry, starting at 1.
    ListOf<PlunderArenaRewardItem, std::pair<GameProto::Plunder_rank_reward, int>> bands;
    ListOf<PlunderArenaRandItem, std::pair<std::shared_ptr<LeaderboardData>, int>> players;

    BOOST_DESCRIBE_CLASS(PlunderArenaUI, (BindableComponent),
                         (entrance, ranking, countdownCaption, countdown, enterButton, returnButton, rewardList,
                          rankList, entranceRank, ownRank, ownChange, ownRankTier, ownTrophyText, podiumPlace),
                         (), ())
};

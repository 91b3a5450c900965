#pragma once

#include "config/row.h"
#include "config/rows/league_rows.h"
#include "engine/scene/component.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class QelWrapContent;
class RewardRow;

/// A row that shows an alliance, its place, how the place has changed, and its points.
class LeaguePointsRankingItem : public Component {
public:
    void Show(const LeaguePointsRankingData& data);

    Ref<SceneObject> rowSheet, ownMark, unchangedMark;
    Ref<Image> medalImage, arrowImage, badgeImage;
    Ref<Label> placeText, changeText, nameText, scoreText;

    BOOST_DESCRIBE_CLASS(LeaguePointsRankingItem, (Component),
                         (rowSheet, ownMark, unchangedMark, medalImage, arrowImage, badgeImage, placeText, changeText,
                          nameText, scoreText),
                         (), ())
};

/// A row that shows the reward for a range of places.
class LeaguePointsRankingRewardItem : public Component {
public:
    void Show(const RowPtr<LeagueLeaderboardRewardData>& row);

    Ref<Label> prizeText, rangeText;
    Ref<RewardRow> rewards;

    BOOST_DESCRIBE_CLASS(LeaguePointsRankingRewardItem, (Component), (prizeText, rangeText, rewards), (), ())
};

/// Ranks the alliances by activity points. The player's own alliance is pinned below the list while the list does not
/// show it.
class LeaguePointsRankingUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> rankingList;
    Ref<LeaguePointsRankingItem> pinnedRow;
    Ref<LeaguePointsRankingRewardItem> prizeRow;  ///< the first row; the other rows are copies of it
    Ref<Button> helpButton;

private:
    void RefreshPinnedRow();

    ListOf<LeaguePointsRankingItem, LeaguePointsRankingData> leagues;

    BOOST_DESCRIBE_CLASS(LeaguePointsRankingUICtrl, (UIBase), (rankingList, pinnedRow, prizeRow, helpButton), (), ())
};

/// Explains the ranking by activity points.
class LeaguePointsRankingHelpUICtrl : public UIBase {
public:
    void OnShow() override;

    BOOST_DESCRIBE_CLASS(LeaguePointsRankingHelpUICtrl, (UIBase), (), (), ())
};

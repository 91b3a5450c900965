#pragma once

#include "engine/scene/component.h"
#include "features/league/single_contribution_ranking_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class AvatarComponent;
class Image;
class Label;
class QelWrapContent;

/// A row that shows a member, the member's points, and how many tasks were finished, given up and not finished in time.
class SingleContributionRankingUIItem : public Component {
public:
    void Show(const SingleContributionRankingData& data);

    Ref<Image> medalImage, vipImage;
    Ref<AvatarComponent> avatar;
    Ref<Label> placeText, nameText, postText, scoreText, finishText, giveUpText, failedText;

    BOOST_DESCRIBE_CLASS(SingleContributionRankingUIItem, (Component),
                         (medalImage, vipImage, avatar, placeText, nameText, postText, scoreText, finishText,
                          giveUpText, failedText),
                         (), ())
};

/// Ranks the members by their points in the alliance's activity.
class SingleContributionRankingUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> rankingList;

private:
    ListOf<SingleContributionRankingUIItem, SingleContributionRankingData> members;

    BOOST_DESCRIBE_CLASS(SingleContributionRankingUICtrl, (UIBase), (rankingList), (), ())
};

#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "features/league/rankings/alliance_damage_ranking_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class AvatarComponent;
class Image;
class Label;
class QelWrapContent;
class RewardRow;

/// A row that shows a member or an alliance, its damage, and the reward of its place.
class AlliaceDamageRankingItem : public Component {
public:
    void Show(const AllianceDamageRankingItemData& data);

    Ref<SceneObject> stripe;
    Ref<Image> medalImage, badgeImage;
    Ref<AvatarComponent> avatar;
    Ref<Label> placeText, nameText, hurtText;
    Ref<RewardRow> rewards;

    BOOST_DESCRIBE_CLASS(AlliaceDamageRankingItem, (Component),
                         (stripe, medalImage, badgeImage, avatar, placeText, nameText, hurtText, rewards), (), ())
};

/// Shows a ranking by damage to bosses: either of the alliance's members or of all alliances. Request the ranking from
/// the model, then show this window and call `InitData` without waiting for the reply.
class AllianceDamageRankingUICtrl : public UIBase {
public:
    void OnCreate() override;
    void InitData(AllianceDamageRankingType type, int bossLevelId);
    void Step(float seconds) override;

    Ref<QelWrapContent> rankingList;
    std::vector<Ref<Label>> columnTitles;  ///< place, name, damage, reward
    Ref<Label> emptyTip, timeText;
    Ref<SceneObject> countdown, rewardExplanation;
    Ref<Image> describeImage;

private:
    void RefreshUI(int bossLevelId);

    ListOf<AlliaceDamageRankingItem, AllianceDamageRankingItemData> places;
    int shownLevel = AllianceDamageRankingModel::kOfAlliances;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(AllianceDamageRankingUICtrl, (UIBase),
                         (rankingList, columnTitles, emptyTip, timeText, countdown, rewardExplanation, describeImage),
                         (), ())
};

#pragma once

#include <memory>

#include "features/activities/activity_page.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Label;
class QelWrapContent;

namespace GameProto {
class Activity_Evolve_Monster;
}

/// An entry in the activity's list of recipes.
class HighPurificationItem : public QelWrapContentItem {
public:
    using Entry = std::shared_ptr<GameProto::Activity_Evolve_Monster>;

    void Created() override;
    void Init(Entry entry, int ofActivity);
    /// True if the board has at least one creature for each entry of the recipe. The entries' counts are ignored.
    bool MonsterIsEnough() const;

    Ref<Label> levelText, rechargeProgressText, envolveNoReachText;
    Ref<Image> iconImage, quaityImage, envolveButtonImage;
    Ref<Button> envolveButton;

private:
    void OpenExchange();

    Entry data;
    int activityID = 0;

    BOOST_DESCRIBE_CLASS(HighPurificationItem, (QelWrapContentItem),
                         (levelText, rechargeProgressText, envolveNoReachText, iconImage, quaityImage,
                          envolveButtonImage, envolveButton),
                         (), ())
};

/// A page of the activity list. It offers evolution recipes from the server, each for a limited number of uses.
class HighPurificationActivityUI : public ActivityPage {
public:
    void InitUI(const Activity& data);
    void Init(const Activity& activity) override { InitUI(activity); }
    void Created() override;

    Ref<Label> activityDesText;
    Ref<QelWrapContent> recipeList;

private:
    int activityID = 0;
    ListOf<HighPurificationItem, HighPurificationItem::Entry> recipes;

    BOOST_DESCRIBE_CLASS(HighPurificationActivityUI, (ActivityPage), (activityDesText, recipeList), (), ())
};

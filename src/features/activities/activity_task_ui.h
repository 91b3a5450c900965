#pragma once

#include <memory>

#include "core/text/hex_color.h"
#include "features/activities/activity_page.h"
#include "features/activities/list/activity_task_item.h"
#include "ui/lists/list_of.h"

class AlphaGroup;
class CountdownLabel;
class OfferButton;
class OfferRewards;
enum class ActivityUIType : int;

/// Shows the list of activities, with the page of the selected one beside it. The activity hub shows the whole list,
/// the island's window only the island's offers.
class ActivityTaskUI : public ActivityPage {
public:
    static constexpr Color NormolTextColor = HexColor(0xf2f3e4), GreyTextColor{0.7490196f, 0.7490196f, 0.7490196f, 1};

    /// The instance that was created last.
    static constinit inline Ref<ActivityTaskUI> Instance;

    /// Shows the list and selects its first activity. If `onlyShowMs` is true, shows only the island's offers and
    /// selects `preselected`.
    void Init(bool onlyShowMs, const Activity& preselected);
    /// Selects this activity, or does nothing if it is not in the list.
    void ShowActivity(int activityId);
    void ActivationButton(bool isActive);
    const Activity& CurrentChoiceData() const { return currentChoiceData; }

    void Init(const Activity&) override { Init(false, nullptr); }
    void Created() override;

    Ref<QelWrapContent> activityList;
    Ref<SceneObject> noActivity, activityOpen;
    Ref<Image> activityPanel;
    Ref<AlphaGroup> detailFade;
    Ref<SceneObject> detailRoom;
    Ref<SceneObject> notExpanded, normolPanel, rechargeAreaPanel;
    Ref<Label> activityTitle, activityDes, discountedPricesText, rechargeProgressText;
    Ref<CountdownLabel> rechargeTimeText;
    Ref<OfferButton> rechargeButton;
    Ref<OfferRewards> rechargeNormolPanel;
    Ref<Image> rechargeAreaImage;

private:
    const std::vector<Activity>& RefreshList() const;
    void Event_ActivityTaskChoiceButtonClick(const Activity& activity);
    void OnActivityGone(int onlyId, ActivityUIType list);
    void OnActivityChanged(int onlyId, ActivityUIType list);
    void OnActivitiesReplaced();
    void OnRechargeButtonClick();

    int IndexOf(int onlyId) const;
    void Select(int index);
    void ReselectOneActivity();
    void ShowOneActivity();
    void ShowPackage();
    void HideLeftUIAll();
    void FadeIn();

    ListOf<ActivityTaskItem, Activity> rows;
    bool onlyShowMS = false;
    Activity davidivData, currentChoiceData;

    BOOST_DESCRIBE_CLASS(ActivityTaskUI, (ActivityPage),
                         (activityList, noActivity, activityOpen, activityPanel, detailFade, detailRoom, notExpanded,
                          normolPanel, rechargeAreaPanel, activityTitle, activityDes, discountedPricesText,
                          rechargeProgressText, rechargeTimeText, rechargeButton, rechargeNormolPanel,
                          rechargeAreaImage),
                         (), ())
};

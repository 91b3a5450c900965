/*
 * Declares the page that lists resident activities and unfolds one card at a time. ShowUI resets
 * the page and fills it, and may be called repeatedly. Between Unfold and FoldEnd the chosen card,
 * its activity and the parked neighbours are held in the private fields, and PutEverythingBack
 * uses them to restore the list.
 */
#pragma once

#include <memory>
#include <vector>

#include "features/activities/activity_page.h"
#include "features/shop/consumption/consumption_activity_item.h"
#include "ui/lists/list_of.h"

class LotteryActivityPanel;
class MarketActivityUI;
class QelWrapContent;

enum class ActivityUIType : int;

/// Shows the resident activities (markets and roulettes) as cards, which the player can unfold.
class ConsumptionActivityUI : public ActivityPage {
public:
    void ShowUI();
    /// Folds all cards without an animation.
    void InitAnimation();

    // The argument is ignored: the page shows the whole list and not a single activity.
    void Init(const Activity&) override { ShowUI(); }
    bool HasRedDot() const override;
    void Created() override;

    Ref<QelWrapContent> wrapContent;
    Ref<MarketActivityUI> marketActivityUI;
    Ref<LotteryActivityPanel> rouletteActivityUI;
    Ref<SceneObject> contentParent, emptyView, mask, derAnchor, selfParent;
    Ref<AlphaGroup> treeAnimation;

private:
    void Event_OneActivityDataChange(int onlyId, ActivityUIType kind);
    void OnCardClick(ConsumptionActivityItem& card);
    void Unfold(ConsumptionActivityItem& card);
    void ParkOthers(const ConsumptionActivityItem& card);
    void FoldEnd();
    void PutEverythingBack();
    void ShowPanelOf(const std::shared_ptr<ActivityTaskData>& activity);
    void HidePanels();
    void FadeBackdrop(float alpha);
    void SetScrolling(bool isOn);

    ListOf<ConsumptionActivityItem, std::shared_ptr<ActivityTaskData>> cards;
    std::shared_ptr<ActivityTaskData> currentChoiceData;
    // Stays set after the card has folded; resetting a folded card again changes nothing visible.
    Ref<ConsumptionActivityItem> currentConsumptionItem;
    // Filled by ParkOthers and emptied by PutEverythingBack; these cards are not under selfParent
    // in the meantime.
    std::vector<Ref<ConsumptionActivityItem>> movedCards;
    ConsumptionAStartDer der = ConsumptionAStartDer::Mid;
    bool animationOver = false;  ///< true while all cards are fully folded
    // Keeps the mask up while it runs; ending or killing it hides the mask.
    Sequence maskTween;

    BOOST_DESCRIBE_CLASS(ConsumptionActivityUI, (ActivityPage),
                         (wrapContent, marketActivityUI, rouletteActivityUI, contentParent, emptyView, mask, derAnchor,
                          selfParent, treeAnimation),
                         (), ())
};

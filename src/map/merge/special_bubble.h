#pragma once

#include <memory>

#include "engine/base/ref.h"

class BuySpecialUI;
class Label;
class MapObject;
class Picture;
class QelSlider;
class SceneObject;
class Sprite;
struct MergeData;

/// The part of `MapObject` for objects that the player opens with gems: locked chests, and bubbles that offer one more
/// result of a merge.
class SpecialBubble {
public:
    bool IsSpecialBall() const;
    int SpecialNeedDiamondCount() const { return specialNeedDiamondCount; }
    void SetSpecialNeedDiamondCount(int count) { specialNeedDiamondCount = count; }
    SceneObject* Bubble();  ///< the bubble around the offered item, hidden once the item is bought

    // --- setting the offer of a bubble
    void SpecialBallInit(const MergeData& data);  ///< for a new bubble from a merge
    void SpecialInit(int itemID);                 ///< for a saved bubble
    void SpecialMSInit();                         ///< for the island
    void RecycleSpecialData();
    void PutAway() { RecycleSpecialData(); }
    /// The object that a bubble offers; null for other objects.
    const std::shared_ptr<MergeData>& OfferedData() const { return mergeData; }
    void SetOfferedData(std::shared_ptr<MergeData> data) { mergeData = std::move(data); }
    const Ref<BuySpecialUI>& SpecialUI() const { return specialUI; }

    // --- looks
    void ShowSpecialIcon(int itemIndex);
    void ShowItem();
    void RefreshSlider();
    void ShowSpecialTime();  ///< updates the countdown; call this in each frame
    void ShowUnlocked();     ///< plays the unlock effects, and shows a chest without its padlock

    // --- buying and opening
    void OnSpecialBallClick();
    void UnlockCallback();
    /// False if nothing is offered, or if the player lacks the gems and was told so.
    bool AffordsOffer() const;
    void ShowAsBought();
    void DisplaySpecialBall();  ///< replaces a bought bubble with its item

    // --- handlers for the windows of a locked chest and of a weather prop
    void Event_BuyTreasure();
    void Event_CloseUIHandler();
    void Event_OnDelButtonClickHandler();
    void Event_OnActivationButtonClickHandler(MapObject& prop);

private:
    void FindBubbleParts();
    void ShowOffer(int itemId);
    void CloseSpecialUI();

    std::shared_ptr<MergeData> mergeData;
    Ref<BuySpecialUI> specialUI;  ///< the window that this bubble opened; it may show another bubble by now
    int specialNeedDiamondCount = 0;
    int shownSeconds = -1;
    /// Picture of the locked chest, restored when the object returns to its pool.
    std::shared_ptr<Picture> lockedLook;
    Ref<Sprite> specialIcon, itemIcon;
    Ref<SceneObject> bubble, specialCountdownUI, clickToCollectUI;
    Ref<Label> countdownText, timeText;
    Ref<QelSlider> slider;
};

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

/// Things that gems open: the bubble that offers one more result of a merge for a limited time, and the locked chest.
class SpecialBubble {
public:
    bool IsSpecialBall() const;
    int SpecialNeedDiamondCount() const { return specialNeedDiamondCount; }
    void SetSpecialNeedDiamondCount(int count) { specialNeedDiamondCount = count; }
    SceneObject* Bubble();  ///< the picture of the bubble, shown while it is locked

    // --- setting the offer, which only bubbles show
    void SpecialBallInit(const MergeData& data);  ///< for a new bubble from a merge
    void SpecialInit(int itemID);                 ///< for a bubble that is restored from its record
    void SpecialMSInit();                         ///< for the island
    void RecycleSpecialData();

    // --- looks
    void ShowSpecialIcon(int itemIndex);
    void ShowItem();
    void RefreshSlider();
    void ShowSpecialTime();  ///< call this in each frame
    void ShowUnlocked();     ///< plays rays and a pulse, and removes a chest's padlock

    // --- buying and opening
    void OnSpecialBallClick();
    void UnlockCallback();
    void EventTemplactUnlockCallback();  ///< for maps where the server must confirm the purchase
    void MajorFestivalsUnlockCallback();
    void DisplaySpecialBall();  ///< replaces a bought bubble with its item

    // --- handlers for the windows of a locked chest and of a weather prop
    void Event_BuyTreasure();
    void Event_CloseUIHandler();
    void Event_OnDelButtonClickHandler();
    void Event_OnActivationButtonClickHandler(MapObject& prop);

    std::shared_ptr<MergeData> mergeData;  ///< the object that a bubble offers
    Ref<BuySpecialUI> specialUI;           ///< the window that this bubble opened; it may show another bubble by now

private:
    void FindBubbleParts();
    void ShowOffer(int itemId);
    void SpecialOfferEventCallback(bool isSucceed);
    bool AffordsOffer() const;
    void ShowAsBought();
    void CloseSpecialUI();

    int specialNeedDiamondCount = 0;
    int shownSeconds = -1;
    std::shared_ptr<Picture> lockedLook;  ///< a chest's picture with the padlock, kept while the chest is unlocked
    Ref<Sprite> specialIcon, itemIcon;
    Ref<SceneObject> bubble, specialCountdownUI, clickToCollectUI;
    Ref<Label> countdownText, timeText;
    Ref<QelSlider> slider;
};

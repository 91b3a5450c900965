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

/// What gems open: the bubble that offers one more result of a merge for a while, and the locked chest.
class SpecialBubble {
public:
    bool IsSpecialBall() const;
    int SpecialNeedDiamondCount() const { return specialNeedDiamondCount; }
    void SetSpecialNeedDiamondCount(int count) { specialNeedDiamondCount = count; }
    SceneObject* Bubble();  ///< its skin while it is locked

    // --- filling; nothing happens to other objects
    void SpecialBallInit(const MergeData& data);  ///< new from a merge
    void SpecialInit(int itemID);                 ///< from its record
    void SpecialMSInit();                         ///< on the island
    void RecycleSpecialData();

    // --- looks
    void ShowSpecialIcon(int itemIndex);
    void ShowItem();
    void RefreshSlider();
    void ShowSpecialTime();  ///< each frame
    void ShowUnlocked();     ///< rays and a pulse; a chest loses its padlock

    // --- buying and opening
    void OnSpecialBallClick();
    void UnlockCallback();
    void EventTemplactUnlockCallback();  ///< where the server has to agree
    void MajorFestivalsUnlockCallback();
    void DisplaySpecialBall();  ///< a bought bubble becomes its item

    // --- answers of the windows for a locked chest and for a weather prop
    void Event_BuyTreasure();
    void Event_CloseUIHandler();
    void Event_OnDelButtonClickHandler();
    void Event_OnActivationButtonClickHandler(MapObject& prop);

    std::shared_ptr<MergeData> mergeData;  ///< what a bubble offers
    Ref<BuySpecialUI> specialUI;           ///< while the window belongs to this bubble

private:
    void FindBubbleParts();
    void ShowOffer(int itemId);
    void SpecialOfferEventCallback(bool isSucceed);
    bool AffordsOffer() const;
    void ShowAsBought();
    void CloseSpecialUI();

    int specialNeedDiamondCount = 0;
    int shownSeconds = -1;
    std::shared_ptr<Picture> lockedLook;  ///< of an unlocked chest: its picture with the padlock
    Ref<Sprite> specialIcon, itemIcon;
    Ref<SceneObject> bubble, specialCountdownUI, clickToCollectUI;
    Ref<Label> countdownText, timeText;
    Ref<QelSlider> slider;
};

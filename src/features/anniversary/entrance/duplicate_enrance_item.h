/*
 * Declares a card that is told which map it stands for by `Init` and keeps nothing else but that
 * index; the rest is read from the models at each drawing or tap.
 */
#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class MSEntranceGuideTip;

/// The card of a side map in the entrance window: the island, the anniversary map, or a placeholder for a future map.
class DuplicateEnranceItem : public Component {
public:
    // These values must agree with the numbers that the entrance window passes to its list. Any
    // other index, such as 2, gives the placeholder card.
    static constexpr int kIsland = 0, kAnniversary = 1;

    int Data() const { return index; }
    void Init(int index);
    void Created() override;
    void OnEntranceButtonClick();
    // Both entry methods are static because they work on the models alone and use no state of a
    // card.
    static void EnterMountainsEntranceCtrl();
    static void EnterAnniversaryEntranceCtrl();

    Ref<Button> entranceButton;
    Ref<Image> entranceButtonImage;
    Ref<SceneObject> normol, wait, lock, mSNeed, hGNeed, closed;
    Ref<Label> titleText, lockText, lockGetGemText, mSStrenghtText, closeTipText;
    Ref<MSEntranceGuideTip> strenghtTip, gloryTip;

private:
    void ShowIsland();
    void ShowAnniversary();
    void ShowCard(std::string_view picture, int titleId);
    void ShowLock(int level, bool promisesGems);
    void ShowTips();

    int index = 0;

    BOOST_DESCRIBE_CLASS(DuplicateEnranceItem, (Component),
                         (entranceButton, entranceButtonImage, normol, wait, lock, mSNeed, hGNeed, closed, titleText,
                          lockText, lockGetGemText, mSStrenghtText, closeTipText, strenghtTip, gloryTip),
                         (), ())
};

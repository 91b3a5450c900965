#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class ClipPlayer;
class CommonItemFrame;
class Image;
class Label;
class QelSlider;
class Rectangle;
struct PlunderLineUpData;
struct PointerEvent;

/// The card of one of the player's creatures: a tap chooses the creature, a drag puts it down on the map. Its layout is
/// "PlunderInProgressItem".
class PlunderInProgressItem : public Component {
public:
    Event<void(PlunderInProgressItem&)> Event_OnClickChoiceButton, Event_OnDragStart;
    Event<void(PlunderInProgressItem&)> Event_OnDragEnd;  ///< raised only if the card was dropped on the map

    PlunderLineUpData* Data() const { return data; }
    void SetData(PlunderLineUpData* slot);  ///< pass null for an empty slot
    bool IsChioce() const { return isChioce; }
    void SetIsChioce(bool isChosen);
    void InitUI();
    /// Moves the card back to its place, even during a drag.
    void ReturnToPlace();

    void Created() override;
    void Step(float seconds) override;
    void AppFocused(bool focused) override;

    int index = 0;
    Ref<Rectangle> plunderInProgressItem;  ///< the visible card, which rises when chosen and follows the finger
    Ref<Button> choiceButton;
    Ref<Image> iconImage, whiteBg, battleImage, choiceImage, maskImage, dieImage, dragImage;
    Ref<Label> levelText, dieText;
    Ref<QelSlider> bloodVolume;
    Ref<CommonItemFrame> gradeImage;

private:
    void MoveTo(float height);
    void ShowHitPoints();
    void OnGoToBattleChange(bool isOnMap);
    void OnDieChange(bool isDead);
    void OnChoiceButtonClick();
    void OnDrag(SceneObject& handle, const PointerEvent& event);
    void OnEndDrag(SceneObject& handle);

    PlunderLineUpData* data = nullptr;
    bool isChioce = false;
    bool isDragged = false;
    Vec2 pointer;  ///< position of the finger during a drag

    BOOST_DESCRIBE_CLASS(PlunderInProgressItem, (Component),
                         (plunderInProgressItem, choiceButton, iconImage, whiteBg, battleImage, choiceImage, maskImage,
                          dieImage, dragImage, levelText, dieText, bloodVolume, gradeImage),
                         (), ())
};

#pragma once

#include <memory>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class ActivityTaskData;
class Button;
class CountdownLabel;
class Image;
class MSActivitySlider;
class Rectangle;
struct PointerEvent;

/// The small card of an offer. A tap opens the window of all offers.
class MSActivityItem : public Component {
public:
    void Init(const std::shared_ptr<ActivityTaskData>& activity);
    void Created() override;

    Ref<Button> button;
    Ref<Image> iconImage;
    Ref<CountdownLabel> timeText;

private:
    std::shared_ptr<ActivityTaskData> data;

    BOOST_DESCRIBE_CLASS(MSActivityItem, (Component), (button, iconImage, timeText), (), ())
};

/// Shows the island's offers on its screen, one at a time. The player drags to see the next one.
class MSActivityPanel : public Component {
public:
    void Init();
    void Created() override;

    Ref<MSActivityItem> leftItem, middleItem, rightItem;
    Ref<Rectangle> strip;  ///< contains the three cards
    Ref<SceneObject> referencePoint;
    Ref<MSActivitySlider> slider;

private:
    void ShowOffer(int index);
    void OnOffersChanged();
    void OnBeginDrag();
    void OnDrag(const PointerEvent& drag);
    void OnEndDrag();

    int currentTagertIndex = 0, count = 0;
    bool startCheck = false;  ///< true from the start of a drag until the cards have stopped moving
    Tween slide;

    BOOST_DESCRIBE_CLASS(MSActivityPanel, (Component), (leftItem, middleItem, rightItem, strip, referencePoint, slider),
                         (), ())
};

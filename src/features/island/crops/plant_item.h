#pragma once

#include "map/objects/widgets/board_canvas.h"

class Button;
class CountdownLabel;
class Label;
class MSSlider;

/// Shown over a growing crop: the time until the harvest, the number of harvests left, and a button that speeds up the
/// growth.
class PlantItem : public ObjectPopup {
public:
    void Init(MapObject& crop);
    void Created() override;
    void Step(float seconds) override;

    Ref<Label> titleText, buttonText;
    Ref<CountdownLabel> timeText;
    Ref<Button> collectButton;
    Ref<MSSlider> mSSlider;

private:
    void Close() override;
    void OnCollectButtonClick();

    BOOST_DESCRIBE_CLASS(PlantItem, (ObjectPopup), (titleText, buttonText, timeText, collectButton, mSSlider), (), ())
};

#pragma once

#include "map/objects/widgets/board_canvas.h"

class Button;
class Image;
class Label;
class MSSlider;

/// The button that sends a fox to a ruin, factory or miracle of the island, and shows how much stamina this costs.
class CollectRuinItem : public ObjectPopup {
public:
    void Init(MapObject& mapobject);
    void Created() override;

    Ref<Button> button;
    Ref<Label> buttonText, desText;
    Ref<Image> buttonImage;
    Ref<MSSlider> mSSlider;

private:
    void Close() override;
    void OnButtonClick();

    BOOST_DESCRIBE_CLASS(CollectRuinItem, (ObjectPopup), (button, buttonText, desText, buttonImage, mSSlider), (), ())
};

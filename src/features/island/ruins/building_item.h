#pragma once

#include "map/objects/widgets/board_canvas.h"

class Button;
class Image;
class Label;

/// Offers to construct a building of the island, and shows how long this takes.
class BuildingItem : public ObjectPopup {
public:
    void Init(MapObject& mapobject);
    void Created() override;

    Ref<Button> button;
    Ref<Label> timeText;
    Ref<Image> buttonImage;

private:
    void Close() override;
    void OnButtonClick();

    BOOST_DESCRIBE_CLASS(BuildingItem, (ObjectPopup), (button, timeText, buttonImage), (), ())
};

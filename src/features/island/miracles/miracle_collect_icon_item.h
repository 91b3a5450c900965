#pragma once

#include "engine/scene/component.h"

class Button;
class MapObject;

/// The button over a miracle that has something to collect.
class MiracleCollectIconItem : public Component {
public:
    void Init(MapObject& miracle);
    void Created() override;

    Ref<Button> button;

private:
    void OnButtonClick();

    Ref<MapObject> mapobject;

    BOOST_DESCRIBE_CLASS(MiracleCollectIconItem, (Component), (button), (), ())
};

#pragma once

#include <memory>

#include "engine/scene/component.h"

class Button;
class Image;
struct NPCOrderData;

/// Shown over an islander who has an order. A tap opens the order. Pooled.
class MSPlayerIconItem : public Component {
public:
    void Init(const std::shared_ptr<NPCOrderData>& slot);
    void Created() override;

    Ref<Button> orderButton;
    Ref<Image> orderButtonImage, orderIconImage;
    Ref<SceneObject> completeImage;

private:
    void OnOrderButtonClick();

    std::shared_ptr<NPCOrderData> data;

    BOOST_DESCRIBE_CLASS(MSPlayerIconItem, (Component), (orderButton, orderButtonImage, orderIconImage, completeImage),
                         (), ())
};

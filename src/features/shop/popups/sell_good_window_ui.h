#pragma once

#include "engine/scene/pooled_ref.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;

/// Asks whether to sell an object for gold. `OnShow` expects the object as a `Ref<MapObject>`.
class SellGoodWindowUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<SceneObject> panel;
    Ref<Image> iconImage, subIconImage;
    Ref<Label> desText;
    Ref<Button> okButton, cancelButton;

private:
    void ShowQuestion();
    void OnOkButtonClick();
    void Leave();
    void Event_MapObjectRemove(MapObject& removed);

    PooledRef<MapObject> sellingMapObject;  ///< the object to sell; null after the player has answered

    BOOST_DESCRIBE_CLASS(SellGoodWindowUI, (UIBase), (panel, iconImage, subIconImage, desText, okButton, cancelButton),
                         (), ())
};

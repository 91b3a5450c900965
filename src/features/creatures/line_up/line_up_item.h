#pragma once

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"

class Button;
class CreaturePortrait;
class Image;
class Label;
struct PlunderLineUpData;

/// A creature in the list from which the player fills a line-up. Its layout is "LineUpItem".
class LineUpItem : public BindableComponent {
public:
    PlunderLineUpData* Data() const { return data; }
    void SetData(PlunderLineUpData* creature);  ///< pass null for an empty cell

    virtual void RefreshMask() = 0;
    virtual void OnItemButtonClick() = 0;
    void Created() override;

    Event<void(PlunderLineUpData&)> Event_ClickItem;
    Ref<Button> itemButton;
    Ref<SceneObject> cellContent;
    Ref<CreaturePortrait> portrait;
    Ref<Label> nameText;
    Ref<Image> stateImage;  ///< shows the type of the creature
    Ref<Image> maskImage;   ///< shown if the creature is in the line-up

protected:
    PlunderLineUpData* data = nullptr;

    BOOST_DESCRIBE_CLASS(LineUpItem, (BindableComponent),
                         (itemButton, cellContent, portrait, nameText, stateImage, maskImage), (), ())
};

/// One slot of a line-up. A tap empties it. Its layout is "PlunderLineItem".
class PlunderLineItem : public BindableComponent {
public:
    PlunderLineUpData* Data() const { return data; }
    void SetData(PlunderLineUpData* creature);

    void Created() override;

    Event<void(PlunderLineItem&)> Event_CancelLineUp;  ///< raised when the slot is tapped, before it is emptied
    Ref<Button> itemButton;
    Ref<CreaturePortrait> portrait;
    Ref<Label> nameText;

private:
    void OnItemButtonClick();

    PlunderLineUpData* data = nullptr;

    BOOST_DESCRIBE_CLASS(PlunderLineItem, (BindableComponent), (itemButton, portrait, nameText), (), ())
};

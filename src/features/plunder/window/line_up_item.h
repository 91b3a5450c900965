#pragma once

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"

class Button;
class CreaturePortrait;
class Image;
class Label;
struct PlunderLineUpData;

/// A creature in the list of candidates for a line-up. Each kind of line-up says when it is marked and what a tap
/// does. Layout "LineUpItem", to which the list adds the class.
class LineUpItem : public BindableComponent {
public:
    PlunderLineUpData* Data() const { return data; }
    void SetData(PlunderLineUpData* creature);  ///< null: an empty cell

    virtual void RefreshMask() = 0;
    virtual void OnItemButtonClick() = 0;
    void Created() override;

    Event<void(PlunderLineUpData&)> Event_ClickItem;
    Ref<Button> itemButton;
    Ref<SceneObject> cellContent;
    Ref<CreaturePortrait> portrait;
    Ref<Label> nameText;
    Ref<Image> stateImage;  ///< the creature's type
    Ref<Image> maskImage;   ///< it is in the line-up

protected:
    PlunderLineUpData* data = nullptr;

    BOOST_DESCRIBE_CLASS(LineUpItem, (BindableComponent),
                         (itemButton, cellContent, portrait, nameText, stateImage, maskImage), (), ())
};

/// A candidate for the attack or the defence.
class PlunderLineUpItem : public LineUpItem {
public:
    void RefreshMask() override;
    void OnItemButtonClick() override;

    BOOST_DESCRIBE_CLASS(PlunderLineUpItem, (LineUpItem), (), (), ())
};

/// One slot of a line-up; a tap empties it. Layout "PlunderLineItem".
class PlunderLineItem : public BindableComponent {
public:
    PlunderLineUpData* Data() const { return data; }
    void SetData(PlunderLineUpData* creature);

    void Created() override;

    Event<void(PlunderLineItem&)> Event_CancelLineUp;  ///< before it is empty
    Ref<Button> itemButton;
    Ref<CreaturePortrait> portrait;
    Ref<Label> nameText;

private:
    void OnItemButtonClick();

    PlunderLineUpData* data = nullptr;

    BOOST_DESCRIBE_CLASS(PlunderLineItem, (BindableComponent), (itemButton, portrait, nameText), (), ())
};

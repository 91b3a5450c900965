/*
 * Declares a tab that reports clicks through an event and remembers whether it is chosen. The
 * described fields must be filled before Created runs, which uses the label, the button and the
 * type without testing them.
 */
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
enum class MonsterType : int;

/// A tab for the creatures of one role (`MonsterType`).
class MonsterTypeTag : public Component {
public:
    Event<void(MonsterTypeTag&)> Event_OnTagButtonClick;

    bool IsClick() const { return isClick; }
    void SetIsClick(bool chosen);
    MonsterType Type() const { return static_cast<MonsterType>(type); }
    void Created() override;

    Ref<Button> tagButton;
    Ref<Image> buttonAnimation, tagImage;
    Ref<Label> tagText;
    int type = 0;  ///< a `MonsterType`

private:
    // Not in the description below, so it starts as false and changes only through SetIsClick.
    bool isClick = false;

    BOOST_DESCRIBE_CLASS(MonsterTypeTag, (Component), (tagButton, buttonAnimation, tagImage, tagText, type), (), ())
};

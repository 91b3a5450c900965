#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

// What the sort panels of the line-ups and of the creature handbook are made of.

/// The player has pressed, in this frame, where no "MonsterSortBoxCollider" lies.
bool WasPressedOutsideSortBox();
std::vector<int> LaunchedBonds();

/// One choice with its tick. Layout "SortButton".
class SortButton : public Component {
public:
    void Created() override;
    void Init(bool selected);

    Event<void(SortButton&)> Event_ButtonClick;
    Ref<Button> button;
    Ref<Image> buttonImage, rightImage;
    Ref<Label> buttonText;

    BOOST_DESCRIBE_CLASS(SortButton, (Component), (button, buttonImage, rightImage, buttonText), (), ())
};

/// A choice with the icon of a bond.
class SortYokeButton : public SortButton {
public:
    void Init(bool selected, int yokeId);

    Ref<Image> yokeImage;

    BOOST_DESCRIBE_CLASS(SortYokeButton, (SortButton), (yokeImage), (), ())
};

/// The choices of one setting; it takes the place of its main panel until it is closed. Layout "SortChoices".
class SortChoices : public Component {
public:
    void Created() override;
    void ShowUI();
    void OnCloseButtonClick();

    Event<void()> Event_ClosePanel;
    Ref<Button> closeButton;

protected:
    virtual void Refresh() {}

    BOOST_DESCRIBE_CLASS(SortChoices, (Component), (closeButton), (), ())
};

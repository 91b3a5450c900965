#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

// Widgets for the sort panels of line-ups and of the creature handbook.

/// True if the player has just pressed outside both the sort panel and the button that opens it.
bool WasPressedOutsideSortBox();
std::vector<int> LaunchedBonds();

/// One choice, with a tick if it is selected. Layout "SortButton".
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

/// The list of choices for one sort or filter setting. While it is open, the panel that shows all settings is hidden.
/// Layout "SortChoices".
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

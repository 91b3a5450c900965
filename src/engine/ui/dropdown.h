#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

class Label;

/// Shows one of several texts and opens a list to choose another.
class DropDown : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called with the new index after the player or `SetValue` has changed it. `SetOptions` does not call this, even
    /// if it changes the index.
    Event<void(int)> changed;

    int Value() const { return value; }
    void SetValue(int index);
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> options);

    void Open();
    void Close();
    bool IsOpen() const { return isOpen; }

    Ref<Label> caption;  ///< shows the chosen text
    Ref<SceneObject> list;
    Ref<SceneObject> row;  ///< hidden template that is copied for each option; its label shows the option's text

    void Created() override;
    void TurnedOff() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesSelect; }
    void PointerClick(const PointerEvent& event) override;
    void Deselected() override { Close(); }

protected:
    /// Shows the list and returns it. Unless the list has a canvas of its own, it gets one in front of everything else
    /// in its sorting layer.
    virtual SceneObject& ShowList();

private:
    void ShowCaption();

    int value = 0;
    std::vector<std::string> options;
    bool interactable = true;
    bool isOpen = false;

    BOOST_DESCRIBE_CLASS(DropDown, (Component), (value, options, interactable, caption, list, row), (), ())
};

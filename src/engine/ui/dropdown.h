#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

class Label;

/// Shows one of several texts and opens a list to choose another. The list is a part of the layout, hidden while
/// closed.
class DropDown : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called with the new index at each change, including changes by code.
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
    Ref<SceneObject> row;  ///< copied for each option; has a label and stays hidden itself

    void Created() override;
    void TurnedOff() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesSelect; }
    void PointerClick(const PointerEvent& event) override;
    void Deselected() override { Close(); }

protected:
    /// Shows the list, on a canvas of its own above everything around it.
    virtual SceneObject& ShowList();

private:
    void ShowCaption();

    int value = 0;
    std::vector<std::string> options;
    bool interactable = true;
    bool isOpen = false;

    BOOST_DESCRIBE_CLASS(DropDown, (Component), (value, options, interactable, caption, list, row), (), ())
};

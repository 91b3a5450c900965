#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

class Label;

/// Shows one of several texts and opens a list to choose another.
class DropDown : public Component, public PointerHandler {
public:
    /// With the index, at each change, also when code sets the value.
    Event<void(int)> changed;

    int Value() const { return value; }
    void SetValue(int index);
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> options);
    void ClearOptions() { SetOptions({}); }
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }

    void Open();
    void Close();
    bool IsOpen() const { return static_cast<bool>(list); }

    Ref<Label> caption;         ///< shows the chosen text
    Ref<SceneObject> listForm;  ///< inactive pattern of the list; a label below it, with its parent, is the pattern row

    void TurnedOff() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesSelect; }
    void PointerClick(const PointerEvent& event) override;

protected:
    /// Makes the opened list, on a canvas of its own above everything around it.
    virtual SceneObject& CreateList();

private:
    void ShowCaption();

    int value = 0;
    std::vector<std::string> options;
    bool interactable = true;
    Ref<SceneObject> list;

    BOOST_DESCRIBE_CLASS(DropDown, (Component), (value, options, interactable, caption, listForm), (), ())
};

#pragma once

#include <string>
#include <string_view>

#include "engine/base/delegate.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

class Label;

/// A line or box of text that the player edits.
class TextInput : public Component, public PointerHandler {
public:
    Event<void(const std::string&)> changed;
    /// When the player leaves the field or confirms; before the press elsewhere can become a click.
    Event<void(const std::string&)> ended;
    /// Called for each typed character with the text so far and the place in it, in characters; returns the character
    /// to insert, or 0 to drop it.
    Delegate<char32_t(const std::string& text, int index, char32_t character)> filter;

    const std::string& Text() const { return text; }
    void SetText(std::string_view text);
    bool IsFocused() const { return focused; }
    void Focus();
    void EndEdit();
    int CharacterLimit() const { return characterLimit; }
    void SetCharacterLimit(int limit) { characterLimit = limit; }  ///< 0: none
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }

    Ref<Label> label;
    Ref<Label> placeholder;  ///< shown while the text is empty

    void Created() override;
    void TurnedOff() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesSelect; }
    void PointerClick(const PointerEvent& event) override;
    void Selected() override;
    void Deselected() override;

private:
    std::string text;
    int characterLimit = 0;
    bool severalLines = false;
    bool password = false;
    bool interactable = true;
    bool focused = false;
    int caret = 0;  ///< in characters

    BOOST_DESCRIBE_CLASS(TextInput, (Component),
                         (text, characterLimit, severalLines, password, interactable, label, placeholder), (), ())
};

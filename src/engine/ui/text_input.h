#pragma once

#include <string>
#include <string_view>

#include "engine/base/delegate.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

class Image;
class Label;

/// Keys that edit a text without typing a character.
enum class EditKey : int { Left, Right, Home, End, Backspace, Delete, Enter };

/// A text field that the player can edit.
class TextInput : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called at each change, including changes by code.
    Event<void(const std::string&)> changed;
    /// Called when editing ends, for example by Enter or by a press elsewhere. If that press is on a button, this is
    /// called before the button's click.
    Event<void(const std::string&)> ended;
    /// Called for each typed character, with the text so far and the insertion index, counted in characters. Returns
    /// the character to insert, or 0 to drop it.
    Delegate<char32_t(const std::string& text, int index, char32_t character)> filter;

    const std::string& Text() const { return text; }
    void SetText(std::string_view text);
    void SetCharacterLimit(int limit) { characterLimit = limit; }  ///< 0: none

    /// The input that is being edited, or null. The code that reads the keyboard passes typed text to it.
    static TextInput* Focused();
    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void EndEdit();
    void Type(std::string_view characters);
    void Press(EditKey key);

    Ref<Label> label;
    Ref<Label> placeholder;  ///< shown while the text is empty

    void Created() override;
    void TurnedOff() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesSelect; }
    void PointerClick(const PointerEvent& event) override;
    void StaysSelected() override;
    void Deselected() override;

private:
    void Change(std::string newText, int newCaret);
    void Show();
    void ShowPart(std::string_view whole);
    void PlaceCaret();
    void MarkSelection();
    Image& CaretImage();

    std::string text;
    int characterLimit = 0;
    bool password = false;  ///< shows dots instead of characters
    /// the first tap selects the whole text, so that typing replaces it
    bool selectsAll = false;
    bool interactable = true;

    bool isAllSelected = false;
    int caret = 0;         ///< index of the character after the caret
    int firstShown = 0;    ///< index of the first visible character if the line is longer than its box
    double focusTime = 0;  ///< when the input was focused or last clicked
    Ref<Image> caretImage;

    BOOST_DESCRIBE_CLASS(TextInput, (Component),
                         (text, characterLimit, password, selectsAll, interactable, label, placeholder), (), ())
};

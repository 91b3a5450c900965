#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

class Button;
class Camera;
class Image;
class Label;

/// Keys that edit a text without typing a character.
enum class EditKey : int {
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Backspace,
    Delete,
    Enter,
    Tab,
    SelectAll,
    Copy,
    Cut,
    Paste,
    Undo
};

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
    /// With Shift, keys that move the caret select the text that it passes, and Tab goes back to the previous input.
    /// With Control, Left, Right, Backspace and Delete move or delete by words.
    void Press(EditKey key, bool withShift = false, bool withControl = false);
    bool BreaksLines() const;  ///< true for a box of several lines, where Enter begins a new line

    Ref<Label> label;
    Ref<Label> placeholder;  ///< shown while the text is empty
    Ref<Button> confirms;    ///< clicked by Enter if a tap could hit it

    void Created() override;
    void TurnedOff() override;
    unsigned PointerUses() const override;
    void PointerClick(const PointerEvent& event) override;
    void DragBegins(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    void StaysSelected() override;
    void Deselected() override;

private:
    /// The end of a wrapped line and the beginning of the next line have the same index.
    struct Place {
        int index = 0;
        bool endsLine = false;
    };
    struct Version {
        std::string text;
        int caret = 0;
    };
    Place PlaceAt(Vec2 point) const;
    Place PlaceUnder(Vec2 screenPoint, const Camera* camera) const;
    Place PlaceInLines(EditKey key) const;
    void MoveCaret(Place to, bool selects);
    void Select(int from, int to);
    void SelectWord();

    int SelectionStart() const { return anchor < caret ? anchor : caret; }
    int SelectionEnd() const { return anchor < caret ? caret : anchor; }
    bool HasSelection() const { return anchor != caret; }
    std::string TextWithout(int from, int to) const;
    void Erase(int from, int to);
    void Copy() const;
    void Paste();
    void Confirm();
    void FocusNext(bool backwards);

    /// Changes the text for the player, who can undo it.
    void Edit(std::string newText, int newCaret);
    void Undo();
    void Change(std::string newText, int newCaret);
    void Show();
    void ShowPart(std::string_view whole);
    void ShowCaret();
    void MarkSelection();
    Image& Mark(std::size_t line);

    std::string text;
    int characterLimit = 0;
    bool password = false;  ///< shows dots instead of characters
    /// the first tap selects the whole text, so that typing replaces it
    bool selectsAll = false;
    /// on a desktop, Enter confirms but does not end the editing, so that the player can write the next line
    bool keepsFocus = false;
    bool interactable = true;

    int caret = 0;                  ///< index of the character after the caret
    int anchor = 0;                 ///< the text between this index and `caret` is selected
    bool endsLine = false;          ///< see `Place`
    int firstShown = 0;             ///< index of the first visible character if the line is longer than its box
    double focusTime = 0;           ///< when the input was focused or last clicked
    std::vector<Version> undoable;  ///< before each of the player's changes, until the editing ends
    std::vector<Ref<Image>> marks;  ///< the selected part of each line; without a selection, the first is the caret

    BOOST_DESCRIBE_CLASS(TextInput, (Component),
                         (text, characterLimit, password, selectsAll, keepsFocus, interactable, label, placeholder,
                          confirms),
                         (), ())
};

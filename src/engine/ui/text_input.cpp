#include "engine/ui/text_input.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/base/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/keys.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/caret_steps.h"
#include "engine/text/font.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

namespace {
constexpr double kDoubleClick = 0.5;  ///< longest time between the two clicks of a double click, in seconds

constinit Ref<TextInput> focused;

float LineHeight(const Label& label) {
    return label.ShownSize() * (Font::Default()->Ascent() + Font::Default()->Descent());
}

/// Returns where the middle of the caret is if it stands before this character, in the label's coordinates. The index
/// after the last character is the end of the text. If `endsLine`, the caret stands behind the previous character.
Vec2 CaretPoint(const Label& label, std::size_t index, bool endsLine) {
    const auto& glyphs = label.Glyphs();
    const Rect box = label.LocalBounds();
    const float size = label.ShownSize(), lineHeight = LineHeight(label);
    const float aboveBaseline = size * 0.35f;  // the middle of the letters
    const Vec2 share = ShareOf(label.Align());
    const float lineStart = box.x + box.width * share.x;
    if (glyphs.empty()) {
        const float bottom = box.y + (box.height - lineHeight) * share.y;
        return {lineStart, bottom + size * Font::Default()->Descent() + aboveBaseline};
    }
    const bool isBehind = (endsLine && index > 0) || index >= glyphs.size();
    const TextGlyph& glyph = isBehind ? glyphs[std::min(index, glyphs.size()) - 1] : glyphs[index];
    const float middle = glyph.baseline + aboveBaseline;
    if (isBehind && glyph.character == '\n') return {lineStart, middle - lineHeight};
    // blanks at the end of a line may lie outside the box
    return {Clamp(glyph.corners[isBehind ? 3 : 0].x, box.x, box.Max().x), middle};
}

bool IsShiftHeld() {
    return Keys::IsHeld(Key::LeftShift) || Keys::IsHeld(Key::RightShift);
}

/// Tells the system where the caret is, so that an input method opens its suggestions beside it.
void PlaceInputMethod(const Rectangle& caret) {
    const Canvas* canvas = caret.GetCanvas();
    const Camera* camera = canvas ? canvas->GetCamera() : nullptr;
    if (!camera || !GameWindow::IsOpen()) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(GameWindow::Handle(), &width, &height);
    // The system counts from the top, and not always in pixels.
    const Vec2 pixels = GameWindow::Size();
    const Vec2 unit{static_cast<float>(width) / pixels.x, static_cast<float>(height) / pixels.y};
    const auto corners = caret.WorldCorners();
    const Vec2 low = camera->WorldToScreen(corners[0]).XY() * unit,
               high = camera->WorldToScreen(corners[2]).XY() * unit;
    const SDL_Rect area{static_cast<int>(low.x), height - static_cast<int>(high.y),
                        std::max(static_cast<int>(high.x - low.x), 1), static_cast<int>(high.y - low.y)};
    SDL_SetTextInputRect(&area);
}
}  // namespace

template class RegisterClass<TextInput>;

TextInput* TextInput::Focused() {
    return focused.Get();
}

void TextInput::Created() {
    if (label) label->SetMarks(TextMarks::None);
    caret = CountCharacters(text);
    Show();
}

void TextInput::TurnedOff() {
    EndEdit();
}

void TextInput::SetText(std::string_view newText) {
    if (text == newText) return;
    undoable.clear();
    Change(std::string(newText), CountCharacters(newText));
}

void TextInput::Edit(std::string newText, int newCaret) {
    undoable.push_back({text, caret});
    Change(std::move(newText), newCaret);
}

void TextInput::Undo() {
    if (undoable.empty()) return;
    Version last = std::move(undoable.back());
    undoable.pop_back();
    Change(std::move(last.text), last.caret);
}

void TextInput::Change(std::string newText, int newCaret) {
    text = std::move(newText);
    caret = anchor = newCaret;
    endsLine = false;
    Show();
    changed(std::string(text));  // copied, because a handler may set the text again
}

bool TextInput::BreaksLines() const {
    return label && label->Wraps();
}

// --- the caret and the selection

/// Returns the place for the caret that is nearest to a point of the label, in the nearest line.
TextInput::Place TextInput::PlaceAt(Vec2 point) const {
    const auto& glyphs = label->Glyphs();
    const auto distance = [&](std::size_t index, bool isBehind) {
        const Vec2 place = CaretPoint(*label, index, isBehind);
        return std::pair(std::abs(place.y - point.y), std::abs(place.x - point.x));
    };
    std::size_t nearest = glyphs.size();
    bool isNearestBehind = false;
    auto least = distance(nearest, false);
    const auto consider = [&](std::size_t index, bool isBehind) {
        const auto now = distance(index, isBehind);
        if (now < least) least = now, nearest = index, isNearestBehind = isBehind;
    };
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        consider(i, false);
        if (glyphs[i].isVisible) consider(i + 1, true);
    }
    return {firstShown + static_cast<int>(nearest), isNearestBehind};
}

TextInput::Place TextInput::PlaceUnder(Vec2 screenPoint, const Camera* camera) const {
    const Rectangle* box = label ? label->Object().GetRectangle() : nullptr;
    const auto point = box ? box->ScreenToLocal(screenPoint, camera) : std::nullopt;
    return point ? PlaceAt(*point) : Place{CountCharacters(text)};
}

/// Returns where a key moves the caret that follows the lines of the text.
TextInput::Place TextInput::PlaceInLines(EditKey key) const {
    if (!BreaksLines()) return {key == EditKey::Home ? 0 : key == EditKey::End ? CountCharacters(text) : caret};
    constexpr float kOutside = 10'000;
    Vec2 point = CaretPoint(*label, static_cast<std::size_t>(caret), endsLine);
    if (key == EditKey::Home) point.x -= kOutside;
    if (key == EditKey::End) point.x += kOutside;
    if (key == EditKey::Up) point.y += LineHeight(*label);
    if (key == EditKey::Down) point.y -= LineHeight(*label);
    return PlaceAt(point);
}

void TextInput::MoveCaret(Place to, bool selects) {
    while (IsAddition(text, to.index)) ++to.index;
    caret = to.index;
    endsLine = to.endsLine;
    if (!selects) anchor = caret;
    Show();
}

void TextInput::Select(int from, int to) {
    anchor = from;
    MoveCaret({to}, true);
}

void TextInput::SelectWord() {
    const auto [begin, end] = password ? std::pair(0, CountCharacters(text)) : WordAt(text, caret);
    Select(begin, end);
}

unsigned TextInput::PointerUses() const {
    // on a phone, a finger that moves over the input drags the list around it
    return TakesPress | TakesClick | TakesSelect | (Keys::HasKeyboard() ? TakesDrag : TakesNothing);
}

void TextInput::PointerClick(const PointerEvent& event) {
    if (!interactable || !IsInteractableInTree(Object())) return;
    const Place tapped = PlaceUnder(event.screenPoint, event.camera.Get());
    if (IsFocused() && IsShiftHeld()) return MoveCaret(tapped, true);
    const double now = FrameClock::RealTime();
    const bool isDoubleClick = IsFocused() && now - focusTime < kDoubleClick;
    if (!IsFocused()) {
        Focus();
        if (HasSelection()) return;
        firstShown = 0;  // `Focus` has scrolled to the end of the text, away from the tapped character
    }
    focusTime = now;
    if (isDoubleClick && HasSelection()) return;  // the further clicks of a double or triple click keep the selection
    const bool isSamePlace = tapped.index == caret;
    MoveCaret(tapped, false);
    if (isDoubleClick && isSamePlace && Keys::HasKeyboard()) SelectWord();
}

void TextInput::DragBegins(const PointerEvent& event) {
    if (!interactable || !IsInteractableInTree(Object())) return;
    const Place pressed = PlaceUnder(event.pressPoint, event.camera.Get());
    const bool extends = IsFocused() && IsShiftHeld();
    if (!IsFocused()) {
        Focus();
        firstShown = 0;
    }
    MoveCaret(pressed, extends);
}

void TextInput::Dragged(const PointerEvent& event) {
    if (IsFocused()) MoveCaret(PlaceUnder(event.screenPoint, event.camera.Get()), true);
}

// --- editing

void TextInput::Focus() {
    if (IsFocused() || !IsOn()) return;
    WindowPointers::Select(&Object());
    if (TextInput* other = Focused()) other->EndEdit();
    focused = this;
    caret = CountCharacters(text);
    anchor = selectsAll ? 0 : caret;
    endsLine = false;
    focusTime = FrameClock::RealTime();
    if (GameWindow::IsOpen()) SDL_StartTextInput();
    Show();
}

void TextInput::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    anchor = caret;
    undoable.clear();
    if (GameWindow::IsOpen()) SDL_StopTextInput();
    Show();
    ended(std::string(text));
}

void TextInput::Deselected() {
    EndEdit();
}

/// Moves on to the next input of the window, or to the previous one.
void TextInput::FocusNext(bool backwards) {
    const auto* window = Object().GetAbove<Canvas>();
    if (!window) return;
    auto inputs = window->Object().GetAllBelow<TextInput>();
    std::erase_if(inputs, [this](const TextInput* input) {
        return input != this && (!input->interactable || !TapPointOf(input->Object()));
    });
    if (backwards) std::ranges::reverse(inputs);
    const auto next = std::ranges::find(inputs, this) + 1;
    (next == inputs.end() ? inputs.front() : *next)->Focus();
}

void TextInput::Confirm() {
    const Ref<Button> button = confirms;
    if (!keepsFocus || !Keys::HasKeyboard()) EndEdit();
    const auto point = button ? TapPointOf(button->Object()) : std::nullopt;
    if (point) DeliverClick(button->Object(), *point);
}

std::string TextInput::TextWithout(int from, int to) const {
    return text.substr(0, OffsetOfCharacter(text, from)) + text.substr(OffsetOfCharacter(text, to));
}

void TextInput::Erase(int from, int to) {
    if (from < to) Edit(TextWithout(from, to), from);
}

void TextInput::Type(std::string_view characters) {
    const int start = SelectionStart();
    std::string newText = TextWithout(start, SelectionEnd());
    int at = start;
    for (std::size_t i = 0; i < characters.size();) {
        char32_t character = NextCodePoint(characters, i);
        const bool isLineBreak = character == U'\n' && BreaksLines();
        if ((character < U' ' && !isLineBreak) || character == 0x7F) continue;
        if (characterLimit > 0 && CountCharacters(newText) >= characterLimit) break;
        if (filter) character = filter(newText, at, character);
        if (character == 0) continue;
        std::string bytes;
        AppendCodePoint(bytes, character);
        newText.insert(OffsetOfCharacter(newText, at++), bytes);
    }
    if (at != start) Edit(std::move(newText), at);
}

/// Copies the selected text, but never from a password.
void TextInput::Copy() const {
    if (password || !HasSelection()) return;
    const std::size_t begin = OffsetOfCharacter(text, SelectionStart());
    SDL_SetClipboardText(text.substr(begin, OffsetOfCharacter(text, SelectionEnd()) - begin).c_str());
}

void TextInput::Paste() {
    const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), &SDL_free);
    if (copied) Type(copied.get());
}

void TextInput::Press(EditKey key, bool withShift, bool withControl) {
    const int start = SelectionStart(), end = SelectionEnd();
    const bool leavesSelection = HasSelection() && !withShift && !withControl;
    // the dots of a password show no words
    const auto before = [&] {
        if (!withControl) return CharacterBefore(text, caret);
        return password ? 0 : WordBefore(text, caret);
    };
    const auto after = [&] {
        if (!withControl) return CharacterAfter(text, caret);
        return password ? CountCharacters(text) : WordAfter(text, caret);
    };
    switch (key) {
        case EditKey::Left:
            return MoveCaret({leavesSelection ? start : before()}, withShift);
        case EditKey::Right:
            return MoveCaret({leavesSelection ? end : after()}, withShift);
        case EditKey::Up:
        case EditKey::Down:
        case EditKey::Home:
        case EditKey::End:
            return MoveCaret(PlaceInLines(key), withShift);
        case EditKey::Backspace:
            return Erase(HasSelection() ? start : before(), end);
        case EditKey::Delete:
            return Erase(start, HasSelection() ? end : after());
        case EditKey::Enter:
            if (BreaksLines()) return Type("\n");
            return Confirm();
        case EditKey::Tab:
            return FocusNext(withShift);
        case EditKey::SelectAll:
            return Select(0, CountCharacters(text));
        case EditKey::Copy:
            return Copy();
        case EditKey::Cut:
            Copy();
            if (!password) Erase(start, end);
            return;
        case EditKey::Paste:
            return Paste();
        case EditKey::Undo:
            if (!withShift) Undo();  // Control+Shift+Z usually restores what was undone
            return;
    }
}

// --- looks

void TextInput::Show() {
    if (placeholder) placeholder->SetVisible(text.empty());
    if (!label) return;
    std::string shown = text;
    if (password) {
        shown.clear();
        for (int i = CountCharacters(text); i > 0; --i) shown += "•";
    }
    ShowPart(shown);
    ShowCaret();
}

/// If the text is too long for its box, shows only its beginning or, during editing, the part around the caret.
void TextInput::ShowPart(std::string_view whole) {
    const Rectangle* box = label->Object().GetRectangle();
    const auto show = [&](int from, int to) {
        const std::size_t begin = OffsetOfCharacter(whole, from);
        label->SetText(whole.substr(begin, OffsetOfCharacter(whole, to) - begin));
        return label->Wraps() || !box || label->PreferredWidth() <= box->Width();
    };
    constexpr int kBeforeCaret = 4;  // characters that stay visible, so that Backspace deletes nothing out of sight
    firstShown = IsFocused() ? std::min(firstShown, std::max(caret - kBeforeCaret, 0)) : 0;
    while (firstShown < caret && IsFocused() && !show(firstShown, caret)) ++firstShown;
    int end = CountCharacters(whole);
    // show more of the beginning if there is room, for example after the end was deleted
    while (IsFocused() && firstShown > 0 && show(firstShown - 1, end)) --firstShown;
    while (!show(firstShown, end) && end > firstShown + 1) --end;
}

/// Shows the caret, or marks the selected text.
void TextInput::ShowCaret() {
    for (const Ref<Image>& mark : marks) mark->SetVisible(false);
    if (!IsFocused()) return;
    if (HasSelection()) {
        MarkSelection();
    } else {
        Image& image = Mark(0);
        image.SetColor(label->GetColor());
        image.Object().GetRectangle()->SetSize({2, label->ShownSize() * 1.1f});
        image.Object().SetLocalPosition(CaretPoint(*label, static_cast<std::size_t>(caret - firstShown), endsLine));
    }
    if (!marks.empty()) PlaceInputMethod(*marks[0]->Object().GetRectangle());
}

/// Highlights the selected text in each of its lines.
void TextInput::MarkSelection() {
    constexpr float kOpacity = 0.25f, kLeastWidth = 4;
    const auto& glyphs = label->Glyphs();
    const float size = label->ShownSize(), edge = label->LocalBounds().Max().x;
    Color color = label->GetColor();
    color.a *= kOpacity;
    const auto end = std::min(static_cast<std::size_t>(std::max(SelectionEnd() - firstShown, 0)), glyphs.size());
    std::size_t next = static_cast<std::size_t>(std::max(SelectionStart() - firstShown, 0));
    for (std::size_t line = 0; next < end; ++line) {
        const TextGlyph& first = glyphs[next];
        while (next < end && glyphs[next].baseline == first.baseline) ++next;
        const float left = first.corners[0].x;
        const float right = std::max(std::min(glyphs[next - 1].corners[3].x, edge), left + kLeastWidth);
        Image& image = Mark(line);
        image.SetColor(color);
        image.Object().GetRectangle()->SetSize({right - left, size * 1.3f});
        image.Object().SetLocalPosition({(left + right) / 2, first.baseline + size * 0.35f});
    }
}

/// Returns the visible mark for a line of the selection, and creates it if needed.
Image& TextInput::Mark(std::size_t line) {
    if (line == marks.size()) {
        SceneObject& object = SceneObject::Create("Caret", &label->Object());
        object.GetOrAdd<Rectangle>();
        marks.emplace_back(&object.Add<Image>());
        marks.back()->SetCatchesTouch(false);
    }
    marks[line]->SetVisible(true);
    return *marks[line];
}

void TextInput::StaysSelected() {
    if (IsFocused() && !marks.empty() && !HasSelection()) {
        marks[0]->SetVisible(std::fmod(FrameClock::RealTime() - focusTime, 1.0) < 0.5);
    }
}

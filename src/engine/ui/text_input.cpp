#include "engine/ui/text_input.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/base/text.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

namespace {
constexpr double kDoubleClick = 0.5;  ///< longest time between the two clicks of a double click, in seconds

constinit Ref<TextInput> focused;

int CountCharacters(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) NextCodePoint(text, at);
    return count;
}

/// Returns the byte offset of a character.
std::size_t OffsetOf(std::string_view text, int character) {
    std::size_t at = 0;
    while (character-- > 0 && at < text.size()) NextCodePoint(text, at);
    return at;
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
    if (text != newText) Change(std::string(newText), CountCharacters(newText));
}

void TextInput::Change(std::string newText, int newCaret) {
    text = std::move(newText);
    caret = newCaret;
    isAllSelected = false;
    Show();
    changed(std::string(text));  // copied, because a handler may set the text again
}

// --- editing

void TextInput::PointerClick(const PointerEvent&) {
    if (!interactable || !IsInteractableInTree(Object())) return;
    if (!IsFocused()) return Focus();
    // the further clicks of a double or triple click keep the whole text selected
    const double now = FrameClock::RealTime();
    if (now - std::exchange(focusTime, now) < kDoubleClick) return;
    isAllSelected = false;
    Show();
}

void TextInput::Focus() {
    if (IsFocused() || !IsOn()) return;
    WindowPointers::Select(&Object());
    if (TextInput* other = Focused()) other->EndEdit();
    focused = this;
    caret = CountCharacters(text);
    isAllSelected = selectsAll && !text.empty();
    focusTime = FrameClock::RealTime();
    if (GameWindow::IsOpen()) SDL_StartTextInput();
    Show();
}

void TextInput::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    isAllSelected = false;
    if (GameWindow::IsOpen()) SDL_StopTextInput();
    Show();
    ended(std::string(text));
}

void TextInput::Deselected() {
    EndEdit();
}

void TextInput::Type(std::string_view characters) {
    std::string newText = isAllSelected ? "" : text;
    const int start = isAllSelected ? 0 : caret;
    int at = start;
    for (std::size_t i = 0; i < characters.size();) {
        char32_t character = NextCodePoint(characters, i);
        if (character < U' ' || character == 0x7F) continue;
        if (characterLimit > 0 && CountCharacters(newText) >= characterLimit) break;
        if (filter) character = filter(newText, at, character);
        if (character == 0) continue;
        std::string bytes;
        AppendCodePoint(bytes, character);
        newText.insert(OffsetOf(newText, at++), bytes);
    }
    if (at != start) Change(std::move(newText), at);
}

void TextInput::Press(EditKey key) {
    const int length = CountCharacters(text);
    const auto erase = [this](int character) {
        const std::size_t from = OffsetOf(text, character), to = OffsetOf(text, character + 1);
        Change(text.substr(0, from) + text.substr(to), character);
    };
    const bool erases = key == EditKey::Backspace || key == EditKey::Delete;
    if (std::exchange(isAllSelected, false) && erases) return Change("", 0);
    switch (key) {
        case EditKey::Left:
            caret = std::max(caret - 1, 0);
            break;
        case EditKey::Right:
            caret = std::min(caret + 1, length);
            break;
        case EditKey::Home:
            caret = 0;
            break;
        case EditKey::End:
            caret = length;
            break;
        case EditKey::Backspace:
            if (caret > 0) erase(caret - 1);
            break;
        case EditKey::Delete:
            if (caret < length) erase(caret);
            break;
        case EditKey::Enter:
            return EndEdit();
    }
    Show();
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
    PlaceCaret();
}

/// If the text is too long for its box, shows only its beginning or, during editing, the part around the caret.
void TextInput::ShowPart(std::string_view whole) {
    const Rectangle* box = label->Object().GetRectangle();
    const auto show = [&](int from, int to) {
        const std::size_t begin = OffsetOf(whole, from);
        label->SetText(whole.substr(begin, OffsetOf(whole, to) - begin));
        return label->Wraps() || !box || label->PreferredWidth() <= box->Width();
    };
    firstShown = IsFocused() ? std::min(firstShown, caret) : 0;
    while (firstShown < caret && IsFocused() && !show(firstShown, caret)) ++firstShown;
    int end = CountCharacters(whole);
    while (!show(firstShown, end) && end > firstShown + 1) --end;
}

void TextInput::PlaceCaret() {
    if (!IsFocused()) {
        if (caretImage) caretImage->SetVisible(false);
        return;
    }
    if (isAllSelected) return MarkSelection();
    const auto& glyphs = label->Glyphs();
    const auto index = static_cast<std::size_t>(caret - firstShown);
    const float size = label->ShownSize();
    const Rect box = label->LocalBounds();
    Vec2 place{box.x + box.width * static_cast<float>(static_cast<int>(label->Align()) % 3) / 2, box.Center().y};
    if (!glyphs.empty()) {
        const TextGlyph& glyph = glyphs[std::min(index, glyphs.size() - 1)];
        place = {glyph.corners[index < glyphs.size() ? 0 : 3].x, glyph.baseline + size * 0.35f};
    }
    Image& image = CaretImage();
    image.SetVisible(true);
    image.SetColor(label->GetColor());
    image.Object().GetRectangle()->SetSize({2, size * 1.1f});
    image.Object().SetLocalPosition(place);
}

/// Highlights the selected text by stretching the caret's image over it.
void TextInput::MarkSelection() {
    constexpr float kOpacity = 0.25f;
    const auto& glyphs = label->Glyphs();
    if (glyphs.empty()) return;
    const float left = glyphs.front().corners[0].x, right = glyphs.back().corners[3].x, size = label->ShownSize();
    Color color = label->GetColor();
    color.a *= kOpacity;
    Image& image = CaretImage();
    image.SetVisible(true);
    image.SetColor(color);
    image.Object().GetRectangle()->SetSize({right - left, size * 1.3f});
    image.Object().SetLocalPosition({(left + right) / 2, glyphs.front().baseline + size * 0.35f});
}

Image& TextInput::CaretImage() {
    if (!caretImage) {
        SceneObject& object = SceneObject::Create("Caret", &label->Object());
        object.GetOrAdd<Rectangle>();
        caretImage = &object.Add<Image>();
        caretImage->SetCatchesTouch(false);
    }
    return *caretImage;
}

void TextInput::StaysSelected() {
    if (IsFocused() && caretImage && !isAllSelected) {
        caretImage->SetVisible(std::fmod(FrameClock::RealTime() - focusTime, 1.0) < 0.5);
    }
}

#include "engine/ui/text_input.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/font.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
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

/// True if the character only changes how the one before it looks, such as the colour of a heart.
bool IsAddition(std::string_view text, int character) {
    std::size_t at = OffsetOf(text, character);
    if (at >= text.size()) return false;
    const char32_t code = NextCodePoint(text, at);
    return code != U'\n' && Font::Default()->Advance(code) == 0;
}

// The next two functions move by one visible character. The result is never outside the text.

int Before(std::string_view text, int character) {
    do --character;
    while (character > 0 && IsAddition(text, character));
    return std::max(character, 0);
}

int After(std::string_view text, int character) {
    do ++character;
    while (IsAddition(text, character));
    return std::min(character, CountCharacters(text));
}

/// Returns where the middle of the caret is if it stands before this character, in the label's coordinates. The index
/// after the last character is the end of the text.
Vec2 CaretPlace(const Label& label, std::size_t index) {
    const auto& glyphs = label.Glyphs();
    const Rect box = label.LocalBounds();
    const Font& font = *Font::Default();
    const float size = label.ShownSize(), lineHeight = size * (font.Ascent() + font.Descent());
    const float aboveBaseline = size * 0.35f;  // the middle of the letters
    const Vec2 share = ShareOf(label.Align());
    const float lineStart = box.x + box.width * share.x;
    if (glyphs.empty()) {
        const float bottom = box.y + (box.height - lineHeight) * share.y;
        return {lineStart, bottom + size * font.Descent() + aboveBaseline};
    }
    const bool isEnd = index >= glyphs.size();
    const TextGlyph& glyph = isEnd ? glyphs.back() : glyphs[index];
    const float middle = glyph.baseline + aboveBaseline;
    if (isEnd && glyph.character == '\n') return {lineStart, middle - lineHeight};
    // blanks at the end of a line may lie outside the box
    return {Clamp(glyph.corners[isEnd ? 3 : 0].x, box.x, box.Max().x), middle};
}

/// Returns the index of the character before which a tap puts the caret: the place nearest to the finger, in the
/// nearest line.
int CharacterAt(const Label& label, const PointerEvent& event) {
    const auto& glyphs = label.Glyphs();
    std::size_t nearest = glyphs.size();
    const Rectangle* box = label.Object().GetRectangle();
    const auto point = box ? box->ScreenToLocal(event.screenPoint, event.camera.Get()) : std::nullopt;
    if (!point) return static_cast<int>(nearest);
    const auto distance = [&](Vec2 place) {
        return std::pair(std::abs(place.y - point->y), std::abs(place.x - point->x));
    };
    auto least = distance(CaretPlace(label, nearest));
    const auto consider = [&](std::size_t index, Vec2 place) {
        if (distance(place) < least) nearest = index, least = distance(place);
    };
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        const Vec2 start = CaretPlace(label, i);
        consider(i, start);
        consider(i + 1, {glyphs[i].corners[3].x, start.y});
    }
    return static_cast<int>(nearest);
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

void TextInput::PointerClick(const PointerEvent& event) {
    if (!interactable || !IsInteractableInTree(Object())) return;
    int tapped = label ? firstShown + CharacterAt(*label, event) : CountCharacters(text);
    while (IsAddition(text, tapped)) ++tapped;
    if (!IsFocused()) {
        Focus();
        if (isAllSelected) return;
        firstShown = 0;  // `Focus` has scrolled to the end of the text, away from the tapped character
    }
    // the further clicks of a double or triple click keep the whole text selected
    const double now = FrameClock::RealTime();
    if (now - std::exchange(focusTime, now) < kDoubleClick && isAllSelected) return;
    isAllSelected = false;
    caret = tapped;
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
        const bool isLineBreak = character == U'\n' && label && label->Wraps();
        if ((character < U' ' && !isLineBreak) || character == 0x7F) continue;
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
    const auto erase = [this](int from, int to) {
        if (from < to) Change(text.substr(0, OffsetOf(text, from)) + text.substr(OffsetOf(text, to)), from);
    };
    if (key == EditKey::Enter && label && label->Wraps()) return Type("\n");
    const bool erases = key == EditKey::Backspace || key == EditKey::Delete;
    if (std::exchange(isAllSelected, false) && erases) return Change("", 0);
    switch (key) {
        case EditKey::Left:
            caret = Before(text, caret);
            break;
        case EditKey::Right:
            caret = After(text, caret);
            break;
        case EditKey::Home:
            caret = 0;
            break;
        case EditKey::End:
            caret = length;
            break;
        case EditKey::Backspace:
            erase(Before(text, caret), caret);
            break;
        case EditKey::Delete:
            erase(caret, After(text, caret));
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
    constexpr int kBeforeCaret = 4;  // characters that stay visible, so that Backspace deletes nothing out of sight
    firstShown = IsFocused() ? std::min(firstShown, std::max(caret - kBeforeCaret, 0)) : 0;
    while (firstShown < caret && IsFocused() && !show(firstShown, caret)) ++firstShown;
    int end = CountCharacters(whole);
    // show more of the beginning if there is room, for example after the end was deleted
    while (IsFocused() && firstShown > 0 && show(firstShown - 1, end)) --firstShown;
    while (!show(firstShown, end) && end > firstShown + 1) --end;
}

void TextInput::PlaceCaret() {
    if (!IsFocused()) {
        if (caretImage) caretImage->SetVisible(false);
        return;
    }
    if (isAllSelected) return MarkSelection();
    Image& image = CaretImage();
    image.SetVisible(true);
    image.SetColor(label->GetColor());
    image.Object().GetRectangle()->SetSize({2, label->ShownSize() * 1.1f});
    image.Object().SetLocalPosition(CaretPlace(*label, static_cast<std::size_t>(caret - firstShown)));
    PlaceInputMethod(*image.Object().GetRectangle());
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

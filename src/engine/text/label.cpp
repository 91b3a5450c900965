/*
 * Turns a marked text into positioned glyphs and then into textured quads, each step only when
 * something needs its result. The setters drop cached results through `Changed`, and `Place`
 * computes them again when the glyphs are read, drawn or clicked. The glyphs and the characters of
 * the layout share their indices, which drawing, the visible count and links rely on. Sizes come
 * from the object's rectangle if it has one, otherwise from the text itself.
 */
#include "engine/text/label.h"

#include <algorithm>
#include <limits>

#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/font.h"
#include "engine/text/text_layout.h"
#include "engine/ui/glance.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<Label>;

namespace {

// As a line width, this means that no line is too long, so only the text itself can break lines.
constexpr float kUnlimited = std::numeric_limits<float>::infinity();
constexpr float kWorldUnit = 0.01f;
/// Default width and colour of outlines. The width is relative to the font size.
constexpr float kOutlineWidth = 0.08f;
constexpr Color kOutlineColor{0.36f, 0.22f, 0.13f, 1};

}  // namespace

// The constructor and destructor are defined here because `TextLayout` is incomplete in the
// header, and the `unique_ptr` to it needs the full type.
Label::Label() = default;
Label::~Label() = default;

void Label::SetText(std::string_view newText) {
    if (text == newText) return;
    // This must come before the assignment, since it passes on the old text.
    if (IsOn()) Glance::Reworded(Object(), text);
    text = newText;
    // An existing layout reads the new text. Without one, `Layout` creates it from the current
    // text when it is first needed.
    if (layout) layout->Read(text, marks);
    Changed();
}
void Label::SetMarks(TextMarks newMarks) {
    if (marks == newMarks) return;
    marks = newMarks;
    layout.reset();
    Changed();
}
void Label::SetFontSize(float size) {
    Change(fontSize, size);
}
void Label::SetAlign(TextAlign newAlign) {
    Change(align, newAlign);
}
void Label::SetWraps(bool newWraps) {
    Change(wraps, newWraps);
}
void Label::SetFont(std::shared_ptr<Font> newFont) {
    Change(font, newFont);
}
void Label::SetAutoSize(float newMin, float newMax) {
    Change(minSize, newMin);
    Change(maxSize, newMax);
    Change(autoSize, true);
}
void Label::SetFits(bool width, bool height) {
    Change(fitsWidth, width);
    Change(fitsHeight, height);
}

// Drops the placement and the automatic size, and tells the rectangle, since the text may now
// prefer another size. `Place` compares only the box, so without the reset it would keep outdated
// glyphs.
void Label::Changed() {
    placedIn.reset();
    shownSize = 0;
    MarkChanged();
    if (Rectangle* rectangle = Object().GetRectangle()) rectangle->ContentChanged();
}
// Drops only the placement, and with it any changes made by `SetGlyphs`. The text's size stays the
// same, so the rectangle isn't told.
void Label::Rebuild() {
    placedIn.reset();
    MarkChanged();
}

TextLayout& Label::Layout() const {
    if (!layout) layout = std::make_unique<TextLayout>(text, marks);
    return *layout;
}
// The setting holds a plain pointer to the font. The label's own `font` or the static default
// keeps that font alive.
TextSetting Label::Setting(float size, float width) const {
    return {(font ? font : Font::Default()).get(), size, wraps ? width : kUnlimited, lineSpacing};
}

Rect Label::Box() const {
    const Rectangle* rectangle = Object().GetRectangle();
    return rectangle ? rectangle->Local() : Rect();
}
float Label::BoxWidth() const {
    const Rectangle* rectangle = Object().GetRectangle();
    return rectangle ? rectangle->Width() : kUnlimited;
}
// Without a rectangle, a font size of 24 is 0.24 world units.
float Label::Unit() const {
    return Object().GetRectangle() ? 1 : kWorldUnit;
}

float Label::ShownSize() const {
    const Rectangle* rectangle = Object().GetRectangle();
    if (!autoSize || !rectangle) return fontSize;
    const Vec2 room = rectangle->Size();
    // The size depends on the room as well as the text, so a resized box needs a new search even
    // if `Changed` wasn't called.
    if (shownSize == 0 || sizedFor != room) {
        shownSize = Layout().LargestSize(Setting(maxSize, room.x), room, minSize, maxSize);
        sizedFor = room;
    }
    return shownSize;
}

// With automatic size, this measures at `maxSize`, not at `ShownSize`, which depends on the box.
// Otherwise a box that fits its text would depend on its own size.
float Label::PreferredWidth() const {
    return Layout().Break(Setting(autoSize ? maxSize : fontSize, kUnlimited)).size.x;
}
float Label::PreferredHeight(float width) const {
    return Layout().Break(Setting(autoSize ? maxSize : fontSize, width)).size.y;
}
float Label::PreferredHeight() const {
    return PreferredHeight(BoxWidth());
}

int Label::CharacterCount() const {
    return static_cast<int>(Layout().Content().characters.size());
}
// The glyphs stay placed, since the count only limits how many of them `AddGlyphs` draws.
void Label::SetVisibleCount(int count) {
    if (visibleCount == count) return;
    visibleCount = count;
    MarkChanged();
}

// Does nothing while the box is the same, which also preserves glyphs moved by `SetGlyphs`. An
// empty `placedIn` equals no box and so forces a new placement.
void Label::Place() const {
    const Rect box = Box();
    if (placedIn == box) return;
    const TextSetting setting = Setting(ShownSize(), BoxWidth());
    Layout().Place(Layout().Break(setting), setting, box, align, Unit(), glyphs);
    placedIn = box;
}
const std::vector<TextGlyph>& Label::Glyphs() const {
    Place();
    return glyphs;
}
void Label::SetGlyphs(std::vector<TextGlyph> moved) {
    // Place first, so that the count below is that of the current text and the next `Build`
    // doesn't overwrite the moved glyphs. Glyphs that were copied from a text of another length
    // are ignored.
    Place();
    if (moved.size() != glyphs.size()) return;
    glyphs = std::move(moved);
    MarkChanged();
}

// Relies on the enum's order: three rows from the top, each from left to right. `UpperRight` is 2,
// so column 2 and row 0 give {1, 1}; `LowerLeft` is 6 and gives {0, 0}.
Vec2 ShareOf(TextAlign align) {
    const int column = static_cast<int>(align) % 3, row = static_cast<int>(align) / 3;
    return {static_cast<float>(column) / 2, 1 - static_cast<float>(row) / 2};
}

Rect Label::LocalBounds() const {
    if (Object().GetRectangle()) return Box();
    // Without a rectangle, the object's position is the anchor. A centred text of size 2 by 1
    // reaches from -1 to 1 and from -0.5 to 0.5.
    const Vec2 size = Layout().Break(Setting(fontSize, kUnlimited)).size * Unit();
    const Vec2 share = ShareOf(align);
    return {-size.x * share.x, -size.y * share.y, size.x, size.y};
}

void Label::Build(Geometry& out, const Affine& place) {
    Place();
    if (material && material->GetShade() == Shade::GlyphOutline) {
        // A width or an alpha of 0 selects the default, so neither can hide the outline. The width
        // is converted to pixels of the distance field: 0.08 * 48 = 3.84, which is within the
        // field's range of 6.
        const float width = GetValue(MaterialValue::OutlineWidth).x;
        const Vec4 tone = GetValue(MaterialValue::OutlineColor);
        const Color outline = tone.w > 0 ? Color{tone.x, tone.y, tone.z, tone.w} : kOutlineColor;
        AddGlyphs(out, place, (width > 0 ? width : kOutlineWidth) * Font::kPixels, &outline);
    }
    AddGlyphs(out, place, 0, nullptr);
}

/// Adds all letters, or their outlines if `outline` is given. Call this for the outlines first, so that no outline
/// covers a neighbouring letter.
void Label::AddGlyphs(Geometry& out, const Affine& place, float wider, const Color* outline) const {
    const TextLayout& content = Layout();
    Font& shownFont = font ? *font : *Font::Default();
    // Any negative count shows everything. It must be tested before the cast, which would turn it
    // into a huge number.
    const std::size_t count =
        visibleCount < 0 ? glyphs.size() : std::min(glyphs.size(), static_cast<std::size_t>(visibleCount));
    for (std::size_t i = 0; i < count; ++i) {
        if (!glyphs[i].isVisible) continue;
        const MarkedCharacter& character = content.Content().characters[i];
        const TextStyle& style = content.Content().StyleOf(character);
        const Picture* picture = content.PictureOf(character);
        // May draw the character into a page if this is its first use. `glyph` is null for a
        // picture, so the lines below check `picture` first.
        const Font::Glyph* glyph = picture ? nullptr : &shownFont.Drawn(character.code);
        const bool isPicture = picture || glyph->isPicture;
        // Pictures have no outline, and without this they would be drawn twice.
        if (isPicture && outline) continue;

        // Pictures keep their own colours and take only the label's alpha. A letter's alpha is
        // squared for its outline: at 0.5, the outline keeps a quarter of its own alpha.
        Color tint = isPicture ? Color{1, 1, 1, color.a} : color;
        if (style.isColored && !isPicture)
            tint = {style.color.r, style.color.g, style.color.b, style.color.a * color.a};
        // The outline fades faster than its letter. Otherwise it would show through the letter.
        if (outline) tint = {outline->r, outline->g, outline->b, outline->a * tint.a * tint.a};
        const Rect uv = picture ? picture->Uv() : glyph->uv;
        // The order must match `TextGlyph::corners`, or the image would be twisted on its quad.
        const Vec2 corners[4] = {uv.Min(), {uv.x, uv.y + uv.height}, uv.Max(), {uv.x + uv.width, uv.y}};
        DrawVertex* quad = out.AddQuad();
        for (int corner = 0; corner < 4; ++corner) {
            DrawVertex& vertex = quad[corner];
            vertex.position = place.Apply(glyphs[i].corners[corner]);
            vertex.uv = corners[corner];
            vertex.colour = PackColour(tint);
            vertex.page = picture ? picture->Page() : glyph->page;
            vertex.shade = isPicture ? Shade::Normal : Shade::Glyph;
            vertex.values[0] = isPicture ? 0 : wider;
        }
    }
}

// Returns null if the asset isn't a picture.
std::shared_ptr<Picture> Label::FindPicture(std::string_view name) {
    return std::dynamic_pointer_cast<Picture>(FindAsset(name, typeid(Picture)));
}

// Takes clicks only if a link exists and someone listens.
unsigned Label::PointerUses() const {
    return linkPressed.HasHandlers() && !Layout().Content().links.empty() ? TakesClick : TakesNothing;
}

void Label::PointerClick(const PointerEvent& event) {
    const Rectangle* rectangle = Object().GetRectangle();
    const auto point = rectangle ? rectangle->ScreenToLocal(event.screenPoint, event.camera.Get()) : std::nullopt;
    if (!point) return;
    // The links refer to glyphs by index, so the glyphs must belong to the current text and box.
    Place();
    const auto isAt = [&](const TextGlyph& glyph) {
        return point->x >= glyph.corners[0].x && point->x <= glyph.corners[2].x && point->y >= glyph.corners[0].y &&
               point->y <= glyph.corners[2].y;
    };
    for (const TextLink& link : Layout().Content().links) {
        // Tests each glyph rather than one rectangle around the link, so a link that wraps onto a
        // second line doesn't claim the text beside it. `end` is exclusive.
        if (std::any_of(glyphs.begin() + link.begin, glyphs.begin() + link.end, isAt)) {
            const TextLink pressed = link;  // copied first, since handlers may set another text
            return linkPressed(pressed.name, pressed.id);
        }
    }
}

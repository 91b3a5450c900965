#pragma once

#include <boost/describe/enum.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/ui/content.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/touchable.h"

class Font;
class Picture;
class TextLayout;
struct TextSetting;

/// The position of a text in its box.
enum class TextAlign : int { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };
BOOST_DESCRIBE_ENUM(TextAlign, UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight)
/// Returns how much of the free space is left of and below the text: 0 is none of it, 1 is all.
Vec2 ShareOf(TextAlign align);

/// The marks, such as <color=red>, that take effect in a text. All others are shown as typed.
enum class TextMarks : int {
    All,    ///< colours, sizes, pictures and links; for the game's own texts
    Links,  ///< only links; for chat messages that contain some
    None,   ///< no marks; for all other text that players write, such as names
};
BOOST_DESCRIBE_ENUM(TextMarks, All, Links, None)

/// A character as it is drawn, in the label's own coordinates.
struct TextGlyph {
    char32_t character = 0;
    bool isVisible = false;  ///< false for blanks
    float baseline = 0;
    Vec2 corners[4];  ///< bottom-left, top-left, top-right, bottom-right
};

/// Shows text. Without a `Rectangle` on its object, the text is aligned to the object's position, and 100 units of font
/// size are one world unit. Setting the same text again costs nothing.
class Label : public Touchable, public SizedContent, public PointerHandler {
public:
    static constexpr const char* kMainField = "text";

    Label();
    ~Label() override;

    const std::string& Text() const { return text; }  ///< as it was set, including marks
    void SetText(std::string_view text);
    void SetMarks(TextMarks marks);
    float FontSize() const { return fontSize; }
    void SetFontSize(float size);
    /// Uses the largest font size in this range at which the text fits its box.
    void SetAutoSize(float minSize, float maxSize);
    /// Returns the font size in use: `FontSize` or, with automatic size, the one that fits the box.
    float ShownSize() const;
    TextAlign Align() const { return align; }
    void SetAlign(TextAlign align);
    bool Wraps() const { return wraps; }
    void SetWraps(bool wraps);
    void SetFont(std::shared_ptr<Font> font);  ///< null selects the game's default font

    /// Chooses whether the box is as wide and as high as the text. A layout around the label can override this.
    void SetFits(bool width, bool height);
    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    float PreferredHeight() const;  ///< at the current width
    bool FitsWidth() const override { return fitsWidth; }
    bool FitsHeight() const override { return fitsHeight; }

    /// Counts the characters without marks; a picture counts as one.
    int CharacterCount() const;
    /// Shows only the first `count` characters, at the same positions as in the whole text; -1 shows all.
    void SetVisibleCount(int count);
    int VisibleCount() const { return visibleCount; }

    /// Raised when a link is clicked; for "[-12#Sword]", `name` is "Sword" and `id` is -12.
    Event<void(const std::string& name, int id)> linkPressed;

    /// Returns the characters with their positions, which `SetGlyphs` can change. The label places them again when its
    /// text or box changes, or when `Rebuild` is called.
    const std::vector<TextGlyph>& Glyphs() const;
    void SetGlyphs(std::vector<TextGlyph> glyphs);
    void Rebuild();

    /// Finds a picture for use inside a text, by the name of its asset.
    static std::shared_ptr<Picture> FindPicture(std::string_view name);

    void Build(Geometry& out, const Affine& place) override;
    Rect LocalBounds() const override;
    unsigned PointerUses() const override;
    void PointerClick(const PointerEvent& event) override;

private:
    TextLayout& Layout() const;
    TextSetting Setting(float size, float width) const;
    float BoxWidth() const;
    Rect Box() const;
    float Unit() const;  ///< length of one unit of font size in the label's coordinates
    void Place() const;
    void AddGlyphs(Geometry& out, const Affine& place, float wider, const Color* outline) const;
    void Changed();
    template <class Value>
    void Change(Value& value, const Value& newValue) {
        if (value == newValue) return;
        value = newValue;
        Changed();
    }

    std::string text;
    std::shared_ptr<Font> font;
    float fontSize = 24;
    TextAlign align = TextAlign::Center;
    TextMarks marks = TextMarks::All;
    bool wraps = true;
    float lineSpacing = 1;  ///< relative to the font's own spacing
    bool autoSize = false;
    float minSize = 10, maxSize = 40;
    bool fitsWidth = false, fitsHeight = false;
    int visibleCount = -1;

    // Cache, computed when first needed.
    mutable std::unique_ptr<TextLayout> layout;
    mutable std::vector<TextGlyph> glyphs;  ///< laid out for the box `placedIn`
    mutable std::optional<Rect> placedIn;
    mutable float shownSize = 0;  ///< automatic font size for a box of the size `sizedFor`; 0 if not computed yet
    mutable Vec2 sizedFor;

    BOOST_DESCRIBE_CLASS(Label, (Touchable),
                         (text, font, fontSize, align, marks, wraps, lineSpacing, autoSize, minSize, maxSize, fitsWidth,
                          fitsHeight, visibleCount),
                         (), ())
};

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

/// Where a text stands in its box.
enum class TextAlign : int { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };
BOOST_DESCRIBE_ENUM(TextAlign, UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight)

/// Which marks of a text count; the rest shows as typed.
enum class TextMarks : int {
    All,    ///< the game's own texts: colours, sizes, pictures and links
    Links,  ///< texts of other players that may link something
    None,   ///< plain text: names and everything else that players write
};
BOOST_DESCRIBE_ENUM(TextMarks, All, Links, None)

/// One character as it is drawn, in the label's own space.
struct TextGlyph {
    char32_t character = 0;
    bool isVisible = false;  ///< not a blank
    float baseline = 0;
    Vec2 corners[4];  ///< bottom-left, top-left, top-right, bottom-right
};

/// Text in a window or in the world. Outside of a canvas its size counts 100 units to a world unit, as inside, and it
/// stands around its object. Writing what it already says costs nothing, and it can be measured at any time, also
/// hidden and without a window.
class Label : public Touchable, public SizedContent, public PointerHandler {
public:
    static constexpr const char* kMainField = "text";

    Label();
    ~Label() override;

    const std::string& Text() const { return text; }  ///< as it was set, with its marks
    void SetText(std::string_view text);
    void SetMarks(TextMarks marks);
    float FontSize() const { return fontSize; }
    void SetFontSize(float size);
    /// Takes the largest size between these two at which the text fits its box.
    void SetAutoSize(float minSize, float maxSize);
    /// The size that the text is drawn with.
    float ShownSize() const;
    TextAlign Align() const { return align; }
    void SetAlign(TextAlign align);
    bool Wraps() const { return wraps; }
    void SetWraps(bool wraps);
    void SetFont(std::shared_ptr<Font> font);  ///< none: the game's font

    /// Makes the box as large as the text, now and after each change.
    void SetFits(bool width, bool height);
    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    float PreferredHeight() const;  ///< at its present width
    bool FitsWidth() const override { return fitsWidth; }
    bool FitsHeight() const override { return fitsHeight; }

    /// Characters that can be seen, without marks; a picture counts as one.
    int CharacterCount() const;
    /// Shows only the first ones, for typing; the text is laid out as a whole. -1: all.
    void SetVisibleCount(int count);
    int VisibleCount() const { return visibleCount; }

    /// A link such as "[-12#Sword]" was pressed: its name and its number.
    Event<void(const std::string& name, int id)> linkPressed;

    /// The characters where they are drawn. Moved corners stay until the text is laid out anew, which `Rebuild` forces.
    const std::vector<TextGlyph>& Glyphs() const;
    void SetGlyphs(std::vector<TextGlyph> glyphs);
    void Rebuild();

    /// A picture inside a text, by the name of its asset.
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
    float Unit() const;  ///< length of one unit of the font size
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
    float lineSpacing = 1;  ///< 1: as the font has it
    bool autoSize = false;
    float minSize = 10, maxSize = 40;
    bool fitsWidth = false, fitsHeight = false;
    int visibleCount = -1;

    // Worked out when somebody asks.
    mutable std::unique_ptr<TextLayout> layout;  ///< of the present text
    mutable std::vector<TextGlyph> glyphs;       ///< placed in this box
    mutable std::optional<Rect> placedIn;
    mutable float shownSize = 0;  ///< 0: not known
    mutable Vec2 sizedFor;

    BOOST_DESCRIBE_CLASS(Label, (Touchable),
                         (text, font, fontSize, align, marks, wraps, lineSpacing, autoSize, minSize, maxSize, fitsWidth,
                          fitsHeight, visibleCount),
                         (), ())
};

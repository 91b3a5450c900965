#include "engine/text/font.h"

#include <ft2build.h>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include <unicode/uchar.h>

#include <algorithm>
#include <charconv>
#include <filesystem>

#include "engine/base/describe.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/draw/pages.h"
#include "engine/text/distances.h"

namespace {

constexpr std::string_view kDefaultFont = "Font/PingFang Bold";

/// Splits "name.ttc:2" into the file's name and the number of a font face inside it.
std::pair<std::string, int> SplitFace(const std::string& file) {
    const std::size_t colon = file.rfind(':');
    int face = 0;
    if (colon == std::string::npos) return {file, 0};
    std::from_chars(file.data() + colon + 1, file.data() + file.size(), face);
    return {file.substr(0, colon), face};
}

bool IsBlank(char32_t character) {
    return u_isISOControl(static_cast<UChar32>(character)) || u_isUWhiteSpace(static_cast<UChar32>(character));
}
/// True for characters that take no space, such as the skin colour after an emoji.
bool IsWithoutWidth(char32_t character) {
    return u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT) ||
           u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_EMOJI_MODIFIER) || character == '\n';
}

}  // namespace

/// The font files, in order. Each is opened only when a character is missing in all files before it.
class Font::Faces {
public:
    explicit Faces(const std::vector<std::string>& files) : closed(files.rbegin(), files.rend()) {
        FT_Init_FreeType(&library);
        if (!OpenNext()) LogError(Format("no font file opens: {0}", files.empty() ? "none is named" : files.front()));
    }
    ~Faces() { FT_Done_FreeType(library); }
    Faces(const Faces&) = delete;

    /// Returns the first font that has the character. If none has it, returns the first font, which draws an empty box.
    /// Returns null if no font is open.
    FT_Face With(char32_t character) {
        for (std::size_t i = 0; i < opened.size() || OpenNext(); ++i) {
            if (FT_Get_Char_Index(opened[i], character) != 0) return opened[i];
        }
        return opened.empty() ? nullptr : opened.front();
    }

private:
    bool OpenNext() {
        while (!closed.empty()) {
            const auto [path, index] = SplitFace(closed.back());
            closed.pop_back();
            FT_Face face = nullptr;
            if (!std::filesystem::exists(path) || FT_New_Face(library, path.c_str(), index, &face) != 0) continue;
            FT_IS_SCALABLE(face) ? FT_Set_Pixel_Sizes(face, 0, kPixels) : FT_Select_Size(face, 0);
            opened.push_back(face);
            return true;
        }
        return false;
    }

    FT_Library library = nullptr;
    std::vector<std::string> closed;  ///< files that are not opened yet, the next one last
    std::vector<FT_Face> opened;
};

namespace {

/// Returns the distance to the next character, relative to the font size.
float AdvanceOf(FT_Face face, char32_t character) {
    FT_Fixed advance = 0;
    const bool isScalable = FT_IS_SCALABLE(face);
    FT_Get_Advance(face, FT_Get_Char_Index(face, character), isScalable ? FT_LOAD_NO_SCALE : FT_LOAD_COLOR, &advance);
    return static_cast<float>(advance) /
           static_cast<float>(isScalable ? face->units_per_EM : face->size->metrics.y_ppem << 16);
}

/// Converts a character's bitmap into a signed distance field, in the alpha channel.
Pixels Distances(const FT_Bitmap& bitmap, float weight) {
    constexpr int kRange = Font::kRange;
    const int width = static_cast<int>(bitmap.width) + 2 * kRange, height = static_cast<int>(bitmap.rows) + 2 * kRange;
    std::vector<std::uint8_t> coverage(static_cast<std::size_t>(width) * height);
    // Flip the rows: the bitmap begins with its top row, `Pixels` with the bottom row.
    for (int y = 0; y < static_cast<int>(bitmap.rows); ++y) {
        std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width,
                    &coverage[static_cast<std::size_t>(height - 1 - kRange - y) * width + kRange]);
    }
    const std::vector<float> distances = DistancesToEdge(coverage, width, kRange);
    Pixels pixels(width, height);
    for (std::size_t i = 0; i < distances.size(); ++i) {
        const float inside = Clamp01(0.5f + (distances[i] + weight * Font::kPixels) / (2 * kRange));
        pixels.data[i] = {255, 255, 255, static_cast<std::uint8_t>(inside * 255 + 0.5f)};
    }
    return pixels;
}

/// Converts an emoji's bitmap to `Pixels` of half its size, which is still sharp enough for every text.
Pixels Coloured(const FT_Bitmap& bitmap) {
    Pixels pixels(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < pixels.height; ++y) {
        const std::uint8_t* from = bitmap.buffer + (pixels.height - 1 - y) * bitmap.pitch;
        // The bytes are blue, green, red and alpha. The colours are premultiplied by alpha.
        for (int x = 0; x < pixels.width; ++x, from += 4) {
            const int alpha = std::max<int>(from[3], 1);
            const auto plain = [&](int value) { return static_cast<std::uint8_t>(std::min(255, value * 255 / alpha)); };
            pixels.At(x, y) = {plain(from[2]), plain(from[1]), plain(from[0]), from[3]};
        }
    }
    return pixels.Shrunk(std::max(1, pixels.width / 2), std::max(1, pixels.height / 2));
}

}  // namespace

Font::Font(FontSettings settings) : settings(std::move(settings)) {}
Font::~Font() = default;

const std::shared_ptr<Font>& Font::Default() {
    static const auto font = [] {
        auto loaded = LoadResource<Font>(kDefaultFont);
        return loaded ? loaded : std::make_shared<Font>(FontSettings());
    }();
    return font;
}

Font::Glyph& Font::Find(char32_t character) {
    const auto [found, isNew] = glyphs.try_emplace(character);
    Glyph& glyph = found->second;
    if (!isNew) return glyph;
    if (!faces) faces = std::make_unique<Faces>(settings.files);
    if (IsWithoutWidth(character)) {
        glyph.isDrawn = true;
    } else if (const FT_Face face = faces->With(character)) {
        glyph.advance = AdvanceOf(face, character);
    } else {
        glyph.advance = 1;
        glyph.isDrawn = true;
    }
    return glyph;
}

const Font::Glyph& Font::Drawn(char32_t character) {
    Glyph& glyph = Find(character);
    if (!glyph.isDrawn) Draw(character, glyph);
    return glyph;
}

void Font::Draw(char32_t character, Glyph& glyph) {
    glyph.isDrawn = true;
    if (IsBlank(character)) return;
    const FT_Face face = faces->With(character);
    const FT_GlyphSlot slot = face->glyph;
    glyph.isPicture = !FT_IS_SCALABLE(face);
    const auto how = glyph.isPicture ? FT_LOAD_COLOR : FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP;
    if (FT_Load_Char(face, character, how | FT_LOAD_RENDER) != 0 || slot->bitmap.width == 0) return;

    const PageArea area =
        Pages::Add(glyph.isPicture ? Coloured(slot->bitmap) : Distances(slot->bitmap, settings.weight));
    glyph.page = area.page;
    glyph.uv = area.Uv();
    const int margin = glyph.isPicture ? 0 : kRange, rows = static_cast<int>(slot->bitmap.rows);
    const float scale = 1 / static_cast<float>(face->size->metrics.y_ppem);
    glyph.box = {static_cast<float>(slot->bitmap_left - margin) * scale,
                 static_cast<float>(slot->bitmap_top - rows - margin) * scale,
                 static_cast<float>(static_cast<int>(slot->bitmap.width) + 2 * margin) * scale,
                 static_cast<float>(rows + 2 * margin) * scale};
}

BOOST_DESCRIBE_STRUCT(FontSettings, (), (files, weight, ascent, descent))

static const AssetReader reader{typeid(Font), ".json",
                                [](std::string_view, std::string_view, std::string bytes) -> std::shared_ptr<Asset> {
                                    return std::make_shared<Font>(FromJson<FontSettings>(bytes));
                                }};

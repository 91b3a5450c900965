#include "engine/text/font.h"

#include <ft2build.h>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include FT_OUTLINE_H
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

/// A file name with the number of its face: "name.ttc:2".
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
bool IsWithoutWidth(char32_t character) {
    return u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT) ||
           character == '\n';
}

}  // namespace

/// The font file, opened.
struct Font::Face {
    FT_Library library = nullptr;
    FT_Face face = nullptr;

    explicit Face(const std::vector<std::string>& files) {
        FT_Init_FreeType(&library);
        for (const std::string& file : files) {
            const auto [path, index] = SplitFace(file);
            if (std::filesystem::exists(path) && FT_New_Face(library, path.c_str(), index, &face) == 0) {
                FT_Set_Pixel_Sizes(face, 0, kPixels);
                return;
            }
        }
        LogError(Format("no font file found: {0}", files.empty() ? std::string("none is named") : files.front()));
    }
    ~Face() { FT_Done_FreeType(library); }
    Face(const Face&) = delete;
};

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
    if (!face) face = std::make_unique<Face>(settings.files);
    if (IsWithoutWidth(character)) {
        glyph.isDrawn = true;
    } else if (face->face) {
        FT_Fixed advance = 0;
        FT_Get_Advance(face->face, FT_Get_Char_Index(face->face, character), FT_LOAD_NO_SCALE, &advance);
        glyph.advance = static_cast<float>(advance) / static_cast<float>(face->face->units_per_EM);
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
    const FT_GlyphSlot slot = face->face->glyph;
    if (FT_Load_Char(face->face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return;

    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.width == 0) return;

    const FT_Bitmap& bitmap = slot->bitmap;
    const int width = static_cast<int>(bitmap.width) + 2 * kRange, height = static_cast<int>(bitmap.rows) + 2 * kRange;
    std::vector<std::uint8_t> coverage(static_cast<std::size_t>(width) * height);
    for (int y = 0; y < static_cast<int>(bitmap.rows); ++y) {  // the file's rows run from the top
        std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width,
                    &coverage[static_cast<std::size_t>(height - 1 - kRange - y) * width + kRange]);
    }
    const std::vector<float> distances = DistancesToEdge(coverage, width, kRange);
    const float offset = settings.weight * kPixels;
    Pixels pixels(width, height);
    for (std::size_t i = 0; i < distances.size(); ++i) {
        const float inside = Clamp01(0.5f + (distances[i] + offset) / (2 * kRange));
        pixels.data[i] = {255, 255, 255, static_cast<std::uint8_t>(inside * 255 + 0.5f)};
    }
    const PageArea area = Pages::Add(pixels);
    glyph.page = area.page;
    glyph.uv = area.Uv();
    constexpr float kScale = 1.0f / kPixels;
    glyph.box = {static_cast<float>(slot->bitmap_left - kRange) * kScale,
                 static_cast<float>(slot->bitmap_top - static_cast<int>(bitmap.rows) - kRange) * kScale,
                 static_cast<float>(width) * kScale, static_cast<float>(height) * kScale};
}

BOOST_DESCRIBE_STRUCT(FontSettings, (), (files, weight, ascent, descent))

static const AssetReader reader{typeid(Font), ".json",
                                [](std::string_view, std::string_view, std::string bytes) -> std::shared_ptr<Asset> {
                                    return std::make_shared<Font>(FromJson<FontSettings>(bytes));
                                }};

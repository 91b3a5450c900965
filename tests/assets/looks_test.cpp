/*
 * Checks that map objects and islanders have pictures, and that pictures made from a shared
 * drawing differ only where they should. Sprites are loaded by name through the atlas manager, and
 * the tests read single pixels or sizes from them. One test also pastes the pictures of the map
 * objects onto a sheet for viewing.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "engine/draw/picture.h"
#include "windows/window_scene.h"

namespace {

struct Looks : WindowScene, testing::Test {
    static std::shared_ptr<Picture> Of(int id) { return UISpriteAtlasMgr::LoadSprite(std::to_string(id), ""); }
};

/// Pastes a drawing at the bottom centre of a square of the sheet, and shrinks it if it is too large.
void Paste(Pixels drawn, Pixels& sheet, int left, int bottom, int side) {
    const int longer = std::max(drawn.width, drawn.height);
    // The longer side becomes the side of the square and the other keeps the proportion: 300 x 200
    // in a square of 150 becomes 150 x 100.
    if (longer > side) drawn = drawn.Shrunk(drawn.width * side / longer, drawn.height * side / longer);
    for (int y = 0; y < drawn.height; ++y) {
        for (int x = 0; x < drawn.width; ++x) {
            const Pixel top = drawn.At(x, y);
            Pixel& below = sheet.At(left + (side - drawn.width) / 2 + x, bottom + y);
            for (const auto channel : {&Pixel::r, &Pixel::g, &Pixel::b}) {
                // Mixes by the drawing's alpha: 200 with alpha 128 over 100 gives (25,600 +
                // 12,700) / 255 = 150. The sheet's own alpha is left alone, so it stays opaque.
                below.*channel =
                    static_cast<std::uint8_t>((top.*channel * top.a + below.*channel * (255 - top.a)) / 255);
            }
        }
    }
}

/// Checks that every object has a picture. Also saves all pictures side by side, as objects.png in the build's folder
/// "windows".
TEST_F(Looks, EveryObjectHasAPicture) {
    constexpr int kSide = 150, kColumns = 13;
    const auto rows = TableDataMgr::GetAllMapObjectDatas();
    // The added row makes room for a last row that is not full: 27 pictures need 27 / 13 + 1 = 3
    // rows.
    Pixels sheet(kSide * kColumns, kSide * (static_cast<int>(rows.size()) / kColumns + 1), {196, 226, 160, 255});
    for (int i = 0; const auto& row : rows) {
        const auto picture = Of(row->id);
        ASSERT_TRUE(picture) << row->id << " needs a line in content/looks.json";
        // Heights count from the bottom, so the subtraction puts the first row at the top. Picture
        // 14 goes to column 1, left edge 150, in the second row.
        Paste(picture->Read(), sheet, i % kColumns * kSide, sheet.height - (i / kColumns + 1) * kSide, kSide);
        ++i;
    }
    WriteFile(PICTURE_DIR "/objects.png", EncodePng(sheet));
}

TEST_F(Looks, EveryIslanderHasALargePortrait) {
    for (const auto& row : TableDataMgr::GetAllCharacterDates()) {
        const auto portrait = UISpriteAtlasMgr::LoadSprite("role_portrait_" + std::to_string(row->id), "");
        ASSERT_TRUE(portrait) << row->id;
        EXPECT_NEAR(portrait->Size().y, 260, 2);
    }
}

TEST(Pictures, HaveUniqueNames) {
    std::map<std::string, std::string> paths;
    // The map is keyed by file name without folder and extension, so equal names in different
    // folders collide.
    for (const std::string& path : ListFiles(SOURCE_DIR "/content/pictures", "*.svg", true)) {
        const auto [first, isNew] = paths.emplace(std::filesystem::path(path).stem(), path);
        EXPECT_TRUE(isNew) << path << " hides " << first->second << ": a picture is found by its bare name";
    }
}

TEST_F(Looks, SharedDrawingChangesOnlyTheNamedColourAndTheSize) {
    const Pixels green = Of(50101)->Read(), pink = Of(50201)->Read();
    // Sample points as fractions of the size, so they do not depend on the resolution. The pattern
    // must differ in colour between the two creatures, while the shell must match exactly.
    const int middle = green.width / 2, shell = green.height * 2 / 3, pattern = green.height / 4;
    EXPECT_GT(green.At(middle, pattern).g, green.At(middle, pattern).r);
    EXPECT_GT(pink.At(middle, pattern).r, pink.At(middle, pattern).g);
    EXPECT_EQ(green.At(middle / 2, shell), pink.At(middle / 2, shell));
    const Pixels stranger = UISpriteAtlasMgr::LoadSprite("role_button_92801_1", "")->Read();
    const Pixel coat = stranger.At(stranger.width / 3, stranger.height / 4);
    // Compares red with green and red with blue at once; grey means that all three are equal.
    EXPECT_EQ(std::pair(coat.r, coat.r), std::pair(coat.g, coat.b)) << "a creature that was not met yet is grey";
    EXPECT_NEAR(Of(62403)->Local().height / Of(62402)->Local().height, 1.2, 0.02);
}

TEST_F(Looks, SkinsReplaceSeveralColours) {
    const auto redPixels = [](std::string_view name) {
        const Pixels drawn = UISpriteAtlasMgr::LoadSprite(name, "")->Read();
        int count = 0;
        for (int y = 0; y < drawn.height; ++y) {
            for (int x = 0; x < drawn.width; ++x) {
                const Pixel pixel = drawn.At(x, y);
                // Counts opaque pixels whose red is more than twice the green and twice the blue.
                // Half-transparent edges are left out.
                count += pixel.a == 255 && pixel.r > 2 * pixel.g && pixel.r > 2 * pixel.b;
            }
        }
        return count;
    };
    EXPECT_GT(redPixels("50310"), 1000) << "the Emberwing's wings and crest";
    EXPECT_LT(redPixels("50310_5031"), 50) << "the skin's are blue; only a gem has a red edge";
}

}  // namespace

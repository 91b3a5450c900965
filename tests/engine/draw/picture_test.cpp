/*
 * Tests the way of a picture from a file to the texture pages: decoding and encoding pixels,
 * shrinking and comparing them, finding room on a page, and reading a picture back from it. Most
 * expected values are recomputed from a seed or follow from small numbers. The room for areas is
 * tested without any drawing, by taking and freeing at random, while the test with several pages
 * needs the renderer.
 */
#include <filesystem>
#include <random>

#include "engine/draw/drawing.h"
#include "engine/draw/room.h"

namespace {
// The same seed gives the same pixels, so a test can create its expected picture again instead of
// keeping a copy.
Pixels Noise(int width, int height, unsigned seed) {
    std::mt19937 random(seed);
    Pixels pixels(width, height);
    for (Pixel& p : pixels.data) {
        const auto value = random();
        p = {static_cast<std::uint8_t>(value), static_cast<std::uint8_t>(value >> 8),
             static_cast<std::uint8_t>(value >> 16), 255};
    }
    return pixels;
}

TEST(Pixels, AreKeptByFilesAndStartWithTheBottomRow) {
    Pixels pixels = Noise(37, 11, 1);
    // One pixel that is not opaque shows that alpha and the colour below it survive too.
    pixels.At(0, 0).a = 90;
    const Pixels back = DecodePixels(EncodePng(pixels));
    EXPECT_EQ(back.data, pixels.data);
    EXPECT_EQ(back.width, 37);

    Pixels smooth(64, 32, {200, 100, 50, 255});
    // JPEG loses detail, so even a single flat colour may come back slightly different.
    EXPECT_LE(ComparePixels(DecodePixels(EncodeJpeg(smooth)), smooth, 0).largest, 4);

    const std::string drawing = R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10">
        <rect width="20" height="5" fill="#ff0000"/></svg>)";
    // A drawing counts its rows from the top, Pixels from the bottom. The rectangle in the upper 5
    // of 10 rows therefore fills the rows 5 to 9 here.
    EXPECT_EQ(DecodePixels(drawing).At(10, 8), kRed) << "the upper half";
    EXPECT_EQ(DecodePixels(drawing).At(10, 2).a, 0);
    // The second argument enlarges a drawing, from 20 to 40 pixels, but leaves a PNG as it is.
    EXPECT_EQ(DecodePixels(drawing, 2).width, 40);
    EXPECT_EQ(DecodePixels(EncodePng(pixels), 2).density, 1);

    const std::string png = EncodePng(pixels);
    std::string huge = png;
    // The bytes 16 to 19 of a PNG hold its width, highest byte first, so this claims 65536 pixels.
    // The length 4 is needed because the text contains zero bytes.
    huge.replace(16, 4, std::string("\x00\x01\x00\x00", 4));
    EXPECT_EQ(MakePicture(drawing), nullptr) << "a drawing from outside could demand any size";
    EXPECT_NE(MakePicture(png), nullptr);
    for (const std::string& bad : {std::string(), png.substr(0, 40), std::string(500, 'x'), huge}) {
        EXPECT_TRUE(DecodePixels(bad).Empty());
    }
}

TEST(Pixels, ShrinkingAveragesThem) {
    Pixels pixels(4, 2, {255, 0, 0, 255});
    pixels.At(3, 0) = pixels.At(3, 1) = {0, 255, 0, 0};  // invisible, so the colour must not affect the result
    const Pixels half = pixels.Shrunk(2, 1);
    EXPECT_EQ(half.At(0, 0), kRed);
    // The alpha is the mean of 255 and 0, cut to 127. The colours are weighted by alpha, so the
    // invisible green adds nothing.
    EXPECT_EQ(half.At(1, 0), (Pixel{255, 0, 0, 127}));
}

TEST(Pixels, ComparisonWithAFileSavesPicturesOfTheDifference) {
    // The process number keeps test runs at the same time apart.
    const auto folder = std::filesystem::temp_directory_path() / ("comparison" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const std::string file = folder / "a.png";
    Pixels pixels = Noise(100, 100, 1);
    EXPECT_THAT(CompareWithFile(pixels, file), testing::HasSubstr("no picture"));
    // The first comparison has saved the actual picture. Renaming it makes it the expected one.
    std::filesystem::rename(folder / "a.actual.png", file);
    EXPECT_EQ(CompareWithFile(pixels, file), "");
    for (int i = 0; i < 30; ++i) pixels.At(50, i).r ^= 128;
    EXPECT_THAT(CompareWithFile(pixels, file), testing::HasSubstr("30 pixels differ"));
    EXPECT_TRUE(std::filesystem::exists(folder / "a.difference.png"));
    // 30 of 10000 pixels are 0.3%, which is below the accepted 1%.
    EXPECT_EQ(CompareWithFile(pixels, file, 8, 0.01f), "");
    std::filesystem::remove_all(folder);
}

TEST(PageRoom, AreasNeverOverlapAndCanBeFreed) {
    constexpr int kSize = 256;
    PageRoom room(kSize);
    struct Taken {
        int x, y, width, height;
    };
    std::vector<Taken> taken;
    std::mt19937 random(3);
    const auto upTo = [&](std::size_t most) { return static_cast<int>(random() % most); };
    for (int i = 0; i < 3000; ++i) {
        // Two of five turns free an area, so gaps of many sizes appear between the taken ones.
        if (!taken.empty() && upTo(5) < 2) {
            const auto at = taken.begin() + upTo(taken.size());
            room.Free(at->x, at->y, at->width);
            taken.erase(at);
            continue;
        }
        const int width = 4 + upTo(50), height = 4 + upTo(40);
        const auto place = room.Take(width, height);
        // A full page is a normal result here. Later turns free some room again.
        if (!place) continue;
        ASSERT_LE(place->x + width, kSize);
        ASSERT_LE(place->y + height, kSize);
        // Two areas overlap if, on both axes, each starts before the other ends. Areas that only
        // touch are fine.
        for (const Taken& t : taken) {
            ASSERT_FALSE(place->x < t.x + t.width && t.x < place->x + width && place->y < t.y + t.height &&
                         t.y < place->y + height);
        }
        taken.push_back({place->x, place->y, width, height});
    }
    for (const Taken& t : taken) room.Free(t.x, t.y, t.width);
    EXPECT_TRUE(room.Take(kSize, kSize)) << "the empty page is one piece again";
}

TEST_F(Drawing, PagesGrowAndPicturesKeepTheirPixels) {
    std::vector<std::shared_ptr<Picture>> pictures;
    for (unsigned i = 0; i < 9; ++i) {
        pictures.push_back(std::make_shared<Picture>(Noise(900, 900, i)));
        AddSprite({}).SetPicture(pictures.back());
        // A frame after each picture lets the pages grow while earlier pictures are already in
        // use.
        RunFrame();
    }
    EXPECT_GE(Pages::Count(), 3);
    for (unsigned i = 0; i < 9; ++i) EXPECT_EQ(pictures[i]->Read().data, Noise(900, 900, i).data) << i;

    const Picture large(Pixels(5000, 100, kRed));
    EXPECT_EQ(large.Size(), (Vec2{5000, 100})) << "the game must see the picture's original size";
    EXPECT_LE(large.Uv().width, 1);
}

TEST(Picture, TakesPivotBorderAndScaleFromTheDrawing) {
    GameWindow::Resize(2668, 1500);
    const auto picture = MakePicture(R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"
        data-pivot="0.5 0" data-border="1 2 3 4" data-unit="50"><rect width="9" height="9"/></svg>)",
                                     true);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Size(), (Vec2{40, 20}));
    EXPECT_EQ(picture->Read().width, 80) << "sharp in a large window";
    EXPECT_EQ(picture->Border(), (Padding{1, 2, 3, 4}));
    // With 50 pixels per unit the size is 0.8 by 0.4. The pivot is in the middle of the lower
    // edge, so the left side is at -0.4 and the bottom at 0.
    EXPECT_EQ(picture->Local(), (Rect{-0.4f, 0, 0.8f, 0.4f}));
}
}  // namespace

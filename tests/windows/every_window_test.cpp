/*
 * Opens the game's UI layouts, with sample data, on three screen shapes and fails if a text leaves
 * its box, an id has no text, or the English game shows Chinese words that no sample contains.
 * These checks walk the live scene from its roots, so they judge whatever is shown at that moment.
 * On one of the screens, the window is also described as lines of text and compared with a record
 * on disk, which is how unintended changes come to light. Two smaller tests put long names into
 * items of lists, and find records whose layout is gone.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <optional>
#include <set>
#include <sstream>

#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/regex.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "missing_pictures.h"
#include "ui/widgets/text_id.h"
#include "windows/all_windows.h"
#include "windows/window_record.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

namespace {

/// Describes each text that does not fit into its box.
std::vector<std::string> TextsOutsideTheirBox() {
    std::vector<std::string> found;
    for (const SceneObject* root : Scene::Roots()) {
        for (Label* label : root->GetAllBelow<Label>()) {
            const Rect box = label->Object().GetRectangle()->Local();
            // Lets a glyph stick out by less than a fifth of the text's size: at size 30, by less
            // than 6 units on each side.
            const float spare = label->ShownSize() * 0.2f;
            // Corners 0 and 2 lie opposite each other, so these two are enough to test all four
            // sides. A label without visible glyphs always fits.
            const bool fits = std::ranges::all_of(label->Glyphs(), [&](const TextGlyph& glyph) {
                return !glyph.isVisible ||
                       (glyph.corners[0].x > box.x - spare && glyph.corners[0].y > box.y - spare &&
                        glyph.corners[2].x < box.Max().x + spare && glyph.corners[2].y < box.Max().y + spare);
            });
            if (!fits) found.push_back(label->Object().Name() + ": " + label->Text());
        }
    }
    return found;
}

/// Returns the ids of texts that are missing in the current language.
std::vector<int> IdsWithoutText() {
    std::vector<int> found;
    for (const SceneObject* root : Scene::Roots()) {
        for (const TextId* text : root->GetAllBelow<TextId>(true)) {
            if (L10NMgr::GetText(text->Id()).empty()) found.push_back(text->Id());
        }
    }
    return found;
}

// Matches a run of Chinese characters. Spaces, digits and punctuation end the run, so "你好,世界"
// counts as two words.
constexpr const char* kChinese = "[一-龥]+";

/// Returns the Chinese words that may appear in the English game: those in the samples, which stand for texts from the
/// server or other players, and the Chinese name of the language.
const std::set<std::string, std::less<>>& SamplesWords() {
    // Reads the samples only once, at the first call, because `ChineseTexts` asks for this set
    // again for each word that it finds.
    static const std::set<std::string, std::less<>> all = [] {
        std::set<std::string, std::less<>> words;
        for (const std::string& file : ListFiles(SOURCE_DIR "/tests", "*samples.cpp", true)) {
            // Joins string literals that are split in the source: "你" followed by "好" on the next
            // line becomes "你好", the word that the label shows. Unjoined, the set would hold only
            // the two halves, and the whole word would be reported.
            const std::string text = TextPattern("\"\\s*\"").Replace(ReadFile(file), "");
            for (const TextMatch& word : TextPattern(kChinese).All(text)) words.emplace(word.groups[0]);
        }
        words.insert(L10NMgr::GetCountryName(LanguageTypeEnum::Chinese));
        return words;
    }();
    return all;
}

/// Returns the Chinese texts that are still shown when the game runs in English. To translate such a text, pass it
/// through `InGameLanguage`.
std::vector<std::string> ChineseTexts() {
    static const TextPattern chinese(kChinese);
    std::vector<std::string> found;
    for (const SceneObject* root : Scene::Roots()) {
        for (const Label* label : root->GetAllBelow<Label>()) {
            const auto words = chinese.All(label->Text());
            // Each word must equal a word of the samples as a whole; a part of a longer one is not
            // enough. A text without Chinese has no words and passes.
            if (!std::ranges::all_of(words,
                                     [](const TextMatch& word) { return SamplesWords().contains(word.groups[0]); }))
                found.push_back(label->Object().Name() + ": " + label->Text());
        }
    }
    return found;
}

/// Returns the first active object with this name; null if there is none.
const SceneObject* FindActive(std::span<SceneObject* const> objects, const std::string& name) {
    // Searches depth first: an object comes before its children, and all its descendants come
    // before its next sibling.
    for (const SceneObject* object : objects) {
        if (object->Name() == name && object->IsActiveInTree()) return object;
        if (const SceneObject* found = FindActive(object->Children(), name)) return found;
    }
    return nullptr;
}

constexpr const char* kRecords = SOURCE_DIR "/tests/windows/records";

std::vector<std::string> SortedLines(const std::string& text) {
    std::vector<std::string> lines;
    std::istringstream in(text);
    for (std::string line; std::getline(in, line);) lines.push_back(line);
    // `set_difference` needs sorted input. Sorting also means that a record whose lines merely
    // changed places counts as unchanged.
    std::ranges::sort(lines);
    return lines;
}

/// Returns the lines that only one of the records contains, sorted by the objects that they describe. "-" marks lines
/// of `before`, "+" lines of `now`.
std::vector<std::string> DifferentLines(const std::string& before, const std::string& now) {
    const auto old = SortedLines(before), current = SortedLines(now);
    std::vector<std::string> removed, added, all;
    std::ranges::set_difference(old, current, std::back_inserter(removed));
    std::ranges::set_difference(current, old, std::back_inserter(added));
    for (const std::string& line : removed) all.push_back("- " + line);
    for (const std::string& line : added) all.push_back("+ " + line);
    // Sorts by the text between the mark and the next space: "- title 20" has the key "title".
    // Without such a space, the rest of the line is the key. The sort must be stable, so that for
    // the same object the "-" lines stay above the "+" lines.
    std::ranges::stable_sort(all, {}, [](const std::string& line) { return line.substr(2, line.find(' ', 2) - 2); });
    return all;
}

// {0} is the layout's name and {1} the differing lines. Each of those ends with a line break, so
// "First" begins a new line.
constexpr const char* kAdvice =
    R"({0} does not show what tests/windows/records/{0}.txt says (-: recorded, +: shown now):
{1}First correct whatever players should not see. Then update the file, read the difference, and commit it:
RECORD=1 build/dev/tests/test_windows --gtest_filter='*/{0}'
git add -N tests/windows/records; git diff HEAD tests/windows/records)";

/// Compares what the window shows with its record. With RECORD=1, updates the record instead.
void ExpectAsRecorded(const std::string& name) {
    const SceneObject* window = FindActive(Scene::Roots(), name);
    ASSERT_TRUE(window) << "the sample must show the window";
    const std::string file = std::string(kRecords) + "/" + name + ".txt";
    const std::string record = RecordOf(*window, LoadResource<Template>(name)->Root());
    // Only the presence of the variable counts, so RECORD=0 also updates the records.
    if (std::getenv("RECORD")) {
        // An empty record leaves no file behind. The comparison below treats a missing file as an
        // empty record, so both ways agree.
        std::filesystem::remove(file);
        if (!record.empty()) WriteFile(file, record);
        return;
    }
    const auto lines = DifferentLines(std::filesystem::exists(file) ? ReadFile(file) : "", record);
    if (lines.empty()) return;
    // Keeps the message short: of 9 differing lines, it prints 6 and then "and 3 more lines".
    constexpr std::size_t kPrinted = 6;
    std::string difference;
    for (std::size_t i = 0; i < std::min(lines.size(), kPrinted); ++i) difference += lines[i] + '\n';
    if (lines.size() > kPrinted) difference += Format("and {0} more lines\n", lines.size() - kPrinted);
    ADD_FAILURE() << Format(kAdvice, name, difference);
}

struct Screen {
    int width, height;
    std::string ending;  ///< appended to the picture's name
    LanguageTypeEnum language;
};
// Only the row with the empty ending is compared with the record, so records describe the Chinese
// game at 1334 x 750. Each row needs its own ending, otherwise its picture overwrites another one.
const Screen kScreens[] = {{1334, 750, "", LanguageTypeEnum::Chinese},
                           {1000, 750, "-4x3", LanguageTypeEnum::English},
                           {1750, 750, "-21x9", LanguageTypeEnum::Chinese}};

/// Each window must open, find every object that its class names, and show texts that fit. Look at the pictures in the
/// build's folder "windows" to check that a window is pretty and easy to understand.
class EveryWindow : public testing::TestWithParam<std::string> {};

TEST_P(EveryWindow, OpensAndFits) {
    std::vector<std::string> missing;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) {
        if (text.find("finds no objects for") != text.npos) missing.emplace_back(text);
    });
    GameWindow::Open({.offscreen = true});
    // skips the drawing, which would take most of this test's time without a graphics card
    std::optional<UnseenFrames> unseen(std::in_place);
    WindowScene scene;
    FailOnMissingPictures();
    const std::string& name = GetParam();
    ASSERT_TRUE(LoadResource<Template>(name));
    const bool isWindow = IsWindow(name);
    ASSERT_TRUE(isWindow || WindowSample::Has(name)) << "this layout is not a window, so it needs a sample";

    // Opens the window before any sample has run, and a second time to check that it can return
    // after it was hidden.
    for (int time = 0; isWindow && time < 2; ++time) {
        ASSERT_TRUE(UIMgr::ShowUI(name)) << "the window must open without data";
        scene.Settle();
        UIMgr::HideUI(name);
        scene.Settle();
    }
    for (const auto& [width, height, ending, language] : kScreens) {
        scene.Speak(language);
        GameWindow::Resize(width, height);
        // Removes the window after language and size have changed, so that the sample does not
        // reuse the one from the previous screen.
        UIMgr::DestoryUI(name);
        WindowSample::Open(name);
        scene.Settle();
        EXPECT_TRUE(!isWindow || UIMgr::IsOpen(name)) << "the window closed by itself, so it needs a sample";
        EXPECT_THAT(TextsOutsideTheirBox(), testing::IsEmpty()) << width << " x " << height;
        EXPECT_THAT(IdsWithoutText(), testing::IsEmpty());
        if (language == LanguageTypeEnum::English) EXPECT_THAT(ChineseTexts(), testing::IsEmpty());
        if (ending.empty()) ExpectAsRecorded(name);
        // Lets just this one frame be drawn, because the picture is read back from the screen;
        // afterwards drawing is skipped again.
        unseen.reset();
        Renderer::Draw();
        unseen.emplace();
        WriteFile(PICTURE_DIR "/" + name + ending + ".png", EncodePng(Renderer::ReadScreen()));
        if (isWindow) UIMgr::HideUI(name);
        scene.Settle();
    }
    SetLogCallback(nullptr);
    EXPECT_THAT(missing, testing::IsEmpty());
    EXPECT_THAT(TakeLoggedFailures(), testing::IsEmpty());
}

TEST(LongNames, FitIntoTheirBoxes) {
    const WindowScene scene;
    constexpr const char *kSpirit = "Grandmother Annabell of Green",
                         *kAlliance = "The Quiet Friends of the Little Garden by the Sea";
    // Each entry names a layout, the label in it that receives the text, and the text.
    const std::tuple<const char*, const char*, const char*> places[] = {
        {"LineUpItem", "nameText", kSpirit},      {"PlunderLineItem", "nameText", kSpirit},
        {"OutpostLineItem", "nameText", kSpirit}, {"CreatureCard", "nameText", kSpirit},
        {"UserInforUI", "leagueName", kAlliance}, {"LeaguePointsRankingItem", "nameText", kAlliance},
        {"LeagueItem", "nameText", kAlliance},    {"PlunderArenaRandItem", "leagueNameText", kAlliance}};
    for (const auto& [layout, place, name] : places) {
        for (Label* label : LoadResource<Template>(layout)->Create().GetAllBelow<Label>(true)) {
            if (label->Object().Name() == place) label->SetText(name);
        }
        // Checks the other labels too, with the texts that the layout gives them.
        EXPECT_THAT(TextsOutsideTheirBox(), testing::IsEmpty()) << layout;
    }
}

// `EveryWindow` looks up records by the names of layouts, so after a layout is renamed or deleted,
// nothing else would notice its old record.
TEST(WindowRecords, BelongToExistingWindows) {
    const std::vector<std::string> windows = AllWindows();
    for (const std::string& file : ListFiles(kRecords, "*.txt")) {
        const std::string name = std::filesystem::path(file).stem();
        EXPECT_EQ(std::ranges::count(windows, name), 1) << "delete tests/windows/records/" << name << ".txt";
    }
}

// The list of layouts is read when the tests are registered, so a new layout is tested without any
// change here. The layout's name ends the test's name, which the filter in `kAdvice` relies on.
INSTANTIATE_TEST_SUITE_P(Windows, EveryWindow, testing::ValuesIn(AllWindows()),
                         [](const auto& window) { return window.param; });

}  // namespace

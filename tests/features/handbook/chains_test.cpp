/*
 * Follows the merge table from object to object and checks that the main chains are long and that
 * their pictures grow. The same chains are then laid out on a sheet. Since the layout measures the
 * pictures of all chains, a missing one fails the test even when no picture is saved.
 */
#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "game/game.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Returns the merge chain that begins with `id`.
std::vector<int> ChainFrom(int id) {
    std::vector<int> chain{id};
    while (const auto merge = TableDataMgr::GetSingleMergeEventData(chain.back())) {
        // A target of 0 ends the chain, and so does one that is already in it; otherwise a ring
        // such as A, B, A would never end.
        if (merge->targetID == 0 || std::ranges::count(chain, merge->targetID) > 0) break;
        chain.push_back(merge->targetID);
    }
    return chain;
}

std::vector<std::vector<int>> AllChains() {
    std::set<int> firsts;
    for (const auto& merge : TableDataMgr::GetAllMergeEventDatas()) firsts.insert(merge->id);
    // What remains are objects that merge but that nothing merges into. A closed ring has no such
    // object and is left out.
    for (const auto& merge : TableDataMgr::GetAllMergeEventDatas()) firsts.erase(merge->targetID);
    std::vector<std::vector<int>> chains;
    for (const int first : firsts) chains.push_back(ChainFrom(first));
    return chains;
}

Vec2 SizeOf(int id) {
    const auto picture = PictureNamed(TextOf(id));
    EXPECT_TRUE(picture) << id;
    return picture ? picture->Size() : Vec2();
}

Image& Put(SceneObject& sheet, Vec2 middle, Vec2 size) {
    auto& image = SceneObject::Create("step", &sheet).Add<Image>();
    image.Object().GetOrAdd<Rectangle>().SetSize(size);
    image.Object().GetRectangle()->SetAnchoredPosition(middle);
    return image;
}

/// Draws all chains at the same scale, in rows that wrap like text.
void DrawChains(SceneObject& sheet) {
    constexpr float kScale = 0.225f, kLeft = -655, kRight = 660, kTop = 370, kGap = 26;
    Put(sheet, {}, {2000, 1000}).SetColor({0.72f, 0.88f, 0.62f, 1});
    const auto chains = AllChains();
    float top = kTop;
    for (auto next = chains.begin(); next != chains.end();) {
        std::vector<std::pair<int, float>> line;
        float x = kLeft, height = 0;
        for (; next != chains.end(); ++next, x += kGap) {
            float width = 0;
            for (const int id : *next) width += SizeOf(id).x * kScale;
            // The chain that no longer fits stays in `next` and opens the following row. An empty
            // row takes a chain of any width, as the outer loop would otherwise make no progress.
            if (!line.empty() && x + width > kRight) break;
            for (const int id : *next) {
                const Vec2 size = SizeOf(id) * kScale;
                line.emplace_back(id, x + size.x / 2);
                x += size.x;
                height = std::max(height, size.y);
            }
        }
        // The pictures of a row share their lower edge. After a first row 60 high, `top` falls
        // from 370 to 306, and a picture 40 high is centred at 326.
        top -= height + 4;
        for (const auto& [id, middle] : line) {
            const Vec2 size = SizeOf(id) * kScale;
            Put(sheet, {middle, top + size.y / 2}, size).SetPicture(PictureNamed(TextOf(id)));
        }
    }
}

class Chains : public Game {};

/// With PICTURES=1 in the environment, also saves a picture of all chains.
TEST_F(Chains, TheMainOnesAreLongAndGrowWithEveryStep) {
    for (const int first : {10101, 10201, 10401, 20101, 20201, 20601, 30101, 50102, 55002}) {
        const std::vector<int> chain = ChainFrom(first);
        EXPECT_GE(chain.size(), 6u) << first;
        for (std::size_t step = 1; step < chain.size(); ++step) {
            // Areas are compared, so 100 x 100 may be followed by 90 x 120, but an equal area
            // fails.
            const Vec2 before = SizeOf(chain[step - 1]), after = SizeOf(chain[step]);
            EXPECT_GT(after.x * after.y, before.x * before.y) << chain[step];
        }
    }
    UIMgr::ShowUI("DescribeUI");
    DrawChains(UIMgr::CurrentUI()->Object());
    Picture("chains");
}

}  // namespace

/*
 * Checks the rules that decide which objects merge, on small boards written as text. TextField
 * turns the letters into cell states and pieces and hands them to MergeSearch through the
 * MergeField interface, so no scene is needed. A drop fills search.group with the merging pieces
 * and search.pushed with those that must move aside, and the tests read both afterwards. A result
 * of 0 means that no merge takes place.
 */
#include "map/merge/merge_rules.h"

#include <gmock/gmock.h>

#include <map>

#include "config/rows/map_rows.h"
#include "map/board/map_grid.h"

namespace {

/// Cells written as text, the top row first; (0, 0) is at the lower left. Letters are objects, capitals are objects on
/// dead land:
///   a, b  two kinds; `c` counts as `a`, but `a` does not count as `c`
///   w     two cells wide
///   m     has the highest level
///   r     can't be dragged
///   k     a chest
///   s     the universal stone
///   x     no object, but dead land
///   #     an `a` on a locked cell
class TextField : public MergeField {
public:
    explicit TextField(std::vector<std::string> lines) : size(std::ssize(lines[0]), std::ssize(lines)) {
        // The character code serves as id and as object type, so a letter is enough to find its
        // rows.
        for (const unsigned char kind : std::string_view("abcwmrks")) {
            MapObjectData& row = rows[kind];
            row.id = row.objectType = kind;
            row.area = {kind == 'w' ? 2 : 1, 1};
            row.canMerge = kind != 's';
            row.canDrag = kind != 'r';
            row.initLock = kind == 'k';
            // Without a merge row, MergeRow returns null for these two. For `m` that is what makes
            // it the highest level.
            if (kind != 'm' && kind != 's') mergeRows[kind].id = kind;
        }
        mergeRows['a'].mergeList = {'c'};
        for (int y = 0; y < size.y; ++y) {
            // The first line is the top row but the highest y, so the lines are read in reverse.
            // Going from left to right makes the left cell of a wide object its anchor.
            for (int x = 0; x < size.x; ++x) Read({x, y}, lines[size.y - 1 - y][x]);
        }
    }

    Point Size() const override { return size; }
    MapGridState StateAt(Point point) const override {
        // Points beyond the edge count as locked, so an object can't be placed partly outside the
        // board.
        return states.contains(point) ? states.at(point) : MapGridState::Locked;
    }
    MergePiece PieceAt(Point point) const override { return pieces.contains(point) ? pieces.at(point) : MergePiece(); }
    const MergeEventData* MergeRow(int id) const override {
        return mergeRows.contains(id) ? &mergeRows.at(id) : nullptr;
    }

    /// Returns the size of the group that merges, or 0.
    int Drop(Point from, Point to) { return search.Drop(*this, PieceAt(from), to) ? std::ssize(search.group) : 0; }

    std::unordered_map<Point, MergePiece> pieces;
    MergeSearch search;

private:
    void Read(Point point, char sign) {
        const bool isDead = std::isupper(sign) || sign == 'x';
        // The state is set for every cell, even if no piece is added below. So in "wW" the right
        // half lies on dead land while both halves belong to one piece.
        states[point] = sign == '#' ? MapGridState::Locked
                        : isDead    ? MapGridState::UnlockButDead
                                    : MapGridState::UnlockAndCured;
        const int kind = sign == '#' ? 'a' : std::tolower(sign);
        // Signs without a row, such as `.` and `x`, leave the cell empty. The second letter of a
        // wide object is skipped too, because the first has filled both cells.
        if (!rows.contains(kind) || pieces.contains(point)) return;
        const MergePiece piece{.row = &rows[kind],
                               .anchor = point,
                               .isLocked = kind == 'k',
                               .isOpen = kind != 'k',
                               .isSyntheticStone = kind == 's'};
        for (int x = 0; x < piece.Area().x; ++x) pieces[point + Point(x, 0)] = piece;
    }

    Point size;
    std::map<int, MapObjectData> rows;
    std::map<int, MergeEventData> mergeRows;
    std::unordered_map<Point, MapGridState> states;
};

std::vector<Point> Anchors(const std::vector<MergePiece>& pieces) {
    std::vector<Point> anchors;
    for (const MergePiece& piece : pieces) anchors.push_back(piece.anchor);
    return anchors;
}

TEST(MergeRules, FiveObjectsYieldTwoAndThreeYieldOne) {
    const std::map<int, MergeCounts> cases = {{3, {1, 0}}, {4, {1, 1}}, {5, {2, 0}},  {6, {2, 0}},  {7, {2, 1}},
                                              {8, {3, 0}}, {9, {3, 0}}, {10, {4, 0}}, {12, {4, 1}}, {13, {5, 0}}};
    for (const auto& [members, counts] : cases) EXPECT_EQ(CountMerge(members), counts) << members;
    // With `true`, six objects yield one result instead of two.
    EXPECT_EQ(CountMerge(6, true), (MergeCounts{1, 3}));
}

TEST(MergeRules, ADropMergesTheRightGroup) {
    const struct {
        const char* what;
        // The object at the lower left is dropped onto column `toX` of the lowest row.
        std::vector<std::string> cells;
        // The group includes the dropped object: in "a..aa" it joins two others and makes 3.
        int toX, group;
        GameState mode = GameState::MainSceneMode;
        bool needsOverlap = false;
    } cases[] = {
        {"two neighbours", {"a..aa"}, 2, 3},
        {"one neighbour", {"a..a."}, 2, 0},
        {"not across corners", {"...a.", "a.a.."}, 1, 0},
        {"dropped onto one of two", {"a..aa"}, 3, 3},
        {"not connected through the cell that the object leaves", {"a..", "aa."}, 2, 0},
        {"a kind that counts as the dropped one", {"a..ac"}, 2, 3},
        {"a kind for which the dropped one does not count", {"c..ac"}, 2, 0},
        {"equal objects on dead land", {"a..AA"}, 2, 3},
        {"no objects on dead land on the island", {"a..aA"}, 2, 0, GameState::MountainsSeas},
        {"no objects on locked cells", {"a..a#"}, 2, 0},
        {"not onto dead land", {"a.xaa"}, 2, 0},
        {"onto an equal object on dead land", {"a.AA"}, 2, 3},
        {"not onto another kind on dead land", {"a.Baa"}, 2, 0},
        {"not onto an equal object on dead land on the island", {"a.Aaa"}, 2, 0, GameState::MountainsSeas},
        {"not onto an equal object on a locked cell", {"a.#aa"}, 2, 0},
        {"not onto an object that can't be dragged", {"a.raa"}, 2, 0},
        {"not at the highest level", {"m..mm"}, 2, 0},
        {"not in a raid", {"a..aa"}, 2, 0, GameState::PlunderMode},
        {"wide objects", {"ww...wwww"}, 3, 3},
        {"wide objects that are partly on dead land", {"ww..wWww"}, 4, 3},
        {"not wide objects onto free dead land", {"ww.xWwww"}, 3, 0},
        {"not over the edge", {"..wwww", "ww...."}, 5, 0},
        {"with the overlap option, not beside equal objects", {"a..aa"}, 2, 0, GameState::MainSceneMode, true},
        {"with the overlap option, onto an equal object", {"a..aa"}, 3, 3, GameState::MainSceneMode, true},
        {"with the overlap option, onto an equal object on dead land", {"a.AA"}, 3, 3, GameState::MainSceneMode, true},
        {"the universal stone merges with any kind", {"s..bb"}, 3, 3, GameState::MountainsSeas},
        {"the universal stone must be dropped onto an object", {"s..bb"}, 2, 0, GameState::MountainsSeas},
        {"the universal stone does not merge objects of the highest level", {"s..mm"}, 3, 0, GameState::MountainsSeas},
        {"not onto wide objects on the island", {"ww..wwww"}, 4, 0, GameState::MountainsSeas},
    };
    for (const auto& each : cases) {
        // A new field for each case, so that no mode, option or search result carries over.
        TextField field(each.cells);
        field.mode = each.mode;
        field.needsOverlap = each.needsOverlap;
        EXPECT_EQ(field.Drop({0, 0}, {each.toX, 0}), each.group) << each.what;
    }
}

TEST(MergeRules, TheGroupIsSearchedDepthFirstLeftDownRightUp) {
    TextField field({"..a..",  //
                     "aa.a.",  //
                     "a.a.a"});
    // The drop at (2, 1) first follows the left branch to its end: (1, 1), (0, 1), (0, 0). Then
    // come (2, 0) below, (3, 1) to the right and (2, 2) above. The dropped piece leads the list
    // with the anchor of its old cell.
    ASSERT_EQ(field.Drop({4, 0}, {2, 1}), 7);
    EXPECT_EQ(Anchors(field.search.group),
              (std::vector<Point>{{4, 0}, {1, 1}, {0, 1}, {0, 0}, {2, 0}, {3, 1}, {2, 2}}));
}

TEST(MergeRules, BusyAndUnlockedObjectsDoNotMerge) {
    for (const auto flag : {&MergePiece::isMerging, &MergePiece::isAttacked, &MergePiece::isOpen}) {
        TextField field({"k..kkkk"});
        ASSERT_EQ(field.Drop({0, 0}, {2, 0}), 5);
        // The changed chest also cuts off the one at (6, 0) behind it, so the group falls from 5
        // to 3 and not to 4.
        field.pieces[{5, 0}].*flag = true;
        EXPECT_EQ(field.Drop({0, 0}, {2, 0}), 3);
    }
}

TEST(MergeRules, ObjectsInTheWayArePushedAsideUnlessTheyTouchDeadLand) {
    TextField field({"a.wwaa"});
    ASSERT_EQ(field.Drop({0, 0}, {3, 0}), 3);
    // The drop hits the right half of the wide object, but the piece is listed once, by its
    // anchor. In the next line its left half is on dead land, which prevents the merge although
    // the target cell itself is free of it.
    EXPECT_EQ(Anchors(field.search.pushed), (std::vector<Point>{{2, 0}}));
    EXPECT_EQ(TextField({"a.Wwaa"}).Drop({0, 0}, {3, 0}), 0);
}

TEST(MergeRules, AChainMergeNeedsTwoOlderObjects) {
    // Returns the size of the group that merges next, or 0. The first two cells hold the results of the first merge.
    const auto goesOn = [](std::string line) {
        TextField field({line});
        // The piece at (1, 0) comes first because the search continues from it; it is the one that
        // touches the older objects.
        const MergePiece results[] = {field.PieceAt({1, 0}), field.PieceAt({0, 0})};
        const Point cells[] = {{1, 0}, {0, 0}};
        return field.search.Continue(field, results[0], results, cells) ? field.search.group.size() : 0;
    };
    // Two results and two older objects make 4. In the next case one result is of another kind,
    // but two older ones suffice for 3. The last case also has three equal objects, yet only one
    // of them is older, so the chain ends.
    EXPECT_EQ(goesOn("aaaa"), 4u);
    EXPECT_EQ(goesOn("baaa"), 3u);
    EXPECT_EQ(goesOn("aaa."), 0u);
}

}  // namespace

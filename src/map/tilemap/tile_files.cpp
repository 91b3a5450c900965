// Reads NAME.tile.json; content/tiles/README.md describes the format.

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "map/tilemap/scriptable_tile.h"

namespace {

// `pattern` is the index into the arrays of an `AutoTile`; it has no effect on a tile without
// `patterns`.
struct TileChoice {
    int pattern = 0;
    std::vector<std::string> templates;
    std::vector<int> weights;
};
BOOST_DESCRIBE_STRUCT(TileChoice, (), (pattern, templates, weights))

struct TileFile : TileChoice {
    // If this is not empty, the file becomes an `AutoTile` and the inherited templates and weights
    // are ignored.
    std::vector<TileChoice> patterns;
    AutoTile::AutoTileMode mode = AutoTile::AutoTileMode::Everything;
    AutoTile::NeighbourMode neighbourMode = AutoTile::NeighbourMode::Four;
    bool isEdge = false;
};
BOOST_DESCRIBE_STRUCT(TileFile, (TileChoice), (patterns, mode, neighbourMode, isEdge))

std::shared_ptr<RandomTile> MakeRandomTile(const TileChoice& choice) {
    if (choice.templates.empty()) throw BadJson("a tile needs a template");
    auto tile = std::make_shared<RandomTile>();
    for (const std::string& name : choice.templates) tile->templates.emplace_back(name);
    tile->weights = choice.weights;
    // Missing weights become 1 and surplus ones are dropped: three templates with the weights {5}
    // get {5, 1, 1}.
    tile->weights.resize(choice.templates.size(), 1);
    return tile;
}

std::shared_ptr<AutoTile> MakeAutoTile(const TileFile& file) {
    auto tile = std::make_shared<AutoTile>();
    tile->mode = file.mode, tile->neighbourMode = file.neighbourMode, tile->isEdge = file.isEdge;
    for (const TileChoice& choice : file.patterns) {
        const auto index = static_cast<std::size_t>(choice.pattern);
        // `at` throws for a pattern above 255, and for a negative one, which the cast makes huge;
        // the unchecked accesses below rely on that. `MakeRandomTile` throws on an empty list, so
        // `front` has an element. If a pattern occurs twice, the later entry wins.
        tile->bitmaskRandomTiles.at(index) = MakeRandomTile(choice);
        // Set even if the random tile is used, because `AutoTile::GetTile` reads only the template
        // when it has no map.
        tile->bitmaskTemplates[index] = TileTemplate(choice.templates.front());
        tile->tileOrTemplate[index] = choice.templates.size() > 1;
    }
    return tile;
}

std::shared_ptr<ScriptableTile> MakeTile(const TileFile& file) {
    if (!file.patterns.empty()) return MakeAutoTile(file);
    if (file.templates.size() == 1) return std::make_shared<SimpleTile>(TileTemplate(file.templates.front()));
    // A file without any templates also ends up here and is rejected with `BadJson`.
    return MakeRandomTile(file);
}

const AssetReader tiles{typeid(ScriptableTile), ".tile.json",
                        [](std::string_view name, std::string_view, std::string bytes) -> AssetPtr {
                            const auto tile = MakeTile(FromJson<TileFile>(bytes));
                            tile->SetName(name);
                            return tile;
                        }};

}  // namespace

#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

#include "core/basics/point.h"
#include "core/scene/tag.h"

class Picture;
class Sprite;
class TileMap;

struct Neighbor {
    static constexpr int DontCare = 0, This = 1, NotThis = 2;
};

/// Which neighbours count as present: only those with the same tile, or those with any tile.
enum class NeighbourTileType : int { SameTile, AllTile };
BOOST_DESCRIBE_ENUM(NeighbourTileType, SameTile, AllTile)

/// Shows one part of a piece of terrain if the neighbouring cells match a pattern. Neighbours are numbered as in
/// `TileMap::GetNeighbourTiles`.
struct TilingRule {
    void ApplyRule(int existSame, int missingSame, int existAll, int missingAll) const;
    void ApplyBrightOrDark(bool brightOrDark, const TilingRule& mainRule) const;
    /// Calculates `existValue`, `noExistValue` and their texts from `m_Neighbors`. Always returns 0.
    int GetSelfValue();

    std::array<int, 9> m_Neighbors{};
    int existValue = 0;
    std::string existValueStr;
    int noExistValue = 0;
    std::string noExistValueStr;
    std::vector<std::shared_ptr<Picture>> m_Sprites;  ///< pictures that the editor offers for this part
    Ref<Sprite> m_SpritePart;
    float m_PerlinScale = 0.5f;
    bool m_openBD = false;  ///< true if the part is bright on every other cell, like a chessboard
    bool m_brightOrDarkRelative = true;
    /// true for the main rule; rules with a different `m_brightOrDarkRelative` get the opposite brightness
    bool is_Important = false;
    NeighbourTileType m_NeighbourTileType = NeighbourTileType::SameTile;

    BOOST_DESCRIBE_CLASS(TilingRule, (),
                         (m_Neighbors, existValue, noExistValue, m_Sprites, m_SpritePart, m_PerlinScale, m_openBD,
                          m_brightOrDarkRelative, is_Important, m_NeighbourTileType),
                         (), (existValueStr, noExistValueStr))
};

/// Adapts the look of a piece of terrain to the cells around it.
class CustomRuleTile : public BaseCustomTile {
public:
    static constexpr int NeighborCount = 9;
    using m_NeighborType = Neighbor;

    void Refresh(int existSameSum, int missingSameSum, int existAllSum, int missingAllSum, bool brightOrDark);
    /// Adapts the piece to the neighbours of this cell.
    void Refresh(const TileMap& tileMap, Point cell);

    std::vector<TilingRule> m_TilingRules;

    BOOST_DESCRIBE_CLASS(CustomRuleTile, (BaseCustomTile), (m_TilingRules), (), ())
};

/// Refreshes the `CustomRuleTile` of each cell that the renderer on the same scene object draws.
class RefreshCustomRuleTile : public Component {
public:
    void Created() override;

private:
    void OnRenderTile(int x, int y, SceneObject* object);
    Ref<TileMap> tileMap;

    BOOST_DESCRIBE_CLASS(RefreshCustomRuleTile, (Component), (), (), ())
};

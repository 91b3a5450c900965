/*
 * Decides which parts of a piece of terrain are visible, and whether they use their bright or dark
 * picture, from the tiles around its cell. `RefreshCustomRuleTile` reacts to each cell the
 * renderer draws, `CustomRuleTile` turns the neighbours into bit masks, and each `TilingRule`
 * compares these with its own pattern. A rule reads its pattern from `existValue` and
 * `noExistValue`, not from `m_Neighbors`, so `GetSelfValue` must run again after the neighbours
 * are edited. If both values are 0, the rule matches everywhere.
 */
#include "map/tilemap/custom_rule_tile.h"

#include <boost/algorithm/string/replace.hpp>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"

template class RegisterClass<CustomRuleTile>;
template class RegisterClass<RefreshCustomRuleTile>;

namespace {
bool NameHas(const SceneObject* object, std::string_view word) {
    return object && object->Name().find(word) != std::string::npos;
}

/// True if `node` is an animation on `Stone_2` that is hidden by the stone in front.
bool IsCovered(const SceneObject& node) {
    const SceneObject* stone = node.Parent()->Parent();
    const auto* drawable = node.Get<Drawable>();
    if (!drawable || dynamic_cast<const Sprite*>(drawable)) return false;
    if (!stone || stone->Name() != "Stone_2" || !stone->Parent()) return false;
    // The front stone is the last but one child: index 2 of four children.
    const SceneObject* front = stone->Parent()->Child(stone->Parent()->ChildCount() - 2);
    const Sprite* sprite = front ? front->Get<Sprite>() : nullptr;
    return sprite && sprite->IsEnabled();
}

void ShowWhatGrowsOn(const SceneObject& stone, bool show) {
    for (SceneObject* node : stone.Children()) {
        // Nodes with "Stone" in their name keep their own state, but the walk still continues into
        // their children.
        if (!NameHas(node, "Stone")) node->SetActive(show && !IsCovered(*node));
        ShowWhatGrowsOn(*node, show);
    }
}

int MaskOf(const std::array<int, 9>& neighbours, int mark, std::string_view sign, std::string& text) {
    int mask = 0;
    text.clear();
    for (std::size_t i = 0; i < neighbours.size(); ++i) {
        if (neighbours[i] != mark) continue;
        // Neighbour i becomes bit i. Marks at 0 and 3 give 1 + 8 = 9 and, with the sign "(+)", the
        // text "1(+)&8(+)".
        mask |= 1 << i;
        text.append(text.empty() ? "" : "&").append(std::to_string(1 << i)).append(sign);
    }
    return mask;
}
}  // namespace

// --- one rule

int TilingRule::GetSelfValue() {
    existValue = MaskOf(m_Neighbors, Neighbor::This, "(+)", existValueStr);
    noExistValue = MaskOf(m_Neighbors, Neighbor::NotThis, "(-)", noExistValueStr);
    return 0;
}

void TilingRule::ApplyRule(int existSame, int missingSame, int existAll, int missingAll) const {
    if (!m_SpritePart) return;
    const bool anyTile = m_NeighbourTileType == NeighbourTileType::AllTile;
    const int exist = anyTile ? existAll : existSame, missing = anyTile ? missingAll : missingSame;
    // Every required bit must be present and every forbidden bit missing. If `existValue` is 9 and
    // `exist` is 1, bit 8 is left over and the rule fails. Neighbours marked `DontCare` are in
    // neither value.
    const bool matches = (existValue & ~exist) == 0 && (noExistValue & ~missing) == 0;
    m_SpritePart->SetEnabled(matches);
    const SceneObject& part = m_SpritePart->Object();
    if (NameHas(&part, "Stone") && NameHas(part.Parent(), "NewLand")) ShowWhatGrowsOn(part, matches);
}

void TilingRule::ApplyBrightOrDark(bool brightOrDark, const TilingRule& mainRule) const {
    if (!m_SpritePart || !m_SpritePart->GetPicture()) return;
    const Picture& present = *m_SpritePart->GetPicture();
    // A rule with the main rule's flag takes the given brightness, and one with a different flag
    // takes the opposite. If `brightOrDark` is true and the flags differ, "rock_b" becomes
    // "rock_d".
    const bool bright = brightOrDark == (m_brightOrDarkRelative == mainRule.m_brightOrDarkRelative);
    const std::string name = boost::replace_all_copy(present.Name(), bright ? "_d" : "_b", bright ? "_b" : "_d");
    if (name == present.Name()) return;
    // The present picture stays if the atlas has no counterpart.
    if (auto other = UISpriteAtlasMgr::LoadSprite(name, present.Atlas())) m_SpritePart->SetPicture(std::move(other));
}

// --- all rules of a piece of terrain

void CustomRuleTile::Refresh(int existSameSum, int missingSameSum, int existAllSum, int missingAllSum,
                             bool brightOrDark) {
    const TilingRule* mainRule = nullptr;
    for (const TilingRule& rule : m_TilingRules) {
        rule.ApplyRule(existSameSum, missingSameSum, existAllSum, missingAllSum);
        if (!rule.is_Important) continue;
        if (mainRule) Debug::LogError("只能有一个MainRule，现在有多个！");
        if (!mainRule) mainRule = &rule;
    }
    // Brightness needs a second pass, because the main rule may stand anywhere in the list.
    // Without a main rule, the pictures stay as they are.
    if (!mainRule) return;
    for (const TilingRule& rule : m_TilingRules) {
        if (rule.m_openBD) rule.ApplyBrightOrDark(brightOrDark, *mainRule);
    }
}

void CustomRuleTile::Refresh(const TileMap& tileMap, Point cell) {
    constexpr int kAll = (1 << NeighborCount) - 1;
    const auto tiles = tileMap.GetNeighbourTiles(cell.x, cell.y);
    int existSame = 0, existAll = 0;
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        if (tiles[i]) existAll |= 1 << i;
        // A neighbour with another tile counts only in `existAll`. If 0 and 2 share a tile, 1 has
        // another and the rest are empty, `existSame` is 5 and `existAll` is 7; the missing masks
        // are 506 and 504.
        if (tiles[i] && tiles[i] == tiles[0]) existSame |= 1 << i;
    }
    Refresh(existSame, kAll & ~existSame, existAll, kAll & ~existAll, (cell.x + cell.y) % 2 == 1);
}

void RefreshCustomRuleTile::Created() {
    // Set before subscribing, because `OnRenderTile` dereferences it.
    tileMap = Object().Get<TileMap>();
    if (auto* renderer = Object().Get<TileSceneObjectRenderer>()) {
        renderer->OnRenderTile.Add(this, &RefreshCustomRuleTile::OnRenderTile);
    }
}

void RefreshCustomRuleTile::OnRenderTile(int x, int y, SceneObject* object) {
    if (auto* rules = object ? object->Get<CustomRuleTile>() : nullptr) rules->Refresh(*tileMap, {x, y});
}

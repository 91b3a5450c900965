/*
 * Chooses the pictures of ground and wall tiles when their tile index is set. Both classes draw a
 * random variant through `ShowAnyOf`, which builds the picture's name from a prefix and a number.
 */
#include "map/land/terrain_pieces.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "map/objects/widgets/survival_slider.h"

template class RegisterClass<Ground>;
template class RegisterClass<Wall>;

namespace {
void ShowAnyOf(const Ref<Sprite>& part, const std::string& prefix, int variants) {
    if (!part) return;
    // Numbers run from 1 to `variants`. The part keeps its old picture if none is found.
    if (auto picture = UISpriteAtlasMgr::LoadSprite(prefix + std::to_string(RandomInt(1, variants + 1)), "")) {
        part->SetPicture(std::move(picture));
    }
}

int CountVariants(std::string_view part) {
    if (part == "wall_dark_left" || part == "wall_light_right") return 5;
    if (part == "wall_corner_left" || part == "wall_corner_right" || part == "wall_corner") return 3;
    return 1;
}
}  // namespace

void Ground::SetTileIndex(int tileIndex) {
    for (std::size_t side = 0; side < borders.size(); ++side) {
        // A set bit hides a border: 5 is binary 0101, so lower right and upper left are hidden,
        // while upper right and lower left show.
        if (borders[side]) borders[side]->Object().SetActive((tileIndex & 1 << side) == 0);
        ShowAnyOf(borders[side], side == 0 || side == 3 ? "ground_bottom_border_" : "ground_top_border_", 3);
    }
}

void Wall::SetTileIndex(int) {
    for (const Ref<Sprite>& part : walls) {
        // The part's name in the scene selects its pictures, such as `wall_corner-1` to
        // `wall_corner-3`, so renaming a part changes what it loads.
        if (part) ShowAnyOf(part, part->Object().Name() + '-', CountVariants(part->Object().Name()));
    }
    for (const Ref<Sprite>& part : waveSides) ShowAnyOf(part, "wave_side_", 6);
}

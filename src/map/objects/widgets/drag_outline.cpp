#include "map/objects/widgets/drag_outline.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/board/map_grid.h"
#include "map/objects/map_object.h"

template class RegisterClass<DragOutline>;

namespace {
constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1};

struct Pictures {
    std::shared_ptr<Picture> bold = UISpriteAtlasMgr::LoadSprite("selected_outline_square", "");
    std::shared_ptr<Picture> faint = UISpriteAtlasMgr::LoadSprite("selected_outline_square_1", "");
    std::shared_ptr<Picture> ring = UISpriteAtlasMgr::LoadSprite("selected_outline_circle", "");
};
/// Looked up once: a drag changes hundreds of outlines at each cell.
const Pictures& Shapes() {
    static const auto* pictures = new Pictures;
    return *pictures;
}
}  // namespace

void DragOutline::Init(MapGridState state) {
    Object().SetLocalScale({1, 1, 1});
    const bool isDead = state == MapGridState::UnlockButDead;
    if (!isDead && state != MapGridState::UnlockAndCured) return;
    SetBold(isDead);
    outlineSprite->SetColor(isDead ? kRed : kGreen);
}

void DragOutline::InitNoPostion(int state) {
    Object().SetLocalScale({1, 1, 1});
    if (state != 1 && state != 2) return;
    outlineSprite->SetPicture(Shapes().ring);
    outlineSprite->SetColor(state == 2 ? kRed : kGreen);
}

void DragOutline::SetSpriteColor(Color color, int orderLayer) {
    outlineSprite->SetColor(color);
    outlineSprite->SetSortingOrder(orderLayer);
}

void DragOutline::SetBold(bool isBold) {
    const auto& picture = isBold ? Shapes().bold : Shapes().faint;
    if (outlineSprite->GetPicture() != picture) outlineSprite->SetPicture(picture);
}

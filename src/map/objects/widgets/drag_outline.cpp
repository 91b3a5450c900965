/*
 * Colours an outline and picks its picture. The entry points set the colour first and then call
 * `Show`, which reads the colour back from the sprite to choose between a line and a shadow; in
 * the opposite order the picture would follow the old colour.
 */
#include "map/objects/widgets/drag_outline.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/board/map_grid.h"
#include "map/objects/map_object.h"

template class RegisterClass<DragOutline>;

namespace {
constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1};

std::shared_ptr<Picture> Named(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(name, "");
}

struct Pictures {
    // In the order of `Shape`, whose value is the index: bold, faint, ring.
    std::shared_ptr<Picture> shapes[3] = {Named("selected_outline_square"), Named("selected_outline_square_1"),
                                          Named("selected_outline_circle")};
    std::shared_ptr<Picture> squareShadow = Named("selected_shadow_square");
    std::shared_ptr<Picture> ringShadow = Named("selected_shadow_circle");
};
/// Loads the pictures only once, because a drag can change hundreds of outlines.
const Pictures& Shapes() {
    // Never deleted, so the pictures stay loaded until the program ends.
    static const auto* pictures = new Pictures;
    return *pictures;
}
}  // namespace

void DragOutline::Init(MapGridState state) {
    Object().SetLocalScale({1, 1, 1});
    const bool isDead = state == MapGridState::UnlockButDead;
    // Cells in other states get only their scale reset; colour and picture stay as they were.
    if (!isDead && state != MapGridState::UnlockAndCured) return;
    outlineSprite->SetColor(isDead ? kRed : kGreen);
    SetBold(isDead);
}

void DragOutline::InitNoPostion(int state) {
    Object().SetLocalScale({1, 1, 1});
    if (state != 1 && state != 2) return;
    outlineSprite->SetColor(state == 2 ? kRed : kGreen);
    Show(Shape::Ring);
}

void DragOutline::SetSpriteColor(Color color, int orderLayer) {
    outlineSprite->SetColor(color);
    outlineSprite->SetSortingOrder(orderLayer);
    // The new colour may be dark where the old one was not, so the picture is chosen again for the
    // same shape.
    Show(shape);
}

void DragOutline::SetBold(bool isBold) {
    Show(isBold ? Shape::Bold : Shape::Faint);
}

/// Shows the outline in this shape. Dark colours are shown as a shadow, because a dark line would look like a frame.
void DragOutline::Show(Shape newShape) {
    shape = newShape;
    const Color color = outlineSprite->GetColor();
    // Compares exactly: a dark colour other than these two constants is drawn as a line. Bold and
    // faint share one shadow.
    const bool isDark = color == CAN_MOVE_NO_MERGE || color == NO_MOVE_NO_MERGE;
    const auto& shadow = shape == Shape::Ring ? Shapes().ringShadow : Shapes().squareShadow;
    outlineSprite->SetPicture(isDark ? shadow : Shapes().shapes[static_cast<std::size_t>(shape)]);
}

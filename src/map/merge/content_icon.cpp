/*
 * Draws an item's picture on a map object: one function finds or creates the child node that
 * carries the sprite, the other loads the picture by id, scales it and centres it on the holder's
 * own sprite.
 */
#include "map/merge/content_icon.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_util.h"

namespace {
constexpr int kWindowHeight = 750;
constexpr float kCameraHalfHeight = 5;
constexpr float kJustInFront = -0.001f;
}  // namespace

Sprite& ContentIconOf(MapObject& holder) {
    SceneObject& body = holder.entityNode ? *holder.entityNode : holder.Object();
    SceneObject* node = body.Child("Icon") ? body.Child("Icon") : body.Child("Bone/Icon");
    if (!node) {
        node = &SceneObject::Create("Icon", &body);
        node->SetLayer(body.Layer());
    }
    return node->GetOrAdd<Sprite>();
}

bool ShowContentIcon(MapObject& holder, Sprite& icon, int id, int pixels) {
    auto picture = UISpriteAtlasMgr::LoadSprite(std::to_string(id), "");
    if (!picture) {
        Debug::LogErrorFormat("这个ID物品无ICON{0}", id);
        return false;
    }
    icon.SetPicture(std::move(picture));
    UIUtil::ScaleSprite(icon, pixels, pixels, kWindowHeight, kCameraHalfHeight);
    // Cancels the offset of the picture's own centre at its scaled size: a centre at x = 0.2 with
    // scale 0.5 gives -0.1.
    Vec2 middle = icon.LocalBounds().Center() * -icon.Object().LocalScale().x;
    if (const Sprite* shell = holder.entitySprite.Get()) {
        middle = middle + shell->LocalBounds().Center();
        // With equal layer and order, the icon relies on its small negative z to appear before the
        // shell.
        icon.SetSorting(shell->SortingLayer(), shell->SortingOrder());
    }
    icon.Object().SetLocalPosition({middle.x, middle.y, kJustInFront});
    return true;
}

/*
 * Picks the background picture whose suffix belongs to the window's width divided by its height.
 */
#include "lifecycle/login_screen/loading_screen_image.h"

#include <cmath>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<LoadingScreenImage>;

static std::string SuffixFor(float ratio) {
    constexpr std::pair<float, const char*> kShapes[] = {
        {1334.0f / 750, "x_low"}, {1624.0f / 750, "x_high"}, {1334.0f / 1002, "ipad"}};
    for (const auto& [shape, suffix] : kShapes) {
        // The tolerance admits near matches: 1920 x 1080 gives 1.7778, which is within 0.01 of
        // 1334 / 750 = 1.7787, so "x_low" is used.
        if (std::abs(shape - ratio) < 0.01f) return suffix;
    }
    return "normal";
}

void LoadingScreenImage::FirstStep() {
    const Vec2 screen = GameWindow::Size();
    bgImage->SetPicture(UISpriteAtlasMgr::LoadSprite("login_bg_" + SuffixFor(screen.x / screen.y), ""));
    bgImage->SetNativeSize();
}

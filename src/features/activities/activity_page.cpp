/*
 * Clones a page layout into a room, shrinks it to fit and leaves it inactive.
 */
#include "features/activities/activity_page.h"

#include "core/resources/res_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/ui/rectangle.h"

SceneObject* PlaceActivityPage(std::string_view layout, SceneObject& room) {
    const auto plan = ResMgr::Load<Template>(layout);
    if (!plan) return nullptr;
    SceneObject& page = plan->Root().Clone(&room);
    page.GetRectangle()->SetAnchoredPosition({0, 0});
    const Vec2 wanted = page.GetRectangle()->Size(), free = room.GetRectangle()->Size();
    // The smallest value wins, and the 1 prevents enlarging: a 1000 x 800 page in a 500 x 600 room
    // gets min(1, 0.5, 0.75) = 0.5.
    const float scale = std::min({1.0f, free.x / wanted.x, free.y / wanted.y});
    page.SetLocalScale({scale, scale, 1});
    page.SetActive(false);
    return &page;
}

/*
 * Places a marker over the cells of an object and fills a small bar below its timer text each time
 * `FocusCollect` raises its timer event.
 */
#include "map/objects/producers/collecting_sprite.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/map_mgr.h"
#include "map/creatures/focus_collect.h"
#include "map/objects/map_object.h"

template class RegisterClass<CollectingSprite>;

namespace {
// Returns the factor for the marker's side lengths. Four cells give a width of 1.3 * 1.8 = 2.34.
// Other counts, such as 2, keep the base size.
float SizeFor(std::size_t cells) {
    return cells == 1 ? 0.9f : cells == 4 ? 1.8f : cells == 9 ? 2.7f : 1;
}
}  // namespace

void CollectingSprite::Created() {
    FocusCollect::Event_ChangeCollectTimer.Add(this, &CollectingSprite::ShowTimer);
}

void CollectingSprite::Init(MapObject& mapObject) {
    const auto& cells = mapObject.StaticMapGridList();
    collectingSprite->SetPicture(UISpriteAtlasMgr::LoadSprite("collecting", ""));
    collectingSprite->SetSize(BASE_SIZE * SizeFor(cells.size()));
    // Put the object back on its cells first, or the marker would appear beside it.
    MapMgr::SetMapObjectToNormolPostion(mapObject, mapObject.StaticPos());
    // The parent comes first: `Keep::Local` keeps the local offset, so a world position set
    // earlier would shift.
    Object().SetParent(&mapObject.Object(), Keep::Local);
    Object().SetPosition(MapMgr::GetWorldPosCenterByPointCenter(cells));
    progressBG->SetSize(TIMER_BG_SIZE);
    progressBG->Object().SetPosition(MapMgr::GetWorldPosByPoint(mapObject.StaticPos()) + Vec3{0, 0.3f, 0});
    ShowProgress(0);
}

void CollectingSprite::ShowTimer(const std::string& text, int remaining) {
    if (!IsOn()) return;
    progressTimer->SetText(text);
    const auto total = TableDataMgr::GetSingleConstValue(ConstValues::FocusHarvestTime);
    // The bar grows as time runs out: with 15 of 60 seconds left it is 0.75 wide. The test also
    // prevents a division by zero.
    if (total && total->value > 0)
        ShowProgress(
            Clamp01(1 - TIMER_PROGRESS_WIDTH * static_cast<float>(remaining) / static_cast<float>(total->value)));
}

void CollectingSprite::ShowProgress(float width) {
    progress->SetVisible(width > 0);  // hide an empty bar: a sprite of width 0 would be as wide as its picture
    progress->SetSize({width, TIMER_PROGRESS_HEIGHT});
    // Moves the bar so that it grows to the right: at width 0.75 its centre is at -0.125, which
    // leaves the left edge at -0.5.
    progress->Object().SetLocalPosition({(width - 1) / 2, 0, 0});
}

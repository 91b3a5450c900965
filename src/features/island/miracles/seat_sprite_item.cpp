/*
 * Draws a seat from two numbers: how many slots are filled, and how many built secondary miracles
 * are ready to go there. `SeatInit` stores the seat and the filled count and redraws all parts; a
 * change of the secondary miracles repeats it with the stored values. Each slot is then drawn by
 * `ShowFilled` or `ShowOpen`. `SetLayer` is independent of this and only changes the drawing
 * order.
 */
#include "features/island/miracles/seat_sprite_item.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "engine/draw/layers.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "features/island/ms_model.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<SeatSpriteItem>;

namespace {

// `column` selects which field of the seat row is compared with `id`, so one table can match by
// the needed object or by the resulting miracle.
struct MiraclePlace {
    int BaseData::* column;
    int id;
    Vec2 position;
};
constexpr MiraclePlace kMiraclePlaces[] = {{&BaseData::targetItem, 93308, {0, 2.6f}},
                                           {&BaseData::targetItem, 93409, {-0.07f, 2.68f}},
                                           {&BaseData::needItem, 93509, {-0.03f, 3.26f}},
                                           {&BaseData::targetItem, 93610, {0.1f, 3.13f}},
                                           {&BaseData::needItem, 93710, {-0.05f, 2.71f}}};

struct IconPlace {
    int needItem;
    Vec2 position;
    float scale;
};
constexpr IconPlace kIconPlaces[] = {{93307, {0, 0.489f}, 1},
                                     {93408, {-0.131f, 0.643f}, 0.95f},
                                     {93509, {0.171f, 0.609f}, 0.7f},
                                     {93609, {-0.04f, 0.602f}, 0.85f}};

Vec2 MiraclePlaceOf(const BaseData& seat) {
    for (const auto& [column, id, position] : kMiraclePlaces) {
        // The first match wins: a seat with needItem 93509 and targetItem 93610 would take the
        // position of the 93509 row.
        if (seat.*column == id) return position;
    }
    return {0, 2.6f};
}

IconPlace IconPlaceOf(const BaseData& seat) {
    const auto found = std::ranges::find(kIconPlaces, seat.needItem, &IconPlace::needItem);
    // An object without its own row gets the common position and scale 0.63.
    return found != std::end(kIconPlaces) ? *found : IconPlace{seat.needItem, {-0.027f, 0.523f}, 0.63f};
}

// Stopping a tween can leave the node at any size in between, so the scale is reset as well.
void HoldStill(SceneObject& node) {
    KillTweens(node);
    node.SetLocalScale({1, 1, 1});
}

}  // namespace

void SeatSpriteItem::Created() {
    MSModel::Event_FoxCountChange.Add(this, &SeatSpriteItem::OnFoxCountChange);
}

void SeatSpriteItem::OnFoxCountChange() {
    // `SeatInit` receives the members themselves here, so it must not clear `data` before copying
    // its argument. Before the first `SeatInit`, `data` is null and the call does nothing.
    if (IsIn(GameState::MountainsSeas)) SeatInit(data, hasCount);
}

void SeatSpriteItem::SeatInit(const RowPtr<BaseData>& seat, int filled) {
    if (!seat) return;
    data = seat;
    hasCount = filled;
    const int ready = MSModel::GetSecondaryMiracleCount(data->id);
    const bool isUntouched = ready == 0 && hasCount == 0;
    seatSprite->Object().SetActive(isUntouched);
    seatSprite->Object().SetLocalPosition(MiraclePlaceOf(*data));
    // The picture is only visible while nothing is filled, so it isn't loaded otherwise.
    if (hasCount == 0) seatSprite->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(data->targetItem)));

    for (int place = 0; place < std::ssize(seatSpriteList); ++place) {
        seatSpriteList[place]->Object().SetActive(!isUntouched);
        iconSpriteList[place]->Object().SetActive(place < hasCount);
        if (place < hasCount) {
            ShowFilled(place);
        } else {
            // With one slot filled and one secondary miracle ready, place 0 is filled, place 1 is
            // marked ready and later places are shown as still missing.
            ShowOpen(place, place < hasCount + ready);
        }
    }
}

void SeatSpriteItem::ShowFilled(std::size_t place) {
    // The slot's object stays active; only its own drawing is turned off.
    seatSpriteList[place]->SetVisible(false);
    HoldStill(seatSpriteList[place]->Object());
    Sprite& icon = *iconSpriteList[place];
    const auto [needItem, position, scale] = IconPlaceOf(*data);
    icon.SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(needItem)));
    icon.Object().SetLocalPosition(position);
    icon.Object().SetLocalScale({scale, scale, scale});
}

void SeatSpriteItem::ShowOpen(std::size_t place, bool isReady) {
    Sprite& slot = *seatSpriteList[place];
    slot.SetVisible(true);
    slot.SetPicture(UISpriteAtlasMgr::LoadSprite(isReady ? "977_2" : "977_1", ""));
    // Ends the animation of an earlier call first, so repeated redraws don't stack tweens on the
    // slot.
    HoldStill(slot.Object());
    if (isReady) AnimMgr::PlayBreathAnimation(slot.Object(), 1, 1.2f, 0.5f);
}

void SeatSpriteItem::SetLayer(std::string_view layerName, int order) {
    // Orders are read once, before the first change. An original order of 3 gives 13 for `order`
    // 10 and then 23 for 20; reading again would give 33.
    if (orderList.empty()) {
        for (const auto& slot : seatSpriteList) orderList.push_back(slot->SortingOrder());
        orderList.push_back(seatSprite->SortingOrder());
    }
    const int layer = SortingLayers().Known(layerName);
    for (std::size_t place = 0; place < seatSpriteList.size(); ++place) {
        seatSpriteList[place]->SetSorting(layer, order + orderList[place]);
        // Icons share their slot's order, and `iconSpriteList` needs an entry for each slot.
        iconSpriteList[place]->SetSorting(layer, order + orderList[place]);
    }
    seatSprite->SetSorting(layer, order + orderList.back());
}

/*
 * Colours an avatar frame by rarity and shows the extras that rarity earns; each refresh hides
 * them all first, so one box can serve different ids in turn.
 */
#include "map/creatures/looks/market_avatar_box.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"

template class RegisterClass<MarketAvatarBox>;

void MarketAvatarBox::Init() {
    for (const auto& decoration : framSceneObjectList) decoration->SetActive(false);
    if (bg_hua) SetShown(*bg_hua, false);
    SetShown(*bg_light, false);
}

void MarketAvatarBox::RefreshItemColor(int id) {
    constexpr int kFirstDecorated = 4, kFirstGlowing = 6;
    const int rarity = ComUtil::GetRarityID(id);
    Init();
    bg_frame->SetColor(GlobalVariable::RarityToColor(rarity));
    if (bg_hua) SetShown(*bg_hua, rarity >= kFirstDecorated);
    SetShown(*bg_light, rarity >= kFirstGlowing);
    // A rarity below 4 wraps to a huge unsigned number, so the one size check rejects it along
    // with rarities past the last decoration. Rarity 5 shows entry 1.
    const auto place = static_cast<std::size_t>(rarity - kFirstDecorated);
    if (place < framSceneObjectList.size()) framSceneObjectList[place]->SetActive(true);
}

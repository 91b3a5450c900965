/*
 * Fills one slot of a reward popup and animates it. `RefreshUI` stores the data, sets the icon and
 * text, and starts the pulse, but keeps the glow hidden. `PlayeSkeleton` shows the glow later and
 * relies on the data stored before.
 */
#include "ui/rewards/get_object_item.h"

#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/picture.h"
#include "engine/motion/curve.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "ui/rewards/rarity_glow.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<GetObjectItem>;

namespace {
/// How much the icon has grown during one pulse: 0 is the normal size, 1 the largest.
const Curve kPulse{{{.time = 0, .value = 0, .slopeOut = 4},
                    {.time = 0.5f, .value = 1, .slopeIn = 0, .slopeOut = -4},
                    {.time = 1, .value = 0}}};
}  // namespace

void GetObjectItem::RefreshUI(const ShowObjectData& newData, float delay, float scale) {
    skeleton->Object().SetActive(false);
    data = newData;
    ShowIconAndText();

    SceneObject& icon = image->Object();
    // The old pulse must end before the scale is reset, or it would change the scale again.
    sequeue.Kill();
    icon.SetLocalScale({1, 1, 1});
    // The curve starts and ends at 0, so the loop has no jump. With a `scale` of 1.3, the icon
    // reaches 1.3 after 0.75 seconds and is back at 1 after 1.5.
    sequeue = TweenScale(icon, scale, 1.5f).SetEase(kPulse).SetLoops(-1).SetDelay(delay);
}

void GetObjectItem::ShowIconAndText() {
    const auto show = [this](std::shared_ptr<Picture> icon, std::string_view text) {
        UIUtil::SetSpritePreserveAspectAndSize(*image, std::move(icon), {100, 100});
        count->SetText(text);
    };
    // An ID of -1 marks an entry that brings its own picture name and text.
    if (data.id == -1) return show(ComUtil::GetSprite(data.name), data.describe);
    if (const auto skin = TableDataMgr::GetSingleMonsterSkinData(data.id)) {
        // Kept for `PlayeSkeleton`, which chooses the glow of a skin by it.
        data.rarityLevel = skin->lotteryShow;
        return show(SkinPicture(WearerOf(skin->monsterType), skin->id), L10NMgr::GetText(skin->name));
    }
    show(ComUtil::GetSprite(TextOf(data.id)), ComUtil::GetStringAdd(ComUtil::Text_x, data.count));
}

void GetObjectItem::PlayeSkeleton() {
    skeleton->Object().SetActive(true);
    skeleton->Initialize();
    // For a skin, `GetRarityID` would return the rarity of the young creature that wears it, not of the skin itself.
    const bool isSkin = TableDataMgr::GetSingleMonsterSkinData(data.id) != nullptr;
    const std::string_view glow = GlowOfRarity(isSkin ? data.rarityLevel : ComUtil::GetRarityID(data.id));
    if (!glow.empty()) skeleton->Play(0, glow, true);
}

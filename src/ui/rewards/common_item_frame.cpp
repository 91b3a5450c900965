/*
 * Dresses an item's frame according to its rarity. A refresh looks up the rarity of the ID, stores
 * it, and picks a row from one of two colour tables. `Dress` applies that row to the images, and
 * `Shine` starts or hides the two looping light effects. The stored rarity lets the shine be
 * switched later without the ID.
 */
#include "ui/rewards/common_item_frame.h"

#include <optional>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/rewards/common_object_message.h"

template class RegisterClass<CommonItemFrame>;

/// The colours and decorations for one rarity. Parts without a colour are hidden.
struct CommonItemFrame::Look {
    Color background;
    std::optional<Color> ground, glow;
    int decoration = 0;          ///< 0: none
    std::optional<Color> light;  ///< colour of the shine; empty if this rarity never shines
};

namespace {
using Look = CommonItemFrame::Look;

// The alpha is given as a byte: 0x29 is 41, and 41 / 255 is about 0.16.
constexpr Color WithAlpha(unsigned rgb, unsigned alpha) {
    const Color color = HexColor(rgb);
    return {color.r, color.g, color.b, static_cast<float>(alpha) / 255};
}

constexpr Color kRareLight = HexColor(0xff02cc);
constexpr Look kCommon{HexColor(0x6c6a66)};
// The first row is rarity 1. Only the last two rows, rarities 6 and 7, have a light and can shine.
constexpr Look kLooks[] = {
    kCommon,
    kCommon,
    kCommon,
    {HexColor(0x4b452c), HexColor(0x423d27), {}, 1},
    {HexColor(0x45362d), HexColor(0x3b2e26), HexColor(0xff811b), 2},
    {HexColor(0x2c3040), HexColor(0x122630), HexColor(0x0f93ff), 3, HexColor(0xb33bff)},
    {HexColor(0x2f2835), HexColor(0x241b2a), HexColor(0xa6009c), 4, kRareLight},
};
// Same order as `kLooks`, but every row has a light. An empty `{}` for the ground hides that
// image.
constexpr Look kHandBookLooks[] = {
    {HexColor(0x413e38), {}, WithAlpha(0xd3c4ad, 0x29), 0, kRareLight},
    {HexColor(0x384139), {}, WithAlpha(0x50a564, 0x29), 0, kRareLight},
    {HexColor(0x383e41), {}, WithAlpha(0x5198e2, 0x29), 0, kRareLight},
    {HexColor(0x413f38), WithAlpha(0, 0x1f), WithAlpha(0xfee063, 0xb2), 1, kRareLight},
    {HexColor(0x3f2e24), WithAlpha(0, 0x33), HexColor(0xff811b), 2, kRareLight},
    {HexColor(0x222634), WithAlpha(0, 0x33), HexColor(0xb33bff), 3, kRareLight},
    {HexColor(0x383e41), WithAlpha(0, 0x33), HexColor(0x5198e2), 4, kRareLight},
};

template <std::size_t count>
const Look* Find(const Look (&looks)[count], int rarity) {
    // Rarity 1 gives `looks[0]` and 7 gives `looks[6]`. With seven rows, 0 and 8 give null instead
    // of reading outside the table.
    return rarity >= 1 && rarity <= static_cast<int>(count) ? &looks[rarity - 1] : nullptr;
}

void ShowIn(Image& image, const std::optional<Color>& color) {
    image.Object().SetActive(color.has_value());
    if (color) image.SetColor(*color);
}
}  // namespace

void CommonItemFrame::RefreshUI(int id, bool monsterAvatar, bool playAnimation) {
    rarity = CommonObjectMessage(id).Rarity();
    Dress(Find(kLooks, rarity), monsterAvatar, playAnimation);
}

void CommonItemFrame::RefreshHandBookItemUI(int id, bool monsterAvatar, bool playAnimation) {
    rarity = CommonObjectMessage(id).Rarity();
    Dress(Find(kHandBookLooks, rarity), monsterAvatar, playAnimation);
}

/// If `look` is null, the background and the decorations stay as they are.
void CommonItemFrame::Dress(const Look* look, bool monsterAvatar, bool shines) {
    const auto sprite = [](std::string_view name) { return UISpriteAtlasMgr::LoadSprite(name, ""); };
    frame->SetColor(GlobalVariable::RarityToColor(rarity));
    frame->SetPicture(sprite(monsterAvatar ? "item_frame_monster" : "item_frame"));
    illuminateImage->SetPicture(sprite(monsterAvatar ? "item_frame_deraction_light" : "item_frame_deraction_light_1"));
    illuminateImage->SetShape(ImageShape::Sliced);
    // This must come before the return below, so that a frame that is used again for an unknown
    // rarity loses its old shine.
    Shine(shines ? look : nullptr);
    if (!look) return;

    background->SetColor(look->background);
    ShowIn(*groundDeration, look->ground);
    ShowIn(*innerGlow, look->glow);
    const int shown = look->decoration;
    // At most one ornament is visible: 2 shows only `frameDeration_2`, and 0 hides all four.
    RefreshFrameDeraction(shown == 1, shown == 2, shown == 3, shown == 4);
}

void CommonItemFrame::Shine(const Look* look) {
    const bool isLit = look && look->light;
    StreamerHolder().SetActive(isLit);
    illuminateImage->Object().SetActive(isLit);
    if (!isLit) return;
    StreamerAnimation();
    illuminateImage->SetColor(*look->light);
    IlluminateAnimation();
}

void CommonItemFrame::RefreshFrameDeraction(bool deraction_1, bool deraction_2, bool deraction_3, bool deraction_4) {
    frameDeration_1->SetActive(deraction_1);
    frameDeration_2->SetActive(deraction_2);
    frameDeration_3->SetActive(deraction_3);
    frameDeration_4->SetActive(deraction_4);
}

SceneObject& CommonItemFrame::StreamerHolder() const {
    return *streamerImage->Object().Parent();
}

// Two sequences run side by side: one fades the streak in and out, the other moves it down. With
// the default times, the fades take 0.25 + 0.25 seconds and the move 0.5. Both then pause for 2
// seconds, so each loop lasts 2.5 seconds and they stay in step. A change to one duration needs
// the same change in the other.
void CommonItemFrame::StreamerAnimation() {
    constexpr float kPause = 2;
    // Without this, the old sequences would go on changing the same image alongside the new ones.
    activateSequence.Kill();
    activateSequence2.Kill();
    Rectangle& streak = *streamerImage->Object().GetRectangle();
    streak.SetAnchoredPosition({-11, streamerLenght});
    streamerImage->SetColor({1, 1, 1, 0});

    activateSequence = Sequence::Start();
    activateSequence.Append(TweenAlpha(*streamerImage, 1, streamerTime));
    activateSequence.Append(TweenAlpha(*streamerImage, 0, streamerTime)).Wait(kPause).SetLoops(-1);
    activateSequence2 = Sequence::Start();
    activateSequence2.Append(TweenAnchored(streak, Axis::Y, -streamerLenght, 2 * streamerTime));
    activateSequence2.Wait(kPause).SetLoops(-1);
}

void CommonItemFrame::IlluminateAnimation() {
    illuminateSequence.Kill();
    illuminateImage->SetAlpha(0);
    illuminateSequence = Sequence::Start();
    // With the default time, one loop lasts 1 + 0.1 + 1 = 2.1 seconds.
    illuminateSequence.Append(TweenAlpha(*illuminateImage, 1, illuminateTime)).Wait(0.1f);
    illuminateSequence.Append(TweenAlpha(*illuminateImage, 0, illuminateTime)).SetLoops(-1);
}

void CommonItemFrame::SetAnimationStatus(bool show) {
    // Before the first refresh, the rarity is 0, which finds no row and keeps the shine hidden.
    Shine(show ? Find(kLooks, rarity) : nullptr);
}

void CommonItemFrame::ChangeMaterial(bool toGray) {
    // The texts below this object are only touched when the state changes. The frame starts as not
    // gray, so a first call with false does nothing.
    if (gray == toGray) return;
    gray = toGray;
    GlobalVariable::ChangeALLTextMaterial(Object(), toGray);
}

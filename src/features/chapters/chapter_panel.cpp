/*
 * Opens a chapter window's panel with an animation, closes it at once without one, and supplies
 * small helpers for pictures, names, times and prices. A panel's visibility is the active flag of
 * its own object, so `IsShown` is already true while the panel is still appearing. The helpers
 * keep no state and look up what they need on each call.
 */
#include "features/chapters/chapter_panel.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/scene/bindable_component.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "engine/motion/particles.h"
#include "engine/ui/image.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_util.h"

bool ChapterPanel::IsShown() const {
    return Object().IsActive();
}

void ChapterPanel::Hide() {
    Object().SetActive(false);
}

void ChapterPanel::Appear(bool withMask) {
    Object().SetActive(true);
    UIAnimation& animation = TransformExpansion::PlayUIAnimation(*backGround, UIAnimationEnum::Appear,
                                                                 UIAnimationDirEnum::Center, 0.25f, withMask);
    if (!withMask) animation.SetMaskEnable(false);
}

void ChapterPanel::StartGlow(SceneObject* item, std::string_view window) {
    const CacheSceneObject parts(*this, true);
    // The particles are optional: a panel without them passes null for the emitter.
    const SceneObject* particle = parts.GetObj("particle");
    AnimMgr::PlayRayRotationAnimation({parts.GetObj("light1"), parts.GetObj("light2"), parts.GetObj("light3"), item,
                                       particle ? particle->Get<ParticleEmitter>() : nullptr},
                                      window);
}

void ShowPicture(Image& image, std::string_view name) {
    image.SetPicture(UISpriteAtlasMgr::LoadSprite(name, ""));
}

void ShowObjectPicture(Image& image, int objectId) {
    // Sprites of objects are named after the id, so object 1203 needs a sprite called "1203".
    ShowPicture(image, TextOf(objectId));
}

void FitObjectPicture(Image& image, int objectId, Vec2 box) {
    UIUtil::SetSpritePreserveAspectAndSize(image, UISpriteAtlasMgr::LoadSprite(TextOf(objectId), ""), box);
}

std::string NameOfObject(int objectId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(objectId);
    // An id without a row gives an empty name.
    return row ? L10NMgr::GetText(row->name) : "";
}

std::string TimeOfDayText(int seconds) {
    constexpr int kDay = 86'400;
    // For example, 90,061 seconds leave 3,661, which gives 01:01:01.
    return TimeUtil::ConvertSecondsToDateTimeString(seconds % kDay, false);
}

bool HasGems(int price) {
    // A price equal to the player's gems can be paid. Nothing is deducted here.
    return PlayerModel::Data().CurrentGem() >= price;
}

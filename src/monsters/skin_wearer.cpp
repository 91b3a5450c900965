/*
 * Switches a creature between the skeleton figures below its node. `FindSkins` collects the
 * figures, `InitBossMonsterSkin` files them by skin id, and `SwitchMonsterSkin` then activates one
 * and points the creature's animation, node and anchors at it. The steps need this order, since a
 * switch finds only what is in `skinDic`.
 */
#include "monsters/skin_wearer.h"

#include <charconv>

#include "config/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/log/debug.h"
#include "engine/motion/skeleton.h"
#include "map/objects/map_object.h"
#include "monsters/skins/skin_postion_msg.h"

namespace {
constexpr float kMixSeconds = 0.12f;

/// The number after the first "_"; 0 when there is none.
int SkinIdOf(std::string_view name) {
    int id = 0;
    // Parsing stops at the first character that is no digit, so "cat_1203_b" gives 1203; without
    // digits after the mark, `id` stays 0.
    if (const auto mark = name.find('_'); mark != name.npos) std::from_chars(name.begin() + mark + 1, name.end(), id);
    return id;
}
}  // namespace

MapObjectSkinData::MapObjectSkinData(Skeleton& figure)
    : skeletonAnimation(&figure),
      skinPostionMsg(figure.Object().GetBelow<SkinPostionMsg>(true)),
      entityNodeInitPos(figure.Object().LocalPosition()) {}

void SkinWearer::SetSkeletonAnimationMix(Skeleton& figure) {
    figure.SetMixTime(kMixSeconds);
}

void SkinWearer::FindSkins() {
    if (!skinList.empty()) return;
    for (const SceneObject* child : Self(this).Object().Children()) {
        if (auto* figure = child->Get<Skeleton>()) skinList.emplace_back(figure);
    }
}

void SkinWearer::InitBossMonsterSkin() {
    // Object type 12, for example, has the default skin 120. The first figure gets this id
    // whatever its name says.
    currentSkinId = Self(this).ObjectType() * 10;
    skinDic.clear();
    for (const Ref<Skeleton>& figure : skinList) {
        const bool isUsual = figure == skinList.front();
        figure->Object().SetActive(isUsual);
        if (!isUsual) SetSkeletonAnimationMix(*figure);
        // If two figures yield the same id, the map keeps the first one.
        skinDic.emplace(isUsual ? currentSkinId : SkinIdOf(figure->Object().Name()), *figure);
    }
}

void SkinWearer::SwitchMonsterSkin(int skinId, bool judgment) {
    const auto found = skinDic.find(skinId);
    if (found == skinDic.end() || (judgment && skinId == currentSkinId)) return;
    const MapObjectSkinData& look = found->second;
    Skeleton& figure = *look.skeletonAnimation;
    MapObject& self = Self(this);

    Skeleton* before = self.skeletonAnimation.Get();
    // Read before anything is changed: without `judgment`, the old and the new figure can be the
    // same one, which `Initialize` then sets up anew.
    const std::string playing = before ? before->PlayingOn(0) : "";
    const bool loops = before && before->IsLooping(0);
    if (before) before->Object().SetActive(false);
    if (before != &figure) self.floatingAnim.Kill();  // the new figure begins its own with its next idle

    self.skeletonAnimation = &figure;
    self.entityNode = &figure.Object();
    if (self.articleMountPosition) self.articleMountPosition->SetParent(&figure.Object(), Keep::World);
    // Runs over all figures, so exactly the chosen one is active afterwards, even if it was
    // switched off above.
    for (const auto& [id, each] : skinDic) each.skeletonAnimation->Object().SetActive(id == skinId);
    figure.Initialize();
    figure.SetValue("_Color", Vec4{1, 1, 1, 1});  // it may have faded when it was last worn
    if (!playing.empty()) figure.Play(0, playing, loops);

    if (TableDataMgr::GetSingleMonsterAttributesData(self.Id())) self.AnimationStateListenSpinEvent();
    // Without its own anchors, the figure also leaves the creature's resting position as it was.
    if (look.skinPostionMsg) {
        look.skinPostionMsg->SetSkinPostionMsg(self);
        self.entityNodeInitPos = look.entityNodeInitPos;
    }
    currentSkinId = skinId;
}

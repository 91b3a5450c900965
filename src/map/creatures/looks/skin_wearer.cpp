/*
 * Changes which animated figure a creature shows, where each skin is a child object with a
 * Skeleton. FindSkins collects the figures and must run before ListSkins, which gives them ids;
 * SwitchMonsterSkin then looks up an id and hands that figure to the MapObject. Effects of bonds
 * are merely held here until PutAway recycles them.
 */
#include "map/creatures/looks/skin_wearer.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/motion/skeleton.h"
#include "map/creatures/looks/skin_postion_msg.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"

MapObjectSkinData::MapObjectSkinData(Skeleton& figure)
    : skeletonAnimation(&figure),
      skinPostionMsg(figure.Object().GetBelow<SkinPostionMsg>(true)),
      entityNodeInitPos(figure.Object().LocalPosition()) {}

void SkinWearer::SetSkeletonAnimationMix(Skeleton& figure) {
    constexpr float kMixSeconds = 0.12f;
    figure.SetMixTime(kMixSeconds);
}

// For "a_121_b" this drops everything through the first underscore and reads "121" from "121_b".
// Without a second underscore the rest of the name is read.
std::optional<int> SkinWearer::SkinIdIn(std::string_view name) {
    const auto first = name.find('_');
    if (first == name.npos) return std::nullopt;
    name.remove_prefix(first + 1);
    return ReadNumber<int>(name.substr(0, name.find('_')));
}

void SkinWearer::FindSkins() {
    // Collects only once. The first child with a Skeleton becomes the default skin, so the order
    // of the children matters.
    if (!skinList.empty()) return;
    for (const SceneObject* child : Self(this).Object().Children()) {
        if (auto* figure = child->Get<Skeleton>()) skinList.emplace_back(figure);
    }
}

void SkinWearer::ListSkins() {
    currentSkinId = Self(this).ObjectType() * 10;
    skinDic.clear();
    for (const Ref<Skeleton>& figure : skinList) {
        const bool isUsual = figure == skinList.front();
        figure->Object().SetActive(isUsual);
        const auto skin = isUsual ? currentSkinId : SkinIdIn(figure->Object().Name());
        // If two figures carry the same id, the first is kept; one without a readable id stays
        // hidden and cannot be chosen.
        if (skin) skinDic.try_emplace(*skin, *figure);
    }
}

void SkinWearer::AddYokeEffect(YokeEffect& effect) {
    yokeEffectList.emplace_back(&effect);
}

void SkinWearer::PutAway() {
    // Empties the list before recycling, so a repeated call finds nothing to return twice.
    for (const Ref<YokeEffect>& effect : std::exchange(yokeEffectList, {})) {
        if (effect) YokeHelper::RecycleYokeEffect(*effect);
    }
}

void SkinWearer::InitBossMonsterSkin() {
    ListSkins();
    for (const Ref<Skeleton>& figure : skinList) {
        if (figure != skinList.front()) SetSkeletonAnimationMix(*figure);
    }
}

void SkinWearer::SwitchMonsterSkin(int skinId, bool judgment) {
    const auto found = skinDic.find(skinId);
    if (found == skinDic.end() || (judgment && skinId == currentSkinId)) return;
    const MapObjectSkinData& look = found->second;
    Skeleton& figure = *look.skeletonAnimation;
    MapObject& self = Self(this);

    Skeleton* before = self.skeletonAnimation.Get();
    // Read before the figure changes, so that the new one can carry on with the same animation.
    const std::string playing = before ? before->PlayingOn(0) : "";
    const bool loops = before && before->IsLooping(0);
    if (before) before->Object().SetActive(false);
    // stop the old figure's floating animation
    if (before != &figure) self.StopFloating();

    self.skeletonAnimation = &figure;
    self.entityNode = &figure.Object();
    if (self.articleMountPosition) self.articleMountPosition->SetParent(&figure.Object(), Keep::World);
    // Also turns the figure back on if it was already the current one, since it has just been
    // hidden above.
    for (const auto& [id, each] : skinDic) each.skeletonAnimation->Object().SetActive(id == skinId);
    figure.Initialize();
    AnimMgr::SetOpacity(self, 1);  // undo a fade-out from the figure's last use
    if (!playing.empty()) figure.Play(0, playing, loops);

    if (TableDataMgr::GetSingleMonsterAttributesData(self.Id())) self.AnimationStateListenSpinEvent();
    if (look.skinPostionMsg) {
        look.skinPostionMsg->SetSkinPostionMsg(self);
        self.entityNodeInitPos = look.entityNodeInitPos;
    }
    currentSkinId = skinId;
}

#include "ui/animations/creature_motions.h"

#include <cmath>

#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "map/objects/map_object.h"
#include "map/saves/unfinished.h"
#include "ui/animations/timeline.h"

namespace {
void Fade(Timeline& line, MapObject& creature, float from, float to, float seconds, Ease ease = Ease::OutQuad) {
    line.AtLeast(seconds);  // keep the duration even if the creature has no figure
    Skeleton* figure = creature.MeshRender();
    if (!figure) return;
    const auto show = [creature = Ref(&creature)](float alpha) { CreatureMotions::SetOpacity(*creature, alpha); };
    show(from);
    line.Insert(0, TweenValue(from, to, seconds, show).SetEase(ease).SetTarget(*figure));
}

/// Makes the creature face right if `way` is positive, left if negative. Returns the scale that the creature should
/// change to: its height becomes `size`, and its width stays full. If `way` is 0, the creature faces the same way as
/// before, and its width becomes `size` too.
Vec3 Face(SceneObject& node, float way, float size) {
    Vec3 scale = node.LocalScale();
    if (way == 0) return {std::copysign(size, scale.x), size, size};
    const float side = way > 0 ? -1.0f : 1.0f;
    scale.x = side;
    node.SetLocalScale(scale);
    return {side, size, size};
}
}  // namespace

void CreatureMotions::SetOpacity(const MapObject& creature, float alpha) {
    if (Skeleton* figure = creature.MeshRender()) figure->SetValue("_Color", Vec4{1, 1, 1, alpha});
    if (Drawable* cloud = creature.shadowNode ? creature.shadowNode->Get<Drawable>() : nullptr) cloud->SetAlpha(alpha);
}

Sequence CreatureMotions::PlayEnterHomeAnimation(MapObject& creature, Vec3 target, Action callBack) {
    SceneObject& node = creature.Object();
    Timeline line;
    line.Squash(node, {{0, 0.6f, Face(node, target.x - node.Position().x, 0.6f)}});
    line.Insert(0, TweenPosition(node, target, 0.6f));
    Fade(line, creature, 1, 0, 0.6f);
    line.OnComplete(std::move(callBack));
    return line;
}

Sequence CreatureMotions::PlayQuitHomeAnimation(MapObject& creature, Vec3 start, Vec3 target, Action callback) {
    SceneObject& node = creature.Object();
    Timeline line;
    Fade(line, creature, 0, 1, 0.5f);
    line.Squash(node, {{0, 2, Face(node, target.x - start.x, 1)}});
    node.SetPosition(start);
    node.SetActive(true);
    line.Insert(0, TweenPosition(node, target, 2).OnComplete(std::move(callback)));
    return line;
}

Sequence CreatureMotions::PlayEnterWarAnimation(MapObject& creature, Action callBack) {
    Timeline line;
    Fade(line, creature, 0, 1, 0.2f);
    line.OnComplete(std::move(callBack));
    return line;
}

void CreatureMotions::PlayMonsterDeathAnimation(MapObject& creature, float duration, Action callBack) {
    if (!creature.entityNode) return;
    Timeline line;
    Fade(line, creature, 1, 0, duration, Ease::Linear);
    line.Insert(0, TweenLocalPosition(*creature.entityNode, {}, duration).SetEase(Ease::Linear));
    line.OnComplete(std::move(callBack));
    Unfinished::Add(line);
    creature.SetDyingAnimation(line);
}

/*
 * Plays a text that pops up, fades and rises, then returns the component to its pool. The end of
 * the rise calls `ClearAnimation`, which also serves to stop the tip early.
 */
#include "ui/notices/fighting_tip.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/animations/timeline.h"
#include "ui/animations/tip_motions.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<FightingTip>;

void FightingTip::StartPLay(std::string_view des) {
    SceneObject& node = text->Object();
    text->SetText(des);
    text->SetAlpha(0.35f);
    node.SetLocalScale({0.35f, 0.35f, 0.35f});
    Timeline line;
    line.Scale(node, {{0, 0.15f, 1.4f}, {0.25f, 0.05f, 1}});
    line.Fade(*text, {{0, 0.25f, 1}, {0.8f, 0.5f, 0}});
    pop = line;

    Rectangle& place = *node.GetRectangle();
    // `ClearAnimation` puts the text back to this height. Otherwise each reuse from the pool would
    // start 170 units higher than the last.
    restY = place.AnchoredPosition().y;
    rise =
        TweenAnchored(place, Axis::Y, restY + 170, 1.2f).SetEase(Ease::Linear).OnComplete([this] { ClearAnimation(); });
}

void FightingTip::ClearAnimation() {
    pop.Kill();
    rise.Kill();
    text->Object().GetRectangle()->SetAnchoredY(restY);
    std::erase(TipMotions::fightingTipList(), Ref<FightingTip>(this));
    CommonObjectMgr::FightingTipPool()->RecycleInstance(this);
}

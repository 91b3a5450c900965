/*
 * Marks purifiers, lets objects fade from the board and keeps their stock of articles. The kind
 * defined here connects a purifier's event to `MapMgr` when its picture appears, and either
 * trigger method raises that event. `Dead` starts the fade and a timer, which then hands over to
 * `DisappearAnimationFinish`.
 */
#include "map/objects/object_specials.h"

#include <algorithm>

#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

namespace {
constexpr float kFadeSeconds = 0.5f;

class Purifier final : public ObjectKind {
public:
    Purifier() : ObjectKind(MapObject::OBJECT_ID_PURIFIER) {}

    void Appeared(MapObject& purifier) const override {
        purifier.SetIsPurifier(true);
        // The handler must be set at each appearance, because `PutAway` replaces all members with
        // fresh ones.
        purifier.Event_StartPurifier.Set(&MapMgr::EventStartPurifier);
    }
};
const Purifier purifiers;
}  // namespace

// --- purifier

void ObjectSpecials::PurifierImmediatelyTriggerPurifier() {
    VFXMgr::PlayPurifierActivatedVFX(Self(this));
    Event_StartPurifier(Self(this));
}

void ObjectSpecials::ImmediatelyTriggerPurifier() {
    MapObject& self = Self(this);
    KillTweens(self.Object());
    // The event comes before the removal, since returning to the pool would clear its handler.
    Event_StartPurifier(self);
    MapMgr::RemoveMapObjectEntity(self);
}

void ObjectSpecials::ClearPurifier() {
    // Other objects leave here, so their tweens go on.
    if (!isPurifier) return;
    KillTweens(Self(this).Object());
    isPurifier = purifierIsStart = false;
    if (const auto& node = Self(this).entityNode) node->SetLocalScale({1, 1, 1});
}

void ObjectSpecials::PutAway() {
    ClearPurifier();
    *this = {};
}

void ObjectSpecials::Dead() {
    MapObject& self = Self(this);
    self.SetIsCanBeSelected(false);
    AnimMgr::PlayDisappearAnimation(self.entityNode ? *self.entityNode : self.Object(), kFadeSeconds, false);
    // Wait with a separate timer, because a merge preview may stop the fade.
    TweenValue(0.0f, 1.0f, kFadeSeconds, [](float) {}).OnComplete([node = UseRef(&self.Object())] {
        if (node) node->Get<MapObject>()->DisappearAnimationFinish();
    });
}

// --- stock

void ObjectSpecials::AddToStock(const Article& article) {
    const auto same = std::ranges::find(stockDataList, article.id, &Article::id);
    // Stock holds one entry per id: adding 3 to an entry with count 2 makes it 5.
    if (same == stockDataList.end()) return stockDataList.push_back(article);
    same->count += article.count;
}

void ObjectSpecials::AddToStock(const std::vector<Article>& articleList) {
    for (const Article& article : articleList) AddToStock(article);
}

#include "map/objects/object_specials.h"

#include <algorithm>

#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

Event<void()> ObjectSpecials::Event_PortalBeClick;

namespace {
constexpr float kFadeSeconds = 0.5f;

bool IsNextChapterOpen() {
    const auto next = MajorFestivalsChapterModel::NextLevelData();
    return next && MajorFestivalsModel::FestivalsLevel() >= next->eventLevel;
}
}  // namespace

// --- portal

void ObjectSpecials::ProtalInitialize() {
    MapObject& self = Self(this);
    if (self.Id() != MapObject::EVENTOBJECT_PORTAL_ID) return;
    MajorFestivalsModel::Event_MajorFestivalsLevel.Add(&self, &ObjectSpecials::EventMajorFestivalsLevelChange);
    protalSprite = self.entitySprite;
    protalEffect = self.Object().Child(MapObject::EVENTOBJECT_PORTAL_EFFECT_NAME);
}

void ObjectSpecials::ProtalInitData() {
    EventMajorFestivalsLevelChange(MajorFestivalsModel::FestivalsLevel());
}

void ObjectSpecials::EventMajorFestivalsLevelChange(int) {
    MapObject& self = Self(this);
    // Do not move the camera for portals that are in their pool: they receive the event as well.
    if (portalIsOn || !IsNextChapterOpen() || MapMgr::isMapInitializeLoading || !self.IsEntity())
        return ProtalStatusChange();
    MapMgr::CameraMoveToPortal([portal = Ref(&self)] {
        if (portal) portal->ProtalStatusChange();
    });
}

void ObjectSpecials::ProtalStatusChange() {
    portalIsOn = IsNextChapterOpen();
    const std::string_view picture = portalIsOn ? MapObject::PORTAL_NO : MapObject::PORTAL_OFF;
    if (protalSprite)
        protalSprite->SetPicture(UISpriteAtlasMgr::LoadSprite(picture, AtlasDef::MajorFestivalsMapObject));
    if (protalEffect) protalEffect->SetActive(portalIsOn);
}

// --- purifier

void ObjectSpecials::PurifierImmediatelyTriggerPurifier() {
    VFXMgr::PlayPurifierActivatedVFX(Self(this));
    Event_StartPurifier(Self(this));
}

void ObjectSpecials::ImmediatelyTriggerPurifier() {
    MapObject& self = Self(this);
    KillTweens(self.Object());
    Event_StartPurifier(self);
    MapMgr::RemoveMapObjectEntity(self);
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
    if (same == stockDataList.end()) return stockDataList.push_back(article);
    same->count += article.count;
}

void ObjectSpecials::AddToStock(const std::vector<Article>& articleList) {
    for (const Article& article : articleList) AddToStock(article);
}

// The portal on the festival's map.

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

static bool IsNextChapterOpen() {
    const auto next = MajorFestivalsChapterModel::NextLevelData();
    return next && MajorFestivalsModel::FestivalsLevel() >= next->eventLevel;
}

void ObjectSpecials::ProtalInitialize() {
    MapObject& self = Self(this);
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

namespace {
class Portal final : public ObjectKind {
public:
    Portal() : ObjectKind(MapObject::EVENTOBJECT_PORTAL_ID) {}

    void Created(MapObject& portal) const override { portal.ProtalInitialize(); }
    void Appeared(MapObject& portal) const override {
        if (MajorFestivalsModel::IsActivityOpen()) portal.ProtalInitData();
    }
    void Tapped(MapObject& /*portal*/) const override { MapObject::Event_PortalBeClick(); }
};
const Portal portals;
}  // namespace

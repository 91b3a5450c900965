// The portal on the festival's map.

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

/// Opens the portal when the festival's level unlocks the next chapter.
class Portal : public Component {
public:
    // Precondition: the object carries a `Portal` component, as the result of the lookup is
    // dereferenced without a test.
    static Portal& Of(const MapObject& portal) { return *Ref(portal.Object().Get<Portal>()); }

    // Called on creation and not on each appearance, since a second binding would run the handler
    // twice for one change of level.
    void ProtalInitialize() {
        MajorFestivalsModel::Event_MajorFestivalsLevel.Add(this, &Portal::EventMajorFestivalsLevelChange);
    }
    void ProtalInitData() { EventMajorFestivalsLevelChange(MajorFestivalsModel::FestivalsLevel()); }
    void EventMajorFestivalsLevelChange(int level);
    void ProtalStatusChange();
    // The effect's active flag is the portal's own record of being open.
    bool ProtalIsOn() const { return protalEffect->IsActive(); }

    Ref<SceneObject> protalEffect;

    BOOST_DESCRIBE_CLASS(Portal, (Component), (protalEffect), (), ())
};
template class RegisterClass<Portal>;

static bool IsNextChapterOpen() {
    // If `eventLevel` is 5, level 4 gives false and level 5 gives true. Without a next chapter the
    // result is false.
    const auto next = MajorFestivalsChapterModel::NextLevelData();
    return next && MajorFestivalsModel::FestivalsLevel() >= next->eventLevel;
}

void Portal::EventMajorFestivalsLevelChange(int) {
    // Do not move the camera for portals that are in their pool: they receive the event as well.
    const bool isShown = Object().Get<MapObject>()->IsEntity() && !MapMgr::isMapInitializeLoading;
    // The camera moves only for a closed portal on a loaded board whose chapter is now open. Every
    // other case refreshes the look at once, so a portal that is already open at loading causes no
    // camera trip.
    if (ProtalIsOn() || !IsNextChapterOpen() || !isShown) return ProtalStatusChange();
    // The portal may be gone when the camera arrives, so the callback holds a `Ref` and tests it.
    MapMgr::CameraMoveToPortal([portal = Ref(this)] {
        if (portal) portal->ProtalStatusChange();
    });
}

void Portal::ProtalStatusChange() {
    // Comes first, because ProtalIsOn reads this flag below to choose the sprite.
    protalEffect->SetActive(IsNextChapterOpen());
    // `PORTAL_NO` is the picture of the open portal.
    constexpr std::string_view PORTAL_OFF = "80401_off", PORTAL_NO = "80401_no";
    Object().Get<MapObject>()->entitySprite->SetPicture(
        UISpriteAtlasMgr::LoadSprite(ProtalIsOn() ? PORTAL_NO : PORTAL_OFF, AtlasDef::MajorFestivalsMapObject));
}

namespace {
class PortalKind final : public ObjectKind {
public:
    PortalKind() : ObjectKind(MapObject::EVENTOBJECT_PORTAL_ID) {}

    void Created(MapObject& portal) const override { Portal::Of(portal).ProtalInitialize(); }
    void Appeared(MapObject& portal) const override {
        if (MajorFestivalsModel::IsActivityOpen()) Portal::Of(portal).ProtalInitData();
    }
    void Tapped(MapObject& /*portal*/) const override { MajorFestivalsChapterModel::Event_PortalBeClick(); }
};
const PortalKind portals;
}  // namespace

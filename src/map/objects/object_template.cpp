#include "map/objects/object_template.h"

#include <algorithm>
#include <boost/json.hpp>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/object_templates.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/listener.h"
#include "engine/draw/sprite.h"
#include "engine/scene/touch_box.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/creature_look.h"
#include "map/objects/map_object.h"

namespace {

/// Gives a special layout to one object, or to all objects of one type.
struct Special {
    int idOrType;
    const char* layout;
};
constexpr Special kSpecials[] = {
    {MapObject::OBJECT_ID_CLOUD_1, "CloudObject"},
    {MapObject::OBJECT_ID_MAGIC_BOOK, "MagicBookObject"},
    {MapObject::OBJECT_ID_EXCHANGE_ITEM, "ExchangeObject"},
    {MapObject::EVENTOBJECT_PORTAL_ID, "PortalObject"},
    {70032, "EasterEggObject"},
    {70033, "EasterEggObject"},
    {70034, "EasterEggObject"},
    {97902, "OfferBallObject"},
    {MapObject::OBJECT_ID_SPECIAL_BALL, "GridObject"},  // not "TimedObject": this ball has its own countdown
    {MapObject::OBJECT_TYPE_PURIFY_POWER, "PowerBase"},
    {MapObject::OBJECT_TYPE_DRAG_EGG_NEST_SMALL, "SmallNestObject"},
    {MapObject::OBJECT_TYPE_DRAG_EGG_NEST_BIG, "BigNestObject"},
};

/// Longest life, in seconds, for which objects show a countdown bar. More bars would hide the map.
constexpr int kLongestLifeWithBar = 300;

bool IsFigure(const MapObjectData& row) {
    return IsCreature(row) || (row.detachGrid && (row.objectType == MapObject::OBJECT_TYPE_EVIL_MONSTER ||
                                                  row.objectType == MapObject::LEAGUE_BOSS));
}

const char* LayoutOf(const MapObjectData& row) {
    if (IsFigure(row)) return "CreatureBase";
    for (const auto& [idOrType, layout] : kSpecials) {
        if (idOrType == row.id || idOrType == row.objectType) return layout;
    }
    if (row.detachGrid) return "FloatingObject";
    return row.liveTime.size() == 2 && row.liveTime[1] <= kLongestLifeWithBar ? "TimedObject" : "GridObject";
}

std::shared_ptr<Picture> PictureOf(int id) {
    auto picture = UISpriteAtlasMgr::LoadSprite(TextOf(id), "");
    return picture ? picture : LoadResource<Picture>("missing");
}

void Put(const SceneObject& root, std::string_view part, Vec2 place) {
    if (SceneObject* node = root.Child(part)) node->SetLocalPosition(place);
}

/// Places the parts of an object around its picture. Objects on cells have their root at the lowest corner of their
/// ground, floating objects in the middle of their picture.
void FitToPicture(SceneObject& root, Sprite& body, const MapObjectData& row) {
    const Rect picture = body.LocalBounds();
    const Vec2 area(MapMgr::AreaOf(row));
    const Vec2 ground = Vec2{MapMgr::MAP_GRID_WIDTH, MapMgr::MAP_GRID_HEIGHT} * ((area.x + area.y) / 2);
    const Vec2 pivot = row.detachGrid ? -(picture.Min() + picture.Max()) / 2
                                      : Vec2{(area.x - area.y) * MapMgr::MAP_GRID_WIDTH / 4, ground.y / 2};
    const Vec2 middle = pivot + (picture.Min() + picture.Max()) / 2;
    const Vec2 top{middle.x, pivot.y + picture.Max().y};
    body.Object().SetLocalPosition(pivot);

    // Make the touch box round and a little smaller than the picture, but never too small for a finger.
    auto& touch = *root.Get<TouchBox>();
    touch.SetRound(true);
    touch.SetOffset(middle);
    touch.SetSize({std::max(picture.width * 0.85f, 1.3f), std::max(picture.height * 0.9f, 1.1f)});

    if (SceneObject* shadow = root.Child("Shadow")) {
        const float width = std::min(picture.width, ground.x * 0.8f);
        shadow->SetLocalPosition(pivot + Vec2{0.08f, -0.04f} * width);
        shadow->Get<Sprite>()->SetSize({width, width / 2});
    }
    if (SceneObject* glow = root.Child("clickGlow")) {
        glow->SetLocalPosition(middle);
        glow->Get<Sprite>()->SetSize(Vec2{picture.width, picture.height} * 1.5f);
    }
    for (const char* anchor : {"tipMountPosition", "hpPosition", "derivativeProgressbar"}) Put(root, anchor, top);
    Put(root, "hitPosition", middle);
    Put(root, "clickEffect", Vec2{middle.x + picture.width * 0.28f, middle.y + picture.height * 0.25f});
}

}  // namespace

std::shared_ptr<Template> MakeObjectTemplate(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) return nullptr;
    const std::string name = TextOf(id);
    // Load the layout first, because this opens the downloaded pack that contains its latest version. `use` searches
    // only open packs, and would otherwise find the old built-in version.
    ResMgr::Load<Template>(LayoutOf(*row));
    auto made = std::make_shared<Template>(
        std::make_shared<const boost::json::value>(boost::json::object{{"use", LayoutOf(*row)}}));
    made->SetName(name);

    SceneObject& root = made->Root();
    root.SetName(name);
    root.GetOrAdd<MapObject>().tableID = id;
    SceneObject* body = root.Child("Body");
    if (!body) return made;
    body->SetName(name);
    if (IsFigure(*row)) {
        DressCreature(root, *row);
    } else if (auto* sprite = body->Get<Sprite>()) {
        if (!sprite->GetPicture()) sprite->SetPicture(PictureOf(id));
        if (root.Get<TouchBox>()) FitToPicture(root, *sprite, *row);
    }
    // Remove unused effects, because the template may be copied a thousand times.
    for (const auto& [part, bit] : {std::pair("clickEffect", 1), {"clickGlow", 2}}) {
        SceneObject* effect = root.Child(part);
        if (effect && !(row->clickParticle & bit)) effect->DestroyNow();
    }
    return made;
}
static const Listener makes{Event_ObjectTemplate, &MakeObjectTemplate};

/*
 * Defines samples of two windows, each with a function that opens it for a map object.
 */
#include "map/objects/map_object.h"
#include "map/panels/buy_special_ui.h"
#include "windows/window_sample.h"

namespace {
Ref<MapObject> ObjectWithId(int id) {
    // Both samples share this one object, so the id requested last decides its table data.
    static auto& object = SceneObject::Create("sample").Add<MapObject>();
    object.RefreshTableData(id);
    return &object;
}

const WindowSample offer{
    "BuySpecialUI",
    [] { UIMgr::ShowUI<BuySpecialUI>("BuySpecialUI", ObjectWithId(73101))->RefreshUI(12, 275, 10103); }};

const WindowSample butler{"CatButlerTriggerUI",
                          [] { UIMgr::ShowUI("CatButlerTriggerUI", ObjectWithId(MapObject::catButlerID)); }};
}  // namespace

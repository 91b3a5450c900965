#include "features/tutorial/steps/guide_spot.h"

#include <algorithm>

#include "core/app/global_variable.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/panels/map_unlock_slider.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

namespace {

// What is lit around the middle of a cell, in world units: what stands on it is taller than the cell.
constexpr Vec2 kBelowCell{1.2f, 0.9f}, kAboveCell{1.2f, 1.5f};
constexpr Vec2 kAroundElement{20, 20};

constexpr std::pair<std::string_view, GameState> kMaps[] = {{"home", GameState::MainSceneMode},
                                                            {"island", GameState::MountainsSeas},
                                                            {"anniversary", GameState::AnniversaryScene},
                                                            {"raid", GameState::PlunderMode}};

bool IsOnMap(std::string_view map) {
    return map.empty() || std::ranges::count(kMaps, std::pair(map, GlobalVariable::GetGameState())) > 0;
}

SceneObject* FindBelow(SceneObject& object, std::string_view name) {
    if (!object.IsActiveInTree()) return nullptr;
    if (object.Name() == name) return &object;
    for (SceneObject* child : object.Children()) {
        if (SceneObject* found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

SceneObject* FindElement(std::string_view path) {
    const auto slash = path.find('/');
    UIBase* window = UIMgr::GetUI(path.substr(0, slash));
    return window ? FindBelow(window->Object(), path.substr(slash + 1)) : nullptr;
}

std::optional<GuideSpot> OfElement(SceneObject* element, const Rectangle& canvas) {
    const Rectangle* area = element && element->IsActiveInTree() ? element->GetRectangle() : nullptr;
    const Camera* camera = area && area->GetCanvas() ? area->GetCanvas()->GetCamera() : nullptr;
    if (!camera) return std::nullopt;
    const auto corners = area->WorldCorners();
    const Vec2 low = UIUtil::WorldToCanvasPosition(canvas, *camera, corners[0]);
    const Vec2 high = UIUtil::WorldToCanvasPosition(canvas, *camera, corners[2]);
    const Vec2 middle = (low + high) / 2;
    GuideSpot spot{middle, high - low + kAroundElement, middle, middle, element, std::nullopt};
    if (area->GetCanvas()->Kind() == CanvasKind::World) spot.onBoard = element->Position();
    return spot;
}

GuideSpot OfCells(const std::vector<Point>& cells, const Rectangle& canvas) {
    const auto inWorld = [](Point cell) { return MapMgr::GetWorldPosByPointCenter(cell).XY(); };
    const auto onCanvas = [&](Vec2 place) {
        return UIUtil::WorldToCanvasPosition(canvas, *CameraGestureMgr::Instance()->gameCamera, Vec3(place));
    };
    Vec2 low = inWorld(cells.front()), high = low;
    for (const Point cell : cells) {
        const Vec2 place = inWorld(cell);
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    low = low - kBelowCell;
    high = high + kAboveCell;
    return {onCanvas((low + high) / 2),
            onCanvas(high) - onCanvas(low),
            onCanvas(inWorld(cells.front())),
            onCanvas(inWorld(cells[cells.size() > 1 ? 1 : 0])),
            nullptr,
            Vec3((low + high) / 2)};
}

SceneObject* UnlockButtonOf(int areaId) {
    for (const auto& [id, area] : MapMgr::mapUnlockCacheDict()) {
        if (id == areaId && area.slider) return &area.slider->unlockButton->Object();
    }
    return nullptr;
}

/// Of the rest that is shown nearest to the house.
SceneObject* SkipButtonOf(const MapObject& house) {
    const auto rests = CommonObjectMgr::SleepSliderParent()->GetAllBelow<SleepSlider>();
    const auto nearest = std::ranges::min_element(rests, {}, [&](const SleepSlider* rest) {
        return Distance(rest->Object().Position().XY(), house.Object().Position().XY());
    });
    return nearest == rests.end() ? nullptr : &(*nearest)->skipButton->Object();
}

}  // namespace

std::optional<GuideSpot> GuideSpot::Find(const GuideTarget& target, const Rectangle& canvas) {
    if (!IsOnMap(target.map)) return std::nullopt;
    if (!target.element.empty()) return OfElement(FindElement(target.element), canvas);
    if (target.areaId != 0) return OfElement(UnlockButtonOf(target.areaId), canvas);
    if (target.objectId != 0) {
        const MapObject* object = MapMgr::GetMapObjectEntityByIDForUnlock(target.objectId);
        if (!object) return std::nullopt;
        if (target.skipButton) return OfElement(SkipButtonOf(*object), canvas);
        return OfCells({object->StaticPos()}, canvas);
    }
    if (target.cells.empty()) return GuideSpot();
    std::vector<Point> cells;
    for (const std::string& cell : target.cells) cells.push_back(Point::Floor(ConversionType::StrToVector2(cell)));
    return OfCells(cells, canvas);
}

bool GuideSpot::IsOnScreen(const Rectangle& canvas) const {
    return canvas.Local().Contains(from) && canvas.Local().Contains(to);
}

bool GuideSpot::IsCovered(const Rectangle& canvas) const {
    const Vec2 pixels = GameWindow::Size() / 2 + from * (GameWindow::Size().y / canvas.Height());
    for (const WindowHit& hit : WindowHitsAt(pixels)) {
        if (hit.object->GetAbove<TutorialUIDataEditor>()) continue;
        if (element && hit.object->GetAbove<UIBase>() && hit.object->GetAbove<UIBase>() == element->GetAbove<UIBase>())
            return false;
        return hit.canvas->Kind() != CanvasKind::World;
    }
    return false;
}

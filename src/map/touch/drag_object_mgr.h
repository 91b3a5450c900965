#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapGrid;
class MapObject;

/// Moves the object that the player drags, shows what dropping it would do, and chooses the target cell.
class DragObjectMgr : public Component {
public:
    /// Distance after which a dragged floating object updates its target cell.
    static constexpr float CHECK_DISTANCE = 0.35f;

    static DragObjectMgr* Instance() { return instance.Get(); }

    // The next three functions take the finger's position in the world. They move nothing if `dragObject` is null.
    void DragStart(Vec2 position);
    void DragObject(Vec2 worldPostion);
    void DragEnd(Vec3 worldPostion);
    /// Cancels the drag. An object that stands on cells returns to its place.
    void PutBack();

    /// Call this before a cell turns into dead land. If the player holds an object over this cell, puts the object down
    /// there if possible.
    void BecomesDeathTrapCauseDragEnd(const MapGrid& grid);
    void Event_MapObjectRemove(MapObject& obj);

    void Created() override;

    Ref<MapObject> dragObject;   ///< the object under the last press; null after a drag
    bool startResponse = false;  ///< true once the drag has begun

private:
    void DragOnCells(Vec2 finger);
    void DragFreely(Vec2 finger);
    void PreviewFreely(Vec2 finger);
    void DropOnCells(MapObject& object);
    void JudgeDrop();
    void DropFreely(MapObject& object, Vec3 finger);
    void JugeObjectMove();
    MapGrid* CheckCanMoveTo(MapGrid& wanted) const;
    bool CheckCanBePlace() const;
    void DrawMapGridOutLine() const;
    static void DrawDragStartTipOutLine(MapObject& mapObject, bool self);
    void DrawDragTipOutLine(Vec2 worldPostion);
    void ClearDragTip();
    /// Returns the dragged object, or null. Ends the drag if the object is being merged.
    MapObject* HeldObject();
    /// Ends the drag: clears `dragObject`, and removes all outlines and tips.
    void LetGo();

    static constinit Ref<DragObjectMgr> instance;

    bool hasPostion = false;  ///< true if the dragged object stands on cells, false if it floats
    bool canPutInto = true;
    Vec2 offsetposition;
    Vec3 dragEndPostion;                         ///< where a floating object last updated its target cell
    std::shared_ptr<MapGrid> moveMapGrid;        ///< the current target cell; null if there is none yet
    std::shared_ptr<MapGrid> changeMapGrid;      ///< like `moveMapGrid`, but starts with the object's own cell
    std::shared_ptr<MapGrid> lastEffectiveArea;  ///< the last cell where the object could be put down
    Tween dragTweener;
    const MapObject* tipTarget = nullptr;  ///< the object on which the dragged creature would work
    Ref<MapObject> hungryMiracle;          ///< the miracle to which the dragged object can be fed

    BOOST_DESCRIBE_CLASS(DragObjectMgr, (Component), (), (), ())
};

#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapGrid;
class MapObject;

/// Moves the object that the player drags: from cell to cell, or freely if it floats. Shows what dropping it would do,
/// and chooses the target cell. The object itself then merges, settles and reports.
class DragObjectMgr : public Component {
public:
    /// A dragged floating object checks the cell under the finger again each time it has moved this far.
    static constexpr float CHECK_DISTANCE = 0.35f;

    static DragObjectMgr* Instance() { return instance.Get(); }

    // The next three functions take the finger's position in the world. They do nothing if `dragObject` is null.
    void DragStart(Vec2 position);
    void DragObject(Vec2 worldPostion);
    void DragEnd(Vec3 worldPostion);
    /// Cancels the drag. An object that stands on cells returns to its place.
    void PutBack();

    /// Call this when a cell of a chapter is about to die. If the player holds an object over this cell, puts the
    /// object down there if possible.
    void BecomesDeathTrapCauseDragEnd(const MapGrid& grid);
    void Event_MapObjectRemove(MapObject& obj);

    void Created() override;

    Ref<MapObject> dragObject;   ///< set from the press to the end of the drag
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
    /// Returns the dragged object or null. Ends the drag if a merge nearby has taken the object.
    MapObject* HeldObject();
    /// Forgets the dragged object and removes all marks.
    void LetGo();

    static constinit Ref<DragObjectMgr> instance;

    bool hasPostion = false;  ///< true if the object stands on cells
    bool canPutInto = true;
    Vec2 offsetposition;
    Vec3 dragEndPostion;                         ///< where a floating object last checked its cell
    std::shared_ptr<MapGrid> moveMapGrid;        ///< the anchor of the current preview
    std::shared_ptr<MapGrid> changeMapGrid;      ///< the last cell that the object moved to
    std::shared_ptr<MapGrid> lastEffectiveArea;  ///< the last cell where the object could be put down
    Tween dragTweener;
    const MapObject* tipTarget = nullptr;  ///< the object on which the dragged creature would work
    Ref<MapObject> hungryMiracle;          ///< the miracle that shows that it would eat the object

    BOOST_DESCRIBE_CLASS(DragObjectMgr, (Component), (), (), ())
};

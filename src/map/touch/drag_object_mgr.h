#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class MapGrid;
class MapObject;

/// Carries the object in the player's hand: from cell to cell, or freely when it floats. It marks what a drop would do
/// and chooses the cell; the object itself then merges, settles and reports.
class DragObjectMgr : public Component {
public:
    /// What floats looks at the cell under the finger again after so long a way.
    static constexpr float CHECK_DISTANCE = 0.35f;

    static DragObjectMgr* Instance() { return instance.Get(); }

    // Each takes the finger's place in the world, and does nothing without a `dragObject`.
    void DragStart(Vec2 position);
    void DragObject(Vec2 worldPostion);
    void DragEnd(Vec3 worldPostion);
    /// Ends a drag as if it had never begun.
    void PutBack();

    /// In a chapter: this cell is about to die. An object held over it settles there, if it can.
    void BecomesDeathTrapCauseDragEnd(const MapGrid& grid);
    void Event_MapObjectRemove(MapObject& obj);

    void Created() override;

    Ref<MapObject> dragObject;   ///< from the press to the end of the drag
    bool startResponse = false;  ///< the drag has begun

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
    /// Null when there is none; a merge nearby may take it out of the player's hand.
    MapObject* HeldObject();
    /// Nothing is in the hand any more, and nothing is marked.
    void LetGo();

    static constinit Ref<DragObjectMgr> instance;

    bool hasPostion = false;  ///< the object stands on cells
    bool canPutInto = true;
    Vec2 offsetposition;
    Vec3 dragEndPostion;                         ///< where a floating object last looked at its cell
    std::shared_ptr<MapGrid> moveMapGrid;        ///< the anchor that is previewed
    std::shared_ptr<MapGrid> changeMapGrid;      ///< the last one that the object went to
    std::shared_ptr<MapGrid> lastEffectiveArea;  ///< the last one where it could have been put down
    Tween dragTweener;
    const MapObject* tipTarget = nullptr;  ///< what the dragged creature would work at
    Ref<MapObject> hungryMiracle;          ///< shows that it would eat the dragged object

    BOOST_DESCRIBE_CLASS(DragObjectMgr, (Component), (), (), ())
};

#pragma once

#include <string>
#include <string_view>

#include "core/basics/array_2d.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Sprite;

/// What a level says of one cell.
struct CellData {
    int x = 0, y = 0;
    std::string color = "808080";
    bool isCollision = false;  ///< it holds a brick
    bool isDestory = false;    ///< the brick breaks at its first hit
};

/// One cell of the brick-breaker's field; its first child is the brick.
class CellInEditor : public Component {
public:
    CellData& Data() { return data; }
    void Data(CellData record);
    void Refresh();
    Vec2 Middle() const;

    Point point;
    Ref<Sprite> sprite;
    float distance = 0;  ///< squared, from the ball that looked last

private:
    CellData data;

    BOOST_DESCRIBE_CLASS(CellInEditor, (Component), (sprite), (), ())
};

/// The field of the brick-breaker, at the world's origin: makes its cells once and fills them with the level that is
/// due.
class MapLoad : public Component {
public:
    static constexpr int kColumns = 72, kRows = 36;
    static constexpr float kWidth = 14.4f, kHeight = 7.2f;

    static constinit inline Ref<MapLoad> instance;
    static constinit inline int levelNumber = 1;

    /// Empties the field and loads `levelNumber`.
    void Init();
    void LoadLevelData(int id);
    /// Records "x,y,colour,True,True" with "|" between them. A bad one is logged and ends the reading.
    bool SetBuildCellsInEditorData(std::string_view text);
    void SetCellsType();
    void ChangeCellsType(CellInEditor* cell);
    /// False after a missing or damaged level, which must not count as won.
    bool HasLevel() const { return hasLevel; }

    void Created() override;

    Ref<SceneObject> cellInGame;
    Array2D<CellInEditor*> cellInGameArray;  ///< children of this object, which live as long as it does

private:
    void FollowProgress();
    void BuildGrid();

    bool hasLevel = false;

    BOOST_DESCRIBE_CLASS(MapLoad, (Component), (cellInGame), (), ())
};

#pragma once

#include <string>
#include <string_view>

#include "core/basics/array_2d.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Sprite;

/// The data of one cell in a level.
struct CellData {
    int x = 0, y = 0;
    std::string color = "808080";
    bool isCollision = false;  ///< true if the cell holds a brick
    bool isDestory = false;    ///< true if the brick breaks when it is hit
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
    float distance = 0;  ///< squared distance from the ball, used for sorting

private:
    CellData data;

    BOOST_DESCRIBE_CLASS(CellInEditor, (Component), (sprite), (), ())
};

/// The field of the brick-breaker, at the world's origin. It creates its cells once, and fills them with the current
/// level.
class MapLoad : public Component {
public:
    static constexpr int kColumns = 72, kRows = 36;
    static constexpr float kWidth = 14.4f, kHeight = 7.2f;

    static constinit inline Ref<MapLoad> instance;
    static constinit inline int levelNumber = 1;

    /// Empties the field and fills it with the bricks of level `levelNumber`.
    void Init();
    void LoadLevelData(int id);
    /// Reads the cells from `CellData` records such as "3,5,808080,True,False", separated by "|". If a record is
    /// invalid, logs it and returns false.
    bool SetBuildCellsInEditorData(std::string_view text);
    void SetCellsType();
    void ChangeCellsType(CellInEditor* cell);
    /// False if the level is missing or damaged. Do not start such a level, because a field without bricks counts as
    /// won.
    bool HasLevel() const { return hasLevel; }

    void Created() override;

    Ref<SceneObject> cellInGame;
    Array2D<CellInEditor*> cellInGameArray;  ///< children of this object, so the pointers stay valid

private:
    void FollowProgress();
    void BuildGrid();

    bool hasLevel = false;

    BOOST_DESCRIBE_CLASS(MapLoad, (Component), (cellInGame), (), ())
};

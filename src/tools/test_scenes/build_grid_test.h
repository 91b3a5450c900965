#pragma once

#include <vector>

#include "core/basics/array_2d.h"
#include "engine/scene/component.h"

class TextInput;

/// One cell of the grid test: white when free, black for an obstacle, red when a shape has taken it. The colours are
/// updated at each click.
class SceneObjectTestItem : public Component {
public:
    int TerrainState() const { return terrainState; }
    void TerrainState(int state);
    int CheckeState() const { return checkeState; }
    void CheckeState(int state);

    int x = 0, y = 0;

private:
    void Recolor();

    int terrainState = 0, checkeState = 0;

    BOOST_DESCRIBE_CLASS(SceneObjectTestItem, (Component), (), (), ())
};

/// Tests the search for the nearest place where a shape fits, on a grid with random obstacles. Used in the scene
/// "BuildGridTest".
class BuildGrid_Test : public Component {
public:
    enum class FindObejctShapeEnum : int { Shape1_1, Shape1_2, Shape2_1, Shape2_2 };
    static constexpr int kSide = 20, kFree = 0, kObstacle = 1, kTaken = 2;

    static constinit inline Ref<BuildGrid_Test> Instance;
    static constinit inline Point FindVector2;
    static constinit inline bool FindIt = false;
    static constinit inline FindObejctShapeEnum Type = FindObejctShapeEnum::Shape1_1;
    static constinit inline std::vector<Point> allFindPostion;  ///< the cells taken by the last shape

    /// Starts a search with the values of the two text fields; logs a warning if they are not numbers.
    void Check();
    bool JugeRand(Point cell) const { return mgsArray.Contains(cell) && mgsArray[cell] == kFree; }
    bool CheckObjectPostion(int x, int y) const;

    void Created() override { Instance = this; }
    void FirstStep() override;
    void Step(float seconds) override;

    Ref<TextInput> inputOne, inputTwo;  ///< the start cell as "x,y"; the number of the shape
    Ref<SceneObject> Predef;
    Array2D<int> mgsArray{kSide, kSide};

private:
    void FindAllPostion(std::vector<Point> cells);
    void Extrusion(Point cell, std::vector<Point>& next);
    bool FindPostion(Point cell);

    Array2D<Ref<SceneObjectTestItem>> markers{kSide, kSide};
    Array2D<int> CArray{kSide, kSide};  ///< not 0 in cells that have been searched

    BOOST_DESCRIBE_CLASS(BuildGrid_Test, (Component), (inputOne, inputTwo, Predef, Check), (), ())
};

/*
 * Declares stateless helpers that fill fighters from table rows, stretch positions vertically for
 * the battle's calculations, and pack a grid point into one integer.
 */
#pragma once

#include "core/basics/point.h"
#include "engine/base/math.h"

class LogicMapObject;
struct BossAttributesData;
struct MapObjectData;
struct MonsterAttributesData;

/// Fills fighters with the values of table rows, and converts positions.
class BattleUtil {
public:
    static constexpr int UNIT_TYPE_LAND = 2;

    static void SetLogicMapObjectData(LogicMapObject& unit, const MapObjectData& row);
    static void SetLogicMapObjectData(LogicMapObject& unit, const MonsterAttributesData& row);
    static void SetLogicBossMapObjectData(LogicMapObject& unit, const BossAttributesData& row);

    // Doubles y, and the next function halves it again: (3, 2) becomes (3, 4) and back.
    static constexpr Vec2 ConvertActualPositionToCalculatePosition(Vec2 place) { return {place.x, place.y * 2}; }
    static constexpr Vec2 ConvertCalculatePositionToActualPosition(Vec2 place) { return {place.x, place.y * 0.5f}; }
    // The point (12, 34) becomes 12034, which division and remainder split again. This needs x of
    // at least 0 and y from 0 to 999: (1, 1000) would get the same id as (2, 0).
    static int SerializePointId(int x, int y) { return x * kPointsInRow + y; }
    static int SerializePointId(Point point) { return SerializePointId(point.x, point.y); }
    static Point DeserializePointId(int id) { return {id / kPointsInRow, id % kPointsInRow}; }

private:
    static constexpr int kPointsInRow = 1000;
};

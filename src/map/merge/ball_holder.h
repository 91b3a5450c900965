#pragma once

#include <any>
#include <memory>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/base/ref.h"

class Sprite;
struct MapObjectGameData;

/// The part of `MapObject` for trophy balls, which hold objects, show one after the other, and release them when
/// tapped.
class BallHolder {
public:
    bool IsTrophyBall() const;
    std::vector<int>& IncludedObjectList() { return includedObjectList; }
    void SetIncludedObjectList(std::vector<int> ids) { includedObjectList = std::move(ids); }
    /// The ball's own copy of its record in `TrophyBallMgr`; null until the ball is filled.
    const std::shared_ptr<MapObjectGameData>& TrophyBallData() const { return trophyBallData; }

    void ResetTrophyBall();
    void TrophyBallInit(int id);
    void TrophyballInit(const std::vector<int>& idList);
    void TrophyBallInit(const MapObjectGameData& data);
    void DisplayItem(int index);
    void StopTrophyBallTimer() { refreshItemImageTimer = {}; }
    void PutAway() { *this = {}; }

    /// Puts as many of the ball's objects on the board as find room. Returns false if none does, but true for an
    /// invalid ball, which is only removed.
    bool OnTrophyBallClick();
    /// Call this for each object that leaves a ball. If the object is a bubble, its countdown continues with the time
    /// that was left.
    static MapObjectGameData& GetOutFromTrophyBall(MapObjectGameData& data);

private:
    static void RefreshItemImageTimerFinish(const std::any& ball);
    void RemoveBall();

    std::vector<int> includedObjectList;
    std::shared_ptr<MapObjectGameData> trophyBallData;
    Ref<Sprite> itemSprite;
    int displayItemIndex = 0;
    OwnedTimer refreshItemImageTimer;
};

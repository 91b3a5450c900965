#pragma once

#include <any>
#include <memory>
#include <vector>

#include "engine/base/ref.h"

class Sprite;
struct MapObjectGameData;

/// A trophy ball: holds objects, shows one after the other, and releases them when it is tapped.
class BallHolder {
public:
    bool IsTrophyBall() const;
    std::vector<int>& IncludedObjectList() { return includedObjectList; }
    void SetIncludedObjectList(std::vector<int> ids) { includedObjectList = std::move(ids); }
    /// The ball's own copy of its record in `TrophyBallMgr`; null until the ball is filled.
    const std::shared_ptr<MapObjectGameData>& TrophyBallData() const { return trophyBallData; }
    void SetTrophyBallData(std::shared_ptr<MapObjectGameData> data) { trophyBallData = std::move(data); }

    void ResetTrophyBall();
    void TrophyBallInit(int id);
    void TrophyballInit(const std::vector<int>& idList);
    void TrophyBallInit(const MapObjectGameData& data);
    void DisplayItem(int index);
    void StopTrophyBallTimer();

    /// Releases the contents that find room; false if none does.
    bool OnTrophyBallClick();
    /// Call this with the data of each object that leaves a ball. Restarts the countdown of a bubble, which is paused
    /// while the bubble is in the ball.
    static MapObjectGameData& GetOutFromTrophyBall(MapObjectGameData& data);

private:
    static void RefreshItemImageTimerFinish(const std::any& ball);
    void RemoveBall();

    std::vector<int> includedObjectList;
    std::shared_ptr<MapObjectGameData> trophyBallData;
    Ref<Sprite> itemSprite;
    int displayItemIndex = 0;
    int refreshItemImageTimer = 0;
};

#pragma once

#include <any>
#include <cstdint>
#include <span>
#include <vector>

#include "config/rows/monster_rows.h"
#include "core/time/owned_timer.h"
#include "engine/base/ref.h"
#include "map/objects/object_kind.h"

class MapObject;
class SleepSlider;
struct BuildingAttributesData;
struct MapObjectGameData;

/// A creature that wakes up or leaves its house.
struct WakeUp {
    MapObject* creature = nullptr;
    bool exit = true;  ///< if false, the creature gets its action points, but stays inside
};

/// What differs between the houses of the home map and the outposts of the anniversary map.
class HouseKind : public ObjectKindWithState {
public:
    using ObjectKindWithState::ObjectKindWithState;
    bool HasSteps() const final { return true; }
    void Step(MapObject& house) const final;

    virtual int RestSeconds(const MapObject& house) const = 0;  ///< duration of one rest
    /// Returns the tired creatures that belong in this house, but are outside. A rest restores their action points too.
    virtual std::vector<MapObject*> TiredOutside(const MapObject& /*house*/) const { return {}; }
    /// Called when a creature has entered the house.
    virtual void Entered(MapObject& /*house*/, const MapObject& /*creature*/) const {}
    /// Reports to the server who has woken up or left. `diamonds` is what the player has paid for it.
    virtual void ReportWakeUps(MapObject& house, const std::vector<WakeUp>& wakeUps, int diamonds) const = 0;
    /// Called if creatures are still resting in the house when its map has been loaded.
    virtual void RestGoesOn(const MapObject& /*house*/) const {}
    /// Called when the last tired creature has rested, also if that was before the map was loaded.
    virtual void RestsOver() const {}
};

/// Lets tired creatures rest in a house or an outpost. They rest one after another, on a single timer.
class SleepHouse {
public:
    bool HousesSleepers() const;  ///< true for houses and outposts
    void InitializeSleepBuildingTableData();
    void SleepBuildingUpdate();

    const RowPtr<BuildingAttributesData>& BuildingData() const { return buildingData; }
    const std::vector<MapObject*>& MoveToSleepList() const { return moveToSleepList; }
    const std::vector<MapObject*>& SleeperList() const { return sleeperList; }
    std::int64_t SleepTimeMillisecond() const { return sleepTimeMillisecond; }
    int GetSleepTimeSecond() const;  ///< duration of one rest
    std::int64_t GetSleepTimeMillSecond() const { return std::int64_t{GetSleepTimeSecond()} * 1000; }
    bool HasSleepingMonster() const;  ///< true if a tired creature is inside
    int GetNeedSleepCount() const;

    // --- coming and going
    void IncreaseSleeper(MapObject& creature);  ///< call when a creature sets off for this house
    void AddSleeper(MapObject& creature);       ///< call when a creature has entered this house
    void TakeInSleeper(MapObject& creature);    ///< like `AddSleeper`, but without a timer and a report
    void RemoveSleeper(MapObject& creature);
    void CalculateBuildingStatus();
    /// Lets out one creature that has action points: the one that came in last.
    void ClickSleepBuilding();
    void ExitOneMonsterFromHome(MapObject& creature);
    void RemoveSleeperForMerge(std::span<MapObject* const> creatures);
    /// Sends all creatures away, without a report to the server.
    void ClearAllSleeper();

    // --- resting; times are in milliseconds of the server clock
    void OpenSleepTimer(std::int64_t end);
    /// Starts the timer if it is not running and a creature is tired.
    void CheckOpenSleepTimer(std::int64_t end);
    void CloseSleepTimer();
    bool HaveSleepTimer() const;
    void Response_SleepTimeOver(const std::any& param = {});
    void RequestServer_RecoverMonsterAP(int diamonds);
    void CheckTiredOnesRest() const;  ///< logs an error if a tired creature sleeps and no rest runs

    // --- paying gems to skip a rest
    void Response_SkipSleepTime();
    std::vector<MapObject*> GetSkipTimeRecoverMonsters() const;
    int CalculateSkipSleepTimeGem(int count) const;
    void RequestServer_SkipSleepTime();

    // --- loading; call these in this order
    void InitializeSleepBuilding(const MapObjectGameData& data);
    void InitializeBuildingGameData();
    const std::vector<WakeUp>& GetRecoverMonsters();  ///< creatures whose rest ended while the player was away
    void RecoverMonsterAP(std::vector<WakeUp> wakeUps);
    void InitializeBuildingTimer();

    const Ref<SleepSlider>& ShownSleepSlider() const { return sleepSlider; }

private:
    const HouseKind& Rules() const;  ///< throws if the object is no house
    /// Returns the tired creatures inside whose rests are over. The first of these rests ended at this time.
    std::vector<MapObject*> RestedSince(std::int64_t end) const;
    void ShowSleepSlider();
    /// Starts the next rest if a creature is waiting for it. It follows the rests of those in `requestList`, the first
    /// of which ended at this time, maybe long ago.
    void RestNextSleeper(std::int64_t end);
    void SettleWithoutTimer();

    std::vector<MapObject*> moveToSleepList, sleeperList;
    std::int64_t sleepTimeMillisecond = -1;  ///< server time at which the current rest ends
    OwnedTimer sleepTimerID;
    Ref<SleepSlider> sleepSlider;
    // The next two fields contain saved data. They are used only while the map is loading.
    std::vector<MonsterIDData> sleeper_List;
    std::int64_t sleepTimeMillisecondBeforeRecoverAp = -1;

    RowPtr<BuildingAttributesData> buildingData;
    std::vector<WakeUp> requestList;  ///< creatures to list in the next report to the server
};

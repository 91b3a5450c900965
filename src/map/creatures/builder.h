#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

class BuildSlider;
class MapObject;
struct BuildShopData;
struct MonsterAttributesData;

/// Lets creatures build on foundations. Each additional builder shortens the remaining time.
class Builder {
public:
    // --- the creature
    /// Sets the creature's building speed, and fills its action points.
    void InitializeBuildData(const MonsterAttributesData& monsterData);
    float BuildRate() const { return buildRate; }  ///< factor for the building time: smaller is faster

    void MoveToBuildStatusEnter();
    void MoveToBuildStatusUpdate();
    void MoveToBuildStatusQuit() { LeaveFoundation(); }
    void BuildStatusEnter();
    void BuildStatusQuit() { LeaveFoundation(); }

    // --- the foundation
    Event<void(int)> Event_BuildSucceed;  ///< passes the id of the building's `BuildShopData` row

    void InitialzieFoundationData(int shopId, float progress);  ///< `progress` is in [0, 1]
    const RowPtr<BuildShopData>& FoundationData() const { return foundationData; }
    float CurrentBuildProgress() const { return currentBuildProgress; }  ///< not updated while creatures are building
    float GetBuildProgress() const;    ///< the progress while creatures are building, otherwise 0
    float SavedBuildProgress() const;  ///< the current progress, whether creatures are building or not

    void IncreaseBuilder(MapObject& creature);  ///< call when a creature sets off to build
    void BeBuild(MapObject& creature);          ///< call when a creature begins to build
    void RemoveOneBuilder(MapObject& creature);
    void ClearBuilder();     ///< stops the creatures that are building, but not those on their way
    void ClearAllBuilder();  ///< stops all builders, even those on their way, and resets data and progress
    void CalculateFoudationStatus();
    void BeBuildUpdate();
    /// Replaces the foundation with its building. If `paid` is true, subtracts the gems for skipping the remaining
    /// time.
    void BuildSucceed(bool paid);

    void BindBuildSlider();
    void RecycleBuildSlider();
    void Respone_SkipBuildTime();

    bool HasBuilders() const { return !moveToBuildList.empty() || !builderList.empty(); }
    float TotalBuildingTime() const { return totalBuildingTime; }  ///< seconds, with the present builders
    const Ref<BuildSlider>& ShownBuildSlider() const { return buildSlider; }

private:
    void LeaveFoundation();
    void RunBuildSlider();

    /// The foundation that lists this creature as a builder. Differs from `targetObject` if the next target is already
    /// chosen.
    MapObject* buildingSite = nullptr;
    float buildRate = 0;
    RowPtr<BuildShopData> foundationData;
    float currentBuildProgress = 0;
    float currentBuildingTime = 0, totalBuildingTime = 0;  ///< seconds
    std::vector<MapObject*> moveToBuildList, builderList;
    Ref<BuildSlider> buildSlider;
};

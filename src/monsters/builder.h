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
    Event<void(int)> Event_BuildSucceed;  ///< passes the id of the shop row

    void InitialzieFoundationData(int shopId, float progress);  ///< `progress` is in [0, 1]
    const RowPtr<BuildShopData>& FoundationData() const { return foundationData; }
    float CurrentBuildProgress() const { return currentBuildProgress; }  ///< the progress when the last builder left
    float GetBuildProgress() const;    ///< the progress that the bar shows; 0 without a bar
    float SavedBuildProgress() const;  ///< the current progress, with or without builders

    void IncreaseBuilder(MapObject& creature);  ///< call when a creature sets off to build
    void BeBuild(MapObject& creature);          ///< call when a creature begins to build
    void RemoveOneBuilder(MapObject& creature);
    void ClearBuilder();     ///< stops the builders, but not creatures on their way
    void ClearAllBuilder();  ///< stops all creatures, and clears the foundation's row and progress
    void CalculateFoudationStatus();
    void BeBuildUpdate();
    /// Replaces the foundation by its building; further calls do nothing. `paid` is true if the player skipped the
    /// remaining time for diamonds.
    void BuildSucceed(bool paid);

    void BindBuildSlider();
    void RecycleBuildSlider();
    void Respone_SkipBuildTime();

    float buildRate = 0;
    RowPtr<BuildShopData> foundationData;
    float currentBuildProgress = 0;
    float currentBuildingTime = 0, totalBuildingTime = 0;  ///< seconds
    std::vector<MapObject*> moveToBuildList, builderList;
    Ref<BuildSlider> buildSlider;

private:
    void LeaveFoundation();
    void RunBuildSlider();

    /// the foundation whose lists of builders contain this creature; `targetObject` may already be another object
    MapObject* buildingSite = nullptr;
};

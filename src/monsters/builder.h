#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

class BuildSlider;
class MapObject;
struct BuildShopData;
struct MonsterAttributesData;

/// Foundations and those who build on them. Each further builder shortens the time that is left.
class Builder {
public:
    // --- the creature
    /// Also fills its action points.
    void InitializeBuildData(const MonsterAttributesData& monsterData);
    float BuildRate() const { return buildRate; }  ///< factor of the time: smaller is faster

    void MoveToBuildStatusEnter();
    void MoveToBuildStatusUpdate();
    void MoveToBuildStatusQuit() { LeaveFoundation(); }
    void BuildStatusEnter();
    void BuildStatusQuit() { LeaveFoundation(); }

    // --- the foundation
    Event<void(int)> Event_BuildSucceed;  ///< with the id of the shop row

    void InitialzieFoundationData(int shopId, float progress);  ///< progress from 0 to 1
    const RowPtr<BuildShopData>& FoundationData() const { return foundationData; }
    float CurrentBuildProgress() const { return currentBuildProgress; }  ///< as the last builder left it
    float GetBuildProgress() const;                                      ///< what the bar shows; 0 without one
    float SavedBuildProgress() const;  ///< how far it is now, with or without builders

    void IncreaseBuilder(MapObject& creature);  ///< it is on its way
    void BeBuild(MapObject& creature);          ///< it begins
    void RemoveOneBuilder(MapObject& creature);
    void ClearBuilder();     ///< those who are on their way go on
    void ClearAllBuilder();  ///< also forgets what was to be built
    void CalculateFoudationStatus();
    void BeBuildUpdate();
    /// The building takes its place. Nothing happens once it has.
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

    MapObject* buildingSite = nullptr;  ///< where the creature is listed; its target may have been replaced already
};

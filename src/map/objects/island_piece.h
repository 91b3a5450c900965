#pragma once

#include <any>
#include <boost/describe/class.hpp>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "config/loot_rows.h"
#include "core/time/time_form_data.h"
#include "engine/base/ref.h"

class MapObject;
class MiracleCollectIconItem;
class MSGuideArrowTip;
class MSPlayerIconItem;
class MSSpecialItem;
class ObjectGradeStar;
class RewardIconItem;
class SceneObject;
class SeatSpriteItem;
class Sprite;
class SpriteIconItem;
struct BaseData;
struct BuildingData;
struct MapObjectData;
struct MapObjectGameData;

/// What an object is on the island. A widget that it offers is taken from its pool when it is first asked for.
class IslandPiece {
public:
    // --- kinds
    void InitializeIslandKind(const MapObjectData& row);
    bool IsMSBall() const;
    bool IsMSSpecialBall() const;
    bool IsSyntheticStone() const;
    bool IsMSGuidWorker() const;
    bool IsMSWorker() const;
    bool IsRuin() const { return greenHillType == 1; }
    bool IsBuilding() const { return greenHillType == 2; }
    bool IsMiracle() const { return greenHillType == 3; }
    bool IsRuinedFactory() const { return greenHillType == 4; }
    bool IsPlant() const { return greenHillType == 5; }
    bool IsTreasureChest() const { return greenHillType == 6; }
    bool IsMiracleRuin() const { return greenHillType == 7; }  ///< a seat
    bool IsMSmaterials() const { return greenHillType == 8; }
    bool IsMSPlayer() const { return greenHillType == 9; }
    bool IsSecondMiracle() const { return isSecondMiracle; }
    bool IsLingshi() const;

    // --- the island's rules
    void InitializeMSGameData(const MapObjectGameData& data, bool sendServer);
    void InitializeExtraMSGameData();
    void ClickInPeriodTimeLiftUpMS() {}
    void ChangeMSNpcChipToLingShi() {}
    void FeedMoveCallbackHandler(MapObject&, MapObject*) {}
    /// A miracle shows its appetite while the player holds what it eats.
    void PlayFeedHint() {}
    void StopFeedHint() {}
    void InitSecondaryMiracle() {}
    void SetMSBuild() {}  ///< shows whether it is closed or being built
    void ShowStoreIcon() {}
    void FreeStock() {}
    bool HasStore() const { return !storeDataList.empty(); }
    void PlantTimeFinish(const std::any&) {}
    void MiracleTimeFinish(const std::any&) {}
    void ShowAnimation();
    void LeaveIsland();  ///< empties its store and gives its widgets back

    // --- countdowns
    TimeFormData& PlantTimeFormData() { return plantTimeFormData; }
    TimeFormData& MiracleTimeFormData() { return miracleTimeFormData; }
    const TimeFormData& PlantTimeFormData() const { return plantTimeFormData; }
    const TimeFormData& MiracleTimeFormData() const { return miracleTimeFormData; }
    int PlantAmount() const { return plantAmount; }  ///< harvests after the present one
    void PlantTimeClear();
    void MiracleTimeClear();
    void RestorePlantTimeTimeOut();
    void RestoreMiracleTimeTimeOut();

    // --- ruins and factories
    int RuinsAmount() const { return ruinsAmount; }
    void SetRuinsAmount(int amount) { ruinsAmount = amount; }
    int RuinsAmountMax() const { return ruinsAmountMax; }
    void SetRuinsAmountMax(int amount) { ruinsAmountMax = amount; }
    std::int64_t MapObjectExp() const { return mapObjectExp; }
    void SetMapObjectExp(std::int64_t exp) { mapObjectExp = exp; }
    std::int64_t ServerMapObjectExp() const;  ///< earned within the present star
    int GetBuildTimeInt() const;              ///< seconds
    std::int64_t GetBuildTimeLong() const;    ///< the server's millisecond at which a build that starts now ends
    void CheckMSBigRuinGuideArrow();
    void CloseUpgrade();
    void CloseUpgrade(float delay);  ///< all objects share one delay

    // --- the ball with a special offer
    void InitMsSpecailBall(std::int64_t timeStamp);
    void MSSpecailBallTimeOver(const std::any& param);

    // --- an islander stands about, and now and then does something else
    void StartPlayerMSPlayerAnimation();
    void ClearMSPlayerAnimation();

    // --- widgets
    SpriteIconItem& RuinTerrainItem();
    void SetRuinTerrainItem(std::nullptr_t);
    ::MSSpecialItem& MSSpecialItem();
    void SetMSSpecialItem(std::nullptr_t);
    MSGuideArrowTip& MSWorkerGuideArrow();
    SeatSpriteItem& SeatItem();
    SpriteIconItem& SeatIconItem();
    ObjectGradeStar& GradeStar();
    MiracleCollectIconItem& MiracleCollectItem();
    void HideStoreIcon();
    void HideMSBuildSpriteIcon();

    // --- their drawing order
    void RefreshSeat();
    void SetMiracleAndSeatZPostion();
    void InitMiracleSeat();
    void RefreshUpgradeStar();
    void InitRuinTerrainItem();
    void InitStoreLayer();
    void RefreshMSPlayerIcon();

    std::vector<Article> storeDataList;
    RowPtr<BuildingData> mSUpgradeData, ruinFactoryData;
    std::vector<std::int64_t> upgradeSmallLevelList;  ///< experience for each star
    RowPtr<BaseData> seatData;
    int seatAddCount = 0;
    float mSPlayeridleDuration = 0, mSPlayeridle2Duration = 0;
    TimeFormData msSpecailBallTimeForm;

    Ref<Sprite> msSpecailIcon;
    Ref<SceneObject> msSpecailTimeCompentGuaZai;  ///< where the offer's countdown stands
    Ref<RewardIconItem> storeRewardIconItem;
    Ref<SpriteIconItem> mSBuildIcon;
    Ref<MSPlayerIconItem> msPlayerItem;
    Ref<MiracleCollectIconItem> miracleCollectItem;

    BOOST_DESCRIBE_CLASS(IslandPiece, (), (msSpecailIcon, msSpecailTimeCompentGuaZai), (), ())

private:
    void PlayIslanderAnimation(bool standing);

    int greenHillType = 0;
    bool isSecondMiracle = false;
    int plantAmount = 0, ruinsAmount = 0, ruinsAmountMax = 0;
    std::int64_t mapObjectExp = 0;
    int mSPlayerAnimationTimer = -1;
    TimeFormData plantTimeFormData, miracleTimeFormData;

    Ref<SpriteIconItem> ruinTerrainItem, seatIconItem;
    Ref<SeatSpriteItem> seatSpriteItem;
    Ref<ObjectGradeStar> gradeStar;
    Ref<MSGuideArrowTip> mSWorkerGuideArrow;
    Ref<::MSSpecialItem> mSSpecialItem;
};

#pragma once

#include <any>
#include <boost/describe/class.hpp>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "config/rows/loot_rows.h"
#include "core/time/time_form_data.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class MapObject;
class MiracleCollectIconItem;
class MSGuideArrowTip;
class MSMiracleSkeleton;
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
struct CropData;
struct MapObjectData;
struct MapObjectGameData;
struct ObstacleData;

/// What an object is on the island; the sources stand in island/. A widget that it offers is taken from its pool when
/// it is first asked for, and goes back when it is set to null.
class IslandPiece {
public:
    /// The values of a row's `greenHillType`.
    enum IslandKind : int {
        kRuin = 1,
        kBuilding,
        kMiracle,
        kRuinedFactory,
        kPlant,
        kTreasureChest,
        kSeat,
        kMaterial,
        kIslander,
        kIslanderChip,
    };

    // --- kinds
    void InitializeIslandKind(const MapObjectData& row);
    bool IsMSBall() const;
    bool IsMSSpecialBall() const;
    bool IsSyntheticStone() const;
    bool IsMSGuidWorker() const;
    bool IsMSWorker() const;
    bool IsRuin() const { return greenHillType == kRuin; }
    bool IsBuilding() const { return greenHillType == kBuilding; }
    bool IsMiracle() const { return greenHillType == kMiracle; }
    bool IsRuinedFactory() const { return greenHillType == kRuinedFactory; }
    bool IsPlant() const { return greenHillType == kPlant; }
    bool IsTreasureChest() const { return greenHillType == kTreasureChest; }
    bool IsMiracleRuin() const { return greenHillType == kSeat; }
    bool IsMSmaterials() const { return greenHillType == kMaterial; }
    bool IsMSPlayer() const { return greenHillType == kIslander; }
    bool IsSecondMiracle() const { return isSecondMiracle; }
    bool IsLingshi() const;

    // --- coming and going
    void InitializeMSGameData(const MapObjectGameData& data, bool sendServer);  ///< as it was saved
    void InitializeExtraMSGameData();  ///< as a new one, or one whose land has just been cured
    void ShowAnimation();
    void ResetIslandProgress();  ///< when it leaves its pool; a removed object is still read
    void LeaveIsland();          ///< empties its store and gives its widgets back

    // --- taps
    void ClickInPeriodTimeLiftUpMS();
    void ClickOutPutData_MS();  ///< a spirit stone is picked up

    // --- the store: what waits on it until the player taps it out
    bool HasStore() const { return !storeDataList.empty(); }
    void AddToStore(int id, int count);
    void AddToStore(const Article& article) { AddToStore(article.id, article.count); }
    void AddToStore(const std::vector<Article>& articles);
    void AddToStore(const std::vector<int>& ids);
    void ShowStoreIcon();
    void FreeStock();
    /// A ruin or factory whose last stage gave nothing goes on as if its store had just been emptied.
    void FinishIfSpent();
    void ChangeMSNpcChipToLingShi();  ///< inside a loot ball

    // --- buildings
    bool IsBuilt() const;  ///< it waits for no fox to build it
    void SetMSBuild();     ///< shows whether it is closed or being built
    void InitMSBuild() { SetMSBuild(); }

    // --- crops
    void PlantTimeInit();
    void PlantTimeInitForServer(std::int64_t overTimeStamp, int amount);
    void PlantTimeFinish(const std::any&);
    void PlantOutPut(Vec3 position, int costGem);
    void StartPlantTurnOnTheTimer();
    void RefreshPlantSkeletonAnimation();
    int PlantAmount() const { return plantAmount; }  ///< harvests after the present one
    int PlantMaxAmount() const { return plantMaxAmount; }
    TimeFormData& PlantTimeFormData() { return plantTimeFormData; }
    const TimeFormData& PlantTimeFormData() const { return plantTimeFormData; }
    float PlantRemainTime() const { return IsPlant() ? plantTimeFormData.RemainTime() : 0; }
    void SetPlantRemainTime(float seconds);
    std::int64_t PlantTimeStamp() const { return IsPlant() ? plantTimeFormData.overTimeStamp : 0; }
    void SetPlantTimeStamp(std::int64_t end);
    void PlantTimeClear();
    void RestorePlantTimeTimeOut();

    // --- ruins and factories
    void RuinsTimeInit();
    void RuinsTimeInit(int stagesLeft);
    void InitRuinFactory();
    void InitRuinFactoryFormServer(int collectionsLeft);
    int RuinsAmount() const { return ruinsAmount; }  ///< stages or collections left
    void SetRuinsAmount(int amount) { ruinsAmount = amount; }
    int RuinsAmountMax() const { return ruinsAmountMax; }
    void SetRuinsAmountMax(int amount) { ruinsAmountMax = amount; }
    int GetBuildTimeInt() const;            ///< seconds
    std::int64_t GetBuildTimeLong() const;  ///< the server's millisecond at which a build that starts now ends
    void CheckMSBigRuinGuideArrow();

    // --- stars of miracles and factories
    void InitUpGradeData(int star, std::int64_t exp);           ///< with the experience inside that star
    std::int64_t MapObjectExp() const { return mapObjectExp; }  ///< since the first star
    void SetMapObjectExp(std::int64_t exp) { mapObjectExp = exp; }
    std::int64_t MapObjectMaxExp() const;         ///< that completes all stars
    std::int64_t MapObjectMaxExpForStar() const;  ///< that completes the present one
    std::int64_t ServerMapObjectExp() const;      ///< earned within the present star
    void SetServerMapObjectExp(std::int64_t exp);
    float MapObjectExpProgress() const;
    float MapObjectExpStarProgress() const;
    void InitUpgrade();  ///< shows the stars
    void RefreshUpgrade() { InitUpgrade(); }
    void CloseUpgrade();
    void CloseUpgrade(float delay);  ///< all objects share one delay

    // --- miracles
    void MiracleTimeInit();  ///< it is ready now
    void MiracleTimeInitForServer(std::int64_t overTimeStamp);
    void StartMiracleTurnOnTheTimer();
    void MiracleTimeFinish(const std::any&);
    void MiracleOutPut(Vec3) {}
    TimeFormData& MiracleTimeFormData() { return miracleTimeFormData; }
    const TimeFormData& MiracleTimeFormData() const { return miracleTimeFormData; }
    float MiracleRemainTime() const { return IsMiracle() ? miracleTimeFormData.RemainTime() : 0; }
    void SetMiracleRemainTime(float seconds);
    std::int64_t MiracleTimeStamp() const { return IsMiracle() ? miracleTimeFormData.overTimeStamp : 0; }
    void SetMiracleTimeStamp(std::int64_t end);
    void MiracleTimeClear();
    void RestoreMiracleTimeTimeOut();
    /// The food has landed; the miracle is null if it has gone meanwhile.
    void FeedMoveCallbackHandler(MapObject& item, MapObject* miracle);
    /// A miracle shows its appetite while the player holds what it eats.
    void PlayFeedHint();
    void StopFeedHint() { SetMSMiracleSkeleton(nullptr); }

    // --- seats, and the secondary miracles that fill them
    void SeatInit();
    void SeatInit(int count);
    void SetSeatMapObjectAlpa();
    void InitSecondaryMiracle();
    void AnimationForSecondaryMiracle();

    // --- the ball with a special offer
    void InitMsSpecailBall(std::int64_t timeStamp);
    void MSSpecailBallTimeOver(const std::any& param);

    // --- islanders and workers
    /// Shows its store or its order; with `limit` only once the guides have come so far.
    void InitMSPlayer(bool limit);
    /// An islander stands about, and now and then does something else.
    void ReadyPlayerMSPlayerAnimation();
    void StartPlayerMSPlayerAnimation();
    void ClearMSPlayerAnimation();
    void WorkerTimeInit();

    // --- widgets
    RewardIconItem& StoreRewardIconItem();
    void HideStoreIcon();
    SpriteIconItem& MSBuildIcon();
    void HideMSBuildSpriteIcon();
    MSPlayerIconItem& MsPlayerItem();
    void SetMsPlayerItem(std::nullptr_t);
    SpriteIconItem& RuinTerrainItem();
    void SetRuinTerrainItem(std::nullptr_t);
    ::MSSpecialItem& MSSpecialItem();
    void SetMSSpecialItem(std::nullptr_t);
    MSGuideArrowTip& MSWorkerGuideArrow();
    void SetMSWorkerGuideArrow(std::nullptr_t);
    MSGuideArrowTip& RuinGuideArrow();
    void SetRuinGuideArrow(std::nullptr_t);
    MSGuideArrowTip& MSSeatGuideArrow();
    void SetMSSeatGuideArrow(std::nullptr_t);
    SeatSpriteItem& SeatItem();
    void SetSeatItem(std::nullptr_t);
    SpriteIconItem& SeatIconItem();
    void SetSeatIconItem(std::nullptr_t);
    ObjectGradeStar& GradeStar();
    void SetGradeStar(std::nullptr_t);
    MiracleCollectIconItem& MiracleCollectItem();
    void SetMiracleCollectItem(std::nullptr_t);
    ::MSMiracleSkeleton& MSMiracleSkeleton();
    void SetMSMiracleSkeleton(std::nullptr_t);

    // --- their drawing order
    void RefreshSeat();
    void SetMiracleAndSeatZPostion();
    void InitMiracleSeat();
    void RefreshUpgradeStar();
    void InitRuinTerrainItem();
    void InitStoreLayer();
    void RefreshBuildIcon();
    void RefreshMSPlayerIcon();

    std::vector<Article> storeDataList;
    RowPtr<CropData> plantData;
    std::vector<RowPtr<ObstacleData>> ruinStageList;
    RowPtr<BuildingData> mSUpgradeData, ruinFactoryData;
    std::vector<std::int64_t> upgradeSmallLevelList;  ///< experience for each star
    bool isTopMapObject = false;                      ///< it gains no more stars
    RowPtr<BaseData> seatData;
    int seatAddCount = 0;
    float mSPlayeridleDuration = 0, mSPlayeridle2Duration = 0;
    TimeFormData msSpecailBallTimeForm;

    Ref<Sprite> msSpecailIcon;
    Ref<SceneObject> msSpecailTimeCompentGuaZai;  ///< where the offer's countdown stands
    Ref<RewardIconItem> storeRewardIconItem;
    Ref<SpriteIconItem> mSBuildIcon;
    Ref<MSPlayerIconItem> msPlayerItem;
    Ref<MiracleCollectIconItem> miracleCollectIconItem;

    BOOST_DESCRIBE_CLASS(IslandPiece, (), (msSpecailIcon, msSpecailTimeCompentGuaZai), (), ())

private:
    void OnStoreEmptied();
    void OnHarvestTaken();
    void OnRuinCleared();
    void OnFactorySpent();
    void OnMiracleEmptied();
    void PlayIslanderAnimation(bool standing);
    void LoopFigure(bool isReady);  ///< for the few objects that have a skeleton
    void SetUpSeat(bool movesCamera);
    void StopListeningAsSecondary();
    std::int64_t ExpOfStars(int count) const;

    int greenHillType = 0;
    bool isSecondMiracle = false;
    int plantAmount = 0, plantMaxAmount = 0, ruinsAmount = 0, ruinsAmountMax = 0;
    std::int64_t mapObjectExp = 0;
    int mSPlayerAnimationTimer = -1;
    TimeFormData plantTimeFormData, miracleTimeFormData;

    Ref<SpriteIconItem> ruinTerrainItem, seatIconItem;
    Ref<SeatSpriteItem> seatSpriteItem;
    Ref<ObjectGradeStar> gradeStar;
    Ref<MSGuideArrowTip> mSWorkerGuideArrow, ruinGuideArrow, mSSeatGuideArrow;
    Ref<::MSSpecialItem> mSSpecialItem;
    Ref<::MSMiracleSkeleton> mSMiracleSkeleton;
};

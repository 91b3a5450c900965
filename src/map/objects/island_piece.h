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

/// The part of an object that only the island uses. Its source files are in features/island/pieces/, except for what
/// every map needs: the kinds of objects, and `ResetIslandProgress`. The getter of a widget creates the
/// widget if necessary; pass null to the setter to remove the widget.
class IslandPiece {
public:
    /// Values of `MapObjectData::greenHillType`.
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

    static constexpr int kExtraWorker = 97401, kGuideWorker = 97402;  ///< objects that bring foxes when tapped
    static constexpr int kLootBall = 97901, kOfferBall = 97902;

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

    // --- setting up and removing
    void InitializeMSGameData(const MapObjectGameData& data, bool sendServer);  ///< restores the saved state
    void InitializeExtraMSGameData();  ///< sets up a new object, or one whose land has just been cured
    void ShowAnimation();
    /// Call this when the object leaves its pool, not when it returns there, because the progress of removed objects is
    /// still read.
    void ResetIslandProgress();
    /// Empties the store, and returns the widgets to their pools. `BoardEvents::putAway` calls this.
    void PutAway();

    // --- taps
    void ClickInPeriodTimeLiftUpMS();
    void ClickOutPutData_MS();  ///< picks up a spirit stone

    // --- the store: items that wait on the object until the player taps it
    bool HasStore() const { return !storeDataList.empty(); }
    const std::vector<Article>& StoreDataList() const { return storeDataList; }
    void SetStoreDataList(std::vector<Article> articles) { storeDataList = std::move(articles); }
    void AddToStore(int id, int count);
    void AddToStore(const Article& article) { AddToStore(article.id, article.count); }
    void AddToStore(const std::vector<Article>& articles);
    void AddToStore(const std::vector<int>& ids);
    void ShowStoreIcon();
    void FreeStock();
    /// If nothing is left to collect, clears a ruin, or marks a factory as needing a rebuild.
    void FinishIfSpent();
    /// Replaces the spare chips in this trophy ball with spirit stones. A chip is spare if its islander already lives
    /// on the island. Does nothing if this object is not a ball.
    void ChangeMSNpcChipToLingShi();

    // --- buildings
    bool IsBuilt() const;  ///< true unless a worker fox still has to build the object
    /// Shows whether the object is built: an unbuilt object is faded, and has an icon if no fox is working on it.
    void SetMSBuild();
    void InitMSBuild() { SetMSBuild(); }

    // --- crops
    const RowPtr<CropData>& PlantData() const { return plantData; }
    void PlantTimeInit();
    void PlantTimeInitForServer(std::int64_t overTimeStamp, int amount);
    void PlantTimeFinish(const std::any&);
    void PlantOutPut(Vec3 position, int costGem);
    void StartPlantTurnOnTheTimer();
    void RefreshPlantSkeletonAnimation();
    int PlantAmount() const { return plantAmount; }  ///< how many more times the crop will ripen
    int PlantMaxAmount() const { return plantMaxAmount; }
    TimeFormData& PlantTimeFormData() { return plantTimeFormData; }
    const TimeFormData& PlantTimeFormData() const { return plantTimeFormData; }
    float PlantRemainTime() const { return IsPlant() ? plantTimeFormData.RemainTime() : 0; }
    void SetPlantRemainTime(float seconds);
    std::int64_t PlantTimeStamp() const { return IsPlant() ? plantTimeFormData.overTimeStamp : 0; }
    void PlantTimeClear();
    void RestorePlantTimeTimeOut();

    // --- ruins and factories
    void RuinsTimeInit();
    void RuinsTimeInit(int stagesLeft);
    void InitRuinFactory();
    void InitRuinFactoryFormServer(int collectionsLeft);
    /// Returns a ruin's remaining stages, or a factory's remaining collections.
    int RuinsAmount() const { return ruinsAmount; }
    void SetRuinsAmount(int amount) { ruinsAmount = amount; }
    int RuinsAmountMax() const { return ruinsAmountMax; }
    int GetBuildTimeInt() const;            ///< seconds
    std::int64_t GetBuildTimeLong() const;  ///< end of a build that starts now, in milliseconds of server time
    void CheckMSBigRuinGuideArrow();

    /// The star level whose items a factory gives now. It lags behind `MSUpgradeData` until the factory is rebuilt.
    const RowPtr<BuildingData>& RuinFactoryData() const { return ruinFactoryData; }
    void UseUpgradeForFactory() { ruinFactoryData = mSUpgradeData; }

    // --- stars of miracles and factories
    const RowPtr<BuildingData>& MSUpgradeData() const { return mSUpgradeData; }
    void GainStar();
    bool IsTopMapObject() const { return isTopMapObject; }  ///< true if the object has all its stars
    int StarCount() const { return static_cast<int>(upgradeSmallLevelList.size()); }
    /// `exp` is the experience earned since reaching star level `star`.
    void InitUpGradeData(int star, std::int64_t exp);
    std::int64_t MapObjectExp() const { return mapObjectExp; }  ///< total experience
    void SetMapObjectExp(std::int64_t exp) { mapObjectExp = exp; }
    std::int64_t MapObjectMaxExp() const;         ///< total experience needed for the highest star level
    std::int64_t MapObjectMaxExpForStar() const;  ///< total experience needed for the next star level
    std::int64_t ServerMapObjectExp() const;      ///< experience earned since reaching the current star level
    void SetServerMapObjectExp(std::int64_t exp);
    float MapObjectExpProgress() const;
    float MapObjectExpStarProgress() const;
    void InitUpgrade();  ///< shows the stars
    void RefreshUpgrade() { InitUpgrade(); }
    void CloseUpgrade();
    /// Hides the stars after `delay` seconds. All objects share one timer, so a later call cancels this one, even if
    /// the later call is for another object.
    void CloseUpgrade(float delay);

    // --- miracles
    void MiracleTimeInit();  ///< makes a built miracle ready for harvest at once
    void MiracleTimeInitForServer(std::int64_t overTimeStamp);
    void StartMiracleTurnOnTheTimer();
    void MiracleTimeFinish(const std::any&);
    void MiracleOutPut(Vec3) {}
    TimeFormData& MiracleTimeFormData() { return miracleTimeFormData; }
    const TimeFormData& MiracleTimeFormData() const { return miracleTimeFormData; }
    float MiracleRemainTime() const { return IsMiracle() ? miracleTimeFormData.RemainTime() : 0; }
    void SetMiracleRemainTime(float seconds);
    std::int64_t MiracleTimeStamp() const { return IsMiracle() ? miracleTimeFormData.overTimeStamp : 0; }
    void MiracleTimeClear();
    void RestoreMiracleTimeTimeOut();
    /// Call this when the dragged food `item` reaches the miracle; `miracle` is null if it has left the board.
    void FeedMoveCallbackHandler(MapObject& item, MapObject* miracle);
    /// Shows that the player can feed the dragged item to this miracle.
    void PlayFeedHint();
    void StopFeedHint() { SetMSMiracleSkeleton(nullptr); }

    // --- seats: four secondary miracles on a seat become a miracle
    void SeatInit();
    void SeatInit(int count);
    int SeatAddCount() const { return seatAddCount; }  ///< how many secondary miracles are on the seat
    void AddToSeat();
    void SetSeatMapObjectAlpa();
    void InitSecondaryMiracle();
    void AnimationForSecondaryMiracle();

    // --- the ball with a special offer
    void InitMsSpecailBall(std::int64_t timeStamp);
    void MSSpecailBallTimeOver(const std::any& param);
    TimeFormData& MSSpecailBallTimeForm() { return msSpecailBallTimeForm; }
    const TimeFormData& MSSpecailBallTimeForm() const { return msSpecailBallTimeForm; }

    // --- islanders and workers
    /// Shows the items in the islander's store, or else the islander's order. If `limit` is true, shows neither until
    /// the player has completed the tutorials about orders.
    void InitMSPlayer(bool limit);
    /// Starts the islander's animations: standing for a while, then one other movement, and so on.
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

    // --- drawing order of the widgets
    void RefreshSeat();
    void SetMiracleAndSeatZPostion();
    void InitMiracleSeat();
    void RefreshUpgradeStar();
    void InitRuinTerrainItem();
    void InitStoreLayer();
    void RefreshBuildIcon();
    void RefreshMSPlayerIcon();

    Ref<Sprite> msSpecailIcon;
    Ref<SceneObject> msSpecailTimeCompentGuaZai;  ///< parent of the offer's countdown

    BOOST_DESCRIBE_CLASS(IslandPiece, (), (msSpecailIcon, msSpecailTimeCompentGuaZai), (), ())

private:
    void OnStoreEmptied();
    void OnHarvestTaken();
    void OnRuinCleared();
    void OnFactorySpent();
    void OnMiracleEmptied();
    void PlayIslanderAnimation(bool standing);
    void LoopFigure(bool isReady);  ///< loops the work animation if `isReady` is true, or else the idle animation
    void SetUpSeat(bool movesCamera);
    void StopListeningAsSecondary();
    std::int64_t ExpOfStars(int count) const;

    std::vector<Article> storeDataList;
    RowPtr<CropData> plantData;
    std::vector<RowPtr<ObstacleData>> ruinStageList;
    RowPtr<BuildingData> mSUpgradeData, ruinFactoryData;
    std::vector<std::int64_t> upgradeSmallLevelList;  ///< experience needed from each star level to the next
    bool isTopMapObject = false;
    RowPtr<BaseData> seatData;
    int seatAddCount = 0;
    float mSPlayeridleDuration = 0, mSPlayeridle2Duration = 0;
    TimeFormData msSpecailBallTimeForm;

    int greenHillType = 0;
    bool isSecondMiracle = false;
    int plantAmount = 0, plantMaxAmount = 0, ruinsAmount = 0, ruinsAmountMax = 0;
    std::int64_t mapObjectExp = 0;
    int mSPlayerAnimationTimer = -1;
    TimeFormData plantTimeFormData, miracleTimeFormData;

    Ref<RewardIconItem> storeRewardIconItem;
    Ref<MSPlayerIconItem> msPlayerItem;
    Ref<MiracleCollectIconItem> miracleCollectIconItem;
    Ref<SpriteIconItem> mSBuildIcon, ruinTerrainItem, seatIconItem;
    Ref<SeatSpriteItem> seatSpriteItem;
    Ref<ObjectGradeStar> gradeStar;
    Ref<MSGuideArrowTip> mSWorkerGuideArrow, ruinGuideArrow, mSSeatGuideArrow;
    Ref<::MSSpecialItem> mSSpecialItem;
    Ref<::MSMiracleSkeleton> mSMiracleSkeleton;
};

#pragma once

#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "core/time/owned_timer.h"
#include "core/time/time_form_data.h"
#include "map/objects/map_object.h"

class MiracleCollectIconItem;
class MSGuideArrowTip;
class MSMiracleSkeleton;
class MSPlayerIconItem;
class MSSpecialItem;
class ObjectGradeStar;
class RewardIconItem;
class SeatSpriteItem;
class SpriteIconItem;
struct BaseData;
struct BuildingData;
struct CropData;

/// What an object needs only on the island, such as the harvests of a crop or the stars of a miracle. The getter of a
/// widget creates the widget if necessary; pass null to the setter to remove the widget.
class IslandPiece : public Component {
public:
    static constexpr int kExtraWorker = 97401, kGuideWorker = 97402;  ///< objects that bring foxes when tapped
    static constexpr int kLootBall = 97901, kOfferBall = 97902;

    /// Returns the piece of an object. Adds one if the object has none yet.
    static IslandPiece& Of(const MapObject& object) { return object.Object().GetOrAdd<IslandPiece>(); }
    MapObject& Owner() const { return *Object().Get<MapObject>(); }  ///< the object that has this piece

    // --- kinds
    bool IsMSBall() const { return Owner().Id() == kLootBall; }
    bool IsMSSpecialBall() const { return Owner().Id() == kOfferBall; }
    bool IsMSGuidWorker() const { return Owner().Id() == kGuideWorker; }
    bool IsMSWorker() const { return Owner().Id() == kExtraWorker; }
    bool IsRuin() const { return Is(MapObjectData::kRuin); }
    bool IsBuilding() const { return Is(MapObjectData::kBuilding); }
    bool IsMiracle() const { return Is(MapObjectData::kMiracle); }
    bool IsRuinedFactory() const { return Is(MapObjectData::kRuinedFactory); }
    bool IsPlant() const { return Is(MapObjectData::kPlant); }
    bool IsTreasureChest() const { return Is(MapObjectData::kTreasureChest); }
    bool IsMiracleRuin() const { return Is(MapObjectData::kSeat); }
    bool IsMSmaterials() const { return Is(MapObjectData::kMaterial); }
    bool IsMSPlayer() const { return Is(MapObjectData::kIslander); }
    bool IsSecondMiracle() const;  ///< true if the object belongs on a seat
    bool IsLingshi() const { return Owner().ObjectType() == 109; }

    // --- setting up and removing
    void InitializeMSGameData(const MapObjectGameData& data);  ///< restores the saved state
    void InitializeExtraMSGameData();  ///< sets up a new object, or one whose land has just been cured
    /// Lets a secondary miracle pulse while a seat or a miracle needs it. Does nothing for other objects.
    void ShowAnimation();
    /// Clears the progress when the object leaves its pool, and not before, because the progress of removed objects is
    /// still read.
    void ResetIslandProgress() { state = {}; }
    void PutAway();  ///< clears the rest, when the object returns to its pool
    void Pause();    ///< stops the countdowns
    void Resume();

    // --- drags and taps
    /// Feeds the object to the miracle on the cell. Returns false if the cell has no miracle, or if the miracle does
    /// not take the object.
    bool MSDragEnd(MapGrid& grid);
    void MSDragFloatingEnd(Vec3 worldPosition);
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
    const RowPtr<CropData>& PlantData() const { return state.plantData; }
    void PlantTimeInit();
    void PlantTimeInitForServer(std::int64_t overTimeStamp, int amount);
    void PlantTimeFinish(const std::any&);
    void PlantOutPut(Vec3 position, int costGem);
    void StartPlantTurnOnTheTimer();
    void RefreshPlantSkeletonAnimation();
    int PlantAmount() const { return state.plantAmount; }  ///< how many more times the crop will ripen
    int PlantMaxAmount() const { return state.plantMaxAmount; }
    TimeFormData& PlantTimeFormData() { return state.plantTimeFormData; }
    const TimeFormData& PlantTimeFormData() const { return state.plantTimeFormData; }
    float PlantRemainTime() const { return IsPlant() ? state.plantTimeFormData.RemainTime() : 0; }
    void SetPlantRemainTime(float seconds);
    std::int64_t PlantTimeStamp() const { return IsPlant() ? state.plantTimeFormData.overTimeStamp : 0; }
    void PlantTimeClear();
    void RestorePlantTimeTimeOut();

    // --- ruins and factories
    void RuinsTimeInit();
    void RuinsTimeInit(int stagesLeft);
    void InitRuinFactory();
    void InitRuinFactoryFormServer(int collectionsLeft);
    /// Returns a ruin's remaining stages, or a factory's remaining collections.
    int RuinsAmount() const { return state.ruinsAmount; }
    void SetRuinsAmount(int amount) { state.ruinsAmount = amount; }
    int RuinsAmountMax() const { return state.ruinsAmountMax; }
    int GetBuildTimeInt() const;            ///< seconds
    std::int64_t GetBuildTimeLong() const;  ///< end of a build that starts now, in milliseconds of server time
    void CheckMSBigRuinGuideArrow();

    /// The star level whose items a factory gives now. It lags behind `MSUpgradeData` until the factory is rebuilt.
    const RowPtr<BuildingData>& RuinFactoryData() const { return state.ruinFactoryData; }
    void UseUpgradeForFactory() { state.ruinFactoryData = state.mSUpgradeData; }

    // --- stars of miracles and factories
    const RowPtr<BuildingData>& MSUpgradeData() const { return state.mSUpgradeData; }
    void GainStar();
    bool IsTopMapObject() const { return state.isTopMapObject; }  ///< true if the object has all its stars
    int StarCount() const { return static_cast<int>(state.upgradeSmallLevelList.size()); }
    /// `exp` is the experience earned since reaching star level `star`.
    void InitUpGradeData(int star, std::int64_t exp);
    std::int64_t MapObjectExp() const { return state.mapObjectExp; }  ///< total experience
    void SetMapObjectExp(std::int64_t exp) { state.mapObjectExp = exp; }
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
    TimeFormData& MiracleTimeFormData() { return state.miracleTimeFormData; }
    const TimeFormData& MiracleTimeFormData() const { return state.miracleTimeFormData; }
    float MiracleRemainTime() const { return IsMiracle() ? state.miracleTimeFormData.RemainTime() : 0; }
    void SetMiracleRemainTime(float seconds);
    std::int64_t MiracleTimeStamp() const { return IsMiracle() ? state.miracleTimeFormData.overTimeStamp : 0; }
    void MiracleTimeClear();
    void RestoreMiracleTimeTimeOut();
    /// Call this when the dragged food `item` reaches the miracle; `miracle` is null if it has left the board.
    static void FeedMoveCallbackHandler(MapObject& item, MapObject* miracle);
    /// Shows that the player can feed the dragged item to this miracle.
    void PlayFeedHint();
    void StopFeedHint();

    // --- seats: four secondary miracles on a seat become a miracle
    void SeatInit();
    void SeatInit(int count);
    int SeatAddCount() const { return state.seatAddCount; }  ///< how many secondary miracles are on the seat
    void AddToSeat();
    void SetSeatMapObjectAlpa();
    void InitSecondaryMiracle();
    void AnimationForSecondaryMiracle();

    // --- the ball with a special offer
    void InitMsSpecailBall(std::int64_t timeStamp);
    void MSSpecailBallTimeOver(const std::any& param);
    TimeFormData& MSSpecailBallTimeForm() { return state.msSpecailBallTimeForm; }
    const TimeFormData& MSSpecailBallTimeForm() const { return state.msSpecailBallTimeForm; }

    // --- islanders and workers
    /// Shows the items in the islander's store, or else the islander's order. If `limit` is true, shows neither until
    /// the player has completed the tutorials about orders.
    void InitMSPlayer(bool limit);
    /// Starts the islander's animations: standing for a while, then one other movement, and so on.
    void ReadyPlayerMSPlayerAnimation();
    void StartPlayerMSPlayerAnimation();
    void ClearMSPlayerAnimation() { mSPlayerAnimationTimer = {}; }
    void WorkerTimeInit();

    // --- widgets
    RewardIconItem& StoreRewardIconItem();
    void HideStoreIcon();
    SpriteIconItem& MSBuildIcon();
    void HideMSBuildSpriteIcon();
    MSPlayerIconItem& MsPlayerItem();
    void SetMsPlayerItem(std::nullptr_t);
    SpriteIconItem& RuinTerrainItem();
    ::MSSpecialItem& MSSpecialItem();
    void SetMSSpecialItem(std::nullptr_t);
    MSGuideArrowTip& MSWorkerGuideArrow();
    void SetMSWorkerGuideArrow(std::nullptr_t);
    MSGuideArrowTip& RuinGuideArrow();
    void SetRuinGuideArrow(std::nullptr_t);
    MSGuideArrowTip& MSSeatGuideArrow();
    void SetMSSeatGuideArrow(std::nullptr_t);
    SeatSpriteItem& SeatItem();
    SpriteIconItem& SeatIconItem();
    ObjectGradeStar& GradeStar();
    MiracleCollectIconItem& MiracleCollectItem();
    void SetMiracleCollectItem(std::nullptr_t);
    ::MSMiracleSkeleton& MSMiracleSkeleton();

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

    BOOST_DESCRIBE_CLASS(IslandPiece, (Component), (msSpecailIcon, msSpecailTimeCompentGuaZai), (), ())

private:
    bool Is(int kind) const;
    void OnStoreEmptied();
    void OnHarvestTaken();
    void OnRuinCleared();
    void OnFactorySpent();
    void OnMiracleEmptied();
    void PlayIslanderAnimation(bool standing);
    void LoopFigure(bool isReady);  ///< loops the work animation if `isReady` is true, or else the idle animation
    void SetUpSeat(bool movesCamera);
    void StopListeningAsSecondary();
    void PutAwayWidgets();
    std::int64_t ExpOfStars(int count) const;

    /// What `ResetIslandProgress` clears.
    struct State {
        RowPtr<CropData> plantData;
        RowPtr<BuildingData> mSUpgradeData, ruinFactoryData;
        RowPtr<BaseData> seatData;
        std::vector<std::int64_t> upgradeSmallLevelList;  ///< experience needed from each star level to the next
        std::int64_t mapObjectExp = 0;
        int seatAddCount = 0, plantAmount = 0, plantMaxAmount = 0, ruinsAmount = 0, ruinsAmountMax = 0;
        bool isTopMapObject = false;
        TimeFormData plantTimeFormData, miracleTimeFormData, msSpecailBallTimeForm;
    };
    State state;
    std::vector<Article> storeDataList;
    float mSPlayeridleDuration = 0, mSPlayeridle2Duration = 0;
    OwnedTimer mSPlayerAnimationTimer;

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

#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/math.h"

class CommonShopGameData;
class MapGrid;
class MapObject;
enum class GameState : int;
struct GameSceneData;
struct MapObjectData;
struct MapObjectGameData;
struct WindTableData;

namespace GameProto {
class Update_monster_event;
class Update_object_event;
}  // namespace GameProto

struct MovedObject {
    const MapObject* object;
    Point from;
};

struct MergeReport {
    GameProto::Update_object_event& change;
    int members = 0;  ///< number of merged objects, which are the first ones in `change.remove_coord()`
    int mergedId = 0, resultId = 0;
    Point from, target;  ///< cells of the object that started the merge, before and after it was dropped
    std::span<const MovedObject> moved;  ///< objects that had to make room
    std::span<MapObject* const> made;    ///< results on cells
};

struct HarvestReport {
    const MapObject& worker;
    int targetId = 0;
    const MapObject* target = nullptr;  ///< null if the target floats, or if the harvest has used it up
    Point emptiedCell{-1, -1};          ///< where the target stood, if the harvest has used it up
    int yieldId = 0;                    ///< what the worker carries away; 0 if nothing
};

/// What differs from map to map. Each feature with maps derives a class for each in `NAME_map.cpp`, and creates one
/// constant of it. The functions here do what most maps do, or nothing.
class MapKind {
public:
    /// Returns the map of the current `GameState`; a map without rules of its own at the login.
    static const MapKind& Current();
    /// Returns the map that belongs to this window, or null.
    static const MapKind* Behind(std::string_view window);

    virtual ~MapKind() = default;
    MapKind(const MapKind&) = delete;
    MapKind& operator=(const MapKind&) = delete;

    const std::string_view window;  ///< name of the window that shows the map

    // --- rules that many places ask for
    /// True on the home map, and on the anniversary map, where the player has a second garden.
    virtual bool IsGarden() const { return false; }
    /// True in chapters and on the festival map, which is played like a chapter.
    virtual bool IsChapter() const { return false; }
    /// True if objects without a free cell go into trophy balls. Otherwise a merge needs room for its results, and its
    /// leftovers keep their cells.
    virtual bool MakesBalls() const { return true; }
    /// True if the harvests of creatures yield something. Outside of raids, their shots do damage on the same maps.
    virtual bool CreaturesWork() const { return false; }
    /// False if objects neither recharge nor produce others, and never expire.
    virtual bool TimePasses() const { return true; }
    /// True in raids, where creatures fight each other while there is a `Battle`.
    virtual bool IsBattlefield() const { return false; }
    enum class Control : int {
        Full,
        CreaturesOnly,  ///< the player can only drag creatures, and call them by double taps
        None
    };
    virtual Control PlayerControl() const { return Control::Full; }

    // --- entering and leaving
    /// True if the board is loaded when the map's window opens. False in raids, which have a load of their own: it does
    /// not call `Enter`, `FirstView`, `Loaded` and `Started`.
    virtual bool IsLoadedByWindow() const { return true; }
    /// Changes the `GameState`, and loads the board.
    virtual void Enter() const {}
    /// Clears the board, before the `GameState` changes.
    virtual void Leave() const {}
    /// True if the player continues on a saved board, with its balls.
    virtual bool GoesOn() const { return true; }
    /// Returns the cell that the player sees first, or nullopt on maps with a fixed start position and a saved zoom.
    virtual std::optional<Point> FirstView() const { return {}; }
    /// Called when the board is complete, before the player can act.
    virtual void Loaded() const {}
    /// Called when the map is shown.
    virtual void Started() const {}
    /// Shows the trophy balls of a map that has just been loaded. Deletes them if the player does not continue.
    virtual void ShowBalls() const;

    // --- objects
    /// Called when the player taps an object, unless its `ObjectKind` overrides `Tapped`.
    virtual void Tapped(MapObject& object) const;
    /// Called when a new object has been put on the board.
    virtual void ObjectAdded() const {}
    /// Returns the objects that the wind carries over the map, or nullopt if there is no wind.
    virtual std::optional<WindTableData> Wind() const;
    /// Returns how many of these diamonds the player gets, and subtracts them from those that the map still has.
    virtual int TakeDiamonds(int amount) const { return amount; }

    // --- creatures
    /// Decides what an idle creature does next. Called in each frame.
    virtual void Decide(MapObject& /*creature*/) const {}
    /// Finds a creature for an object that the player double-tapped, or returns null.
    virtual MapObject* FindHarvester(const MapObject& target) const;
    /// Returns true if the map itself has given the player the yield. Otherwise the creature carries it away.
    virtual bool TakesYield(MapObject& /*worker*/, const MapObject& /*target*/, int /*yieldId*/) const { return false; }

    // --- reports to the server
    /// Reports a change, if the map is a garden.
    virtual void Report(const GameProto::Update_object_event& /*change*/) const {}
    virtual void ReportMove(const MapObject& mover, std::span<const MovedObject> moved) const;
    virtual void ReportMerge(const MergeReport& /*merge*/) const {}
    virtual void ReportCreatureMerge(const GameProto::Update_monster_event& /*merge*/, Vec3 /*place*/) const {}
    virtual void ReportHarvest(const HarvestReport& /*harvest*/) const {}
    /// Reports that a creature has put down its load on a cell or in a ball. Both are null if the load is lost.
    virtual void ReportLaidDown(const MapObject& /*creature*/, const MapObject* /*load*/,
                                const MapObject* /*ball*/) const {}

    // --- tasks
    /// Returns the ids of the tasks on this map. Those of the home map are loaded from the server instead.
    virtual std::vector<int> Tasks() const { return {}; }
    /// True if the server remembers that the task is done.
    virtual bool IsDone(int /*taskId*/) const { return false; }
    /// True if the player can complete tasks for gems.
    virtual bool SellsTasks() const { return true; }
    /// True if the player has won or lost, so that the board will soon be cleared.
    virtual bool IsOver() const { return false; }

    // --- the shop
    /// Returns the goods that are sold only on this map.
    virtual std::vector<std::shared_ptr<CommonShopGameData>> Goods() const { return {}; }
    virtual bool IsFree(const CommonShopGameData& /*goods*/) const { return false; }
    /// Buys the goods and returns true if this map's shop waits for the server's answer, which then calls `bought`.
    virtual bool TakesOrder(CommonShopGameData& /*goods*/, const std::function<void()>& /*bought*/) const {
        return false;
    }

    // --- purchases for gems
    virtual void BuyOffer(MapObject& /*bubble*/) const {}
    virtual void PayForOffer(const MapObject& /*bubble*/, int /*price*/, const MapObjectData& /*offered*/) const {}
    virtual void PayForChest(const MapObject& /*chest*/, int /*price*/) const {}
    virtual void ChestWindowOpens() const {}
    virtual void ChestWindowCloses() const {}

    // --- only for the island, whose objects have parts, looks and reports of their own
    /// Returns true if the map itself has set up the object, because it has other producers than those of the board.
    /// `saved` is null if the object is new, or if its land has just been cured.
    virtual bool SetsUp(MapObject& /*object*/, const MapObjectGameData* /*saved*/) const { return false; }
    /// Called when an object has been put on cells, except while the map is being loaded.
    virtual void Placed(MapObject& /*object*/) const {}
    /// Called when the widgets over the object must be drawn in a new order.
    virtual void SortWidgets(MapObject& /*object*/) const {}
    static constexpr float kDead = 0.6f;  ///< opacity of objects on dead land
    virtual void Fade(MapObject& /*object*/, float /*opacity*/) const {}
    /// Returns the ruin that the player should clear to cure the land around this cell, or null if there is none.
    virtual MapObject* FindRuin(const MapGrid& /*deadCell*/) const { return nullptr; }
    /// Returns true if the map itself has reported the removal of an object that leaves nothing behind.
    virtual bool ReportVanished(const MapObject& /*object*/) const { return false; }
    /// True if the merge gives one object even if many are merged, because the result exists only once.
    virtual bool GivesOnlyOne(int /*mergedId*/) const { return false; }
    /// Called before the merged objects disappear. Gives the player what the map grants for new objects.
    virtual void MergeBegins(const MapObject& /*first*/, int /*resultId*/, int /*results*/) const {}
    /// Offers one more result for gems, where `MakesBalls` is false.
    virtual void Offer(int /*id*/, Vec3 /*place*/) const {}
    /// Returns true if the map itself has deleted the bubble with an offer.
    virtual bool DeletesOffer(MapObject& /*bubble*/) const { return false; }
    /// Returns true if the map itself has taken the dropped object. `cell` is null if the object floats.
    virtual bool TakesDrop(MapObject& /*object*/, MapGrid* /*cell*/) const { return false; }
    /// Highlights the object to which the dragged one can be fed, and returns it. Returns null if there is none.
    virtual MapObject* ShowFeedHint(const MapObject& /*dragged*/) const { return nullptr; }
    virtual void HideFeedHint(MapObject& /*hungry*/) const {}

protected:
    MapKind(GameState state, std::string_view window);
    static void LoadSaved(const GameSceneData& scene);
    /// Returns the cell in a table's `cameraPos`, or (0,0) if there is none.
    template <class Level>
    static Point ViewOf(const Level& level) {
        return level && level->cameraPos.size() >= 2 ? Point(level->cameraPos[0], level->cameraPos[1]) : Point();
    }
    /// Runs all steps, even if some fail.
    static void RunAll(std::initializer_list<void (*)()> steps);

private:
    MapKind() = default;
};

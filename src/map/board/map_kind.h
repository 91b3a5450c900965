#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>

#include "core/basics/point.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;
enum class GameState : int;
struct GameSceneData;
struct MapObjectData;
struct MapObjectGameData;
struct WindTableData;

namespace GameProto {
class Coord_data;
class Update_monster_event;
class Update_object_event;
}  // namespace GameProto

struct MergeReport {
    GameProto::Update_object_event& change;
    int mergedId = 0, resultId = 0;
    Point from, target;  ///< cells of the object that started the merge, before and after it was dropped
};

struct HarvestReport {
    const MapObject& worker;
    int targetId = 0;
    const MapObject* target = nullptr;  ///< null if the target floats, or if the harvest has used it up
    Point emptiedCell{-1, -1};          ///< where the target stood, if the harvest has used it up
    int yieldId = 0;                    ///< what the worker carries away; 0 if nothing
};

/// What differs from map to map. Each feature that has a map derives a class from this one in `NAME_map.cpp`, and
/// creates one constant of it. The functions here describe a plain map, which reports nothing.
class MapKind {
public:
    /// Returns the map that the player is on, or a plain one at the login and between maps.
    static const MapKind& Current();
    /// Returns the map that is shown while this window is open, or null.
    static const MapKind* Behind(std::string_view window);

    virtual ~MapKind() = default;
    MapKind(const MapKind&) = delete;
    MapKind& operator=(const MapKind&) = delete;

    // --- entering and leaving
    /// True if the board is loaded when the map's window opens.
    virtual bool IsLoadedByWindow() const { return true; }
    virtual void Enter() const {}
    virtual void Leave() const {}
    /// True if the player continues on a saved board, with its balls.
    virtual bool GoesOn() const { return true; }
    /// Returns the cell that the player sees first, or nullopt if the view is that of the last visit.
    virtual std::optional<Point> FirstView() const { return {}; }
    /// Called when the board is complete, before the player can act.
    virtual void Loaded() const {}
    /// Called when the map is shown.
    virtual void Started() const {}
    /// Shows the trophy balls of a map that has just been loaded.
    virtual void ShowBalls() const {}

    // --- reports
    virtual void Report(const GameProto::Update_object_event& /*change*/) const {}
    /// Returns true if the map itself has reported that the object has vanished and left nothing behind.
    virtual bool ReportVanished(const MapObject& /*object*/) const { return false; }
    virtual void ReportHarvest(const HarvestReport& /*harvest*/) const {}
    /// Reports that a creature has put down its load on a cell or in a ball. Both are null if the load is lost.
    virtual void ReportLaidDown(const MapObject& /*creature*/, const MapObject* /*load*/,
                                const MapObject* /*ball*/) const {}

    // --- merges
    /// True if objects without a free cell go into trophy balls. Otherwise a merge needs room for its results, and
    /// leaves spare objects where they are.
    virtual bool HasBalls() const { return true; }
    /// True if the merge gives one object even if many are merged, because the result exists only once.
    virtual bool GivesOnlyOne(int /*mergedId*/) const { return false; }
    // These four are called while the board changes, for maps whose reports list each step.
    virtual void MergeBegins(const MapObject& /*first*/, int /*resultId*/, int /*results*/) const {}
    virtual void MergeRemoves(const GameProto::Coord_data& /*object*/) const {}
    virtual void MergeMoves(const MapObject& /*object*/, Point /*from*/) const {}
    virtual void MergeMakes(MapObject& /*object*/) const {}
    /// Offers one more result for gems, on maps without balls.
    virtual void Offer(int /*id*/, Vec3 /*place*/) const {}
    virtual void ReportMerge(const MergeReport& /*merge*/) const {}
    virtual void ReportCreatureMerge(const GameProto::Update_monster_event& /*merge*/, Vec3 /*place*/) const {}

    /// False while the player can only watch.
    virtual bool LetsPlay() const { return true; }
    /// Called in each frame for each idle creature. Returns true if the map itself decides what the creature does.
    virtual bool Decides(MapObject& /*creature*/) const { return false; }

    // --- dragging
    virtual void SayNoRoom() const;
    /// Return true if the map itself has taken the dropped object.
    virtual bool TakesDrop(MapObject& /*object*/, MapGrid& /*cell*/) const { return false; }
    virtual bool TakesFloating(MapObject& /*object*/) const { return false; }
    /// Highlights the object to which the dragged one can be fed, and returns it. Returns null if there is none.
    virtual MapObject* ShowFeedHint(const MapObject& /*dragged*/) const { return nullptr; }
    virtual void HideFeedHint(MapObject& /*hungry*/) const {}
    virtual void MoveBegins() const {}
    virtual void Moves(const MapObject& /*object*/, Point /*to*/) const {}
    virtual void ReportMove(const MapObject& mover) const;

    // --- taps
    /// Returns true if the map itself has handled the tap.
    virtual bool TakesTap(MapObject& /*object*/) const { return false; }
    /// True if a tip points at the ancient god, whom the player has not tapped yet.
    virtual bool ShowsGodTip() const { return false; }
    virtual void AncientGodTapped(MapObject& /*god*/) const {}
    /// Returns how many of these diamonds the player gets.
    virtual int LimitDiamonds(int amount) const { return amount; }
    virtual void BookDiamonds(int amount) const;

    // --- purchases for gems
    virtual void BuyOffer(MapObject& /*bubble*/) const {}
    virtual void PayForOffer(const MapObject& /*bubble*/, int /*price*/, const MapObjectData& /*offered*/) const {}
    virtual void PayForChest(const MapObject& /*chest*/, int /*price*/) const {}
    /// Returns true if the map itself has deleted the bubble.
    virtual bool DeletesOffer(MapObject& /*bubble*/) const { return false; }
    virtual void ChestWindowOpens() const {}
    virtual void ChestWindowCloses() const {}

    // --- objects
    /// Sets up an object that only this map has. Called when its picture appears on a cell.
    virtual void SetUp(MapObject& /*object*/) const {}
    virtual void ObjectAdded() const {}
    /// Return true if objects of this map have no producers and the like, but a state that only the map itself knows.
    virtual bool Restores(MapObject& /*object*/, const MapObjectGameData& /*saved*/, bool /*sendServer*/) const {
        return false;
    }
    virtual bool Begins(MapObject& /*object*/) const { return false; }
    /// Called when an object has moved to other cells.
    virtual void Placed(MapObject& /*object*/) const {}
    /// Called when the widgets over the object must be drawn in a new order.
    virtual void SortWidgets(MapObject& /*object*/) const {}
    static constexpr float kDead = 0.6f;  ///< an opacity, for objects on dead land
    virtual void Fade(MapObject& /*object*/, float /*opacity*/) const {}
    virtual void SetUpAreas() const {}
    /// Returns the ruin that the player should clear to cure the land around this cell, or null if there is none.
    virtual MapObject* FindRuin(const MapGrid& /*deadCell*/) const { return nullptr; }
    /// Returns the objects that the wind carries over the map, or nullopt if there is no wind.
    virtual std::optional<WindTableData> Wind() const;

    // --- harvests
    virtual bool LetsHarvest() const { return false; }
    virtual MapObject* FindHarvester(const MapObject& target) const;
    /// Shows the yield of a raid, which creatures do not carry away.
    virtual void ShowYield(const MapObject& /*target*/, int /*yieldId*/, int /*multiplier*/) const {}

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
    std::string_view window;
};

#pragma once

#include <optional>
#include <string_view>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"

class MapObject;
enum class TaskType : int;
struct MergeEventData;
struct PurchaseData;
struct TapEventData;
struct TapPlace;

struct Merged {
    int id = 0;  ///< id of the merged objects
    int members = 0;
    int resultId = 0, results = 0;
    int deadCells = 0;  ///< number of cells that the merge has cured
    Vec3 place;
};

/// What the board tells the features, and what it asks them. The board includes none of them:
/// lifecycle/board_listeners.cpp lists which feature listens to which event, in the order in which they act. An event
/// with a result is a question.
struct BoardEvents {
    /// Raised for what tasks count, except merges (see `merged`) and new objects (see `HearOfGainedObjects`). `id` is
    /// that of the object, or 0.
    static constinit inline Event<void(TaskType deed, int id, int count)> taskDeed;

    // --- the end of a map's load, for what must happen in this order. Everything else listens to
    // `MapMgr::Event_MapInitialzeLoadFinish`, which is raised afterwards.
    /// Raised when all objects of a map are on the board, except in raids. The map still counts as loading.
    static constinit inline Event<void()> complete;
    /// Raised when the map no longer counts as loading, and before powers that were released earlier cure their land.
    static constinit inline Event<void()> ready;

    /// Raised when the player arrives on the first map since the start of the program; not again after a later login.
    static constinit inline Event<void()> firstMapShown;
    /// Raised when the player arrives on the first map after each login.
    static constinit inline Event<void()> gameEntered;

    /// Raised when the player leaves a map or the chapter selection. Not raised for the home map and the festival's
    /// map.
    static constinit inline Event<void()> visitEnded;

    /// raised when the entrances around the home map appear
    static constinit inline Event<void()> entrancesShown;
    /// Raised when the player taps an entrance. `name` is one of those in `MapEntrances`.
    static constinit inline Event<void(std::string_view name)> entranceTapped;

    // --- merges
    static constinit inline Event<void(const Merged&)> merged;
    /// raised for each object that the merge yields or leaves over, before it is created
    static constinit inline Event<void(int id)> mergeMakes;
    /// Asks for the id of an object that the merge yields besides its results, or 0.
    static constinit inline Event<int(const MergeEventData& merge)> extraResult;

    // --- taps on objects that yield something
    static constinit inline Event<void(MapObject& object)> tapBegins;
    /// Asks whether the object only talks when it is tapped.
    static constinit inline Event<bool(const MapObject& object)> talks;
    static constinit inline Event<void(const MapObject& object)> tapped;
    /// Raised when the player taps an object that gives gold or stone, even if there is no room for it. `checksRoom` is
    /// false if the board already knows that there is none.
    static constinit inline Event<void(int amount, bool checksRoom)> goldFound, stoneFound;
    /// Raised if the object gives another currency than gold, stone, diamonds and experience.
    static constinit inline Event<void(MapObject& object, const TapEventData& row, int amount, const TapPlace& place)>
        tapGives;

    // --- harvests
    /// Raised for each harvest by a creature, in raids, too. Listen to this event to count harvests. Tasks only count
    /// those that yield something, by `taskDeed`.
    static constinit inline Event<void(const MapObject& target)> harvested;
    /// Raised after `harvested`, when the harvest has been reported and the worker is free again. Listen to this event
    /// if your own report must follow that of the harvest.
    static constinit inline Event<void(MapObject& worker)> workerFreed;
    /// raised whenever an object stops harvesting, or is selected
    static constinit inline Event<void(const MapObject& worker)> harvestStops;

    // --- objects
    /// Raised when the countdowns of an object stop or go on, for example while it is dragged.
    static constinit inline Event<void(MapObject& object)> paused, resumed;
    /// Raised when an object leaves its pool, and when it returns there. Clear a feature's state of the object in
    /// `putAway`, but values that are still read after the object's removal in `takenOut`.
    static constinit inline Event<void(MapObject& object)> takenOut, putAway;

    // --- land
    /// raised when the signs over closed areas are removed, because the map is left
    static constinit inline Event<void()> areasCleared;
    static constinit inline Event<void(Point cell)> cured;
    /// raised when cured land gives experience outside the home map
    static constinit inline Event<void(int exp)> scored;
    static constinit inline Event<void()> allLandDied;
    /// Raised when all released powers have taken effect at once. The board may be cleared right afterwards.
    static constinit inline Event<void()> landed;

    /// Raised when the player wants to buy gems, or the product that opens a sealed area.
    static constinit inline Event<void()> gemsWanted;
    static constinit inline Event<void(const PurchaseData& product)> areaWanted;

    /// Raised when the player has changed the weather with a prop.
    static constinit inline Event<void(int propId)> weatherChosen;

    /// raised when the player has moved the map
    static constinit inline Event<void()> viewMoved;
    /// Asks where the player will look on the home map after a battle, or nullopt if no battle is shown.
    static constinit inline Event<std::optional<Vec3>()> viewBehindBattle;

    // --- what a running guide allows; without an answer, everything
    /// Asks whether the player is being shown how to drag an object.
    static constinit inline Event<bool()> showsDrag;
    static constinit inline Event<bool(Point from, Point to)> mayDrag;
    static constinit inline Event<bool()> mayTouch;
};

#pragma once

class MapObject;
struct MapObjectGameData;

namespace GameProto {
class Map_object_data;
}

/// Defines how the objects of one id or type differ from others. Derive a class in the source file of the feature, and
/// define one constant of it. The functions of this base class do what most objects do.
class ObjectKind {
public:
    /// Returns the kind of the objects with this id: the kind of the id itself, or else that of its type.
    static const ObjectKind& Of(int id);

    explicit ObjectKind(int idOrType);
    virtual ~ObjectKind() = default;
    ObjectKind(const ObjectKind&) = delete;
    ObjectKind& operator=(const ObjectKind&) = delete;

    /// Called when an object is created; not when it is taken from its pool.
    virtual void Created(MapObject& /*object*/) const {}
    /// Called when the object's picture has appeared on a cell.
    virtual void Appeared(MapObject& /*object*/) const {}
    /// Called when the player taps the object.
    virtual void Tapped(MapObject& object) const;
    /// True if `Step` must be called in each frame.
    virtual bool HasSteps() const { return false; }
    virtual void Step(MapObject& /*object*/) const {}

    // --- state: derive from `ObjectKindWithState` if the objects have some of their own
    virtual bool HasState() const { return false; }
    /// Called when an object is new on the board.
    virtual void SetUp(MapObject& /*object*/) const {}
    /// Called instead of `SetUp` when a saved board is loaded, also for objects that the server has placed there: their
    /// records lack this kind's state. Also called after `SetUp` when an object with state leaves a trophy ball.
    virtual void Restore(MapObject& /*object*/, const MapObjectGameData& /*saved*/) const {}
    virtual void Save(const MapObject& /*object*/, MapObjectGameData& /*record*/) const {}
    /// Called when the object returns to its pool.
    virtual void PutAway(MapObject& /*object*/) const {}
    /// Convert the part of the server's message that only this kind has, such as the creatures in an outpost.
    virtual void Report(const MapObjectGameData& /*record*/, GameProto::Map_object_data& /*message*/) const {}
    virtual void Read(const GameProto::Map_object_data& /*message*/, MapObjectGameData& /*record*/) const {}

private:
    ObjectKind() = default;

    const int idOrType = 0;
    const ObjectKind* const next = nullptr;
};

/// The kind of objects with state of their own. The compiler asks for each function that keeps it. Objects on the home
/// map and the anniversary map are loaded from the server, so their state is lost unless `Report` and `Read` convert
/// it. On the island, `IslandPiece` keeps the state instead.
class ObjectKindWithState : public ObjectKind {
public:
    using ObjectKind::ObjectKind;
    bool HasState() const final { return true; }
    void Restore(MapObject& object, const MapObjectGameData& saved) const override = 0;
    void Save(const MapObject& object, MapObjectGameData& record) const override = 0;
    void PutAway(MapObject& object) const override = 0;
    void Report(const MapObjectGameData& record, GameProto::Map_object_data& message) const override = 0;
    void Read(const GameProto::Map_object_data& message, MapObjectGameData& record) const override = 0;
};

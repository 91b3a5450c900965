#pragma once

#include "map/board/map_kind.h"

enum class MapMode : int;

/// A map whose every change is reported to the server at once: the home map and the anniversary map.
class GardenMap : public MapKind {
public:
    bool IsGarden() const final { return true; }
    void Report(const GameProto::Update_object_event& change) const override;
    void BuyOffer(MapObject& bubble) const override;
    void PayForOffer(const MapObject& bubble, int price, const MapObjectData& offered) const override;
    void PayForChest(const MapObject& chest, int price) const override;
    bool CreaturesWork() const override { return true; }

protected:
    struct Commands {
        MapMode mode;
        int update, unlock;
    };
    GardenMap(GameState state, std::string_view window, Commands commands)
        : MapKind(state, window), commands(commands) {}

private:
    Commands commands;
};

// The part of `CacheWriters` that saves the home map's objects and creatures.

#include "core/basics/saturated.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/scene/object.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "storage/local_cache.h"

namespace {

// Wraps the list so that the JSON is an object with the field allId, not a bare array. Renaming
// the field changes the saved format.
struct CacheIntArry {
    std::vector<int> allId;
};
BOOST_DESCRIBE_STRUCT(CacheIntArry, (), (allId))

int Milliseconds(float seconds) {
    return Saturated(seconds * 1000);
}

void WriteMonster(Command& write, const MapObject& monster) {
    // These columns have the same values for all creatures.
    constexpr int state = 2, ap = 2;
    constexpr std::nullptr_t wake_up_time = nullptr;
    const Vec3 place = monster.Object().Position();
    write(monster.MonsterOnlyId(), monster.Id(), place.x, place.y, monster.MonsterName(), state, wake_up_time, ap);
}

// Positions are stored as whole ten-thousandths, cut off towards zero: 1.23456 becomes 12345. An
// object that holds nothing gets an empty string in place of JSON.
void WriteFloating(Command& write, int number, MapObject& object) {
    const Vec3 place = object.Object().Position();
    const std::vector<int>& held = object.IncludedObjectList();
    const std::string contents = held.empty() ? "" : ToJson(CacheIntArry{held});
    write(number, object.Id(), static_cast<int>(place.x * 10000), static_cast<int>(place.y * 10000), contents,
          Milliseconds(object.SurvivalTime()));
}

// Saves the grid cell, not the position in the scene. The cast drops the fraction of the hit
// points, so 7.9 is stored as 7.
void WriteOnGrid(Command& write, int number, const MapObject& object) {
    write(number, object.Id(), object.StaticPos().x, object.StaticPos().y, Milliseconds(object.SurvivalTime()),
          object.CurrentCollectMount(), object.CurrentMaxCollectMount(), Milliseconds(object.CollectChargeTime()),
          object.DerivativeCurrentMount(), object.DerivativeCurrentMaxMount(),
          Milliseconds(object.DerivativeTimeLeft()), object.ClickOutPutCurrentMount(), object.ClickOutPutMaxMount(),
          Milliseconds(object.ClickOutPutCooldownCurrentTime()), object.Remain_amount(),
          static_cast<int>(object.CurrentHP()));
}

}  // namespace

// The three rewrites are nested so that all three commands are open together and a single walk
// over the objects can fill all the tables.
void CacheWriters::SaveMapObjectData() {
    LocalCache::RewriteTable("base_camp_floating", [](Command& floating) {
        LocalCache::RewriteTable("base_camp_object", [&](Command& onGrid) {
            LocalCache::RewriteTable("monster", [&](Command& monster) {
                // Floating objects and grid objects are numbered separately, both from 1.
                // Creatures need no counter, because their rows carry MonsterOnlyId.
                int floatingCount = 0, gridCount = 0;
                for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
                    for (MapObject* object : objects) {
                        // An object on the grid is saved only if it is purified; a floating one is
                        // saved in either case.
                        if (!object->IsFloatingObject() && !object->IsPurified()) continue;
                        // Comes before the writers, which read the object's remaining times.
                        object->TemporarySaveTimerTime();
                        // Creatures are tested first, so one that also counts as floating goes
                        // into the monster table and not into both.
                        if (object->IsMonster()) {
                            WriteMonster(monster, *object);
                        } else if (object->IsFloatingObject()) {
                            WriteFloating(floating, ++floatingCount, *object);
                        } else {
                            WriteOnGrid(onGrid, ++gridCount, *object);
                        }
                    }
                }
            });
        });
    });
}

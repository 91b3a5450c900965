/*
 * Writes one fact for each monster among the map's objects that is in the anniversary, keyed by
 * its id.
 */
#include "game/board_rules.h"
#include "game/kept.h"
#include "map/objects/map_object.h"

static void Read(Facts& facts) {
    for (const MapObject* each : AllObjects()) {
        if (each->IsMonster() && each->IsInAnniversary())
            facts[Format("place of creature {0}", each->MonsterOnlyId())] = "an outpost";
    }
}

static const Kept stationed{Kept::OnMap, &Read};

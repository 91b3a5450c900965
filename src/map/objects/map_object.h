/*
 * Joins the separate parts of a board object into one class by multiple inheritance. Each part
 * keeps its own state and methods, and reaches the others by passing its this pointer to Self,
 * which returns the whole object. The class itself adds only the two engine callbacks and the
 * description of its bases.
 */
#pragma once

#include "engine/scene/object.h"
#include "map/board/map_item.h"
#include "map/creatures/builder.h"
#include "map/creatures/creature_brain.h"
#include "map/creatures/fighter.h"
#include "map/creatures/purifying_power.h"
#include "map/creatures/resting_creature.h"
#include "map/creatures/sleep_house.h"
#include "map/merge/ball_holder.h"
#include "map/merge/draggable.h"
#include "map/merge/mergeable.h"
#include "map/merge/special_bubble.h"
#include "map/merge/tappable.h"
#include "map/objects/battle_piece.h"
#include "map/objects/object_core.h"
#include "map/objects/object_display.h"
#include "map/objects/object_reset.h"
#include "map/objects/object_specials.h"
#include "map/objects/object_states.h"
#include "map/objects/producers/harvest_producer.h"
#include "map/objects/producers/producer_books.h"
#include "map/objects/producers/spawn_producer.h"
#include "map/objects/producers/tap_producer.h"
#include "map/objects/timed_life.h"
#include "map/weather/floating_leaf.h"

/// Anything that stands on the board or floats over it. Its table row decides which of the base classes it uses.
class MapObject : public MapItem,
                  public ObjectCore,
                  public ObjectStates,
                  public ObjectDisplay,
                  public ObjectSpecials,
                  public ObjectReset,
                  public BattlePiece,
                  public TapProducer,
                  public HarvestProducer,
                  public SpawnProducer,
                  public TimedLife,
                  public ProducerBooks,
                  public Draggable,
                  public Tappable,
                  public Mergeable,
                  public BallHolder,
                  public SpecialBubble,
                  public FloatingLeaf,
                  public CreatureBrain,
                  public Fighter,
                  public RestingCreature,
                  public SleepHouse,
                  public Builder,
                  public PurifyingPower {
public:
    static constexpr bool kOptionalRefs = true;

    void Created() override;
    void TurnedOn() override;

    // Only the bases named here can be found by code that walks the class description. A base that
    // gains described fields must be added to this list, or they stay invisible there.
    BOOST_DESCRIBE_CLASS(MapObject,
                         (MapItem, ObjectCore, ObjectDisplay, TapProducer, HarvestProducer, SpawnProducer, TimedLife,
                          Fighter),
                         (), (), ())
};

/// Returns the whole `MapObject`, for use in the source files of its base classes.
template <class Facet>
MapObject& Self(Facet* facet) {
    // The cast is unchecked, so the facet must really be part of a MapObject; one that stands
    // alone gives undefined behaviour. It also needs the complete class, which is why both
    // templates come after it.
    return static_cast<MapObject&>(*facet);
}
template <class Facet>
const MapObject& Self(const Facet* facet) {
    // For a pointer to const both templates match, and this one wins as the more specialised.
    // Const methods therefore get a const MapObject and cannot change the other parts by accident.
    return static_cast<const MapObject&>(*facet);
}

/*
 * Judges whether the current action is the player's own, from two counters kept by scope objects,
 * a flag that lasts until the next load, and the running frame phase.
 */
#include "core/player/own_deed.h"

#include "engine/scene/frame.h"

namespace {
constinit int earlierDeeds = 0, tapsThatLeadAway = 0;
constinit bool hasTakenHold = false;
}  // namespace

// `NoDeedOfTap` cancels the pointer phase alone; the other two grounds still count.
bool OwnDeed::IsDone() {
    return earlierDeeds > 0 || hasTakenHold || (tapsThatLeadAway == 0 && RunningPhase() == Phase::Pointers);
}

OwnDeed::OwnDeed() {
    ++earlierDeeds;
}
OwnDeed::~OwnDeed() {
    --earlierDeeds;
}

void OwnDeed::TakeHold() {
    hasTakenHold = true;
}
void OwnDeed::BeginLoad() {
    hasTakenHold = false;
}

NoDeedOfTap::NoDeedOfTap() {
    ++tapsThatLeadAway;
}
NoDeedOfTap::~NoDeedOfTap() {
    --tapsThatLeadAway;
}

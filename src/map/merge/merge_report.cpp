// The part of `MergePass` that tells the server, the features and the logs about a merge.

#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "map/board/board_events.h"
#include "map/board/map_kind.h"
#include "map/merge/merge_pass.h"
#include "map/reports/guide_log_up_load.h"
#include "protocol/messages.h"

// Needs the finished results: `GenerateOnCells` fills `made`, and `PackUnplaced` still adds balls
// to `change`, so a report sent before them would be incomplete.
void MergePass::Report() {
    map->ReportMerge({.change = *change,
                      .members = static_cast<int>(consumed.size()),
                      .mergedId = merging.id,
                      .resultId = row->targetID,
                      .from = merging.anchor,
                      .target = target,
                      .moved = moved,
                      .made = made});
}

// `results` counts the rolls for the next level, not the objects made, so leftovers, extra items
// and offers do not change it. By `CountMerge`, seven members give 2 here, although there is also
// one leftover.
void MergePass::Tell(int deadCells) const {
    BoardEvents::merged({.id = row->id,
                         .members = static_cast<int>(consumed.size()),
                         .resultId = row->targetID,
                         .results = counts.outputs,
                         .deadCells = deadCells,
                         .place = merging.position});
}

void MergePass::Trace() const {
    const auto trace = [](std::string_view what) {
        GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Merge, what);
    };
    for (const auto& removed : change->remove_coord()) {
        trace(Format("[{0},{1}]", removed.coord().x(), removed.coord().y()));
    }
    for (const auto& creature : change->add_monster()) trace(std::to_string(creature.identity().monster_id()));
    for (const auto& added : change->add_object()) trace(std::to_string(added.object().id()));
    for (const auto& ball : change->add_floating()) trace(std::to_string(ball.id()));
    // The check comes first because turning the whole message into text is costly, and the text is
    // needed for the debug log alone.
    if (Debug::Enabled) Debug::Log("Merged: " + change->ShortDebugString());
}

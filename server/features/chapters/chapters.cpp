/*
 * Records what the client reports about chapters: the energy spent on entering, the result, finds
 * along the way, and chests. Finish saves the result and may put a locked chest into a slot;
 * ActOnChest later starts its wait or opens it. Both reach the chests through Slots, where a chest
 * is known by its position.
 */
#include "protocol/messages.h"
#include "server/feature.h"

// The progress in chapters, and their chests. The board of an unfinished chapter is saved only on the device.

namespace Server {
namespace {

using namespace GameProto;

void Enter(Call& call, const Start_level_event& event) {
    ChangeEnergy(call, -static_cast<int>(event.need_ap_count()));
}

// --- the end of a chapter

/// Saves a chapter's result and adds its new stars. The client reports each win twice, so don't add all stars each
/// time.
void KeepProgress(Call& call, unsigned level, const Chapter_info& progress) {
    // Stars are added as the difference to the saved result. If 2 were saved and 3 are reported,
    // the camp gains 1; the second report of that win finds 3 saved and adds none. The old count
    // must therefore be read before the info is overwritten.
    auto& chapters = *call.player.Game().mutable_chapter_data();
    Chapter_data* chapter = FindIf(chapters, [level](const Chapter_data& each) { return each.level() == level; });
    if (!chapter) chapter = chapters.Add();
    const unsigned starsBefore = chapter->info().star_count();
    if (progress.star_count() > starsBefore) {
        call.player.Camp().set_star(call.player.Camp().star() + progress.star_count() - starsBefore);
    }
    chapter->set_level(level);
    *chapter->mutable_info() = progress;
}

auto& Slots(Call& call) {
    return *call.player.Game().mutable_treasure_data()->mutable_level_box()->mutable_box_list();
}

void KeepChest(Call& call, const Finish_level_event& event) {
    // Reuses the first emptied slot and lengthens the list only if there is none.
    Treasure_box_info* slot = FindIf(Slots(call), [](const Treasure_box_info& each) { return each.is_empty(); });
    if (!slot) slot = Slots(call).Add();
    // Also resets `is_empty` and the previous chest's `finish_time`.
    slot->Clear();
    slot->set_box_id(event.box_id());
    slot->set_config_index(event.config_index());
    slot->set_status(TREASURE_BOX_STATUS_LOCK);
}

void Finish(Call& call, const Finish_level_event& event) {
    KeepProgress(call, event.level(), event.chapter_info());
    // A `config_index` of 0 means that the chapter gave no chest.
    if (event.config_index() != 0) KeepChest(call, event);
    for (const Map_object_data& ball : event.floating_list()) *call.player.Camp().add_floating() = ball;
    Pay(call, kDiamond, event.spend_diamond());
}

// --- during a chapter

void AddFound(Call& call, const Level_add_data_event& event) {
    // Other types of data are ignored without a refusal.
    if (event.type() == DATA_TYPE_MONEY) Grant(call, kGold, event.add_value());
    if (event.type() == DATA_TYPE_STONE) Grant(call, kStone, event.add_value());
}

// --- chests

void ActOnChest(Call& call, const Act_level_treasure_box_event& event) {
    auto& slots = Slots(call);
    Treasure_box_info* slot = event.index() < static_cast<unsigned>(slots.size()) ? &slots[event.index()] : nullptr;
    if (!slot || slot->is_empty()) {
        call.refusal = GAME_COMMON_STATUS_NOT_EXIST;
        return;
    }
    if (event.type() == ACT_TREASURE_BOX_TYPE_UNLOCK) {
        slot->set_status(TREASURE_BOX_STATUS_WAIT);
        slot->set_finish_time(event.finish_time());
        return;
    }
    // The slot is emptied but stays in the list, because removing it would shift the indexes of
    // the chests behind it. The flag must be set after Clear, which would reset it.
    slot->Clear();
    slot->set_is_empty(true);
    Pay(call, kDiamond, event.diamond_count());
    Board(call.player.Camp()).Put(event.object());
}

void Register(Registry& on) {
    on.Command(CmdProto::EnterLevel, Enter);
    on.Command(CmdProto::FinishLevel, Finish);
    on.Command(CmdProto::LevelAddData, AddFound);
    on.Command(CmdProto::ReportLevelAction, +[](Call&) {});
    on.Command(CmdProto::ActTreasureBox, ActOnChest);
}
const Feature feature("chapters", Register);

}  // namespace
}  // namespace Server

/*
 * Keeps the player's task list in step with the client, which reports when a task is replaced,
 * advanced or finished. Tasks are looked up by id in the camp data, and an id that isn't found
 * there changes no task.
 */
#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {
namespace {

GameProto::Task_data* FindTask(Call& call, unsigned id) {
    return FindById(*call.player.Camp().mutable_task_data(), id);
}

void ReplaceTask(Call& call, const GameProto::Create_task_event& event) {
    // Overwrites the whole entry, its id included, so later events must use the id of the new
    // task.
    if (auto* task = FindTask(call, event.old_id())) *task = event.next_data();
}

void AdvanceTask(Call& call, const GameProto::Change_task_event& event) {
    if (auto* task = FindTask(call, event.id())) task->set_finish_count(task->finish_count() + event.add_count());
}

void FinishTask(Call& call, const GameProto::Complete_task_event& event) {
    Pay(call, kDiamond, event.diamond_count());
    if (auto* task = FindTask(call, event.id())) task->set_is_completed(true);
    GameProto::Camp_data& camp = call.player.Camp();
    // The task ranking uses this total as the player's score.
    camp.set_star(camp.star() + 1);
    if (event.has_reward_object()) Board(camp).Put(event.reward_object());
    if (event.has_reward_floating()) *camp.add_floating() = event.reward_floating();
}

void Register(Registry& on) {
    on.Command(CmdProto::GenerateTask, ReplaceTask);
    on.Command(CmdProto::UpdateTask, AdvanceTask);
    on.Command(CmdProto::FinishTask, FinishTask);
}
const Feature feature("tasks", Register);

}  // namespace
}  // namespace Server

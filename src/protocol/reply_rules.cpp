#include "protocol/reply_rules.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>

#include "engine/base/debug.h"
#include "protocol/messages.h"
#include "protocol/print.h"

using google::protobuf::FieldDescriptor;

namespace {

// the same value in each status enum that these rules read
constexpr int kSuccess = GameProto::GAME_COMMON_STATUS_SUCCESS;

const FieldDescriptor& StatusField(const ReplyCase& reply) {
    return *reply.message->GetDescriptor()->FindFieldByName("status");
}
int StatusOf(const ReplyCase& reply) {
    return reply.message->GetReflection()->GetEnumValue(*reply.message, &StatusField(reply));
}
std::string StatusText(const ReplyCase& reply) {
    return DisplayName(*StatusField(reply).enum_type(), StatusOf(reply));
}
/// True if the server refused the request because the festival or activity has ended. That is no error, so the
/// connection stays open.
bool HasEnded(const ReplyCase& reply) {
    const int status = StatusOf(reply);
    if (StatusField(reply).enum_type() == GameProto::Large_festival_event_status_descriptor())
        return status == GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN;
    return StatusField(reply).enum_type() == GameProto::Game_common_status_descriptor() &&
           status == GameProto::GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN;
}

}  // namespace

void ReplyRules::Always(ReplyCase& reply) {
    reply.isSucceed = true;
}

void ReplyRules::Reported(ReplyCase& reply) {
    const int status = StatusOf(reply);
    reply.isSucceed = status == kSuccess || (status != 0 && std::ranges::count(reply.alsoSucceeds, status) > 0);
}

void ReplyRules::Strict(ReplyCase& reply) {
    Reported(reply);
    reply.code = StatusOf(reply);
}

void ReplyRules::ServerMessage(ReplyCase& reply) {
    Strict(reply);
    reply.closesOnFailure = !HasEnded(reply);
    if (reply.isSucceed) return;
    const auto* text = reply.message->GetDescriptor()->FindFieldByName("err_message");
    reply.errorText = reply.message->GetReflection()->GetString(*reply.message, text);
}

void ReplyRules::Named(ReplyCase& reply) {
    Reported(reply);
    reply.code = kSuccess;  // any code but 0: with the code 0, a failure would not close the connection
    reply.closesOnFailure = !HasEnded(reply);
    if (!reply.isSucceed) reply.errorText = StatusText(reply);
}

void ReplyRules::Fixed(ReplyCase& reply) {
    Reported(reply);
    reply.code = GameProto::GAME_COMMON_STATUS_FAILED;
    reply.closesOnFailure = !HasEnded(reply);
}

void ReplyRules::Activity(ReplyCase& reply) {
    const auto& answer = static_cast<const GameProto::Act_activity_data_response&>(*reply.message);
    reply.isSucceed = answer.type() == GameProto::RECEIVE_ACTIVITY_RESPONSE_SUCCESS;
    reply.code = GameProto::GAME_COMMON_STATUS_FAILED;
}

void ReplyRules::Deal(ReplyCase& reply) {
    Activity(reply);
    const auto& answer = static_cast<const GameProto::Act_activity_data_response&>(*reply.message);
    reply.closesOnFailure = answer.type() == GameProto::ACTIVITY_MATERIAL_ERROR;
}

void ReplyRules::Friend(ReplyCase& reply) {
    reply.code = StatusOf(reply);
    reply.isSucceed =
        reply.code != GameProto::GAME_COMMON_STATUS_FAILED && reply.code != GameProto::GAME_COMMON_STATUS_ID_ERROR;
}

void ReplyRules::Rank(ReplyCase& reply) {
    Strict(reply);
    reply.closesOnFailure = reply.code != GameProto::GAME_COMMON_STATUS_RANK_EMPTY;
}

/// Counts even a failed order as a success, because the purchase code reads the status itself.
void ReplyRules::Ticket(ReplyCase& reply) {
    reply.isSucceed = StatusOf(reply) != 0;
}

/// Succeeds if all statuses in the list are successes. Otherwise, `code` is the last failure in the list.
void ReplyRules::List(ReplyCase& reply) {
    reply.isSucceed = true;
    const auto& answer = static_cast<const GameProto::Game_common_response_list&>(*reply.message);
    for (const int status : answer.status_list()) {
        if (status == kSuccess) continue;
        reply.isSucceed = false;
        reply.code = status;
    }
}

void ReplyRules::SignIn(ReplyCase& reply) {
    Reported(reply);
    if (!reply.isSucceed) reply.errorText = StatusText(reply);
}

/// Succeeds if there is a message. The server sends none if it can't load the player's data; the player can then try
/// again.
void ReplyRules::GameData(ReplyCase& reply) {
    reply.isSucceed = reply.message != nullptr;
}

void ReplyRules::FestivalIsOver(ReplyCase& reply) {
    Debug::Log("服务端返回活动已经结束");
    reply.closesOnFailure = false;
}

void ReplyRules::AboutConnection(ReplyCase&) {}

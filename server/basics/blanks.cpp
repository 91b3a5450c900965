#include "protocol/messages.h"
#include "server/feature.h"

// Empty default replies. Features can fill them by `Registry::After`, or replace them by handlers of their own.

namespace Server {
namespace {

using namespace GameProto;

template <class Reply>
Reply Blank(Call&) {
    return {};
}

void RegisterBlanks(Registry& on) {
    on.Command(CmdProto::ActivityCmdGetActivityInfo, Blank<Get_all_activity_data_response>);
    on.Command(CmdProto::GetOpenActivity, Blank<Get_open_activity_response>);
}
const Feature blanksPart(Feature::kBasics, RegisterBlanks);

}  // namespace
}  // namespace Server

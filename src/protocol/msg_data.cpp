/*
 * Describes a message by its `cmd` and `flow`, without its data.
 */
#include "protocol/msg_data.h"

#include "engine/base/format.h"

std::string MsgData::ToString() const {
    return Format("cmd:{0}, flow:{1}", cmd, flow);
}

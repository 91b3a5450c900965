#pragma once

#include <optional>
#include <string>

/// One message: a frame that was read, or a report that is kept until the server has it.
struct MsgData {
    int cmd = 0;
    int flow = 0;
    std::optional<std::string> data;  ///< nullopt if the frame ends after its header
    bool isSucceed = false;           ///< set when the reply is read

    std::string ToString() const;  ///< "cmd:12818, flow:42"
};

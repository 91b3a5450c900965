#pragma once

#include <optional>
#include <string>

/// One message as it travels: a frame that was read, or a report that is kept until the server has it.
struct MsgData {
    int cmd = 0;
    int flow = 0;
    std::optional<std::string> data;  ///< none: a frame that ends after its header
    bool isSucceed = false;           ///< set by whoever reads the reply

    std::string ToString() const;  ///< "cmd:12818, flow:42"
};

#pragma once

#include <optional>
#include <string>

/// A message to or from the server.
struct MsgData {
    int cmd = 0;
    int flow = 0;
    std::optional<std::string> data;  ///< nullopt if the frame ends after its header
    bool isSucceed = false;           ///< for a reply: true if the request succeeded

    std::string ToString() const;  ///< "cmd:12818, flow:42"
};

// Decodes arbitrary bytes, received in two parts. The decoded messages must not be longer than the input.
// To run: tests/fuzz/run frames

#include <cstdlib>

#include "engine/base/debug.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    Debug::Enabled = false;
    if (size < 2) return 0;
    // `Decode` does not decrypt the bytes here, so that the fuzzer finds valid lengths more easily.
    const std::string stream(data + 2, data + size);
    const std::size_t cut = (data[0] * 256u + data[1]) % (stream.size() + 1);
    MsgTool codec;
    std::size_t received = 0;
    try {
        for (const std::string& part : {stream.substr(0, cut), stream.substr(cut)}) {
            for (const MsgData& message : codec.Decode(part, false)) {
                received += MsgHeader::HEADER_LENGTH + (message.data ? message.data->size() : 0);
            }
        }
    } catch (const std::logic_error&) {
    }
    if (received > stream.size()) std::abort();
    return 0;
}

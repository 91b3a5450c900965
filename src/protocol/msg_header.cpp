/*
 * Keeps a message header as raw bytes in `image`, and reads and writes its fields there at fixed
 * positions, with big-endian numbers.
 */
#include "protocol/msg_header.h"

#include <algorithm>

#include "protocol/bytes_tool.h"

namespace {
// Each int32 takes four bytes, so the flag follows the length at 4, and the flow follows the
// single code byte at 11.
constexpr std::size_t kTotalLength = 0, kFlag = 4, kCmd = 6, kEncryptCode = 10, kFlow = 11;
}

MsgHeader::MsgHeader(int cmd, int flow) {
    // Counts the header alone until `SetTotalLength` is called again.
    SetTotalLength(HEADER_LENGTH);
    std::ranges::copy(FLAG, image.begin() + kFlag);
    BytesTool::WriteBigEndian(image, kCmd, cmd);
    BytesTool::WriteBigEndian(image, kFlow, flow);
}

MsgHeader MsgHeader::Parse(std::string_view bytes) {
    MsgHeader header;
    // Copies the bytes, so the header outlives the buffer. `Take` throws if they are fewer than a
    // header.
    std::ranges::copy(BytesTool::Take(bytes, 0, HEADER_LENGTH), header.image.begin());
    return header;
}

int MsgHeader::TotalLength() const {
    return BytesTool::ReadBigEndian(GetBytes(), kTotalLength);
}
void MsgHeader::SetTotalLength(int length) {
    BytesTool::WriteBigEndian(image, kTotalLength, length);
}
std::string_view MsgHeader::Flag() const {
    return GetBytes().substr(kFlag, FLAG.size());
}
int MsgHeader::Cmd() const {
    return BytesTool::ReadBigEndian(GetBytes(), kCmd);
}
unsigned char MsgHeader::EncryptCode() const {
    return static_cast<unsigned char>(image[kEncryptCode]);
}
void MsgHeader::SetEncryptCode(unsigned char code) {
    image[kEncryptCode] = static_cast<char>(code);
}
int MsgHeader::Flow() const {
    return BytesTool::ReadBigEndian(GetBytes(), kFlow);
}

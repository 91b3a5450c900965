/*
 * Checks how messages are packed into frames and read back, and how single values are written to
 * and read from bytes. Valid frames come from the encoder, while wrong ones are assembled by hand
 * with a header that disagrees with the body. Decoded messages are turned into one text, so a
 * whole sequence is compared at once. A decoder keeps unfinished input between calls, so a test
 * must complete the frame, call `Reset` or take a new decoder before it reads something unrelated.
 * Errors that are logged rather than thrown are fetched and compared as well.
 */
#include "protocol/msg_tool.h"

#include <gmock/gmock.h>

#include <set>

#include "engine/base/log.h"
#include "protocol/bytes_tool.h"
#include "protocol/msg_header.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace {

// No data and empty data give different frames: nullopt leaves out the body, while "" still sends
// a length of four bytes.
std::string Frame(int cmd, int flow, std::optional<std::string> data) {
    return MsgTool::Encode(MsgHeader(cmd, flow), data, true);
}

/// Returns a frame with this length in its header, even if the body is longer or shorter.
std::string RawFrame(int length, std::string body) {
    MsgHeader header(12818, 42);
    header.SetTotalLength(length);
    // Encrypts the body byte by byte as the decoder expects. The cast keeps bytes above 0x7F from
    // becoming negative indexes.
    for (char& c : body) c = static_cast<char>(MsgTool::ENCRYPT_MAP[static_cast<unsigned char>(c)]);
    return std::string(header.GetBytes()) + body;
}

std::string Texts(const std::vector<MsgData>& messages) {
    std::string all;
    for (const MsgData& message : messages) {
        // Absent data appears as "none", empty data as nothing between the space and the
        // semicolon.
        all += message.ToString() + " " + message.data.value_or("none") + "; ";
    }
    return all;
}

std::vector<int> Bytes(std::string_view frame) {
    return {reinterpret_cast<const unsigned char*>(frame.data()),
            reinterpret_cast<const unsigned char*>(frame.data()) + frame.size()};
}

}  // namespace

TEST(MsgTool, WritesTheHeaderThatServersExpect) {
    // The length 0x0B is 11: the 15 bytes of the frame without the four of the length itself. 0x41
    // 0x43 are the letters A and C, and 4097 is 0x1001, sent with the high byte first.
    EXPECT_THAT(Bytes(Frame(4097, 7, {})), ElementsAre(0, 0, 0, 0x0B, 0x41, 0x43, 0, 0, 0x10, 0x01, 0, 0, 0, 0, 7));
    struct {
        const char* data;
        int length, code;
    } const cases[] = {{"", 15, 0}, {"abc", 18, 0xD7}};
    for (const auto& [data, length, code] : cases) {
        const std::string frame = Frame(12817, 42, data);
        // "abc" makes 11 bytes of header, 4 of data length and 3 of text, which is 18. The frame
        // has 22 because the length does not count its own four bytes.
        EXPECT_THAT(frame, SizeIs(length + 4));
        EXPECT_EQ(MsgHeader::Parse(frame).TotalLength(), length);
        EXPECT_EQ(MsgHeader::Parse(frame).EncryptCode(), code);
    }
}

TEST(MsgTool, EncryptsAndDecryptsEveryByte) {
    std::set<int> sent;
    for (int byte = 0; byte < 256; ++byte) {
        sent.insert(MsgTool::ENCRYPT_MAP[byte]);
        EXPECT_EQ(MsgTool::DECRYPT_MAP[MsgTool::ENCRYPT_MAP[byte]], byte);
    }
    EXPECT_THAT(sent, SizeIs(256));
}

TEST(MsgTool, ReadsTheSameMessagesHoweverTheyAreSplit) {
    // Mixes text, no data, empty data and a body whose length does not fit into one byte.
    const std::string stream =
        Frame(12818, 42, "first") + Frame(13313, 0, {}) + Frame(12820, 44, "") + Frame(4100, 3, std::string(300, 'x'));
    MsgTool whole;
    const std::string expected = Texts(whole.Decode(stream, true));
    EXPECT_THAT(expected,
                testing::StartsWith("cmd:12818, flow:42 first; cmd:13313, flow:0 none; cmd:12820, flow:44 ; "));

    MsgTool inTwo, byteByByte;
    // Includes both ends, where one part is empty. The same decoder serves all rounds, so anything
    // left over from one cut would spoil the next.
    for (std::size_t cut = 0; cut <= stream.size(); ++cut) {
        std::string got = Texts(inTwo.Decode(stream.substr(0, cut), true));
        got += Texts(inTwo.Decode(stream.substr(cut), true));
        EXPECT_EQ(got, expected) << "cut at " << cut;
    }
    std::string got;
    for (const char byte : stream) got += Texts(byteByByte.Decode({&byte, 1}, true));
    EXPECT_EQ(got, expected);
}

TEST(MsgTool, DropsInvalidBytesAndReadsTheNextFrame) {
    MsgTool tool;
    std::string bad = Frame(12818, 42, "lost");
    // Index 5 is the second of the two check letters, after the four bytes of the length.
    bad[5] = 'B';
    // The rest of the same input, "more", is lost with the bad frame, but the message before it is
    // still delivered.
    EXPECT_EQ(Texts(tool.Decode(Frame(1, 2, "kept") + bad + "more", true)), "cmd:1, flow:2 kept; ");
    EXPECT_EQ(Texts(tool.Decode(Frame(3, 4, "next"), true)), "cmd:3, flow:4 next; ");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::EndsWith("校验码 'A''C'验证失败")));

    // Leaves an unfinished frame behind. Without `Reset`, the next bytes would be taken as its
    // continuation.
    tool.Decode(Frame(5, 6, "a former connection").substr(0, 20), true);
    tool.Reset();
    EXPECT_EQ(Texts(tool.Decode(Frame(3, 4, "next"), true)), "cmd:3, flow:4 next; ");
}

TEST(MsgTool, NeverReadsBeyondABody) {
    using namespace std::string_literals;
    struct {
        // The first four bytes of a body announce the length of the text. An announced 9 with two
        // bytes present yields just those two. Header lengths of 0 or below mean no body. A body
        // too short for its own length field, an announced 0xFFFFFFFF and a huge header length
        // must throw.
        std::string frame, expected;  // `expected` is empty if reading must fail
    } const cases[] = {
        {RawFrame(11 + 6, "\0\0\0\x09!?"s), "cmd:12818, flow:42 !?; "},
        {RawFrame(11 + 7, "\0\0\0\x02!?+"s), "cmd:12818, flow:42 !?; "},  // the surplus byte causes a logged error
        {RawFrame(0, ""), "cmd:12818, flow:42 none; "},
        {RawFrame(-2'000'000'000, ""), "cmd:12818, flow:42 none; "},
        {RawFrame(11 + 3, "\0\0\0"s), ""},
        {RawFrame(11 + 6, "\xFF\xFF\xFF\xFF!?"s), ""},
        {RawFrame(0x7FFFFFFF, ""), ""},
    };
    for (const auto& [frame, expected] : cases) {
        // A new decoder for each case, so that remains of a refused frame cannot affect the next.
        MsgTool tool;
        if (expected.empty()) {
            EXPECT_THROW(tool.Decode(frame, true), std::logic_error);
        } else {
            EXPECT_EQ(Texts(tool.Decode(frame, true)), expected);
        }
    }
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::EndsWith("包体数据中包含不止一项数据")));
}

TEST(BytesTool, ReadsBackExactlyTheBytesThatItWrote) {
    // Exactly enough: 2 for the letters, 4 + 4 for the numbers, 1 for the boolean, 4 + 6 for the
    // two Chinese characters in UTF-8, 4 for the empty string and 1 for the last letter.
    std::string bytes(26, '\0');
    std::size_t at = 0;
    BytesTool::Write(bytes, at, "AC");
    BytesTool::Write(bytes, at, -2);
    BytesTool::Write(bytes, at, 1.5f);
    BytesTool::WriteBoolean(bytes, at, true);
    BytesTool::WriteString(bytes, at, "海岛");
    BytesTool::WriteString(bytes, at, "");
    BytesTool::Write(bytes, at, 'z');
    EXPECT_THROW(BytesTool::Write(bytes, at, 'z'), std::out_of_range);
    // Numbers are stored here with the low byte first, unlike those in the frame header.
    EXPECT_EQ(bytes.substr(2, 4), "\xFE\xFF\xFF\xFF");

    at = 0;
    EXPECT_EQ(BytesTool::ReadChars(bytes, at), "AC");
    EXPECT_EQ(BytesTool::ReadInt32(bytes, at), -2);
    EXPECT_EQ(BytesTool::ReadFloat(bytes, at), 1.5f);
    EXPECT_TRUE(BytesTool::ReadBoolean(bytes, at));
    EXPECT_EQ(BytesTool::ReadString(bytes, at), "海岛");
    EXPECT_EQ(BytesTool::ReadString(bytes, at), "");
    EXPECT_EQ(BytesTool::ReadChar(bytes, at), 'z');
    EXPECT_THROW(BytesTool::ReadByte(bytes, at), std::out_of_range);

    // Announces nine bytes of text, but only five follow.
    const std::string_view tooLong("\x09\0\0\0short", 9);
    at = 0;
    EXPECT_THROW(BytesTool::ReadString(tooLong, at), std::out_of_range);
    // A failed read must leave the position where it was, not behind the length.
    EXPECT_EQ(at, 0u);
}

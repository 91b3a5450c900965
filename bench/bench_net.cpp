/*
 * Times the encoding and decoding of 16 messages of 1,000 bytes against a baseline that copies the
 * same bytes and maps each one through a table. The three benchmarks share one body and report the
 * same number of bytes per iteration. main then divides their times, so the limits are ratios and
 * depend little on the speed of the machine.
 */
#include <benchmark/benchmark.h>

#include "promises.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"

namespace {
constexpr int kFrames = 16;

// Multiplying by 7 and cutting to 8 bits makes the bytes run through all 256 values: i = 37 gives
// 259, which is stored as 3.
const std::string& Body() {
    static const std::string body = [] {
        std::string bytes;
        for (int i = 0; i < 1000; ++i) bytes += static_cast<char>(i * 7);
        return bytes;
    }();
    return body;
}

void CountBytes(benchmark::State& state) {
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * Body().size() * kFrames));
}

void CopyAndExchange(benchmark::State& state) {
    for (auto _ : state) {
        for (int i = 0; i < kFrames; ++i) {
            std::string copy = Body();
            // The index is cast to unsigned char because a plain char can be negative, which would
            // read before the table.
            for (char& byte : copy) byte = static_cast<char>(MsgTool::ENCRYPT_MAP[static_cast<unsigned char>(byte)]);
            benchmark::DoNotOptimize(copy.data());
        }
    }
    CountBytes(state);
}

void EncodeFrames(benchmark::State& state) {
    const std::optional<std::string> body = Body();
    for (auto _ : state) {
        for (int i = 0; i < kFrames; ++i) benchmark::DoNotOptimize(MsgTool::Encode(MsgHeader(12817, i), body, true));
    }
    CountBytes(state);
}

void DecodeFrames(benchmark::State& state) {
    std::string stream;
    for (int i = 0; i < kFrames; ++i) stream += MsgTool::Encode(MsgHeader(12818, i), Body(), true);
    // One codec serves all iterations, because a piece can end inside a frame.
    MsgTool codec;
    for (auto _ : state) {
        // Decode the stream in pieces that can end anywhere, as they arrive from the network.
        constexpr std::size_t kRead = 8192;
        for (std::size_t at = 0; at < stream.size(); at += kRead) {
            benchmark::DoNotOptimize(codec.Decode(std::string_view(stream).substr(at, kRead), true));
        }
    }
    CountBytes(state);
}
}  // namespace

BENCHMARK(CopyAndExchange);
BENCHMARK(EncodeFrames);
BENCHMARK(DecodeFrames);

int main(int count, char** words) {
    const Results results(count, words);
    Promise("packing frames of 1 kB, against copying and exchanging their bytes",
            results.Ratio("EncodeFrames", "CopyAndExchange"), 2, "x");
    Promise("unpacking them, against the same", results.Ratio("DecodeFrames", "CopyAndExchange"), 2, "x");
}

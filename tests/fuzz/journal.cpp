// Reads journal files with arbitrary content. Each must be refused, or yield a report that survives writing and
// reading.
// To run: tests/fuzz/run journal

#include <cstdlib>
#include <stdexcept>

#include "net/reports/cache_send_data.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    const std::string file(data, data + size);
    try {
        const MsgData report = CacheSendData::ReadRecord(file);
        const MsgData again = CacheSendData::ReadRecord(CacheSendData::WriteRecord(report));
        if (again.cmd != report.cmd || again.flow != report.flow || again.data != report.data) std::abort();
    } catch (const std::out_of_range&) {
    }
    return 0;
}

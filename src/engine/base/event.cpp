#include "engine/base/event.h"

#include <array>
#include <cstddef>
#include <functional>

#include "engine/base/log.h"

namespace event_detail {
constinit std::atomic<std::int64_t> subscriptions{0};

std::mutex& LockOf(const void* event) {
    static constinit std::array<std::mutex, 64> locks;
    return locks[std::hash<const void*>()(event) / alignof(std::max_align_t) % locks.size()];
}

void ReportFurtherError(std::exception_ptr error) {
    LogException(std::move(error));
}
}  // namespace event_detail

std::uint64_t delegate_detail::NextToken() {
    static constinit std::atomic<std::uint64_t> last{0};
    return ++last;
}

#include "engine/base/event.h"

#include "engine/base/log.h"

namespace event_detail {
constinit std::atomic<std::int64_t> subscriptions{0};

void ReportFurtherError(std::exception_ptr error) {
    LogException(std::move(error));
}
}  // namespace event_detail

std::uint64_t delegate_detail::NextToken() {
    static constinit std::atomic<std::uint64_t> last{0};
    return ++last;
}

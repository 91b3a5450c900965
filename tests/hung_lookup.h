#pragma once

#include <dlfcn.h>
#include <netdb.h>

#include <atomic>
#include <chrono>
#include <string_view>
#include <thread>

/// Makes DNS lookups of "hung.test" hang until a test lets them fail. Include this header in only one source file of a
/// program.
namespace hung_lookup {

inline std::atomic<int> begun = 0, released = 0, ended = 0;

inline void WaitFor(const std::atomic<int>& number, int count) {
    while (number < count) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}
/// Lets the oldest hanging lookup fail, and returns when it has ended.
inline void LetOneFail() {
    WaitFor(ended, ++released);
}

}  // namespace hung_lookup

/// Replaces the system's function, for libraries as well.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!name || std::string_view(name) != "hung.test") return real(name, service, hints, found);
    hung_lookup::WaitFor(hung_lookup::released, ++hung_lookup::begun);
    ++hung_lookup::ended;
    return EAI_AGAIN;
}

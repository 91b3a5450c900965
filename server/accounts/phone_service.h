#pragma once

#include <cstdint>
#include <map>
#include <string>

/// Binds phone numbers for as long as the server runs. It sends no message and keeps no number: the code is the
/// number's last four digits.
class PhoneService {
public:
    /// To "check", "send" or "bind".
    std::string Answer(const std::string& action, const std::string& body);

private:
    std::map<std::int64_t, std::string> codes;     ///< by user
    std::map<std::int64_t, std::int64_t> boundAt;  ///< seconds, by user
};

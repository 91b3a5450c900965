#pragma once

#include <stdexcept>

/// Thrown by `Press` if no finger can reach the object.
struct OutOfReach : std::runtime_error {
    using std::runtime_error::runtime_error;
};

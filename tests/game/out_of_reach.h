#pragma once

#include <stdexcept>

/// What `Press` throws when no finger gets to its button.
struct OutOfReach : std::runtime_error {
    using std::runtime_error::runtime_error;
};

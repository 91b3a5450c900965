#pragma once

/// Every message whole, for sources only; headers declare the few names that they take.

#include "cmd.pb.h"
#include "network.pb.h"
#include "token.pb.h"

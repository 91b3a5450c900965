#pragma once

/// Includes all generated messages. Only for source files: headers declare the messages that they need.

#include "cmd.pb.h"
#include "network.pb.h"
#include "token.pb.h"

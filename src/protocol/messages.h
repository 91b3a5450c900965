#pragma once

/// Every message whole, for sources only; headers take "protocol/forward.h".

#include "cmd.pb.h"
#include "network.pb.h"
#include "token.pb.h"

#pragma once

/// Includes everything that a feature of the server needs; see docs/server.md.

#include "server/frame/board.h"
#include "server/frame/calendar.h"
#include "server/frame/dispatch.h"
#include "server/frame/goods.h"
#include "server/frame/lists.h"
#include "server/frame/mail.h"
#include "server/frame/registry.h"

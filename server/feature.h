#pragma once

/// All that a feature's far end needs of the server; docs/server.md explains it.

#include "server/frame/board.h"
#include "server/frame/calendar.h"
#include "server/frame/dispatch.h"
#include "server/frame/goods.h"
#include "server/frame/lists.h"
#include "server/frame/mail.h"
#include "server/frame/registry.h"

#pragma once

#include "engine/base/event.h"

/// The events by which the panels of the login window hand over to each other.
using ShowPreviousPanelDelegate = Event<void()>;

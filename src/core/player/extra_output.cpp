/*
 * Holds the event that passes board actions on to its handlers.
 */
#include "core/player/extra_output.h"

constinit Event<void(MapObject&, NonObjectType)> ExtraOutput::Event_Action;

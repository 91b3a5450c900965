#pragma once

#include <memory>

#include "engine/base/event.h"

class Template;

/// Asks for the template of a board object that has no layout of its own; null if the id has no row. Call
/// `ResMgr::Load<Template>` instead, which caches the result.
extern constinit Event<std::shared_ptr<Template>(int id)> Event_ObjectTemplate;

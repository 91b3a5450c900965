#pragma once

#include <memory>

class Template;

/// Creates the template of a board object from its row and its picture; returns null if the id has no row. Call
/// `ResMgr::Load<Template>` instead, which caches the result.
std::shared_ptr<Template> MakeObjectTemplate(int id);

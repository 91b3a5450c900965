#pragma once

#include <memory>

class Template;

/// Creates the template of a board object from its row and its picture; returns null if the id has no row.
/// `ResMgr::Load<Template>` calls this for a decimal id, unless there is a layout of that name.
std::shared_ptr<Template> MakeObjectTemplate(int id);

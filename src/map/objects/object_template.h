#pragma once

#include <memory>

class Template;

/// The template of a board object, made from its row and its picture; null for an id without a row.
/// `ResMgr::Load<Template>` with the decimal id comes here unless there is a layout of that name.
std::shared_ptr<Template> MakeObjectTemplate(int id);

#pragma once

#include <string_view>

#include "core/resources/res_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

/// Returns the pool for a class of widgets, created on first use.
template <class Widget>
ComponentPool<Widget>& PoolOf(std::string_view layout, SceneObject* (*parent)() = &CommonObjectMgr::PoolParent) {
    static constinit ComponentPool<Widget>* pool = nullptr;
    if (!pool) pool = new ComponentPool<Widget>(ResMgr::Load<Template>(layout), parent());
    return *pool;
}

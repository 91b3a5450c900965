#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// A listed method of a component on some object, named by a template: what a click or a clip event calls.
struct MethodCall {
    Ref<SceneObject> object;
    std::string component;  ///< class name; empty: the first component that has the method
    std::string method;
    std::string argument;

    /// A missing object, component or method is logged and does nothing else.
    void Run() const;

    BOOST_DESCRIBE_CLASS(MethodCall, (), (object, component, method, argument), (), ())
};

/// Each call is guarded on its own.
void RunAll(const std::vector<MethodCall>& calls);

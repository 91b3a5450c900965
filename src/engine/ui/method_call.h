#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// Names a method of a component. Templates use this to say what a click, or an event in an animation clip, calls.
struct MethodCall {
    Ref<SceneObject> object;
    std::string component;  ///< class name; empty: the first component that has the method
    std::string method;
    std::string argument;

    /// Calls the method. If the object, component or method is missing, only logs that.
    void Run() const;

    BOOST_DESCRIBE_CLASS(MethodCall, (), (object, component, method, argument), (), ())
};

/// Runs all calls; an exception in one of them does not stop the others.
void RunAll(const std::vector<MethodCall>& calls);

#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// Calls a component's method by its name, for example when a button is clicked or an animation clip reaches an event.
struct MethodCall {
    Ref<SceneObject> object;
    std::string component;  ///< class name; if empty, the first component with the method is called
    std::string method;
    std::string argument;

    /// Calls the method. Logs an error if the object, component or method is missing.
    void Run() const;

    BOOST_DESCRIBE_CLASS(MethodCall, (), (object, component, method, argument), (), ())
};

/// Runs all calls; an exception in one of them does not stop the others.
void RunAll(const std::vector<MethodCall>& calls);

/*
 * Looks up component methods by class and method name and calls them with a text argument, singly
 * or as a list.
 */
#include "engine/ui/method_call.h"

#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

void MethodCall::Run() const {
    if (!object) return LogError("No object to call " + component + "." + method + " on");
    for (const auto& candidate : object->Components()) {
        const ClassInfo& info = candidate->Class();
        if (!component.empty() && info.name != component) continue;
        // A component without the method does not end the search. The cast to `void*` yields the
        // address of the complete object.
        if (const Method* found = info.FindMethod(method))
            return found->call(dynamic_cast<void*>(candidate.get()), argument);
    }
    LogError("There is no " + component + "." + method + " on " + object->Name(), object.Get());
}

void RunAll(const std::vector<MethodCall>& calls) {
    // The size is read again each time, because a call may change the list.
    for (std::size_t i = 0; i < calls.size(); ++i) {
        const MethodCall call = calls[i];  // copied, because the call may change the list
        Guarded([&] { call.Run(); }, call.object.Get());
    }
}

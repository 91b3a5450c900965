/*
 * Keeps one registry of class descriptions for the whole program and looks them up by name or by
 * type. AddClass plans the copy steps of a description, stores it for good and enters its address
 * in both indexes, which the FindClass functions read. Nothing here takes a lock, so registration
 * must not overlap with lookups on other threads.
 */
#include "engine/base/fields.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "engine/base/log.h"

namespace {
struct Registry {
    std::deque<ClassInfo> classes;  // a deque, so that addresses stay valid
    std::unordered_map<std::string_view, const ClassInfo*> byName;
    std::unordered_map<std::type_index, const ClassInfo*> byType;
};
Registry& Classes() {
    // Created on first use, so that initializers of static objects can register classes in
    // whatever order they run. It is not deleted, so descriptions stay valid while the program
    // exits.
    static auto* registry = new Registry;
    return *registry;
}

template <class List>
auto FindByName(const List& list, std::string_view name) {
    const auto found = std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry.name == name; });
    return found == list.end() ? nullptr : &*found;
}
}  // namespace

const Field* ClassInfo::FindField(std::string_view fieldName) const {
    return FindByName(fields, fieldName);
}

const Method* ClassInfo::FindMethod(std::string_view methodName) const {
    return FindByName(methods, methodName);
}

const ClassInfo* FindClass(std::string_view name) {
    const auto found = Classes().byName.find(name);
    return found == Classes().byName.end() ? nullptr : found->second;
}

const ClassInfo& FindClass(const std::type_info& type) {
    const auto found = Classes().byType.find(type);
    if (found != Classes().byType.end()) return *found->second;
    const std::string name = describe_detail::ClassName(type);
    throw std::logic_error("The class " + name +
                           " is not registered. Its source file needs the line\n    template class RegisterClass<" +
                           name + ">;");
}

namespace describe_detail {
// The colon is searched backwards from the first '<', so "ui::List<game::Item>" gives
// "List<game::Item>". If demangling fails, the raw name is used.
std::string ClassName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                           &std::free);
    const std::string_view name = full ? full.get() : type.name();
    const auto end = std::min(name.find('<'), name.size());
    const auto colon = name.rfind(':', end);
    return std::string(name.substr(colon == name.npos ? 0 : colon + 1));
}

// Two plain fields of 4 bytes at offsets 8 and 12 become one step of 8 bytes. A gap or a field
// that is not plain ends the run. Steps are only appended, so `copySteps` must be empty before.
void PlanCopy(ClassInfo& info) {
    for (const Field& field : info.fields) {
        const ValueType& type = *field.type;
        if (!type.isPlain) {
            info.copySteps.push_back({field.offset, type.size, &type});
            continue;
        }
        CopyStep* last = info.copySteps.empty() || info.copySteps.back().type ? nullptr : &info.copySteps.back();
        if (last && last->offset + static_cast<std::ptrdiff_t>(last->size) == field.offset) {
            last->size += type.size;
        } else {
            info.copySteps.push_back({field.offset, type.size, nullptr});
        }
    }
}

void AddClass(ClassInfo info) {
    PlanCopy(info);
    info.isRectangle = info.name == "Rectangle";
    auto& registry = Classes();
    info.number = registry.classes.size();
    const ClassInfo& kept = registry.classes.emplace_back(std::move(info));
    registry.byType[*kept.type] = &kept;
    // The key is a view into the stored name, so that name must not change. If it is already
    // taken, the first class keeps it.
    if (!registry.byName.emplace(kept.name, &kept).second) LogError("Two classes are named " + kept.name);
}
}  // namespace describe_detail

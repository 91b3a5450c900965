#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

class Asset;
class Component;
class SceneObject;
struct ClassInfo;

/// What a described field can hold.
enum class ValueKind : std::uint8_t {
    Bool,
    Int32,
    Int64,
    Float,
    Double,
    Text,
    Enum,
    Vec2,
    Vec3,
    Vec4,
    Color,
    Rect,
    Padding,
    ObjectRef,     ///< Ref<SceneObject>
    ComponentRef,  ///< Ref of any component class
    AssetRef,      ///< std::shared_ptr of an asset class
    Record,        ///< a described class by value
    List,          ///< std::vector
    Optional,      ///< std::optional or a shared record; read and written like a list of none or one
    Other,         ///< copied by cloning, otherwise left alone
};

struct EnumName {
    std::string_view name;
    std::int64_t value;
};

/// Everything that readers, writers and copiers know of a field's type; there is one for each type.
struct ValueType {
    ValueKind kind = ValueKind::Other;
    std::size_t size = 0;
    bool isPlain = false;  ///< may be copied byte by byte
    const std::type_info* type = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;  ///< null where the type cannot be copied

    const ValueType* (*element)() = nullptr;                     ///< List: type of an element
    std::size_t (*count)(const void* list) = nullptr;            ///< List
    void (*resize)(void* list, std::size_t count) = nullptr;     ///< List
    void* (*at)(void* list, std::size_t index) = nullptr;        ///< List
    const ClassInfo& (*record)() = nullptr;                      ///< Record: its field list
    std::span<const EnumName> (*names)() = nullptr;              ///< Enum, when described
    std::int64_t (*getEnum)(const void* field) = nullptr;        ///< Enum
    void (*setEnum)(void* field, std::int64_t value) = nullptr;  ///< Enum
    Component* (*find)(SceneObject& object) = nullptr;           ///< ComponentRef: the first fitting one on an object
    bool (*accepts)(Component& component) = nullptr;             ///< ComponentRef
    const std::type_info* asset = nullptr;                       ///< AssetRef: the class of asset
    bool (*setAsset)(void* field, const std::shared_ptr<Asset>&) = nullptr;  ///< AssetRef; false: of another kind
    std::shared_ptr<Asset> (*getAsset)(const void* field) = nullptr;         ///< AssetRef
};

/// One member of a class's field list.
struct Field {
    std::string_view name;
    std::ptrdiff_t offset = 0;
    const ValueType* type = nullptr;
    bool isPublic = true;  ///< only public fields are bound, authored and written as JSON

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

/// A method that templates and animation clips may call: without argument, or with one text, number or flag,
/// which is read from the given text.
struct Method {
    std::string_view name;
    void (*call)(void* object, std::string_view argument);
};

/// One piece of work when an object is copied: a field, or the bytes of several plain ones side by side.
struct CopyStep {
    std::ptrdiff_t offset = 0;
    std::size_t size = 0;
    const ValueType* type = nullptr;  ///< null: copy the bytes
};

/// The run-time table of a described class. Everybody who reads, writes, binds or copies objects walks this table.
struct ClassInfo {
    std::string name;
    const std::type_info* type = nullptr;
    std::vector<Field> fields{};  ///< inherited ones first, in the order of declaration
    std::vector<Method> methods{};
    std::vector<CopyStep> copySteps{};
    std::string_view mainField{};  ///< what a bare value in a layout sets: "Image": "icon_coin"
    bool optionalRefs = false;     ///< works without the objects that its references name

    std::unique_ptr<Component> (*create)() = nullptr;  ///< components only
    int order = 0;  ///< of created, first-step, step and late-step hooks; lower runs first
    bool hasFirstStep = false, hasStep = false, hasLateStep = false, hearsPlace = false, hearsTree = false;
    bool isRectangle = false;
    std::size_t number = 0;  ///< from 0, in the order in which classes became known

    const Field* FindField(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
};

namespace describe_detail {
std::string ClassName(const std::type_info& type);  ///< without namespaces
void PlanCopy(ClassInfo& info);
}  // namespace describe_detail

/// The table of a component class by its name (null when there is none) or type (throws when it is not registered).
const ClassInfo* FindClass(std::string_view name);
const ClassInfo& FindClass(const std::type_info& type);

template <class T>
const ClassInfo& ClassOf() {
    static const ClassInfo& info = FindClass(typeid(T));
    return info;
}

namespace describe_detail {
/// The type of a field; who asks for a new one includes "engine/base/describe.h".
template <class T>
const ValueType& TypeOf();
}  // namespace describe_detail

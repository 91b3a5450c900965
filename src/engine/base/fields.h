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

/// The kinds of value that a field of a described class can hold. A class is described by BOOST_DESCRIBE_CLASS or
/// BOOST_DESCRIBE_STRUCT.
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
    Record,        ///< an object of another described class
    List,          ///< std::vector or std::array
    Optional,      ///< std::optional, or std::shared_ptr to a record; handled like a list of at most one element
    Other,         ///< any other type: may be copied with its object, but cannot be stored as JSON
};

struct EnumName {
    std::string_view name;
    std::int64_t value;
};

/// Describes how to read, write and copy fields of one type. Members marked `List` are set only for lists and optional
/// fields, members marked `Enum` only for enums, and so on.
struct ValueType {
    ValueKind kind = ValueKind::Other;
    std::size_t size = 0;
    bool isPlain = false;  ///< may be copied byte by byte
    const std::type_info* type = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;  ///< null if values of this type are never copied

    const ValueType* (*element)() = nullptr;                                 ///< List: type of its elements
    std::size_t (*count)(const void* list) = nullptr;                        ///< List
    void (*resize)(void* list, std::size_t count) = nullptr;                 ///< List
    void* (*at)(void* list, std::size_t index) = nullptr;                    ///< List
    const ClassInfo& (*record)() = nullptr;                                  ///< Record: the fields of its class
    std::span<const EnumName> (*names)() = nullptr;                          ///< Enum; null without BOOST_DESCRIBE_ENUM
    std::int64_t (*getEnum)(const void* field) = nullptr;                    ///< Enum
    void (*setEnum)(void* field, std::int64_t value) = nullptr;              ///< Enum
    Component* (*find)(SceneObject& object) = nullptr;                       ///< ComponentRef: first that fits, or null
    const std::type_info* asset = nullptr;                                   ///< AssetRef: the asset's class
    bool (*setAsset)(void* field, const std::shared_ptr<Asset>&) = nullptr;  ///< AssetRef; false if the class is wrong
};

/// Describes a data member of a class.
struct Field {
    std::string_view name;
    std::ptrdiff_t offset = 0;
    const ValueType* type = nullptr;
    /// True if the BOOST_DESCRIBE macro lists the field as public, even if it is private in C++. All other fields are
    /// only copied, never set by layouts, bound by name or written as JSON.
    bool isPublic = true;

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

/// A method that layouts and animation clips may call. It takes no parameter, or one text, number or bool, which is
/// parsed from `argument`.
struct Method {
    std::string_view name;
    void (*call)(void* object, std::string_view argument);
};

/// One step of copying an object: copies a field, or the bytes of several adjacent plain fields.
struct CopyStep {
    std::ptrdiff_t offset = 0;
    std::size_t size = 0;
    const ValueType* type = nullptr;  ///< null: copy the bytes
};

/// Describes a class at run time. Used by all code that reads, writes or copies objects, or binds their references.
struct ClassInfo {
    std::string name;
    const std::type_info* type = nullptr;
    std::vector<Field> fields{};  ///< inherited ones first, in the order of the BOOST_DESCRIBE lists
    std::vector<Method> methods{};
    std::vector<CopyStep> copySteps{};
    std::string_view mainField{};  ///< field set by a bare value in a layout, as in "Image": "icon_coin"
    bool optionalRefs = false;     ///< true if layouts may leave the component's references empty without a warning

    std::unique_ptr<Component> (*create)() = nullptr;  ///< components only
    /// Hooks such as `Created` and `Step` run first on components with a lower `order`.
    int order = 0;
    bool hasFirstStep = false, hasStep = false, hasLateStep = false, hearsPlace = false, hearsTree = false;
    bool isRectangle = false;
    std::size_t number = 0;  ///< index in the order of registration

    const Field* FindField(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;
};

namespace describe_detail {
std::string ClassName(const std::type_info& type);  ///< the class's name without namespaces
void PlanCopy(ClassInfo& info);
}  // namespace describe_detail

/// Finds the description of a component class by name (null if there is none) or by type (throws if it is not
/// registered).
const ClassInfo* FindClass(std::string_view name);
const ClassInfo& FindClass(const std::type_info& type);

template <class T>
const ClassInfo& ClassOf() {
    static const ClassInfo& info = FindClass(typeid(T));
    return info;
}

namespace describe_detail {
/// Returns the description of a field's type. Include "engine/base/describe.h" to call this function.
template <class T>
const ValueType& TypeOf();
}  // namespace describe_detail

/*
 * Turns compile-time types into run-time tables, so that code holding only a `void*` can read,
 * resize and copy values. `TypeOf` gives the table of one value type, and `RecordInfo` gives the
 * fields and methods of a class, each field pointing to the `TypeOf` of its member. Both build
 * their table on first use and keep it until the program ends. Links from a type to its element or
 * record are stored as functions and followed later, which lets a class contain a list of itself
 * without re-entering its own initialisation.
 */
#pragma once

#include <array>
#include <boost/describe.hpp>
#include <boost/mp11/algorithm.hpp>
#include <charconv>
#include <cstring>
#include <functional>
#include <memory>
#include <optional>

#include "engine/base/fields.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

// Builds the `ClassInfo` of a class from its BOOST_DESCRIBE_CLASS list. Include this file in sources that read or write
// a class as JSON.

template <class Signature>
class Delegate;

namespace describe_detail {

// Declared early because `MakeType` stores this function's address.
template <class T>
const ClassInfo& RecordInfo();

template <class T>
inline constexpr bool isList = false;
// Elements must be default-constructible, because `resize` has to create them.
template <class T>
inline constexpr bool isList<std::vector<T>> = std::is_default_constructible_v<T>;
// Excluded because its elements are packed bits, so `at` could not return the address of one.
template <>
inline constexpr bool isList<std::vector<bool>> = false;
template <class T>
inline constexpr bool isArray = false;
template <class T, std::size_t N>
inline constexpr bool isArray<std::array<T, N>> = true;
template <class T>
inline constexpr bool isOptional = false;
template <class T>
inline constexpr bool isOptional<std::optional<T>> = true;
template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;
template <class T>
inline constexpr bool isShared = false;
template <class T>
inline constexpr bool isShared<std::shared_ptr<T>> = true;

/// True for callbacks. They are never copied with an object, because they belong to the code that subscribed to the
/// original.
template <class T>
inline constexpr bool isCallback = false;
template <class Signature>
inline constexpr bool isCallback<Delegate<Signature>> = true;
template <class Signature>
inline constexpr bool isCallback<std::function<Signature>> = true;

// Matches exact types only; a `short` or an unsigned integer, for example, gives `Other`. Enums,
// lists, records and component references also start as `Other`, and `MakeType` then refines them.
template <class T>
constexpr ValueKind PlainKind() {
    if constexpr (std::is_same_v<T, bool>)
        return ValueKind::Bool;
    else if constexpr (std::is_same_v<T, int>)
        return ValueKind::Int32;
    else if constexpr (std::is_same_v<T, std::int64_t>)
        return ValueKind::Int64;
    else if constexpr (std::is_same_v<T, float>)
        return ValueKind::Float;
    else if constexpr (std::is_same_v<T, double>)
        return ValueKind::Double;
    else if constexpr (std::is_same_v<T, std::string>)
        return ValueKind::Text;
    else if constexpr (std::is_same_v<T, Vec2>)
        return ValueKind::Vec2;
    else if constexpr (std::is_same_v<T, Vec3>)
        return ValueKind::Vec3;
    else if constexpr (std::is_same_v<T, Vec4>)
        return ValueKind::Vec4;
    else if constexpr (std::is_same_v<T, Color>)
        return ValueKind::Color;
    else if constexpr (std::is_same_v<T, Rect>)
        return ValueKind::Rect;
    else if constexpr (std::is_same_v<T, Padding>)
        return ValueKind::Padding;
    else if constexpr (std::is_same_v<T, Ref<SceneObject>>)
        return ValueKind::ObjectRef;
    else
        return ValueKind::Other;
}

// Lists the enumerators in the order of the description. The span stays valid because the list
// behind it is static.
template <class T>
std::span<const EnumName> EnumNames() {
    static const auto names = [] {
        std::vector<EnumName> list;
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<T>>(
            [&](auto entry) { list.push_back({entry.name, static_cast<std::int64_t>(entry.value)}); });
        return list;
    }();
    return names;
}

template <class T>
void DescribeComponentRef(ValueType& type);  // defined in scene/register.h, because it needs `SceneObject`

// Passes values as 64-bit integers, whatever the enum's own size. `setEnum` doesn't check the
// number, so one without an enumerator is stored as it is. If the enum isn't described, `names` is
// left unset.
template <class T>
void DescribeEnum(ValueType& type) {
    type.kind = ValueKind::Enum;
    type.getEnum = [](const void* field) { return static_cast<std::int64_t>(*static_cast<const T*>(field)); };
    type.setEnum = [](void* field, std::int64_t value) { *static_cast<T*>(field) = static_cast<T>(value); };
    if constexpr (boost::describe::has_describe_enumerators<T>::value) type.names = &EnumNames<T>;
}

// Serves vectors and `std::array` alike. `at` doesn't check the index, so callers must compare it
// with `count` after a `resize`: an array of 3 that is resized to 5 still counts 3. Resizing a
// vector can also invalidate addresses that `at` returned earlier.
template <class T>
void DescribeList(ValueType& type) {
    type.kind = ValueKind::List;
    type.element = [] { return &TypeOf<typename T::value_type>(); };
    type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
    type.resize = [](void* list, std::size_t count) {
        if constexpr (isList<T>) {
            // Only this branch compiles for a vector. For an array, a count of 0 resets each
            // element to its default, and other counts change nothing.
            static_cast<T*>(list)->resize(count);
        } else if (count == 0) {  // an array keeps its length
            *static_cast<T*>(list) = {};
        }
    };
    type.at = [](void* list, std::size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
}

// Treats the optional as a list of zero or one elements. A `resize` to any count but 0 replaces a
// value that is already there with a new default one. Call `at` only while `count` is 1, because
// it dereferences without a check.
template <class T>
void DescribeOptional(ValueType& type) {
    type.kind = ValueKind::Optional;
    type.element = [] { return &TypeOf<typename T::value_type>(); };
    type.count = [](const void* value) -> std::size_t { return static_cast<const T*>(value)->has_value(); };
    type.resize = [](void* value, std::size_t count) {
        if (count == 0)
            static_cast<T*>(value)->reset();
        else
            static_cast<T*>(value)->emplace();
    };
    type.at = [](void* value, std::size_t) -> void* { return &**static_cast<T*>(value); };
}

/// Describes a `shared_ptr`, either to an asset or to a record that several owners share.
template <class T>
void DescribeShared(ValueType& type) {
    using Target = typename T::element_type;
    // The test comes first so that a described asset class is still handled as a reference to an
    // asset, not as a record to be created in place.
    if constexpr (std::is_convertible_v<const Target*, const Asset*>) {
        type.kind = ValueKind::AssetRef;
        type.asset = &typeid(Target);
        type.setAsset = [](void* field, const std::shared_ptr<Asset>& asset) {
            auto fitting = std::dynamic_pointer_cast<Target>(asset);
            // An asset of the wrong type is refused and the field keeps its value. A null asset is
            // accepted and clears the field.
            if (asset && !fitting) return false;
            *static_cast<T*>(field) = std::move(fitting);
            return true;
        };
    } else if constexpr (std::is_default_constructible_v<Target> && !std::is_const_v<Target> &&
                         boost::describe::has_describe_members<Target>::value) {
        // Uses the optional's interface for a record behind a pointer. `resize` makes a new record
        // or drops this pointer, so other owners keep the old record. Writing through `at`,
        // however, changes the record for all its owners.
        type.kind = ValueKind::Optional;
        type.element = [] { return &TypeOf<Target>(); };
        type.count = [](const void* value) -> std::size_t { return *static_cast<const T*>(value) != nullptr; };
        type.resize = [](void* value, std::size_t count) {
            *static_cast<T*>(value) = count == 0 ? nullptr : std::make_shared<Target>();
        };
        type.at = [](void* value, std::size_t) -> void* { return static_cast<T*>(value)->get(); };
    }
}

// Fills in the basics first, then lets the first matching branch add the accessors for its kind. A
// type that matches none, such as a `shared_ptr` to an undescribed class that isn't an asset,
// keeps the kind `Other`.
template <class T>
ValueType MakeType() {
    ValueType type{.kind = PlainKind<T>(), .size = sizeof(T), .type = &typeid(T)};
    // References can't be copied byte by byte, because cloning redirects them to the cloned objects. Nor can records,
    // which may contain references. The kind of records and component references is set only below, and is still
    // `Other` here.
    type.isPlain =
        std::is_trivially_copyable_v<T> && type.kind != ValueKind::Other && type.kind != ValueKind::ObjectRef;
    // `copy` stays unset for callbacks and for types that can't be assigned, such as a
    // `unique_ptr`, so test it before calling.
    if constexpr (std::is_copy_assignable_v<T> && !isCallback<T>) {
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    if constexpr (std::is_enum_v<T>) {
        DescribeEnum<T>(type);
    } else if constexpr (isList<T> || isArray<T>) {
        DescribeList<T>(type);
    } else if constexpr (isOptional<T>) {
        DescribeOptional<T>(type);
    } else if constexpr (isShared<T>) {
        DescribeShared<T>(type);
    } else if constexpr (isRef<T> && !std::is_same_v<T, Ref<SceneObject>>) {
        type.kind = ValueKind::ComponentRef;
        DescribeComponentRef<std::remove_pointer_t<decltype(T().Get())>>(type);
    } else if constexpr (std::is_class_v<T> && boost::describe::has_describe_members<T>::value) {
        // A described type that already has a kind of its own from `PlainKind` keeps it, rather
        // than becoming a record.
        if (type.kind == ValueKind::Other) {
            type.kind = ValueKind::Record;
            // Takes the function's address without calling it. A call could come back to this type
            // while its table is still being initialised.
            type.record = &RecordInfo<T>;
        }
    }
    return type;
}

// Returns the same object on each call, so callers may keep its address.
template <class T>
const ValueType& TypeOf() {
    static const ValueType type = MakeType<T>();
    return type;
}

/// Returns the offset of a member inside a T. In this platform's C++ ABI, a member pointer is simply that offset.
template <class T, class Member, class Base>
std::ptrdiff_t OffsetIn(Member Base::* pointer) {
    // This conversion adds the position of the base within T. For a member at offset 4 of a base
    // that starts at byte 16 of T, the result is 20.
    Member T::* inT = pointer;
    static_assert(sizeof(inT) == sizeof(std::ptrdiff_t));
    std::ptrdiff_t offset;
    std::memcpy(&offset, &inT, sizeof(offset));
    return offset;
}

// Converts text into the value that a method's parameter needs. Types other than `bool` and
// numbers must be constructible from a `string_view`, or the call doesn't compile.
template <class Argument>
std::remove_cvref_t<Argument> ReadArgument(std::string_view text) {
    using Value = std::remove_cvref_t<Argument>;
    if constexpr (std::is_same_v<Value, bool>) {
        // Any other text, including "True", counts as false.
        return text == "true" || text == "1";
    } else if constexpr (std::is_arithmetic_v<Value>) {
        Value value{};
        // The result isn't checked: text that doesn't start with a number, or a number out of
        // range, leaves the 0 from above. Parsing stops at the first character that doesn't fit,
        // so "12ab" gives 12 for an `int`.
        std::from_chars(text.data(), text.data() + text.size(), value);
        return value;
    } else {
        return Value(text);
    }
}

// Wraps a method in a plain function that takes an object and a text. Only the two specialisations
// below are defined, for methods with no parameter or one; `DescribeInto` relies on this to skip
// the rest. `object` must point to a T, and the method's result is dropped.
template <class T, auto method>
struct Call;
template <class T, class R, class Base, R (Base::*method)()>
struct Call<T, method> {
    // The text is ignored, as the method takes no argument.
    static void Run(void* object, std::string_view) { (static_cast<T*>(object)->*method)(); }
};
template <class T, class R, class Base, class Argument, R (Base::*method)(Argument)>
struct Call<T, method> {
    static void Run(void* object, std::string_view text) {
        (static_cast<T*>(object)->*method)(ReadArgument<Argument>(text));
    }
};

// Adds the described members of T and of its described bases. Without a description it leaves
// `info` as it is.
template <class T>
void DescribeInto(ClassInfo& info) {
    using namespace boost::describe;
    if constexpr (has_describe_members<T>::value) {
        boost::mp11::mp_for_each<describe_members<T, mod_any_access | mod_inherited>>([&](auto member) {
            using Member = std::remove_reference_t<decltype(std::declval<T&>().*member.pointer)>;
            // Private and protected fields are listed too, and the last value tells them apart
            // from public ones. `TypeOf` runs here, so the tables of all members exist once the
            // class has been described.
            info.fields.push_back(
                {member.name, OffsetIn<T>(member.pointer), &TypeOf<Member>(), (member.modifiers & mod_public) != 0});
        });
        boost::mp11::mp_for_each<describe_members<T, mod_public | mod_function | mod_inherited>>([&](auto member) {
            using Description = decltype(member);
            // Methods that are const or take two or more parameters match no specialisation of
            // `Call`, so they are left out without an error.
            if constexpr (requires { &Call<T, Description::pointer>::Run; }) {
                info.methods.push_back({member.name, &Call<T, Description::pointer>::Run});
            }
        });
    }
}

// --- the check that a description lists all fields of a struct

/// Stands for any value in an initialiser.
struct AnyValue {
    // Needs no body, because it is used only in `requires` expressions, which are never evaluated.
    template <class Value>
    operator Value() const;
};
/// Stands for any base class of T.
template <class T>
struct AnyBaseOf {
    // T itself is excluded, as otherwise `T{AnyBaseOf<T>()}` would compile as a copy of a T, and a
    // struct without a base would seem to have one.
    template <class Base>
        requires(std::is_base_of_v<Base, T> && !std::is_same_v<Base, T>)
    operator Base() const;
};

/// Returns how many fields a struct has, without those of its base: as many as there can be values in its initialiser.
template <class T, class... Values>
consteval int CountFields() {
    // Adds one value at a time until the initialiser no longer compiles. For two fields, one and
    // two values compile and three don't, so the result is 2.
    if constexpr (requires { T{Values()..., AnyValue()}; }) return CountFields<T, Values..., AnyValue>();
    // A base takes the first place in an aggregate's initialiser, so 1 is subtracted if that place
    // accepts a base. A struct with a base and two fields accepts three values, which gives 3 - 1
    // = 2. The sum allows for one base only.
    return sizeof...(Values) - requires { T{AnyBaseOf<T>()}; };
}

/// Returns how many of these fields the struct's description lists.
template <class T>
consteval int CountDescribedFields() {
    int count = 0;
    boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_any_access>>(
        [&](auto member) { count += requires { []<class Field>(Field T::*) {}(member.pointer); }; });
    return count;
}

template <class T>
const ClassInfo& RecordInfo() {
    // Fields can be counted only through an aggregate's initialiser, so a class with its own
    // constructors, private fields or virtual functions isn't checked.
    if constexpr (std::is_aggregate_v<T>) {
        static_assert(CountDescribedFields<T>() == CountFields<T>(),
                      "Describe every field; BOOST_DESCRIBE_CLASS can mark one as private, so that it isn't saved.");
    }
    static const ClassInfo info = [] {
        ClassInfo made{.name = ClassName(typeid(T)), .type = &typeid(T)};
        DescribeInto<T>(made);
        // Runs after `DescribeInto`, when the list of fields is complete.
        PlanCopy(made);
        return made;
    }();
    return info;
}

}  // namespace describe_detail

/// Returns the `ClassInfo` of a described class or struct, which need not be registered.
template <class T>
const ClassInfo& InfoOf() {
    // Gives the same object that `ValueType::record` returns for T.
    return describe_detail::RecordInfo<T>();
}

#pragma once
// Type descriptors: what a class, record or enumeration says about itself in one line, kept as run-time tables.
//
//     struct Beat { float at = 0; int lane = 1; DESCRIBED(Beat, at, (lane, "l")) };
//     enum class Kind { Short = 1, Long = 5 };  DESCRIBED_ENUM(Kind, Short, Long)
//
// Members are fields and methods, own ones only; the described base adds its own. A member in parentheses carries
// marks: a key that differs from the name, Mark::Also("old key"), Mark::LeftOut ... A property is a getter with its
// setter: (Text, Sets(&Label::SetText), "text").
#include "engine/base/Prelude.h"
#include "engine/base/events/FunctionRef.h"
#include "engine/base/types/Argument.h"
#include "engine/base/types/Each.h"

namespace engine {

struct Type;
class Object;
class Component;
template <class T>
class Ref;
template <class... A>
class Event;

struct AnyClass {};  // stands for whatever class a method belongs to
using AnyMethod = void (AnyClass::*)();
using TypeGetter = const Type& (*)();

// A look at a table; std::span costs 40 ms in every file that makes one.
template <class T>
struct Table {
    const T* first = nullptr;
    std::size_t count = 0;
    const T* begin() const { return first; }
    const T* end() const { return first + count; }
    const T& operator[](std::size_t i) const { return first[i]; }
    std::size_t size() const { return count; }
};
using Arguments = Table<Argument>;

enum class TypeKind : std::uint8_t {
    Int,
    Float,
    Bool,
    Text,
    Enum,
    List,      // std::vector, std::array
    Map,       // keys are texts, numbers or enumerations
    Optional,  // std::optional
    Shared,    // std::shared_ptr: one record known in several places, possibly absent
    Record,
    Ref,
    Event,
    Json  // kept as it is read
};

struct EnumName {
    const char* name;
    std::int64_t number;
};

struct ListAccess {
    void* (*resize)(void* list, std::size_t size);  // returns the first element
    std::size_t (*size)(const void* list);
    const void* (*data)(const void* list);
};
struct MapAccess {
    void (*clear)(void* map);
    void* (*put)(void* map, std::string_view key);  // a new value there
    void (*each)(const void* map, FunctionRef<void(const std::string& key, const void* value)> visit);
};
// Optionals, shared records and kept JSON.
struct Held {
    const std::type_info* type = nullptr;  // the record's real type
    const void* record = nullptr;          // as that type
};
struct HolderAccess {
    void* (*get)(void* holder);  // null when there is none
    void* (*make)(void* holder);
    void (*reset)(void* holder);
    void (*share)(void* to, const void* from);
    Held (*held)(const void* holder);
};
// What a record does for those who read and write it. A class says so by having the methods:
//     void AfterReading();                          // once its members are read
//     static T FromText(std::string_view text);     // it may be written as a text; throws for others
//     std::string ToText() const;                   // and is
struct RecordAccess {
    void (*afterReading)(void* record) = nullptr;
    void (*fromText)(void* record, std::string_view text) = nullptr;
    std::string (*toText)(const void* record) = nullptr;
};

// What a member says beside its name.
struct Mark {
    enum class Is : std::uint8_t { Nothing, Key, Also, Sheet, EmptyCell, LeftOut, WriteOnly, Replaced, OptionalColumn };
    constexpr Mark() = default;
    constexpr Mark(const char* key) : is(Is::Key), text(key) {}
    constexpr Mark(Is mark, const char* words = nullptr) : is(mark), text(words) {}
    static constexpr Mark Also(const char* key) { return {Is::Also, key}; }          // a second name accepted in JSON
    static constexpr Mark Sheet(const char* column) { return {Is::Sheet, column}; }  // its column in a sheet
    static constexpr Mark EmptyCell(const char* value) { return {Is::EmptyCell, value}; }  // what an empty cell means
    static const Mark LeftOut;                                                             // neither read nor written
    static const Mark WriteOnly;                                                           // written, never read
    static const Mark Replaced;        // a list that is replaced where others are extended
    static const Mark OptionalColumn;  // a sheet may lack it
    Is is = Is::Nothing;
    const char* text = nullptr;
};
inline constexpr Mark Mark::LeftOut{Mark::Is::LeftOut};
inline constexpr Mark Mark::WriteOnly{Mark::Is::WriteOnly};
inline constexpr Mark Mark::Replaced{Mark::Is::Replaced};
inline constexpr Mark Mark::OptionalColumn{Mark::Is::OptionalColumn};

template <class T>
struct TypeFor;
template <class T>
T ArgumentTo(const Argument& v);

using MethodCaller = Argument (*)(void* self, AnyMethod method, Arguments arguments);

// What holds an argument during a call: a view needs a text to look at.
template <class A>
using HeldArgument =
    std::conditional_t<std::is_same_v<std::decay_t<A>, std::string_view>, std::string, std::decay_t<A>>;

template <class R, class... A>
struct Caller {
    template <std::size_t... I>
    static Argument Spread(void* self, AnyMethod method, Arguments v, std::index_sequence<I...>) {
        auto exact = reinterpret_cast<R (AnyClass::*)(A...)>(method);
        auto* object = static_cast<AnyClass*>(self);
        if constexpr (std::is_constructible_v<Argument, R>) {
            return Argument((object->*exact)(ArgumentTo<HeldArgument<A>>(v[I])...));
        } else {
            (void)(object->*exact)(ArgumentTo<HeldArgument<A>>(v[I])...);
            return {};
        }
    }
    static Argument Call(void* self, AnyMethod method, Arguments v) {
        return Spread(self, method, v, std::index_sequence_for<A...>());
    }
};

// A setter, given as a mark to its getter.
template <class C, class T>
struct Sets {
    void (C::*method)(T);
    Sets(void (C::*m)(T)) : method(m) {}
};
struct PropertyAccess {
    void (*read)(const void* self, AnyMethod getter, FunctionRef<void(const void*)> look);
    void (*change)(void* self, AnyMethod getter, AnyMethod setter, FunctionRef<void(void*)> edit);
};
template <class R, class T>
struct PropertyCaller {
    using Plain = std::decay_t<R>;
    static void Read(const void* self, AnyMethod getter, FunctionRef<void(const void*)> look) {
        auto get = reinterpret_cast<R (AnyClass::*)() const>(getter);
        const Plain value = (static_cast<const AnyClass*>(self)->*get)();
        look(&value);
    }
    static void Change(void* self, AnyMethod getter, AnyMethod setter, FunctionRef<void(void*)> edit) {
        auto get = reinterpret_cast<R (AnyClass::*)() const>(getter);
        auto set = reinterpret_cast<void (AnyClass::*)(T)>(setter);
        Plain value = (static_cast<const AnyClass*>(self)->*get)();
        edit(&value);
        (static_cast<AnyClass*>(self)->*set)(std::move(value));
    }
    static constexpr PropertyAccess access{&Read, &Change};
};

// One described member: a field, a property or a method.
struct Member {
    Member() = default;
    template <class C, class T>
        requires(!std::is_function_v<T>)
    Member(const char* n, T C::* field, Mark a = {}, Mark b = {}, Mark c = {}, Mark d = {})
        : name(n), key(n), type(&TypeFor<T>::Get), offset(std::bit_cast<std::ptrdiff_t>(field)) {
        Take({a, b, c, d});
    }
    template <class C, class R, class... A>
    Member(const char* n, R (C::*m)(A...))
        : name(n),
          key(n),
          method(reinterpret_cast<AnyMethod>(m)),
          call(&Caller<R, A...>::Call),
          arguments(sizeof...(A)) {}
    template <class C, class R, class... A>
    Member(const char* n, R (C::*m)(A...) const)
        : name(n),
          key(n),
          method(reinterpret_cast<AnyMethod>(m)),
          call(&Caller<R, A...>::Call),
          arguments(sizeof...(A)) {}
    template <class C, class R, class S, class T>
    Member(const char*, R (C::*get)() const, Sets<S, T> set, const char* n, Mark a = {}, Mark b = {}, Mark c = {})
        : name(n),
          key(n),
          type(&TypeFor<std::decay_t<R>>::Get),
          method(reinterpret_cast<AnyMethod>(get)),
          setter(reinterpret_cast<AnyMethod>(set.method)),
          property(&PropertyCaller<R, T>::access) {
        Take({a, b, c});
    }

    bool IsField() const { return type != nullptr; }
    bool Has(Mark::Is mark) const { return marks & 1u << static_cast<unsigned>(mark); }
    void Read(const void* object, FunctionRef<void(const void* value)> look) const;
    void Change(void* object, FunctionRef<void(void* value)> edit) const;
    Argument Call(void* object, Arguments values) const {
        return call(static_cast<char*>(object) + offset, method, values);
    }

    const char* name = nullptr;
    const char* key = nullptr;
    const char* also = nullptr;
    const char* sheet = nullptr;
    const char* emptyCell = nullptr;
    TypeGetter type = nullptr;  // of a field or property
    std::ptrdiff_t offset = 0;  // of a field; of others, where the base they belong to begins
    AnyMethod method = nullptr, setter = nullptr;
    const PropertyAccess* property = nullptr;
    MethodCaller call = nullptr;  // of a method
    std::uint8_t arguments = 0;
    std::uint16_t marks = 0;

private:
    void Take(std::initializer_list<Mark> given);
};

struct Type {
    std::string_view name, fullName;
    TypeKind kind = TypeKind::Record;
    std::uint8_t isSigned = 1;
    std::uint32_t hooks = 0;
    std::uint32_t size = 0;
    int creationOrder = 0;  // of components: lower ones are created first
    const Type* base = nullptr;
    std::vector<Member> fields, methods;  // the base's first
    Table<EnumName> names;
    TypeGetter element = nullptr;  // of lists, maps, optionals and shared records
    const ListAccess* list = nullptr;
    const MapAccess* map = nullptr;
    const HolderAccess* holder = nullptr;
    RecordAccess record;
    std::string_view target;  // of a reference: full name of the type it leads to
    const std::type_info* info = nullptr;
    Object* (*create)() = nullptr;  // entities' components and assets

    bool Is(const Type& other) const;
    const Member* Field(std::string_view name) const;
    const Member* FieldByKey(std::string_view key, std::size_t& hint) const;  // the hint makes reading in order quick
    const Member* FieldByAnyCase(std::string_view key) const;
    const Member* Method(std::string_view name) const;  // of equal names the most derived
    std::optional<std::int64_t> Number(std::string_view enumName) const;
    std::optional<std::int64_t> NumberByAnyCase(std::string_view enumName) const;
    const char* Name(std::int64_t number) const;  // null when no name has it
    std::int64_t ReadInt(const void* at) const;
    void WriteInt(void* at, std::int64_t v) const;
};

struct Shape {  // what a class hands over, free of templates
    std::string_view fullName;
    std::uint32_t size;
    Table<Member> members;
    const Type* base;
    const std::type_info* info;
    std::uint32_t hooks;
    int creationOrder;
    Object* (*create)();
    RecordAccess record = {};
    std::ptrdiff_t baseAt = 0;  // where in it its base begins
};
Type Describe(const Shape& shape);
Type DescribeEnum(std::string_view fullName, std::uint32_t size, bool isSigned, Table<EnumName> names);

bool Register(const Type& type);
// By its full name or the one that data uses, without the outermost namespace: "Card", "tamborel::Card".
// Null when nobody registered it, or two layers share it.
const Type* FindType(std::string_view name);
const Type* FindType(const std::type_info& info);
std::span<const Type* const> AllTypes();

template <class T>
consteval std::string_view NameOf() {
    std::string_view s = __PRETTY_FUNCTION__;
    s.remove_prefix(s.find("T = ") + 4);
    s.remove_suffix(1);
    return s;
}

// --- finding the nearest described base, by overload ranking
struct NoBase;
template <class T>
struct Below {};
template <class T>
NoBase* DescribedAs(const void*, Below<T>);

struct Access {
    template <class T>
    static Table<Member> Members() {
        static_assert(std::is_same_v<typename T::DescribedSelf, T>, "the class has no DESCRIBED line of its own");
        return T::template DescribedMembers<T>();
    }
    template <class T>
    static std::uint32_t Hooks();
    template <class T>
    static constexpr RecordAccess Record() {
        RecordAccess can;
        if constexpr (requires(T& t) { t.AfterReading(); }) {
            can.afterReading = [](void* t) { static_cast<T*>(t)->AfterReading(); };
        }
        if constexpr (requires(T& t) { t = T::FromText(std::string_view()); }) {
            can.fromText = [](void* t, std::string_view text) { *static_cast<T*>(t) = T::FromText(text); };
            if constexpr (requires(const T& t) { t.ToText(); }) {
                can.toText = [](const void* t) -> std::string { return static_cast<const T*>(t)->ToText(); };
            }
        }
        return can;
    }
    template <class T>
    static const Type*& Known() {
        static_assert(std::is_same_v<typename T::DescribedSelf, T>, "the class has no DESCRIBED line of its own");
        return T::describedType;
    }
};
template <class T>
concept Described = requires { typename T::DescribedSelf; };
template <class T>
constexpr int CreationOrderOf() {
    if constexpr (requires { T::kCreationOrder; }) return T::kCreationOrder;
    else return 0;
}

template <class T>
struct TypeFor {
    static const Type& Get() {
        static const Type type = Make();
        return type;
    }
    static Type Make() {
        if constexpr (std::is_enum_v<T>) {
            return DescribeEnum(NameOf<T>(), sizeof(T), std::is_signed_v<std::underlying_type_t<T>>, NamesOf(T()));
        } else {
            using Base = std::remove_pointer_t<decltype(DescribedAs(static_cast<const T*>(nullptr), Below<T>()))>;
            Shape shape{NameOf<T>(), sizeof(T), Access::Members<T>(), nullptr,
                        &typeid(T),  0,         CreationOrderOf<T>(), nullptr};
            if constexpr (!std::is_same_v<Base, NoBase>) {
                shape.base = &TypeFor<Base>::Get();
                T* const anywhere = reinterpret_cast<T*>(4096);
                shape.baseAt =
                    reinterpret_cast<char*>(static_cast<Base*>(anywhere)) - reinterpret_cast<char*>(anywhere);
            }
            if constexpr (std::is_base_of_v<Object, T>) {
                if constexpr (std::is_base_of_v<Component, T>) shape.hooks = Access::Hooks<T>();
                if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
                    shape.create = +[]() -> Object* { return new T; };
                }
            } else {
                shape.record = Access::Record<T>();
            }
            return Describe(shape);
        }
    }
};

#define ENGINE_PLAIN_TYPES(m)                                                                               \
    m(int) m(std::int64_t) m(std::int16_t) m(std::int8_t) m(std::uint8_t) m(std::uint16_t) m(std::uint32_t) \
        m(std::uint64_t) m(float) m(double) m(bool) m(std::string)
#define ENGINE_PLAIN(T)           \
    template <>                   \
    struct TypeFor<T> {           \
        static const Type& Get(); \
    };
ENGINE_PLAIN_TYPES(ENGINE_PLAIN)
#undef ENGINE_PLAIN

Type DescribeList(std::uint32_t size, TypeGetter element, const ListAccess& access);
template <class T>
struct TypeFor<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a list of bool has no elements to point at: use std::uint8_t");
    static void* Resize(void* list, std::size_t n) {
        auto& v = *static_cast<std::vector<T>*>(list);
        if (n < v.size()) v.erase(v.begin() + static_cast<std::ptrdiff_t>(n), v.end());
        while (v.size() < n) v.emplace_back();
        return v.data();
    }
    static constexpr ListAccess access{
        &Resize, [](const void* list) { return static_cast<const std::vector<T>*>(list)->size(); },
        [](const void* list) -> const void* { return static_cast<const std::vector<T>*>(list)->data(); }};
    static const Type& Get() {
        static const Type type = DescribeList(sizeof(std::vector<T>), &TypeFor<T>::Get, access);
        return type;
    }
};
template <class T, std::size_t N>
struct TypeFor<std::array<T, N>> {
    static constexpr ListAccess access{
        [](void* list, std::size_t) -> void* { return static_cast<std::array<T, N>*>(list)->data(); },
        [](const void*) { return N; }, [](const void* list) -> const void* { return list; }};
    static const Type& Get() {
        static const Type type = DescribeList(sizeof(std::array<T, N>), &TypeFor<T>::Get, access);
        return type;
    }
};

Type DescribeHolder(TypeKind kind, std::uint32_t size, TypeGetter element, const HolderAccess& access);
template <class T>
struct TypeFor<std::optional<T>> {
    using Holder = std::optional<T>;
    static constexpr HolderAccess access{
        [](void* h) -> void* { return *static_cast<Holder*>(h) ? &**static_cast<Holder*>(h) : nullptr; },
        [](void* h) -> void* { return &static_cast<Holder*>(h)->emplace(); },
        [](void* h) { static_cast<Holder*>(h)->reset(); },
        [](void* to, const void* from) { *static_cast<Holder*>(to) = *static_cast<const Holder*>(from); },
        [](const void* h) {
            const Holder& holder = *static_cast<const Holder*>(h);
            return Held{&typeid(T), holder ? &*holder : nullptr};
        }};
    static const Type& Get() {
        static const Type type = DescribeHolder(TypeKind::Optional, sizeof(Holder), &TypeFor<T>::Get, access);
        return type;
    }
};
template <class T>
struct TypeFor<std::shared_ptr<T>> {
    using Holder = std::shared_ptr<T>;
    static constexpr HolderAccess access{
        [](void* h) -> void* { return static_cast<Holder*>(h)->get(); },
        [](void* h) -> void* {
            if constexpr (std::is_abstract_v<T>) return nullptr;
            else return (*static_cast<Holder*>(h) = std::make_shared<T>()).get();
        },
        [](void* h) { static_cast<Holder*>(h)->reset(); },
        [](void* to, const void* from) { *static_cast<Holder*>(to) = *static_cast<const Holder*>(from); },
        [](const void* h) {
            const T* held = static_cast<const Holder*>(h)->get();
            if constexpr (std::is_polymorphic_v<T>) {
                if (held) return Held{&typeid(*held), dynamic_cast<const void*>(held)};
            }
            return Held{&typeid(T), held};
        }};
    static const Type& Get() {
        static const Type type = DescribeHolder(TypeKind::Shared, sizeof(Holder), &TypeFor<T>::Get, access);
        return type;
    }
};

Type DescribeMap(std::uint32_t size, TypeGetter element, const MapAccess& access);
template <class K>
K KeyFromText(std::string_view text) {
    if constexpr (std::is_constructible_v<K, std::string_view>) return K(text);
    else return ArgumentTo<K>(Argument(std::string(text)));
}
template <class K>
std::string KeyToText(const K& key) {
    if constexpr (std::is_convertible_v<K, std::string>) return key;
    else if constexpr (std::is_enum_v<K>) {
        const char* name = TypeFor<K>::Get().Name(static_cast<std::int64_t>(key));
        return name ? name : std::to_string(static_cast<std::int64_t>(key));
    } else return Argument(key).Text();
}
// Serves every map that has operator[], clear and pairs to walk over.
template <class M, class K, class V>
struct TypeForMap {
    static constexpr MapAccess access{[](void* map) { static_cast<M*>(map)->clear(); },
                                      [](void* map, std::string_view key) -> void* {
                                          V& value = (*static_cast<M*>(map))[KeyFromText<K>(key)];
                                          value = V();
                                          return &value;
                                      },
                                      [](const void* map, FunctionRef<void(const std::string&, const void*)> visit) {
                                          for (const auto& [key, value] : *static_cast<const M*>(map))
                                              visit(KeyToText<K>(key), &value);
                                      }};
    static const Type& Get() {
        static const Type type = DescribeMap(sizeof(M), &TypeFor<V>::Get, access);
        return type;
    }
};
template <class K, class V>
struct TypeFor<std::map<K, V>> : TypeForMap<std::map<K, V>, K, V> {};
template <class K, class V>
struct TypeFor<std::unordered_map<K, V>> : TypeForMap<std::unordered_map<K, V>, K, V> {};

Type DescribeRef(std::string_view target);
template <class T>
struct TypeFor<Ref<T>> {
    static const Type& Get() {
        static const Type type = DescribeRef(NameOf<T>());  // T may be only declared here
        return type;
    }
};
const Type& EventType();
template <class... A>
struct TypeFor<Event<A...>> {
    static const Type& Get() { return EventType(); }
};

[[noreturn]] void ThrowUnregistered(std::string_view name);
// Objects are described once, in the file named like their header; elsewhere only this pointer is seen.
template <class T>
const Type& TypeOf() {
    if constexpr (std::is_base_of_v<Object, T>) {
        if (!Access::Known<T>()) ThrowUnregistered(NameOf<T>());
        return *Access::Known<T>();
    } else return TypeFor<T>::Get();
}

std::int64_t EnumNumber(const Type& type, const Argument& v);
template <class T>
T ArgumentTo(const Argument& v) {
    static_assert(!std::is_same_v<T, std::string_view>, "a view would outlive the text it looks at");
    if constexpr (std::is_same_v<T, Argument>) return v;
    else if constexpr (std::is_same_v<T, bool>) return v.Bool();
    else if constexpr (std::is_integral_v<T>) return static_cast<T>(v.Int());
    else if constexpr (std::is_floating_point_v<T>) return static_cast<T>(v.Float());
    else if constexpr (std::is_enum_v<T>) return static_cast<T>(EnumNumber(TypeFor<T>::Get(), v));
    else return v.Text();
}

template <class T>
bool RegisterType() {
    const Type& type = TypeFor<T>::Get();
    Access::Known<T>() = &type;
    return Register(type);
}

// --- a type puts itself on the list in one place only: where the .cpp named like its header is compiled
#ifndef ENGINE_SOURCES  // a unit of several files says which: "Label.cpp/Button.cpp"
#define ENGINE_SOURCES __BASE_FILE__
#endif
constexpr bool IsAmong(const char* sources, std::string_view header) {
    header.remove_prefix(header.rfind('/') + 1);
    header = header.substr(0, header.rfind('.') + 1);
    for (; __builtin_strncmp(sources, header.data(), header.size()) != 0; ++sources) {
        sources = __builtin_strchr(sources, '/');
        if (!sources) return false;
    }
    return true;
}
namespace {
template <class T, bool own>
struct RegisterHere {
    using Done = void;
};
template <class T>
struct RegisterHere<T, true> {
    template <const bool*>
    struct Use {
        using Done = void;
    };
    static const bool done;
    using Done = typename Use<&done>::Done;
};
template <class T>
const bool RegisterHere<T, true>::done = RegisterType<T>();
}  // namespace

#define ENGINE_SECOND(a, b, ...) b
#define ENGINE_PROBE(...) ENGINE_SECOND(__VA_ARGS__, 0, )
#define ENGINE_PAREN_(...) ~, 1
#define ENGINE_IS_PAREN(x) ENGINE_PROBE(ENGINE_PAREN_ x)
#define ENGINE_MEMBER_0(x) ::engine::Member(#x, &DescribedS::x),
#define ENGINE_MEMBER_1(x) ENGINE_MEMBER_2 x
#define ENGINE_MEMBER_2(x, ...) ::engine::Member(#x, &DescribedS::x, __VA_ARGS__),
#define ENGINE_MEMBER(x) ENGINE_CAT(ENGINE_MEMBER_, ENGINE_IS_PAREN(x))(x)

#define ENGINE_REG(Self) \
    using DescribedHere = typename ::engine::RegisterHere<Self, ::engine::IsAmong(ENGINE_SOURCES, __FILE__)>::Done;

#define DESCRIBED(Self, ...)                                                                                   \
    using DescribedSelf = Self;                                                                                \
    static inline constinit const ::engine::Type* describedType = nullptr;                                     \
    friend struct ::engine::Access;                                                                            \
    template <class T>                                                                                         \
        requires(!std::is_same_v<T, Self>)                                                                     \
    friend Self* DescribedAs(const Self*, ::engine::Below<T>);                                                 \
    template <class DescribedS>                                                                                \
    static ::engine::Table<::engine::Member> DescribedMembers() {                                              \
        using ::engine::Mark;                                                                                  \
        using ::engine::Sets;                                                                                  \
        static const ::engine::Member members[] = {ENGINE_EACH(ENGINE_MEMBER, __VA_ARGS__)::engine::Member()}; \
        return {members, sizeof members / sizeof *members - 1};                                                \
    }                                                                                                          \
    ENGINE_REG(Self)

#define ENGINE_ENUM_NAME(x) {#x, static_cast<std::int64_t>(E::x)},
#define DESCRIBED_ENUM(Enum, ...)                                                                   \
    inline ::engine::Table<::engine::EnumName> NamesOf(Enum) {                                      \
        using E = Enum;                                                                             \
        static constexpr ::engine::EnumName names[] = {ENGINE_EACH(ENGINE_ENUM_NAME, __VA_ARGS__)}; \
        return {names, sizeof names / sizeof *names};                                               \
    }

}  // namespace engine

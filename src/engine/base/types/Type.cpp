/*
 * Builds descriptions of types at run time and finds them again by name or type_info. Describe
 * copies the members of the base and adds the type's own, DescribeEnum and its neighbours do the
 * same job for enums and containers, and Register enters a finished Type in one shared table.
 * Member then uses the recorded offsets to reach a field or property inside an object. The table
 * keeps pointers to the Types and views of their names, so a registered Type must stay where it
 * is.
 */
#include "engine/base/types/Type.h"

#include "engine/base/events/Event.h"
#include "engine/base/types/Ref.h"

namespace engine {

void Member::Take(std::initializer_list<Mark> given) {
    for (const Mark& mark : given) {
        // One bit for each kind of mark, so a mark without text needs nothing more. The cast keeps
        // 16 bits, which limits the kinds to numbers 0 to 15.
        marks |= static_cast<std::uint16_t>(1u << static_cast<unsigned>(mark.is));
        switch (mark.is) {
            case Mark::Is::Key: key = mark.text; break;
            case Mark::Is::Also: also = mark.text; break;
            case Mark::Is::Sheet: sheet = mark.text; break;
            case Mark::Is::EmptyCell: emptyCell = mark.text; break;
            default: break;
        }
    }
}
void Member::Read(const void* object, FunctionRef<void(const void*)> look) const {
    // `object` must be the start of the type whose list this Member was taken from: the copy of an
    // inherited member in a derived type may have another offset than the one in its base.
    const void* at = static_cast<const char*>(object) + offset;
    if (property) property->read(at, method, look);
    else look(at);
}
void Member::Change(void* object, FunctionRef<void(void*)> edit) const {
    void* at = static_cast<char*>(object) + offset;
    // A property is changed through its accessors, a plain field in place.
    if (property) property->change(at, method, setter, edit);
    else edit(at);
}

bool Type::Is(const Type& other) const {
    // Compares addresses, so it relies on one Type object for each type. A type counts as itself.
    for (const Type* t = this; t; t = t->base) {
        if (t == &other) return true;
    }
    return false;
}
const Member* Type::Field(std::string_view n) const {
    // From the front, where inherited fields stand, so on equal names the base's field is found.
    for (const Member& m : fields) {
        if (n == m.name) return &m;
    }
    return nullptr;
}
const Member* Type::FieldByKey(std::string_view key, std::size_t& hint) const {
    for (std::size_t i = 0, n = fields.size(); i < n; ++i) {
        // Starts at the hint and wraps around: with 5 fields and a hint of 3 it tries 3, 4, 0, 1,
        // 2. Keys that come in field order are thus found at the first try. The hint must start
        // below the number of fields, as 0 does, and be kept for one type only, or the index runs
        // past the end.
        std::size_t at = hint + i < n ? hint + i : hint + i - n;
        if (key == fields[at].key || (fields[at].also && key == fields[at].also)) {
            hint = at + 1 < n ? at + 1 : 0;
            return &fields[at];
        }
    }
    return nullptr;
}
static bool MatchesInAnyCase(std::string_view a, const char* b) {
    // Folds only A to Z, independent of the machine's language; other bytes must be equal. `b` may
    // be null, as it is for a member without a second key.
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; };
    return b && std::ranges::equal(a, std::string_view(b), {}, lower, lower);
}
const Member* Type::FieldByAnyCase(std::string_view key) const {
    const auto found = std::ranges::find_if(
        fields, [&](const Member& m) { return MatchesInAnyCase(key, m.key) || MatchesInAnyCase(key, m.also); });
    return found == fields.end() ? nullptr : &*found;
}
const Member* Type::Method(std::string_view n) const {
    // From the back, because inherited methods come first in the list: a method of the class
    // itself wins over one of the same name in its base.
    for (std::size_t i = methods.size(); i-- > 0;) {
        if (n == methods[i].name) return &methods[i];
    }
    return nullptr;
}
std::optional<std::int64_t> Type::Number(std::string_view n) const {
    for (const EnumName& e : names) {
        if (n == e.name) return e.number;
    }
    return std::nullopt;
}
const char* Type::Name(std::int64_t number) const {
    for (const EnumName& e : names) {
        // When two names share a number, the one listed first is given.
        if (e.number == number) return e.name;
    }
    return nullptr;
}
std::optional<std::int64_t> Type::NumberByAnyCase(std::string_view n) const {
    for (const EnumName& e : names) {
        if (MatchesInAnyCase(n, e.name)) return e.number;
    }
    return std::nullopt;
}
std::int64_t Type::ReadInt(const void* at) const {
    std::uint64_t v = 0;
    std::memcpy(&v, at, size);  // little endian
    // Shifts the value's top bit up to bit 63 and back to spread its sign. One byte 0xFF has 56
    // unused bits and reads as -1 when signed, as 255 when not. The size must be 1 to 8.
    const int unused = 64 - static_cast<int>(size) * 8;
    return isSigned ? static_cast<std::int64_t>(v << unused) >> unused : static_cast<std::int64_t>(v);
}
// Writes the low bytes only, so a number too large for the enum is cut: 300 in one byte becomes
// 44.
void Type::WriteInt(void* at, std::int64_t v) const { std::memcpy(at, &v, size); }

std::int64_t EnumNumber(const Type& type, const Argument& v) {
    if (v.is != Argument::Is::Text) return v.Int();
    if (auto number = type.Number(v.text)) return *number;
    // Names are tried first; text such as "3" or "-1" then counts as the number itself, whether or
    // not a name exists for it.
    if (!v.text.empty() && (std::isdigit(static_cast<unsigned char>(v.text[0])) || v.text[0] == '-')) return v.Int();
    throw std::invalid_argument("no such " + std::string(type.name) + ": " + v.text);
}

static std::string_view Simple(std::string_view full) {
    // Looks for the last colon only before any '<', so that those in template arguments don't
    // count: "engine::Box<game::Item>" gives "Box<game::Item>". Without a colon, npos + 1 wraps to
    // 0 and the whole name stays.
    return full.substr(full.substr(0, full.find('<')).rfind(':') + 1);
}

Type Describe(const Shape& shape) {
    Type t;
    t.fullName = shape.fullName;
    t.name = Simple(shape.fullName);
    t.size = shape.size;
    t.base = shape.base;
    t.info = shape.info;
    t.hooks = shape.hooks;
    t.creationOrder = shape.creationOrder;
    t.create = shape.create;
    t.record = shape.record;
    if (t.base) {
        // A type that can be created must have its base at offset 0. For the others the offsets
        // are corrected below.
        if (t.create && shape.baseAt != 0) {
            throw std::logic_error(std::string(t.name) + " must name " + std::string(t.base->name) +
                                   " first among its bases");
        }
        // These are copies, so the base must be complete by now; what is added to it later does
        // not arrive here.
        t.fields = t.base->fields;
        t.methods = t.base->methods;
        for (auto* members : {&t.fields, &t.methods}) {
            // From offsets within the base to offsets within this type: a field at 8 in a base
            // that begins at 16 lies at 24.
            for (Member& m : *members) m.offset += shape.baseAt;
        }
        t.hooks |= t.base->hooks;
    }
    // Own members go behind the inherited ones, the order on which Method relies to let a class
    // replace a method.
    for (const Member& m : shape.members) (m.IsField() ? t.fields : t.methods).push_back(m);
    return t;
}
Type DescribeEnum(std::string_view full, std::uint32_t size, bool isSigned, Table<EnumName> names) {
    Type t;
    t.kind = TypeKind::Enum;
    t.fullName = full;
    t.name = Simple(full);
    t.size = size;
    t.isSigned = isSigned;
    t.names = names;
    return t;
}

static Type Plain(std::string_view name, TypeKind kind, std::size_t size, bool isSigned = true) {
    Type t;
    t.kind = kind;
    t.fullName = t.name = name;
    t.size = static_cast<std::uint32_t>(size);
    t.isSigned = isSigned;
    return t;
}
Type DescribeList(std::uint32_t size, TypeGetter element, const ListAccess& access) {
    Type t = Plain("list", TypeKind::List, size);
    // Kept as a getter and not called here, so describing a list does not need its element
    // described first. `access` is kept by address and must outlive the Type.
    t.element = element;
    t.list = &access;
    return t;
}
Type DescribeHolder(TypeKind kind, std::uint32_t size, TypeGetter element, const HolderAccess& access) {
    Type t = Plain(kind == TypeKind::Optional ? "optional" : "shared", kind, size);
    t.element = element;
    t.holder = &access;
    return t;
}
Type DescribeMap(std::uint32_t size, TypeGetter element, const MapAccess& access) {
    Type t = Plain("map", TypeKind::Map, size);
    t.element = element;
    t.map = &access;
    return t;
}
Type DescribeRef(std::string_view target) {
    // One size fits all, because a Ref holds nothing but a RawRef. The target is known by name
    // only.
    Type t = Plain("ref", TypeKind::Ref, sizeof(RawRef));
    t.target = target;
    return t;
}
const Type& EventType() {
    static const Type t = Plain("event", TypeKind::Event, sizeof(EventBase));
    return t;
}

template <class T>
constexpr TypeKind PlainKind() {
    // Asked before the integers, since bool is an integral type too. What is no number at all
    // counts as text.
    if constexpr (std::is_same_v<T, bool>) return TypeKind::Bool;
    else if constexpr (std::is_integral_v<T>) return TypeKind::Int;
    else if constexpr (std::is_floating_point_v<T>) return TypeKind::Float;
    else return TypeKind::Text;
}
#define ENGINE_PLAIN(T)                                                                           \
    const Type& TypeFor<T>::Get() {                                                               \
        static const Type t = Plain(NameOf<T>(), PlainKind<T>(), sizeof(T), std::is_signed_v<T>); \
        return t;                                                                                 \
    }
ENGINE_PLAIN_TYPES(ENGINE_PLAIN)

void ThrowUnregistered(std::string_view name) {
    throw std::logic_error(std::string(name) +
                           " is not registered: its class belongs in a header with a .cpp of the same name");
}

namespace {
struct Registry {
    std::vector<const Type*> all;
    // Holds full names and short ones. A null entry marks a short name that several types share.
    std::unordered_map<std::string_view, const Type*> byName;
    // Keyed by the address of the type_info, not by its contents.
    std::unordered_map<const std::type_info*, const Type*> byInfo;
};
Registry& TheRegistry() {
    // Made at first use, so Register works even while other statics are still being set up.
    static Registry registry;
    return registry;
}
// "game::PerfectZone" is "PerfectZone" and "game::tamborel::PerfectZone" is "tamborel::PerfectZone", so that a class of
// a small game never takes a short name from today's screens.
std::string_view NameInData(std::string_view full) {
    constexpr std::string_view kUnnamed = "(anonymous namespace)::";
    // Only the first namespace goes, and only one before any '<': "Box<game::Item>" stays whole.
    // An unnamed namespace right behind it goes as well, so "game::(anonymous namespace)::Row"
    // becomes "Row".
    const std::size_t colons = full.substr(0, full.find('<')).find("::");
    if (colons != full.npos) full.remove_prefix(colons + 2);
    if (full.starts_with(kUnnamed)) full.remove_prefix(kUnnamed.size());
    return full;
}
}  // namespace

bool Register(const Type& type) {
    Registry& r = TheRegistry();
    // A full name already in the table keeps its first Type, and registering again changes
    // nothing.
    if (!r.byName.emplace(type.fullName, &type).second) return true;
    r.all.push_back(&type);
    r.byInfo.emplace(type.info, &type);
    const std::string_view name = NameInData(type.fullName);
    if (name == type.fullName) return true;
    const auto [entry, isFirst] = r.byName.emplace(name, &type);
    // The entry stays instead of being erased, so a third type of that short name can't claim it
    // either. Each is still found by its full name.
    if (!isFirst) entry->second = nullptr;  // ambiguous: data must use the full name
    return true;
}
const Type* FindType(std::string_view name) {
    auto& map = TheRegistry().byName;
    auto it = map.find(name);
    // Null both for an unknown name and for an ambiguous short one.
    return it == map.end() ? nullptr : it->second;
}
const Type* FindType(const std::type_info& info) {
    auto& map = TheRegistry().byInfo;
    auto it = map.find(&info);
    return it == map.end() ? nullptr : it->second;
}
// A view of the growing list, in order of registration; a later Register may move the list and
// leave the span dangling.
std::span<const Type* const> AllTypes() { return TheRegistry().all; }

}  // namespace engine

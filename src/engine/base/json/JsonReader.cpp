// From JSON into described records.
#include <nlohmann/json.hpp>

#include "engine/base/json/JsonNodes.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"

namespace engine {
namespace {

// Not a std::exception, so the catches in Value and Map, which turn those into problems, let it
// pass up to Run.
struct Stop {};  // the first bad value, when one fails the whole

// Walks the nodes and the type description side by side. Value chooses by the kind of the target,
// not of the node, and the functions for lists, maps, holders and records come back to it for
// their parts. What goes wrong ends in Say, which notes it with the current path and, if the
// profile wants the whole to fail, throws Stop.
class Reader {
public:
    Reader(const JsonNodes& nodes, const JsonProfile& profile, Problems& problems, std::string_view where,
           const OnReference* onReference = nullptr)
        : nodes_(nodes), profile_(profile), problems_(problems), where_(where), onReference_(onReference) {}

    // Stop arrives here from any depth. What was written before it stays in the record.
    void Run(const Type& type, void* to) {
        try {
            Value(type, to, nodes_.Root());
        } catch (const Stop&) {}
    }

private:
    using Node = JsonNode;
    struct Step {
        std::string_view key;
        std::size_t index;
    };

    // False when the value was of no use and `to` is as it was.
    bool Value(const Type& type, void* to, const Node& node, bool replaced = false) {
        try {
            // Null is settled here for nearly all kinds. A JSON member stores it as a value, and a
            // Ref passes it on to whoever resolves references. A null that is passed over counts
            // as success.
            if (node.is == Node::Is::Null && type.kind != TypeKind::Json && type.kind != TypeKind::Ref) {
                return !profile_.takeNull || Empty(type, to);
            }
            switch (type.kind) {
                case TypeKind::Int: return Int(type, to, node);
                case TypeKind::Float: return Float(type, to, node);
                case TypeKind::Bool: return Bool(to, node);
                case TypeKind::Text: return Text(to, node);
                case TypeKind::Enum: return Enum(type, to, node);
                case TypeKind::List: return List(type, to, node, replaced);
                case TypeKind::Map: return Map(type, to, node, replaced);
                case TypeKind::Optional:
                case TypeKind::Shared: return Holder(type, to, node);
                case TypeKind::Record: return Record(type, to, node);
                case TypeKind::Json: *static_cast<Json*>(to) = JsonNodes::Build(node); return true;
                case TypeKind::Ref:
                case TypeKind::Event: return Reference(type, to, node);
            }
        } catch (const std::exception& e) { Say(e.what()); }  // setters, keys and AfterReading may throw
        return false;
    }

    // Texts, lists, maps and holders have an empty state; numbers, truth values and enums have
    // none, so null is a problem for them.
    bool Empty(const Type& type, void* to) {
        switch (type.kind) {
            case TypeKind::Text: static_cast<std::string*>(to)->clear(); return true;
            case TypeKind::List: type.list->resize(to, 0); return true;
            case TypeKind::Map: type.map->clear(to); return true;
            case TypeKind::Optional:
            case TypeKind::Shared: type.holder->reset(to); return true;
            case TypeKind::Record:
            case TypeKind::Event: return true;  // is never absent
            default: return Say("null is no value for it");
        }
    }

    // " +12 " becomes "12".
    static std::string_view Trimmed(std::string_view text) {
        while (!text.empty() && (text.front() == ' ' || text.front() == '+')) text.remove_prefix(1);
        while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
        return text;
    }
    template <class T>
    static bool Digits(std::string_view text, T& to) {
        // `to` is written only on success, so Int can try one type after another.
        const auto value = ParseNumber<T>(text);
        if (value) to = *value;
        return value.has_value();
    }
    template <class T>
    bool Real(const Node& node, T& to) const {
        // Written digits are parsed as T itself, so a float does not pass through a double first.
        switch (node.is) {
            case Node::Is::Int: to = static_cast<T>(node.whole); return true;
            case Node::Is::Unsigned: to = static_cast<T>(static_cast<std::uint64_t>(node.whole)); return true;
            case Node::Is::Float: to = static_cast<T>(node.real); return true;
            case Node::Is::Digits: return Digits(node.Text(), to);
            case Node::Is::Bool: to = static_cast<T>(node.whole); return profile_.convert;
            case Node::Is::Text: return profile_.convert && Digits(Trimmed(node.Text()), to);
            default: return false;
        }
    }

    bool Int(const Type& type, void* to, const Node& node) {
        // Int and Unsigned nodes are taken as they are. A text is tried as signed, then as
        // unsigned, which catches 18446744073709551615, and at last as a real number. An unquoted
        // 3e2 goes straight to the last way and gives 300.
        std::int64_t whole = node.whole;
        bool isBig = node.is == Node::Is::Unsigned;  // beyond what is signed
        if (node.is != Node::Is::Int && !isBig) {
            const bool isText = node.is == Node::Is::Text && profile_.convert;
            std::uint64_t big = 0;
            double real = 0;
            // Nothing is left to do: the condition itself has filled `whole`.
            if (isText && Digits(Trimmed(node.Text()), whole)) {
            } else if (isText && Digits(Trimmed(node.Text()), big)) {
                whole = static_cast<std::int64_t>(big);
                isBig = true;
            } else {
                if (!Real(node, real)) return Wrong("a whole number", node);
                // 9e15 lies just below 2^53, up to which a double holds every whole number
                // exactly. NaN is unequal to itself and fails the first test.
                if (real != std::trunc(real) || std::abs(real) > 9e15) return Say("expected a whole number");
                whole = static_cast<std::int64_t>(real);
            }
        }
        if (!Fits(type, whole, isBig)) return Say("the number is too large for it");
        type.WriteInt(to, whole);
        return true;
    }
    static bool Fits(const Type& type, std::int64_t whole, bool isBig) {
        // Eight bytes are treated apart because the shifts below would overflow. With `isBig` the
        // value is above the signed range, so it fits only an unsigned target, however negative
        // `whole` looks.
        if (type.size == 8) return type.isSigned ? !isBig : isBig || whole >= 0;
        // One signed byte has 8 - 1 = 7 bits, so -128 to 127; an unsigned one has 8, so 0 to 255.
        const int bits = static_cast<int>(type.size) * 8 - type.isSigned;
        const std::int64_t least = type.isSigned ? -(std::int64_t{1} << bits) : 0;
        return !isBig && whole >= least && whole < std::int64_t{1} << bits;
    }
    bool Float(const Type& type, void* to, const Node& node) {
        const bool good =
            type.size == sizeof(float) ? Real(node, *static_cast<float*>(to)) : Real(node, *static_cast<double*>(to));
        return good || Wrong("a number", node);
    }
    bool Bool(void* to, const Node& node) {
        bool value = node.whole != 0;
        if (node.is != Node::Is::Bool) {
            const std::string_view text = node.is == Node::Is::Text ? Trimmed(node.Text()) : std::string_view();
            const bool isYes = SameInAnyCase(text, "true");
            const bool isNo = SameInAnyCase(text, "false");
            // When converting, a whole number other than 0 is true and "TRUE" counts as true. 1.0
            // is refused, because it is not an Int node.
            if (!profile_.convert || (node.is != Node::Is::Int && !isYes && !isNo)) {
                return Wrong("true or false", node);
            }
            if (node.is != Node::Is::Int) value = isYes;
        }
        *static_cast<bool*>(to) = value;
        return true;
    }
    bool Text(void* to, const Node& node) {
        auto& text = *static_cast<std::string*>(to);
        if (node.is == Node::Is::Text) text = node.Text();
        else if (!profile_.convert || node.HasChildren()) return Wrong("a text", node);
        else if (node.is == Node::Is::Digits) text = node.Text();
        else text = JsonNodes::Build(node).dump();
        return true;
    }
    bool Enum(const Type& type, void* to, const Node& node) {
        if (node.is != Node::Is::Text) return Int(type, to, node);
        const std::string_view name = node.Text();
        // The exact name comes first, so that names differing only in case stay apart. A text of
        // digits is the last resort: a name made of digits wins over its number.
        std::optional<std::int64_t> number = type.Number(name);
        if (!number && profile_.anyCase) number = type.NumberByAnyCase(name);
        if (std::int64_t digits = 0; !number && profile_.convert && Digits(Trimmed(name), digits)) number = digits;
        if (!number) return Say("no such " + std::string(type.name) + ": " + std::string(name));
        type.WriteInt(to, *number);
        return true;
    }

    bool List(const Type& type, void* to, const Node& node, bool replaced) {
        if (node.is != Node::Is::List) return Wrong("a list", node);
        if (!profile_.extendLists || replaced) type.list->resize(to, 0);
        std::size_t old = type.list->size(to);
        // Room for all items is made at once, so `first` stays good while they are read. With 2
        // values held and 3 read, the list grows to 5 and the first item goes to index 2.
        auto* first = static_cast<char*>(type.list->resize(to, old + node.length));
        const std::size_t size = type.list->size(to);
        // A list that did not take the size asked for is filled from its front. With 3 places and
        // 2 values read, 5 are asked for, 3 remain, and the values go to 0 and 1.
        if (size != old + node.length) {  // of fixed length
            old = 0;
            if (node.length > size) return Say("more than " + std::to_string(size) + " values");
        }
        const Type& element = type.element();
        // What Value answers is not used: an item that fails still has its element, so those after
        // it keep their positions.
        EachItem(node,
                 [&](const Node& item, std::size_t i) { Value(element, first + (old + i) * element.size, item); });
        return true;
    }
    bool Map(const Type& type, void* to, const Node& node, bool replaced) {
        if (node.is != Node::Is::Object) return Wrong("an object", node);
        if (!profile_.mergeMaps || replaced) type.map->clear(to);
        const Type& element = type.element();
        EachMember(node, [&](const Node& value) {
            try {
                // The try is for `put`, since Value already turns a std::exception into a problem.
                Value(element, type.map->put(to, value.Key()), value);
            } catch (const std::exception& e) { Say(e.what()); }  // the key is not of the map's type
        });
        return true;
    }
    bool Holder(const Type& type, void* to, const Node& node) {
        // An optional is filled where it stands. A shared object is too when merging; otherwise a
        // new one is made, so that whoever shares the old one sees no change.
        void* there = type.kind == TypeKind::Optional || profile_.mergeMaps ? type.holder->get(to) : nullptr;
        const bool wasThere = there != nullptr;
        if (!there) there = type.holder->make(to);
        if (!there) return Say("nothing can be made of the type " + std::string(type.element().name));
        const bool good = Value(type.element(), there, node);
        // An optional that was empty is empty again after a bad value, when the reading goes on,
        // and does not keep a fresh default.
        if (!good && !wasThere) type.holder->reset(to);
        return good;
    }

    bool Record(const Type& type, void* to, const Node& node) {
        // The short forms come before the object form: a text or number for types that read
        // themselves from text, then a list for points.
        if (node.is == Node::Is::Text && type.record.fromText) {
            type.record.fromText(to, node.Text());
            return true;
        }
        if (node.IsNumber() && type.record.fromText) {  // a text without its quotes
            type.record.fromText(to, JsonNodes::Build(node).dump());
            return true;
        }
        if (node.is == Node::Is::List && IsPoint(type)) return Point(type, to, node);
        if (node.is != Node::Is::Object) return Wrong("an object", node);
        std::size_t hint = 0;
        EachMember(node, [&](const Node& value) {
            const Member* member = type.FieldByKey(value.Key(), hint);
            if (!member && profile_.anyCase) member = type.FieldByAnyCase(value.Key());
            if (member) Field(*member, to, value);
            else if (onReference_) Say("no such member of " + std::string(type.name));
        });
        // Runs after the last member, so it sees the record filled, even if some members were bad
        // and the reading went on. The text and list forms return earlier and do not come here.
        if (type.record.afterReading) type.record.afterReading(to);
        return true;
    }
    void Field(const Member& member, void* record, const Node& node) {
        const Type& type = member.type();
        // Marked members are passed over without a problem.
        if (member.Has(Mark::Is::LeftOut) || member.Has(Mark::Is::WriteOnly)) return;
        if (profile_.fieldsOnly && (member.property || type.kind == TypeKind::Map)) return;
        // Matters to lists and maps, which are then emptied first even if the profile would add to
        // them.
        const bool replaced = member.Has(Mark::Is::Replaced);
        // A property is not reached by its offset; Change hands over the place to read into.
        if (member.property) member.Change(record, [&](void* to) { Value(type, to, node, replaced); });
        else Value(type, static_cast<char*>(record) + member.offset, node, replaced);
    }
    // Points and colours may be written [x, y, z].
    static bool IsPoint(const Type& type) {
        // A record without fields passes too, and then takes only an empty list.
        return std::ranges::all_of(type.fields, [](const Member& m) { return m.type().kind == TypeKind::Float; });
    }
    bool Point(const Type& type, void* to, const Node& node) {
        // Fewer values are fine: [1, 2] for three fields sets the first two and leaves the third.
        // Field is used, so marks on members hold here too.
        if (node.length > type.fields.size()) return Say("more than " + std::to_string(type.fields.size()) + " values");
        EachItem(node, [&](const Node& item, std::size_t i) { Field(type.fields[i], to, item); });
        return true;
    }

    bool Reference(const Type& type, void* to, const Node& node) {
        // With onReference_ the nodes must come from a taken tree, as in ReadValue: for parsed
        // text Source gives null, and it is dereferenced below.
        if (!onReference_) return Say("references belong in templates");
        (*onReference_)(type, to, *nodes_.Source(node), Place());
        return true;
    }

    template <class F>
    void EachItem(const Node& list, F visit) {
        const Node* item = &list + 1;
        for (std::size_t i = 0; i < list.length; ++i, item = item->Next()) {
            // The step is there while the item is visited, so that Place can name it. Next then
            // leaps over all that is inside: in [[1,2],3] it goes 3 nodes on from the inner list.
            steps_.push_back({{}, i});
            visit(*item, i);
            steps_.pop_back();
        }
    }
    template <class F>
    void EachMember(const Node& object, F visit) {
        const Node* value = &object + 1;
        for (std::size_t i = 0; i < object.length; ++i, value = value->Next()) {
            steps_.push_back({value->Key(), i});
            visit(*value);
            steps_.pop_back();
        }
    }

    std::string Place() const {
        std::string place(where_);
        for (const Step& step : steps_) {
            place += '/';
            // List items have no key data. An empty key does have some, so it shows as a bare
            // slash and not as an index.
            if (step.key.data()) place += step.key;
            else place += std::to_string(step.index);
        }
        return place;
    }
    bool Say(std::string what) {
        // Noted before the throw, so the caller finds the problem that ended the reading. The
        // false returned otherwise lets callers write `return Say(...)`.
        problems_.push_back({Place(), std::move(what)});
        if (profile_.failWhole) throw Stop();
        return false;
    }
    bool Wrong(const char* wanted, const Node& node) {
        return Say(std::string("expected ") + wanted + ", found " + node.Name());
    }

    const JsonNodes& nodes_;
    const JsonProfile& profile_;
    Problems& problems_;
    std::string_view where_;
    const OnReference* onReference_;
    std::vector<Step> steps_;
};

}  // namespace

Problems ReadJson(const Type& type, void* to, std::string_view text, const JsonProfile& profile,
                  std::string_view file) {
    Problems problems;
    JsonNodes nodes;
    // The Reader keeps only a view of this, so it must live as long as the Reader does. Parsing
    // gets it as well, so both kinds of problem begin with "songs.json:".
    const std::string where = file.empty() ? std::string() : std::string(file) + ":";
    // Text that does not parse leaves the record untouched.
    if (nodes.Parse(text, where, problems)) Reader(nodes, profile, problems, where).Run(type, to);
    return problems;
}

Problems FromJson(const Type& type, void* to, const Json& json, const JsonProfile& profile) {
    Problems problems;
    JsonNodes nodes;
    // The nodes point into `json`, which therefore must not change during the reading, not even
    // through setters.
    nodes.Take(json);
    Reader(nodes, profile, problems, {}).Run(type, to);
    return problems;
}

void ReadValue(const Type& type, void* to, const Json& json, Problems& problems, OnReference onReference,
               std::string_view where) {
    // Strict about names and types, but it goes on after a bad value, so one run gathers many
    // problems. Nulls still empty what may be empty, as that setting keeps its default.
    static constexpr JsonProfile authored{
        .anyCase = false, .convert = false, .extendLists = false, .mergeMaps = false, .failWhole = false};
    JsonNodes nodes;
    nodes.Take(json);
    // Problems are added to those the caller already has.
    Reader(nodes, authored, problems, where, &onReference).Run(type, to);
}

}  // namespace engine

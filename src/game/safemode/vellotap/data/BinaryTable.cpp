/*
 * Converts named values to and from a serialized .NET Hashtable, and to and from the fields of a
 * described record. For saving, Of collects the fields as entries and Writer lays them out as
 * numbered objects, with lists and maps put after the table that refers to them. For loading,
 * Reader first turns the whole file into nodes kept by id, and only then are references followed,
 * since an object may come after its first mention. ValueOf makes values of the nodes, and FillIn
 * puts them into a record.
 */
#include "game/safemode/vellotap/data/BinaryTable.h"

#include "engine/base/text/ParseNumber.h"

namespace game::vellotap {
namespace {

using engine::TypeKind;

// --- the format's own numbers
enum Record : std::uint8_t {
    kHeader = 0,
    kClassAgain = 1,  // an object whose class was described before
    kSystemClassUntyped = 2,
    kClassUntyped = 3,
    kSystemClass = 4,
    kClass = 5,
    kText = 6,
    kArray = 7,
    kPlain = 8,
    kReference = 9,
    kNull = 10,
    kEnd = 11,
    kLibrary = 12,
    // A run of nulls in an array, with its length in one byte; the next kind has the length in
    // four.
    kFewNulls = 13,
    kManyNulls = 14,
    kPlainArray = 15,
    kObjectArray = 16,
    kTextArray = 17
};
enum MemberKind : std::uint8_t {
    kIsPlain = 0,
    kIsText = 1,
    kIsObject = 2,
    kIsSystemClass = 3,
    kIsClass = 4,
    kIsObjectArray = 5,
    kIsTextArray = 6,
    kIsPlainArray = 7
};
// These numbers are bytes in the file and skip 4, so each is spelled out and none may be
// renumbered.
enum Plain : std::uint8_t {
    kBool = 1,
    kByte = 2,
    kChar = 3,
    kDecimal = 5,
    kDouble = 6,
    kInt16 = 7,
    kInt32 = 8,
    kInt64 = 9,
    kSByte = 10,
    kSingle = 11,
    kTimeSpan = 12,
    kDateTime = 13,
    kUInt16 = 14,
    kUInt32 = 15,
    kUInt64 = 16,
    kNoValue = 17,
    kPlainText = 18
};

constexpr std::string_view kTextType =
    "System.String, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
constexpr std::string_view kObjectType =
    "System.Object, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

// ---------------------------------------------------------------- writing
class Writer {
public:
    // A writer serves for one table: the text is moved out at the end, and later_ is not emptied.
    std::string Write(const BinaryTable& table) {
        // The first number after the record byte is the id of the root object, which must be the
        // id that the table gets below.
        Byte(kHeader), Int(1), Int(-1), Int(1), Int(0);
        const int count = static_cast<int>(table.entries.size());
        const int keys = 2, values = 3;
        // Ids 1 to 3 belong to the table and its two arrays, so the ids handed out on the way
        // start at 4.
        next_ = 4;
        BeginClass(1, "System.Collections.Hashtable",
                   {{"LoadFactor", kIsPlain, kSingle},
                    {"Version", kIsPlain, kInt32},
                    {"Comparer", kIsSystemClass, 0, "System.Collections.IComparer"},
                    {"HashCodeProvider", kIsSystemClass, 0, "System.Collections.IHashCodeProvider"},
                    {"HashSize", kIsPlain, kInt32},
                    {"Keys", kIsObjectArray},
                    {"Values", kIsObjectArray}});
        // The values must follow in the order in which the members were just described, with
        // nothing in between that names them. Both comparers are null.
        Raw(0.72f), Int(count), Byte(kNull), Byte(kNull), Int(HashSize(count));
        Refer(keys), Refer(values);
        Byte(kObjectArray), Int(keys), Int(count);
        // Names and values go into two arrays of equal length, and the same position in both makes
        // one entry. Both loops must therefore walk the entries in the same order.
        for (const auto& [name, value] : table.entries) TextRecord(name);
        Byte(kObjectArray), Int(values), Int(count);
        for (const auto& [name, value] : table.entries) std::visit([&](const auto& v) { Element(v); }, value);
        // Writes the bodies of the lists and maps that the values array only referred to, each
        // under the id that its reference already carries. They have to come before the end
        // record, where reading stops.
        for (std::size_t i = 0; i < later_.size(); ++i) {
            const auto write = later_[i];  // the call may append to later_
            write();
        }
        Byte(kEnd);
        return std::move(out_);
    }

private:
    struct Member {
        std::string_view name;
        MemberKind kind;
        int plain = 0;
        std::string_view type = {};
    };

    static int HashSize(int count) {  // the next of the sizes that the format's own tables have
        // The size is the first that stays filled to at most 0.72, the load factor written above.
        // For 3 entries, 3 * 0.72 = 2.16 is too little and 7 * 0.72 = 5.04 is enough, so it is 7.
        // The list reaches up to 172 entries; 173 give 347.
        for (const int prime : {3, 7, 11, 17, 23, 29, 37, 47, 59, 71, 89, 107, 131, 163, 197, 239}) {
            if (static_cast<float>(count) <= static_cast<float>(prime) * 0.72f) return prime;
        }
        return count * 2 + 1;
    }
    template <class T>
    void Raw(T v) {
        // Copies the bytes as they lie in memory. The format wants little-endian numbers, so this
        // relies on a little-endian machine, as does Reader::Raw.
        out_.append(reinterpret_cast<const char*>(&v), sizeof v);
    }
    void Byte(int v) { out_ += static_cast<char>(v); }
    void Int(int v) { Raw(static_cast<std::int32_t>(v)); }
    void Text(std::string_view text) {
        std::size_t left = text.size();
        // The length goes out in groups of 7 bits, lowest first, and the high bit says that
        // another byte follows. A length of 300 becomes AC 02: 300 & 7F is 2C, with the high bit
        // AC, and 300 >> 7 is 2.
        for (; left >= 0x80; left >>= 7) Byte(static_cast<int>(left & 0x7F) | 0x80);
        Byte(static_cast<int>(left));
        out_ += text;
    }
    void Refer(int object) { Byte(kReference), Int(object); }
    // Each text gets an id of its own, even if the same text was written before, so texts are
    // never shared by reference.
    void TextRecord(std::string_view text) { Byte(kText), Int(next_++), Text(text); }

    // The format groups a description by column: all names, then all kinds, then the details of
    // those kinds that have some. That is why there are three loops. The caller must write the
    // members' values right after it.
    void BeginClass(int id, std::string_view name, std::initializer_list<Member> members) {
        Byte(kSystemClass), Int(id), Text(name), Int(static_cast<int>(members.size()));
        for (const Member& m : members) Text(m.name);
        for (const Member& m : members) Byte(m.kind);
        for (const Member& m : members) {
            if (m.kind == kIsPlain) Byte(m.plain);
            else if (m.kind == kIsSystemClass) Text(m.type);
        }
    }

    void Element(std::monostate) { Byte(kNull); }
    void Element(bool v) { Byte(kPlain), Byte(kBool), Byte(v); }
    // Whole numbers leave as 32 bits and fractions as single floats, whatever the width they had
    // in the entry.
    void Element(std::int64_t v) { Byte(kPlain), Byte(kInt32), Int(static_cast<int>(v)); }
    void Element(double v) { Byte(kPlain), Byte(kSingle), Raw(static_cast<float>(v)); }
    void Element(const std::string& v) { TextRecord(v); }
    void Element(const BinaryTable::List& list) {
        // The id is taken now, so that the reference can be written into the array at once; the
        // body follows under the same id when Write works off later_.
        const int id = next_++;
        Refer(id);
        // The list is captured by reference. It lies in the table's entries, which outlive the
        // call because Write runs these functions before it returns.
        later_.emplace_back([this, id, &list] {
            const int items = next_++, count = static_cast<int>(list.size());
            BeginClass(id, "System.Collections.Generic.List`1[[" + std::string(kTextType) + "]]",
                       {{"_items", kIsTextArray}, {"_size", kIsPlain, kInt32}, {"_version", kIsPlain, kInt32}});
            // The array is exactly as long as the list, so the size that limits it on reading
            // equals its length.
            Refer(items), Int(count), Int(count);
            Byte(kTextArray), Int(items), Int(count);
            for (const std::string& item : list) TextRecord(item);
        });
    }
    void Element(const BinaryTable::Map& map) {
        const int id = next_++;
        Refer(id);
        later_.emplace_back([this, id, &map] { WriteMap(id, map); });
    }
    // Writes a dictionary in up to three parts: the object itself, its comparer, and the array of
    // its pairs. The first refers to the other two by ids that are reserved before anything is
    // written.
    void WriteMap(int id, const BinaryTable::Map& map) {
        const std::string types = "[[" + std::string(kTextType) + "],[" + std::string(kObjectType) + "]]";
        const std::string pair = "System.Collections.Generic.KeyValuePair`2" + types, pairs = pair + "[]";
        const std::string comparer =
            "System.Collections.Generic.GenericEqualityComparer`1[[" + std::string(kTextType) + "]]";
        const std::string name = "System.Collections.Generic.Dictionary`2" + types;
        const int count = static_cast<int>(map.size()), comparerId = next_++, pairsId = next_++;
        const Member version{"Version", kIsPlain, kInt32}, size{"HashSize", kIsPlain, kInt32};
        const Member compares{"Comparer", kIsSystemClass, 0, comparer};
        // An empty map has no member for the pairs at all. The description, the values after it
        // and the return further down must agree on that; the id reserved for the pairs then stays
        // unused.
        if (map.empty()) BeginClass(id, name, {version, compares, size});
        else BeginClass(id, name, {version, compares, size, {"KeyValuePairs", kIsSystemClass, 0, pairs}});
        Int(count), Refer(comparerId), Int(map.empty() ? 0 : HashSize(count));
        if (!map.empty()) Refer(pairsId);
        BeginClass(comparerId, comparer, {});
        if (map.empty()) return;
        Byte(kArray), Int(pairsId), Byte(0), Int(1), Int(count), Byte(kIsSystemClass), Text(pair);
        int first = 0;
        // The first pair carries the description of the class, and the others point back to it by
        // that pair's id. Each pair uses three ids, its own and those of two texts: if the first
        // is 10, the next are 13 and 16. 0 can mean "none yet" because handed-out ids start at 4.
        for (const auto& [key, value] : map) {
            const int element = next_++;
            if (first) Byte(kClassAgain), Int(element), Int(first);
            else BeginClass(first = element, pair, {{"key", kIsText}, {"value", kIsObject}});
            TextRecord(key), TextRecord(value);
        }
    }

    std::string out_;
    int next_ = 0;
    std::vector<std::function<void()>> later_;  // objects that are only referred to come after
};

// ---------------------------------------------------------------- reading
struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One value of the file. A simple value fills `plain`, an object or array fills `parts`, and a
// reference has just the id, because its target may not have been read yet.
struct Node {
    BinaryTable::Value plain;
    std::string className;
    std::vector<std::pair<std::string, std::shared_ptr<Node>>> parts;  // members, or elements without a name
    int reference = 0;                                                 // id of the object that it refers to; 0 for none
};
using NodePtr = std::shared_ptr<Node>;

// Holds the position in the file and the objects found so far. ReadAll has to run before Root or
// Resolve. If it throws, the objects read up to then stay available, and that is how a damaged
// file still yields entries.
class Reader {
public:
    explicit Reader(std::string_view file) : file_(file) {}

    void ReadAll() {
        if (Byte() != kHeader) throw Damaged("the file does not begin with a header");
        root_ = Int();
        Int(), Int(), Int();
        // The returned node only tells whether the end was reached; objects are kept by id in
        // objects_ while they are read.
        while (ReadRecord()) {}
    }
    NodePtr Root() { return Object(root_); }
    NodePtr Resolve(NodePtr node) const {
        // Yields null for an id that no object has. The limit on steps ends the walk even if
        // references were to form a ring.
        for (int steps = 0; node && node->reference && steps < 4; ++steps) node = Object(node->reference);
        return node;
    }

private:
    struct Class {
        std::string name;
        std::vector<std::string> members;
        std::vector<std::pair<int, int>> kinds;  // MemberKind and, of a plain one, Plain
    };
    // Limits how deep ReadValue may call itself through classes and arrays, so that a broken file
    // cannot use up the stack.
    static constexpr int kDeepest = 32;

    NodePtr Object(int id) const {
        const auto found = objects_.find(id);
        return found == objects_.end() ? nullptr : found->second;
    }
    void Need(std::size_t size) const {
        // at_ never passes the end, so the subtraction cannot wrap, whereas at_ + size could with
        // a huge size.
        if (file_.size() - at_ < size) throw Damaged("the file ends too early");
    }
    template <class T>
    T Raw() {
        Need(sizeof(T));
        T v;
        std::memcpy(&v, file_.data() + at_, sizeof v);
        at_ += sizeof v;
        return v;
    }
    int Byte() { return Raw<std::uint8_t>(); }
    int Int() { return Raw<std::int32_t>(); }
    std::string Text() {
        std::size_t length = 0;
        for (int shift = 0;; shift += 7) {
            const int part = Byte();
            length |= static_cast<std::size_t>(part & 0x7F) << shift;
            if (!(part & 0x80)) break;
            // Lengths of up to five bytes pass, with shifts 0 to 28; a fifth byte that announces a
            // sixth is damage. For AC 02 the sum is 2C + (2 << 7) = 44 + 256 = 300.
            if (shift > 21) throw Damaged("a text has no length");
        }
        Need(length);
        at_ += length;
        return std::string(file_.substr(at_ - length, length));
    }
    // A single character stands in the file as UTF-8 without a length. Bytes of the form 10xxxxxx
    // continue it, so C3 A9 is taken as one letter, and four bytes are the most.
    std::string Letter() {
        std::string letter(1, static_cast<char>(Byte()));
        while (at_ < file_.size() && (file_[at_] & 0xC0) == 0x80 && letter.size() < 4) letter += file_[at_++];
        return letter;
    }
    int Count() {
        const int count = Int();
        // Refuses a broken count before any loop runs on it: elements can't be fewer than none,
        // nor may they outnumber the bytes of the file.
        if (count < 0 || static_cast<std::size_t>(count) > file_.size()) throw Damaged("a length makes no sense");
        return count;
    }

    BinaryTable::Value PlainValue(int kind) {
        switch (kind) {
            case kBool: return Byte() != 0;
            case kByte: return std::int64_t{Byte()};
            case kSByte: return std::int64_t{Raw<std::int8_t>()};
            case kInt16: return std::int64_t{Raw<std::int16_t>()};
            case kUInt16: return std::int64_t{Raw<std::uint16_t>()};
            case kInt32: return std::int64_t{Int()};
            case kUInt32: return std::int64_t{Raw<std::uint32_t>()};
            // All four take eight bytes and are kept as a signed number; times are not
            // interpreted, and a UInt64 from 2^63 on turns negative.
            case kInt64:
            case kUInt64:
            case kTimeSpan:
            case kDateTime: return Raw<std::int64_t>();
            case kSingle: return double{Raw<float>()};
            case kDouble: return Raw<double>();
            case kChar: return Letter();
            // The format stores decimals as text, so they are read like one.
            case kDecimal:
            case kPlainText: return Text();
            case kNoValue: return {};
            default: throw Damaged("an unknown kind of value");
        }
    }
    static NodePtr Of(BinaryTable::Value value) {
        auto node = std::make_shared<Node>();
        node->plain = std::move(value);
        return node;
    }

    void ReadKinds(Class& type) {
        // All kinds stand together before the details of the first, hence two passes. Class names
        // and library ids are read just to move past them.
        for (auto& kind : type.kinds) kind.first = Byte();
        for (auto& [kind, plain] : type.kinds) {
            if (kind == kIsPlain || kind == kIsPlainArray) plain = Byte();
            else if (kind == kIsSystemClass) Text();
            else if (kind == kIsClass) Text(), Int();
        }
    }
    NodePtr ReadClass(int record) {
        const int id = Int();
        if (record == kClassAgain) {
            const auto known = classes_.find(Int());
            if (known == classes_.end()) throw Damaged("a class that was never described");
            // Hands over a copy, since an object nested in this one may bring a description under
            // the same id and overwrite the entry while the members are still being read.
            return ReadMembers(id, Class(known->second));
        }
        Class type{Text(), {}, {}};
        const int count = Count();
        for (int i = 0; i < count; ++i) type.members.push_back(Text());
        const bool isTyped = record == kSystemClass || record == kClass;
        // A class described without types has no kinds in the file, so each member is read as a
        // full record.
        type.kinds.resize(type.members.size(), {kIsObject, 0});
        if (isTyped) ReadKinds(type);
        if (record == kClass || record == kClassUntyped) Int();  // id of the class's library, which is not needed
        // Stored before the members are read, so that an object inside this one can already name
        // the class by this id.
        classes_[id] = type;
        return ReadMembers(id, type);
    }
    NodePtr ReadMembers(int id, const Class& type) {
        // The node is registered while still empty and then filled in place. If the file breaks
        // off in the middle, the members read before that can still be reached by id.
        auto node = objects_[id] = std::make_shared<Node>();
        node->className = type.name;
        for (std::size_t i = 0; i < type.members.size(); ++i) {
            const auto [kind, plain] = type.kinds[i];
            node->parts.emplace_back(type.members[i], nullptr);
            node->parts.back().second = kind == kIsPlain ? Of(PlainValue(plain)) : ReadValue();
        }
        return node;
    }
    NodePtr ReadElements(int id, int count) {
        auto node = objects_[id] = std::make_shared<Node>();
        while (static_cast<int>(node->parts.size()) < count) {
            nulls_ = 0;
            node->parts.emplace_back("", ReadValue());
            // A run of nulls arrives as one record: ReadValue returns the first null and leaves
            // the length in nulls_, and this loop adds the others. For a run of 3 it adds two, at
            // 3 and at 2. It never goes beyond the array's count.
            for (; nulls_ > 1 && static_cast<int>(node->parts.size()) < count; --nulls_)
                node->parts.emplace_back("", Of({}));
        }
        return node;
    }
    NodePtr ReadArray() {
        const int id = Int(), form = Byte(), rank = Int();
        // The forms above 2 carry lower bounds as well, and more dimensions bring more counts.
        // With both refused, exactly one count follows.
        if (form > 2 || rank != 1) throw Damaged("a table of several dimensions");
        const int count = Count(), kind = Byte();
        if (kind == kIsSystemClass) Text();
        else if (kind == kIsClass) Text(), Int();
        else if (kind == kIsPlain) return ReadPlainElements(id, count, Byte());
        else if (kind == kIsPlainArray) Byte();
        return ReadElements(id, count);
    }
    NodePtr ReadPlainElements(int id, int count, int kind) {
        auto node = objects_[id] = std::make_shared<Node>();
        for (int i = 0; i < count; ++i) node->parts.emplace_back("", Of(PlainValue(kind)));
        return node;
    }
    // What stands where a value is due. Libraries may come before it.
    NodePtr ReadValue() {
        // A throw skips the decrement below, which does no harm because ReadAll ends with it.
        if (++depth_ > kDeepest) throw Damaged("objects lie too deep in each other");
        NodePtr value = ReadRecord();
        --depth_;
        if (!value) throw Damaged("the file ends where a value is due");
        return value;
    }
    NodePtr ReadRecord() {  // null at the end of the file
        for (;;) {
            const int record = Byte();
            switch (record) {
                case kEnd: return nullptr;
                // A library is no value. The break leaves only the switch, so the loop goes on to
                // the record behind it.
                case kLibrary: Int(), Text(); break;
                case kClassAgain:
                case kSystemClassUntyped:
                case kClassUntyped:
                case kSystemClass:
                case kClass: return ReadClass(record);
                case kText: {
                    const int id = Int();
                    return objects_[id] = Of(Text());
                }
                case kArray: return ReadArray();
                case kPlain: return Of(PlainValue(Byte()));
                case kReference: {
                    auto node = std::make_shared<Node>();
                    node->reference = Int();
                    return node;
                }
                case kNull: return Of({});
                case kFewNulls: nulls_ = Byte(); return Of({});
                case kManyNulls: nulls_ = Int(); return Of({});
                case kPlainArray: {
                    const int id = Int(), count = Count();
                    return ReadPlainElements(id, count, Byte());
                }
                case kObjectArray:
                case kTextArray: {
                    const int id = Int();
                    return ReadElements(id, Count());
                }
                default: throw Damaged("an unknown record");
            }
        }
    }

    std::string_view file_;
    std::size_t at_ = 0;
    int root_ = 0, nulls_ = 0, depth_ = 0;
    std::unordered_map<int, NodePtr> objects_;
    std::unordered_map<int, Class> classes_;
};

// Gives "True" and "False" for flags, the spelling that NumberOf turns back into 1 and 0. Nulls,
// lists and maps give an empty text.
std::string TextOf(const BinaryTable::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
    if (const auto* number = std::get_if<double>(&value)) return engine::Argument(static_cast<float>(*number)).Text();
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    return "";
}
// Yields nothing for nulls, lists, maps and texts that are no number, which lets FillIn leave a
// field as it is.
std::optional<double> NumberOf(const BinaryTable::Value& value) {
    if (const auto* number = std::get_if<std::int64_t>(&value)) return static_cast<double>(*number);
    if (const auto* number = std::get_if<double>(&value)) return *number;
    if (const auto* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
    if (const auto* text = std::get_if<std::string>(&value)) {
        if (*text == "True") return 1;
        if (*text == "False") return 0;
        return engine::ParseNumber<double>(*text);
    }
    return {};
}

// Returns the first part of that name with its reference already followed, or null if the node or
// the part is missing, so calls can be chained without checks.
NodePtr PartOf(const Reader& reader, const NodePtr& node, std::string_view name) {
    if (!node) return nullptr;
    for (const auto& [key, part] : node->parts) {
        if (key == name) return reader.Resolve(part);
    }
    return nullptr;
}

BinaryTable::Value ValueOf(const Reader& reader, const NodePtr& node) {
    if (!node) return {};
    // Only the start is compared, because the full name goes on with the type of the elements.
    if (node->className.starts_with("System.Collections.Generic.List`1")) {
        BinaryTable::List list;
        const NodePtr items = PartOf(reader, node, "_items"), size = PartOf(reader, node, "_size");
        const double count = size ? NumberOf(size->plain).value_or(0) : 0;
        // A .NET list may keep spare slots behind its items, so _size sets the end: 4 slots with a
        // size of 3 give three texts. Items whose reference leads nowhere are left out.
        for (std::size_t i = 0; items && i < items->parts.size() && static_cast<double>(i) < count; ++i) {
            if (const NodePtr item = reader.Resolve(items->parts[i].second)) list.push_back(TextOf(item->plain));
        }
        return list;
    }
    if (node->className.starts_with("System.Collections.Generic.Dictionary`2")) {
        BinaryTable::Map map;
        // An empty dictionary has no such member and becomes an empty map. Keys and values are
        // turned into text whatever they were, and of equal keys the last one wins.
        if (const NodePtr pairs = PartOf(reader, node, "KeyValuePairs")) {
            for (const auto& [none, part] : pairs->parts) {
                const NodePtr pair = reader.Resolve(part);
                const NodePtr key = PartOf(reader, pair, "key"), value = PartOf(reader, pair, "value");
                if (key && value) map[TextOf(key->plain)] = TextOf(value->plain);
            }
        }
        return map;
    }
    return node->plain;
}

}  // namespace

std::string BinaryTable::Write() const { return Writer().Write(*this); }

BinaryTable::Reading BinaryTable::Read(std::string_view file) {
    Reading reading;
    Reader reader(file);
    try {
        reader.ReadAll();
    } catch (const Damaged& damage) { reading.damage = damage.what(); }
    // Goes on after damage as well, with the objects that were read before it.
    const NodePtr root = reader.Root();
    const NodePtr keys = PartOf(reader, root, "Keys"), values = PartOf(reader, root, "Values");
    if (reading.damage.empty() && (!keys || !values)) reading.damage = "the file holds no table";
    // Stops at the shorter array. If the file broke off after five keys and two values, two
    // entries remain.
    for (std::size_t i = 0; keys && values && i < std::min(keys->parts.size(), values->parts.size()); ++i) {
        const NodePtr key = reader.Resolve(keys->parts[i].second);
        const NodePtr value = reader.Resolve(values->parts[i].second);
        // A null in the file is a node too and becomes an entry without a value; just a reference
        // to an unknown id drops the entry.
        if (key && value) reading.table.entries.emplace_back(TextOf(key->plain), ValueOf(reader, value));
    }
    return reading;
}

BinaryTable BinaryTable::Of(const engine::Type& type, const void* record) {
    BinaryTable table;
    for (const engine::Member& field : type.fields) {
        field.Read(record, [&](const void* at) {
            Value value;
            switch (const engine::Type& kind = field.type(); kind.kind) {
                case TypeKind::Bool: value = *static_cast<const bool*>(at); break;
                case TypeKind::Int: value = kind.ReadInt(at); break;
                case TypeKind::Float: value = double{*static_cast<const float*>(at)}; break;
                case TypeKind::Text: value = *static_cast<const std::string*>(at); break;
                // The kind alone is checked before the cast, so a list field must really be a List
                // of strings, and a map field a Map.
                case TypeKind::List: value = *static_cast<const List*>(at); break;
                case TypeKind::Map: value = *static_cast<const Map*>(at); break;
                default: throw std::logic_error("no such field can be saved: " + std::string(field.name));
            }
            table.entries.emplace_back(field.name, std::move(value));
        });
    }
    return table;
}

void BinaryTable::FillIn(const engine::Type& type, void* record) const {
    for (const auto& [name, value] : entries) {
        const engine::Member* field = type.Field(name);
        if (!field) continue;
        const std::optional<double> number = NumberOf(value);
        field->Change(record, [&](void* at) {
            switch (const engine::Type& kind = field->type(); kind.kind) {
                case TypeKind::Bool:
                    if (number) *static_cast<bool*>(at) = *number != 0;
                    break;
                case TypeKind::Int:
                    // Also keeps out NaN, for which the comparison is false, before the cast to a
                    // whole number. Halves round to the even neighbour in the default mode: 2.5
                    // gives 2 and 3.5 gives 4.
                    if (number && std::abs(*number) < 2147483648.0)
                        kind.WriteInt(at, static_cast<std::int64_t>(std::nearbyint(*number)));
                    break;
                case TypeKind::Float:
                    if (number) *static_cast<float*>(at) = static_cast<float>(*number);
                    break;
                case TypeKind::Text:
                    // An entry without a value empties the text, whereas a list or map leaves it
                    // alone.
                    if (!std::holds_alternative<List>(value) && !std::holds_alternative<Map>(value))
                        *static_cast<std::string*>(at) = TextOf(value);
                    break;
                case TypeKind::List:
                    if (const auto* list = std::get_if<List>(&value)) *static_cast<List*>(at) = *list;
                    break;
                case TypeKind::Map:
                    if (const auto* map = std::get_if<Map>(&value)) *static_cast<Map*>(at) = *map;
                    break;
                default: break;
            }
        });
    }
}

}  // namespace game::vellotap

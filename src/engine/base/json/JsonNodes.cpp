/*
 * Turns JSON text or a tree into one row of nodes, where a list or object is directly followed by
 * its children, and turns such a row back into a tree. A node's span covers itself and all below
 * it, so its neighbour is reached without visiting what lies between. Texts from a parse live in a
 * block that the row owns; texts from a tree stay in the tree, and a second row of the same length
 * remembers where each node came from.
 */
#include "engine/base/json/JsonNodes.h"

#include <nlohmann/json.hpp>

namespace engine {

const char* JsonNode::Name() const {
    // In the order of JsonNode::Is, which is the index: a kind added there needs its name at the
    // same place here.
    static constexpr const char* names[] = {"null",     "true or false", "a number", "a number", "a number",
                                            "a number", "a text",        "a list",   "an object"};
    return names[static_cast<std::size_t>(is)];
}

// Takes the parser's events, whose names are the parser's. Texts are copied into one block that never grows: none is
// longer than it was written.
class JsonNodes::Handler {
public:
    Handler(JsonNodes& to, std::size_t longest) : to_(to) {
        to.texts_.clear();
        // Nodes point into this block, so it gets its full size before the first text; growing
        // would move it and leave them dangling.
        to.texts_.reserve(longest);
        to.nodes_.clear();
        // Only a guess, one node for 16 characters. This row may grow and move, because open_
        // keeps indexes and not pointers.
        to.nodes_.reserve(longest / 16 + 1);
    }
    std::string problem;

    bool null() { return Add(JsonNode::Is::Null); }
    bool boolean(bool v) { return Add(JsonNode::Is::Bool, v); }
    bool number_integer(std::int64_t v) { return Add(JsonNode::Is::Int, v); }
    bool number_unsigned(std::uint64_t v) {
        // With the top bit set the value is beyond the signed range: 9223372036854775808 becomes
        // Unsigned with its bits kept in `whole`, while 7 is a plain Int.
        return Add(v >> 63 ? JsonNode::Is::Unsigned : JsonNode::Is::Int, static_cast<std::int64_t>(v));
    }
    // The digits are kept as written and converted once the wanted type is known. Whole numbers
    // too long for 64 bits come here too.
    bool number_float(double, const std::string& digits) { return AddText(JsonNode::Is::Digits, digits); }
    bool string(const std::string& text) { return AddText(JsonNode::Is::Text, text); }
    bool binary(const Json::binary_t&) { return false; }
    bool key(const std::string& text) {
        // Waits for the value that follows; Add gives it to that node and clears it, so list items
        // have no key.
        key_ = Keep(text);
        return true;
    }
    bool start_object(std::size_t) { return Open(JsonNode::Is::Object); }
    bool start_array(std::size_t) { return Open(JsonNode::Is::List); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& e) {
        const std::string_view what = e.what();  // "[...] parse error at line 1, column 5: ..."
        constexpr std::string_view before = "parse error at ";
        const auto at = what.find(before);
        problem = at == what.npos ? what : what.substr(at + before.size());
        return false;
    }

private:
    std::string_view Keep(const std::string& text) {
        const char* at = to_.texts_.data() + to_.texts_.size();
        to_.texts_ += text;
        return {at, text.size()};
    }
    bool Add(JsonNode::Is is, std::int64_t whole = 0) {
        // Counts direct children only, unlike the span, which also covers what is deeper.
        if (!open_.empty()) ++to_.nodes_[open_.back()].length;
        JsonNode& node = to_.nodes_.emplace_back();
        node.is = is;
        node.whole = whole;
        node.key = key_.data();
        node.keyLength = static_cast<std::uint32_t>(key_.size());
        key_ = {};
        return true;
    }
    bool AddText(JsonNode::Is is, const std::string& text) {
        Add(is);
        const std::string_view kept = Keep(text);
        to_.nodes_.back().text = kept.data();
        to_.nodes_.back().length = static_cast<std::uint32_t>(kept.size());
        return true;
    }
    bool Open(JsonNode::Is is) {
        // Building and reading recurse at every level, so this bounds the stack they need for
        // parsed text. The 257th open list or object ends the parse.
        if (open_.size() == kDeepest) {
            problem = "nested more than " + std::to_string(kDeepest) + " deep";
            return false;
        }
        Add(is);
        open_.push_back(to_.nodes_.size() - 1);
        return true;
    }
    bool Close() {
        // For [1,[2]] the row is outer, 1, inner, 2. The inner list at index 2 closes with 4 - 2 =
        // 2, the outer one at 0 with 4 - 0 = 4.
        to_.nodes_[open_.back()].span = static_cast<std::uint32_t>(to_.nodes_.size() - open_.back());
        open_.pop_back();
        return true;
    }
    JsonNodes& to_;
    std::string_view key_;
    std::vector<std::size_t> open_;
};

bool JsonNodes::Parse(std::string_view text, std::string_view file, Problems& problems) {
    // Otherwise Source would answer from a tree taken earlier.
    sources_.clear();
    Handler handler(*this, text.size());
    const bool strict = true, comments = true;
    if (Json::sax_parse(text.begin(), text.end(), &handler, Json::input_format_t::json, strict, comments)) return true;
    problems.push_back({std::string(file), std::move(handler.problem)});
    return false;
}

void JsonNodes::Take(const Json& json) {
    nodes_.clear();
    sources_.clear();
    Add(json);
}
void JsonNodes::Add(const Json& json) {
    const std::size_t at = nodes_.size();
    // Goes in step with nodes_, so that one index serves both rows.
    sources_.push_back(&json);
    JsonNode& node = nodes_.emplace_back();
    switch (json.type()) {
        case Json::value_t::boolean:
            node.is = JsonNode::Is::Bool;
            node.whole = json.get<bool>();
            break;
        case Json::value_t::number_integer:
        case Json::value_t::number_unsigned:
            node.is = json.is_number_unsigned() && json.get<std::uint64_t>() >> 63 ? JsonNode::Is::Unsigned
                                                                                   : JsonNode::Is::Int;
            // Beyond the signed range this keeps the 64 bits; Build casts them back when it sees
            // Unsigned.
            node.whole = json.get<std::int64_t>();
            break;
        case Json::value_t::number_float:
            node.is = JsonNode::Is::Float;
            node.real = json.get<double>();
            break;
        case Json::value_t::string: {
            const auto& text = json.get_ref<const std::string&>();
            node.is = JsonNode::Is::Text;
            node.text = text.data();
            node.length = static_cast<std::uint32_t>(text.size());
            break;
        }
        case Json::value_t::array:
            node.is = JsonNode::Is::List;
            // Set before the children are added, because their Add may move the row and end the
            // reference `node`. For the same reason keys and the span are written by index
            // afterwards.
            node.length = static_cast<std::uint32_t>(json.size());
            for (const Json& child : json) Add(child);
            break;
        case Json::value_t::object:
            node.is = JsonNode::Is::Object;
            node.length = static_cast<std::uint32_t>(json.size());
            for (const auto& [key, value] : json.get_ref<const Json::object_t&>()) {
                const std::size_t child = nodes_.size();
                Add(value);
                nodes_[child].key = key.data();
                nodes_[child].keyLength = static_cast<std::uint32_t>(key.size());
            }
            break;
        // A null, or a kind that JSON text does not have, stays the Null that a node starts as.
        default: break;
    }
    nodes_[at].span = static_cast<std::uint32_t>(nodes_.size() - at);
}

const Json* JsonNodes::Source(const JsonNode& node) const {
    // The index comes from the address, so the node must be one in this row and not a copy.
    return sources_.empty() ? nullptr : sources_[static_cast<std::size_t>(&node - nodes_.data())];
}

static Json BuildObject(const JsonNode& node) {
    Json::object_t object;
    object.reserve(node.length);
    std::unordered_map<std::string_view, std::size_t> places;  // the tree itself looks keys up one by one
    const JsonNode* child = &node + 1;
    for (std::uint32_t i = 0; i < node.length; ++i, child = child->Next()) {
        // A repeated key keeps its first place and takes its last value: {"a":1,"b":2,"a":3}
        // becomes a = 3, b = 2. Appending through the container skips the search that the object's
        // own emplace makes for each key.
        const auto [found, isNew] = places.emplace(child->Key(), object.size());
        if (isNew) object.Container::emplace_back(std::string(child->Key()), JsonNodes::Build(*child));
        else object.begin()[static_cast<std::ptrdiff_t>(found->second)].second = JsonNodes::Build(*child);
    }
    return object;
}
Json JsonNodes::Build(const JsonNode& node) {
    switch (node.is) {
        case JsonNode::Is::Null: return nullptr;
        case JsonNode::Is::Bool: return node.whole != 0;
        case JsonNode::Is::Int: return node.whole;
        case JsonNode::Is::Unsigned: return static_cast<std::uint64_t>(node.whole);
        case JsonNode::Is::Float: return node.real;
        case JsonNode::Is::Digits: return std::strtod(std::string(node.Text()).c_str(), nullptr);
        case JsonNode::Is::Text: return node.Text();
        case JsonNode::Is::Object: return BuildObject(node);
        case JsonNode::Is::List: break;
    }
    Json list = Json::array();
    const JsonNode* child = &node + 1;
    for (std::uint32_t i = 0; i < node.length; ++i, child = child->Next()) list.push_back(Build(*child));
    return list;
}

Json ParseJson(std::string_view text, Problems& problems, std::string_view file) {
    JsonNodes nodes;
    return nodes.Parse(text, file, problems) ? JsonNodes::Build(nodes.Root()) : Json();
}

}  // namespace engine

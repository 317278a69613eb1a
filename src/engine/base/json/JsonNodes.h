#pragma once
// JSON as one flat row of nodes. A tree of maps costs an allocation for every member and looks each key up; this is
// written front to back and read the same way.
#include "engine/base/json/Json.h"

namespace engine {

struct JsonNode {
    enum class Is : std::uint8_t { Null, Bool, Int, Unsigned, Float, Digits, Text, List, Object };

    bool IsNumber() const { return is >= Is::Int && is <= Is::Digits; }
    bool HasChildren() const { return is >= Is::List; }
    std::string_view Text() const { return {text, length}; }  // of texts, and of digits as they were written
    std::string_view Key() const { return {key, keyLength}; }
    const JsonNode* Next() const { return this + span; }
    const char* Name() const;  // "a number", "a list" ...

    union {
        std::int64_t whole = 0;
        double real;
        const char* text;
    };
    const char* key = nullptr;
    std::uint32_t keyLength = 0;
    std::uint32_t length = 0;  // of the text, or the number of children
    std::uint32_t span = 1;    // nodes up to the next one beside it
    Is is = Is::Null;
};

class JsonNodes {
public:
    static constexpr std::size_t kDeepest = 256;

    JsonNodes() = default;
    JsonNodes(const JsonNodes&) = delete;  // its nodes point into its own text
    JsonNodes& operator=(const JsonNodes&) = delete;

    // Reads a text, which may be thrown away afterwards. False with a problem when it is not JSON.
    bool Parse(std::string_view text, std::string_view file, Problems& problems);
    // Takes over a tree, which must outlive this.
    void Take(const Json& json);

    const JsonNode& Root() const { return nodes_.front(); }
    // The part of the tree that a node was taken from; null when it came from text.
    const Json* Source(const JsonNode& node) const;
    static Json Build(const JsonNode& node);

private:
    class Handler;
    void Add(const Json& json);
    std::vector<JsonNode> nodes_;
    std::vector<const Json*> sources_;
    std::string texts_;
};

}  // namespace engine

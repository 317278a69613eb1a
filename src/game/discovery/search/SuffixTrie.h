#pragma once
#include <unordered_map>

namespace game {

// Finds numbered records by any part of the words of their names. Each word is kept as "_word" with all its suffixes,
// so a query that begins with "_" matches only at the start of a word. All nodes lie in one array.
class SuffixIndex {
public:
    explicit SuffixIndex(std::size_t minSuffixLength) : minSuffixLength_(minSuffixLength) {}

    void AddWords(std::string_view name, std::uint32_t record);
    // Each once: a node's own before its children's, children in the order they were made. Queries are in lower case,
    // and without accents, which many leave out.
    std::vector<std::uint32_t> Retrieve(std::string_view query) const;

    // What to do when no record has all the words so far: find nothing, or begin again with the next word.
    enum class DeadEnd : bool { Stop, Restart };
    std::vector<std::uint32_t> RetrieveAll(std::span<const std::string> words, DeadEnd deadEnd) const;

private:
    struct Node {  // the index 0 stands for no node, and for no value
        std::uint32_t firstChild = 0, nextSibling = 0, firstValue = 0, lastValue = 0;
        char byte = 0;
    };
    struct Value {
        std::uint32_t record = 0, next = 0;
    };
    std::uint32_t Descend(std::uint32_t node, std::string_view bytes);  // makes the nodes that are not there
    void AddSuffix(std::string_view suffix, std::uint32_t record);

    std::size_t minSuffixLength_;  // in letters
    std::vector<Node> nodes_{1};
    std::vector<Value> values_{1};
    std::unordered_map<std::uint32_t, std::uint32_t> heads_;  // the node of a suffix's first three bytes
    std::uint32_t recordCount_ = 0;
};

// A SuffixIndex with its records.
template <class T>
class SuffixTrie {
public:
    explicit SuffixTrie(std::size_t minSuffixLength) : index_(minSuffixLength) {}

    void Add(T record, std::string_view name) {
        index_.AddWords(name, static_cast<std::uint32_t>(records_.size()));
        records_.push_back(std::move(record));
    }
    std::vector<T> Retrieve(std::span<const std::string> words, SuffixIndex::DeadEnd deadEnd) const {
        std::vector<T> found;
        for (const std::uint32_t number : index_.RetrieveAll(words, deadEnd)) found.push_back(records_[number]);
        return found;
    }

private:
    SuffixIndex index_;
    std::vector<T> records_;
};

}  // namespace game

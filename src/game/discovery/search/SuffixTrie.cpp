#include "game/discovery/search/SuffixTrie.h"

#include "engine/base/text/Text.h"

namespace game {

using namespace engine;

void SuffixIndex::AddWords(std::string_view name, std::uint32_t record) {
    recordCount_ = std::max(recordCount_, record + 1);
    const auto beginsLetter = [](char byte) { return (byte & 0xC0) != 0x80; };
    std::vector<std::string> words = Split(ToLower(WithoutAccents(name)), " ", EmptyParts::Drop);
    if (name.empty()) words = {""};
    for (const std::string& word : words) {
        const std::string key = "_" + word;
        auto letters = static_cast<std::size_t>(std::ranges::count_if(key, beginsLetter));
        for (std::size_t at = 0; at < key.size() && letters >= minSuffixLength_; ++at) {
            if (!beginsLetter(key[at])) continue;
            AddSuffix(std::string_view(key).substr(at), record);
            --letters;
        }
    }
}

std::uint32_t SuffixIndex::Descend(std::uint32_t node, std::string_view bytes) {
    for (const char byte : bytes) {
        std::uint32_t* link = &nodes_[node].firstChild;
        while (*link && nodes_[*link].byte != byte) link = &nodes_[*link].nextSibling;
        if (*link) {
            node = *link;
        } else {
            node = *link = static_cast<std::uint32_t>(nodes_.size());
            nodes_.push_back({.byte = byte});
        }
    }
    return node;
}

// Nodes near the root have many children, and walking their lists would be most of the work.
void SuffixIndex::AddSuffix(std::string_view suffix, std::uint32_t record) {
    const std::string_view head = suffix.substr(0, 3);
    std::uint32_t key = 1;
    for (const char byte : head) key = key << 8 | static_cast<std::uint8_t>(byte);
    std::uint32_t& below = heads_[key];
    if (!below) below = Descend(0, head);
    const std::uint32_t node = Descend(below, suffix.substr(head.size()));
    Node& end = nodes_[node];
    const auto value = static_cast<std::uint32_t>(values_.size());
    (end.lastValue ? values_[end.lastValue].next : end.firstValue) = value;
    end.lastValue = value;
    values_.push_back({record});
}

std::vector<std::uint32_t> SuffixIndex::Retrieve(std::string_view query) const {
    std::uint32_t top = 0;
    for (const char byte : query) {
        top = nodes_[top].firstChild;
        while (top && nodes_[top].byte != byte) top = nodes_[top].nextSibling;
        if (!top) return {};
    }
    std::vector<std::uint32_t> found, stack{top};
    std::vector<char> seen(recordCount_);
    while (!stack.empty()) {
        const std::uint32_t at = stack.back();
        const Node& node = nodes_[at];
        stack.pop_back();
        for (std::uint32_t value = node.firstValue; value; value = values_[value].next) {
            if (!std::exchange(seen[values_[value].record], true)) found.push_back(values_[value].record);
        }
        if (at != top && node.nextSibling) stack.push_back(node.nextSibling);
        if (node.firstChild) stack.push_back(node.firstChild);
    }
    return found;
}

std::vector<std::uint32_t> SuffixIndex::RetrieveAll(std::span<const std::string> words, DeadEnd deadEnd) const {
    std::vector<std::uint32_t> running;
    for (const std::string& word : words) {
        if (running.empty()) {
            running = Retrieve(word);
        } else {
            std::vector<char> matches(recordCount_);
            for (const std::uint32_t record : Retrieve(word)) matches[record] = true;
            std::erase_if(running, [&](std::uint32_t record) { return !matches[record]; });
        }
        if (running.empty() && deadEnd == DeadEnd::Stop) break;
    }
    return running;
}

}  // namespace game

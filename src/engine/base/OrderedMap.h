#pragma once
// A map that is walked in the order its keys were added, as tables and saves are read and written. It throws where the
// game relies on a failure. What a key leads to stays where it is while others come and go.
#include <list>

#include "engine/base/types/Type.h"

namespace engine {

[[noreturn]] void ThrowKeyTwice();
[[noreturn]] void ThrowNoSuchKey();

template <class K, class V>
class OrderedMap {
public:
    using Entry = std::pair<const K, V>;
    // Texts are also found by what only looks like one.
    using Sought = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& e : entries) Add(e.first, e.second);
    }
    OrderedMap(const OrderedMap& other) {
        for (const Entry& e : other) Add(e.first, e.second);
    }
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        swap(other);
        return *this;
    }
    void swap(OrderedMap& other) noexcept {
        entries_.swap(other.entries_);
        places_.swap(other.places_);
    }

    V& Add(K key, V value) {
        if (Has(key)) ThrowKeyTwice();
        return Append(std::move(key), std::move(value));
    }
    V& operator[](const K& key) {  // made when missing
        V* found = Find(key);
        return found ? *found : Append(key, V());
    }
    V& At(Sought key) {
        V* found = Find(key);
        return found ? *found : (ThrowNoSuchKey(), *found);
    }
    const V& At(Sought key) const { return const_cast<OrderedMap*>(this)->At(key); }
    V* Find(Sought key) {
        const auto it = places_.find(key);
        return it == places_.end() ? nullptr : &it->second->second;
    }
    const V* Find(Sought key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    V Or(Sought key, V fallback) const {
        const V* found = Find(key);
        return found ? *found : std::move(fallback);
    }
    bool Has(Sought key) const { return places_.find(key) != places_.end(); }
    bool Remove(Sought key) {
        const auto it = places_.find(key);
        if (it == places_.end()) return false;
        const auto entry = it->second;
        places_.erase(it);
        entries_.erase(entry);
        return true;
    }

    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    void clear() {
        places_.clear();
        entries_.clear();
    }
    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries_ == b.entries_; }

private:
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;  // looks into the entry
    V& Append(K key, V value) {
        entries_.emplace_back(std::move(key), std::move(value));
        const auto entry = std::prev(entries_.end());
        places_.emplace(entry->first, entry);
        return entry->second;
    }
    std::list<Entry> entries_;
    std::unordered_map<Key, typename std::list<Entry>::iterator> places_;
};

template <class K, class V>
struct TypeFor<OrderedMap<K, V>> : TypeForMap<OrderedMap<K, V>, K, V> {};

}  // namespace engine

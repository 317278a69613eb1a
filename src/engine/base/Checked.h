#pragma once
// A stack and a list that throw std::out_of_range on misuse, for code that relies on the failure. (The map that does
// is OrderedMap.)
#include "engine/base/types/Type.h"

namespace engine {

[[noreturn]] void ThrowOutside(std::size_t index, std::size_t size);

template <class T>
class CheckedList : public std::vector<T> {
public:
    using Base = std::vector<T>;
    using Base::Base;
    CheckedList(Base values) : Base(std::move(values)) {}

    T& operator[](std::size_t i) { return Base::operator[](Checked(i)); }
    const T& operator[](std::size_t i) const { return Base::operator[](Checked(i)); }
    T& front() { return (*this)[0]; }
    const T& front() const { return (*this)[0]; }
    T& back() { return (*this)[this->size() - 1]; }
    const T& back() const { return (*this)[this->size() - 1]; }
    void pop_back() { RemoveAt(this->size() - 1); }
    void RemoveAt(std::size_t i) { this->erase(this->begin() + static_cast<std::ptrdiff_t>(Checked(i))); }

private:
    std::size_t Checked(std::size_t i) const {
        if (i >= this->size()) ThrowOutside(i, this->size());
        return i;
    }
};

template <class T>
class CheckedStack {
public:
    void Push(T value) { values_.push_back(std::move(value)); }
    T Pop() {
        T top = std::move(values_.back());
        values_.pop_back();
        return top;
    }
    T& Top() { return values_.back(); }
    const T& Top() const { return values_.back(); }
    std::size_t size() const { return values_.size(); }
    bool empty() const { return values_.empty(); }
    void clear() { values_.clear(); }
    auto begin() const { return values_.rbegin(); }  // the top first
    auto end() const { return values_.rend(); }

private:
    CheckedList<T> values_;
};

template <class T>
struct TypeFor<CheckedList<T>> : TypeFor<std::vector<T>> {};

}  // namespace engine

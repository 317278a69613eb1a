/*
 * Keeps an event's handlers in a heap block counted by its holders, so that a raise can outlive
 * the event and the list can change during it. Removing only marks an entry with the number of the
 * change; the entry leaves in Tidy, which runs when no raise is under way. A raise goes by index
 * up to the count it saw at its start, and compares the marks with the change number it noted
 * then.
 */
#include "engine/base/events/Event.h"

#include "engine/base/Log.h"

namespace engine {

void Handlers::Drop() { delete this; }
void Handlers::Tidy() {
    untidy = false;
    // what is dropped may run destructors that come back here: take it out first
    std::vector<Entry> kept, dropped;
    for (Entry& e : entries) (e.removed || !e.call.Alive() ? dropped : kept).push_back(std::move(e));
    entries = std::move(kept);
}

void EventBase::Add(const AnyDelegate& call) {
    if (!call.self) return;
    if (!handlers_) handlers_ = new Handlers;
    // Dead targets are looked for just before the list would grow, which spreads the cost over
    // many adds. Not during a raise: its indexes would then point at other entries.
    if (!handlers_->raising && handlers_->entries.size() == handlers_->entries.capacity()) handlers_->Tidy();
    handlers_->entries.push_back({call});
}
void EventBase::Remove(const AnyDelegate& call) {
    if (!handlers_) return;
    for (std::size_t i = handlers_->entries.size(); i-- > 0;) {
        Handlers::Entry& e = handlers_->entries[i];
        if (e.removed || !(e.call == call)) continue;
        // Counting starts at 1, since 0 means "not removed". A raise that noted change 4 still
        // calls an entry removed by change 5, and skips one removed by change 4.
        e.removed = ++handlers_->changes;
        handlers_->untidy = true;
        break;
    }
    if (handlers_->untidy && !handlers_->raising) handlers_->Tidy();
}
void EventBase::Clear() {
    if (!handlers_) return;
    ++handlers_->changes;
    for (Handlers::Entry& e : handlers_->entries) {
        if (!e.removed) e.removed = handlers_->changes;
    }
    handlers_->untidy = !handlers_->entries.empty();
    if (handlers_->untidy && !handlers_->raising) handlers_->Tidy();
}
std::size_t EventBase::Count() const {
    std::size_t n = 0;
    if (handlers_) {
        for (const Handlers::Entry& e : handlers_->entries) n += !e.removed && e.call.Alive();
    }
    return n;
}
void EventBase::Bind(Binding binding) {
    if (!handlers_) handlers_ = new Handlers;
    handlers_->bindings.push_back(std::move(binding));
}
void EventBase::CopyBindings(const EventBase& from) {
    if (!from.handlers_ || from.handlers_->bindings.empty()) return;
    if (!handlers_) handlers_ = new Handlers;
    handlers_->bindings = from.handlers_->bindings;
}

std::optional<AnyDelegate> EventBase::Raising::Next() {
    while (next_ < count_) {
        // By index, because a handler that adds another may move the entries.
        Handlers::Entry& entry = handlers_->entries[next_++];
        if (entry.removed && entry.removed <= since_) continue;
        if (entry.call.Alive()) return entry.call;
        handlers_->untidy = true;
    }
    return std::nullopt;
}
void EventBase::Raising::CallBindings(Arguments values) {
    for (std::size_t i = 0; i < handlers_->bindings.size(); ++i) {
        // A copy, because the operation may bind or clear and so destroy the one in the list.
        const Binding b = handlers_->bindings[i];
        if (!b.target.Alive()) continue;
        const Arguments use = b.arguments.empty() ? values : Arguments{b.arguments.data(), b.arguments.size()};
        if (use.size() < b.method->arguments) continue;
        try {
            b.method->Call(b.target.target, use);
        } catch (const std::exception& e) {
            LogError(std::string("the bound operation ") + b.method->name + " failed: " + e.what());
        }
    }
}

}  // namespace engine
